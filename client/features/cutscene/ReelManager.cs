using Quorel.Features.Cutscene.Events;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene;

/// <summary>The services that all sequences share while they play.</summary>
public sealed class ReelManager : CutsceneHost<ReelManager, ReelCueBaseManager>
{
    /// <summary>Called with the id of each new scene of a performance.</summary>
    public Action<int>? OnSceneSwitchAction { get; set; }

    public ReelSongWordsManager SongWords { get; } = new();

    public void PerformanceSceneSwitch(FPerformanceSceneData data) => OnSceneSwitchAction?.Invoke(data.m_sceneId);

    /// <summary>The object's path from the root, such as "/a/b" for b under a.</summary>
    public static string GetTransformPath(SceneObject thing) => "/" + thing.GetTransformPath();

    protected override void onAwake() =>
        SetServices(new ReelCueSoundManager(), new ReelCueVoiceManager(), new ReelNarrationManager(),
            new ReelParentManager(), new ReelMessageManager(), new ReelEmotionIconManager(),
            new ReelShowLabelManager(), SongWords, "Reel"); // "show labels" are the labels in a scene
}
