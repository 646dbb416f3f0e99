namespace Quorel.Features.Theater.Show;

/// <summary>The stage that all plays share.</summary>
public sealed class PerformanceStageAllMain : Component
{
    /// <summary>The parent of all that a play's sequences move and enlarge together, as a camera would.</summary>
    [Authored] public SceneObject ctrlScaleObj = null!;

    /// <summary>The parents of the figures, and of the objects that a sequence may move elsewhere.</summary>
    [Authored] public SceneObject linkSdChrObj = null!, linkObj = null!;

    /// <summary>Lets the curtain fall on a play that the player skips.</summary>
    public void DropCurtain() => Object.FindByPath("Rig_curtain")?.Get<Animator>()?.Restart("falls");
}

/// <summary>The objects that are drawn into textures for the stage.</summary>
public sealed class PerformanceRenderTexMain : Component
{
    [Authored] public SceneObject panelRenderTexObj = null!;
}

public sealed class PerformanceSpotLightMain : Component
{
    [Authored] public SceneObject ctrlPosObj = null!;
}
