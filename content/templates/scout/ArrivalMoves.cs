using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Features.Scout.Staging;

namespace Quorel.Content.Templates.Scout;

/// <summary>The motions on the quay and at the hall's door, under the names by which the sequences play them.</summary>
static class ArrivalMoves
{
    static readonly Colour s_shade = new(0x2E, 0x20, 0x44, 0xFF), s_dark = new(0x3B, 0x2B, 0x55, 0xF0);

    /// <summary>
    /// Sand, sea green, violet and gold, all transparent, because the actor behind the glass is seen through them.
    /// </summary>
    static readonly Colour[] s_rowColours = [new(0xFF, 0xDD, 0x9E, 0xB0), new(0x4F, 0xD8, 0xCB, 0xB0),
        new(0xA8, 0x74, 0xF2, 0xB0), new(0xFF, 0xC9, 0x4D, 0xB0)];

    /// <summary>
    /// The seconds at which the rows of panes light up, at which all go out, and at which the whole ends.
    /// </summary>
    static readonly float[] s_lightTimes = [0, 0.27f, 0.41f, 0.63f];
    const float DarkTime = 0.74f, LadderDuration = 1;

    public static MotionClip Clip(string name, float length, params ClipTrack[] tracks) =>
        new(name, length, false, tracks);
    public static MotionClip Loop(string name, float length, params ClipTrack[] tracks) =>
        new(name, length, true, tracks);

    /// <summary>Makes a track whose values are added to those that the part has by itself.</summary>
    public static ClipTrack ChangeBy(string part, string member, params ClipKey[] keys) =>
        new(part, member, true, keys);
    static ClipTrack SetTo(string part, string member, params ClipKey[] keys) => new(part, member, false, keys);

    static StateSet CreateSwitch(string name, float fadeDuration = 0.2f) => new(name, "Off",
        [Clip("Off", 0, Moves.Hidden()),
            Clip("On", fadeDuration, ChangeBy("", "Value", new ClipKey(0, -1), new(fadeDuration, default)))]);

    public static readonly StateSet Rail = CreateSwitch("Rail", 0.1f);
    public static readonly StateSet Guests = new("Guests", "On", [Clip("On", 0), Clip("Off", 0, Moves.Hidden())]);

    public static readonly StateSet Zoom = new("Zoom", "Out",
    [
        Clip("Out", 0, Moves.Hidden("Glare")),
        // The view moves towards the light on the floor, and in the last 0.2 s through it to the door. Hester passes
        // beside "Skip".
        Clip("In", 0.45f, ChangeBy("", "Scale", new(0, default), new(0.25f, new Vector3(0.4f, 0.4f, 0), Ease.InOut),
            new(0.45f, new Vector3(1.6f, 1.6f, 0), Ease.In)),
            ChangeBy("", "Position", new(0, default), new(0.25f, new Vector3(-330, 110, 0), Ease.InOut),
                new(0.45f, new Vector3(-780, 480, 0), Ease.In)),
            ChangeBy("Glare/Glow", "Value", new(0, -1), new(0.15f, -1), new(0.35f, default)),
            ChangeBy("Glare/Full", "Value", new(0, -1), new(0.33f, -1), new(0.45f, default))),
    ]);

    /// <summary>The glare through which the view comes to the door, and which fades there.</summary>
    public static readonly StateSet Dazzle = new("Dazzle", "Off",
        [Clip("Off", 0, Moves.Hidden()),
            Clip("Fades", 0.3f, ChangeBy("", "Value", new(0, default), new(0.3f, -1, Ease.Out)))]);

    public static readonly StateSet Ship = new("Ship", "Bob",
    [
        Loop("Bob", 4,
            ChangeBy("", "Position", new(0, default), new(2, new Vector3(0, -5, 0), Ease.InOut),
                new(4, default, Ease.InOut))),
        Clip("Lighter", 2, ChangeBy("", "Position", new(0, default), new(2, new Vector3(0, 9, 0), Ease.InOut))),
        Clip("Horn", 0.6f,
            ChangeBy("", "Position",
                [.. Enumerable.Range(0, 13)
                    .Select(static i => new ClipKey(i * 0.05f, new Vector3(i % 2 == 0 ? 2 : -2, 9, 0)))]),
            ChangeBy("Smoke", "Scale", new(0, default), new(0.1f, new Vector3(0.5f), Ease.Out),
                new(0.2f, new Vector3(0.2f)),
                new(0.3f, new Vector3(0.7f), Ease.Out), new(0.4f, new Vector3(0.4f)),
                new(0.6f, new Vector3(0.9f), Ease.Out)),
            ChangeBy("Smoke", "Position", new(0, default), new(0.6f, new Vector3(-20, 34, 0)))),
    ]);

    /// <summary>
    /// The upper and the lower end of the gangway, on which the seal slides down below the guests' feet.
    /// </summary>
    static readonly Vector3 s_slideTop = new(-392, -38, 0), s_slideEnd = new(700, -400, 0);

    /// <summary>The motions of the whole queue of guests while it waits, and its jump when the door creaks.</summary>
    public static readonly StateSet Queue = new("Queue", "Off",
    [
        WaitingClip("Wait", 0, []),
        WaitingClip("Lean", 4, Enumerable.Range(1, 11).Select(static place =>
        {
            // The push runs down the row to the first, who pushes back.
            float pushTime = (11 - place) * 0.11f + 0.01f, returnTime = 1.5f + place * 0.08f;
            return ChangeBy($"Link_SdChr{place:00}", "Rotation", new(0, default), new(pushTime, default),
                new(pushTime + 0.14f, new Vector3(0, 0, -7), Ease.Out), new(pushTime + 0.5f, default, Ease.InOut),
                new(returnTime + 0.2f, default), new(returnTime + 0.34f, new Vector3(0, 0, 6), Ease.Out),
                new(returnTime + 0.7f, default, Ease.InOut));
        })),
        WaitingClip("Gull", 3.8f,
        [
            ChangeBy("Gull", "Position", [.. Enumerable.Range(0, 20).Select(static i =>
                new ClipKey(i * 0.2f, new Vector3(-620 + i * 68, 150 + 16 * MathF.Sin(i * 0.9f), 0)))]),
            ChangeBy("Gull", "Scale", [.. Enumerable.Range(0, 20).Select(static i =>
                new ClipKey(i * 0.2f, new Vector3(0, i % 2 == 0 ? -0.5f : 0.1f, 0)))]),
        ]),
        WaitingClip("Seal", 2,
        [
            ChangeBy("Seal", "Position", new(0, s_slideTop), new(1.8f, s_slideEnd, Ease.In)),
            // The guests lift their feet when the seal comes by, which is slow at first.
            .. Enumerable.Range(1, 11).Select(static place =>
            {
                float passTime = 1.8f * MathF.Sqrt((11.4f - place) / 17);
                return ChangeBy($"Link_SdChr{place:00}", "Position", new(0, default), new(passTime - 0.16f, default),
                    new(passTime, new Vector3(0, 26, 0), Ease.Out), new(passTime + 0.16f, default, Ease.In));
            }),
        ]),
        Clip("Startle", 0.9f, [Moves.Hidden("Gull"), Moves.Hidden("Seal"),
            .. Enumerable.Range(1, 11).Select(static place =>
                ChangeBy($"Link_SdChr{place:00}", "Position", new(0, default),
                new(place * 0.05f, default), new(place * 0.05f + 0.12f, new Vector3(0, 30, 0), Ease.Out),
                new(place * 0.05f + 0.28f, default, Ease.In), new(0.9f, default)))]),
        Clip("Off", 0, Moves.Hidden("Gull"), Moves.Hidden("Seal")),
    ]);

    /// <summary>
    /// Makes a clip for the waiting queue. The gull and the seal are only seen in the clips named after them.
    /// </summary>
    static MotionClip WaitingClip(string name, float length, IEnumerable<ClipTrack> tracks) =>
        Clip(name, length,
            [.. tracks, SetTo("", nameof(WaitingGames.Waits), new ClipKey(0, 1)),
                .. ((string[])["Gull", "Seal"]).Where(one => one != name).Select(Moves.Hidden)]);

    public static readonly StateSet Hester = new("Hester", "Waits",
    [
        Clip("Waits", 0.12f, ChangeBy("Balloon", "Value", new(0, default), new(0.12f, -1))),
        Clip("Speaks", 0.2f, [.. ShowBalloon(), SetTo("", nameof(GuideLine.Line), new ClipKey(0, 1))]),
        Clip("Lights", 0.25f,
            [.. ShowBalloon(), SetTo("", nameof(GuideLine.Line), new ClipKey(0, 2)),
                ChangeBy("Guide", "Rotation", new(0, default), new(0.12f, new Vector3(0, 0, 2.4f), Ease.Out),
                    new(0.25f, new Vector3(0, 0, 1.2f), Ease.InOut))]),
    ]);

    static ClipTrack[] ShowBalloon() =>
        [ChangeBy("Balloon", "Value", new(0, -1), new(0.08f, default)),
            ChangeBy("Balloon", "Scale", new(0, new Vector3(-0.7f)), new(0.2f, default, Ease.Swing))];

    public static readonly StateSet RowA = new("RowA", "sits",
    [
        Clip("sits", 0.2f, [.. Enumerable.Range(1, CapCount)
            .Select(static i => ChangeBy($"Cap{i}", "Position", new ClipKey(0, new Vector3(0, HiddenCapY, 0))))]),
        Clip("waves", 0.5f,
            [.. RaiseCaps(static i => i is 2 or 5, 0, 0.4f),
                .. RaiseCaps(static i => i is not (2 or 5), HiddenCapY, 0.1f)]),
        Clip("stands", 0.2f, [.. RaiseCaps(static _ => true, 0, 0.2f)]),
    ]);

    const int CapCount = 8;

    /// <summary>The height of nightcaps behind the seats, from that at which they are seen.</summary>
    const float HiddenCapY = -70;

    /// <summary>Makes nightcaps rise from behind the seats.</summary>
    static IEnumerable<ClipTrack> RaiseCaps(Func<int, bool> isRaised, float endY, float duration)
    {
        for (int i = 1; i <= CapCount; i++)
            if (isRaised(i))
                yield return ChangeBy($"Cap{i}", "Position", new(0, new Vector3(0, HiddenCapY, 0)),
                    new(duration * 0.7f + i % 3 * 0.02f, new Vector3(0, endY + 8, 0), Ease.Out),
                    new(duration + i % 3 * 0.02f, new Vector3(0, endY, 0), Ease.InOut));
    }

    public static readonly StateSet Tease = new("Tease", "Off",
    [
        Clip("Off", 0, Moves.Hidden()),
        Clip("Maybe", 6, SetTo("", nameof(MilkBoat.Comes), new ClipKey(0, 1)),
            ChangeBy("", "Position", new(0, default), new(6, new Vector3(-620, 0, 0)))),
    ]);

    /// <summary>
    /// The light of the whole quay: a fan of lamplight from the door at the lower right, and a hush in which only lamps
    /// are left.
    /// </summary>
    public static readonly StateSet Light = new("Light", "night",
    [
        Clip("night", 0.2f, Moves.Hidden("Warm"), Moves.Hidden("Hush")),
        Clip("warm", 0.35f, ChangeBy("Warm", "Value", new(0, -1), new(0.35f, default, Ease.Out)), Moves.Hidden("Hush")),
        Clip("hush", 0.25f, Moves.Hidden("Warm"), ChangeBy("Hush", "Value", new(0, -1), new(0.25f, default))),
    ]);

    public static readonly StateSet Curtain = new("FallingCurtain", "open",
    [
        Clip("open", 0, Moves.Hidden()),
        Clip("falls", 0.35f, ChangeBy("", "Position", new(0, new Vector3(0, 1000, 0)), new(0.35f, default, Ease.In))),
        Clip("opens", 0.45f, ChangeBy("Left", "Position", new(0, default),
            new(0.45f, new Vector3(-1100, 0, 0), Ease.In)),
            ChangeBy("Right", "Position", new(0, default), new(0.45f, new Vector3(1100, 0, 0), Ease.In))),
    ]);

    // A guest on the quay
    public static readonly StateSet Body = CreateSteps("Body", nameof(GuestBody.Look), "Off", "Outline", "Lit"),
        Lamp = CreateSteps("Lamp", nameof(GuestLamp.Step), "Dark", "Catch", "Tell");

    /// <summary>Makes states that set a member to the number of the state, from 0.</summary>
    static StateSet CreateSteps(string name, string member, params string[] states) =>
        new(name, states[0], [.. states.Select((state, i) => Clip(state, 0, SetTo("", member, new ClipKey(0, i))))]);

    public static readonly StateSet Moths = new("Moths", "Off",
    [
        Clip("Off", 0, Moves.Hidden()),
        Loop("On", 2.4f,
            [.. Enumerable.Range(1, 3)
                .Select(static moth => ChangeBy($"Moth{moth}", "Position",
                    [.. Enumerable.Range(0, 13)
                        .Select(i => new ClipKey(i * 0.2f,
                            new Vector3(MathF.Cos((i + moth * 4) * MathF.Tau / 12) * (18 + 6 * moth),
                                MathF.Sin((i + moth * 4) * MathF.Tau / 6) * 12, 0)))]))]),
    ]);

    // The door
    public static readonly StateSet Door = new("Door", "Shut",
    [
        Clip("Shut", 0),
        Clip("Slide", 0.14f, [Moves.Hidden("Haze"), .. MoveLeaves(new(0, default), new(0.14f, 426, Ease.InOut))]),
        Clip("Fly", 0.3f,
            [Moves.Hidden("Haze"),
                .. MoveLeaves(new(0, default), new(0.12f, 436, Ease.In), new(0.2f, 404, Ease.Out),
                    new(0.3f, 426, Ease.InOut))]),
        Clip("Close", 0.18f, [Moves.Hidden("Haze"), .. MoveLeaves(new(0, 426), new(0.18f, default, Ease.In))]),
    ]);

    static ClipTrack[] MoveLeaves(params ClipKey[] keys) =>
        [ChangeBy("Left", "Position.X", [.. keys.Select(static key => key with { Value = -key.Value.Numbers.X })]),
            ChangeBy("Right", "Position.X", keys)];

    public static readonly StateSet Glass = new("Glass", "Ladder",
    [
        Clip("Ladder", LadderDuration,
            TintRows(static row => [new(0, ColourValue(row == 0 ? s_rowColours[0] : s_dark)),
                new(Math.Max(s_lightTimes[row], 0.01f), ColourValue(s_dark), Ease.Hold),
                new(Math.Max(s_lightTimes[row], 0.01f) + 0.05f, ColourValue(s_rowColours[row])),
                new(DarkTime, ColourValue(s_rowColours[row])),
                new(DarkTime + 0.02f, ColourValue(s_dark))])),
        .. new[] { "One", "Two", "Three" }.Select(static (name, lit) => Clip(name, 0,
            TintRows(row => [new(0, ColourValue(row <= lit ? s_rowColours[row] : s_dark))]))),
    ]);

    static ClipValue ColourValue(Colour colour) => colour;

    static ClipTrack[] TintRows(Func<int, ClipKey[]> keys) =>
        [.. from row in Enumerable.Range(0, 4) from side in (string[])["Left", "Right"]
            select SetTo($"Rig_Door/{side}/Row{row + 1}", "Tint", keys(row))];

    public static readonly StateSet Flaps = new("Flaps", "Name",
        [
        // Once the name could be read, the board makes room.
        Clip("Name", 0.5f, SetTo("", nameof(DoorFlaps.Rattles), new ClipKey(0, 0)),
            ChangeBy("", "Position", new(0, default), new(0.3f, default), new(0.5f, new Vector3(0, 170, 0), Ease.In))),
        Clip("Rattle", 1, SetTo("", nameof(DoorFlaps.Rattles), new ClipKey(0, 1))),
    ]);

    public static readonly StateSet Chr = new("Chr", "Shade",
    [
        Clip("Shade", 0, ChangeBy("", "Scale", new ClipKey(0, new Vector3(-0.08f))),
            SetTo("Picture", "Tint", new ClipKey(0, ColourValue(s_shade)))),
        Clip("Step", 0.24f, ChangeBy("", "Scale", new(0, new Vector3(-0.08f)), new(0.24f, default, Ease.Swing)),
            SetTo("Picture", "Tint", new(0, ColourValue(s_shade)), new(0.2f, ColourValue(Colour.White)))),
        Clip("Rise", 0.5f,
            ChangeBy("", "Position", new(0, new Vector3(0, -420, 0)), new(0.34f, new Vector3(0, 22, 0), Ease.Out),
                new(0.5f, default, Ease.InOut)), SetTo("Picture", "Tint", new ClipKey(0, ColourValue(Colour.White)))),
        Loop("Breathe", 2.4f,
            ChangeBy("", "Position", new(0, default), new(1.2f, new Vector3(0, 4, 0), Ease.InOut),
                new(2.4f, default, Ease.InOut)), SetTo("Picture", "Tint", new ClipKey(0, ColourValue(Colour.White)))),
        Clip("Bow", 0.8f,
            ChangeBy("", "Rotation", new(0, default), new(0.3f, new Vector3(0, 0, -5), Ease.InOut),
                new(0.5f, new Vector3(0, 0, -5)), new(0.8f, default, Ease.InOut)),
            ChangeBy("", "Position", new(0, default), new(0.3f, new Vector3(0, -24, 0), Ease.InOut),
                new(0.5f, new Vector3(0, -24, 0)), new(0.8f, default, Ease.InOut)),
            SetTo("Picture", "Tint", new ClipKey(0, ColourValue(Colour.White)))),
        Clip("Leave", 0.2f, ChangeBy("", "Position", new(0, default), new(0.2f, new Vector3(-160, 0, 0), Ease.In)),
            ChangeBy("", "Value", new(0, default), new(0.2f, -1)),
            SetTo("Picture", "Tint", new ClipKey(0, ColourValue(Colour.White)))),
    ]);

    public static readonly StateSet Name = new("Name", "Off",
    [
        Clip("Off", 0, Moves.Hidden()),
        Clip("In", 0.18f, ChangeBy("", "Value", new(0, -1), new(0.05f, default)),
            ChangeBy("", "Scale", new(0, new Vector3(0.5f)), new(0.18f, default, Ease.Swing)),
            ChangeBy("", "Position", new(0, new Vector3(0, 12, 0)), new(0.18f, default, Ease.Out))),
        Clip("Out", 0.12f, ChangeBy("", "Value", new(0, default), new(0.12f, -1))),
    ]);

    public static readonly StateSet Balloon = Name with { Name = "DoorBalloon" };
    public static readonly StateSet Hint = new("Hint", "Off",
        [Clip("Off", 0, Moves.Hidden()), Loop("On", 1.2f, ChangeBy("", "Position", new(0, default),
            new(0.6f, new Vector3(8, 0, 0), Ease.InOut), new(1.2f, default, Ease.InOut)))]);

    public static readonly StateSet Lights = new("Lights", "Off",
    [
        Clip("Off", 0, Moves.Hidden("Lamp1"), Moves.Hidden("Lamp2"), Moves.Hidden("Lamp3")),
        .. new[] { "One", "Two", "Three" }.Select(static (name, lit) => Clip(name, 0.12f,
            [.. Enumerable.Range(0, 3)
                .Select(i => i > lit
                    ? Moves.Hidden($"Lamp{i + 1}")
                    : i < lit ? ChangeBy($"Lamp{i + 1}", "Value", new ClipKey(0, default))
                    : ChangeBy($"Lamp{i + 1}", "Value", new(0, -1), new(0.04f, default), new(0.07f, -0.6f),
                        new(0.12f, default)))])),
    ]);

    public static readonly StateSet Rays = new("Rays", "Off",
    [
        Clip("Off", 0, Moves.Hidden()),
        Clip("Open", 0.3f, ChangeBy("", "Scale", new(0, new Vector3(-0.6f, -0.6f, 0)), new(0.3f, default, Ease.Out)),
            ChangeBy("Fan", "Rotation", new(0, default), new(0.3f, new Vector3(0, 0, 6)))),
        Loop("Turn", 180, ChangeBy("Fan", "Rotation", new(0, new Vector3(0, 0, 6)),
            new(180, new Vector3(0, 0, 366)))),
    ]);

    public static readonly StateSet Whirl = new("Whirl", "Off",
        [Clip("Off", 0, SetTo("", nameof(Features.Scout.Staging.Whirl.Blows), new ClipKey(0, 0))),
            Clip("Blow", 0.5f,
                SetTo("", nameof(Features.Scout.Staging.Whirl.Blows), new(0, 0, Ease.Hold), new(0.03f, 1, Ease.Hold),
                    new(0.5f, 1)))]);

    /// <summary>The rope comes down from the valance, swings once and waits.</summary>
    public static readonly StateSet Rope = new("Rope", "In",
    [
        Clip("In", 0.7f,
            ChangeBy("", "Position", new(0, new Vector3(0, 700, 0)), new(0.36f, default, Ease.Out), new(0.7f, default)),
            ChangeBy("", "Rotation", new(0, new Vector3(0, 0, 5)), new(0.36f, new Vector3(0, 0, -5), Ease.InOut),
                new(0.56f, new Vector3(0, 0, 2), Ease.InOut), new(0.7f, default, Ease.InOut))),
        Clip("Out", 0.2f, ChangeBy("", "Position", new(0, default), new(0.2f, new Vector3(0, 700, 0), Ease.In))),
    ]);
}
