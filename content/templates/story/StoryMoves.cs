using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Features.Story;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Story;

/// <summary>How the parts of the story player come and go, and what people on its stage do.</summary>
static class StoryMoves
{
    /// <summary>Returns the states of a panel under the names that its code plays: "ZoreVorn_In" for "In".</summary>
    public static StateSet AddPrefix(StateSet states, string prefix) =>
        new(prefix + states.Name, prefix + states.First,
            [.. states.Clips.Select(clip => clip with { Name = prefix + clip.Name })]);

    /// <summary>
    /// Makes the states that put a part at the left, in the middle or at the right. The name of the set contains the
    /// left place, because the sets of two parts need different names.
    /// </summary>
    public static StateSet CreateSidewaysPlaces(float leftX, float middleX, float rightX) =>
        new($"ZorePos{leftX}", "ZorePos_C",
    [
        Clip("ZorePos_L", duration: 0, ChangeBy(Self, "Position.X", At(0, leftX))),
        Clip("ZorePos_C", duration: 0, ChangeBy(Self, "Position.X", At(0, middleX))),
        Clip("ZorePos_R", duration: 0, ChangeBy(Self, "Position.X", At(0, rightX))),
    ]);

    /// <summary>
    /// Returns the states of a panel whose buttons can't be touched while it is away. The buttons lie in one
    /// child of the panel.
    /// </summary>
    public static StateSet DisableWhenAway(StateSet states, string child) => states with
    {
        Name = $"{states.Name}_{child}",
        Clips = [.. states.Clips
            .Select(clip => clip with { Tracks = [.. clip.Tracks, CreateActiveTrack(child, clip)] })],
    };

    static ClipTrack CreateActiveTrack(string child, MotionClip clip) => SetTo(child, "Active",
        clip.Name switch
        {
            "Out" => [At(0, true), At(clip.Length, false, Ease.Hold)],
            "Off" => [At(0, false)],
            _ => [At(0, true)],
        });

    /// <summary>
    /// The story's menu folds up to one button and back. Its buttons lie in "Open", the single one in "Closed".
    /// </summary>
    public static readonly StateSet Menu = new("StoryMenu", "On",
    [
        Clip("In", 0.2f,
        [
            .. FoldMenu(isClosed: false),
            ChangeBy("Open", "Position.X", At(0, 80), At(0.2f, 0, Ease.Out)),
            Fade("Open", At(0, Hidden), At(0.2f, Shown)),
        ]),
        Clip("Out", 0.14f,
            ChangeBy("Open", "Position.X", At(0, 0), At(0.14f, 80, Ease.In)),
            Fade("Open", At(0, Shown), At(0.14f, Hidden)),
            SetTo("Open", "Active", At(0, true), At(0.14f, false, Ease.Hold)),
            SetTo("Closed", "Active", At(0, false), At(0.14f, true, Ease.Hold))),
        Clip("On", duration: 0, FoldMenu(isClosed: false)),
        Clip("Off", duration: 0, FoldMenu(isClosed: false)), // the menu is open when its bar comes back
    ]);

    static ClipTrack[] FoldMenu(bool isClosed) =>
        [SetTo("Open", "Active", At(0, !isClosed)), SetTo("Closed", "Active", At(0, isClosed))];

    /// <summary>An actor jumps once, jumps twice or bows.</summary>
    public static readonly StateSet Person = new("StoryPerson", "ChrAct_Off",
    [
        Clip("ChrAct_Off", duration: 0),
        Clip("ChrAct_01", 0.4f, ChangeBy(Self, "Position.Y", CreateHopKeys(startTime: 0))),
        Clip("ChrAct_02", 0.74f, // jumps twice
            ChangeBy(Self, "Position.Y", [.. CreateHopKeys(startTime: 0), .. CreateHopKeys(startTime: 0.36f)[1..]])),
        Clip("ChrAct_03", 0.9f, // bows
            ChangeBy(Self, "Position.Y", At(0, 0), At(0.28f, -46, Ease.InOut), At(0.55f, -46), At(0.9f, 0, Ease.InOut)),
            Rotate(Self, At(0, 0), At(0.28f, -7, Ease.InOut), At(0.55f, -7), At(0.9f, 0, Ease.InOut))),
    ]);

    static ClipKey[] CreateHopKeys(float startTime) => [At(startTime, 0), At(startTime + 0.14f, 34, Ease.Out),
        At(startTime + 0.3f, 0, Ease.In), At(startTime + 0.35f, 5, Ease.Out), At(startTime + 0.38f, 0, Ease.In)];

    /// <summary>The sign of an actor's mood pops up, stays long enough to be seen, and goes.</summary>
    public static readonly StateSet Mark = new("StoryMark", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("InOut", 0.9f,
            ChangeBy(Self, "Scale",
                At(0, new Vector3(-0.7f)), At(0.16f, new Vector3(0.12f), Ease.Out),
                At(0.24f, 0), At(0.76f, 0), At(0.9f, new Vector3(-0.4f), Ease.In)),
            Fade(Self, At(0, Hidden), At(0.08f, Shown), At(0.78f, Shown), At(0.9f, Hidden)),
            ChangeBy(Self, "Position.Y", At(0, -14), At(0.2f, 0, Ease.Out))),
    ]);

    /// <summary>Titles: the band opens, the words follow.</summary>
    public static readonly StateSet Title = new("StoryTitle", "Off",
    [
        Clip("In", 0.5f,
            ChangeBy("Band", "Scale.Y", At(0, -1), At(0.24f, 0, Ease.Out)),
            Fade(Self, At(0, Hidden), At(0.1f, Shown)),
            ChangeBy("Words", "Position.X", At(0, -70), At(0.14f, -70), At(0.5f, 0, Ease.Out)),
            Fade("Words", At(0, Hidden), At(0.14f, Hidden), At(0.4f, Shown)),
            Fade("Mark", At(0, Hidden), At(0.4f, Hidden), At(0.5f, Shown))),
        Clip("Out", 0.24f,
            ChangeBy("Band", "Scale.Y", At(0, 0), At(0.24f, -1, Ease.In)),
            Fade("Words", At(0, Shown), At(0.12f, Hidden)),
            Fade("Mark", At(0, Shown), At(0.06f, Hidden))),
        Clip("On", duration: 0),
        Clip("Off", duration: 0, Hide()),
    ]);

    /// <summary>The curtain closes, and its words say how the story ends.</summary>
    public static readonly StateSet End = new("StoryEnd", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.9f,
            Fade(Self, At(0, Hidden), At(0.1f, Shown)),
            ChangeBy("Left", "Position.X", At(0, -1300), At(0.6f, 0, Ease.Out)),
            ChangeBy("Right", "Position.X", At(0, 1300), At(0.6f, 0, Ease.Out)),
            Fade("Words", At(0, Hidden), At(0.55f, Hidden), At(0.9f, Shown)),
            ChangeBy("Words", "Scale",
                At(0, new Vector3(-0.3f)), At(0.55f, new Vector3(-0.3f)), At(0.9f, 0, Ease.Swing))) with
        {
            Events = [new(0.05f, "PlaySe", Number: null, "se_story01")],
        },
    ]);

    /// <summary>
    /// A ticket opens at its perforation, from the top, and loses the half that the house keeps. Until then that half
    /// lifts its corner now and then.
    /// </summary>
    public static readonly StateSet Tear = new("StoryTicket", "Off",
    [
        Loop("Off", 2.8f, Rotate("Half", At(0, 0), At(1.9f, 0), At(2.1f, -3, Ease.Out), At(2.7f, 0, Ease.Swing))),
        Clip("Tear", StoryContinueMain.FallEndTime,
            Rotate("Half",
                At(0, 0), At(StoryContinueMain.TearEndTime, -24), At(StoryContinueMain.FallEndTime, -95, Ease.In)),
            ChangeBy("Half", "Position",
                At(0, 0), At(StoryContinueMain.TearEndTime, 0),
                At(StoryContinueMain.TearEndTime + 0.12f, new(16, 14), Ease.Out),
                At(StoryContinueMain.FallEndTime, new(90, -460), Ease.In)),
            Rotate("Seat", At(0, 0), At(StoryContinueMain.TearEndTime, 3), At(0.9f, 0, Ease.Swing)),
            ChangeBy("Seat", "Position.X", At(0, 0), At(0.7f, 0), At(1.2f, 65, Ease.Swing))) with
        {
            Events =
            [
                .. Enumerable.Range(1, StoryContinueMain.HoleCount - 1).Select(static hole =>
                {
                    float tearTime = StoryContinueMain.TearEndTime * hole / StoryContinueMain.HoleCount;
                    return new ClipEvent(tearTime, "PlaySe", Number: null, "se_story03");
                }),
                new(StoryContinueMain.TearEndTime, "PlaySe", Number: null, "se_story04"),
            ],
        },
    ]);

    /// <summary>Effects of weather and light fade in, stay and fade out.</summary>
    public static readonly StateSet Effect = new("StoryEffect", "Off",
    [
        Clip("In", 0.5f, Fade(Self, At(0, Hidden), At(0.5f, Shown))),
        Clip("InOut", 1.6f, Fade(Self, At(0, Hidden), At(0.3f, Shown), At(1.2f, Shown), At(1.6f, Hidden))),
        Clip("Out", 0.5f, Fade(Self, At(0, Shown), At(0.5f, Hidden))),
        Clip("On", duration: 0),
        Clip("Off", duration: 0, Hide()),
    ]);
}
