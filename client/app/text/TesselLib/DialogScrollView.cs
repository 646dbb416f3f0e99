namespace TesselLib;

/// <summary>
/// Scrolls a tall body up and down behind the window of a panel. The component is on the panel's object, whose first
/// child is the body.
/// </summary>
public sealed class DialogScrollView : Component
{
    [Authored] public ScrollBar? Bar;
    Panel m_panel = null!;

    SceneObject? Body => Object.Children.Count > 0 ? Object.Children[0] : null;

    /// <summary>The area that the body covers in the view, or null without a body.</summary>
    Area? BodyArea => Body is { } body ? WidgetBounds.Around(body, Object) : null;
    float ScrollRange(Area bodyArea) => Math.Max(0, bodyArea.Height - m_panel.FinalClip.Height);

    protected override void Made()
    {
        m_panel = Object.Get<Panel>()!;
        if (Bar != null) Bar.Changed += () => ScrollTo(Bar.Value);
    }

    /// <summary>Scrolls back to the body's top.</summary>
    public void ResetPosition() => ScrollTo(0);

    /// <summary>Adjusts the view to a body that has changed its size.</summary>
    public void UpdatePosition() => Move(0);

    public void Move(float upDistance)
    {
        if (BodyArea is not { } bodyArea) return;
        float scrollRange = ScrollRange(bodyArea);
        float hiddenHeightAbove = bodyArea.Top - m_panel.FinalClip.Top + upDistance;
        ScrollTo(scrollRange > 0 ? hiddenHeightAbove / scrollRange : 0);
    }

    /// <param name="scrollProgress">0 for the top, 1 for the end.</param>
    void ScrollTo(float scrollProgress)
    {
        if (BodyArea is not { } bodyArea) return;
        scrollProgress = Math.Clamp(scrollProgress, 0, 1);
        float scrolledHeight = scrollProgress * ScrollRange(bodyArea);
        Body!.Position += new Vector3(0, m_panel.FinalClip.Top - bodyArea.Top + scrolledHeight, 0);
        if (Bar == null) return;
        Bar.VisibleShare = m_panel.FinalClip.Height / Math.Max(1, bodyArea.Height);
        Bar.Value = scrollProgress;
    }
}
