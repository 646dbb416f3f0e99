using Quorel.Engine.Layout;

namespace TesselLib;

/// <summary>Lets a finger move a tall body up and down behind the window of its panel. It sits on the panel's object; the body is its first child.</summary>
public sealed class DialogScrollView : Component
{
    [Authored] public ScrollBar? Bar;
    Panel m_panel = null!;

    SceneObject? Body => Object.Children.Count > 0 ? Object.Children[0] : null;

    /// <summary>How far the body can move.</summary>
    float Way => Body is { } body && WidgetBounds.Around(body, Object) is { } all ? Math.Max(0, all.Height - m_panel.FinalClip.Height) : 0;

    protected override void Made()
    {
        m_panel = Object.Get<Panel>()!;
        if (Bar != null) Bar.Changed += () => Show(Bar.Value);
    }

    /// <summary>Begins at the body's top again.</summary>
    public void ResetPosition() => Show(0);

    /// <summary>Brings the bar in line with where the body is.</summary>
    public void UpdatePosition()
    {
        if (Bar == null || Body is not { } body || WidgetBounds.Around(body, Object) is not { } all) return;
        Bar.Share = all.Height <= 0 ? 1 : m_panel.FinalClip.Height / all.Height;
        Bar.Value = Way <= 0 ? 0 : (all.Top - m_panel.FinalClip.Top) / Way;
    }

    public void Move(float up)
    {
        if (Way is > 0 and var way && Body is { } body && WidgetBounds.Around(body, Object) is { } all) Show((all.Top - m_panel.FinalClip.Top + up) / way);
    }

    /// <param name="share">0 for the top, 1 for the end.</param>
    void Show(float share)
    {
        if (Body is not { } body || WidgetBounds.Around(body, Object) is not { } all) return;
        body.Place += new Vector3(0, m_panel.FinalClip.Top - all.Top + Math.Clamp(share, 0, 1) * Way, 0);
        UpdatePosition();
    }
}
