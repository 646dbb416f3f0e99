using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;

namespace Quorel.Content.Templates.Event;

/// <summary>The animations of capsules, which roll, hum, pop and show what was in them, and of their machine.</summary>
static class CapsuleMoves
{
    /// <summary>The colours of the rarities: sand, sea green, violet and gold.</summary>
    static readonly (string Name, Colour Colour)[] s_rarities = [("N", Colour.Parse("FFDD9E")),
        ("R", Colour.Parse("4FD8CB")), ("SR", Colour.Parse("A874F2")), ("SSR", Colour.Parse("FFC94D"))];

    static readonly string[] s_bands = ["Top/BandR", "Top/BandSR"], s_lamps = ["Lamp1", "Lamp2"];

    static MotionClip Clip(string name, float length, params ClipTrack[] tracks) => new(name, length, false, tracks);
    static MotionClip Loop(string name, float length, params ClipTrack[] tracks) => new(name, length, true, tracks);
    static ClipTrack Track(string part, string member, params ClipKey[] keys) => new(part, member, true, keys);
    static ClipTrack Appear(string part, float from, float to) =>
        Track(part, "Value", new ClipKey(0, -1), new(from, -1), new(to, default));

    /// <summary>Returns the tracks that hide what a closed capsule doesn't show, but not the given band.</summary>
    static ClipTrack[] Closed(string band = "") =>
        [Moves.Hidden("Item"), Moves.Hidden("Ray"), Moves.Hidden("Top/Star"), .. s_lamps.Select(Moves.Hidden),
            .. s_bands.Where(one => one != band).Select(Moves.Hidden)];

    static ClipKey[] CreateHum(float from, float to, float distance)
    {
        int steps = (int)((to - from) / 0.04f);
        return [new(from, default),
            .. Enumerable.Range(1, steps - 1)
                .Select(i => new ClipKey(from + i * 0.04f, new Vector3(i % 2 == 0 ? distance : -distance, 0, 0))),
            new(to, default)];
    }

    public static readonly StateSet Capsule = new("Pebble", "Off",
    [
        Clip("Off", 0, [Moves.Hidden(), .. Closed()]),
        // The capsule drops, rolls in on its edge for one and a half turns, rocks and stands.
        Clip("Capsule_In_N", 1.1f,
            [Track("", "Position", new(0, new Vector3(-560, 340, 0)), new(0.2f, new Vector3(-480, 0, 0), Ease.In),
                new(0.85f, default, Ease.Out)),
            Track("", "Rotation", new(0, new Vector3(0, 0, 540)), new(0.2f, new Vector3(0, 0, 500)),
                new(0.85f, new Vector3(0, 0, -9), Ease.Out),
                new(0.97f, new Vector3(0, 0, 5), Ease.InOut), new(1.1f, default, Ease.InOut)), .. Closed()]),
        .. CreateRolling("R", s_bands[0]), .. CreateRolling("SR", s_bands[1]),
        Clip("Capsule_Chg_NtoR", 0.7f,
            [Track("", "Position", CreateHum(0, 0.6f, 3)), Appear(s_bands[0], 0.1f, 0.5f), .. Closed(s_bands[0])]),
        // The capsule hums, stops as if that had been all, and hums on.
        Clip("Capsule_Chg_NtoSR", 1.5f,
            [Track("", "Position", [.. CreateHum(0, 0.5f, 3), .. CreateHum(0.8f, 1.3f, 5),
                new(1.4f, new Vector3(0, 26, 0), Ease.Out), new(1.5f, default, Ease.In)]),
            Appear(s_bands[1], 0.9f, 1.2f), Appear("Top/Star", 1.3f, 1.36f),
            Track("Top/Star", "Rotation", new(0, new Vector3(0, 0, -200)), new(1.3f, new Vector3(0, 0, -200)),
                new(1.5f, default, Ease.Swing)),
            .. Closed(s_bands[1]).Where(static track => track.Target != "Top/Star")]),
        CreatePop("N", 0.25f, new(150, -70, 0), -150), CreatePop("R", 0.3f, new(160, -70, 0), -510, s_bands[0]),
        CreatePop("SR", 0.5f, new(240, 560, 0), -720, s_bands[1]),
        .. s_rarities.SelectMany(static (rarity, i) => CreateThingClips(rarity.Name, i)),
        Clip("Item_Out", 0.2f,
            [Track("Item", "Position", new(0, default), new(0.2f, new Vector3(420, -260, 0), Ease.In)),
                Track("Item", "Scale", new(0, default), new(0.2f, new Vector3(-0.8f, -0.8f, 0))),
                Moves.Hidden("Top"), Track("Half", "Value", new(0, default), new(0.2f, -1)),
                .. Closed().Where(static track => track.Target != "Item")]),
    ]);

    static MotionClip[] CreateRolling(string rarity, string band) =>
        [Clip("Capsule_In_" + rarity, 0.8f,
            [Track("", "Position",
                    [new(0, new Vector3(-560, 0, 0)), new(0.45f, default, Ease.Out), .. CreateHum(0.46f, 0.8f, 4)]),
                Track("", "Rotation", new(0, new Vector3(0, 0, 360)), new(0.45f, default, Ease.Out)),
                .. Closed(band)])];

    static MotionClip CreatePop(string rarity, float length, Vector3 to, float turn, string band = "") =>
        Clip("Capsule_On_" + rarity, length,
            [Track("Top", "Position", new(0, default), new(length * 0.5f, to / 2 + new Vector3(0, 120, 0), Ease.Out),
                    new(length, to, Ease.In)),
                Track("Top", "Rotation", new(0, default), new(length, new Vector3(0, 0, turn))), .. Closed(band)]);

    /// <summary>
    /// Returns the states in which a thing comes out of its capsule and stays. The rarer it is, the longer it takes.
    /// Lamps go on for a good thing, and a ray for the best.
    /// </summary>
    static MotionClip[] CreateThingClips(string rarity, int step)
    {
        var (length, appearsAt) = step switch
        {
            0 => (0.35f, 0f),
            1 => (0.8f, 0.42f),
            2 => (1.4f, 1f),
            _ => (2.6f, 1f)
        };
        ClipTrack[] lid = step < 2
            ? [Track("Top", "Position", new ClipKey(0, step == 0 ? new Vector3(150, -70, 0) : new(160, -70, 0))),
                Track("Top", "Rotation", new ClipKey(0, new Vector3(0, 0, -150)))]
            : [Moves.Hidden("Top")];
        ClipTrack[] closed = [.. lid,
            .. Closed()
                .Where(track => track.Target != "Item" && !(step == 2 && s_lamps.Contains(track.Target))
                    && !(step == 3 && track.Target == "Ray"))];
        float restsAt = Math.Min(length, appearsAt + (step == 3 ? 0.9f : 0.35f));
        ClipTrack[] light = step switch
        {
            2 => [Appear(s_lamps[0], 0.6f, 0.64f), Appear(s_lamps[1], 0.78f, 0.82f)],
            3 => [Track("Ray", "Value", new(0, -1), new(appearsAt, -1), new(appearsAt + 0.15f, default)),
                CreateTurning("Ray", length, 20)],
            _ => [],
        };
        return
        [
            Clip("Item_In_" + rarity, length,
                [.. closed, .. light,
                    Track("Item", "Value", new(0, -1), new(appearsAt, -1), new(appearsAt + 0.06f, default)),
                    Track("Item", "Scale", new(0, new Vector3(-0.7f, -0.7f, 0)),
                        new(appearsAt, new Vector3(-0.7f, -0.7f, 0)), new(restsAt, default, Ease.Swing)),
                    Track("Item", "Position", new(0, new Vector3(0, -70, 0)), new(appearsAt, new Vector3(0, -70, 0)),
                        new((appearsAt + restsAt) / 2, new Vector3(0, step == 3 ? 110 : 50, 0), Ease.Out),
                        new(restsAt, default, Ease.In))]),
            Loop("Item_On_" + rarity, 2.4f,
                [.. closed, .. step == 3 ? [CreateTurning("Ray", 2.4f, 30)] : Array.Empty<ClipTrack>(),
                    Track("Item", "Position", new(0, default), new(1.2f, new Vector3(0, 4, 0), Ease.InOut),
                        new(2.4f, default, Ease.InOut))]),
        ];
    }

    /// <summary>Returns the track of a turning ray. As it has twelve beams, a twelfth of a turn can repeat.</summary>
    static ClipTrack CreateTurning(string part, float length, float degrees) =>
        Track(part, "Rotation", new(0, default), new(length, new Vector3(0, 0, degrees)));

    /// <summary>The ways in which capsules come. The rare hiccups say nothing about what is inside.</summary>
    public static readonly StateSet Arrival = new("PebbleWay", "Straight",
    [
        Clip("Straight", 0),
        Clip("Curve", 1.1f,
            Track("", "Position", new(0, default), new(0.2f, new Vector3(0, 130, 0), Ease.Out),
                new(0.85f, default, Ease.InOut)),
            Track("", "Scale", new(0, default), new(0.2f, new Vector3(-0.4f, -0.4f, 0)),
                new(0.85f, default, Ease.InOut))),
        Clip("Past", 1.1f,
            Track("", "Position", new(0, default), new(0.45f, default), new(0.78f, new Vector3(190, 0, 0), Ease.Out),
                new(1.06f, default, Ease.InOut)),
            Track("", "Rotation", new(0, default), new(0.45f, default), new(0.78f, new Vector3(0, 0, -130), Ease.Out),
                new(1.06f, default, Ease.InOut))),
        Clip("Head", 1.1f,
            Track("", "Rotation", new(0, new Vector3(0, 0, 180)), new(0.85f, new Vector3(0, 0, 180)),
                new(1.06f, default, Ease.Swing)),
            Track("", "Position", new(0, default), new(0.85f, default), new(0.95f, new Vector3(0, 46, 0), Ease.Out),
                new(1.06f, default, Ease.In))),
        Clip("Hiccup", 1.3f,
            Track("", "Position", [.. CreateHiccup(0.15f, 34), .. CreateHiccup(0.85f, 24), new(1.3f, default)])),
    ]);

    static ClipKey[] CreateHiccup(float at, float height) =>
        [new(at, default), new(at + 0.07f, new Vector3(0, height, 0), Ease.Out), new(at + 0.18f, default, Ease.In)];

    /// <summary>The glow in the seam of a capsule. Its colour tells the rarity before the lid opens.</summary>
    public static readonly StateSet Light = new("PebbleLight", "Color_N",
        [.. s_rarities.Select(static (rarity, i) => Loop("Color_" + rarity.Name, 1.2f,
            new ClipTrack("", "Tint", false,
                [new(0, rarity.Colour.WithAlpha(0.15f)),
                    new(0.6f, rarity.Colour.WithAlpha(0.4f + i * 0.2f), Ease.InOut),
                    new(1.2f, rarity.Colour.WithAlpha(0.15f), Ease.InOut)])))]);

    public static readonly StateSet Tray = new("PebbleTray", "Set_In",
    [
        Clip("Set_In", 0.3f, Track("", "Position", new(0, new Vector3(0, -620, 0)), new(0.3f, default, Ease.Swing))),
        Clip("Set_Out", 0.2f, Track("", "Position", new(0, default), new(0.2f, new Vector3(0, -620, 0), Ease.In))),
    ]);

    /// <summary>The tray, in which everything shivers when the rarest capsule hums.</summary>
    public static readonly StateSet Shiver = new("PebbleShiver", "Still",
        [Clip("Still", 0), Loop("Shiver", 1.2f, Track("", "Position", CreateHum(0, 0.9f, 1.5f)))]);

    public static readonly StateSet InTray = new("PebbleInTray", "Capsule_Off",
    [
        Clip("Capsule_Off", 0, Moves.Hidden()),
        Clip("Capsule_In", 0.35f, Moves.Hidden("Item"),
            Track("", "Position", new(0, new Vector3(0, 420, 0)), new(0.25f, default, Ease.In),
                new(0.3f, new Vector3(0, 8, 0), Ease.Out), new(0.35f, default, Ease.In))),
        Clip("Capsule_On", 0, Moves.Hidden("Item")),
        Clip("Item_In", 0.4f, Track("Top", "Position", new(0, default), new(0.3f, new Vector3(40, 150, 0), Ease.Out)),
            Track("Top", "Rotation", new(0, default), new(0.3f, new Vector3(0, 0, -200))),
            Track("Top", "Value", new(0, default), new(0.15f, default), new(0.3f, -1)),
            Track("Item", "Value", new(0, -1), new(0.1f, -1), new(0.16f, default)),
            Track("Item", "Position", new(0, new Vector3(0, -40, 0)), new(0.1f, new Vector3(0, -40, 0)),
                new(0.28f, new Vector3(0, 26, 0), Ease.Out), new(0.4f, default, Ease.In))),
        Clip("Item_On", 0, Moves.Hidden("Top")),
    ]);

    /// <summary>The glow of capsules in the tray. Plain ones lie still, rare ones shiver.</summary>
    public static readonly StateSet InTrayLight = new("PebbleInTrayLight", "Rarity_N",
        [.. s_rarities.Select(static (rarity, i) => Loop("Rarity_" + rarity.Name, 1.2f,
            new ClipTrack("Glow", "Tint", false,
                [new(0, rarity.Colour.WithAlpha(i == 0 ? 0 : 0.5f)),
                    new(0.6f, rarity.Colour.WithAlpha(i == 0 ? 0 : 1), Ease.InOut),
                    new(1.2f, rarity.Colour.WithAlpha(i == 0 ? 0 : 0.5f), Ease.InOut)]),
            Track("", "Position", i < 2 ? [new(0, default)] : CreateHum(0, 0.9f, i - 1)))),
            Loop("Hiccup", 1.7f, new ClipTrack("Glow", "Tint", false, [new(0, s_rarities[0].Colour.WithAlpha(0))]),
                Track("", "Position", [.. CreateHiccup(0.4f, 12), new(1.7f, default)])),]);

    public static readonly StateSet Filter = new("PebbleFilter", "Filter_In",
    [
        Clip("Filter_In", 0.25f, Track("Shade", "Value", new(0, -1), new(0.25f, default)),
            Track("Seat", "Position", new(0, new Vector3(320, 0, 0)), new(0.25f, default, Ease.Out))),
        Clip("Filter_Out", 0.2f, Track("Shade", "Value", new(0, default), new(0.2f, -1)),
            Track("Seat", "Position", new(0, default), new(0.2f, new Vector3(320, 0, 0), Ease.In))),
    ]);

    /// <summary>Lids that land on Pebblo's head and stay there.</summary>
    public static readonly StateSet Lid = new("PebbloLid", "Off",
    [
        Clip("Off", 0, Moves.Hidden()), CreateLanding("Straight", default, 0),
        CreateLanding("Askew", new(16, -6, 0), -17),
        CreateLanding("Low", new(0, -30, 0), 3),
    ]);

    static MotionClip CreateLanding(string way, Vector3 at, float turn) =>
        Clip(way, 0.7f,
            Track("", "Position", new(0, new Vector3(60, 460, 0)), new(0.34f, new Vector3(0, 6, 0), Ease.In),
                new(0.42f, new Vector3(0, 22, 0), Ease.Out), new(0.52f, default, Ease.In), new(0.7f, at, Ease.InOut)),
            Track("", "Rotation", new(0, new Vector3(0, 0, 300)), new(0.34f, default), new(0.52f, default),
                new(0.7f, new Vector3(0, 0, turn), Ease.InOut)));

    /// <summary>The tracks that hide the nightcap of a refill, and the pebble that a bump shakes loose.</summary>
    static ClipTrack[] HideExtras => [Moves.Hidden("Machine/Nightcap"), Moves.Hidden("Machine/Drop")];

    /// <summary>The machine and the seal beside it.</summary>
    public static readonly StateSet Machine = new("PebbleMachine", "Rest",
    [
        Clip("Rest", 0, HideExtras),
        Clip("Away", 0, [Track("LinkPebblo", "Position", new ClipKey(0, new Vector3(520, 0, 0))), .. HideExtras]),
        // Pebblo slides in on his belly and bumps into the machine, in which a pebble drops.
        Clip("Enter", 1.1f,
            Track("LinkPebblo", "Position", new(0, new Vector3(520, 0, 0)),
                new(0.3f, new Vector3(-26, 0, 0), Ease.Out), new(0.5f, default, Ease.InOut)),
            Track("LinkPebblo", "Rotation", new(0, new Vector3(0, 0, 14)), new(0.3f, new Vector3(0, 0, 10)),
                new(0.5f, default, Ease.Swing)),
            Track("Machine", "Rotation", new(0, default), new(0.28f, default),
                new(0.36f, new Vector3(0, 0, 3), Ease.Out), new(0.5f, new Vector3(0, 0, -1.5f), Ease.InOut),
                new(0.66f, default, Ease.InOut)),
            Track("Machine/Drop", "Position", new(0, default), new(0.34f, default),
                new(0.62f, new Vector3(8, -112, 0), Ease.In), new(0.7f, new Vector3(14, -96, 0), Ease.Out),
                new(0.8f, new Vector3(18, -112, 0), Ease.In)),
            Track("Machine/Drop", "Value", new(0, -1), new(0.34f, -1), new(0.35f, default),
                new(0.95f, default), new(1.1f, -1)),
            Moves.Hidden("Machine/Nightcap")),
        Clip("Turn", 0.6f,
        [
            Track("Machine/Handle", "Rotation", new(0, default), new(0.5f, new Vector3(0, 0, -360), Ease.InOut)),
            Track("Machine", "Rotation", new(0, default), new(0.12f, new Vector3(0, 0, 1.4f), Ease.Out),
                new(0.28f, new Vector3(0, 0, -1.2f), Ease.InOut), new(0.5f, default, Ease.InOut)),
            .. HideExtras,
        ]),
        Clip("Cough", 0.9f,
        [
            Track("Machine", "Position", new(0, default), new(0.08f, new Vector3(0, 8, 0), Ease.Out),
                new(0.2f, default, Ease.In), new(0.5f, default), new(0.56f, new Vector3(0, 5, 0), Ease.Out),
                new(0.66f, default, Ease.In)),
            Track("Machine/Gape", "Scale", new(0, default), new(0.08f, new Vector3(0.3f, 0.3f, 0)), new(0.2f, default),
                new(0.5f, default), new(0.56f, new Vector3(0.2f, 0.2f, 0)), new(0.66f, default)),
            .. HideExtras,
        ]),
        // The lights go off and on again, and whoever has refilled the machine leaves a nightcap on it.
        Clip("Refill", 1.6f,
            Track("", "Value", new(0, default), new(0.1f, -0.85f), new(1.2f, -0.85f), new(1.3f, default)),
            Track("Machine", "Position", new(0, default), new(1.3f, default),
                new(1.4f, new Vector3(0, 10, 0), Ease.Out), new(1.6f, default, Ease.In)),
            Track("Machine/Nightcap", "Value", new(0, -1), new(1.2f, -1), new(1.21f, default)),
            Moves.Hidden("Machine/Drop")),
    ]);
}
