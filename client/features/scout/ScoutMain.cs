using Step = Quorel.Features.Tutorial.TutorialMainDef.ID;

namespace Quorel.Features.Scout;

/// <summary>
/// The pages of all draws, and two buttons: one counts the player's letters (items that come with cards), one lists his
/// draws.
/// </summary>
public sealed class ScoutMain : Component
{
    const int PagesPerFrame = 3;

    [Authored, Plays("In", "Out")] Animator m_buttons = null!, m_base = null!;

    /// <summary>Brings in the pages of the draws, without the buttons beside them.</summary>
    Animator PagesMove => m_base;
    [Authored] CommonButton m_letters = null!, m_history = null!;
    [Authored] UIScrollViewCamera m_view = null!;

    readonly List<ScoutItemBase> m_pages = [];
    DateTime m_shownDate;
    UIDialog? _scoutHistoryDialog;

    /// <summary>The template of the page for a kind of draw.</summary>
    public static string PathOf(Sys.ScoutType type) => "Prefab/UI/Scout/Scout_Item_" + type switch
    {
        Sys.ScoutType.Friend => "Friend",
        Sys.ScoutType.StartDush => "StartDash",
        Sys.ScoutType.Event => "Event",
        Sys.ScoutType.Compensation => "Continuity", // after trouble with the game
        Sys.ScoutType.Choice => "Choice",
        Sys.ScoutType.Revival => "Revival",
        Sys.ScoutType.RevivalBD => "RevivalBD", // for this season's birthdays
        Sys.ScoutType.FreeMedal => "ContinuityMedal",
        Sys.ScoutType.Decision => "Decision",
        _ => "Normal",
    };

    /// <summary>Makes a few pages in each frame.</summary>
    public IEnumerator CreatePages(IReadOnlyList<MScoutObject> scouts)
    {
        StaticMenu.Instance?.SetTitleBarText(Sc_Title01.Text(), Sc_Title01_FlowText01.Text(),
            Sc_Title01_FlowText02.Text(), Sc_Title01_FlowText03.Text());
        // The pages stay hidden until all of them have their places.
        const float endOfAnimation = 1;
        PagesMove.Play("Out", startProgress: endOfAnimation); // out at once
        m_buttons.Play("Out", startProgress: endOfAnimation); // out at once
        foreach (var scout in scouts)
        {
            var page = AppUIManager.CreateInstance<ScoutItemBase>(PathOf((Sys.ScoutType)scout.scout_type),
                m_view.LinkItem, AppSceneScout.TagName);
            page.OnStart(scout);
            m_pages.Add(page);
            if (m_pages.Count % PagesPerFrame == 0) yield return null;
        }
        m_letters.SetDelegate(_ => ScoutManager.HaveScoutLetterDialog(Leave));
        m_history.SetDelegate(_ => ScoutHistory());
        StaticMenu.Instance?.SetBeginDelegate(() => Leave(StaticMenu.Instance.Finish)); // then opens the next screen
        StaticMenu.Instance?.SetPageTop(static () => { });
    }

    /// <param name="scoutId">The draw whose page is in front; the first page when there is no such draw.</param>
    public void Show(int scoutId)
    {
        m_view.LinkItem.SetLayerChildren(AppUIManager.GetLayer(App.UI.MainScrollView), includeInactive: true);
        m_view.Reposition();
        m_view.Refresh(Math.Max(0, m_pages.FindIndex(item => item.ScoutId == scoutId)) + 1);
        m_buttons.Restart("In");
        PagesMove.Restart("In", () =>
        {
            AppUICollider.UnblockTouches();
            StartTutorial();
        });
    }

    /// <summary>Refreshes the pages at midnight, when there are new free draws.</summary>
    protected override void Tick(float step)
    {
        if (AppUser.Date.Date == m_shownDate) return;
        m_shownDate = AppUser.Date.Date;
        Refresh();
    }

    /// <summary>Shows what has changed, and removes the pages of draws that have closed.</summary>
    public void Refresh()
    {
        var closedPages = m_pages.FindAll(static item => !item.IsOpen);
        m_pages.RemoveAll(closedPages.Contains);
        foreach (var page in m_pages) page.Fill();
        if (closedPages.Count == 0) return;
        foreach (var page in closedPages)
        {
            page.Object.Active = false;
            page.Object.Discard();
        }
        m_view.Reposition();
        m_view.Refresh(resetPos: true);
    }

    /// <summary>Leaves the screen. Touches do nothing until the next screen is open.</summary>
    void Leave(Action? onGone)
    {
        AppUICollider.BlockTouches();
        m_buttons.Restart("Out");
        PagesMove.Restart("Out", onGone);
    }

    void ScoutHistory()
    {
        if (_scoutHistoryDialog != null) _scoutHistoryDialog.In();
        else SysRequestScout.History(SysRequest.OnSuccess(Calls.ScoutHistory, answer =>
        {
            var rows = answer.u_scout_history ?? [];
            var dialog = _scoutHistoryDialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Info,
                Sc_Dialog_Title06.Text(), "Prefab/UI/Dialog/DialogContL_Scroll_V", UIDialog.Button.S_Mi,
                [new(SysString.Close)], App.UI.Fore, AppSceneScout.TagName);
            var historyList = dialog.ui!.Get<UIDialogScrollView>()!;
            historyList.SetBlankText(rows.Length == 0 ? Sc_Dialog_Text24.Text() : "");
            SysDownload.DownloadThen(this, AppSceneScout.TagName,
                rows.Select(static row => SysPath.GetCardIcon(row.card_id)).Distinct(), ShowHistory, ShowHistory);

            void ShowHistory()
            {
                historyList.scrollViewCamera!.OnStart(ScoutManager.HistoryRowPath, rows.Length, AppSceneScout.TagName,
                    (index, row) => row.Get<DialogContLHistoryItem>()!.CardSetting(rows[index]), outsideCallBack: null);
                dialog.In();
            }
        }));
    }

    void StartTutorial()
    {
        if (SysUser.TutorialClear || TutorialMainManager.Instance is not { } tutorial) return;
        if (SysUser.GetMainTutorialID == (int)Step.Scout_Navi) tutorial.InNavi(Step.Scout_Navi, BeforeFirstDraw);
        else
            if (SysUser.GetMainTutorialID == (int)Step.Scout_Navi_Before)
                tutorial.InNavi(Step.Scout_Navi_Before, AfterFirstDraw);
    }

    void BeforeFirstDraw() =>
        UIDialogManager.Open(UIDialog.Icon.Reward, Tu_Dialog_Title02.Text(), Tu_Dialog_Text02.Text(),
            UIDialog.Button.S_Po, [new(SysString.OK, dialog =>
            {
                m_view.DisabledDraggableCamera();
                dialog.Out(static _ => TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.Scout));
            })], AppSceneScout.TagName, App.UI.Overlay);

    void AfterFirstDraw() =>
        UIDialogManager.Ask(UIDialog.Icon.None, Tu_Dialog_Title01.Text(), Tu_Dialog_Text03.Text(),
            new(Common.Skip.Text(), () => ContinueTutorial(readsStory: false)),
            new(Tu_Read.Text(), () => ContinueTutorial(readsStory: true)), AppSceneScout.TagName, App.UI.Overlay);

    /// <param name="readsStory">Whether the story comes next.</param>
    void ContinueTutorial(bool readsStory) =>
        SysRequestTutorial.SetMainTutorialID((int)(readsStory ? Step.Story_Episode_4 : Step.Acting_Navi_Before),
            SysRequest.OnSuccess(() =>
            {
                if (readsStory) OpenNextScreen();
                // Without this request the player would be asked about the story again after a restart.
                else SysRequestTutorial.SendReachedStep(SysRequest.OnSuccess(OpenNextScreen));

                void OpenNextScreen()
                {
                    TutorialMainManager.Instance?.OffFilter();
                    Leave(() =>
                        AppSceneManager.Next(readsStory ? ScreenType.Story_Main_Story : ScreenType.Acting_Main));
                }
            }));
}
