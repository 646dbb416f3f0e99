using Quorel.Features.Departures;
using Quorel.Features.Outing;
using Quorel.Features.Shop;

namespace Quorel.Features.Lesson;

/// <summary>
/// The page that prepares a lesson. Changes to units are sent to the server when the lesson starts, and undone when the
/// player leaves before.
/// </summary>
public sealed partial class LessonUnitSelMain : Component
{
    /// <summary>The distance from one partner's picture to the next.</summary>
    const float PartnerStep = 210;

    [Authored, Plays("In", "Out", "Off")] Animator m_ctrlUnitAnimation = null!, m_ctrlStageAnimation = null!;
    [Authored] Picture[] m_imgChr = [];
    [Authored] SceneObject m_ctrlStageInfo02 = null!, m_ctrlStageInfo04 = null!;
    [Authored]
    Label m_partnerName = null!, m_partnerName2 = null!, m_partnerTeamName = null!, m_partnerClose = null!,
        m_title = null!, m_hint = null!;
    [Authored] Sprite m_partnerClassIcon = null!;
    [Authored] Sprite[] m_partnerIcon = [], m_missionIcon = [];
    [Authored] Label[] m_missionTitle = [], m_missionText = [], m_missionDone = [], m_missionPearls = [];

    /// <summary>The narrower start button, beside which stands the one for a quick run.</summary>
    [Authored] CommonButton m_btnStartBesideQuickRun = null!;
    [Authored] CommonButton m_btnInfo = null!, m_btnPartner = null!, m_btnStart = null!, m_btnSweep = null!;
    [Authored] Label m_startLp = null!, m_start2Lp = null!, m_sweepLp = null!;

    int _needLp;
    bool _startLessonFlag, m_isCleared, m_canSweep;
    UIDialogRecoverLP? m_uiDialog_LP;
    UIDialogLessonPartner? m_partnerDialog;

    static AppSceneLessonUnitSel Screen => AppSceneLessonUnitSel.Instance!;
    static UProgramLessonObject? LessonProgress => SysUser.GetProgramLessonObject(Screen.programId, Screen.lessonId);
    static bool IsFirstLesson => SysRequestTutorial.GetMainTutorialID() == TutorialStep.Lesson;

    public void MainInit()
    {
        StaticMenu.Instance?.SetTitleBarText(Ls_Title01.Text(), Ls_Title01_FlowText01.Text(),
            Ls_Title01_FlowText02.Text(),
            (Screen.GetProgramType() == Sys.ProgramType.EventOuting
                ? Ls_Title02_FlowText01
                : Ls_Title01_FlowText03).Text());
        ShowLesson();
        MakeUnits();
        m_btnInfo.SetDelegate(static _ => OpenMissions());
        m_btnPartner.SetDelegate(_ => OpenPartners());
        m_btnStart.SetDelegate(_ => TryStart(onRefill: null));
        m_btnStartBesideQuickRun.SetDelegate(_ => TryStart(lessonStart));
        m_btnSweep.SetDelegate(_ => Sweep());
        bool canSweep = !IsFirstLesson && Screen.GetProgramType() is Sys.ProgramType.Normal or Sys.ProgramType.Week;
        m_btnStart.Object.Active = !canSweep;
        m_btnStartBesideQuickRun.Object.Active = m_btnSweep.Object.Active = canSweep;
        m_canSweep = canSweep;
        ShowHint();
        ShowButtons();
        StaticMenu.Instance?.SetBeginDelegate(() => outAnimation(finish: null));
        StaticMenu.Instance?.SetPageTop(() => outAnimation(static () => AppSceneManager.Next(ScreenType.Acting_Main)));
    }

    public void StartAnimation()
    {
        m_ctrlUnitAnimation.Play("In");
        m_ctrlStageAnimation.Restart("In", static () =>
        {
            AppUICollider.UnblockTouches();
            if (IsFirstLesson)
                TutorialMainManager.Instance?.InNavi(TutorialStep.Lesson,
                    static () => TutorialMainManager.Instance.InCursor(TutorialMainDef.CursorType.LessonStart));
        });
    }

    protected override void Tick(float step) => ShowButtons();

    void ShowLesson()
    {
        var row = SysMaster.GetProgramLessonObject(Screen.programId, Screen.lessonId)!;
        _needLp = row.need_lp;
        m_startLp.Text = m_start2Lp.Text = m_sweepLp.Text = $"−{_needLp}";
        m_title.Text = SysString.GetD_Lesson(row.lesson_name_id) ?? "";
        ShowPartners();
        ShowLessonProgress();
    }

    /// <summary>
    /// Shows who teaches: one partner, or two at a vote and a camp. On an outing a whole class is there.
    /// </summary>
    void ShowPartners()
    {
        bool isOuting = Screen.GetProgramType() == Sys.ProgramType.EventOuting;
        var partners = isOuting ? [] : LessonChr.FindPartners(Screen.programId, Screen.lessonId);
        m_ctrlStageInfo02.Active = partners.Count > 1; // the second partner
        m_ctrlStageInfo04.Active = isOuting; // the class
        for (int i = 0; i < m_imgChr.Length; i++)
        {
            m_imgChr[i].Texture = i < partners.Count
                ? AppResourceManager.Load<Texture>(partners[i].picture, AppSceneLessonUnitSel.TagName)
                : null;
            // One partner stands in the middle, two stand side by side.
            float middleIndex = (Math.Min(partners.Count, m_imgChr.Length) - 1) / 2f;
            m_imgChr[i].Object.Position = m_imgChr[i].Object.Position with { X = (i - middleIndex) * PartnerStep };
        }
        m_partnerName.Text = partners is [var firstPartner, ..] ? SysString.GetCharaFullName(firstPartner.charaID) : "";
        m_partnerName2.Text = partners is [_, var secondPartner, ..]
            ? SysString.GetCharaFullName(secondPartner.charaID)
            : "";
        if (!isOuting || SysMaster.GetProgramLessonSpotObject(Screen.programId, Screen.lessonId) is not { } townSpot)
            return;
        m_partnerName.Text = LessonStage.Text(townSpot.spot_id);
        m_partnerTeamName.Text = SysString.GetD_Lesson(townSpot.team_name_id) ?? "";
        m_partnerClassIcon.Name = $"Icon_Class0{townSpot.tmp_team_type}";
    }

    /// <summary>Shows the closeness to the teacher, and the three missions.</summary>
    void ShowLessonProgress()
    {
        int learning = LessonProgress?.learning ?? 0;
        m_isCleared = LessonProgress?.lesson_clear_flag == 1;
        m_partnerClose.Text = $"{learning}%";
        for (int i = 0; i < m_partnerIcon.Length; i++)
            m_partnerIcon[i].Name = learning >= LessonRules.StoryCloseness[i]
                ? LessonLamps.LitClosenessLamp
                : LessonLamps.UnlitClosenessLamp;
        bool[] isMissionDone = LessonDialogMissionInfo.FindDone(LessonProgress);
        for (int i = 0; i < m_missionIcon.Length; i++)
        {
            m_missionIcon[i].Name = isMissionDone[i] ? LessonLamps.LitMissionLamp : LessonLamps.UnlitMissionLamp;
            m_missionDone[i].Object.Active = isMissionDone[i];
            m_missionPearls[i].Object.Active = !isMissionDone[i];
            m_missionPearls[i].Text = $"+{LessonRules.MissionPearls}";
        }
        ShowMissions();
    }

    /// <summary>
    /// Tells a player who can do a quick run what only a whole lesson brings, and all others what makes steam.
    /// </summary>
    void ShowHint()
    {
        if (IsFirstLesson) m_hint.Text = "";
        else if (m_canSweep && m_isCleared && LessonProgress?.learning < LessonRules.MaxLearning)
            m_hint.Text = Ls_Hint_QuickRun.Text(m_partnerName.Text);
        else m_hint.Text = Ls_Hint_Steam.Text();
    }

    /// <summary>Shows what the missions ask for, in green where this lesson with this cast will do.</summary>
    void ShowMissions()
    {
        var cards = Enumerable.Range(0, SysUser.SlotsFromLeftToRight.Count).Select(CardAt).OfType<UCardObject>();
        List<MCharaObject> cast = [.. cards
            .Select(static card => SysMaster.GetCharaObjectFromCardID(card.card_id)).OfType<MCharaObject>()];
        bool isFullSteam = SysUser.Instance.u_status is { remaining_actorshigh: > 0 };
        long clearCount = 1 + LessonDialogMissionInfo.GetClearCount(Screen.programId, Screen.lessonId);
        for (int i = 0; i < m_missionIcon.Length; i++)
        {
            (m_missionTitle[i].Text, string missionText) =
                LessonDialogMissionInfo.Describe(Screen.programId, Screen.lessonId, i + 1);
            bool willBeDone = !m_missionDone[i].Object.Active
                && SysMaster.GetProgramLessonMissionObject(Screen.programId, Screen.lessonId, i + 1) is { } mission
                && LessonRules.IsMissionDone(mission, cast, isFullSteam, clearCount);
            m_missionText[i].Text = willBeDone ? "[1D7353]" + missionText : missionText;
            // In upright windows the names of four troupes must fit into one line.
            m_missionText[i].ShrinkToFit(minFontSize: 12);
        }
    }

    /// <summary>
    /// Enables the buttons. A lesson needs five actors. A quick run also needs a lesson that was finished once; until
    /// then its button is greyed out and a tap tells why.
    /// </summary>
    void ShowButtons()
    {
        bool isFull = Unit.IsFull;
        Show(m_btnStart, isLit: isFull, isTouchable: isFull);
        Show(m_btnStartBesideQuickRun, isLit: isFull, isTouchable: isFull);
        Show(m_btnSweep, isLit: isFull && m_isCleared, isTouchable: isFull);

        static void Show(CommonButton button, bool isLit, bool isTouchable)
        {
            if (isLit == button.IsGreyedOut) button.SetGreyedOut(!isLit);
            if (isTouchable != button.IsCollider) button.EnableCollider(isTouchable);
        }
    }

    void OpenPartners()
    {
        m_partnerDialog ??= UIDialogManager.CreateLessonPartner(App.UI.Front,
            AppSceneLessonUnitSel.TagName, outFinishDel: null);
        m_partnerDialog.In(Screen.programId, Screen.lessonId);
    }

    static void OpenMissions()
    {
        var missions = UIDialogManager.CreateContent<LessonDialogMissionInfo>(LessonDialogMissionInfo.Path,
            AppSceneLessonUnitSel.TagName, App.UI.Overlay);
        missions.Init(Screen.programId, Screen.lessonId);
        UIDialogManager.Tell(UIDialog.Icon.Caution, Ls_Dialog_Title01.Text(), missions);
    }

    /// <summary>Whether the player has enough LP for the lesson. If not, he is offered a refill.</summary>
    /// <param name="onRefill">Called when the player has used a refill.</param>
    bool CheckLp(Action? onRefill)
    {
        if (AppUser.Lp >= _needLp) return true;
        m_uiDialog_LP ??= UIDialogManager.CreateRecoverLP(finishDel: null, App.UI.Front, AppSceneLessonUnitSel.TagName);
        m_uiDialog_LP.NeededLp = _needLp;
        UIDialogRecoverManager.Instance!.OnRefreshCallBack = onRefill;
        m_uiDialog_LP.In();
        return false;
    }

    /// <summary>Starts the lesson by itself when a refill has given the player enough LP.</summary>
    void lessonStart()
    {
        if (AppUser.Lp >= _needLp) TryStart(onRefill: null);
    }

    void TryStart(Action? onRefill)
    {
        if (_startLessonFlag) return;
        if (IsFirstLesson)
        {
            TutorialMainManager.Instance?.OffCursor();
            TutorialMainManager.Instance?.OffFilter();
        }
        if (!CheckLp(onRefill)) return;
        _startLessonFlag = true;
        m_castChanges.Send(() => SaveTutorialStep(() => SysRequestLesson.Start(Screen.programId, Screen.lessonId,
            _lessonUnitNumber, OpenStartedLesson)));
    }

    /// <summary>
    /// Opens the lesson that the server has started. Its event may have ended while the player was changing units.
    /// </summary>
    void OpenStartedLesson(enStatusCode status)
    {
        if (status == enStatusCode.OK) AppSceneLesson.Open(Screen.programId, Screen.lessonId);
        else if (status == enStatusCode.Closed) TellLessonClosed();
        else DialogNetworkError.OpenTop(status);
    }

    void TellLessonClosed() => ActingDialogManager.InLateLesson(Screen.programId, Screen.lessonId,
        () => outAnimation(static () => AppSceneManager.Next(ScreenType.Acting_Main)));

    static void SaveTutorialStep(Action onSaved)
    {
        if (IsFirstLesson) SysRequestTutorial.SetMainTutorialID(TutorialStep.InLesson, SysRequest.OnSuccess(onSaved));
        else onSaved();
    }

    /// <summary>Lets the page leave. Units that were changed without a start go back to what they were.</summary>
    void outAnimation(Action? finish)
    {
        AppUICollider.BlockTouches();
        if (!_startLessonFlag) m_castChanges.Restore();
        m_ctrlUnitAnimation.Play("Out");
        m_ctrlStageAnimation.Restart("Out", () =>
        {
            AppUICollider.UnblockTouches();
            StaticMenu.Instance?.Finish(); // opens the screen that has waited for this
            finish?.Invoke();
        });
    }
}
