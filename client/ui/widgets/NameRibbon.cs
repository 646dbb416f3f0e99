namespace Quorel.Ui.Widgets;

/// <summary>A ribbon that grows to the right with the name on it.</summary>
public sealed class NameRibbon : Component
{
    const float Ends = 34;

    Sprite m_ribbon = null!;
    Label m_name = null!;
    float m_least, m_middle;
    string? m_shown;

    protected override void Made()
    {
        (m_ribbon, m_name) = (Object.Get<Sprite>()!, Object.First<Label>()!);
        (m_least, m_middle) = (m_ribbon.Width, Object.Place.X);
    }

    protected override void AfterTick(float step)
    {
        if (m_shown == m_name.Text) return;
        m_shown = m_name.Text;
        m_ribbon.Width = Math.Max(m_least, m_name.Width + Ends);
        Object.Place = Object.Place with { X = m_middle + (m_ribbon.Width - m_least) / 2 };
    }
}
