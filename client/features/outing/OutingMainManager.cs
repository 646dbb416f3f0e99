using System.Collections;
using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Quorel.Features.Digest;
using Quorel.Features.Event;
using Quorel.Features.Friend;
using Quorel.Features.Mission;
using EventText = Quorel.Text.FixedStringAppStringEvent.ID;
using Notice = Quorel.Text.FixedStringAppStringDialog.ID;
using Part = Quorel.Features.Outing.OutingMainTimeline.Part;

namespace Quorel.Features.Outing;

/// <summary>Leads through an outing: who helps whom, the scene at the spot with its five stamps, the way home, and what it has brought.</summary>
public sealed class OutingMainManager : Component
{
    const string Tag = AppSceneOutingMain.TagName;
    const float Short = 0.2f, Middle = 0.5f;

    public static readonly string[] Templates = [OutingCtrlStartMask.Path, OutingCtrlMain.Path, OutingCtrlBalloon.Path, OutingCtrlResultClear.PathClear, OutingCtrlResultClear.PathFailure, OutingCtrlCutIn.Path];

    AppSceneOutingMain m_scene = null!;
    OutingCtrlStartMask m_mask = null!;
    OutingCtrlMain m_view = null!;
    OutingCtrlBalloon m_talk = null!;
    OutingMainTimeline m_timeline = null!;
    OutingGauge m_gauge;
    bool m_tapped;

    DigestData.Info Info => m_scene.Info;
    ShowResult Result => m_scene.Result;

    public IEnumerator OnInit(AppSceneOutingMain scene, OutingCtrlStartMask mask)
    {
        (m_scene, m_mask) = (scene, mask);
        m_view = AppUIManager.CreateInstance(OutingCtrlMain.Path, App.UI.Main, Tag).First<OutingCtrlMain>()!;
        m_timeline = Object.Add<OutingMainTimeline>();
        m_view.OnInit(OutingMapUtil.NameOf(scene.EventData.OutingMapId, Info.Digest.spot_id), m_timeline.StopSpot, () => m_tapped = true);
        for (var steps = m_timeline.OnInit(scene, m_view.LinkSdBalloon); steps.MoveNext();) yield return null;
        m_gauge = OutingGauge.Of(Result.Before + Result.Score, Result.Need, m_timeline.SpotLength);
        m_talk = AppUIManager.CreateInstance(OutingCtrlBalloon.Path, App.UI.Main, Tag).First<OutingCtrlBalloon>()!;
        m_talk.ConversationDecision(scene);
    }

    public void OnStart() => Run(Outing());

    IEnumerator Outing()
    {
        if (LinkSkillCutIn.Create(Info, m_scene.CardIds, Tag) is { } links)
        {
            yield return links.Play();
            links.Object.Discard();
        }
        AppSceneOutingMain.PlayMusic();
        Run(m_mask.Leave());
        m_view.OnStart();
        var gauge = m_view.Run(m_view.GaugeStart(m_gauge));
        yield return m_timeline.PlaySpot();
        gauge.Stop();
        m_view.GaugeEnd(m_gauge);
        yield return Wait.Seconds(Middle);
        m_view.OnEnd();

        m_scene.SpotStage.Active = false;
        m_scene.ResultStage.Active = true;
        m_timeline.GoHome();
        yield return m_timeline.Play(Part.Appearance);
        var word = AppUIManager.CreateInstance(Result.IsCleared ? OutingCtrlResultClear.PathClear : OutingCtrlResultClear.PathFailure, App.UI.Main, Tag).First<OutingCtrlResultClear>()!;
        yield return word.In($"{m_view.SpotName}  {OutingMapUtil.LevelOf((Sys.OutingType)Info.Digest.type)}".TrimEnd());
        yield return m_timeline.Play(Result.IsCleared ? Part.Clear : Part.Failure);
        var waiting = Result.IsCleared ? Part.ClearWaitRoop : Part.FailureWaitRoop;
        m_timeline.PlayRoop(waiting);
        if (m_talk.IsConversation)
        {
            yield return Tap();
            m_timeline.Stop(waiting);
            word.Out();
            yield return m_timeline.Play(Part.Conversation);
            yield return m_talk.StartConversation(m_scene.ResultFigures, () => m_tapped);
            yield return Tap();
            m_talk.Object.Discard();
        }
        else yield return Wait.Seconds(1);
        AppSceneOutingMain.StopMusic();
        word.Out();
        yield return Results();
    }

    IEnumerator Results()
    {
        bool over = m_scene.EventData.IsEventEnd;
        if (Result.IsCleared || Info.EventInfo.eventPointGet > 0)
        {
            var paper = AppUIManager.CreateInstance(DigestMain.ResultPath, App.UI.Main, Tag).First<DigestMainResultMain>()!;
            paper.Init(Result, Info, m_scene.Guest, points: !over, Tag);
            m_tapped = false;
            var count = paper.Run(paper.Show());
            while (count.Waiting && !m_tapped) yield return null;
            count.Stop();
            paper.Finish();
            yield return Wait.Seconds(Middle);
        }
        if (Result.IsOver)
        {
            bool gone = false;
            UIDialogManager.CreateBelt(App.UI.Front, Tag).In(SysString.GetDialog(Notice.Di_Belt_Reword_Text001), _ => gone = true);
            while (!gone) yield return null;
        }
        yield return EventRewards();
        if (Info.Digest.isNewOutingSpot) yield return Tell(Notice.Di_Dialog_Act_Title01, string.Format(SysString.GetDialog(Notice.Di_Dialog_Act_Text01) ?? "", Info.Digest.spot_id + 1));
        if (Info.Digest.isNewOutingSpot && Info.Digest.spot_id == (int)Sys.OutingSpot.Third && SysMaster.GetProgramOutingObject(Info.BasicInfo.programId, Info.BasicInfo.id) is { add_outing_level: > 0 })
            yield return Tell(Notice.Di_Dialog_Act_Title02, SysString.GetDialog(Notice.Di_Dialog_Act_Text02) ?? "");
        yield return UIDialogManager.ShowRewards(SysString.GetDialog(Notice.Di_Dialog_Reward_Title01), Result.FirstFinds, App.UI.Front, Tag);
        if (m_scene.Guest.guestType == Sys.DigestGuestType.Guest) yield return GuestFriendship.Offer(m_scene.Guest, Tag);
        if (Info.Digest.Emergency != null)
        {
            var belt = AppUIManager.CreateInstance(OutingCtrlCutIn.Path, App.UI.Front, Tag).First<OutingCtrlCutIn>()!;
            yield return belt.In(m_scene.EventData.SeasonId);
            belt.Object.Discard();
        }
        yield return Wait.Seconds(Short);
        yield return Tap();
        Leave();
    }

    /// <summary>What the points of the spot have brought.</summary>
    IEnumerator EventRewards()
    {
        if (Info.EventInfo.eventReward?.item_event_info is not { } rewards || SysOption.GetOptionActivityNotice() != 1) yield break;
        yield return SysDownload.Gained(rewards, Tag);
        foreach (var reward in rewards)
        {
            if (reward == null) continue;
            bool read = false;
            var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(SysString.GetEvent(EventText.Ev_Dialog_Title17), () => read = true, App.UI.Front, Tag);
            dialog.In(string.Format(SysString.GetDialog(Notice.Di_Dialog_EventText06) ?? "", $"{reward.min_event_point:#,0}", SysString.GetEventUnitName(Info.EventInfo.unit_name_id)),
                Info.EventInfo.eventId, Info.Digest.spot_id, reward);
            while (!read) yield return null;
            dialog.Object.Discard();
        }
    }

    static IEnumerator Tell(Notice title, string text)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, SysString.GetDialog(title), text, _ => dialog.Out(), App.UI.Front, Tag);
        yield return dialog.InOnce();
    }

    static IEnumerator Tap()
    {
        var screen = UIDialogManager.CreateTouchScreen(App.UI.Front, Tag);
        bool tapped = false;
        screen.SetDelegate(() => tapped = true);
        screen.In();
        while (!tapped) yield return null;
        screen.Object.Discard();
    }

    /// <summary>To the extra outing; to the same one while it can still be won; to the lesson that had opened it; or to the map.</summary>
    void Leave()
    {
        AppUICollider.On();
        var (program, id, spot) = (Info.BasicInfo.programId, Info.BasicInfo.id, Info.Digest.spot_id);
        if (Info.Digest.Emergency is { } extra) AppSceneDigest.Open(extra.Program, extra.Id, extra.Spot);
        else if (!Result.IsCleared && SysUser.GetProgramOutingObject(program, id) is { showing_flag: 1 }) AppSceneDigest.Open(program, id, spot);
        else if (ActingUtil.ContinueObject?.Program == program) ActingUtil.RequestResume(AppSceneActing.Next_Lesson_Game);
        else AppSceneOutingMap.Open(Info.EventInfo.eventId, spot);
    }

    protected override void Paused(bool away) => AppSceneOutingMain.HoldMusic(away);
}
