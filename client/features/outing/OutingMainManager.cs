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

    AppSceneOutingMain m_scene = null!;
    OutingCtrlManager m_outingCtrlManager = null!;
    OutingMainTimeline m_outingMainTimeline = null!;
    OutingGauge m_gauge;

    DigestData.Info Info => m_scene.Info;
    ShowResult Result => m_scene.Result;

    public IEnumerator OnInit(AppSceneOutingMain scene, OutingCtrlManager controls)
    {
        (m_scene, m_outingCtrlManager) = (scene, controls);
        controls.Create();
        yield return null;
        m_outingMainTimeline = Object.Add<OutingMainTimeline>();
        string spot = OutingMapUtil.NameOf(scene.EventData.OutingMapId, Info.Digest.spot_id), level = OutingMapUtil.LevelOf((Sys.OutingType)Info.Digest.type);
        controls.CtrlMain.OnInit(spot, controls.TapArea, m_outingMainTimeline.StopSpot);
        for (var steps = m_outingMainTimeline.OnInit(scene, controls.CtrlMain.LinkSdBalloon); steps.MoveNext();) yield return null;
        m_gauge = OutingGauge.Of(Result.Before + Result.Score, Result.Need, m_outingMainTimeline.SpotLength);
        controls.LinkSkill.OnInit(Info, scene.CardIds);
        controls.ResultClear.SetResult($"{spot}  {level}".TrimEnd());
        controls.ResultFilure.SetResult($"{spot}  {level}".TrimEnd());
        if (scene.EventData.IsEventEnd) controls.ResultEvEnd.Init(Result, Info.CurrentCoin);
        else controls.Result.Init(Result, Info, scene.Guest);
        if (Result.IsCleared) controls.Balloon.ConversationDecision(scene);
    }

    public void OnStart() => Run(Outing());

    IEnumerator Outing()
    {
        var (controls, timeline) = (m_outingCtrlManager, m_outingMainTimeline);
        yield return controls.LinkSkill.OnStart();
        yield return controls.StartMask.ShowLogo();
        AppSceneOutingMain.PlayMusic();
        Run(controls.StartMask.Leave());
        controls.CtrlMain.OnStart(m_gauge, timeline.SpotLength / (float)OutingMainTimeline.Rate, () => timeline.SpotTime);
        yield return timeline.PlaySpot();
        controls.CtrlMain.OnEnd(m_gauge);
        yield return Wait.Seconds(Middle);

        controls.CtrlMain.Leave();
        m_scene.SpotStage.Active = false;
        m_scene.ResultStage.Active = true;
        timeline.GoHome();
        yield return timeline.Play(Part.Appearance);
        var word = Result.IsCleared ? controls.ResultClear : controls.ResultFilure;
        yield return word.In();
        yield return timeline.Play(Result.IsCleared ? Part.Clear : Part.Failure);
        var waiting = Result.IsCleared ? Part.ClearWaitRoop : Part.FailureWaitRoop;
        timeline.PlayRoop(waiting);
        if (controls.Balloon.IsConversation)
        {
            yield return Tap();
            timeline.Stop(waiting);
            word.Out();
            yield return timeline.Play(Part.Conversation);
            yield return controls.Balloon.StartConversation(m_scene.ResultFigures, controls.TapArea);
            yield return Tap();
            controls.Balloon.Object.Active = false;
        }
        else yield return Wait.Seconds(1);
        AppSceneOutingMain.StopMusic();
        word.Out();
        yield return Results();
    }

    IEnumerator Results()
    {
        if (Result.IsCleared || Info.EventInfo.eventPointGet > 0)
        {
            OutingCtrlBase paper = m_scene.EventData.IsEventEnd ? m_outingCtrlManager.ResultEvEnd : m_outingCtrlManager.Result;
            yield return paper.In(m_outingCtrlManager.TapArea);
            yield return Wait.Seconds(Middle);
        }
        if (Result.IsOver)
        {
            bool gone = false;
            UIDialogManager.CreateBelt(App.UI.Front, Tag).In(SysString.GetDialog(Notice.Di_Belt_Reword_Text001), _ => gone = true);
            while (!gone) yield return null;
        }
        yield return EventRewards();
        if (Info.Digest.isNewOutingSpot) yield return Tell(Notice.Di_Dialog_Act_Title01,
            string.Format(SysString.GetDialog(Notice.Di_Dialog_Act_Text01) ?? "", Info.Digest.spot_id + 1));
        if (Info.Digest.isNewOutingSpot && Info.Digest.spot_id == (int)Sys.OutingSpot.Third
            && SysMaster.GetProgramOutingObject(Info.BasicInfo.programId, Info.BasicInfo.id) is { add_outing_level: > 0 })
            yield return Tell(Notice.Di_Dialog_Act_Title02, SysString.GetDialog(Notice.Di_Dialog_Act_Text02) ?? "");
        yield return UIDialogManager.ShowRewards(SysString.GetDialog(Notice.Di_Dialog_Reward_Title01), Result.FirstFinds, App.UI.Front, Tag);
        if (m_scene.Guest.guestType == Sys.DigestGuestType.Guest) yield return GuestFriendship.Offer(m_scene.Guest, Tag);
        if (Info.Digest.Emergency != null) yield return m_outingCtrlManager.CutIn.In(m_scene.EventData.SeasonId);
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
            dialog.In(string.Format(SysString.GetDialog(Notice.Di_Dialog_EventText06) ?? "", $"{reward.min_event_point:#,0}",
                SysString.GetEventUnitName(Info.EventInfo.unit_name_id)),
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
        else if (ActingUtil.ContinueObject?.Program == program) ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game);
        else AppSceneOutingMap.Open(Info.EventInfo.eventId, spot);
    }

    protected override void Paused(bool away) => AppSceneOutingMain.HoldMusic(away);
}
