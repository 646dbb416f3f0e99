using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Quorel.Features.Duel.Chance;
using Quorel.Features.Event;

namespace Quorel.Features.Duel;

/// <summary>
/// Plays a duel: the rivals' scene, the player's, the result, and the rewards. Before the player's turn a tap skips
/// ahead, first to the rivals' scene, then to the player's. The skip button always leads to the result.
/// </summary>
public sealed class EtudeMainManager : Component
{
    static Tag Tag => AppSceneEtudeMain.TagName;

    /// <summary>The share of the music's volume that is left while a troupe plays its scene.</summary>
    const float QuietVolume = 0.3f;

    /// <summary>The seconds before the music sinks, and the seconds in which it sinks and rises.</summary>
    const float QuietDelay = 2.5f, SinkDuration = 1, RiseDuration = 0.5f;

    /// <summary>The seconds of the result that a tap can't skip.</summary>
    const float MinResultDuration = 3.3f;

    /// <summary>
    /// How much higher the arrow that asks for a tap is in wide windows, where the rivals stand at its usual place.
    /// </summary>
    const float TapArrowLift = 330;

    AppSceneEtudeMain m_scene = null!;
    EtudeMainReel m_etudeMainReel = null!;
    EtudeMain m_etudeMain = null!;
    EtudeBanners m_banners = null!;
    Routine? m_volumeChange;

    /// <summary>The music's volume, as a share of what the player has set.</summary>
    float m_volumeShare = 1;

    /// <summary>Whether a tap, or the button, leads ahead to the next scene.</summary>
    bool m_tapSkipFlag;

    /// <summary>Whether the player has pressed the button that skips to the result.</summary>
    bool m_buttonSkipFlag;

    /// <summary>Whether the player has tapped since the last wait began.</summary>
    bool m_isTapped;

    /// <summary>Whether it is the player's turn, during which taps only clap.</summary>
    bool m_isOurTurn;

    DigestData.Info Info => m_scene.Info;
    AppCueSheet? Music => m_scene.Music is { } music ? AppCueSheetManager.Instance?.getCueSheet(music.mCueSheet) : null;

    /// <summary>Sets the duel up, one step in each frame. Afterwards the first picture is visible.</summary>
    public IEnumerator OnInit(AppSceneEtudeMain scene, EtudeMainAll stage, EtudeMainReel reel)
    {
        (m_scene, m_etudeMainReel) = (scene, reel);
        m_etudeMain = AppUIManager.CreateInstance<EtudeMain>(EtudeMain.Path, App.UI.Main, Tag);
        m_etudeMain.OnInit(scene.Score, AppSceneEtudeMain.QuorelName, scene.RivalName,
            onRivalsStartled: () => Run(reel.Play040EnmReact(isSkipped: () => m_buttonSkipFlag)),
            onSkip: () => m_buttonSkipFlag = m_tapSkipFlag = true,
            onTap: HandleTap);
        reel.SetLinkBalloon(m_etudeMain.LinkBalloon);
        m_banners = new(scene, m_etudeMain);
        for (var steps = reel.OnInit(scene, stage, m_banners); steps.MoveNext();) yield return null;
        for (var steps = reel.Play000Wait(isSkipped: static () => false); steps.MoveNext();) yield return null;
        stage.HideFigures();
    }

    public void OnStart()
    {
        if (Music is { } music)
        {
            music.setFadeOutTime(fadeOutTime: 2);
            music.setLoopFlg(true);
            music.playBgm(m_scene.Music!.mCueName);
        }
        Run(PlayDuel());
    }

    void HandleTap()
    {
        m_isTapped = true;
        if (m_isOurTurn) DuelSound.Clap.Play(priority: -5);
        else m_tapSkipFlag = true;
    }

    IEnumerator PlayDuel()
    {
        if (LinkSkillCutIn.Create(Info, m_scene.OurCards, Tag) is { } linkSkillCutIn)
        {
            var linksRoutine = Run(linkSkillCutIn.Play());
            while (linksRoutine.IsPending && !m_tapSkipFlag) yield return null;
            linksRoutine.Stop();
            linkSkillCutIn.Object.Discard();
        }
        if (m_tapSkipFlag) m_etudeMain.On(); // shows the gauges at once
        else m_etudeMain.In();
        yield return PlayRivalStep(m_etudeMainReel.Play010AllIn);
        yield return PlayRivalStep(m_etudeMainReel.Play020EnmIn);
        // A tap until now has led here. Another tap leads to the player's turn.
        m_tapSkipFlag = m_buttonSkipFlag;
        yield return PlayTurn(() => m_tapSkipFlag, m_etudeMainReel.Play021EnmEtude,
            m_etudeMainReel.Play022EnmOut, m_etudeMain.SetGaugeEnemy);
        m_etudeMain.SetTapSkipGuage();

        m_isOurTurn = true;
        yield return PlayOwnStep(m_etudeMainReel.Play030MyIn);
        yield return PlayOwnStep(m_etudeMainReel.Play031MyWait);
        yield return PlayTurn(() => m_buttonSkipFlag, m_etudeMainReel.Play031MyEtude,
            m_etudeMainReel.Play032MyOut, m_etudeMain.SetGaugeMySelf);
        m_etudeMain.SkipButtonOff();
        m_etudeMain.SetSkipGuage();
        m_isOurTurn = false;
        Music?.stop(m_scene.Music!.mCueName);
        yield return resultOrder();
    }

    /// <summary>Plays a troupe's scene, then fills the gauge while the troupe leaves.</summary>
    IEnumerator PlayTurn(Func<bool> isSkipped, Func<Func<bool>, IEnumerator> playScene,
        Func<Func<bool>, IEnumerator> playExit, Func<IEnumerator> fillGauge)
    {
        if (!isSkipped())
        {
            changeVolume(delay: QuietDelay, seconds: SinkDuration, targetVolume: QuietVolume);
            yield return playScene(isSkipped);
        }
        changeVolume(delay: 0, seconds: RiseDuration, targetVolume: 1);
        if (isSkipped()) yield break;
        var gaugeRoutine = Run(fillGauge());
        yield return playExit(isSkipped);
        gaugeRoutine.Stop();
    }

    /// <summary>Plays a step of the rivals' part, unless the player has skipped it before.</summary>
    IEnumerator PlayRivalStep(Func<Func<bool>, IEnumerator> step)
    {
        if (!m_tapSkipFlag) yield return step(() => m_tapSkipFlag);
    }

    IEnumerator PlayOwnStep(Func<Func<bool>, IEnumerator> step)
    {
        if (!m_buttonSkipFlag) yield return step(() => m_buttonSkipFlag);
    }

    /// <summary>Changes the music's volume; takes the place of a change that still goes on.</summary>
    void changeVolume(float delay, float seconds, float targetVolume)
    {
        m_volumeChange?.Stop();
        m_volumeChange = Run(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(delay);
            float startVolume = m_volumeShare;
            for (float time = 0; time < seconds;)
            {
                time = Math.Min(time + AppTime.deltaTime, seconds);
                m_volumeShare = float.Lerp(startVolume, targetVolume, time / seconds);
                Music?.changeVolume(SysOption.GetOptionVolumeBgm() * m_volumeShare);
                yield return null;
            }
        }
    }

    IEnumerator resultOrder()
    {
        var resultRoutine = Run(m_etudeMainReel.Play050Result(isSkipped: static () => false));
        yield return Wait.Seconds(MinResultDuration);
        m_isTapped = false;
        while (resultRoutine.IsPending && !m_isTapped) yield return null;

        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        var answer = AppSceneEtudeMain.StartAnswer;
        var resultPaper = AppUIManager.CreateInstance<EtudeMainResult>(EtudeMainResult.Path, App.UI.Main, Tag);
        resultPaper.OnInit((Info.EventInfo.eventPointBefore, TotalPoints), (Info.Etude.remainingPoint, UnspentPoints),
            answer?.boost_event_point, greatVictoryFactor: answer?.over_act_coefficient, Info.EventInfo.unit_name_id);
        yield return CountPoints(resultPaper);
        yield return inEventPtRewardDialog(answer?.event_point_achievement);
        yield return UIDialogManager.ShowRewards(Notice.Di_Dialog_Reward_Title01.Text(),
            answer?.etude_first_clear?.item_event_info, App.UI.Front, Tag, inPresents: true);
        if (m_scene.Guest.guestType == Sys.DigestGuestType.Guest)
            yield return Friend.GuestFriendship.Offer(m_scene.Guest, Tag);
        yield return m_scene.HatGame.In(this, RemovePaper);
        bool areRivalsBehindTapArrow = !EtudeChanceManager.IsTipping && !WindowFit.IsUpright;
        yield return UIDialogManager.WaitForTap(App.UI.Front, Tag, areRivalsBehindTapArrow ? TapArrowLift : 0);
        nextScene();

        IEnumerator RemovePaper()
        {
            m_volumeChange?.Stop();
            m_banners.HideResultBanner();
            yield return resultPaper.Out();
            resultPaper.Object.Discard();
        }
    }

    /// <summary>All points that the player has earned in the event.</summary>
    public long TotalPoints => SysUser.GetEventPoint(Info.EventInfo.eventId);

    /// <summary>The points of the event that are left to spend.</summary>
    public long UnspentPoints => SysUser.GetRemainingEventPoint(Info.EventInfo.eventId);

    /// <summary>Whether the player has skipped the last count.</summary>
    public bool IsTapped => m_isTapped;

    /// <summary>Counts the points on the paper. A tap shows the end at once.</summary>
    public IEnumerator CountPoints(EtudeMainResult resultPaper)
    {
        m_isTapped = false;
        var countRoutine = resultPaper.Run(resultPaper.Show());
        while (countRoutine.IsPending && !m_isTapped) yield return null;
        countRoutine.Stop();
        resultPaper.Finish();
        yield return Wait.Seconds(1);
    }

    /// <summary>Shows the rewards that the event points have reached.</summary>
    public IEnumerator inEventPtRewardDialog(ItemEventInfoRootObject? rewards)
    {
        if (SysOption.GetOptionActivityNotice() == 0) yield break; // the player wants no such notices
        string title = Etm_Dialog_Title01.Text(SysString.GetEventPointName(Info.EventInfo.event_point_name_id));
        yield return SysDownload.DownloadGained(rewards?.item_event_info, Tag);
        foreach (var reward in (rewards?.item_event_info ?? []).OfType<ItemEventInfoObject>())
        {
            var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(title, outFinishDel: null, App.UI.Front, Tag);
            string pointName =
                SysString.GetEventPointName(Info.EventInfo.event_point_name_id, reward.min_event_point);
            dialog.In(Notice.Di_Dialog_EventText06.Text($"{reward.min_event_point:#,0}", " " + pointName), reward);
            yield return dialog;
            dialog.Object.Discard();
        }
    }

    /// <summary>Returns to the lesson that had opened the duel, or to the board with all plays.</summary>
    void nextScene()
    {
        AppUICollider.BlockTouches();
        int program = Info.BasicInfo.programId;
        if (ActingUtil.ContinueObject?.Program == program) ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game);
        else AppSceneActing.Open(program);
    }

    protected override void Paused(bool isInBackground)
    {
        if (m_etudeMain == null) return;
        m_etudeMain.IsInBackground = isInBackground;
        m_etudeMainReel.SetPaused(isInBackground);
    }
}
