namespace Quorel.Features.Work;

/// <summary>How much room there is to work in, in units of the interface.</summary>
public sealed class ArbeitDisplaySize
{
    public static ArbeitDisplaySize Instance { get; } = new();

    public float width { get; private set; } = UiRoot.DesignWidth;
    public float height { get; private set; } = UiRoot.DesignHeight;

    /// <summary>The upper edge, from the middle. What rises leaves there.</summary>
    public float limitHeight => height / 2;

    /// <param name="thing">Anything in the interface.</param>
    public void CalculateSize(SceneObject thing)
    {
        if (thing.Above<UiRoot>() is { } root) (width, height) = (root.ActiveWidth, root.ActiveHeight);
    }
}
