/*
 * Joins the duel with the part in which a troupe walks off, adds falling paper to the stage and
 * plays the whole sequence several times. Every step of the counted rounds gives one time and one
 * number of bytes. The medians of these are reported, so a few unusual frames don't decide the
 * result.
 */
using Quorel.Content.Staging;
using Quorel.Content.Tool;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Benchmarks;

/// <summary>Measures a staged duel: two troupes of six, with balloons and falling paper. Nothing is painted.</summary>
static class StageFigures
{
    const double MaxMilliseconds = 2;
    /// <summary>
    /// The counted rounds. The loop below runs once more, for the round that is left out.
    /// </summary>
    const int Rounds = 4;
    const string OwnTroupeWalksOff = "032_MyOut";

    public static IEnumerable<Measure> All()
    {
        var vocabulary = new SceneVocabulary(ProjectFolder.Content);
        var scene = StagedScene.All(vocabulary).First(static scene => scene is { Folder: "duel", Name: "duel" });
        using var play = new StagedPlay(vocabulary, ProjectFolder.Packed, SequenceList.JoinParts(scene,
            [scene.Parts.First(static part => part.Names[0] == OwnTroupeWalksOff)]), cast: [], size: (8, 8));
        var particles = new SceneObject("Paper", play.Stage).Add<Particles>();
        particles.Atlas = Scene.Current.Assets.Get<Atlas>("Atlas/common.atlas");
        particles.Sprites = ["Drag_Spark"];
        particles.MaxCount = 200;
        particles.Rate = 60;
        var frameMilliseconds = new List<double>();
        var allocatedBytesOfFrames = new List<double>();
        // The inner loop has no increment: Play starts the sequence anew in each round, and the
        // steps in the body bring it to its end.
        for (int round = 0; round <= Rounds; round++)
            for (play.Sequence.Play(); !play.Sequence.IsFinished;)
            {
                long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
                double start = ThreadClock.Seconds;
                play.Step();
                double seconds = ThreadClock.Seconds - start;
                long allocatedBytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
                // The first round creates objects that later rounds use again, so it isn't counted.
                if (round == 0) continue;
                // The lists may grow here, but only after both values of the frame have been read,
                // so their memory isn't counted.
                frameMilliseconds.Add(seconds * 1000);
                allocatedBytesOfFrames.Add(allocatedBytes);
            }
        yield return new("twelve acting figures, CPU a frame", "ms", Median(frameMilliseconds), MaxMilliseconds,
            Limit: 1);
        // A median of 0 is needed to pass, so single frames may allocate as long as more than half
        // of them don't.
        yield return new("twelve acting figures, memory a frame", "bytes",
            Median(allocatedBytesOfFrames), Rival: 0, Limit: 0);
    }

    /// <summary>
    /// With an even count the upper of the two middle values is taken: 1, 2, 3 and 9 give index 2,
    /// so 3. An empty list throws.
    /// </summary>
    static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);
}
