using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Features.Lesson;

/// <summary>The content of a lesson's menu: what was found so far, and the ways to the log and the missions.</summary>
public sealed class LessonMenu : Component
{
    [Authored] public TouchArea btnLog = null!, btnMission = null!;
    [Authored] public Label ctrlGetLabelItemNum = null!, ctrlGetLabelCardNum = null!;
}

/// <summary>The log of a lesson, as high as its text.</summary>
public sealed class LessonLogText : UIScrollViewItem
{
    [Authored] public Label label = null!;
    [Authored] public TouchArea area = null!;

    /// <summary>Shows the text. The player can scroll it with a finger anywhere on it.</summary>
    public void ShowText(string text)
    {
        label.Text = text;
        (area.Extent, area.Centre) = (area.Extent with { Y = label.Height }, new(0, -label.Height / 2, 0));
    }
}

// The menu pauses the lesson. A lesson that is left waits on the server.
public sealed partial class LessonMain
{
    static Tag Tag => AppSceneLesson.TagName;
    public const string LogPath = "Prefab/UI/LessonMain/DialogContL_Log_Item";

    void OpenMenu()
    {
        if (IsWaitingForDialog || !m_ctrlInfoBtnMenu.IsCollider) return;
        AppIdleTimerDisabled.Off();
        IsWaitingForDialog = true;
        var menu = UIDialogManager.CreateContent<LessonMenu>("Prefab/UI/LessonMain/DialogContM_Menu", Tag);
        menu.ctrlGetLabelItemNum.Text = _dropItemCount.ToString();
        menu.ctrlGetLabelCardNum.Text = _dropCardCount.ToString();
        AppClickSoundEventClick.Get(menu.btnLog.Object).Click += _ => ShowLongText(Lsm_Dialog_Title04.Text(),
            _multiLogList.Count == 0 && TurnsPassed > 0 ? Lsm_Log_Resumed.Text() : WholeLog(), Tag);
        AppClickSoundEventClick.Get(menu.btnMission.Object).Click += _ =>
        {
            var missions = UIDialogManager.CreateContent<LessonDialogMissionInfo>(LessonDialogMissionInfo.Path,
                Tag, App.UI.Overlay);
            missions.Init(Screen.programId, Screen.lessonId);
            UIDialogManager.Tell(UIDialog.Icon.Info, Ls_Dialog_Title01.Text(), missions);
        };
        // "Suspend" and "End" ask the player first, and the menu stays open behind their question.
        UIDialogManager.Open(UIDialog.Icon.Info, Lsm_Dialog_Title01.Text(), menu, UIDialog.Button.S_Mi_Ne_Po,
            [new(Lsm_Suspend.Text(), _ => AskToSuspend()),
                new(Lsm_End.Text(), _ => AskToGiveUp()), new(Lsm_Restart.Text(), ContinueLesson)]);
        static void AskToSuspend() =>
            Ask(Lsm_Dialog_Title02, Lsm_Dialog_Text01_01, static () => AppSceneManager.Next(ScreenType.Mypage_Top));
        static void AskToGiveUp() =>
            Ask(Lsm_Dialog_Title03,
                AppUser.Rank < Sys.MaxRankFor1stStory ? Lsm_Dialog_Text02 : Lsm_Dialog_Text06, GiveUp);
    }

    /// <summary>Returns the lines of all turns, of the present one only those that have been written.</summary>
    string WholeLog()
    {
        var finishedTurns = _multiLogList.SkipLast(1).SelectMany(static turn => turn);
        var presentTurn = _multiLogList.TakeLast(1).SelectMany(turn => turn.Take(_displayLogCount));
        return string.Join('\n', finishedTurns.Concat(presentTurn).Select(static line => line.Text));
    }

    /// <summary>Opens a dialog with a text of any length. It begins at the end, with the latest lines.</summary>
    public static UIDialog ShowLongText(string title, string text, Tag tagName)
    {
        var scrollView = UIDialogManager.CreateContent<UIDialogScrollView>("Prefab/UI/Dialog/DialogContL_Scroll_V",
            tagName, App.UI.Overlay);
        var log = AppUIManager.CreateInstance<LessonLogText>(LogPath, scrollView.linkItem!, tagName);
        log.ShowText(text == "" ? Notice.Di_BlankText_History.Text() : text);
        scrollView.StartAtEnd(log.label.Height);
        return UIDialogManager.Tell(UIDialog.Icon.Info, title, scrollView);
    }

    static void Ask(Words title, Words question, Action onYes) =>
        UIDialogManager.Ask(UIDialog.Icon.Info, title.Text(), question.Text(), new(SysString.No),
            new(SysString.Yes, onYes), Tag, App.UI.Overlay);

    static void GiveUp() =>
        SysRequestLesson.Destruction(SysRequest.OnSuccess(static () => AppSceneManager.Next(ScreenType.Mypage_Top)));
}
