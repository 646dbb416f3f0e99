namespace Quorel.Features.Duel.Widgets;

/// <summary>A line that says why there are more points than expected.</summary>
public sealed class EtudeCtrlInfo : Component
{
    [Authored] Label m_label = null!;

    public void SetActive(bool shown) => Object.Active = shown;
    public void SetLabel(string text) => m_label.Text = text;
}
