namespace Quorel.Ui.Widgets;

/// <summary>A place for one card icon, which is made when it is first needed.</summary>
public class CommonLinkIcon : AutoHierarchy
{
    /// <summary>
    /// How many depths the icon is raised, so that it lies in front of the widgets that mark its place.
    /// </summary>
    [Authored] public int m_front;

    UICardIcon? m_cardIcon;

    public UICardIcon GetIcon(Tag tagName)
    {
        if (m_cardIcon != null) return m_cardIcon;
        m_cardIcon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, Object, tagName);
        int addedDepth = m_front; // draws the icon in front of what surrounds it
        foreach (var widget in m_cardIcon.Object.FindAll<Widget>()) widget.Depth += addedDepth;
        return m_cardIcon;
    }
}
