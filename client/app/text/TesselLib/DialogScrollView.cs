namespace TesselLib;

/// <summary>
/// Lets a finger move a tall body up and down behind the window of its panel. It sits on the panel's object; the body
/// is its first child.
/// </summary>
public sealed class DialogScrollView : Component
{
    [Authored] public ScrollBar? Bar;
    Panel m_panel = null!;

    SceneObject? Body => Object.Children.Count > 0 ? Object.Children[0] : null;

    /// <summary>What the body takes in the view.</summary>
    Area? Whole => Body is { } body ? WidgetBounds.Around(body, Object) : null;
    float WayOf(Area whole) => Math.Max(0, whole.Height - m_panel.FinalClip.Height);

    protected override void Made()
    {
        m_panel = Object.Get<Panel>()!;
        if (Bar != null) Bar.Changed += () => Show(Bar.Value);
    }

    /// <summary>Begins at the body's top again.</summary>
    public void ResetPosition() => Show(0);

    /// <summary>For a body that has changed its size.</summary>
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
