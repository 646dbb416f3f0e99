using System.Collections;
using Quorel.Data;
using Quorel.Platform;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Answer = Comm.Core.Api.Lesson.Step.Response.Main;
using Kind = Quorel.Features.Lesson.LessonLog.PerformanceType;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Features.Lesson;

/// <summary>Plays a lesson: each tap is a turn, which the server decides and a notebook tells.</summary>
public sealed partial class LessonMain : Component
{
    /// <summary>Where the choice of turns by themselves is kept until the game ends: 1 by hand, 2 by themselves.</summary>
    const string AutoKey = "LessonMain_AutoScrollState";
    const int ByHand = 1, ByThemselves = 2, Lines = 6;

    [Authored, Plays("In", "Out")] Animator m_ctrlInfoAnimation = null!, m_ctrlMemoAnimation = null!, m_ctrlStartAnimation = null!, m_ctrlBallonAnimation = null!, m_ctrlDrop = null!, m_lessonChr = null!;
    [Authored, Plays("Base", "Turn")] Animator m_ctrlMemoTurnAnimation = null!;
    [Authored, Plays("Off", "Cutin_InOut")] Animator m_ctrlCutinAnimation = null!;
    [Authored] Picture m_imgChr = null!;
    [Authored] Label m_ctrlBallonLabelName = null!, m_ctrlBallonLabelText = null!, m_ctrlStartLabelTitle = null!, m_ctrlStartLabelName = null!;
    [Authored] Label m_memoTurn = null!, m_memoRest = null!;
    [Authored] Label[] m_ctrlMemoLabelText = [];
    [Authored] SceneObject m_tapHint = null!;
    [Authored] TouchArea m_tapArea = null!, m_ctrlInfoBtnAuto = null!, m_ctrlInfoBtnMenu = null!;
    [Authored] Sprite m_ctrlInfoBtnAutoBase = null!;

    readonly List<List<LessonLog.Line>> _multiLogList = [];
    int _displayLogCount, _myRestLessonValue, _lessonEndValue, _sileInChrNumber, _dropItemCount, _dropCardCount;
    bool _tapFlag, _autoScrollFlag, _logScrollStopFlag, _itemDropFlag, _ballonAnimationFlag, _storyWaits;
    bool m_turning;

    static AppSceneLesson Page => AppSceneLesson.Instance!;

    /// <summary>Seconds between two lines: who lets it run also wants to read.</summary>
    public float speed => _autoScrollFlag ? 0.6f : 0.3f;

    public void lessonInit()
    {
        _lessonEndValue = SysMaster.GetProgramLessonObject(Page.programId, Page.lessonId)?.max_lesson_count ?? 0;
        m_ctrlStartLabelTitle.Text = Text(Words.Lsm_Start);
        m_ctrlStartLabelName.Text = SysString.GetD_Lesson(SysMaster.GetProgramLessonObject(Page.programId, Page.lessonId)?.lesson_name_id ?? 0) ?? "";
        TouchEvents.Of(m_tapArea).Click = _ => _tapFlag = true;
        AppClickSoundEventClick.Get(m_ctrlInfoBtnAuto.Object).Click += _ => SetAuto(!_autoScrollFlag);
        AppClickSoundEventClick.Get(m_ctrlInfoBtnMenu.Object).Click += _ => OpenMenu();
        m_ctrlInfoBtnMenu.Object.Active = SysUser.TutorialClear;
        SetAuto(AppGlobalManager.GetInt(AutoKey, ByHand) == ByThemselves);
        ClearMemo(Text(Page.lessonReturnFlag ? Words.Lsm_Message020 : Words.Lsm_Memo_Start));
        InitGauges();
        ShowRest();
    }

    public void Begins() => Run(Play());

    static string Text(Words id) => LessonText.Of(id);

    void SetAuto(bool on)
    {
        _autoScrollFlag = on;
        AppGlobalManager.SetInt(AutoKey, on ? ByThemselves : ByHand);
        m_ctrlInfoBtnAutoBase.Name = on ? "BtnS_Positive" : "BtnS_Negative";
    }

    void ClearMemo(string first)
    {
        foreach (var line in m_ctrlMemoLabelText) line.Text = "";
        m_ctrlMemoLabelText[0].Text = first;
    }

    void ShowRest()
    {
        m_memoTurn.Text = string.Format(Text(Words.Lsm_Log_Message001), Math.Min(_myRestLessonValue + 1, _lessonEndValue));
        m_memoRest.Text = string.Format(Text(Words.Lsm_Left), _lessonEndValue - _myRestLessonValue);
    }

    IEnumerator Play()
    {
        if (!Page.lessonReturnFlag)
        {
            Page.PlaySe(9);
            m_ctrlStartAnimation.Play("In");
            yield return Wait.Seconds(1.4f);
            m_ctrlStartAnimation.Play("Out");
            yield return Wait.Seconds(0.3f);
        }
        m_ctrlInfoAnimation.Play("In");
        m_ctrlMemoAnimation.Play("In");
        yield return SlideIn(Page.People.FirstOrDefault(), static one => one.Words?.LessonStartWord, "lesson04");

        while (_myRestLessonValue < _lessonEndValue)
        {
            yield return UntilTap();
            if (_itemDropFlag) m_ctrlDrop.Play("Out");
            _itemDropFlag = false;
            if (string.IsNullOrEmpty(Page.hash))
            {
                DialogNetworkError.OpenTop(enStatusCode.BadRequest);
                yield break;
            }
            Answer? answer = null;
            bool heard = false;
            SysRequestLesson.Step(Page.programId, Page.lessonId, Page.hash, _myRestLessonValue + 1, status =>
            {
                heard = true;
                if (status == enStatusCode.OK) answer = ApiCommManager.Instance!.DataStoreReader.LessonStep?.body;
                else DialogNetworkError.OpenTop(status);
            });
            while (!heard) yield return null;
            if (answer == null) yield break;
            Page.hash = answer.hash ?? "";
            yield return Turn(answer);
            if (_storyWaits)
            {
                yield return UntilTap();
                NotYet.Tell();
                _storyWaits = false;
            }
        }
        yield return UntilTap();
        SysRequestLesson.End(Page.programId, Page.lessonId, Page.hash, _myRestLessonValue + 1, status =>
        {
            if (status == enStatusCode.OK) Run(End());
            else DialogNetworkError.OpenTop(status);
        });
    }

    /// <summary>Dialogs hold the lesson.</summary>
    IEnumerator UntilTap()
    {
        _tapFlag = false;
        m_tapHint.Active = !_autoScrollFlag;
        if (_autoScrollFlag) yield return Wait.Seconds(speed);
        while ((!_tapFlag && !_autoScrollFlag) || _logScrollStopFlag) yield return null;
        m_tapHint.Active = false;
    }

    IEnumerator Turn(Answer answer)
    {
        _sileInChrNumber = answer.position_no;
        var who = Page.At(_sileInChrNumber);
        int turn = _myRestLessonValue + 1;
        var lines = LessonLog.Of(answer, turn, turn >= _lessonEndValue, who?.chrName ?? "", who is not { IsPartner: false }, m_closeness);
        _multiLogList.Add(lines);
        _displayLogCount = 0;

        Page.PlaySe(5);
        m_ctrlMemoTurnAnimation.Play("Turn");
        if (_ballonAnimationFlag) m_ctrlBallonAnimation.Play("Out");
        _ballonAnimationFlag = false;
        m_lessonChr.Play("Out");
        yield return Wait.Seconds(0.2f);
        _myRestLessonValue++;
        ClearMemo("");
        ShowTurn(turn);
        yield return SlideIn(who, static one => one.Words?.SlideInMessages is { Length: > 0 } words ? words[Random.Shared.Next(words.Length)] : null, $"lesson0{Random.Shared.Next(1, 4)}");

        int shown = 0;
        foreach (var line in lines)
        {
            _displayLogCount++;
            // The head of the page says these already.
            if (line.Kind == Kind.kLessonCount) continue;
            while (_logScrollStopFlag) yield return null;
            if (shown > 0 && shown % Lines == 0)
            {
                yield return Wait.Seconds(0.4f);
                ClearMemo("");
            }
            m_ctrlMemoLabelText[shown++ % Lines].Text = line.Text;
            Page.PlaySe(12);
            logContentAnimation(line.Kind, answer);
            yield return Wait.Seconds(speed * 0.4f);
        }
        while (m_turning || _logScrollStopFlag) yield return null;
    }

    void ShowTurn(int turn)
    {
        m_memoTurn.Text = string.Format(Text(Words.Lsm_Log_Message001), turn);
        m_memoRest.Text = string.Format(Text(Words.Lsm_Left), _lessonEndValue - turn);
    }

    IEnumerator SlideIn(LessonChr? who, Func<LessonChr, string?> word, string cue)
    {
        if (who == null) yield break;
        Page.PlaySe(6);
        m_imgChr.Texture = AppResourceManager.Load<Texture>(who.picture, AppSceneLesson.TagName);
        bool there = false;
        m_lessonChr.Restart("In", () => there = true);
        while (!there) yield return null;
        if (word(who) is not { Length: > 0 } text) yield break;
        (m_ctrlBallonLabelName.Text, m_ctrlBallonLabelText.Text) = (who.chrName, text);
        m_ctrlBallonAnimation.Restart("In", () => who.Say(cue));
        _ballonAnimationFlag = true;
    }

    void logContentAnimation(Kind kind, Answer answer)
    {
        switch (kind)
        {
            case Kind.kExp or Kind.kActorsHighExp or Kind.kPlayerExpBoost: ShowExp(); break;
            case Kind.kTension: RaiseSteam(answer.add_tension); break;
            case Kind.kFriendship: RaiseCloseness(answer.add_point); break;
            case Kind.kActorsHighFriendship: RaiseCloseness(answer.add_point_actorshigh); break;
            case Kind.kFeverStart:
                m_ctrlCutinAnimation.Play("Cutin_InOut");
                Page.PlaySe(1);
                break;
            case Kind.kFeverCount or Kind.kFeverEnd: LowerSteam(answer.remaining_actorshigh); break;
            case Kind.kItemDrop or Kind.kNewMember:
                m_ctrlDrop.Play("In");
                Page.PlaySe(3);
                (_dropItemCount, _dropCardCount) = (answer.drop_item_count, answer.drop_card_count);
                _itemDropFlag = true;
                break;
            case Kind.kFriendshipComplete:
                _storyWaits = true;
                Stop(Text(Words.Lsm_Dialog_Title08), $"{SysString.GetCommon(FixedStringAppStringCmn.ID.Diamond)} ×{answer.lesson_learning?.item_event_info?.LastOrDefault()?.num ?? 0}");
                break;
            case Kind.kRankUp or Kind.kRankLimit:
                Stop(Text(kind == Kind.kRankUp ? Words.Lsm_Log_Message007 : Words.Lsm_Message024), string.Format(Text(Words.Lsm_Rank), AppUser.Rank));
                break;
        }
    }

    /// <summary>A notice holds the lesson until it is closed.</summary>
    void Stop(string? title, string text)
    {
        _logScrollStopFlag = true;
        UIDialogSimple dialog = null!;
        dialog = UIDialogManager.CreateSimple_Ok(UIDialog.Icon.Reward, title, text, _ => dialog.Out(_ => _logScrollStopFlag = false), App.UI.Front, AppSceneLesson.TagName);
        dialog.In();
    }
}
