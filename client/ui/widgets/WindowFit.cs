namespace Quorel.Ui.Widgets;

/// <summary>Places its object anew when the window gets another shape.</summary>
public abstract class WindowFit : Component
{
    /// <summary>
    /// The height above which a window counts as upright, in units. What lies side by side in wide windows stands one
    /// above the other there.
    /// </summary>
    protected const float MinUprightHeight = 1250;

    public static bool IsUpright => UiRoot.HeightIn(Canvas.Current.Size) > MinUprightHeight;

    bool m_isListening;

    /// <summary>
    /// Follows the window from the first showing on, even while the object is hidden: anchors inside the object can
    /// only find their places once the object has its own.
    /// </summary>
    protected sealed override void Shown()
    {
        if (!m_isListening) Canvas.Current.Resized += FitToWindow;
        m_isListening = true;
        FitToWindow();
    }

    protected sealed override void Gone() => Canvas.Current.Resized -= FitToWindow;

    protected void FitToWindow()
    {
        var window = Canvas.Current.Size;
        float height = UiRoot.HeightIn(window);
        Fit(height * window.X / Math.Max(1, window.Y), height);
    }

    /// <summary>Fits the object to a window of this size, in units of the interface.</summary>
    protected abstract void Fit(float width, float height);
}
