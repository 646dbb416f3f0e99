namespace Quorel.Ui.Widgets;

/// <summary>A place for one card icon, which is made when it is first needed.</summary>
public class CommonLinkIcon : AutoHierarchy
{
    UICardIcon? m_cardIcon;

    public UICardIcon GetIcon(string tagName) =>
        m_cardIcon ??= AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, Object, tagName).Get<UICardIcon>()!;
}
