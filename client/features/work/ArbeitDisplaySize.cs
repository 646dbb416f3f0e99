namespace Quorel.Features.Work;

/// <summary>The size of the window in units of the interface.</summary>
public sealed class ArbeitDisplaySize
{
    public static ArbeitDisplaySize Instance { get; } = new();

    public float width { get; private set; } = UiRoot.DesignWidth;
    public float height { get; private set; } = UiRoot.DesignHeight;

    /// <summary>The distance from the middle to the upper edge, at which rising targets leave the window.</summary>
    public float limitHeight => height / 2;

    /// <param name="sceneObject">Any object of the interface.</param>
    public void CalculateSize(SceneObject sceneObject)
    {
        if (sceneObject.FindAbove<UiRoot>() is { } root) (width, height) = (root.ActiveWidth, root.ActiveHeight);
    }
}
