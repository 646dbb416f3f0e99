using Quorel.Features.Cutscene.Events;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene;

/// <summary>The host of sequences.</summary>
public sealed class ReelManager : CutsceneHost<ReelManager, ReelCueBaseManager>
{
    /// <summary>Hears of each new scene of a performance.</summary>
    public Action<int>? OnSceneSwitchAction { get; set; }

    /// <summary>What is sung.</summary>
    public ReelSongWordsManager SongWords { get; } = new();

    public void PerformanceSceneSwitch(FPerformanceSceneData data) => OnSceneSwitchAction?.Invoke(data.m_sceneId);

    /// <summary>"/a/b" for b under a.</summary>
    public static string GetTransformPath(SceneObject thing) => "/" + thing.GetTransformPath();

    protected override void onAwake() =>
        Make(new ReelCueSoundManager(), new ReelCueVoiceManager(), new ReelNarrationManager(), new ReelParentManager(),
            new ReelMessageManager(), new ReelEmotionIconManager(), new ReelShowLabelManager(), SongWords, "Reel");
}
