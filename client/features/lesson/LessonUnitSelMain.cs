using System.Collections;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Data;
using Quorel.Features.Tutorial;
using Quorel.Platform;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Words = Quorel.Text.FixedStringAppStringLessonUnitSel.ID;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Features.Lesson;

/// <summary>Prepares a lesson. Changed units are sent with the start; whoever leaves before finds them as they were.</summary>
public sealed partial class LessonUnitSelMain : Component
{
    /// <summary>The first steps of the game: this lesson is next, and it is being played.</summary>
    const int TutorialLesson = 12, TutorialPlaying = 13;

    [Authored, Plays("In", "Out", "Off")] Animator m_ctrlUnitAnimation = null!, m_ctrlStageAnimation = null!;
    [Authored] Picture m_imgChr = null!;
    [Authored] Label m_partnerName = null!, m_partnerClose = null!, m_title = null!;
    [Authored] Sprite[] m_partnerIcon = [], m_missionIcon = [];
    [Authored] Label[] m_missionTitle = [], m_missionText = [], m_missionDone = [];
    [Authored] CommonButton m_btnInfo = null!, m_btnStart = null!, m_btnStart2 = null!, m_btnSweep = null!;
    [Authored] Label m_startLp = null!, m_start2Lp = null!, m_sweepLp = null!;

    int _needLp;
    bool _startLessonFlag;

    static AppSceneLessonUnitSel Page => AppSceneLessonUnitSel.Instance!;
    static UProgramLessonObject? Done => SysUser.GetProgramLessonObject(Page.programId, Page.lessonId);
    static bool IsFirstLesson => SysRequestTutorial.GetMainTutorialID() == TutorialLesson;

    public void MainInit()
    {
        StaticMenu.Instance?.SetTitleBarText(LessonText.Of(Words.Ls_Title01));
        ShowLesson();
        MakeUnits();
        m_btnInfo.SetDelegate(static _ => OpenMissions());
        m_btnStart.SetDelegate(_ => TryStart());
        m_btnStart2.SetDelegate(_ => TryStart());
        m_btnSweep.SetDelegate(_ => Sweep());
        bool sweeps = !IsFirstLesson && SysMaster.GetProgramObject(Page.programId)?.program_type is (int)Sys.ProgramType.Normal or (int)Sys.ProgramType.Week;
        m_btnStart.Object.Active = !sweeps;
        m_btnStart2.Object.Active = m_btnSweep.Object.Active = sweeps;
        ShowButtons();
        StaticMenu.Instance?.SetBeginDelegate(() => outAnimation(null));
        StaticMenu.Instance?.SetPageTop(() => outAnimation(static () => AppSceneManager.Next(ScreenType.Acting_Main)));
    }

    public void StartAnimation()
    {
        m_ctrlUnitAnimation.Play("In");
        m_ctrlStageAnimation.Restart("In", static () =>
        {
            AppUICollider.Off();
            if (IsFirstLesson) TutorialMainManager.Instance?.InNavi(TutorialLesson, static () => TutorialMainManager.Instance.InCursor(TutorialMainDef.CursorType.LessonStart, null));
        });
    }

    protected override void Tick(float step) => ShowButtons();

    void ShowLesson()
    {
        var row = SysMaster.GetProgramLessonObject(Page.programId, Page.lessonId);
        _needLp = row?.need_lp ?? 0;
        m_startLp.Text = m_start2Lp.Text = m_sweepLp.Text = $"−{_needLp}";
        m_title.Text = SysString.GetD_Lesson(row?.lesson_name_id ?? 0) ?? "";
        if (Page.PartnerPicture != "") m_imgChr.Texture = AppResourceManager.Load<Texture>(Page.PartnerPicture, AppSceneLessonUnitSel.TagName);
        m_partnerName.Text = SysString.GetCharaFullName((row?.pre_filename1 ?? 0) % 100) ?? "";
        ShowProgress();
    }

    /// <summary>Closeness to whoever teaches, and the three missions.</summary>
    void ShowProgress()
    {
        int learning = Done?.learning ?? 0;
        m_partnerClose.Text = $"{learning}%";
        for (int i = 0; i < m_partnerIcon.Length; i++) m_partnerIcon[i].Name = learning >= (i == 0 ? 30 : i == 1 ? 60 : 100) ? "Lamp_Master_1" : "Lamp_Master_0";
        int[] flags = [Done?.mission1_clear_flag ?? 0, Done?.mission2_clear_flag ?? 0, Done?.mission3_clear_flag ?? 0];
        for (int i = 0; i < m_missionIcon.Length; i++)
        {
            m_missionIcon[i].Name = flags[i] == 1 ? "Lamp_Mission_1" : "Lamp_Mission_0";
            (m_missionTitle[i].Text, m_missionText[i].Text) = LessonDialogMissionInfo.Of(Page.programId, Page.lessonId, i + 1);
            m_missionDone[i].Object.Active = flags[i] == 1;
        }
    }

    /// <summary>A lesson needs five actors; a quick run also one that was finished.</summary>
    void ShowButtons()
    {
        bool full = IsFull(Unit);
        Show(m_btnStart, full);
        Show(m_btnStart2, full);
        Show(m_btnSweep, full && Done?.lesson_clear_flag == 1);

        static void Show(CommonButton button, bool on)
        {
            if (on == !button.IsGreyedOut && on == button.IsCollider) return;
            if (on) button.Enable();
            else button.Disable();
        }
    }

    static void OpenMissions()
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Caution, LessonText.Of(Words.Ls_Dialog_Title01), LessonDialogMissionInfo.Path, UIDialog.Button.S_Mi,
            SysString.GetCommon(FixedStringAppStringCmn.ID.Btn_Close), _ => dialog.Out(_ => dialog.Object.Discard()), App.UI.Overlay, AppSceneLessonUnitSel.TagName);
        dialog.ui!.First<LessonDialogMissionInfo>()!.Init(Page.programId, Page.lessonId);
        dialog.In();
    }

    bool HasLp()
    {
        if (AppUser.Lp >= _needLp) return true;
        // The shop's window that refills them comes with the shop.
        NotYet.Tell();
        return false;
    }

    void TryStart()
    {
        if (_startLessonFlag) return;
        if (IsFirstLesson)
        {
            TutorialMainManager.Instance?.OffCursor();
            TutorialMainManager.Instance?.OffFilter();
        }
        if (!HasLp()) return;
        _startLessonFlag = true;
        Save(() => ToTutorialStep(() => SysRequestLesson.Start(Page.programId, Page.lessonId, _lessonUnitNumber, Then(static () =>
        {
            AppSceneManager.Next(ScreenType.Acting_Lesson_Game, ("program_id", Page.programId), ("lesson_id", Page.lessonId));
        }))));
    }

    static void ToTutorialStep(Action next)
    {
        if (IsFirstLesson) SysRequestTutorial.SetMainTutorialID(TutorialPlaying, Then(next));
        else next();
    }

    static Action<enStatusCode> Then(Action next) => status =>
    {
        if (status == enStatusCode.OK) next();
        else DialogNetworkError.OpenTop(status);
    };

    /// <summary>Leaves the screen; units that were changed for nothing go back.</summary>
    void outAnimation(Action? finish)
    {
        AppUICollider.On();
        if (!_startLessonFlag) Restore();
        m_ctrlUnitAnimation.Play("Out");
        m_ctrlStageAnimation.Restart("Out", () =>
        {
            AppUICollider.Off();
            StaticMenu.Instance?.Finish();
            finish?.Invoke();
        });
    }
}
