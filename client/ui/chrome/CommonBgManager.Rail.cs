namespace Quorel.Ui.Chrome;

// The change of the home page's scenery: when the favourite troupe changes, the new season slides in from the left.
public sealed partial class CommonBgManager
{
    const float SlideDuration = 0.5f;

    /// <summary>Reads the pictures of the new season; null when no change of season is due.</summary>
    Task? m_sceneryLoading;
    string m_previousSceneryName = "";

    /// <summary>The scenery of the previous season, which stays visible while the new one slides in.</summary>
    SceneObject? m_previousScenery;

    /// <summary>Keeps the new scenery in front of the previous one while it slides in; null at other times.</summary>
    Panel? m_frontPanel;
    float m_slideTime;

    void StartSlide()
    {
        m_previousScenery ??= CreateBackground(PathHome);
        m_previousScenery.Active = true;
        m_previousScenery.FindFirst<Scenery>()!.Show(m_previousSceneryName, StaticMenu.TagName);
        m_frontPanel ??= m_homeBackground.Add<Panel>();
        m_frontPanel.Depth = AppUIManager.GetPanel(App.UI.Back).Depth;
        m_slideTime = 0;
        UpdateSlide(step: 0);
    }

    void UpdateSlide(float step)
    {
        m_slideTime += step;
        float slideProgress = Ease.InOut.At(Math.Min(m_slideTime / SlideDuration, 1));
        float slideRemaining = 1 - slideProgress;
        float backgroundWidth = m_homeBackground.FindFirst<Picture>()!.Width;
        m_homeBackground.Position = m_homeBackground.Position with { X = -slideRemaining * backgroundWidth };
        if (slideRemaining == 0) EndSlide();
    }

    void EndSlide()
    {
        if (m_frontPanel == null) return;
        // The panel only kept the new background in front of the old one.
        m_frontPanel.Discard();
        m_frontPanel = null;
        m_previousScenery!.Active = false;
        m_homeBackground.Position = m_homeBackground.Position with { X = 0 };
    }
}
