using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene;

/// <summary>The host of timelines.</summary>
public sealed class TimelineManager : CutsceneHost<TimelineManager, TimelineCueBaseManager>
{
    /// <summary>What is sung.</summary>
    public TimelineSongWordsManager SongWords { get; } = new();

    protected override void onAwake() =>
        Make(new TimelineCueSoundManager(), new TimelineCueVoiceManager(), new TimelineNarrationManager(),
            new TimelineParentManager(), new TimelineMessageManager(), new TimelineEmotionIconManager(),
            new TimelineShowLabelManager(), SongWords, "Timeline");
}
