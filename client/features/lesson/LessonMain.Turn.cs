using Quorel.Ui.People;
using Answer = Comm.Core.Api.Lesson.Step.Response.Main;
using Kind = Quorel.Features.Lesson.LessonLog.PerformanceType;

namespace Quorel.Features.Lesson;

// A turn: the page of the notebook turns, an actor comes in, and the notebook says what the turn has brought.
public sealed partial class LessonMain
{
    /// <summary>The number of turns in a hundred that have a doodle.</summary>
    const int SetActiveGraffitiCount = 35;

    /// <summary>The steam from which on the last line of a turn gets a drum roll.</summary>
    const int DrumRollSteam = (SteamSteps - StepsPerLamp) * PointsPerStep;

    [Authored, Plays("In", "Out")] Animator m_ctrlBallonAnimation = null!, m_ctrlDrop = null!;
    [Authored, Plays("Base", "Turn")] Animator m_ctrlMemoTurnAnimation = null!;
    [Authored] Picture m_ctrlMemoRaffiti = null!;
    [Authored] Sprite m_ctrlBallonBaseColor = null!, m_ctrlDropIcon = null!;
    [Authored]
    Label m_ctrlBallonLabelName = null!, m_ctrlBallonLabelText = null!, m_memoTurn = null!, m_memoRest = null!;
    [Authored] LessonMemoLine[] m_ctrlMemoLine = [];
    [Authored] SceneObject[] m_memoRule = [];

    readonly List<List<LessonLog.Line>> _multiLogList = [];
    int _displayLogCount, _dropItemCount, _dropCardCount;
    bool _itemDropFlag, _ballonAnimationFlag, m_isPopShown, m_isTurningPage;

    bool IsBalloonShown
    {
        get => _ballonAnimationFlag;
        set => _ballonAnimationFlag = value;
    }

    /// <summary>The face that belongs to the line that was said last.</summary>
    string m_face = "calm";

    /// <summary>
    /// The upper edge of the first line, the height that all lines share, and how much of that height a doodle leaves
    /// free.
    /// </summary>
    const float PageTop = 141, PageHeight = 300, HeightAboveDoodle = 200;

    /// <summary>The number of lines on a page. Turns that bring more have more lines.</summary>
    const int UsualLineCount = 6;
    int m_lineCount = UsualLineCount;

    void LayOutLines(int lineCount)
    {
        m_lineCount = Math.Clamp(lineCount, UsualLineCount, m_ctrlMemoLine.Length);
        float lineHeight = PageHeight / m_lineCount;
        for (int i = 0; i < m_ctrlMemoLine.Length; i++)
        {
            var line = m_ctrlMemoLine[i].Object;
            var ruledLine = m_memoRule[i];
            line.Active = ruledLine.Active = i < m_lineCount;
            line.Position = line.Position with { Y = PageTop - (i + 0.5f) * lineHeight };
            ruledLine.Position = ruledLine.Position with { Y = PageTop - (i + 1) * lineHeight };
        }
    }

    void ClearMemo(string firstLine = "")
    {
        foreach (var line in m_ctrlMemoLine) line.Clear();
        m_ctrlMemoLine[0].Say(firstLine);
    }

    void ShowTurnsLeft(int turn, int turnsLeft)
    {
        m_memoTurn.Text = Lsm_Log_Message001.Text(turn);
        m_memoRest.Text = Lsm_Left.Text(turnsLeft);
    }

    /// <summary>Removes the signs of what the last turn has brought: an item, a card or a story.</summary>
    void HideFindSigns()
    {
        if (_itemDropFlag) m_ctrlDrop.Play("Out");
        if (m_isPopShown) m_ctrlPop.Play("Out");
        _itemDropFlag = m_isPopShown = false;
    }

    /// <summary>
    /// Turns the page right after a tap, while the server's answer about the turn is still on its way.
    /// </summary>
    IEnumerator TurnPage(int turn)
    {
        m_isTurningPage = true;
        LessonSound.Page.Play();
        m_ctrlMemoTurnAnimation.Play("Turn", startProgress: 0);
        if (IsBalloonShown) m_ctrlBallonAnimation.Play("Out");
        IsBalloonShown = false;
        yield return Wait.Seconds(m_ctrlMemoTurnAnimation.Length);
        ClearMemo();
        LayOutLines(UsualLineCount);
        ShowDoodle();
        ShowTurnsLeft(turn, TurnCount - turn);
        ShowFlipBookPictureOfTurn(turn);
        m_isTurningPage = false;
    }

    IEnumerator PlayTurn(Answer answer)
    {
        ShownActorPosition = answer.position_no;
        var actor = Screen.PersonAt(ShownActorPosition);
        int turn = TurnsPassed + 1;
        bool isFromCamp = Screen.GetProgramType() == Sys.ProgramType.EventCamp
            && ShownActorPosition == LessonChr.SecondPartner;
        var memoLines = LessonLog.CreateLines(answer, turn, turn >= TurnCount, actor?.chrName ?? "",
            actor?.IsPartner == true, isFromCamp, m_closeness);
        _multiLogList.Add(memoLines);
        _displayLogCount = 0;
        Screen.IsResumed = false;

        LetThingsFloatPast(answer);
        TurnsPassed++;
        yield return SlideIn(actor);
        while (m_isTurningPage) yield return null;
        if (actor?.Words?.SlideInMessages is { Length: > 0 } messages)
        {
            int messageIndex = Random.Shared.Next(messages.Length);
            string face = actor.Words.FaceOf($"SlideInMessage{messageIndex + 1:00}");
            // There are only three recordings, so later texts use them again.
            Speak(actor, messages[messageIndex], face, cue: $"lesson0{messageIndex % 3 + 1}");
        }

        int writtenCount = 0;
        var lastLine = memoLines.FindLast(IsWritten);
        LayOutLines(memoLines.Count(IsWritten));
        foreach (var line in memoLines)
        {
            _displayLogCount++;
            yield return WaitForDialogs();
            if (!IsWritten(line))
            {
                if (answer.special_lesson_adv_flag == 1 && line.Kind == Kind.kChrLesson)
                    ShowStorySign(EventSceneNextType.kSpecialLessonAdv, answer.special_lesson_adv_event_info != null);
                continue;
            }
            int lineIndex = writtenCount++ % m_lineCount;
            float lineBottom = (lineIndex + 1) * PageHeight / m_lineCount;
            bool reachesDoodle = lineBottom > HeightAboveDoodle;
            if (reachesDoodle) m_ctrlMemoRaffiti.Texture = null;
            bool wasPageFull = lineIndex == 0 && writtenCount > 1;
            if (wasPageFull)
            {
                yield return Wait.Seconds(0.4f);
                ClearMemo();
            }
            m_ctrlMemoLine[lineIndex].Write(line);
            if (!_tapFlag) LessonSound.Pencil.Play();
            Screen.RehearsalRoom?.Shake();
            logContentAnimation(line.Kind, answer, m_ctrlMemoLine[lineIndex]);
            int steamAfterTurn = SteamPoints + answer.add_tension;
            bool isSteamAlmostFull = steamAfterTurn is >= DrumRollSteam and < SteamSteps * PointsPerStep;
            if (line == lastLine && !m_isInFullSteamTurn && isSteamAlmostFull) LessonSound.DrumRoll.Play();
            // After a tap the player sees the rest of the lines at once.
            for (float timeLeft = LineDelay; timeLeft > 0 && !_tapFlag; timeLeft -= Time.Step) yield return null;
        }
        while (AreGaugesRising || IsWaitingForDialog) yield return null;

        // The head of the page has the number of the turn and the balloon has the actor's name, so these two lines
        // aren't written.
        static bool IsWritten(LessonLog.Line line) => line.Kind is not (Kind.kLessonCount or Kind.kChrLesson);
    }

    void ShowDoodle()
    {
        var doodles = Screen.GraffitiList;
        m_ctrlMemoRaffiti.Texture = null;
        const int doodleChancePercent = SetActiveGraffitiCount;
        bool hasDoodle = doodles.Count > 0 && Random.Shared.Next(1, 100) < doodleChancePercent;
        if (!hasDoodle) return;
        string path = AppSceneLesson.getGraffitiPath(doodles[Random.Shared.Next(doodles.Count)]);
        m_ctrlMemoRaffiti.Texture = AppResourceManager.Load<Texture>(path, AppSceneLesson.TagName);
    }

    IEnumerator SlideIn(LessonChr? actor)
    {
        if (actor == null) yield break;
        if (!Screen.IsResumed) LessonSound.Slide.Play();
        bool hasArrived = false;
        m_figures.Change(AppResourceManager.Load<Atlas>(actor.figurePath, AppSceneLesson.TagName),
            actor.charaID, () => hasArrived = true);
        if (IsFullSteam) m_figures.Figure.Face = FaceAtFullSteam("calm");
        LetActorMoveToMusic();
        while (!hasArrived) yield return null;
    }

    void Speak(LessonChr? actor, string? words, string? face, string cue)
    {
        if (actor == null || string.IsNullOrEmpty(words)) return;
        (m_ctrlBallonLabelName.Text, m_ctrlBallonLabelText.Text) = (actor.chrName, words);
        m_ctrlBallonBaseColor.Tint = Colour.Parse(actor.Words!.plate);
        m_face = face ?? "calm";
        m_figures.Figure.Speak(words, IsFullSteam ? FaceAtFullSteam(m_face) : m_face, () => actor.IsSaying(cue));
        m_ctrlBallonAnimation.Play("In", startProgress: 0);
        actor.Say(cue);
        IsBalloonShown = true;
    }

    /// <summary>Starts what goes with a line when it is written: a sign that flies, a gauge, a dialog.</summary>
    void logContentAnimation(Kind logKind, Answer answer, LessonMemoLine line)
    {
        switch (logKind)
        {
            case Kind.kExp or Kind.kActorsHighExp or Kind.kPlayerExpBoost:
                FlySign(line, logKind, m_expGauge, SetTargetRank);
                m_figures.Figure.LookAt(m_expGauge.Object.ScenePosition, seconds: 0.8f);
                break;
            case Kind.kTension:
                m_collarSteam.Object.ScenePosition = m_figures.Figure.NeckPosition;
                m_collarSteam.Emit(particleCount: m_collarSteam.MaxCount);
                var nextSteamLamp = m_steamLamps[Math.Min(LitLampCount, m_steamLamps.Length - 1)];
                FlySign(line, logKind, nextSteamLamp, () => RaiseSteam(answer.add_tension));
                break;
            case Kind.kFriendship: FlySign(line, logKind, m_closeGauge, () => RaiseCloseness(answer.add_point)); break;
            case Kind.kActorsHighFriendship:
                FlySign(line, logKind, m_closeGauge, () => RaiseCloseness(answer.add_point_actorshigh));
                break;
            case Kind.kUnitFriendship or Kind.kActorsHighUnitFriendship:
                m_figures.Figure.Play(LivingFigure.Hop);
                break;
            case Kind.kFeverStart:
                Run(StartFullSteam());
                break;
            case Kind.kFeverCount or Kind.kFeverEnd: LowerSteam(answer.remaining_actorshigh); break;
            case Kind.kItemDrop or Kind.kNewMember:
                m_ctrlDropIcon.Name = LessonMemoLine.SignOf(logKind);
                m_ctrlDrop.Play("In");
                LessonSound.Present.Play();
                (_dropItemCount, _dropCardCount) = (answer.drop_item_count, answer.drop_card_count);
                _itemDropFlag = true;
                break;
            case Kind.kFriendshipComplete: Run(ShowStoryReward(answer)); break;
            case Kind.kRankUp: ShowRankUp(answer); break;
            case Kind.kRankLimit: ShowTopRankReward(answer); break;
            case Kind.kEventPerformance: ShowCutin(EventSceneNextType.kPerformance, Lsm_EvCutin01); break;
            case Kind.kEventEtude: ShowCutin(EventSceneNextType.kEtude, Lsm_EtudeCutin01); break;
            case Kind.kEventOuting: ShowCutin(EventSceneNextType.kOuting, Lsm_OutingCutin01); break;
        }
    }
}
