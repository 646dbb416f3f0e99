namespace Quorel.Engine.Widgets;

/// <summary>
/// Scales the interface below it so that its whole height is 2 in the scene. Wide windows keep the design height and
/// show more at the sides; narrow ones keep the design width and show more above and below.
/// </summary>
public sealed class UiRoot : Component
{
    public const float DesignWidth = 1136, DesignHeight = 640;

    /// <summary>The window's height in the units of the interface.</summary>
    public float ActiveHeight { get; private set; } = DesignHeight;
    public float ActiveWidth => ActiveHeight * Canvas.Current.Size.X / Canvas.Current.Size.Y;

    /// <summary>Units of the interface for each pixel of the window.</summary>
    public float UnitsPerPixel => ActiveHeight / Canvas.Current.Size.Y;

    /// <summary>Called when the window has a new size and the root has followed.</summary>
    public event Action? Resized;

    protected override void Made() => UpdateScale();
    protected override void Shown() => Canvas.Current.Resized += HandleResize;
    protected override void Hidden() => Canvas.Current.Resized -= HandleResize;

    public static float HeightIn(Vector2 window)
    {
        float heightForDesignWidth = DesignWidth * window.Y / Math.Max(1, window.X);
        return Math.Max(DesignHeight, heightForDesignWidth);
    }

    void HandleResize()
    {
        UpdateScale();
        Resized?.Invoke();
    }

    void UpdateScale()
    {
        ActiveHeight = HeightIn(Canvas.Current.Size);
        Object.Scale = new(2 / ActiveHeight);
    }
}
