namespace Quorel.Ui.Chrome;

// Whoever is at home brings their own weather: it comes in behind them, from the left, like a backdrop on its rail.
public sealed partial class CommonBgManager
{
    const float RailSeconds = 0.5f;

    /// <summary>The pictures of the season that comes are being read.</summary>
    Task? m_read;
    string m_before = "";

    /// <summary>The season that was there until now.</summary>
    SceneObject? m_last;

    /// <summary>Holds the new one in front of it, as long as it moves.</summary>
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
