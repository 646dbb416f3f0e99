namespace Quorel.Features.Work;

// One shift, from the start button back into the town.
public sealed partial class ArbeitMain
{
    /// <summary>Whether the targets fly.</summary>
    bool m_isPlayingArbeit;

    /// <summary>Whether the dialog is open that tells a player who comes back that the shift has waited.</summary>
    bool m_isSuspendDialogOpen;

    static ArbeitSoundManager Sound => ArbeitSoundManager.Instance!;
    static AppSceneArbeit Page => AppSceneArbeit.Instance!;

    void StartWork()
    {
        if (!IsChoosingPlace || m_map.AreActorsJumping || !m_spotInfo.IsDisp || !Data.Spot.IsEnable(SpotId)) return;
        IsChoosingPlace = false;
        m_map.SpotSelectOnPressDown();
        m_map.Charactor.MotionStop();
        ArbeitManager.Instance!.ConnectInGameStart(SpotId, () =>
        {
            m_tutorialMain?.OnWorkStart();
            Run(InGame());
        }, () => m_dialog.CoolTime.In(SpotSelectInit));
    }

    IEnumerator InGame()
    {
        var workers = m_map.Charactor;
        var reels = ArbeitReelManager.Instance!;
        var game = Page.InGame;
        AppUICollider.BlockTouches();
        yield return game.Ready(SpotId);
        Data.Change(SpotId);
        m_title.Out(finishDel: null, thenAllowsTouches: true);
        m_placeButtons.Out(finishDel: null, thenAllowsTouches: true);
        m_spotInfo.Out();
        m_map.MarkOut(); // the mark over the chosen place disappears
        m_map.MobOut();
        m_map.ZoomIn();
        yield return workers.SetInGamePrevMove(); // the two actors move apart
        AppUICollider.UnblockTouches();

        yield return StartTalk();
        yield return WaitForTap();
        Sound.BGM.StopBGM();
        m_balloon.Out();
        m_audience.In();
        m_score.Init((int)game.Time.GameTime);
        m_score.Object.Active = true;
        m_score.In(finishDel: null, thenAllowsTouches: true);
        const float audienceEntranceDuration = 0.5f;
        yield return Wait.Seconds(audienceEntranceDuration);

        reels.EnterStage(workers, m_wordsLink);
        Page.BeltStart.InOut();
        yield return Wait.For(reels.PlayStart);
        reels.PlayShow();
        Sound.BGM.PlayGameBGM();
        m_isPlayingArbeit = true;
        do
        {
            yield return null;
            if (m_isSuspendDialogOpen) continue;
            game.TimeUpdate(AppTime.deltaTime);
            m_tutorialMain?.PointAtTarget(m_tapHand, game);
            m_score.SetTime(game.Time.RemainTime);
            if (game.Time is { HasCountdownSecondBegun: true, IsEnd: false })
            {
                int countdownSecond = ArbeitInGameTime.CountDown - game.Time.RemainTime + 1;
                m_audience.RiseForCountdown(countdownSecond);
            }
        }
        while (!game.Time.IsEnd);
        m_isPlayingArbeit = m_tapHand.Active = false;
        Sound.SE.PlayGameEnd();
        Sound.BGM.StopGameBGM();
        game.EndTapItems();
        ArbeitManager.Instance!.ReportResult(SpotId, game.Gains);
        yield return Wait.For(Page.BeltFinish.InOut);
        m_audience.Out();
        m_score.Out(() => m_score.Object.Active = false, thenAllowsTouches: true);
        Sound.BGM.PlayResult();
        yield return Wait.For(reels.PlayEnd);
        workers.LeaveStage();

        yield return EndTalk();
        yield return Wait.For(onDone => ArbeitManager.Instance!.ConnectInGameEnd(SpotId, game.Gains, onDone,
            onRejected: () => m_dialog.Injustice.In(static () => AppSceneManager.Next(ScreenType.Title_Top))));
        Data.DataUpdate(SpotId);
        yield return ShowResult();
        yield return WaitForTap();
        Sound.BGM.StopResult();
        if (m_tutorialMain != null)
        {
            m_tutorialMain.End();
            yield break;
        }

        Sound.Voice.PlayEnd();
        Sound.BGM.PlayBGM();
        Page.Result.UIOut();
        m_balloon.Out();
        m_map.MobIn();
        m_map.ZoomOut();
        yield return workers.SetSelectPrevMove(); // the two actors come together again
        game.End();
        SpotSelectInit();
    }

    IEnumerator StartTalk()
    {
        var talk = Data.Chara.Talk;
        m_balloon.SetTalkStart(Data.Chara);
        return Talk(talk.LeftBeginsFirstTalk, (talk.StartLeftAct, talk.StartLeftFace),
            (talk.StartRightAct, talk.StartRightFace));
    }

    IEnumerator EndTalk()
    {
        var talk = Data.Chara.Talk;
        m_balloon.SetTalkEnd(Data.Chara);
        return Talk(
            talk.LeftBeginsLastTalk, (talk.EndLeftAct, talk.EndLeftFace), (talk.EndRightAct, talk.EndRightFace));
    }

    /// <summary>Lets the two actors speak one after the other. A tap shows both lines at once.</summary>
    IEnumerator Talk(bool isLeftFirst, params (string Act, string Face)[] clips)
    {
        m_hasTapped = false;
        foreach (int figureIndex in (int[])(isLeftFirst ? [0, 1] : [1, 0]))
        {
            m_balloon[figureIndex].Say();
            bool hasSpoken = false;
            var figure = m_map.Charactor.Figures[figureIndex];
            var (act, face) = clips[figureIndex];
            figure.Speak(act, face, () => hasSpoken = true);
            while (!hasSpoken && !m_hasTapped) yield return null;
            figure.SpeakStop(face);
        }
    }

    IEnumerator WaitForTap()
    {
        var screen = Page.TouchScreen;
        screen.Object.Active = true;
        screen.In();
        m_hasTapped = false;
        while (!m_hasTapped) yield return null;
        AppBasicCueSheet.ClickPlay();
        screen.Out(static screenObject => screenObject.Active = false);
    }

    IEnumerator ShowResult()
    {
        var shiftManager = ArbeitManager.Instance!;
        // The tutorial's shift doesn't mention a bonus, so that its numbers explain themselves.
        Page.Result.SetBonusCoin(m_tutorialMain == null ? Data.Campaign.GetStringBonusCoin() : "");
        Page.Result.SetBonusItem(m_tutorialMain == null ? Data.Campaign.GetStringBonusItem() : "");
        Page.Result.SetCoin(shiftManager.PrevCoin, shiftManager.TotalCoin, shiftManager.GetCoin());
        var finds = shiftManager.GetDropItemList();
        yield return SysDownload.DownloadGained(finds, AppSceneArbeit.TagName);
        Page.Result.SetGetItem(finds, AppSceneArbeit.TagName);
        bool isFinished = false;
        Page.Result.Run(() => isFinished = true);
        m_hasTapped = false;
        while (!isFinished)
        {
            if (m_hasTapped) Page.Result.DoForceEnd();
            yield return null;
        }
        const float timeToReadNumbers = 0.5f;
        yield return Wait.Seconds(timeToReadNumbers);
        if (shiftManager.HasRewardInPresents) yield return Wait.For(m_dialog.Belt.In);
        yield return UIDialogManager.ShowRewards(Arm_Dialog_Title01.Text(),
            shiftManager.FirstRewards, App.UI.Fore, AppSceneArbeit.TagName);
        Page.Result.CountCoinsTo(SysUser.CoinCount);
    }

    /// <summary>Pauses the shift while the player is away. A dialog waits for the player to go on.</summary>
    protected override void Paused(bool isInBackground)
    {
        if (m_isSuspendDialogOpen) return;
        var reels = ArbeitReelManager.Instance!;
        if (!isInBackground)
        {
            reels.Resume();
            return;
        }
        reels.Pause();
        if (!m_isPlayingArbeit) return;
        m_isSuspendDialogOpen = true;
        Sound.BGM.PauseGameBGM();
        m_dialog.Suspend.In(() =>
        {
            m_isSuspendDialogOpen = false;
            reels.Resume();
            Sound.BGM.ResumeGameBGM();
        });
    }
}
