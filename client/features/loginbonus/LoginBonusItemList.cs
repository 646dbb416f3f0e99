namespace Quorel.Features.LoginBonus;

/// <summary>
/// The days of a ticket. Days that have passed are stamped; today's and tomorrow's wait for their animation.
/// </summary>
public class LoginBonusItemList : Component
{
    const string ItemPath = AppSceneLoginBonus.PathItem;

    [Authored] Engine.Layout.Grid m_grid = null!;
    [Authored] SceneObject[] m_linkItemParent = [], m_linkItem = [];

    public LoginBonusItem? TodayItem { get; private set; }
    public LoginBonusItem? TomorrowItem { get; private set; }

    /// <summary>
    /// Fills the places of a ticket with its days. Called again for another ticket, which uses the same places.
    /// </summary>
    public void Init(IReadOnlyList<LoginBonusReward> gifts, int loginCount)
    {
        TodayItem = TomorrowItem = null;
        for (int i = 0; i < m_linkItem.Length; i++)
        {
            m_linkItemParent[i].Active = i < gifts.Count;
            if (i >= gifts.Count) continue;
            var giftItem = m_linkItem[i].FindFirst<LoginBonusItem>()
                ?? AppUIManager.CreateInstance<LoginBonusItem>(ItemPath, m_linkItem[i], AppSceneLoginBonus.TagName);
            giftItem.Show(gifts[i], i == loginCount - 1);
            if (i < loginCount - 1) giftItem.OnStamp();
            else giftItem.Off();
            if (i == loginCount - 1) TodayItem = giftItem;
            if (i == loginCount) TomorrowItem = giftItem;
        }
        m_grid.Arrange();
    }

    /// <summary>Puts out tomorrow's light, before the page leaves.</summary>
    public void PutOutTomorrowLight(Action action)
    {
        if (TomorrowItem == null) action();
        else TomorrowItem.OnLightlineSeOff(action);
    }
}
