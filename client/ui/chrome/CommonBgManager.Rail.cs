namespace Quorel.Ui.Chrome;

// The change of the home page's scenery: when the favourite troupe changes, the new season slides in from the left.
public sealed partial class CommonBgManager
{
    const float RailSeconds = 0.5f;

    /// <summary>Reads the pictures of the new season; null when no change of season is due.</summary>
    Task? m_read;
    string m_before = "";

    /// <summary>The scenery of the previous season, which stays visible while the new one slides in.</summary>
    SceneObject? m_last;

    /// <summary>Keeps the new scenery in front of the previous one while it slides in; null at other times.</summary>
    Panel? m_front;
    float m_rolled;

    void ComeIn()
    {
        m_last ??= Make(PathHome);
        m_last.Active = true;
        m_last.First<Scenery>()!.Show(m_before, StaticMenu.TagName);
        m_front ??= m_home.Add<Panel>();
        m_front.Depth = AppUIManager.GetPanel(App.UI.Back).Depth;
        m_rolled = 0;
        Roll(0);
    }

    void Roll(float step)
    {
        m_rolled += step;
        float left = 1 - Ease.InOut.At(Math.Min(m_rolled / RailSeconds, 1));
        m_home.Place = m_home.Place with { X = -left * m_home.First<Picture>()!.Width };
        if (left == 0) Stand();
    }

    void Stand()
    {
        if (m_front == null) return;
        m_front.Discard();
        m_front = null;
        m_last!.Active = false;
        m_home.Place = m_home.Place with { X = 0 };
    }
}
