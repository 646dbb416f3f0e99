namespace Quorel.Features.Theater.Show;

/// <summary>The stage that all plays share.</summary>
public sealed class PerformanceStageAllMain : Component
{
    /// <summary>What moves with the view.</summary>
    [Authored] public SceneObject ctrlScaleObj = null!;

    /// <summary>Figures, and things that sequences may carry away.</summary>
    [Authored] public SceneObject linkSdChrObj = null!, linkObj = null!;

    /// <summary>An evening that is skipped ends as all others do.</summary>
    public void DropCurtain() => Object.Named("Rig_curtain")?.Get<Animator>()?.Restart("falls");
}

/// <summary>What is drawn into pictures for the stage.</summary>
public sealed class PerformanceRenderTexMain : Component
{
    [Authored] public SceneObject panelRenderTexObj = null!;
}

public sealed class PerformanceSpotLightMain : Component
{
    [Authored] public SceneObject ctrlPosObj = null!;
}
