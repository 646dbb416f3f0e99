using Quorel.Features.Story.Select.Bars;
using Quorel.Features.Story.Select.Panels;

namespace Quorel.Features.Story.Select;

/// <summary>
/// Shows the pages of the list of stories. Five pages belong to tabs, and four of these lead on to lists of episodes.
/// The present page goes before the next one comes.
/// </summary>
public sealed partial class StorySelectMain : Component
{
    // Opens the episodes of an act, an actor, a lesson or an event. The action is called when the page has come.
    public delegate IEnumerator SetMain02Delegate(int actId, Action act);
    public delegate IEnumerator SetBack02Delegate(int troupeId, int personId, Action act);
    public delegate IEnumerator SetMini02Delegate(int troupeId, int personId, Action act);
    public delegate IEnumerator SetEvent02Delegate(int eventId, Action act);
    public delegate void inDialogSimpleDelegate(string title, string message);

    const int OthersTroupe = (int)Sys.TeamType.Others;

    [Authored] StoryCtrlTabR m_storyCtrlTabR = null!;
    [Authored] StoryCtrlSortBtnMain01 m_storyCtrlSortBtnMain01 = null!;
    [Authored] StoryCtrlSortBtnMain02 m_storyCtrlSortBtnMain02 = null!;
    [Authored] StoryCtrlSortBtnBack02 m_storyCtrlSortBtnBack02 = null!;
    [Authored] StoryCtrlSortBtnMini02 m_storyCtrlSortBtnMini02 = null!;
    [Authored] StoryCtrlSortBtnCross m_StoryCtrlSortBtnCross = null!;
    [Authored] StoryCtrlSortBtnEvent01 m_StoryCtrlSortBtnEvent01 = null!;
    [Authored] StoryCtrlSortBtnEvent02 m_StoryCtrlSortBtnEvent02 = null!;
    [Authored] StoryCtrlSortBtnEvent03 m_StoryCtrlSortBtnEvent03 = null!;
    [Authored] StoryCtrlMain01 m_storyCtrlMain01 = null!;
    [Authored] StoryCtrlMain02 m_storyCtrlMain02 = null!;
    [Authored] StoryCtrlBack01 m_storyCtrlBack01 = null!;
    [Authored] StoryCtrlBack02 m_storyCtrlBack02 = null!;
    [Authored] StoryCtrlMini01 m_storyCtrlMini01 = null!;
    [Authored] StoryCtrlMini02 m_storyCtrlMini02 = null!;
    [Authored] StoryCtrlCross m_storyCtrlCross = null!;
    [Authored] StoryCtrlEvent01 m_storyCtrlEvent01 = null!;
    [Authored] StoryCtrlEvent02 m_storyCtrlEvent02 = null!;

    const int FirstTroupe = 1;

    readonly HashSet<StoryPanel01Base> m_createdPanels = [];

    /// <summary>Removes the present page, then calls the given action.</summary>
    Action<Action> m_windowOutAction = static then => then();

    /// <summary>The group of pages whose title the title bar shows.</summary>
    int m_titleNum;

    int m_pageId = FirstTroupe;

    /// <summary>The troupe of the actor who was chosen last. Its row is in front when the player comes back.</summary>
    int ChosenTroupe { get => m_pageId; set => m_pageId = value; }

    StoryCtrlTabR Tabs => m_storyCtrlTabR;
    StoryCtrlSortBtnEvent03 BookmarkCount => m_StoryCtrlSortBtnEvent03;

    static AppSceneStory Screen => AppSceneStory.Instance!;

    StoryPanel01Base PanelOf(StoryPageType page) => page switch
    {
        StoryPageType.Back01 => m_storyCtrlBack01,
        StoryPageType.Event01 => m_storyCtrlEvent01,
        StoryPageType.Mini01 => m_storyCtrlMini01,
        StoryPageType.Cross or StoryPageType.Camp => m_storyCtrlCross,
        StoryPageType.Main02 => m_storyCtrlMain02,
        StoryPageType.Back02 => m_storyCtrlBack02,
        StoryPageType.Event02 => m_storyCtrlEvent02,
        StoryPageType.Mini02 => m_storyCtrlMini02,
        _ => m_storyCtrlMain01,
    };

    /// <summary>Whether the number of the player's bookmarks is on the screen.</summary>
    bool AreBookmarksShown
    {
        get => BookmarkCount.SortBtnEvent03Flag;
        set => BookmarkCount.SortBtnEvent03Flag = value;
    }

    StoryBtnBase? ButtonsOf(StoryPageType page) => page switch
    {
        StoryPageType.Back01 or StoryPageType.Mini01 => null,
        StoryPageType.Event01 => m_StoryCtrlSortBtnEvent01,
        StoryPageType.Cross or StoryPageType.Camp => m_StoryCtrlSortBtnCross,
        StoryPageType.Main02 => m_storyCtrlSortBtnMain02,
        StoryPageType.Back02 => m_storyCtrlSortBtnBack02,
        StoryPageType.Event02 => m_StoryCtrlSortBtnEvent02,
        StoryPageType.Mini02 => m_storyCtrlSortBtnMini02,
        _ => m_storyCtrlSortBtnMain01,
    };

    static StoryPageType TabOf(StoryPageType page) => page switch
    {
        StoryPageType.Back02 => StoryPageType.Back01,
        StoryPageType.Event02 => StoryPageType.Event01,
        StoryPageType.Mini02 => StoryPageType.Mini01,
        _ => StoryPageType.Main01,
    };

    /// <summary>Makes the first page, step by step.</summary>
    public IEnumerator OnAwake()
    {
        Tabs.OnAwake(tabClick);
        Screen.storyPageType = Screen.InitialPage;
        foreach (var panel in Object.FindAll<StoryPanel01Base>()) panel.SetActive(false);
        foreach (var buttons in Object.FindAll<StoryBtnBase>()) buttons.SetActive(false);
        for (var steps = generatePanel(Screen.storyPageType); steps.MoveNext();) yield return null;
        // If that page's list of episodes is no longer there, the page of its tab is shown.
        if (!checkInitialDisplay())
        {
            Screen.storyPageType = TabOf(Screen.storyPageType);
            for (var steps = generatePanel(Screen.storyPageType); steps.MoveNext();) yield return null;
        }
        Tabs.SetSprite(Screen.storyPageType);
        yield return null;
    }

    /// <summary>Fills the list of episodes with which the screen opens, such as those of an act.</summary>
    /// <returns>False when there is no such list.</returns>
    bool checkInitialDisplay()
    {
        int id = Screen.WantedListId;
        var team = Screen.teamInfo.Values.FirstOrDefault(one => one.charaList.Contains(id));
        bool isActOpen = Screen.UserMainStoryActIdList.Contains(id) || Screen.storyTutorialInfo.tutorialFlag;
        Action? fillList = Screen.storyPageType switch
        {
            StoryPageType.Main02 when isActOpen => () => setListMain02(id),
            StoryPageType.Back02 when team is { teamType: < OthersTroupe } =>
                () => setListBack02(team.teamType, id),
            StoryPageType.Back02 when team != null => () => setListBack02(OthersTroupe, team.teamType),
            StoryPageType.Event02 when Screen.mEventStorInfoList.ContainsKey(id) => () => setListEvent02(id),
            StoryPageType.Mini02 when team != null => () => setListMini02(team.teamType, id),
            _ => null
        };
        fillList?.Invoke();
        bool needsEpisodeList = Screen.storyPageType
            is StoryPageType.Main02 or StoryPageType.Back02 or StoryPageType.Event02 or StoryPageType.Mini02;
        return fillList != null || !needsEpisodeList;
    }

    IEnumerator generatePanel(StoryPageType page)
    {
        var panel = PanelOf(page);
        if (!m_createdPanels.Add(panel)) yield break;
        panel.SetActive(true);
        IEnumerator? awakeSteps = null;
        switch (panel)
        {
            case StoryCtrlMain01 actsPanel:
                actsPanel.OnAwake(m_storyCtrlSortBtnMain01, setMain02, inDialogSimple);
                actsPanel.SetList();
                break;
            case StoryCtrlEvent01 eventsPanel:
                eventsPanel.OnAwake(m_StoryCtrlSortBtnEvent01, BookmarkCount, setEvent02);
                eventsPanel.SetList();
                break;
            case StoryCtrlBack01 troupesPanel: awakeSteps = troupesPanel.OnAwake(setBack02); break;
            case StoryCtrlMini01 troupesPanel: awakeSteps = troupesPanel.OnAwake(setMini02); break;
            case StoryCtrlCross crossPanel:
                awakeSteps = crossPanel.OnAwake(m_StoryCtrlSortBtnCross, inDialogSimple);
                break;
            case StoryCtrlMain02 actPanel: actPanel.OnAwake(m_storyCtrlSortBtnMain02, inDialogSimple); break;
            case StoryCtrlBack02 personPanel: personPanel.OnAwake(m_storyCtrlSortBtnBack02, inDialogSimple); break;
            case StoryCtrlEvent02 eventPanel:
                eventPanel.OnAwake(m_StoryCtrlSortBtnEvent02, BookmarkCount, inDialogSimple);
                break;
            case StoryCtrlMini02 personPanel: personPanel.OnAwake(m_storyCtrlSortBtnMini02, inDialogSimple); break;
        }
        while (awakeSteps?.MoveNext() == true) yield return null;
        yield return null;
    }

    void mainPanelIn(StoryPageType page, Action? onShown, bool isFirst)
    {
        var targetPage = page == StoryPageType.Camp ? StoryPageType.Cross : page;
        if (!isFirst && targetPage == Screen.storyPageType) return;
        AppUICollider.BlockTouches();
        Screen.storyPageType = targetPage;
        var takeOutPresentPage = m_windowOutAction;
        m_windowOutAction = onRemoved => TakeOut(targetPage, onRemoved);
        takeOutPresentPage(() => BringIn(targetPage, onShown));
    }

    void BringIn(StoryPageType page, Action? onShown)
    {
        var panel = PanelOf(page);
        bool leadsToEpisodeList = page < StoryPageType.Cross;
        panel.SetActive(true);
        if (leadsToEpisodeList)
        {
            // If the list were laid out only with the next frame, it would begin with its first row again.
            panel.Reposition();
            panel.Refresh(panel.FirstItemFor(ChosenTroupe));
        }
        ButtonsOf(page)?.Play(Screen.inAnimationName);
        if (page is StoryPageType.Event01 or StoryPageType.Event02 && !AreBookmarksShown)
        {
            AreBookmarksShown = true;
            BookmarkCount.Play(Screen.inAnimationName);
        }
        setTitleBar(page);
        Tabs.SetSprite(page);
        panel.Play(Screen.inAnimationName, _ =>
        {
            AppUICollider.UnblockTouches();
            onShown?.Invoke();
            if (!leadsToEpisodeList) panel.Refresh();
        });
    }

    void TakeOut(StoryPageType page, Action onRemoved)
    {
        var panel = PanelOf(page);
        if (ButtonsOf(page) is { } buttons) buttons.Play(Screen.outAnimationName, _ => buttons.SetActive(false));
        if (Screen.storyPageType is not (StoryPageType.Event01 or StoryPageType.Event02)
            && AreBookmarksShown)
        {
            AreBookmarksShown = false;
            BookmarkCount.Play(Screen.outAnimationName, _ => BookmarkCount.SetActive(false));
        }
        panel.Play(Screen.outAnimationName, _ =>
        {
            panel.SetActive(false);
            onRemoved();
        });
    }

    /// <summary>
    /// Opens the page of a tab. A player who comes back from an actor's episodes finds the actor's troupe again.
    /// </summary>
    IEnumerator panelReturn(StoryPageType page, Action? onShown)
    {
        bool comesFromEpisodes = Screen.storyPageType >= StoryPageType.Main02 && TabOf(Screen.storyPageType) == page;
        if (!comesFromEpisodes) ChosenTroupe = FirstTroupe;
        if (!m_createdPanels.Contains(PanelOf(page)))
        {
            AppLoading.On();
            try
            {
                for (var steps = generatePanel(page); steps.MoveNext();) yield return null;
            }
            finally { AppLoading.Off(); }
        }
        mainPanelIn(page, onShown, isFirst: false);
    }

    void ReturnTo(StoryPageType page) => Run(panelReturn(page, onShown: null));

    IEnumerator tabClick(StoryPageType page)
    {
        Screen.inAnimationName = "On";
        Screen.outAnimationName = "Off";
        StaticMenu.Instance?.ClearDelegate(); // there is no list of episodes to leave
        ReturnTo(page);
        yield break;
    }

    IEnumerator setMain02(int actId, Action onShown)
    {
        return OpenEpisodeList(StoryPageType.Main02, () => setListMain02(actId), () =>
        {
            onShown();
            m_storyCtrlMain02.PlayTitleVoice(actId);
        });
    }

    IEnumerator setBack02(int troupeId, int personId, Action onShown) =>
        OpenEpisodeList(StoryPageType.Back02, () => setListBack02(troupeId, personId), onShown);
    IEnumerator setMini02(int troupeId, int personId, Action onShown) =>
        OpenEpisodeList(StoryPageType.Mini02, () => setListMini02(troupeId, personId), onShown);
    IEnumerator setEvent02(int eventId, Action onShown) =>
        OpenEpisodeList(StoryPageType.Event02, () => setListEvent02(eventId), onShown);

    /// <summary>Opens a list of episodes behind the cover that hides the change of the page.</summary>
    /// <param name="fillList">Fills the list when its page has been made.</param>
    IEnumerator OpenEpisodeList(StoryPageType page, Action fillList, Action onShown)
    {
        PageCover.ChangePage(PageCover.Direction.Up, () => Run(LoadEpisodeList(page, fillList, onShown)));
        yield break;
    }

    IEnumerator LoadEpisodeList(StoryPageType page, Action fillList, Action onShown)
    {
        AppLoading.On();
        // The loading sign keeps touches off, and must go even when the page is left before its list is complete.
        try
        {
            for (var steps = generatePanel(page); steps.MoveNext();) yield return null;
            Tabs.SetSprite(page);
            fillList();
            Screen.inAnimationName = "On";
            Screen.outAnimationName = "Off";
            mainPanelIn(page, onShown, isFirst: false);
        }
        finally { AppLoading.Off(); }
    }

    void setListMain02(int actId)
    {
        TitleBarReturn(StoryPageType.Main02);
        m_storyCtrlMain02.SetList(actId);
    }

    void setListBack02(int troupeId, int personId)
    {
        ChosenTroupe = troupeId;
        TitleBarReturn(StoryPageType.Back02);
        m_storyCtrlBack02.SetList(troupeId, personId);
    }

    void setListMini02(int troupeId, int personId)
    {
        ChosenTroupe = troupeId;
        TitleBarReturn(StoryPageType.Mini02);
        m_storyCtrlMini02.SetList(troupeId, personId);
    }

    void setListEvent02(int eventId)
    {
        TitleBarReturn(StoryPageType.Event02);
        m_storyCtrlEvent02.SetList(eventId);
    }

    void TitleBarReturn(StoryPageType page) =>
        StaticMenu.Instance?.AddDelegate(() => PageCover.ChangePage(PageCover.Direction.Down, () =>
        {
            Screen.inAnimationName = "On";
            Screen.outAnimationName = "Off";
            ReturnTo(TabOf(page));
        }));

    /// <summary>Called by the lit button of the footer, which leads to the acts.</summary>
    public void OnOutSetPageTop()
    {
        if (Screen.storyPageType == StoryPageType.Main01) return;
        PageCover.ChangePage(PageCover.Direction.Down, () =>
        {
            Screen.inAnimationName = "On";
            Screen.outAnimationName = "Off";
            Screen.storyPageType = StoryPageType.none;
            ReturnTo(StoryPageType.Main01);
        });
    }

    /// <summary>
    /// Called before another screen opens: removes the page and the tabs, then lets the change go on.
    /// </summary>
    public void LeaveForOtherScreen()
    {
        AppUICollider.BlockTouches();
        Screen.outAnimationName = "Out";
        Screen.storyPageType = StoryPageType.none;
        Tabs.Out("Out", finishDel: null);
        m_windowOutAction(() => StaticMenu.Instance?.Finish());
    }

    [ForPatches] public void OnOutSetBeginDelegate() => LeaveForOtherScreen();

    void setTitleBar(StoryPageType page)
    {
        // The lines of a title follow each other, beginning with the title itself.
        var (titleId, titleLines) = page switch
        {
            StoryPageType.Back01 or StoryPageType.Back02 => (TitleId: 2, TitleLines: St_Title02),
            StoryPageType.Event01 or StoryPageType.Event02 => (TitleId: 3, TitleLines: St_Title05),
            StoryPageType.Mini01 or StoryPageType.Mini02 => (TitleId: 4, TitleLines: St_Title04),
            StoryPageType.Cross or StoryPageType.Camp => (TitleId: 5, TitleLines: St_Title07),
            _ => (TitleId: 1, TitleLines: St_Title01),
        };
        if (titleId == m_titleNum) return;
        m_titleNum = titleId;
        StaticMenu.Instance?.SetTitleBarText(TitleLine(0), TitleLine(1), TitleLine(2), TitleLine(3));

        string TitleLine(int lineIndex) => (titleLines + lineIndex).Text();
    }

    public void OnStart()
    {
        if (!Screen.storyTutorialInfo.tutorialFlag) ShowRewards();
        mainPanelIn(Screen.storyPageType, onShown: null, isFirst: true);
        Tabs.In(Screen.inAnimationName, _ =>
        {
            Screen.storyTutorialInfo.inAction(); // in the tutorial, points at the list
            AppUICollider.UnblockTouches();
        });
    }

    /// <summary>Shows what the player has won by reading, if anything.</summary>
    static void ShowRewards()
    {
        var rewards = Screen.itemEventInfos.ConvertAll(static won => won.item_event_info?.FirstOrDefault());
        if (rewards.FirstOrDefault() is not { } firstReward) return;
        var count = rewards.Sum(reward => reward?.type == firstReward.type ? reward.num : 0);
        UIDialogManager.CreateReward(St_Dialog_Title07.Text(), firstReward.type, count,
            firstReward.option_id, finishDel: null, App.UI.Front, AppSceneStory.TagName).InOnce();
    }

    /// <summary>Updates the lists after bookmarks have opened an episode.</summary>
    public void UpdateListEvent02(int eventId, int eventEpisodeId)
    {
        Screen.UpdateStoryList();
        StaticMenu.Instance?.FooterBadgeCheckStory(forceBadge: true);
        Tabs.BadgeEvent();
        BookmarkCount.SetTicketLabel(); // shows how many bookmarks are left
        m_storyCtrlEvent02.UpdateList(eventId, eventEpisodeId);
        m_storyCtrlEvent01.RefreshPop();
    }

    /// <summary>The name of a troupe, also for the number of its chorus.</summary>
    public static string TroupeName(int team)
    {
        bool isChorus = team > OthersTroupe;
        return Screen.teamInfo.GetValueOrDefault(isChorus ? team - OthersTroupe : team)?.teamName ?? "";
    }
}
