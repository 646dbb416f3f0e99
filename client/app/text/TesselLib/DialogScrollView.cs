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
    Area? Whole => Body is { } body ? WidgetBounds.Around(body, Object) : null;
    float WayOf(Area whole) => Math.Max(0, whole.Height - m_panel.FinalClip.Height);

    protected override void Made()
    {
        m_panel = Object.Get<Panel>()!;
        if (Bar != null) Bar.Changed += () => Show(Bar.Value);
    }

    /// <summary>Scrolls back to the body's top.</summary>
    public void ResetPosition() => Show(0);

    /// <summary>Adjusts the view to a body that has changed its size.</summary>
    public void UpdatePosition() => Move(0);

    public void Move(float up)
    {
        if (Whole is { } whole)
            Show(WayOf(whole) is > 0 and var way ? (whole.Top - m_panel.FinalClip.Top + up) / way : 0);
    }

    /// <param name="share">0 for the top, 1 for the end.</param>
    void Show(float share)
    {
        if (Whole is not { } whole) return;
        share = Math.Clamp(share, 0, 1);
        Body!.Place += new Vector3(0, m_panel.FinalClip.Top - whole.Top + share * WayOf(whole), 0);
        if (Bar == null) return;
        Bar.Share = m_panel.FinalClip.Height / Math.Max(1, whole.Height);
        Bar.Value = share;
    }
}
