using Tab = Quorel.Features.Exchange.AppSceneExchange.TabType_Ex;

namespace Quorel.Features.Exchange;

/// <summary>
/// The lists of the three tabs, of which one is visible. Each keeps its scroll position; only the voices can be
/// filtered and reversed.
/// </summary>
public sealed class ExchangeList : Component
{
    static readonly Enum[] s_allFilters = [Sys.Filter.Year.All, Sys.Filter.Class.All, Sys.Filter.ObtainState.All];

    [Authored] ExchangeScrollView[] m_list = [];

    public Tab CurrentTabType { get; private set; }
    public List<Enum> VoiceFilter { get; private set; } = [.. s_allFilters];
    public bool IsFiltered => !s_allFilters.All(VoiceFilter.Contains);
    public bool IsOrderReversed { get; private set; }
    public bool IsBlank => CurrentList.Offers.Count == 0;

    ExchangeScrollView CurrentList => m_list.First(list => list.ExchangeType == CurrentTabType);

    public void SetActive(Tab tab)
    {
        CurrentTabType = tab;
        foreach (var list in m_list) list.Object.Active = list.ExchangeType == tab;
        RefreshScrollView(returnsToTop: false);
    }

    public void Reverse(bool isReversed)
    {
        IsOrderReversed = isReversed;
        RefreshScrollView(returnsToTop: true);
    }

    /// <summary>Shows all voices again, in their usual order.</summary>
    public void ResetFilter()
    {
        IsOrderReversed = false;
        OnFilter([.. s_allFilters]);
    }

    public void OnFilter(List<Enum> chosenFilters)
    {
        VoiceFilter = chosenFilters;
        RefreshScrollView(returnsToTop: true);
    }

    /// <summary>Fills the visible list anew, without offers that have ended and with the present counts.</summary>
    public void RefreshScrollView(bool returnsToTop)
    {
        var offers = Offer.All(CurrentTabType);
        if (CurrentTabType == Tab.Voice)
        {
            offers.RemoveAll(offer => !PassesFilter(offer));
            if (IsOrderReversed) offers.Reverse();
        }
        // Offers that the player has used up stand last.
        CurrentList.Show([.. offers.OrderBy(static offer => offer.RemainingCount == 0)], returnsToTop);
    }

    /// <summary>
    /// Whether an offer passes the filter: a voice set needs one of the chosen years, one of the chosen troupes, and to
    /// be new if only new ones are wanted.
    /// </summary>
    bool PassesFilter(Offer offer)
    {
        if (offer.Reward is not { type: (int)Sys.ItemType.VoiceSet, option_id: { } voiceSetId }) return true;
        var year = SysMaster.GetVoiceObjectList(voiceSetId) is [{ op_date: { } date }, ..]
            ? Sys.GetFilterYear(SysRequest.StringToDate(date))
            : Sys.Filter.Year.All;
        int teamType = SysMaster.GetVoicePackageObject(voiceSetId)?.team_type ?? 0;
        // Ensembles have the numbers behind the last troupe, in the order of their own troupes.
        const int lastTroupe = (int)Sys.TeamType.Others;
        int troupeNumber = teamType % lastTroupe;
        var troupe = (Sys.Filter.Class)troupeNumber;
        bool isNew = SysUser.GetExchangeObject(offer.Row.exchange_id) is not { get_count: > 0 };
        return IsChosen(Sys.Filter.Year.All, year) && IsChosen(Sys.Filter.Class.All, troupe)
            && (VoiceFilter.Contains(Sys.Filter.ObtainState.All) || isNew);

        bool IsChosen(Enum allValue, Enum value) => VoiceFilter.Contains(allValue) || VoiceFilter.Contains(value);
    }
}

/// <summary>The list with the offers of one tab.</summary>
public sealed class ExchangeScrollView : CommonCamScrollView
{
    [Authored] public Tab m_exchange_type;

    public Tab ExchangeType => m_exchange_type;
    public List<Offer> Offers { get; private set; } = [];

    public void Show(List<Offer> offers, bool returnsToTop)
    {
        Offers = offers;
        ShowIndices(ExchangeScrollViewItem.Path, offers.Count, AppSceneExchange.TagName, returnsToTop);
    }

    protected override void insideCallBack(int index, SceneObject item) =>
        item.Get<ExchangeScrollViewItem>()!.Show(Offers[index]);
}
