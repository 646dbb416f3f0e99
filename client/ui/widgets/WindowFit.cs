namespace Quorel.Ui.Widgets;

/// <summary>Finds another place for something when the window gets another shape.</summary>
public abstract class WindowFit : Component
{
    /// <summary>
    /// Windows that are higher stand upright: what lies side by side elsewhere stands one above the other there.
    /// </summary>
    protected const float Upright = 1250;

    public static bool IsUpright => UiRoot.HeightIn(Canvas.Current.Size) > Upright;

    bool m_follows;

    /// <summary>
    /// Follows the window from the first time on, also while it's hidden: what keeps to the window's edges inside finds
    /// its place after it.
    /// </summary>
    protected sealed override void Shown()
    {
        if (!m_follows) Canvas.Current.Resized += Follow;
        m_follows = true;
        Follow();
    }

    protected sealed override void Gone() => Canvas.Current.Resized -= Follow;

    protected void Follow()
    {
        var window = Canvas.Current.Size;
        float height = UiRoot.HeightIn(window);
        Fit(height * window.X / Math.Max(1, window.Y), height);
    }

    /// <summary>In units of the interface.</summary>
    protected abstract void Fit(float width, float height);
}
