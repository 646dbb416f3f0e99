using SortType = Quorel.Features.Present.PresentMainSort.SortType;

namespace Quorel.Features.Present;

/// <summary>The page of the presents: those that wait can be received one by one, or many at once.</summary>
public sealed class PresentMain : GuidedPage
{
    public const string Path = "Prefab/UI/Present/Present";

    /// <summary>The number of presents that can be received at once.</summary>
    public const int MaxReceivedAtOnce = 100;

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

    PresentData m_data = null!;
    bool m_isHistory;

    public static PresentMain Instance => GetOpenPage<PresentMain>();

    protected override int? ArrivalCue => 2;

    public void Init(PresentData data)
    {
        m_data = data;
        StaticMenu.Instance?.SetTitleBarText(Pr_Title01.Text(), Pr_Title01_FlowText01.Text(),
            Pr_Title01_FlowText02.Text(), Pr_Title01_FlowText03.Text());
        Show(Pr_ManagerText.Text());
        m_list.SetUp();
        m_tab.SelectOneButton(0);
        Refresh(fromTop: true);
    }

    public void Start()
    {
        m_tab.Button[0].SetDelegate(_ => SwitchList(isHistory: false));
        m_tab.Button[1].SetDelegate(_ =>
        {
            // Newly received presents stand at the top of the list.
            bool hasChanged = m_data.History == null;
            m_data.UpdateHistory(this, () => SwitchList(isHistory: true, hasChanged));
        });
        m_sort.SetDelegateMain(() => m_list.Filter.InDialog(() => Refresh(fromTop: true)));
        m_sort.SetDelegateSub(arrow =>
        {
            m_list.Sort.Type = arrow == CommonSortButtonSet.ArrowType.Up ? SortType.Ascending : SortType.Descending;
            Refresh(fromTop: true);
        });
        m_btnAll.SetDelegate(_ => Receive([.. m_list.Items.OrderBy(one => m_refusedIds.Contains(one.presentId))
            .Take(MaxReceivedAtOnce)]));
        In(() =>
        {
            if (m_data.Expired is { Length: > 0 } expired) PresentDialogManager.Expired(expired);
        });
    }

    void SwitchList(bool isHistory, bool fromTop = false)
    {
        // The server's answer may come after the player has gone back to the other tab.
        if (isHistory == m_isHistory || isHistory != (m_tab.CurrentSelectButton == m_tab.Button[1])) return;
        m_isHistory = isHistory;
        Refresh(fromTop);
    }

    void Refresh(bool fromTop)
    {
        if (m_isHistory) m_list.UpdateHistory(m_data.History ?? [], fromTop);
        else m_list.UpdateBox(m_data.Box, fromTop);
        m_count.Text = m_isHistory ? $"{m_list.Items.Count}" : $"{m_list.Items.Count}/{MaxPresents}";
        m_sort.SetLabel(m_list.Filter.Name);
        m_sort.SetArrow(m_list.Sort.Type == SortType.Ascending
            ? CommonSortButtonSet.ArrowType.Up
            : CommonSortButtonSet.ArrowType.Down);
        m_tab.PopSetActive(0, m_data.Box.Count > 0);
        m_tab.PopSetNum(0, Math.Min(m_data.Box.Count, 99));
        m_btnAll.Object.Active = m_ground.Active = !m_isHistory;
        m_groundReceived.Active = m_isHistory;
        if (m_list.Items.Count > 0) m_btnAll.Enable();
        else m_btnAll.Disable();
    }

    public void Receive(PresentData.ItemData[] presents)
    {
        long[] presentIds = [.. presents.Select(static one => one.presentId)];
        if (presentIds.Length > 0)
            SysRequestBox.Get(presentIds,
                SysRequest.Then(Calls.BoxGet, answer => Run(ShowReceived(presentIds, answer))));
    }

    /// <summary>Shows what came, what found no room, and what had expired, one after another.</summary>
    IEnumerator ShowReceived(long[] presentIds, Api.Box.Get.Response.Main answer)
    {
        bool isSingle = presentIds.Length == 1;
        BoxItemListObject[] received = answer.get_list ?? [], refused = answer.failure_list ?? [],
            expired = answer.expired_list ?? [];
        m_refusedIds.UnionWith(refused.Select(static one => one.box_no));
        // Only what was refused stays: the rest has come now, or was received on another device.
        m_data.RemoveBox(presentIds.Except(refused.Select(static one => one.box_no))
            .Concat(expired.Select(static one => one.box_no)).ToHashSet());
        m_data.UpdateCounts(refused);
        Refresh(fromTop: false);
        if (received.Length > 0)
        {
            var rewards = PresentDialogManager.ToRewards(received);
            yield return SysDownload.DownloadGained(rewards, AppScenePresent.TagName);
            yield return isSingle
                ? PresentDialogManager.RewardGet(rewards[0])
                : PresentDialogManager.RewardAll(rewards);
        }
        // The dialog about a single refused present can lead to another screen, so it comes last.
        if (isSingle && expired.Length > 0) yield return PresentDialogManager.Expired(expired);
        if (refused.Length > 0)
            yield return PresentDialogManager.ExplainNoRoom(isSingle ? refused[0] : null, place => Leave(place));
        if (!isSingle && expired.Length > 0) yield return PresentDialogManager.Expired(expired);
    }
}
