/*
 * Shows a list of cards as a grid of icons and keeps its order, filter and labels in step with the
 * player's choice. Init must come first, because it stores the list and starts the icons. From
 * then on the arrow button and the sort dialog both write to MemberSort.Current and call Resort,
 * which reads the choice back from there and redraws. The grid itself holds no sort state, only
 * the unfiltered cards.
 */
using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Cards;
using Quorel.Ui.List;
using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Member;

/// <summary>The grid of cards on one of the company's screens, with what sorts it and how many there are.</summary>
public sealed class MemberCardGrid : Component
{
    [Authored] public UIScrollViewCamera m_camera = null!;
    [Authored] public SceneObject m_linkItem = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] Label m_labelCardNum = null!, m_blankText = null!;

    UIDialogCardSort? m_dialogSort;
    List<MemberCardData> m_cards = [];

    /// <summary>After the player has sorted the grid.</summary>
    public Action? OnSorted;

    protected override void Made()
    {
        m_sort.SetDelegateMain(OpenSort);
        m_sort.SetDelegateSub(arrow =>
        {
            MemberSort.Current.OrderType = arrow == CommonSortButtonSet.ArrowType.Up ? OrderType.Ascending : OrderType.Descending;
            Resort();
        });
    }

    /// <summary>Shows the cards as the present screen sorts them, with their ribbons and what of them is grey there.</summary>
    /// <param name="selected">They are framed and numbered.</param>
    public void Init(List<MemberCardData> cards, Action<UCardObject> tap, Action? finish, IReadOnlyList<UCardObject>? selected = null,
        Action<UCardObject>? tapGrey = null)
    {
        // Stays unfiltered, so that a later, wider filter can bring back cards that an earlier one
        // hid.
        m_cards = cards;
        var data = MemberCardDataManager.Instance!;
        var sorted = MemberSort.Current;
        CardIconManager.Instance!.OnStart(m_linkItem, cards.GetUCardObjList(), sorted.SortType, sorted.FilterData, m_camera, tap, OpenDetails,
            MemberManager.TagName, () =>
            {
                // OnStart is given the sort type and filter but not the direction, so this first
                // pass applies it and fills in the labels. OnSorted therefore also fires once
                // here, before finish.
                Resort();
                finish?.Invoke();
            }, cards.GetGrayedOutList(), data.LessonRibbonList, data.FavoriteRibbonList, data.LeadRibbonList, data.SetRibbonList, selected, selected,
            eventBoostCardObjectList: [.. MemberManager.Instance!.MEventBoostObjList], clickGreyedOut: tapGrey);
    }

    void Resort()
    {
        var saved = MemberSort.Current;
        var filter = saved.FilterData;
        var shown = m_cards.Sort(saved.OrderType, saved.SortType, filter).GetUCardObjList();
        CardIconManager.Instance!.OnSort(shown, saved.SortType, filter, refreshPos: true);
        m_sort.SetLabel(SortFilterLabel(saved.SortType, filter));
        m_sort.SetArrow(saved.OrderType == OrderType.Ascending ? CommonSortButtonSet.ArrowType.Up : CommonSortButtonSet.ArrowType.Down);
        m_blankText.Object.Active = shown.Count == 0;
        // The first number counts only the cards that pass the filter, the second is the capacity:
        // 12 shown out of 80 owned with room for 100 gives "12/100".
        m_labelCardNum.Text = $"{shown.Count}/{(AppSceneMember.ShowsStorage ? MemberManager.Instance!.MaxPossessionStorage : MemberManager.Instance!.MaxPossessionMember)}";
        OnSorted?.Invoke();
    }

    void OpenSort()
    {
        // Built on first use and then kept, so the callback looks up MemberSort.Current when it
        // runs instead of capturing it here.
        m_dialogSort ??= UIDialogManager.CreateCardSort(null, (sortType, filter) =>
        {
            var saved = MemberSort.Current;
            (saved.SortType, saved.FilterData) = (sortType, filter);
            Resort();
        }, App.UI.Fore, MemberManager.TagName);
        m_dialogSort.In(MemberSort.Current.SortType, null, MemberSort.Current.FilterData);
    }

    static void OpenDetails(UCardObject card)
    {
        if (AppSceneMember.ShowsStorage) StaticDialog.CardDetail_InUserStorageCard(card, hash => MemberAPIManager.Instance!.Hash = hash, null, null);
        else StaticDialog.CardDetail_InUserCard(card, null, null);
    }
}
