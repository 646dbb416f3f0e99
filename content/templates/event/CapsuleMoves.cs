using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Event;

/// <summary>
/// The animations of capsules, which roll, tremble, pop and show what was in them, and of their machine.
/// </summary>
static class CapsuleMoves
{
    /// <summary>The colours of the rarities: sand, sea green, violet and gold.</summary>
    static readonly (string Name, Colour Colour)[] s_rarities = [("N", Colour.Parse("FFDD9E")),
        ("R", Colour.Parse("4FD8CB")), ("SR", Colour.Parse("A874F2")), ("SSR", Colour.Parse("FFC94D"))];

    /// <summary>The bands round capsules of the rarities R and SR.</summary>
    const string RareBand = "Top/BandR", VeryRareBand = "Top/BandSR";

    /// <summary>The lamps that go on one after the other for a good thing.</summary>
    const string FirstLamp = "Lamp1", SecondLamp = "Lamp2";

    static ClipTrack FadeInPart(string part, float startTime, float endTime) => Fade(part,
        At(0, Hidden), At(startTime, Hidden), At(endTime, Shown));

    /// <summary>Returns the tracks that hide what a closed capsule doesn't show, but not the given band.</summary>
    static ClipTrack[] HideCapsuleContents(string visibleBand = "") =>
    [
        Hide("Item"),
        Hide("Ray"),
        Hide("Top/Star"),
        Hide(FirstLamp),
        Hide(SecondLamp),
        .. new[] { RareBand, VeryRareBand }.Where(capsuleBand => capsuleBand != visibleBand).Select(Hide),
    ];

    static ClipKey[] CreateTrembleKeys(float startTime, float endTime, float distance)
    {
        const float stepDuration = 0.04f;
        int steps = (int)((endTime - startTime) / stepDuration);
        return
        [
            At(startTime, 0),
            .. Enumerable.Range(1, steps - 1).Select(i =>
                At(startTime + i * stepDuration, new(i % 2 == 0 ? distance : -distance, 0))),
            At(endTime, 0),
        ];
    }

    public static readonly StateSet Capsule = new("Pebble", "Off",
    [
        Clip("Off", duration: 0, [Hide(), .. HideCapsuleContents()]),
        // The capsule drops, rolls in on its edge for one and a half turns, rocks and stands.
        Clip("Capsule_In_N", 1.1f,
        [
            ChangeBy(Self, "Position", At(0, new(-560, 340)), At(0.2f, new(-480, 0), Ease.In), At(0.85f, 0, Ease.Out)),
            Rotate(Self,
                At(0, 540), At(0.2f, 500), At(0.85f, -9, Ease.Out), At(0.97f, 5, Ease.InOut), At(1.1f, 0, Ease.InOut)),
            .. HideCapsuleContents(),
        ]),
        .. CreateRollInClips("R", RareBand),
        .. CreateRollInClips("SR", VeryRareBand),
        Clip("Capsule_Chg_NtoR", 0.7f,
        [
            ChangeBy(Self, "Position", CreateTrembleKeys(startTime: 0, endTime: 0.6f, distance: 3)),
            FadeInPart(RareBand, startTime: 0.1f, endTime: 0.5f),
            .. HideCapsuleContents(RareBand),
        ]),
        // The capsule trembles, stops as if that had been all, and trembles on.
        Clip("Capsule_Chg_NtoSR", 1.5f,
        [
            ChangeBy(Self, "Position",
            [
                .. CreateTrembleKeys(startTime: 0, endTime: 0.5f, distance: 3),
                .. CreateTrembleKeys(startTime: 0.8f, endTime: 1.3f, distance: 5),
                At(1.4f, new(0, 26), Ease.Out),
                At(1.5f, 0, Ease.In),
            ]),
            FadeInPart(VeryRareBand, startTime: 0.9f, endTime: 1.2f),
            FadeInPart("Top/Star", startTime: 1.3f, endTime: 1.36f),
            Rotate("Top/Star", At(0, -200), At(1.3f, -200), At(1.5f, 0, Ease.Swing)),
            .. HideCapsuleContents(VeryRareBand).Where(static track => track.Target != "Top/Star"),
        ]),
        CreateOpeningClip("N", duration: 0.25f, endPosition: new(150, -70, 0), degrees: -150),
        CreateOpeningClip("R", duration: 0.3f, endPosition: new(160, -70, 0), degrees: -510, RareBand),
        CreateOpeningClip("SR", duration: 0.5f, endPosition: new(240, 560, 0), degrees: -720, VeryRareBand),
        .. s_rarities.SelectMany(static (rarity, i) => CreateThingClips(rarity.Name, rarityIndex: i)),
        Clip("Item_Out", 0.2f,
        [
            ChangeBy("Item", "Position", At(0, 0), At(0.2f, new(420, -260), Ease.In)),
            ChangeBy("Item", "Scale", At(0, 0), At(0.2f, new(-0.8f, -0.8f))),
            Hide("Top"),
            Fade("Half", At(0, Shown), At(0.2f, Hidden)),
            .. HideCapsuleContents().Where(static track => track.Target != "Item"),
        ]),
    ]);

    static MotionClip[] CreateRollInClips(string rarity, string band) =>
    [
        Clip("Capsule_In_" + rarity, 0.8f,
        [
            ChangeBy(Self, "Position",
            [
                At(0, new(-560, 0)),
                At(0.45f, 0, Ease.Out),
                .. CreateTrembleKeys(startTime: 0.46f, endTime: 0.8f, distance: 4),
            ]),
            Rotate(Self, At(0, 360), At(0.45f, 0, Ease.Out)),
            .. HideCapsuleContents(band),
        ]),
    ];

    static MotionClip CreateOpeningClip(
        string rarity, float duration, Vector3 endPosition, float degrees, string band = "") =>
        Clip("Capsule_On_" + rarity, duration,
        [
            ChangeBy("Top", "Position",
                At(0, 0), At(duration * 0.5f, endPosition / 2 + new Vector3(0, 120, 0), Ease.Out),
                At(duration, endPosition, Ease.In)),
            Rotate("Top", At(0, 0), At(duration, degrees)),
            .. HideCapsuleContents(band),
        ]);

    /// <summary>
    /// Returns the states in which a thing comes out of its capsule and stays. The rarer it is, the longer it takes.
    /// Lamps go on for a good thing, and a ray for the best.
    /// </summary>
    static MotionClip[] CreateThingClips(string rarity, int rarityIndex)
    {
        var (duration, appearTime) = rarityIndex switch
        {
            0 => (duration: 0.35f, appearTime: 0f), // common
            1 => (duration: 0.8f, appearTime: 0.42f),
            2 => (duration: 1.4f, appearTime: 1f),
            _ => (duration: 2.6f, appearTime: 1f) // the rarest
        };
        bool hasLamps = rarityIndex == 2, hasRay = rarityIndex == 3;
        // The upper half of a common capsule lies beside the lower one. That of a rare capsule has flown away.
        ClipTrack[] topTracks = [Hide("Top")];
        if (rarityIndex < 2)
        {
            Vector3 topPosition = new(rarityIndex == 0 ? 150 : 160, -70, 0);
            topTracks = [ChangeBy("Top", "Position", At(0, topPosition)), Rotate("Top", At(0, -150))];
        }
        ClipTrack[] hiddenTracks = [.. topTracks, .. HideCapsuleContents().Where(track => !IsShown(track.Target))];
        float hopDuration = hasRay ? 0.9f : 0.35f;
        float itemRestTime = Math.Min(duration, appearTime + hopDuration), hopTopTime = (appearTime + itemRestTime) / 2;
        float hopHeight = hasRay ? 110 : 50;
        ClipTrack[] lightTracks = rarityIndex switch
        {
            2 =>
            [
                FadeInPart(FirstLamp, startTime: 0.6f, endTime: 0.64f),
                FadeInPart(SecondLamp, startTime: 0.78f, endTime: 0.82f),
            ],
            3 =>
            [
                Fade("Ray", At(0, Hidden), At(appearTime, Hidden), At(appearTime + 0.15f, Shown)),
                CreateTurning("Ray", duration, degrees: 20),
            ],
            _ => [],
        };
        return
        [
            Clip("Item_In_" + rarity, duration,
            [
                .. hiddenTracks,
                .. lightTracks,
                Fade("Item", At(0, Hidden), At(appearTime, Hidden), At(appearTime + 0.06f, Shown)),
                ChangeBy("Item", "Scale",
                    At(0, new(-0.7f, -0.7f)), At(appearTime, new(-0.7f, -0.7f)), At(itemRestTime, 0, Ease.Swing)),
                ChangeBy("Item", "Position",
                    At(0, new(0, -70)), At(appearTime, new(0, -70)),
                    At(hopTopTime, new(0, hopHeight), Ease.Out), At(itemRestTime, 0, Ease.In)),
            ]),
            Loop("Item_On_" + rarity, 2.4f,
            [
                .. hiddenTracks,
                .. hasRay ? [CreateTurning("Ray", duration: 2.4f, degrees: 30)] : Array.Empty<ClipTrack>(),
                ChangeBy("Item", "Position", At(0, 0), At(1.2f, new(0, 4), Ease.InOut), At(2.4f, 0, Ease.InOut)),
            ]),
        ];

        bool IsShown(string part) =>
            part == "Item" || (part == "Ray" && hasRay) || (part is FirstLamp or SecondLamp && hasLamps);
    }

    /// <summary>Returns the track of a turning ray. As it has twelve beams, a twelfth of a turn can repeat.</summary>
    static ClipTrack CreateTurning(string part, float duration, float degrees) =>
        Rotate(part, At(0, 0), At(duration, degrees));

    /// <summary>The ways in which capsules come. The rare hiccups say nothing about what is inside.</summary>
    public static readonly StateSet Arrival = new("PebbleWay", "Straight",
    [
        Clip("Straight", duration: 0),
        Clip("Curve", 1.1f,
            ChangeBy(Self, "Position", At(0, 0), At(0.2f, new(0, 130), Ease.Out), At(0.85f, 0, Ease.InOut)),
            ChangeBy(Self, "Scale", At(0, 0), At(0.2f, new(-0.4f, -0.4f)), At(0.85f, 0, Ease.InOut))),
        Clip("Past", 1.1f, // rolls past its place and back
            ChangeBy(Self, "Position",
                At(0, 0), At(0.45f, 0), At(0.78f, new(190, 0), Ease.Out), At(1.06f, 0, Ease.InOut)),
            Rotate(Self, At(0, 0), At(0.45f, 0), At(0.78f, -130, Ease.Out), At(1.06f, 0, Ease.InOut))),
        Clip("Head", 1.1f, // stands on its head, then turns over
            Rotate(Self, At(0, 180), At(0.85f, 180), At(1.06f, 0, Ease.Swing)),
            ChangeBy(Self, "Position", At(0, 0), At(0.85f, 0), At(0.95f, new(0, 46), Ease.Out), At(1.06f, 0, Ease.In))),
        Clip("Hiccup", 1.3f,
            ChangeBy(Self, "Position",
            [
                .. CreateHiccupKeys(startTime: 0.15f, height: 34),
                .. CreateHiccupKeys(startTime: 0.85f, height: 24),
                At(1.3f, 0),
            ])),
    ]);

    static ClipKey[] CreateHiccupKeys(float startTime, float height) =>
        [At(startTime, 0), At(startTime + 0.07f, new(0, height), Ease.Out), At(startTime + 0.18f, 0, Ease.In)];

    /// <summary>The glow in the seam of a capsule. Its colour tells the rarity before the lid opens.</summary>
    public static readonly StateSet SeamGlow = new("PebbleLight", "Color_N", [.. s_rarities.Select(static (rarity, i) =>
        Loop("Color_" + rarity.Name, 1.2f,
            SetTo(Self, "Tint",
                At(0, rarity.Colour.WithAlpha(0.15f)),
                At(0.6f, rarity.Colour.WithAlpha(0.4f + i * 0.2f), Ease.InOut),
                At(1.2f, rarity.Colour.WithAlpha(0.15f), Ease.InOut))))]);

    public static readonly StateSet Tray = new("PebbleTray", "Set_In",
    [
        // The tray also fades, as it doesn't leave upright windows.
        Clip("Set_In", 0.3f,
            ChangeBy(Self, "Position", At(0, new(0, -620)), At(0.3f, 0, Ease.Swing)),
            Fade(Self, At(0, Hidden), At(0.1f, Shown))),
        Clip("Set_Out", 0.2f,
            ChangeBy(Self, "Position", At(0, 0), At(0.2f, new(0, -620), Ease.In)),
            Fade(Self, At(0, Shown), At(0.1f, Shown), At(0.2f, Hidden))),
    ]);

    /// <summary>The tray, in which everything shivers when the rarest capsule trembles.</summary>
    public static readonly StateSet Shiver = new("PebbleShiver", "Still",
    [
        Clip("Still", duration: 0),
        Loop("Shiver", 1.2f,
            ChangeBy(Self, "Position", CreateTrembleKeys(startTime: 0, endTime: 0.9f, distance: 1.5f))),
    ]);

    /// <summary>One of several capsules falls into the tray, and opens there.</summary>
    public static readonly StateSet CapsuleInTray = new("PebbleInTray", "Capsule_Off",
    [
        Clip("Capsule_Off", duration: 0, Hide()),
        Clip("Capsule_In", 0.35f,
            Hide("Item"),
            ChangeBy(Self, "Position",
                At(0, new(0, 420)), At(0.25f, 0, Ease.In), At(0.3f, new(0, 8), Ease.Out), At(0.35f, 0, Ease.In))),
        Clip("Capsule_On", duration: 0, Hide("Item")),
        Clip("Item_In", 0.4f,
            ChangeBy("Top", "Position", At(0, 0), At(0.3f, new(40, 150), Ease.Out)),
            Rotate("Top", At(0, 0), At(0.3f, -200)),
            Fade("Top", At(0, Shown), At(0.15f, Shown), At(0.3f, Hidden)),
            Fade("Item", At(0, Hidden), At(0.1f, Hidden), At(0.16f, Shown)),
            ChangeBy("Item", "Position",
                At(0, new(0, -40)), At(0.1f, new(0, -40)), At(0.28f, new(0, 26), Ease.Out), At(0.4f, 0, Ease.In))),
        Clip("Item_On", duration: 0, Hide("Top")),
    ]);

    /// <summary>The glow of capsules in the tray. Plain ones lie still, rare ones shiver.</summary>
    public static readonly StateSet GlowInTray = new("PebbleInTrayLight", "Rarity_N",
    [
        .. s_rarities.Select(static (rarity, i) => CreateGlowInTray(rarity.Name, rarity.Colour, rarityIndex: i)),
        Loop("Hiccup", 1.7f,
            SetTo("Glow", "Tint", At(0, s_rarities[0].Colour.WithAlpha(0))),
            ChangeBy(Self, "Position", [.. CreateHiccupKeys(startTime: 0.4f, height: 12), At(1.7f, 0)])),
    ]);

    /// <summary>Makes a closed capsule glow, unless it is a common one. The rarest two also tremble.</summary>
    static MotionClip CreateGlowInTray(string rarity, Colour colour, int rarityIndex)
    {
        bool isCommon = rarityIndex == 0, trembles = rarityIndex >= 2;
        Colour dimColour = colour.WithAlpha(isCommon ? 0 : 0.5f), brightColour = colour.WithAlpha(isCommon ? 0 : 1);
        return Loop("Rarity_" + rarity, 1.2f,
            SetTo("Glow", "Tint",
                At(0, dimColour), At(0.6f, brightColour, Ease.InOut), At(1.2f, dimColour, Ease.InOut)),
            ChangeBy(Self, "Position",
                trembles ? CreateTrembleKeys(startTime: 0, endTime: 0.9f, distance: rarityIndex - 1) : [At(0, 0)]));
    }

    const string PebblosSeat = "AnchorRB/Place/Grown/Seat";

    /// <summary>The shade behind the capsules comes and goes, and with it the seal Pebblo on his seat.</summary>
    public static readonly StateSet Filter = new("PebbleFilter", "Filter_In",
    [
        Clip("Filter_In", 0.25f,
            Fade("Shade", At(0, Hidden), At(0.25f, Shown)),
            ChangeBy(PebblosSeat, "Position", At(0, new(320, 0)), At(0.25f, 0, Ease.Out))),
        Clip("Filter_Out", 0.2f,
            Fade("Shade", At(0, Shown), At(0.2f, Hidden)),
            ChangeBy(PebblosSeat, "Position", At(0, 0), At(0.2f, new(320, 0), Ease.In))),
    ]);

    /// <summary>Tops of capsules that land on the head of the seal Pebblo and stay there.</summary>
    public static readonly StateSet CapsuleTop = new("PebbloLid", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        CreateUpperHalfLanding("Straight", position: default, degrees: 0),
        CreateUpperHalfLanding("Askew", position: new(16, -6, 0), degrees: -17),
        CreateUpperHalfLanding("Low", position: new(0, -30, 0), degrees: 3),
    ]);

    static MotionClip CreateUpperHalfLanding(string way, Vector3 position, float degrees) => Clip(way, 0.7f,
        ChangeBy(Self, "Position",
            At(0, new(60, 460)), At(0.34f, new(0, 6), Ease.In), At(0.42f, new(0, 22), Ease.Out),
            At(0.52f, 0, Ease.In), At(0.7f, position, Ease.InOut)),
        Rotate(Self, At(0, 300), At(0.34f, 0), At(0.52f, 0), At(0.7f, degrees, Ease.InOut)));

    /// <summary>The tracks that hide the nightcap of a refill, and the pebble that a bump shakes loose.</summary>
    static ClipTrack[] HideNightcapAndPebble => [Hide("Machine/Nightcap"), Hide("Machine/FallingCapsule")];

    /// <summary>The moves of the capsule machine, and of the seal Pebblo beside the machine.</summary>
    public static readonly StateSet Machine = new("PebbleMachine", "Rest",
    [
        Clip("Rest", duration: 0, HideNightcapAndPebble),
        Clip("Away", duration: 0, [ChangeBy("LinkPebblo", "Position", At(0, new(520, 0))), .. HideNightcapAndPebble]),
        // The seal Pebblo slides in on his belly and bumps into the machine, in which a pebble drops.
        Clip("Enter", 1.1f,
            ChangeBy("LinkPebblo", "Position",
                At(0, new(520, 0)), At(0.3f, new(-26, 0), Ease.Out), At(0.5f, 0, Ease.InOut)),
            Rotate("LinkPebblo", At(0, 14), At(0.3f, 10), At(0.5f, 0, Ease.Swing)),
            Rotate("Machine",
                At(0, 0), At(0.28f, 0), At(0.36f, 3, Ease.Out), At(0.5f, -1.5f, Ease.InOut), At(0.66f, 0, Ease.InOut)),
            ChangeBy("Machine/FallingCapsule", "Position",
                At(0, 0), At(0.34f, 0), At(0.62f, new(8, -112), Ease.In),
                At(0.7f, new(14, -96), Ease.Out), At(0.8f, new(18, -112), Ease.In)),
            Fade("Machine/FallingCapsule",
                At(0, Hidden), At(0.34f, Hidden), At(0.35f, Shown), At(0.95f, Shown), At(1.1f, Hidden)),
            Hide("Machine/Nightcap")),
        Clip("Turn", 0.6f,
        [
            Rotate("Machine/Handle", At(0, 0), At(0.5f, -360, Ease.InOut)),
            Rotate("Machine", At(0, 0), At(0.12f, 1.4f, Ease.Out), At(0.28f, -1.2f, Ease.InOut),
                At(0.5f, 0, Ease.InOut)),
            .. HideNightcapAndPebble,
        ]),
        Clip("Cough", 0.9f,
        [
            ChangeBy("Machine", "Position",
                At(0, 0), At(0.08f, new(0, 8), Ease.Out), At(0.2f, 0, Ease.In),
                At(0.5f, 0), At(0.56f, new(0, 5), Ease.Out), At(0.66f, 0, Ease.In)),
            ChangeBy("Machine/OpenChute", "Scale",
                At(0, 0), At(0.08f, new(0.3f, 0.3f)), At(0.2f, 0),
                At(0.5f, 0), At(0.56f, new(0.2f, 0.2f)), At(0.66f, 0)),
            .. HideNightcapAndPebble,
        ]),
        // The lights go off and on again, and whoever has refilled the machine leaves a nightcap on it.
        Clip("Refill", 1.6f,
            Fade(Self, At(0, Shown), At(0.1f, -0.85f), At(1.2f, -0.85f), At(1.3f, Shown)),
            ChangeBy("Machine", "Position",
                At(0, 0), At(1.3f, 0), At(1.4f, new(0, 10), Ease.Out), At(1.6f, 0, Ease.In)),
            Fade("Machine/Nightcap", At(0, Hidden), At(1.2f, Hidden), At(1.21f, Shown)),
            Hide("Machine/FallingCapsule")),
    ]);
}
