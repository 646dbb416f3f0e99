using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Quorel.Features.Duel.Chance;
using Quorel.Features.Event;

namespace Quorel.Features.Duel;

/// <summary>
/// Leads through the duel: their scene, ours, the result, and what it has brought. Until it's our turn a tap hurries:
/// the first one to their scene, the next to ours. The button leads from everywhere to the result.
/// </summary>
public sealed class EtudeMainManager : Component
{
    static Tag Tag => AppSceneEtudeMain.TagName;

    /// <summary>
    /// While somebody plays a scene the music sinks, so that whatever goes wrong goes wrong in the quiet.
    /// </summary>
    const float Quiet = 0.3f, Listen = 2.5f, Sinks = 1, Rises = 0.5f;

    /// <summary>Seconds of the result that nobody can tap away.</summary>
    const float Joke = 3.3f;

    /// <summary>In wide windows the rivals stand where one taps to go on.</summary>
    const float OverRivals = 330;

    AppSceneEtudeMain m_scene = null!;
    EtudeMainReel m_etudeMainReel = null!;
    EtudeMain m_etudeMain = null!;
    EtudeBanners m_banners = null!;
    Routine? m_ramp;

    /// <summary>Of the music, as a part of what the player chose.</summary>
    float m_loudness = 1;

    /// <summary>
    /// Their part is hurried; everything is; the player has tapped since somebody began to wait for it.
    /// </summary>
    bool m_tapSkipFlag, m_buttonSkipFlag, m_tapped;

    /// <summary>Taps are only claps from the dark.</summary>
    bool m_ourTurn;

    DigestData.Info Info => m_scene.Info;
    AppCueSheet? Music => m_scene.Music is { } music ? AppCueSheetManager.Instance?.getCueSheet(music.mCueSheet) : null;

    /// <summary>Sets everything up, a step with each frame. At its end the first picture stands.</summary>
    public IEnumerator OnInit(AppSceneEtudeMain scene, EtudeMainAll stage, EtudeMainReel reel)
    {
        (m_scene, m_etudeMainReel) = (scene, reel);
        m_etudeMain = AppUIManager.CreateInstance<EtudeMain>(EtudeMain.Path, App.UI.Main, Tag);
        m_etudeMain.OnInit(scene.Score, AppSceneEtudeMain.QuorelName, scene.RivalName,
            () => Run(reel.Play040EnmReact(() => m_buttonSkipFlag)), () => m_buttonSkipFlag = m_tapSkipFlag = true,
            Tap);
        reel.SetLinkBalloon(m_etudeMain.LinkBalloon);
        m_banners = new(scene, m_etudeMain);
        for (var steps = reel.OnInit(scene, stage, m_banners); steps.MoveNext();) yield return null;
        for (var wait = reel.Play000Wait(static () => false); wait.MoveNext();) yield return null;
        stage.Clear();
    }

    public void OnStart()
    {
        if (Music is { } music)
        {
            music.setFadeOutTime(2);
            music.setLoopFlg(true);
            music.playBgm(m_scene.Music!.mCueName);
        }
        Run(Duel());
    }

    void Tap()
    {
        m_tapped = true;
        if (m_ourTurn) AppSceneEtudeMain.PlaySe(3, -5);
        else m_tapSkipFlag = true;
    }

    IEnumerator Duel()
    {
        if (LinkSkillCutIn.Create(Info, m_scene.OurCards, Tag) is { } links)
        {
            var reading = Run(links.Play());
            while (reading.Waiting && !m_tapSkipFlag) yield return null;
            reading.Stop();
            links.Object.Discard();
        }
        if (m_tapSkipFlag) m_etudeMain.On();
        else m_etudeMain.In();
        yield return Theirs(m_etudeMainReel.Play010AllIn);
        yield return Theirs(m_etudeMainReel.Play020EnmIn);
        m_tapSkipFlag = m_buttonSkipFlag;
        yield return Play(() => m_tapSkipFlag, m_etudeMainReel.Play021EnmEtude, m_etudeMainReel.Play022EnmOut,
            m_etudeMain.SetGaugeEnemy);
        m_etudeMain.SetTapSkipGuage();

        m_ourTurn = true;
        yield return Ours(m_etudeMainReel.Play030MyIn);
        yield return Ours(m_etudeMainReel.Play031MyWait);
        yield return Play(() => m_buttonSkipFlag, m_etudeMainReel.Play031MyEtude, m_etudeMainReel.Play032MyOut,
            m_etudeMain.SetGaugeMySelf);
        m_etudeMain.SkipButtonOff();
        m_etudeMain.SetSkipGuage();
        m_ourTurn = false;
        Music?.stop(m_scene.Music!.mCueName);
        yield return resultOrder();
    }

    /// <summary>Somebody's scene, in the quiet, and what the gauge says to it while they go.</summary>
    IEnumerator Play(Func<bool> isHurried, Func<Func<bool>, IEnumerator> scene, Func<Func<bool>, IEnumerator> leave,
        Func<IEnumerator> count)
    {
        if (!isHurried())
        {
            changeVolume(Listen, Sinks, Quiet);
            yield return scene(isHurried);
        }
        changeVolume(0, Rises, 1);
        if (isHurried()) yield break;
        var gauge = Run(count());
        yield return leave(isHurried);
        gauge.Stop();
    }

    /// <summary>What is hurried before it begins needn't be shown at all.</summary>
    IEnumerator Theirs(Func<Func<bool>, IEnumerator> step)
    {
        if (!m_tapSkipFlag) yield return step(() => m_tapSkipFlag);
    }

    IEnumerator Ours(Func<Func<bool>, IEnumerator> step)
    {
        if (!m_buttonSkipFlag) yield return step(() => m_buttonSkipFlag);
    }

    /// <summary>One change of the music's loudness takes the place of the last.</summary>
    void changeVolume(float wait, float seconds, float to)
    {
        m_ramp?.Stop();
        m_ramp = Run(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(wait);
            float from = m_loudness;
            for (float time = 0; time < seconds;)
            {
                time = Math.Min(time + AppTime.deltaTime, seconds);
                m_loudness = float.Lerp(from, to, time / seconds);
                Music?.changeVolume(SysOption.GetOptionVolumeBgm() * m_loudness);
                yield return null;
            }
        }
    }

    IEnumerator resultOrder()
    {
        var end = Run(m_etudeMainReel.Play050Result(static () => false));
        yield return Wait.Seconds(Joke);
        m_tapped = false;
        while (end.Waiting && !m_tapped) yield return null;

        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        var answer = AppSceneEtudeMain.Started;
        var paper = AppUIManager.CreateInstance<EtudeMainResult>(EtudeMainResult.Path, App.UI.Main, Tag);
        paper.OnInit((Info.EventInfo.eventPointBefore, Total), (Info.Etude.remainingPoint, Have),
            answer?.boost_event_point, answer?.over_act_coefficient, Info.EventInfo.unit_name_id);
        yield return Count(paper);
        yield return inEventPtRewardDialog(answer?.event_point_achievement);
        yield return UIDialogManager.ShowRewards(Notice.Di_Dialog_Reward_Title01.Text(),
            answer?.etude_first_clear?.item_event_info, App.UI.Front, Tag, inPresents: true);
        if (m_scene.Guest.guestType == Sys.DigestGuestType.Guest)
            yield return Friend.GuestFriendship.Offer(m_scene.Guest, Tag);
        yield return m_scene.Chance.In(this, Leave);
        yield return UIDialogManager.UntilTap(App.UI.Front, Tag,
            EtudeChanceManager.IsTipping || WindowFit.IsUpright ? 0 : OverRivals);
        nextScene();

        IEnumerator Leave()
        {
            m_ramp?.Stop();
            m_banners.HideResult();
            yield return paper.Out();
            paper.Object.Discard();
        }
    }

    /// <summary>All points of the event, and those that can still be spent.</summary>
    public long Total => SysUser.GetEventPoint(Info.EventInfo.eventId);
    public long Have => SysUser.GetRemainingEventPoint(Info.EventInfo.eventId);

    /// <summary>The player has hurried the last count.</summary>
    public bool IsTapped => m_tapped;

    /// <summary>A tap shows the end at once.</summary>
    public IEnumerator Count(EtudeMainResult paper)
    {
        m_tapped = false;
        var count = paper.Run(paper.Show());
        while (count.Waiting && !m_tapped) yield return null;
        count.Stop();
        paper.Finish();
        yield return Wait.Seconds(1);
    }

    /// <summary>What the points have brought.</summary>
    public IEnumerator inEventPtRewardDialog(ItemEventInfoRootObject? rewards)
    {
        if (SysOption.GetOptionActivityNotice() == 0) yield break;
        string title = Etm_Dialog_Title01.Text(SysString.GetEventPointName(Info.EventInfo.event_point_name_id));
        yield return SysDownload.Gained(rewards?.item_event_info, Tag);
        foreach (var reward in (rewards?.item_event_info ?? []).OfType<ItemEventInfoObject>())
        {
            var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(title, null, App.UI.Front, Tag);
            dialog.In(Notice.Di_Dialog_EventText06.Text($"{reward.min_event_point:#,0}",
                " " + SysString.GetEventPointName(Info.EventInfo.event_point_name_id, reward.min_event_point)), reward);
            yield return dialog;
            dialog.Object.Discard();
        }
    }

    /// <summary>To the lesson that has led here, or back to the board.</summary>
    void nextScene()
    {
        AppUICollider.On();
        int program = Info.BasicInfo.programId;
        if (ActingUtil.ContinueObject?.Program == program) ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game);
        else AppSceneActing.Open(program);
    }

    protected override void Paused(bool away)
    {
        if (m_etudeMain == null) return;
        m_etudeMain.IsAway = away;
        m_etudeMainReel.Hold(away);
    }
}
