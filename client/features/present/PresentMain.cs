using SortType = Quorel.Features.Present.PresentMainSort.SortType;

namespace Quorel.Features.Present;

/// <summary>The page of the presents: those that wait can be received one by one, or many at once.</summary>
public sealed class PresentMain : GuidedPage
{
    public const string Path = "Prefab/UI/Present/Present";

    /// <summary>The number of presents that can be received at once.</summary>
    public const int MaxReceivedAtOnce = 100;

    /// <summary>The largest number that the tab's badge shows.</summary>
    const int MaxBadgeNumber = 99;

    /// <summary>The number of presents that there is room for.</summary>
    const int MaxPresents = Event.Gacha.AppSceneEventGacha.PRESENTBOX_LIMIT;

    [Authored] CommonTab m_tab = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] PresentMainList m_list = null!;
    [Authored] Label m_count = null!;
    [Authored] CommonButton m_btnAll = null!;
    [Authored] SceneObject m_ground = null!, m_groundReceived = null!;

    /// <summary>
    /// The numbers of presents for which there was no room. They are asked for last, or they would keep the other
    /// presents in the box.
    /// </summary>
    readonly HashSet<long> m_refusedIds = [];

    PresentData m_presents = null!;
    bool m_showsHistory;

    public static PresentMain Instance => GetOpenPage<PresentMain>();

    protected override int? GreetingCueNumber => 2;

    public void Init(PresentData data)
    {
        m_presents = data;
        StaticMenu.Instance?.SetTitleBarText(Pr_Title01.Text(), Pr_Title01_FlowText01.Text(),
            Pr_Title01_FlowText02.Text(), Pr_Title01_FlowText03.Text());
        Show(Pr_ManagerText.Text());
        m_list.SetUp();
        m_tab.SelectOneButton(tabIndex: 0);
        Refresh(fromTop: true);
    }

    public void Start()
    {
        m_tab.Button[0].SetDelegate(_ => SwitchList(showsHistory: false));
        m_tab.Button[1].SetDelegate(_ =>
        {
            // Presents received since the last look are new at the top of the history, so the list goes back there.
            bool hasNewEntries = m_presents.IsHistoryOutdated;
            m_presents.UpdateHistory(this, () => SwitchList(showsHistory: true, hasNewEntries));
        });
        m_sort.SetDelegateMain(() => m_list.Filter.InDialog(() => Refresh(fromTop: true)));
        m_sort.SetDelegateSub(ChangeOrder);
        m_btnAll.SetDelegate(_ => Receive([.. m_list.Items.OrderBy(present => m_refusedIds.Contains(present.presentId))
            .Take(MaxReceivedAtOnce)]));
        In(() =>
        {
            if (m_presents.Expired is { Length: > 0 } expired) PresentDialogManager.Expired(expired);
        });
    }

    void ChangeOrder(CommonSortButtonSet.ArrowType arrow)
    {
        m_list.Sort.Type = arrow == CommonSortButtonSet.ArrowType.Up ? SortType.Ascending : SortType.Descending;
        Refresh(fromTop: true);
    }

    void SwitchList(bool showsHistory, bool fromTop = false)
    {
        // The server's answer may come after the player has gone back to the other tab.
        bool isHistoryTab = m_tab.CurrentSelectButton == m_tab.Button[1];
        if (showsHistory == m_showsHistory || showsHistory != isHistoryTab) return;
        m_showsHistory = showsHistory;
        Refresh(fromTop);
    }

    void Refresh(bool fromTop)
    {
        if (m_showsHistory) m_list.UpdateHistory(m_presents.History ?? [], fromTop);
        else m_list.UpdateBox(m_presents.Box, fromTop);
        m_count.Text = m_showsHistory ? $"{m_list.Items.Count}" : $"{m_list.Items.Count}/{MaxPresents}";
        m_sort.SetLabel(m_list.Filter.Name);
        m_sort.SetArrow(m_list.Sort.Type == SortType.Ascending
            ? CommonSortButtonSet.ArrowType.Up
            : CommonSortButtonSet.ArrowType.Down);
        m_tab.PopSetActive(index: 0, m_presents.Box.Count > 0);
        m_tab.PopSetNum(index: 0, Math.Min(m_presents.Box.Count, MaxBadgeNumber));
        m_btnAll.Object.Active = m_ground.Active = !m_showsHistory;
        m_groundReceived.Active = m_showsHistory;
        if (m_list.Items.Count > 0) m_btnAll.Enable();
        else m_btnAll.Disable();
    }

    public void Receive(PresentData.ItemData[] presents)
    {
        long[] presentIds = [.. presents.Select(static present => present.presentId)];
        if (presentIds.Length > 0)
            SysRequestBox.Get(presentIds,
                SysRequest.OnSuccess(Calls.BoxGet, answer => Run(ShowReceived(presentIds, answer))));
    }

    /// <summary>Shows what came, what found no room, and what had expired, one after another.</summary>
    IEnumerator ShowReceived(long[] presentIds, Api.Box.Get.Response.Main answer)
    {
        bool isSingle = presentIds.Length == 1;
        BoxItemListObject[] receivedItems = answer.get_list ?? [];
        BoxItemListObject[] refusedItems = answer.failure_list ?? [];
        BoxItemListObject[] expiredItems = answer.expired_list ?? [];
        m_refusedIds.UnionWith(refusedItems.Select(static one => one.box_no));
        // Only what was refused stays: the rest has come now, or was received on another device.
        m_presents.RemoveBox(presentIds.Except(refusedItems.Select(static one => one.box_no))
            .Concat(expiredItems.Select(static one => one.box_no)).ToHashSet());
        m_presents.UpdateCountsOfPartlyReceived(refusedItems);
        Refresh(fromTop: false);
        if (receivedItems.Length > 0)
        {
            var rewards = PresentDialogManager.ToRewards(receivedItems);
            yield return SysDownload.DownloadGained(rewards, AppScenePresent.TagName);
            yield return isSingle
                ? PresentDialogManager.RewardGet(rewards[0])
                : PresentDialogManager.RewardAll(rewards);
        }
        // The dialog about a single refused present can lead to another screen, so it comes last.
        if (isSingle && expiredItems.Length > 0) yield return PresentDialogManager.Expired(expiredItems);
        if (refusedItems.Length > 0)
            yield return PresentDialogManager.ExplainNoRoom(isSingle ? refusedItems[0] : null, screen => Leave(screen));
        if (!isSingle && expiredItems.Length > 0) yield return PresentDialogManager.Expired(expiredItems);
    }
}
