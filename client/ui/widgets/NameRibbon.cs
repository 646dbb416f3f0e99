namespace Quorel.Ui.Widgets;

/// <summary>A ribbon that grows to the right with the name on it.</summary>
public sealed class NameRibbon : Component
{
    const float EndsWidth = 34;

    Sprite m_ribbon = null!;
    Label m_name = null!;
    float m_minWidth;
    string? m_shownName;

    protected override void Made()
    {
        m_ribbon = Object.Get<Sprite>()!;
        m_name = Object.FindFirst<Label>()!;
        m_minWidth = m_ribbon.Width;
    }

    protected override void AfterTick(float step)
    {
        if (m_shownName == m_name.Text) return;
        m_shownName = m_name.Text;
        float oldWidth = m_ribbon.Width;
        m_ribbon.Width = Math.Max(m_minWidth, m_name.Width + EndsWidth);
        // The left end stays where it is, which in upright windows may be another place.
        Object.Position += new Vector3((m_ribbon.Width - oldWidth) / 2, 0, 0);
    }
}
