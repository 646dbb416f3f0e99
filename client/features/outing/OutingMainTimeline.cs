using Quorel.Features.Theater.Show;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Tables;
using Type = Quorel.Features.Outing.OutingDownloadType;

namespace Quorel.Features.Outing;

/// <summary>
/// Plays the timelines of an outing: the spot's own, and those of the way home, which all spots share.
/// </summary>
public sealed class OutingMainTimeline : TimelineBaseManager<OutingMainTimeline>
{
    public enum Part
    {
        Appearance = 0, Clear = 1, Failure = 2, Conversation = 3, ClearWaitRoop = 10, FailureWaitRoop = 20
    }

    readonly Dictionary<Part, DirectorHelperManager> m_partDirectors = [];
    AppSceneOutingMain m_scene = null!;
    DirectorHelperManager m_directorSpot = null!;
    DirectorHelperManager SpotScene { get => m_directorSpot; set => m_directorSpot = value; }

    /// <summary>The length of the scene at the spot, in frames.</summary>
    public int SpotSceneFrameCount { get; private set; }

    /// <summary>Frames in a second.</summary>
    public const int FrameRate = 30;

    /// <summary>How far the scene at the spot is, in seconds.</summary>
    public float SpotSeconds => (float)SpotScene.VirtualTime;

    /// <summary>
    /// Where the waiting clip begins, as a share of its length: after its start, so that the figures don't move at
    /// once.
    /// </summary>
    const float WaitClipOffset = 0.3f;
    const string MotionWaitClip = "Act_001_Wait_001";
    const string SpotTimelineAsset =
        "DataAsset/OutingMain/TimelineCustomAsset/{0:000}/Timeline_Outing_{0:000}{1}.asset";

    /// <summary>Prepares all timelines. The spot's timeline rests on its first frame.</summary>
    public IEnumerator OnInit(AppSceneOutingMain scene, SceneObject linkBalloon)
    {
        m_scene = scene;
        SetTagName(AppSceneOutingMain.TagName);
        SetSdChrObject(scene.SpotFigures);
        // This moves the view with the figures at the spot. On the way home the stage has a view of its own.
        GetOrAddStageView().SetStage(scene.SpotStage);
        AddEmoIconData(scene.LoadTable<TimelineEmoIconAsset>(Type.TimelineEmoIconFile));
        AddSoundData(scene.LoadSounds(isWayHome: false), new PerformanceTimelineCueSound());
        if (scene.LoadTable<TimelineVoiceAsset>(Type.TimelineVoiceFile) is { } voices)
            AddVoiceData(scene.CharaIds, voices, new PerformanceTimelineCueVoice());
        AddMessageInfoData(scene.LoadTable<TimelineMessageInfoAsset>(Type.TimelineMessageInfoFile));
        AddMessageData(scene.LoadTable<TimelineMessageDataAsset>(Type.TimelineMessageDataFile));
        SetLinkBalloon(linkBalloon);
        char spotLetter = (char)('A' + scene.Info.Digest.spot_id - 1);
        SpotScene = CreateDirector(scene.EventData.OutingMapId, nameEnding: $"{spotLetter}");
        SpotSceneFrameCount = (int)(SpotScene.GetDuration() * FrameRate);
        SpotScene.Play();
        SpotScene.Pause();
        yield return null;
        foreach (var part in Enum.GetValues<Part>())
        {
            m_partDirectors[part] = CreateDirector(map_id: 0, nameEnding: $"_{(int)part}");
            yield return null;
        }
    }

    DirectorHelperManager CreateDirector(int map_id, string nameEnding)
    {
        var timelineManager = DirectorHelperManager.CreateManager(Object, m_tagName);
        string timelinePath = string.Format(SpotTimelineAsset, map_id, nameEnding);
        var director = DirectorHelperManager.Create(timelinePath, Object, m_tagName);
        if (director != null) timelineManager.Add(director);
        return timelineManager;
    }

    public IEnumerator PlaySpot() => Wait.For(done =>
    {
        SpotScene.SetFinishDelegate(done);
        SpotScene.Resume();
    });

    /// <summary>Shows the last frame of the scene at the spot at once.</summary>
    public void StopSpot() => SpotScene.EvaluateEndFrame();

    /// <summary>Switches to the figures and sounds of the way home.</summary>
    public void StartWayHome()
    {
        SetSdChrObject(m_scene.WayHomeFigures);
        AddSoundData(m_scene.LoadSounds(isWayHome: true), new PerformanceTimelineCueSound());
    }

    public IEnumerator Play(Part part) => Wait.For(done => m_partDirectors[part].Play(done));

    /// <summary>Lets the figures stand and breathe, with open eyes, while no timeline moves them.</summary>
    public static void StandBy(IEnumerable<SceneObject> figures)
    {
        foreach (var figure in figures)
        {
            var script = figure.Get<CharactorSdScript>()!;
            script.ctrlActAnimator!.Play(MotionWaitClip, startProgress: WaitClipOffset);
            script.ctrlFaceAnimator!.Play(nameof(OutingCtrlBalloon.FaceType.Face_Smile));
        }
    }

    public void PlayRoop(Part part) => m_partDirectors[part].PlayRoop();
    public void Stop(Part part) => m_partDirectors[part].EvaluateEndFrame();
}
