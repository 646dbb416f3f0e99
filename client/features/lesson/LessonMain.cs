using Answer = Comm.Core.Api.Lesson.Step.Response.Main;

namespace Quorel.Features.Lesson;

/// <summary>Plays a lesson: each tap is a turn, which the server decides and a notebook tells.</summary>
public sealed partial class LessonMain : Component
{
    /// <summary>
    /// The key under which the choice of automatic turns is kept until the game ends: <see cref="ManualTurns"/> or
    /// <see cref="AutomaticTurns"/>.
    /// </summary>
    const string AutoKey = "LessonMain_AutoScrollState";
    const int ManualTurns = 1, AutomaticTurns = 2;

    /// <summary>Seconds in which the lesson's last lines can be read.</summary>
    const float LastLinesDelay = 1.2f;

    [Authored, Plays("In", "Out")]
    Animator m_ctrlInfoAnimation = null!, m_ctrlMemoAnimation = null!, m_ctrlStartAnimation = null!;
    [Authored] Label m_ctrlTitleLabelTitle = null!, m_ctrlStartLabelTitle = null!, m_ctrlStartLabelName = null!;
    [Authored, Plays("On", "Loop")] Animator m_tapHint = null!;
    [Authored] TouchArea m_tapArea = null!;
    [Authored] CommonButton m_ctrlInfoBtnAuto = null!, m_ctrlInfoBtnMenu = null!;
    [Authored] Sprite m_ctrlInfoBtnAutoBase = null!;

    int _myRestLessonValue, _lessonEndValue, _sileInChrNumber;
    bool _tapFlag, _autoScrollFlag, _logScrollStopFlag;

    int TurnsPassed
    {
        get => _myRestLessonValue; // counts up, whatever the name says
        set => _myRestLessonValue = value;
    }

    /// <summary>The number of turns in the whole lesson.</summary>
    int TurnCount
    {
        get => _lessonEndValue;
        set => _lessonEndValue = value;
    }

    /// <summary>The position in the cast of the actor or teacher who is in the picture.</summary>
    int ShownActorPosition
    {
        get => _sileInChrNumber;
        set => _sileInChrNumber = value;
    }

    /// <summary>Whether turns begin by themselves, without a tap.</summary>
    bool IsAutomatic
    {
        get => _autoScrollFlag;
        set => _autoScrollFlag = value;
    }

    /// <summary>Whether the lesson waits until a dialog is closed.</summary>
    bool IsWaitingForDialog
    {
        get => _logScrollStopFlag;
        set => _logScrollStopFlag = value;
    }

    static AppSceneLesson Screen => AppSceneLesson.Instance!;

    /// <summary>
    /// The seconds until an automatic turn begins, and the measure for all other delays. Automatic turns are slower,
    /// because the player also wants to read.
    /// </summary>
    float PauseBetweenTurns => IsAutomatic ? 0.6f : 0.3f;
    public float speed => PauseBetweenTurns; // seconds, whatever the name says

    /// <summary>The seconds until the notebook's next line is written.</summary>
    float LineDelay => PauseBetweenTurns * 0.4f;

    public void lessonInit()
    {
        var row = SysMaster.GetProgramLessonObject(Screen.programId, Screen.lessonId)!;
        string lessonName = SysString.GetD_Lesson(row.lesson_name_id) ?? "";
        TurnCount = row.max_lesson_count;
        bool isEventLesson = Screen.GetProgramType() is Sys.ProgramType.EventSeason or Sys.ProgramType.Etude
            or Sys.ProgramType.EventVote or Sys.ProgramType.EventCamp or Sys.ProgramType.EventOuting;
        m_ctrlTitleLabelTitle.Text = (isEventLesson ? Lsm_Title02 : Lsm_Title01).Text();
        m_ctrlStartLabelTitle.Text = Lsm_Start.Text();
        m_ctrlStartLabelName.Text = Lsm_InfoSet01.Text(Common.Lesson.Text(), lessonName);
        TouchEvents.Of(m_tapArea).Click = _ => _tapFlag = true;
        m_ctrlInfoBtnAuto.SetDelegate(_ =>
        {
            SetAuto(!IsAutomatic);
            if (IsAutomatic) AppIdleTimerDisabled.On();
            else AppIdleTimerDisabled.Off();
        });
        m_ctrlInfoBtnMenu.SetDelegate(_ => OpenMenu());
        m_ctrlInfoBtnMenu.Object.Active = SysUser.TutorialClear;
        if (SysUser.TutorialClear) AppAndroidBackManager.SetDelegate(OpenMenu);
        SetAuto(AppGlobalManager.GetInt(AutoKey, ManualTurns) == AutomaticTurns);
        AppIdleTimerDisabled.On();
        ClearMemo(Lsm_Memo_Start.Text());
        if (Screen.IsResumed) OfferPendingStory();
        OfferOpenShows();
        InitGauges();
        ResumeSteam();
        ShowTurnsLeft(Math.Min(TurnsPassed + 1, TurnCount), TurnCount - TurnsPassed);
        ShowFlipBookPictureOfTurn(TurnsPassed);
    }

    /// <summary>Whether the notebook and the teacher have come in.</summary>
    public bool HasEntered { get; private set; }

    /// <summary>
    /// Lets the notebook and the teacher come in. A lesson that goes on calls this before the screen is uncovered.
    /// </summary>
    public void StartEntering() => Run(BringInPage());

    public void StartLesson() => Run(PlayLesson());

    void SetAuto(bool isOn)
    {
        IsAutomatic = isOn;
        AppGlobalManager.SetInt(AutoKey, isOn ? AutomaticTurns : ManualTurns);
        m_ctrlInfoBtnAutoBase.Name = isOn ? "BtnS_Positive" : "BtnS_Negative";
    }

    IEnumerator PlayLesson()
    {
        if (!Screen.IsResumed)
        {
            LessonSound.Whistle.Play();
            m_ctrlStartAnimation.Play("In");
            yield return Wait.Seconds(1.4f);
            m_ctrlStartAnimation.Play("Out");
            yield return Wait.Seconds(0.3f);
        }
        if (!HasEntered) yield return BringInPage();
        if (_eventSceneType != EventSceneNextType.kNone)
        {
            yield return LeaveForEvent(answer: null);
            yield break;
        }
        if (Screen.IsResumed && TurnsPassed >= TurnCount) yield return UntilTap();

        while (TurnsPassed < TurnCount)
        {
            yield return UntilTap();
            HideFindSigns();
            Run(TurnPage(TurnsPassed + 1));
            Answer? answer = null;
            yield return progressCommunication(reply => answer = reply);
            if (answer == null) yield break;
            yield return PlayTurn(answer);
            if (_eventSceneType == EventSceneNextType.kNone) continue;
            if (_eventSceneType == EventSceneNextType.kEtude) yield return ShowRival(answer);
            yield return LeaveForEvent(answer);
            yield break;
        }
        PrepareBow();
        yield return Wait.Seconds(LastLinesDelay);
        while (IsWaitingForDialog) yield return null;
        var snapshot = EndSnapshot.Take(Screen.programId);
        SysRequestLesson.End(Screen.programId, Screen.lessonId, Screen.hash, TurnsPassed + 1,
            SysRequest.OnSuccess(Calls.LessonEnd, answer => Run(lessonEndAnimation(snapshot, answer))));
    }

    /// <summary>Lets the notebook and the teacher come in. New players then hear how a turn goes.</summary>
    IEnumerator BringInPage()
    {
        m_ctrlInfoAnimation.Play("In");
        m_ctrlMemoAnimation.Play("In");
        var partners = Screen.People.FindAll(static one => one.IsPartner);
        // At a vote and on an outing the partner who comes in first is chosen at random.
        if (partners.Count > 0 && Screen.GetProgramType() is Sys.ProgramType.EventVote or Sys.ProgramType.EventOuting)
            ShownActorPosition = partners[Random.Shared.Next(partners.Count)].positionNumber;
        var actor = Screen.PersonAt(ShownActorPosition) ?? partners.FirstOrDefault();
        yield return SlideIn(actor);
        HasEntered = true;
        if (Screen.IsResumed) yield break;
        if (!SysUser.TutorialClear && TutorialMainManager.Instance is { } guide)
        {
            yield return Wait.For(done => guide.InNavi(TutorialStep.InLesson, done));
            guide.OffFilter();
        }
        Speak(actor, actor?.Words?.LessonStartWord,
            actor?.Words?.FaceOf(nameof(LessonMainChrMessage.LessonStartWord)), cue: LessonChr.StartVoice);
    }

    /// <summary>Asks the server for the next turn. Without an answer the way leads back to the title.</summary>
    IEnumerator progressCommunication(Action<Answer> onAnswer)
    {
        if (string.IsNullOrEmpty(Screen.hash))
        {
            DialogNetworkError.OpenTop(enStatusCode.BadRequest);
            yield break;
        }
        Answer? answer = null;
        SysRequestLesson.Step(Screen.programId, Screen.lessonId, Screen.hash, TurnsPassed + 1,
            SysRequest.OnSuccess(Calls.LessonStep, reply => answer = reply));
        while (answer == null) yield return null;
        Screen.hash = answer.hash ?? "";
        onAnswer(answer);
    }

    /// <summary>Waits for a tap, or for a moment when the turns are automatic. Dialogs hold the lesson.</summary>
    IEnumerator UntilTap()
    {
        _tapFlag = false;
        SetTapHintVisible(!IsAutomatic);
        if (IsAutomatic)
        {
            yield return Wait.Seconds(PauseBetweenTurns);
            // The player may have switched automatic turns off meanwhile.
            SetTapHintVisible(!IsAutomatic);
        }
        while ((!_tapFlag && !IsAutomatic) || IsWaitingForDialog) yield return null;
        SetTapHintVisible(false);
        _tapFlag = false;
        if (IsAutomatic) AppIdleTimerDisabled.On();
    }

    void SetTapHintVisible(bool isVisible)
    {
        m_tapHint.Object.Active = isVisible;
        if (isVisible) m_tapHint.Play(IsSteamAlmostFull ? "Loop" : "On");
    }

    IEnumerator WaitForDialogs()
    {
        if (!IsWaitingForDialog) yield break;
        AppIdleTimerDisabled.Off();
        while (IsWaitingForDialog) yield return null;
        if (IsAutomatic) AppIdleTimerDisabled.On();
    }
}
