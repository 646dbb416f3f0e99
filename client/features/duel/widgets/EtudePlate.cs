namespace Quorel.Features.Duel.Widgets;

/// <summary>A ribbon with the name of a troupe.</summary>
public sealed class EtudePlate : Component
{
    [Authored] Label m_label = null!;

    public void SetLabel(string text) => m_label.Text = text;
}
