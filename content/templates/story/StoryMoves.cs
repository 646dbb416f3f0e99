using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Features.Story;

namespace Quorel.Content.Templates.Story;

/// <summary>How the parts of the story player come and go, and what people on its stage do.</summary>
static class StoryMoves
{
    /// <summary>Returns the states of a panel under the names that its code plays: "ZoreVorn_In" for "In".</summary>
    public static StateSet AddPrefix(StateSet moves, string prefix) =>
        new(prefix + moves.Name, prefix + moves.First,
            [.. moves.Clips.Select(clip => clip with { Name = prefix + clip.Name })]);

    /// <summary>Makes the states that put a part at the left, in the middle or at the right.</summary>
    public static StateSet CreatePlaces(float left, float middle, float right) => new($"ZorePos{left}", "ZorePos_C",
        [.. new[] { ("ZorePos_L", left), ("ZorePos_C", middle), ("ZorePos_R", right) }.Select(static one =>
            new MotionClip(one.Item1, 0, false, [new("", "Position.X", true, [new(0, one.Item2)])]))]);

    /// <summary>
    /// Returns the states of a panel whose buttons can't be touched while it is away. The buttons lie in the panel's
    /// child of that name.
    /// </summary>
    public static StateSet DisableWhenAway(StateSet moves, string child) => moves with
    {
        Name = $"{moves.Name}_{child}",
        Clips = [.. moves.Clips.Select(clip => clip with { Tracks = [.. clip.Tracks, ActiveTrack(child, clip)] })],
    };

    static ClipTrack ActiveTrack(string child, MotionClip clip) => new(child, "Active", false, clip.Name switch
    {
        "Out" => [new(0, true), new(clip.Length, false, Ease.Hold)],
        "Off" => [new(0, false)],
        _ => [new(0, true)],
    });

    /// <summary>
    /// The story's menu folds up to one button and back. Its buttons lie in "Open", the single one in "Closed".
    /// </summary>
    public static readonly StateSet Menu = new("StoryMenu", "On",
    [
        new("In", 0.2f, false,
            [.. Fold(false), new("Open", "Position.X", true, [new(0, 80), new(0.2f, 0, Ease.Out)]),
                new("Open", "Value", true, [new(0, -1), new(0.2f, 0)])]),
        new("Out", 0.14f, false,
            [new("Open", "Position.X", true, [new(0, 0), new(0.14f, 80, Ease.In)]),
                new("Open", "Value", true, [new(0, 0), new(0.14f, -1)]),
                new("Open", "Active", false, [new(0, true), new(0.14f, false, Ease.Hold)]),
                new("Closed", "Active", false, [new(0, false), new(0.14f, true, Ease.Hold)])]),
        new("On", 0, false, Fold(false)),
        new("Off", 0, false, Fold(false)),
    ]);

    static ClipTrack[] Fold(bool isClosed) =>
        [new("Open", "Active", false, [new(0, !isClosed)]), new("Closed", "Active", false, [new(0, isClosed)])];

    /// <summary>An actor jumps once, jumps twice or bows.</summary>
    public static readonly StateSet Person = new("StoryPerson", "ChrAct_Off",
    [
        new("ChrAct_Off", 0, false, []),
        new("ChrAct_01", 0.4f, false, [new("", "Position.Y", true, Hop(0))]),
        new("ChrAct_02", 0.74f, false, [new("", "Position.Y", true, [.. Hop(0), .. Hop(0.36f)[1..]])]),
        new("ChrAct_03", 0.9f, false,
            [new("", "Position.Y", true,
                [new(0, 0), new(0.28f, -46, Ease.InOut), new(0.55f, -46), new(0.9f, 0, Ease.InOut)]),
                new("", "Rotation", true,
                    [new(0, default), new(0.28f, new Vector3(0, 0, -7), Ease.InOut), new(0.55f, new Vector3(0, 0, -7)),
                        new(0.9f, default, Ease.InOut)])]),
    ]);

    static ClipKey[] Hop(float startTime) =>
        [new(startTime, 0), new(startTime + 0.14f, 34, Ease.Out), new(startTime + 0.3f, 0, Ease.In),
            new(startTime + 0.35f, 5, Ease.Out),
            new(startTime + 0.38f, 0, Ease.In)];

    /// <summary>A mark pops up, stays long enough to be seen, and goes.</summary>
    public static readonly StateSet Mark = new("StoryMark", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("InOut", 0.9f, false,
            [new("", "Scale", true,
                [new(0, new Vector3(-0.7f)), new(0.16f, new Vector3(0.12f), Ease.Out), new(0.24f, default),
                    new(0.76f, default), new(0.9f, new Vector3(-0.4f), Ease.In)]),
                new("", "Value", true, [new(0, -1), new(0.08f, 0), new(0.78f, 0), new(0.9f, -1)]),
                new("", "Position.Y", true, [new(0, -14), new(0.2f, 0, Ease.Out)])]),
    ]);

    /// <summary>Titles: the band opens, the words follow.</summary>
    public static readonly StateSet Title = new("StoryTitle", "Off",
    [
        new("In", 0.5f, false,
            [new("Band", "Scale.Y", true, [new(0, -1), new(0.24f, 0, Ease.Out)]),
                new("", "Value", true, [new(0, -1), new(0.1f, 0)]),
                new("Words", "Position.X", true, [new(0, -70), new(0.14f, -70), new(0.5f, 0, Ease.Out)]),
                new("Words", "Value", true, [new(0, -1), new(0.14f, -1), new(0.4f, 0)]),
                new("Mark", "Value", true, [new(0, -1), new(0.4f, -1), new(0.5f, 0)])]),
        new("Out", 0.24f, false,
            [new("Band", "Scale.Y", true, [new(0, 0), new(0.24f, -1, Ease.In)]),
                new("Words", "Value", true, [new(0, 0), new(0.12f, -1)]),
                new("Mark", "Value", true, [new(0, 0), new(0.06f, -1)])]),
        new("On", 0, false, []),
        new("Off", 0, false, [Moves.Hidden()]),
    ]);

    /// <summary>The curtain closes, and its words say how the story ends.</summary>
    public static readonly StateSet End = new("StoryEnd", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("In", 0.9f, false,
            [new("", "Value", true, [new(0, -1), new(0.1f, 0)]),
                new("Left", "Position.X", true, [new(0, -1300), new(0.6f, 0, Ease.Out)]),
                new("Right", "Position.X", true, [new(0, 1300), new(0.6f, 0, Ease.Out)]),
                new("Words", "Value", true, [new(0, -1), new(0.55f, -1), new(0.9f, 0)]),
                new("Words", "Scale", true,
                    [new(0, new Vector3(-0.3f)), new(0.55f, new Vector3(-0.3f)), new(0.9f, default, Ease.Swing)])],
            [new(0.05f, "PlaySe", null, "se_story01")]),
    ]);

    /// <summary>
    /// A ticket opens at its perforation, from the top, and loses the half that the house keeps. Until then that half
    /// lifts its corner now and then.
    /// </summary>
    public static readonly StateSet Tear = new("StoryTicket", "Off",
    [
        new("Off", 2.8f, true,
            [new("Half", "Rotation", true, [new(0, Vector3.Zero), new(1.9f, Vector3.Zero),
                new(2.1f, new Vector3(0, 0, -3), Ease.Out), new(2.7f, Vector3.Zero, Ease.Swing)])]),
        new("Tear", StoryContinueMain.FallEndTime, false,
            [new("Half", "Rotation", true, [new(0, Vector3.Zero),
                new(StoryContinueMain.TearEndTime, new Vector3(0, 0, -24)),
                new(StoryContinueMain.FallEndTime, new Vector3(0, 0, -95), Ease.In)]),
                new("Half", "Position", true, [new(0, Vector3.Zero), new(StoryContinueMain.TearEndTime, Vector3.Zero),
                    new(StoryContinueMain.TearEndTime + 0.12f, new Vector3(16, 14, 0), Ease.Out),
                    new(StoryContinueMain.FallEndTime, new Vector3(90, -460, 0), Ease.In)]),
                new("Seat", "Rotation", true, [new(0, Vector3.Zero),
                    new(StoryContinueMain.TearEndTime, new Vector3(0, 0, 3)),
                    new(0.9f, Vector3.Zero, Ease.Swing)]),
                new("Seat", "Position.X", true, [new(0, 0), new(0.7f, 0), new(1.2f, 65, Ease.Swing)])],
            [.. Enumerable.Range(1, StoryContinueMain.HoleCount - 1).Select(static hole =>
                new ClipEvent(StoryContinueMain.TearEndTime * hole / StoryContinueMain.HoleCount, "PlaySe", null,
                    "se_story03")),
                new(StoryContinueMain.TearEndTime, "PlaySe", null, "se_story04")]),
    ]);

    /// <summary>Weather and light: they come, stay and go.</summary>
    public static readonly StateSet Effect = new("StoryEffect", "Off",
    [
        new("In", 0.5f, false, [new("", "Value", true, [new(0, -1), new(0.5f, 0)])]),
        new("InOut", 1.6f, false, [new("", "Value", true, [new(0, -1), new(0.3f, 0), new(1.2f, 0), new(1.6f, -1)])]),
        new("Out", 0.5f, false, [new("", "Value", true, [new(0, 0), new(0.5f, -1)])]),
        new("On", 0, false, []),
        new("Off", 0, false, [Moves.Hidden()]),
    ]);
}
