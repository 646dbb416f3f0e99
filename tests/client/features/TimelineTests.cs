/*
 * Drives cutscene timelines with a hand-stepped clock and checks what they do to a scene object
 * named Nell and when they report their end. The constructor builds the scene anew for each test
 * case, and CreateDirector wraps tracks in a loaded director. A test then either sets the time
 * itself with Evaluate or lets RunQuarterSeconds move clock and frames on together. Clip callbacks
 * land in a static log, which the constructor empties. The last three tests need no timeline and
 * check easing curves as plain arithmetic.
 */
using Quorel.Outside;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Timelines;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Clips;
using Quorel.Features.Theater.Show;

namespace Quorel.Tests.Features;

/// <summary>
/// xUnit runs the classes of one collection one after another. Scene objects are created here
/// without naming a scene, so a second scene alive at the same time could get in the way.
/// </summary>
[Collection("scene")]
public sealed class TimelineTests : IDisposable
{
    /// <summary>
    /// Turns each callback into one word or number, so that a whole run can be compared as a single
    /// line. Passed time is rounded to one decimal, so the times in the theory must differ by at
    /// least that much to be told apart.
    /// </summary>
    public sealed class RecordingBehaviour : CustomBaseClipBehaviour
    {
        /// <summary>
        /// Static because the test gets no behaviour object in its hands: it names just the type,
        /// through the clip and the track below.
        /// </summary>
        public static readonly List<string> Log = [];
        protected override void onInit() => Log.Add("init");
        protected override void onPlay() => Log.Add("play");
        protected override void onProcess(double time) => Log.Add($"{time:0.0}");
        protected override void onFinish() => Log.Add("finish");
        protected override void onStop() => Log.Add("stop");
        protected override void onPause() => Log.Add("pause");
        protected override void onResume() => Log.Add("resume");
    }

    sealed class RecordingClip : CustomBaseAsset<RecordingBehaviour>;
    sealed class RecordingMixer : CustomBaseMixerBehaviour;
    /// <summary>
    /// Clip, mixer and track add no code of their own, so the order of the logged callbacks comes
    /// from the base classes.
    /// </summary>
    sealed class RecordingTrack : CustomBaseTrack<RecordingClip, RecordingBehaviour, RecordingMixer>;

    readonly ManualClock m_clock = new();
    readonly Scene m_scene;
    readonly SceneObject m_nell;

    public TimelineTests()
    {
        // xUnit builds a new instance of this class for each InlineData row, so the log starts
        // empty for each of them.
        RecordingBehaviour.Log.Clear();
        m_scene = new(m_clock, new SilentPainter(), new ManualTouches());
        m_nell = new("Nell");
    }

    public void Dispose() => m_scene.Dispose();

    /// <summary>
    /// Paths and tracks belong together by position, so there are as many paths as tracks. Without
    /// tracks both lists are empty and the director does nothing but take up its seconds, which
    /// several tests use to fill time.
    /// </summary>
    static DirectorHelper CreateDirector(double seconds, params TimelineTrack[] tracks)
    {
        var helper = new SceneObject("Director").Add<DirectorHelper>();
        helper.Load(new TimelineCustomAsset
        {
            Duration = seconds,
            Tracks = tracks,
            m_paths = [.. Enumerable.Repeat("Nell", tracks.Length)], // each track moves her
        });
        return helper;
    }

    /// <summary>
    /// A step of 0.25 is exact in binary, so sums such as 0.75 can be compared without a tolerance.
    /// Four steps make one second at the usual speed.
    /// </summary>
    void RunQuarterSeconds(int count)
    {
        for (int i = 0; i < count; i++)
        {
            m_clock.Step(0.25);
            m_scene.RunFrame();
        }
    }

    /// <summary>
    /// The timeline goes to each of the times. Its clip lasts from second 1 to second 2, and hears how much of it has
    /// passed.
    /// </summary>
    [Theory]
    [InlineData("0 1", "play 0.0")]
    [InlineData("1 1.5", "play 0.0 0.5")]
    [InlineData("1 1 1 1.5", "play 0.0 pause resume 0.5")]
    [InlineData("1.5 2", "play 0.5 1.0 finish")]
    [InlineData("0 3", "1.0 finish")]
    [InlineData("1.5 3 1.5", "play 0.5 1.0 finish stop play 0.5")]
    [InlineData("3 1.5", "1.0 finish stop play 0.5")]
    [InlineData("1.5 3 0", "play 0.5 1.0 finish stop")]
    [InlineData("3 0 3", "1.0 finish")]
    [InlineData("1.5 0", "play 0.5 stop")]
    public void A_clip_hears_where_the_time_goes(string times, string expectedLog)
    {
        // With the clip at 1 to 2, "1.5 3 1.5" gives 0.5 on entry, then the clip's full length 1.0
        // and finish at 3, then stop and a new play at 1.5. A jump right over the clip, as in "0
        // 3", brings 1.0 and finish without a play. Standing still at one time pauses once,
        // however often it is repeated, and the next move resumes.
        var director = CreateDirector(seconds: 4, new RecordingTrack { Clips = [new() { Start = 1, Duration = 1 }] });
        foreach (string time in times.Split(' '))
            director.Evaluate(double.Parse(time, System.Globalization.CultureInfo.InvariantCulture));
        // The whole log is compared, so a callback too many fails as well as a missing one. The
        // init comes first in each row, even where the first time lies before the clip.
        Assert.Equal("init " + expectedLog, string.Join(' ', RecordingBehaviour.Log));
    }

    [Fact]
    public void Directors_follow_one_another_and_the_tree_pauses_hurries_and_ends()
    {
        var manager = new SceneObject("Manager").Add<DirectorHelperManager>();
        // The two moves meet at 100, so Nell's position tells how far the whole sequence has come:
        // 0 to 100 in the first second, 100 to 300 in the next.
        manager.Add(CreateDirector(seconds: 1, CreateMove(from: 0, to: 100)),
            CreateDirector(seconds: 1, CreateMove(from: 100, to: 300)));
        int endCount = 0;
        manager.Play(() => endCount++);
        RunQuarterSeconds(2);
        Assert.Equal(50, m_nell.Position.X);
        // The index counts from 1: it is 1 during the first director and 2 during the second.
        Assert.Equal(1, manager.CurrentIndex);
        manager.Pause();
        RunQuarterSeconds(4);
        Assert.Equal(50, m_nell.Position.X);
        Assert.True(manager.IsPause);
        manager.Resume();
        manager.SetSpeed(2);
        // Half a second at double speed adds one second to the half already played. At 1.5 the
        // second director is halfway, so X is 100 + 0.5 * 200 = 200.
        RunQuarterSeconds(2);
        Assert.Equal(200, m_nell.Position.X);
        Assert.Equal(2, manager.CurrentIndex);
        // The first of these three steps already uses up the remaining half second. The others
        // show that the end is reported once and that Nell stays where she is.
        RunQuarterSeconds(3);
        Assert.Equal(300, m_nell.Position.X);
        Assert.Equal(1, endCount);

        manager.Play(() => endCount++);
        // Jumps to the end without running a frame. The callback of this second Play must come all
        // the same, and Nell must stand at the last place.
        manager.EvaluateEndFrame();
        Assert.Equal(300, m_nell.Position.X);
        Assert.Equal(2, endCount);
    }

    static CustomTweenPositionTrack CreateMove(float from, float to) =>
        new() { Clips = [new() { Duration = 1, behaviour = new() { from = new(from, 0, 0), to = new(to, 0, 0) } }] };

    [Fact]
    public void Where_clips_overlap_one_goes_as_the_other_comes()
    {
        // The clips share the second from 1 to 2, and their weights shift across it. At 1.25 the
        // later clip has a quarter of the weight: 0.75 * 100 + 0.25 * 300 = 150. At 3.5 no clip is
        // left, and the last position stays.
        var director = CreateDirector(seconds: 4, new CustomTweenPositionTrack
        {
            Clips =
            [
                new() { Duration = 2, behaviour = new() { from = new(100, 0, 0), to = new(100, 0, 0) } },
                new() { Start = 1, Duration = 2, behaviour = new() { from = new(300, 0, 0), to = new(300, 0, 0) } },
            ]
        });
        foreach (var (time, x) in new[] { (0.5, 100), (1.25, 150), (1.5, 200), (2, 300), (3.5, 300) })
        {
            director.Evaluate(time);
            Assert.Equal(x, m_nell.Position.X);
        }
    }

    [Fact]
    public void Whoever_moves_a_director_by_hand_takes_the_others_along()
    {
        DirectorHelper firstDirector = CreateDirector(seconds: 1, CreateMove(from: 0, to: 100));
        DirectorHelper secondDirector = CreateDirector(seconds: 4);
        DirectorHelper parallelDirector = CreateDirector(seconds: 5);
        DirectorHelperManager manager = CreateManager(firstDirector, secondDirector);
        // The inner manager runs beside the sequence, not after it. The whole thus has one common
        // time, which the parallel director shows directly and the second director shows less the
        // first one's second.
        manager.Add(CreateManager(parallelDirector));
        // At 1.5 the first director is over and has left Nell at 100, the second is at 0.5 and the
        // parallel one at 1.5. One quarter second then gives 0.75 and 1.75.
        manager.VirtualTime = 1.5;
        manager.Play();
        RunQuarterSeconds(1);
        Assert.Equal(0.75, secondDirector.Time);
        Assert.Equal(1.75, parallelDirector.Time);
        Assert.Equal(100, m_nell.Position.X);
        // Moves the inner director directly, behind the manager's back. The next frame takes this
        // over as the common time: 2.75 + 0.25 = 3 here, and one second more in the parallel one.
        secondDirector.Director.Time += 2;
        RunQuarterSeconds(1);
        Assert.Equal(3, secondDirector.Time);
        Assert.Equal(4, parallelDirector.Time);
        // Now the parallel director leads, and backwards. The common time becomes 0.25 + 0.25 =
        // 0.5, which lies in the first director again, so Nell returns to the middle of her move.
        parallelDirector.Director.Time = 0.25;
        RunQuarterSeconds(1);
        Assert.Equal(0.5, firstDirector.Time);
        Assert.Equal(0.5, parallelDirector.Time);
        Assert.Equal(50, m_nell.Position.X);

        static DirectorHelperManager CreateManager(DirectorHelper director, params DirectorHelper[] moreDirectors)
        {
            var manager = new SceneObject("Manager").Add<DirectorHelperManager>();
            manager.Add([director, .. moreDirectors]);
            return manager;
        }
    }

    /// <summary>
    /// An object stays with a clip's parent until the next clip begins. Before the first clip it has its own parent.
    /// </summary>
    [Fact]
    public void A_thing_is_carried_from_hand_to_hand_and_put_back()
    {
        var ownParent = new SceneObject("Home");
        // Jonas stands at 5, yet X is expected to be 0 under him: Position is counted from the
        // parent, and a change of parent leaves it as it is.
        var jonas = new SceneObject("Jonas") { Position = new(5, 0, 0) };
        var mara = new SceneObject("Mara");
        m_nell.PutUnder(ownParent);
        var parentManager = new SceneObject("Host").Add<TimelineManager>().Parent;
        // Tells the parent manager who holds what at the start, which is what Reset goes back to.
        // Mara is listed with null because she holds nothing yet.
        var childrenAtStart = new Dictionary<SceneObject, List<SceneObject>?> { [ownParent] = [m_nell], [mara] = null };
        parentManager.Create(childrenAtStart);
        var director = CreateDirector(seconds: 6, new CustomParentTrack
        {
            Clips =
            [
                new() { Start = 2, Duration = 1, behaviour = new() { parentPath = "Jonas" } },
                new()
                {
                    Start = 4,
                    Duration = 1,
                    behaviour = new()
                    {
                        parentPath = "Mara",
                        isKeep = true, // the thing stays with Mara when all others are put back
                        data = new() { isSetPos = true, setPos = new(1, 0, 0) },
                    },
                },
            ]
        });
        (double Time, SceneObject ExpectedParent, float ExpectedX)[] moments =
        [
            (Time: 1, ExpectedParent: ownParent, ExpectedX: 0),
            (Time: 3.5, ExpectedParent: jonas, ExpectedX: 0),
            (Time: 5.5, ExpectedParent: mara, ExpectedX: 1),
            (Time: 2, ExpectedParent: jonas, ExpectedX: 0),
        ];
        // The last moment goes back in time, from Mara's clip to that of Jonas. Both the parent
        // and the position that Mara's clip had set must be undone.
        foreach (var (time, expectedParent, expectedX) in moments)
        {
            director.Evaluate(time);
            Assert.Equal(expectedParent, m_nell.Parent);
            Assert.Equal(expectedX, m_nell.Position.X);
        }
        parentManager.Reset();
        Assert.Equal(ownParent, m_nell.Parent);
        // Reset has just put Nell back under her own parent. Going to the last frame must hand her
        // to Mara, whose clip is the last one.
        director.EvaluateEndFrame();
        Assert.Equal(mara, m_nell.Parent);
    }

    [Fact]
    public void A_show_of_timelines_hurries_as_a_whole()
    {
        var timelineShow = new SceneObject("Show").Add<PerformanceTimelineManager>();
        timelineShow.SetDirectorHelper(CreateDirector(seconds: 4));
        timelineShow.AddDirectorHelper(CreateDirector(seconds: 2));
        timelineShow.AddDirectorHelper(CreateDirector(seconds: 2));
        int endCount = 0;
        // Each change leads from the usual speed to three times that speed, or back.
        foreach (float expectedSpeed in (float[])[3, 1, 3]) Assert.Equal(expectedSpeed, timelineShow.SpeedChange());
        timelineShow.Play(() => endCount++);
        // The loop above ends on triple speed, so one second plays three of the show's seconds,
        // too few for the main director's four. Three more steps bring it to 5.25. The end comes
        // by then, so the three directors cannot all follow one another, which would take eight.
        RunQuarterSeconds(4);
        Assert.Equal(0, endCount);
        Assert.False(timelineShow.IsPaused);
        RunQuarterSeconds(3);
        Assert.Equal(1, endCount);
    }

    [Fact]
    public void A_developers_list_leaves_out_what_takes_no_part()
    {
        string playedEntries = "";
        OutingMainTimelineManager.TimelineAssetInfo CreateEntry(string name, bool isPlayed) =>
            new()
            {
                comment = name,
                isPlay = isPlayed,
                mainDirector = CreateDirector(seconds: 0.5),
                subDirector = [CreateDirector(seconds: 0.25), CreateDirector(seconds: 0.25)],
            };

        var timelineManager = new OutingMainTimelineManager
        {
            m_timelineAssetInfo = [CreateEntry("A", isPlayed: true), CreateEntry("B", isPlayed: false),
                CreateEntry("C", isPlayed: true), CreateEntry("D", isPlayed: true)]
        };
        // Nothing calls Play here: the list starts by itself once it is on an object and frames
        // run. It is filled beforehand for that reason.
        new SceneObject("List").Add(timelineManager);
        const int quarterSecondsUntilListIsOver = 16;
        for (int i = 0; i < quarterSecondsUntilListIsOver; i++)
        {
            string name = timelineManager.CurrentTimelineAssetInfo?.comment ?? "";
            // Adds a name when it differs from the last one noted, so an entry seen in several
            // steps counts once. Without a current entry the name is empty, and as each string
            // ends with the empty string, nothing is added.
            if (!playedEntries.EndsWith(name)) playedEntries += name;
            RunQuarterSeconds(1);
        }
        Assert.Equal("ACD", playedEntries);
        Assert.Null(timelineManager.CurrentTimelineAssetInfo);
    }

    /// <summary>
    /// Linear at 1.5 gives 15, so it runs on past the end, while Spring stops at 10. The
    /// exponential curves miss their ends by 10 * 2^-10, about 0.0098, and EaseInBack dips below
    /// its start. EaseInOutCubic at 0.75 gives 10 * (2 - 0.125) / 2 = 9.375.
    /// </summary>
    [Theory]
    [InlineData(EasingType.Linear, 1.5f, 15)]
    [InlineData(EasingType.EaseInQuad, 0.5f, 2.5f)]
    [InlineData(EasingType.EaseInOutCubic, 0.75f, 9.375f)]
    [InlineData(EasingType.EaseOutSine, 0.5f, 7.0710678f)]
    [InlineData(EasingType.EaseInExpo, 0, 0.009765625f)]
    [InlineData(EasingType.EaseOutExpo, 1, 9.990234f)]
    [InlineData(EasingType.EaseOutBounce, 0.5f, 7.65625f)]
    [InlineData(EasingType.EaseInBack, 0.5f, -0.8769750f)]
    [InlineData(EasingType.EaseInElastic, 0, 0)]
    [InlineData(EasingType.EaseOutElastic, 0.5f, 10.15625f)]
    [InlineData(EasingType.Spring, 1.5f, 10)]
    public void Each_way_has_its_own_curve(EasingType easing, float progress, float expectedValue) =>
        Assert.Equal(expectedValue, easing.Tween(start: 0, end: 10, progress), 0.001f);

    /// <summary>
    /// The two middle rows are the first peak and the first trough. They fit a swing of length 0.3
    /// that fades with 2^(-10 * progress): 10 * 2^-0.75 is 5.946, and -10 * 2^-2.25 is -2.102.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.075f, 5.9460356f)]
    [InlineData(0.225f, -2.1022410f)]
    [InlineData(1, 0)]
    public void A_punch_swings_round_its_place(float progress, float value) =>
        Assert.Equal(value, Easing.Punch(amplitude: 10, progress), 0.001f);

    [Fact]
    public void Angles_go_the_shorter_way_round()
    {
        const float halfway = 0.5f;
        // The way from 350 to 10 is 20 degrees upwards, so halfway is 360. The result is not
        // brought back into the range below 360. The other direction goes down through 0.
        Assert.Equal(360, EasingType.Clerp.Tween(350, 10, halfway));
        Assert.Equal(0, EasingType.Clerp.Tween(10, 350, halfway));
    }
}
