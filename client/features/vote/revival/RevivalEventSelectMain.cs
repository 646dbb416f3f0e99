/*
 * Lists the encores with filters, a direction and a switch that hides completed ones, and leads
 * the player from a choice to the event itself. Initialize sets the title, the end date and the
 * button handlers, then fills the list. Each handler that changes the view stores its new state
 * and calls FillList, which builds the list afresh from the master data. Rows reach the page
 * through Instance and call Choose, which either shows a message or asks for confirmation, sends
 * the request and leaves the page.
 */
using Quorel.Features.Event.Top;
using Kind = Quorel.Core.Sys.Filter.EventType;
using Year = Quorel.Core.Sys.Filter.Year;

namespace Quorel.Features.Vote.Revival;

/// <summary>The page with the list of encores, which can be filtered and reversed.</summary>
public sealed class RevivalEventSelectMain : GuidedPage
{
    public const string Path = "Prefab/UI/RevivalEventSel/RevivalEventSel";

    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonSortButton m_btnDisp = null!;
    CommonSortButton HideCompletedButton => m_btnDisp;
    [Authored] CommonButton m_btnRewardInfo = null!;
    [Authored] CommonCamScrollView m_camScrollView = null!;
    [Authored] Label m_infoLimitLabel = null!, m_listBlankText = null!;

    /// <summary>
    /// One list holds the values of both enums, and their type tells years from kinds.
    /// </summary>
    List<Enum> m_enumList = [Year.All, Kind.All];
    bool m_reverse, m_hasFlag;
    bool HidesCompleted { get => m_hasFlag; set => m_hasFlag = value; }
    List<Enum> ChosenFilters { get => m_enumList; set => m_enumList = value; }

    public static RevivalEventSelectMain Instance => GetOpenPage<RevivalEventSelectMain>();

    static MEventRevivalObject[] All => SysMaster.Instance.m_event_revival ?? [];
    static MEventRevivalObject[] AllEncores => All;

    /// <summary>The date on which all encores end, or null without encores.</summary>
    static string? EndDate =>
        AllEncores is [{ event_id: var firstEventId }, ..]
            ? SysMaster.GetEventObjectPassEventId(firstEventId)?.event_ed_date
            : null;

    public void Initialize()
    {
        // Null stands both for no encores and for a date that has passed, so the title and the
        // label treat these alike. EndDate reads only the first encore, which speaks for all.
        string? endDate = EndDate is { } limit && !Sys.IsOverDate(limit) ? limit : null;
        if (endDate == null) StaticMenu.Instance?.SetTitleBarText(Re_Title01.Text(), Ev_Title03_FlowText02.Text());
        else
            StaticMenu.Instance?.SetTitleBarText(Re_Title01.Text(),
                Re_Title01_FlowText01.Text(), Re_Title01_FlowText02.Text());
        Show(Re_NaviText.Text());
        m_infoLimitLabel.Text = endDate == null ? "" : Re_Text01.Text(SysRequest.StringToDate(endDate));
        // The arrow starts at Up to match m_reverse, which is false at first.
        m_sort.SetArrow(CommonSortButtonSet.ArrowType.Up);
        m_sort.SetDelegateMain(() => RevivalEventSelectDialogManager.InFilterDialog(ChosenFilters, onFilter));
        m_sort.SetDelegateSub(arrow =>
        {
            m_reverse = arrow == CommonSortButtonSet.ArrowType.Down;
            FillList();
        });
        HideCompletedButton.SetDelegate(_ =>
        {
            HidesCompleted = !HidesCompleted;
            FillList();
        });
        m_btnRewardInfo.SetDelegate(static _ => OpenHelp());
        FillList();
    }

    static void OpenHelp() => AppSceneRevivalEventSelect.Instance!.SubTutorialIn();

    void onFilter(List<Enum> chosenFilters)
    {
        ChosenFilters = chosenFilters;
        FillList();
    }

    void FillList()
    {
        List<int> events = [.. AllEncores.Where(MatchesFilter).Select(static row => row.event_id)];
        // Nothing is sorted: the list follows the master data, forwards or backwards.
        if (m_reverse) events.Reverse();
        m_camScrollView.Fill(RevivalEventSelectItem.Path, events, AppSceneRevivalEventSelect.TagName);
        m_listBlankText.Object.Active = events.Count == 0;
        m_listBlankText.Text = (HidesCompleted ? Re_NoneLeft : Re_BlankText01).Text();
        HideCompletedButton.EnableButtonColor(HidesCompleted);
        string yearName = NameOf(ChosenFilters.Where(static filter => filter is Year));
        string kindName = NameOf(ChosenFilters.Where(static filter => filter is Kind));
        bool areBothNamesTheSame = yearName == kindName; // both are "All", or "Mixed"
        // Year.y2019 with Kind.All gives two names joined by a slash; Year.All with Kind.All gives
        // one name.
        m_sort.SetLabel(areBothNamesTheSame ? yearName : $"{yearName}/{kindName}");
    }

    bool MatchesFilter(MEventRevivalObject row)
    {
        // The casts need enum values equal to the data: Year.y2018 must be 2018, and Kind must use
        // the numbers of original_event_type. An encore from a year without a button appears only
        // under Year.All. The card check comes last, so it runs only for rows that passed the
        // filters while completed ones are hidden.
        return IsChosen(Year.All, (Year)SysRequest.StringToDate(row.original_op_date!).Year)
            && IsChosen(Kind.All, (Kind)row.original_event_type)
            && !(HidesCompleted && HasAllSSRCards(row));

        bool IsChosen(Enum allValue, Enum value) => ChosenFilters.Contains(allValue) || ChosenFilters.Contains(value);
    }

    /// <summary>Whether the player has every card of the highest rarity that an encore gives.</summary>
    static bool HasAllSSRCards(MEventRevivalObject row)
    {
        var cards = RevivalEventSelectDialogManager.RewardClass.FindCards(row).FindAll(static card => card.IsSSR);
        // TrueForAll is true for an empty list, so the count keeps encores without SSR cards from
        // being hidden as complete.
        return cards.Count > 0 && cards.TrueForAll(static card => card.getFlag);
    }

    /// <summary>
    /// Exactly one filter gives its own name; none or several give the word for a mixture.
    /// </summary>
    static string NameOf(IEnumerable<Enum> filters) =>
        (filters.ToArray() is [var singleFilter]
            ? RevivalEventSelectDialogManager.NameOf(singleFilter)
            : SysString.Mix) ?? "";

    /// <summary>Starts an encore after some questions. One that was begun has to be finished first.</summary>
    public void Choose(MEventRevivalObject row)
    {
        // The first matching test below decides, so their order matters. An unfinished encore
        // blocks every choice, even a tap on that same encore.
        var currentEncore = SysUser.Instance.u_event_revival_select;
        if (EndDate is { } endDate && Sys.IsOverDate(endDate)) RevivalEventSelectDialogManager.Tell(Re_Di_Text06);
        else if (currentEncore is { event_id: > 0, clear_flag: not 1 })
            RevivalEventSelectDialogManager.Tell(Re_Di_Text04);
        else if (currentEncore?.event_id == row.event_id) RevivalEventSelectDialogManager.Tell(Re_Di_Text05);
        else if (SysUser.GetOriginalEventObject(row.original_event_id) is { join_flag: 1 })
            RevivalEventSelectDialogManager.GetMemberDialog(
                RevivalEventSelectDialogManager.RewardClass.FindCards(row), Confirm);
        else Confirm();

        // Runs directly for a player who did not join the original event. One who did join sees
        // his cards first and gets here through OK.
        void Confirm() =>
            RevivalEventSelectDialogManager.ConfirmationDialog(row.event_id,
                () => SysRequestRevival.Select(row.event_revival_id, row.event_id, status =>
                {
                    // The server can still answer Closed although the date was checked at the
                    // start, because the dialogs may stay open past the end.
                    if (status == enStatusCode.Closed) RevivalEventSelectDialogManager.Tell(Re_Di_Text06);
                    else SysRequest.OnSuccess(() => Leave(() => AppSceneEventTop.SceneNext(row.event_id)))(status);
                }));
    }
}
