using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene;

/// <summary>The services that all timelines share while they play.</summary>
public sealed class TimelineManager : CutsceneHost<TimelineManager, TimelineCueBaseManager>
{
    public TimelineSongWordsManager SongWords { get; } = new();

    protected override void onAwake() =>
        SetServices(new TimelineCueSoundManager(), new TimelineCueVoiceManager(), new TimelineNarrationManager(),
            new TimelineParentManager(), new TimelineMessageManager(), new TimelineEmotionIconManager(),
            new TimelineShowLabelManager(), SongWords, "Timeline"); // "show labels" are the labels in a scene
}
