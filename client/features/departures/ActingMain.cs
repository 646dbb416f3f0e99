using Quorel.Features.Outing;
using TabType = Quorel.Features.Departures.ActingUtil.TabType;

namespace Quorel.Features.Departures;

/// <summary>
/// The page of the departures board. It shows either all plays, with a wheel for each tab, or one play with its lessons
/// and shows.
/// </summary>
public sealed partial class ActingMain : AutoHierarchy
{
    enum State { ActSelect, ModeSelect }

    [Authored] ActingActSelect m_actSelect = null!;
    [Authored] ActingModeSelect m_modeSelect = null!;
    [Authored] ActingTab m_tab = null!;
    [Authored] CommonSortButtonSet m_sortButton = null!;

    State m_currentState;
    bool m_sortInited, m_isSortButtonOn;

    static AppSceneActing Screen => AppSceneActing.Instance!;

    public void OnAwake()
    {
        m_actSelect.OnAwake(ActingUtil.SetHeaderTicket, onClickActSelect);
        m_modeSelect.OnAwake();
        m_tab.OnAwake(onTabClick);
        m_sortButton.Object.Active = m_tab.Object.Active = false;
    }

    /// <param name="lesson_id">The lesson that is scrolled into view, or 0.</param>
    public void OnStart(int? program_id, int lesson_id, TabType tab)
    {
        // A play that the filter hides must be visible when the player comes back to it.
        if (program_id is { } wantedPlay && tab == TabType.Main
            && !ActingUtil.GetProgramIds_inMainWindow().Contains(wantedPlay))
            ActingUtil.DeleteGlobalData();
        m_actSelect.CreateItem(tab);
        if (tab == TabType.Main) SetUpSorting();
        if (program_id is { } program)
        {
            m_actSelect.ResetPos(program);
            ActingUtil.SetHeaderTicket(program);
            if (ActingUtil.TypeOf(program) != Sys.ProgramType.EventOuting)
            {
                in_ModeSelect(program, lesson_id);
                return;
            }
        }
        in_ActSelect(tab, () => Screen.ExplainTab(tab));
    }

    public void DisableScrollView_ActSelect() => m_actSelect.DisableScrollView();
    public void DisableScrollView_ModeSelect() => m_modeSelect.DisableScrollView();

    void in_ActSelect(TabType tab, Action? onFinish = null)
    {
        m_currentState = State.ActSelect;
        StaticMenu.Instance?.SetBeginDelegate(() => EndScreen(StaticMenu.Instance.Finish));
        StaticMenu.Instance?.SetPageTop(pageTopDelegate: null);
        ActingUtil.SetTitleActSelect(tab);
        m_actSelect.In(tab, () =>
        {
            Screen.LeadToPlay();
            onFinish?.Invoke();
        });
        m_tab.In(tab);
        if (tab != TabType.Main) return;
        m_isSortButtonOn = true;
        m_sortButton.On(finishDel: null, thenAllowsTouches: true);
    }

    void in_ModeSelect(int program_id, int? lesson_id)
    {
        m_currentState = State.ModeSelect;
        m_actSelect.CurrentTab = ActingUtil.GetTabType(ActingUtil.TypeOf(program_id));
        if (StaticMenu.Instance is { } menu)
        {
            menu.SetBeginDelegate(() => LeaveBoard(menu.Finish));
            menu.SetPageTop(BackToBoard);
            menu.AddDelegate(BackToBoard);
        }
        AppSceneActing.AddBack(program_id);
        // Marks a new play as seen, because a mission or a banner may have led here past the board. The tutorial sends
        // requests of its own.
        if (SysUser.TutorialClear && ActingUtil.IsNew(program_id))
            ActingUtil.RequestSelectProgram(program_id, static _ => StaticMenu.Instance?.FooterBadgeCheckActing());
        ActingUtil.SetTitleModeSelect(program_id);
        m_modeSelect.In(program_id, lesson_id, Screen.LeadThroughPlay);

        void BackToBoard() => PageCover.ChangePage(PageCover.Direction.Down, () =>
        {
            m_modeSelect.Object.Active = false;
            m_actSelect.CreateItem(m_actSelect.CurrentTab);
            if (m_actSelect.CurrentTab == TabType.Main) SetUpSorting();
            in_ActSelect(m_actSelect.CurrentTab);
        });
    }

    /// <summary>Leaves the board. During the tutorial this is also the step that leads to the first shift.</summary>
    void LeaveBoard(Action openScreen)
    {
        if (AppSceneActing.IsLedToWork)
        {
            AppSceneActing.RemoveTutorialLight();
            ActingUtil.RequestNextTutorial(() => EndScreen(openScreen));
            return;
        }
        if (AppSceneActing.HasTutorialCursor) AppSceneActing.RemoveTutorialLight();
        EndScreen(openScreen);
    }

    /// <summary>Moves the page out, then runs <paramref name="onFinish"/>.</summary>
    public void EndScreen(Action onFinish)
    {
        PageCover.CoverPage();
        if (m_currentState == State.ModeSelect) m_modeSelect.Out(onFinish, thenAllowsTouches: false);
        else
        {
            m_tab.Out(finishDel: null, thenAllowsTouches: true);
            if (m_isSortButtonOn) m_sortButton.Out(finishDel: null, thenAllowsTouches: true);
            m_actSelect.Out(onFinish, thenAllowsTouches: false);
        }
    }

    void onClickActSelect(int program)
    {
        ActingUtil.RequestSelectProgram(program, onSuccessActSelect);
    }

    void onSuccessActSelect(int program)
    {
        if (AppSceneActing.HasTutorialCursor) AppSceneActing.RemoveTutorialLight();
        StaticMenu.Instance?.FooterBadgeCheckActing();
        if (ActingUtil.TypeOf(program) == Sys.ProgramType.EventOuting)
        {
            EndScreen(() =>
            {
                AppSceneActing.AddBack(program);
                AppSceneOutingMap.Open(SysMaster.GetEventObject(program)?.event_id ?? 0);
            });
            return;
        }
        PageCover.ChangePage(PageCover.Direction.Up, () =>
        {
            m_actSelect.Object.Active = m_tab.Object.Active = m_sortButton.Object.Active = m_isSortButtonOn = false;
            in_ModeSelect(program, lesson_id: null);
        });
    }

    void onTabClick(TabType tab, CommonTabButton.State state)
    {
        if (state == CommonTabButton.State.GreyedOut)
        {
            if (ActingUtil.IsEventClosed) ActingDialogManager.InEndEventDialog();
            else ActingDialogManager.InConditionEventDialog(AppSceneActing.Next_Mission_Rookie);
            return;
        }
        m_actSelect.CreateItem(tab);
        if (tab == TabType.Main) SetUpSorting();
        m_actSelect.SwitchWindow(tab);
        ActingUtil.SetTitleActSelect(tab);
        m_isSortButtonOn = tab == TabType.Main;
        if (m_isSortButtonOn) m_sortButton.On(finishDel: null, thenAllowsTouches: true);
        else m_sortButton.Object.Active = false;
        Screen.ExplainTab(tab);
    }

    /// <summary>
    /// Sets up the sort buttons, once for each visit, with the order and the filter that the player chose last.
    /// </summary>
    void SetUpSorting()
    {
        if (m_sortInited) return;
        m_sortInited = true;
        m_sortButton.SetDelegateMain(() => ActingDialogManager.InFilterDialog(onFilter));
        m_sortButton.SetDelegateSub(arrow =>
        {
            ActingUtil.SetArrowType(arrow);
            m_actSelect.Reverse(TabType.Main);
        });
        m_sortButton.SetArrow(ActingUtil.GetArrowType());
        onFilter(ActingUtil.GetFilterEnumList());
        // The wheel begins with the newest play, except on the tour, which starts with the first one.
        if (AppUser.Instance is not { IsOnGuidedTour: true }) m_actSelect.ShowNewestPlay();
    }

    void onFilter(List<Enum> filters)
    {
        ActingUtil.SetFilterEnumList(filters);
        m_actSelect.OnFilter(filters);
        bool isFiltered = filters.Exists(static filter => Convert.ToInt32(filter) != 0);
        m_sortButton.SetLabel((isFiltered ? SysString.Mix : SysString.All) ?? "");
    }
}

/// <summary>The tabs of the board: plays, this week's plays, events.</summary>
public sealed class ActingTab : CommonTab
{
    /// <param name="onTabClick">Called for every pressed tab except the selected one.</param>
    public void OnAwake(Action<TabType, CommonTabButton.State> onTabClick)
    {
        if (ActingUtil.IsEventClosed || ActingUtil.IsRookie) SetGreyedOut((int)TabType.Event, isGreyedOut: true);
        foreach (var tab in Enum.GetValues<TabType>())
            SetDelegate((int)tab, state =>
            {
                if (state != CommonTabButton.State.On) onTabClick(tab, state);
            });
        Reposition();
    }

    public void In(TabType tab)
    {
        SelectOneButton((int)tab);
        // Every tab counts its new plays, since the badge that led the player here doesn't say which tab has them.
        foreach (var countedTab in Enum.GetValues<TabType>())
        {
            int newPlayCount = ActingUtil.GetProgramIds(countedTab).Count(ActingUtil.IsNew);
            PopSetActive((int)countedTab, newPlayCount > 0);
            PopSetNum((int)countedTab, newPlayCount);
        }
        On(finishDel: null, thenAllowsTouches: true);
    }
}
