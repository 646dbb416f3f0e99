using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Features.Scout.Staging;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Scout;

/// <summary>The motions on the quay and at the hall's door, under the names by which the sequences play them.</summary>
static class ArrivalMoves
{
    static readonly Colour s_shadeColour = new(0x2E, 0x20, 0x44, 0xFF), s_darkPaneColour = new(0x3B, 0x2B, 0x55, 0xF0);

    /// <summary>
    /// Sand, sea green, violet and gold, all transparent, because the actor behind the glass is seen through them.
    /// </summary>
    static readonly Colour[] s_paneRowColours = [new(0xFF, 0xDD, 0x9E, 0xB0), new(0x4F, 0xD8, 0xCB, 0xB0),
        new(0xA8, 0x74, 0xF2, 0xB0), new(0xFF, 0xC9, 0x4D, 0xB0)];

    /// <summary>
    /// The seconds at which the rows of panes light up, at which all go out, and at which the whole ends.
    /// </summary>
    static readonly float[] s_lightTimes = [0, 0.27f, 0.41f, 0.63f];
    const float DarkTime = 0.74f, LadderDuration = 1;

    static StateSet CreateSwitch(string name, float fadeDuration = 0.2f) => new(name, "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("On", fadeDuration, Fade(Self, At(0, Hidden), At(fadeDuration, Shown))),
    ]);

    public static readonly StateSet Rail = CreateSwitch("Rail", fadeDuration: 0.1f);
    public static readonly StateSet Guests = new("Guests", "On", [Clip("On", duration: 0), Clip("Off", 0, Hide())]);

    public static readonly StateSet Zoom = new("Zoom", "Out",
    [
        Clip("Out", duration: 0, Hide("Glare")),
        // The view moves towards the light on the floor, and in the last 0.2 s through it to the door. Hester passes
        // beside "Skip".
        Clip("In", 0.45f,
            ChangeBy(Self, "Scale",
                At(0, 0), At(0.25f, new(0.4f, 0.4f), Ease.InOut), At(0.45f, new(1.6f, 1.6f), Ease.In)),
            ChangeBy(Self, "Position",
                At(0, 0), At(0.25f, new(-330, 110), Ease.InOut), At(0.45f, new(-780, 480), Ease.In)),
            Fade("Glare/Glow", At(0, Hidden), At(0.15f, Hidden), At(0.35f, Shown)),
            Fade("Glare/Full", At(0, Hidden), At(0.33f, Hidden), At(0.45f, Shown))),
    ]);

    /// <summary>The glare through which the view comes to the door, and which fades there.</summary>
    public static readonly StateSet Dazzle = new("Dazzle", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Fades", 0.3f, Fade(Self, At(0, Shown), At(0.3f, Hidden, Ease.Out))),
    ]);

    public static readonly StateSet Ship = new("Ship", "Bob",
    [
        Loop("Bob", 4, ChangeBy(Self, "Position", At(0, 0), At(2, new(0, -5), Ease.InOut), At(4, 0, Ease.InOut))),
        Clip("Lighter", 2, ChangeBy(Self, "Position", At(0, 0), At(2, new(0, 9), Ease.InOut))),
        Clip("Horn", 0.6f,
            ChangeBy(Self, "Position",
                [.. Enumerable.Range(0, 13).Select(static i => At(i * 0.05f, new(i % 2 == 0 ? 2 : -2, 9)))]),
            ChangeBy("Smoke", "Scale",
                At(0, 0), At(0.1f, new Vector3(0.5f), Ease.Out),
                At(0.2f, new Vector3(0.2f)), At(0.3f, new Vector3(0.7f), Ease.Out),
                At(0.4f, new Vector3(0.4f)), At(0.6f, new Vector3(0.9f), Ease.Out)),
            ChangeBy("Smoke", "Position", At(0, 0), At(0.6f, new(-20, 34)))),
    ]);

    /// <summary>
    /// The upper and the lower end of the gangway, on which the seal slides down below the guests' feet.
    /// </summary>
    static readonly Vector3 s_slideTop = new(-392, -38, 0), s_slideEnd = new(700, -400, 0);

    /// <summary>Seconds in which the seal slides down the gangway.</summary>
    const float SlideDuration = 1.8f;

    const int GuestCount = 11;

    /// <summary>The motions of the whole queue of guests while it waits, and its jump when the door creaks.</summary>
    public static readonly StateSet Queue = new("Queue", "Off",
    [
        CreateWaitingClip("Wait", duration: 0, []),
        CreateWaitingClip("Lean", duration: 4, Enumerable.Range(1, GuestCount).Select(static guest =>
        {
            // A push passes through the queue from the last guest to the first, who pushes back.
            float pushTime = (GuestCount - guest) * 0.11f + 0.01f, returnTime = 1.5f + guest * 0.08f;
            return Rotate($"Link_SdChr{guest:00}",
                At(0, 0), At(pushTime, 0), At(pushTime + 0.14f, -7, Ease.Out), At(pushTime + 0.5f, 0, Ease.InOut),
                At(returnTime + 0.2f, 0), At(returnTime + 0.34f, 6, Ease.Out), At(returnTime + 0.7f, 0, Ease.InOut));
        })),
        CreateWaitingClip("Gull", duration: 3.8f,
        [
            ChangeBy("Gull", "Position",
                [.. Enumerable.Range(0, 20).Select(static i =>
                    At(i * 0.2f, new(-620 + i * 68, 150 + 16 * MathF.Sin(i * 0.9f))))]),
            ChangeBy("Gull", "Scale",
                [.. Enumerable.Range(0, 20).Select(static i => At(i * 0.2f, new(0, i % 2 == 0 ? -0.5f : 0.1f)))]),
        ]),
        CreateWaitingClip("Seal", duration: 2,
        [
            ChangeBy("Seal", "Position", At(0, s_slideTop), At(SlideDuration, s_slideEnd, Ease.In)),
            // Each guest jumps when the sliding seal comes by.
            .. Enumerable.Range(1, GuestCount).Select(static guest =>
            {
                // Where the slide begins, and how long it is, in distances between two guests.
                const float slideStart = 11.4f, slideLength = 17;
                float shareOfWay = (slideStart - guest) / slideLength;
                // The seal gets faster and faster.
                float passTime = SlideDuration * MathF.Sqrt(shareOfWay);
                return ChangeBy($"Link_SdChr{guest:00}", "Position",
                    At(0, 0), At(passTime - 0.16f, 0), At(passTime, new(0, 26), Ease.Out),
                    At(passTime + 0.16f, 0, Ease.In));
            }),
        ]),
        Clip("Startle", 0.9f,
        [
            Hide("Gull"),
            Hide("Seal"),
            .. Enumerable.Range(1, GuestCount).Select(static guest =>
                ChangeBy($"Link_SdChr{guest:00}", "Position",
                    At(0, 0), At(guest * 0.05f, 0), At(guest * 0.05f + 0.12f, new(0, 30), Ease.Out),
                    At(guest * 0.05f + 0.28f, 0, Ease.In), At(0.9f, 0))),
        ]),
        Clip("Off", duration: 0, Hide("Gull"), Hide("Seal")),
    ]);

    /// <summary>
    /// Makes a clip for the waiting queue. The gull and the seal are only seen in the clips named after them.
    /// </summary>
    static MotionClip CreateWaitingClip(string name, float duration, IEnumerable<ClipTrack> tracks) =>
        Clip(name, duration,
    [
        .. tracks,
        SetTo(Self, nameof(WaitingGames.Waits), At(0, true)),
        .. ((string[])["Gull", "Seal"]).Where(animal => animal != name).Select(Hide),
    ]);

    public static readonly StateSet Hester = new("Hester", "Waits",
    [
        Clip("Waits", 0.12f, Fade("Balloon", At(0, Shown), At(0.12f, Hidden))),
        Clip("Speaks", 0.2f, [.. ShowBalloon(), SetTo(Self, nameof(GuideBalloon.Line), At(0, 1))]),
        Clip("Lights", 0.25f,
        [
            .. ShowBalloon(),
            SetTo(Self, nameof(GuideBalloon.Line), At(0, 2)),
            Rotate("Guide", At(0, 0), At(0.12f, 2.4f, Ease.Out), At(0.25f, 1.2f, Ease.InOut)),
        ]),
    ]);

    static ClipTrack[] ShowBalloon() =>
    [
        Fade("Balloon", At(0, Hidden), At(0.08f, Shown)),
        ChangeBy("Balloon", "Scale", At(0, new Vector3(-0.7f)), At(0.2f, 0, Ease.Swing)),
    ];

    public static readonly StateSet RowA = new("RowA", "sits",
    [
        Clip("sits", 0.2f,
            [.. Enumerable.Range(1, NightcapCount).Select(static i =>
                ChangeBy($"Cap{i}", "Position", At(0, new(0, HiddenNightcapY))))]),
        Clip("waves", 0.5f,
        [
            .. RaiseNightcaps(isRaised: IsWavingNightcap, endY: 0, duration: 0.4f),
            .. RaiseNightcaps(isRaised: static cap => !IsWavingNightcap(cap), HiddenNightcapY, duration: 0.1f),
        ]),
        Clip("stands", 0.2f, [.. RaiseNightcaps(isRaised: static _ => true, endY: 0, duration: 0.2f)]),
    ]);

    const int NightcapCount = 8;

    /// <summary>Whether a nightcap belongs to one of the two passengers who wave.</summary>
    static bool IsWavingNightcap(int cap) => cap is 2 or 5;

    /// <summary>How far hidden nightcaps lie below the height at which they are seen over the seats.</summary>
    const float HiddenNightcapY = -70;

    /// <summary>Makes nightcaps rise from behind the seats.</summary>
    static IEnumerable<ClipTrack> RaiseNightcaps(Func<int, bool> isRaised, float endY, float duration)
    {
        for (int i = 1; i <= NightcapCount; i++)
        {
            if (!isRaised(i)) continue;
            float delay = i % 3 * 0.02f;
            yield return ChangeBy($"Cap{i}", "Position",
                At(0, new(0, HiddenNightcapY)), At(duration * 0.7f + delay, new(0, endY + 8), Ease.Out),
                At(duration + delay, new(0, endY), Ease.InOut));
        }
    }

    public static readonly StateSet MilkBoatPass = new("Tease", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Maybe", 6,
            SetTo(Self, nameof(MilkBoat.Comes), At(0, true)),
            ChangeBy(Self, "Position", At(0, 0), At(6, new(-620, 0)))),
    ]);

    /// <summary>
    /// The light of the whole quay: a fan of lamplight from the door at the lower right, and a hush in which only lamps
    /// are left.
    /// </summary>
    public static readonly StateSet QuayLight = new("Light", "night",
    [
        Clip("night", 0.2f, Hide("Warm"), Hide("Hush")),
        Clip("warm", 0.35f, Fade("Warm", At(0, Hidden), At(0.35f, Shown, Ease.Out)), Hide("Hush")),
        Clip("hush", 0.25f, Hide("Warm"), Fade("Hush", At(0, Hidden), At(0.25f, Shown))),
    ]);

    public static readonly StateSet Curtain = new("FallingCurtain", "open",
    [
        Clip("open", duration: 0, Hide()),
        Clip("falls", 0.35f, ChangeBy(Self, "Position", At(0, new(0, 1000)), At(0.35f, 0, Ease.In))),
        Clip("opens", 0.45f,
            ChangeBy("Left", "Position", At(0, 0), At(0.45f, new(-1100, 0), Ease.In)),
            ChangeBy("Right", "Position", At(0, 0), At(0.45f, new(1100, 0), Ease.In))),
    ]);

    /// <summary>The looks of a guest on the quay, and those of the lamp that the guest carries.</summary>
    public static readonly StateSet Body = CreateSteps("Body", nameof(GuestBody.Look), "Off", "Outline", "Lit"),
        Lamp = CreateSteps("Lamp", nameof(GuestLamp.Step), "Dark", "Catch", "Tell");

    /// <summary>Makes states that set a member to the number of the state, from 0.</summary>
    static StateSet CreateSteps(string name, string member, params string[] states) =>
        new(name, states[0], [.. states.Select((state, i) => Clip(state, duration: 0, SetTo(Self, member, At(0, i))))]);

    public static readonly StateSet Moths = new("Moths", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Loop("On", 2.4f,
            [.. Enumerable.Range(1, 3).Select(static moth =>
                ChangeBy($"Moth{moth}", "Position",
                    [.. Enumerable.Range(0, 13).Select(step => At(step * 0.2f, FindMothPlace(moth, step)))]))]),
    ]);

    /// <summary>Returns where a moth is at one of the twelve steps of its round, whose shape is an eight.</summary>
    static ClipValue FindMothPlace(int moth, int step)
    {
        const int stepCount = 12;
        float angle = (step + moth * 4) * MathF.Tau / stepCount, halfWidth = 18 + 6 * moth;
        return new(MathF.Cos(angle) * halfWidth, MathF.Sin(angle * 2) * 12);
    }

    /// <summary>The two leaves of the hall's door slide open, fly open and close.</summary>
    public static readonly StateSet Door = new("Door", "Shut",
    [
        Clip("Shut", duration: 0),
        Clip("Slide", 0.14f, [Hide("Haze"), .. SlideDoorLeaves(At(0, 0), At(0.14f, 426, Ease.InOut))]),
        Clip("Fly", 0.3f,
        [
            Hide("Haze"),
            .. SlideDoorLeaves(At(0, 0), At(0.12f, 436, Ease.In), At(0.2f, 404, Ease.Out), At(0.3f, 426, Ease.InOut)),
        ]),
        Clip("Close", 0.18f, [Hide("Haze"), .. SlideDoorLeaves(At(0, 426), At(0.18f, 0, Ease.In))]),
    ]);

    static ClipTrack[] SlideDoorLeaves(params ClipKey[] keys) =>
    [
        ChangeBy("Left", "Position.X", [.. keys.Select(static key => key with { Value = -key.Value.Numbers.X })]),
        ChangeBy("Right", "Position.X", keys),
    ];

    public static readonly StateSet DoorPanes = new("Glass", "Ladder",
    [
        Clip("Ladder", LadderDuration,
            TintPaneRows(static row =>
            {
                float lightTime = Math.Max(s_lightTimes[row], 0.01f);
                return
                [
                    At(0, ColourValue(row == 0 ? s_paneRowColours[0] : s_darkPaneColour)),
                    At(lightTime, ColourValue(s_darkPaneColour), Ease.Hold),
                    At(lightTime + 0.05f, ColourValue(s_paneRowColours[row])),
                    At(DarkTime, ColourValue(s_paneRowColours[row])),
                    At(DarkTime + 0.02f, ColourValue(s_darkPaneColour)),
                ];
            })),
        .. new[] { "One", "Two", "Three" }.Select(static (name, lastLitRow) =>
            Clip(name, duration: 0, TintPaneRows(row =>
                [At(0, ColourValue(row <= lastLitRow ? s_paneRowColours[row] : s_darkPaneColour))]))),
    ]);

    static ClipValue ColourValue(Colour colour) => colour;

    static ClipTrack[] TintPaneRows(Func<int, ClipKey[]> keys) =>
        [.. from row in Enumerable.Range(0, 4) from side in (string[])["Left", "Right"]
            select SetTo($"Rig_Door/{side}/Row{row + 1}", "Tint", keys(row))];

    public static readonly StateSet Flaps = new("Flaps", "Name",
    [
        // The board above the door shows the actor's name, and then goes up to make room.
        Clip("Name", 0.5f,
            SetTo(Self, nameof(DoorFlaps.Rattles), At(0, false)),
            ChangeBy(Self, "Position", At(0, 0), At(0.3f, 0), At(0.5f, new(0, 170), Ease.In))),
        Clip("Rattle", 1, SetTo(Self, nameof(DoorFlaps.Rattles), At(0, true))),
    ]);

    public static readonly StateSet Actor = new("Chr", "Shade",
    [
        Clip("Shade", duration: 0,
            ChangeBy(Self, "Scale", At(0, new Vector3(-0.08f))),
            SetTo("Picture", "Tint", At(0, ColourValue(s_shadeColour)))),
        Clip("Step", 0.24f,
            ChangeBy(Self, "Scale", At(0, new Vector3(-0.08f)), At(0.24f, 0, Ease.Swing)),
            SetTo("Picture", "Tint", At(0, ColourValue(s_shadeColour)), At(0.2f, ColourValue(Colour.White)))),
        Clip("Rise", 0.5f,
            ChangeBy(Self, "Position", At(0, new(0, -420)), At(0.34f, new(0, 22), Ease.Out), At(0.5f, 0, Ease.InOut)),
            SetTo("Picture", "Tint", At(0, ColourValue(Colour.White)))),
        Loop("Breathe", 2.4f,
            ChangeBy(Self, "Position", At(0, 0), At(1.2f, new(0, 4), Ease.InOut), At(2.4f, 0, Ease.InOut)),
            SetTo("Picture", "Tint", At(0, ColourValue(Colour.White)))),
        Clip("Bow", 0.8f,
            Rotate(Self, At(0, 0), At(0.3f, -5, Ease.InOut), At(0.5f, -5), At(0.8f, 0, Ease.InOut)),
            ChangeBy(Self, "Position",
                At(0, 0), At(0.3f, new(0, -24), Ease.InOut), At(0.5f, new(0, -24)), At(0.8f, 0, Ease.InOut)),
            SetTo("Picture", "Tint", At(0, ColourValue(Colour.White)))),
        Clip("Leave", 0.2f,
            ChangeBy(Self, "Position", At(0, 0), At(0.2f, new(-160, 0), Ease.In)),
            Fade(Self, At(0, Shown), At(0.2f, Hidden)),
            SetTo("Picture", "Tint", At(0, ColourValue(Colour.White)))),
    ]);

    public static readonly StateSet NamePlate = new("Name", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.18f,
            Fade(Self, At(0, Hidden), At(0.05f, Shown)),
            ChangeBy(Self, "Scale", At(0, new Vector3(0.5f)), At(0.18f, 0, Ease.Swing)),
            ChangeBy(Self, "Position", At(0, new(0, 12)), At(0.18f, 0, Ease.Out))),
        Clip("Out", 0.12f, Fade(Self, At(0, Shown), At(0.12f, Hidden))),
    ]);

    public static readonly StateSet Balloon = NamePlate with { Name = "DoorBalloon" };
    public static readonly StateSet Hint = new("Hint", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Loop("On", 1.2f,
            ChangeBy(Self, "Position", At(0, 0), At(0.6f, new(8, 0), Ease.InOut), At(1.2f, 0, Ease.InOut))),
    ]);

    public static readonly StateSet Lights = new("Lights", "Off",
    [
        Clip("Off", duration: 0, Hide("Lamp1"), Hide("Lamp2"), Hide("Lamp3")),
        LightLamp("One", 1),
        LightLamp("Two", 2),
        LightLamp("Three", 3),
    ]);

    /// <summary>
    /// Makes a clip in which a lamp flickers on. The lamps before it are lit already, the ones after it are dark.
    /// </summary>
    static MotionClip LightLamp(string name, int litLamp) => Clip(name, 0.12f,
        [.. Enumerable.Range(1, 3).Select(lamp => lamp.CompareTo(litLamp) switch
        {
            < 0 => Fade($"Lamp{lamp}", At(0, Shown)),
            0 => Fade($"Lamp{lamp}", At(0, Hidden), At(0.04f, Shown), At(0.07f, -0.6f), At(0.12f, Shown)),
            _ => Hide($"Lamp{lamp}"),
        })]);

    public static readonly StateSet Rays = new("Rays", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Open", 0.3f,
            ChangeBy(Self, "Scale", At(0, new(-0.6f, -0.6f)), At(0.3f, 0, Ease.Out)),
            Rotate("Fan", At(0, 0), At(0.3f, 6))),
        Loop("Turn", 180, Rotate("Fan", At(0, 6), At(180, 366))),
    ]);

    public static readonly StateSet PaperInDraught = new("Whirl", "Off",
    [
        Clip("Off", duration: 0, SetTo(Self, nameof(Features.Scout.Staging.PaperInDraught.Blows), At(0, false))),
        Clip("Blow", 0.5f,
            SetTo(Self, nameof(Features.Scout.Staging.PaperInDraught.Blows),
                At(0, false, Ease.Hold), At(0.03f, true, Ease.Hold), At(0.5f, true))),
    ]);

    /// <summary>The rope comes down from the valance, swings once and waits.</summary>
    public static readonly StateSet Rope = new("Rope", "In",
    [
        Clip("In", 0.7f,
            ChangeBy(Self, "Position", At(0, new(0, 700)), At(0.36f, 0, Ease.Out), At(0.7f, 0)),
            Rotate(Self, At(0, 5), At(0.36f, -5, Ease.InOut), At(0.56f, 2, Ease.InOut), At(0.7f, 0, Ease.InOut))),
        Clip("Out", 0.2f, ChangeBy(Self, "Position", At(0, 0), At(0.2f, new(0, 700), Ease.In))),
    ]);
}
