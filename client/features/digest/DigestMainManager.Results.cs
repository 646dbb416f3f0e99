using System.Collections;
using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Quorel.Features.Event;
using Quorel.Features.Friend;
using Quorel.Features.Mission;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using EventText = Quorel.Text.FixedStringAppStringEvent.ID;
using Notice = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Features.Digest;

// What follows the show: its score, what it has brought, and the way out.
public sealed partial class DigestMainManager
{
    const float Short = 0.2f, Middle = 0.5f, Long = 1;
    const string Tag = AppSceneDigestMain.TagName;

    DigestData.Info Info => m_scene.Info;
    ShowResult Result => m_scene.Result;

    IEnumerator Results()
    {
        yield return Wait.Seconds(Long);
        yield return Board();
        if (Result.IsCleared)
        {
            yield return Wait.Seconds(Long);
            yield return Camp();
            yield return Paper();
        }
        else yield return Camp();
        if (Result.ItemOverFlag)
        {
            yield return Wait.Seconds(Middle);
            bool gone = false;
            UIDialogManager.CreateBelt(App.UI.Front, Tag).In(SysString.GetDialog(Notice.Di_Belt_Reword_Text001), _ => gone = true);
            while (!gone) yield return null;
        }
        if (Result.IsCleared) yield return EventRewards();
        yield return RewardDialogsOfFirstClear();
        yield return LevelCap();
        if (m_scene.GuestInfo.guestType == Sys.DigestGuestType.Guest)
        {
            yield return Wait.Seconds(Short);
            yield return GuestFriendship.Offer(m_scene.GuestInfo, Tag);
        }
        if (Info.Digest.Emergency != null)
        {
            yield return Wait.Seconds(Middle);
            var flyer = AppUIManager.CreateInstance(DigestMain.CutinPath, App.UI.Front, Tag).First<DigestMainEvCutin>()!;
            AppSceneDigestMain.Sound(SysSound.GetDigestSe(), "se_Digest11");
            yield return flyer.Show(Info.Digest.Emergency.Value);
        }
        yield return Wait.Seconds(Short);
        var screen = UIDialogManager.CreateTouchScreen(App.UI.Front, Tag);
        bool tapped = false;
        screen.SetDelegate(() => tapped = true);
        screen.In();
        while (!tapped) yield return null;
        screen.Object.Discard();
        Leave();
    }

    IEnumerator Board()
    {
        var board = m_view.Board;
        AppSceneDigestMain.Sound(SysSound.GetDigestSe(), "se_Digest07");
        board.Come();
        yield return Wait.Seconds(0.7f);
        m_view.RiseWith();
        yield return m_view.Skippable(board.Count());
        board.Finish();
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetDigestSe().cueSheetName)?.stop("se_Digest07");
        yield return m_view.BannerOf(Result.IsCleared).In(m_view, m_scene.CharaIds[0]);
    }

    /// <summary>Counts what the show has brought. A tap shows the end of whatever rolls.</summary>
    IEnumerator Paper()
    {
        m_view.Board.Go();
        var paper = AppUIManager.CreateInstance(DigestMain.ResultPath, App.UI.Main, Tag).First<DigestMainResultMain>()!;
        paper.Init(Result, Info, m_scene.GuestInfo, Info.BasicInfo.IsEvent, Tag);
        Run(m_view.Lift());
        yield return m_view.Skippable(paper.Show());
        paper.Finish();
    }

    IEnumerator Camp()
    {
        if (!Info.BasicInfo.IsEventCamp || Info.Digest.beforeCardObject is not { } before
            || SysUser.GetEventTrainingCardObject(Info.EventInfo.eventId) is not { } after
            || !DigestMainCampResult.HasRisen(before, after)) yield break;
        var camp = AppUIManager.CreateInstance(DigestMain.CampPath, App.UI.Main, Tag).First<DigestMainCampResult>()!;
        camp.Init(before, after);
        m_view.Board.Go();
        if (!Result.IsCleared) m_view.BannerOf(false).Go();
        Run(m_view.Lift());
        yield return m_view.Skippable(camp.Show());
        camp.Finish();
        yield return m_view.UntilTap();
        yield return camp.Out();
        yield return Wait.Seconds(Short);
    }

    /// <summary>What the points have brought.</summary>
    IEnumerator EventRewards()
    {
        var one = Info.EventInfo;
        if (!Info.BasicInfo.IsEvent || one.eventReward?.item_event_info is not { } rewards || SysOption.GetOptionActivityNotice() != 1) yield break;
        bool encore = Sys.IsRevivalEvent((int)Info.BasicInfo.eventType);
        string? title = encore ? SysString.GetEvent(EventText.Ev_Dialog_Title17) : Info.BasicInfo.IsEventCamp
            ? SysString.GetDialog(Notice.Di_Dialog_EventTitle05)
            : string.Format(SysString.GetDialog(Notice.Di_Dialog_EventTitle04) ?? "", SysString.GetEventPointName(one.event_point_name_id));
        foreach (var reward in rewards)
        {
            if (reward == null) continue;
            yield return Wait.Seconds(Short);
            bool read = false;
            var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(title, () => read = true, App.UI.Front, Tag);
            string points = $"{reward.min_event_point:#,0}", unit = SysString.GetEventUnitName(one.unit_name_id);
            bool card = reward.type == (int)Sys.ItemType.TrainingCardTicket;
            dialog.In(card && !encore ? one.eventId : null,
                string.Format(SysString.GetDialog(encore ? Notice.Di_Result_Revival_Text01 : card ? Notice.Di_Dialog_EventText03
                    : Notice.Di_Dialog_EventText06) ?? "", points, unit), reward);
            while (!read) yield return null;
            dialog.Object.Discard();
        }
    }

    IEnumerator RewardDialogsOfFirstClear()
    {
        if (!Result.IsCleared || Result.FirstFinds.Length == 0) yield break;
        yield return Wait.Seconds(Short);
        yield return UIDialogManager.ShowRewards(SysString.GetDialog(Notice.Di_Dialog_Reward_Title01), Result.FirstFinds, App.UI.Front, Tag);
    }

    /// <summary>A camp's shows have become harder, for whoever likes.</summary>
    IEnumerator LevelCap()
    {
        if (!Info.BasicInfo.IsEventCamp || Info.BasicInfo.addPerformanceLevel > 0
            || SysUser.GetEventObject(Info.EventInfo.eventId)?.add_performance_level_flag != 1) yield break;
        bool read = false;
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, SysString.GetDialog(Notice.Di_Dialog_Result_Title02),
            SysString.GetDialog(Notice.Di_Dialog_Result_Text06),
            _ => dialog.Out(_ => read = true), App.UI.Front, Tag);
        dialog.InOnce();
        while (!read) yield return null;
    }

    /// <summary>
    /// To the show that has just opened; to the same one while it can still be won; to the lesson that had opened it; or back to the board.
    /// </summary>
    void Leave()
    {
        AppUICollider.On();
        var (program, id) = (Info.BasicInfo.programId, Info.BasicInfo.id);
        if (Info.Digest.Emergency is { } extra) ActingUtil.Next_Acting_Digest_Top(extra.Program, extra.Id);
        else if (!Result.IsCleared && SysUser.GetProgramPerformanceObject(program, id) is { showing_flag: 1 }) ActingUtil.Next_Acting_Digest_Top(program, id);
        else if (Info.BasicInfo.IsEvent && ActingUtil.ContinueObject?.Program == program) ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game);
        else AppSceneActing.Open(program);
    }
}
