/*
 * Shows how a candidate stands and leads the player through giving cheers. The path runs from the
 * cheer button to the amount dialog, the confirmation, the request, the cut-in and the result
 * dialog, and ends in DisplayUpdate, which writes the new numbers. Init has to come first, because
 * it sets the data and the small figure that the other steps use. Two fields link the steps:
 * m_cheerPoint carries the amount to the request, and m_isVoting holds back a second request while
 * one is under way.
 */
using System.Collections;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Lesson;
using Quorel.Features.Mission;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Vote;

/// <summary>Who the candidate is and how it stands. Here the player gives cheers.</summary>
public sealed class EventVoteChrMainProfile : CommonAnimatorObject
{
    const string Tag = AppSceneEventVoteChrMain.TagName;

    [Authored] Label m_fullName = null!, m_record = null!, m_ranking = null!, m_rankingTime = null!, m_nextTitleNum = null!;
    [Authored] Sprite m_plate = null!, m_gauge = null!;
    [Authored] CommonButton m_btnNextTitle = null!, m_btnEvSendYell = null!, m_btnEvConfirmMsg = null!;
    [Authored] SceneObject m_linkSdChr = null!;

    EventData m_data = null!;
    SdChrBase m_sdChr = null!;
    ItemEventInfoObject titlEventInfo = null!;
    /// <summary>
    /// The amount dialog, its content and the cut-in stay null until first needed and are then kept
    /// for the next vote, while the other dialogs are built anew at each opening.
    /// </summary>
    UIDialog? m_dialogInputPt;
    EventVoteInputPt? m_eventVoteInputPt;
    EventVoteCutin? m_eventVoteCutin;
    /// <summary>
    /// The amount last reported by the input content, with null counted as 0. The confirmation
    /// shows it and the request sends it.
    /// </summary>
    uint m_cheerPoint;
    bool m_isVoting;

    public void Init(EventData data, EventVoteChrMainMsg message)
    {
        m_data = data;
        titlEventInfo = new() { type = (int)Sys.ItemType.Title, option_id = data.Candidate.title_id, num = 0 };
        m_fullName.Text = data.CharaName;
        if (LessonMainDataAsset.PlateOf(data.Candidate.chara_id, Tag) is { } colour) m_plate.Tint = colour;
        m_sdChr = new(m_linkSdChr, data.PathSdTexture, Tag);
        m_btnNextTitle.SetDelegate(_ => NextTitle());
        m_btnEvConfirmMsg.Object.Active = data.IsEventVoteFavorite;
        m_btnEvConfirmMsg.SetDelegate(_ => message.In(null, true));
        DisplayUpdateAnime();
        DisplayUpdate();
    }

    /// <summary>
    /// Reads the pose afresh at each call, so a change to the data has to come before it, as in the
    /// cut-in's callback.
    /// </summary>
    public void DisplayUpdateAnime() => m_sdChr.Play(m_data.Pose.Act, m_data.Pose.Face);

    public void DisplayUpdate()
    {
        bool over = m_data.VoteSection == Sys.VoteSection.End, given = m_data.CheerPoint > 0;
        // Without cheers both record and rank show a dash, even if the data holds a rank. The
        // format groups the digits, so 12345 reads 12,345 where the culture uses commas.
        m_record.Text = given ? $"{m_data.CheerPoint:#,0}" : "-";
        m_ranking.Text = given && m_data.YellRanking > 0 ? $"{m_data.YellRanking:#,0}" : "-";
        // The time of the ranking disappears when the vote is over, and is also left empty when
        // the data has no date.
        m_rankingTime.Text = !over && m_data.RankingDate is { } date
            ? $"{EventVoteChrSelectData.Day(date)}, {EventVoteChrSelectData.Hour(date)}" : "";
        m_btnNextTitle.Object.Active = m_btnEvSendYell.Object.Active = !over;
        m_nextTitleNum.Text = m_data.UpToTitleEarn;
        // The gauge shows the share of the border that has been reached: 30 cheers of 120 fill
        // 0.25 of it, and 150 of 120 are held at 1. Where the border is missing or not above 0
        // there is nothing to divide by, and the gauge is shown full.
        m_gauge.Filled = m_data.Event.title_border_point is > 0 and var border ? Math.Clamp((float)m_data.CheerPoint / border, 0, 1) : 1;
        // Without cheers the button is grey, and tells where to get some.
        m_btnEvSendYell.SetGreyedOut(m_data.HaveCheerPoint < 1);
        m_btnEvSendYell.SetDelegate(_ =>
        {
            if (m_data.HaveCheerPoint < 1) Tell(Words.Ev_Dialog_Title10, Words.Ev_Dialog_Text09);
            else inInputPt();
        });
        // The content of the amount dialog outlives a vote, so once it exists it has to learn the
        // new numbers too.
        m_eventVoteInputPt?.DisplayUpdate();
        EventStaticMenu.Instance.Live()?.VoteInfoPtUpdate();
    }

    void NextTitle()
    {
        // Once the title is earned there is no distance left to show, so a plain message replaces
        // the reward dialog.
        if (m_data.TitleAlreadyGet)
        {
            Tell(Words.Ev_Dialog_Title09, Words.Ev_Dialog_Text13);
            return;
        }
        // The variable is declared before Create because the button's lambda refers to it. The
        // lambda runs at a tap, when the dialog has long been assigned.
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Small, UIDialog.Icon.Reward, EventVoteChrMain.Text(Words.Ev_Dialog_Title09),
            UIDialogEventPtRewardMain.Path, UIDialog.Button.L_Po,
            SysString.OK, _ => dialog.Out(), App.UI.Front, Tag);
        dialog.ui!.First<UIDialogEventPtRewardMain>()!.Setup(EventVoteChrMain.Text(Words.Ev_Dialog_Text08, m_data.UpToTitleEarn), titlEventInfo, Tag);
        dialog.InOnce();
    }

    static void Tell(Words title, Words text)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, EventVoteChrMain.Text(title), EventVoteChrMain.Text(text), _ =>
            dialog.Out(), App.UI.Front, Tag);
        dialog.InOnce();
    }

    void inInputPt()
    {
        if (m_dialogInputPt == null)
        {
            m_dialogInputPt = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.None, EventVoteChrMain.Text(Words.Ev_SendYell),
                EventVoteInputPt.Path, UIDialog.Button.L_Ne_Po,
                SysString.Cancel, _ => m_dialogInputPt!.Out(), EventVoteChrMain.Text(Words.Ev_SendYell), _ => inConfirmDialog(), App.UI.Front, Tag);
            m_eventVoteInputPt = m_dialogInputPt.ui!.First<EventVoteInputPt>()!;
            // The content reports the amount through the callback and is handed EnableRight, so it
            // can control the button that leads to the confirmation.
            m_eventVoteInputPt.Init(m_data, m_dialogInputPt.button.EnableRight, amount => m_cheerPoint = amount ?? 0);
        }
        m_dialogInputPt.In();
    }

    void inConfirmDialog()
    {
        UIDialog dialog = null!;
        // No closes this dialog alone and leaves the amount dialog open beneath it. Yes sends the
        // request at once, but the dialogs wait for the answer: then the confirmation goes, after
        // it the amount dialog, and last the follow-up runs.
        dialog = UIDialogManager.CreateSimple_Ne_Po(UIDialog.Icon.Caution, EventVoteChrMain.Text(Words.Ev_Dialog_Title11),
            EventVoteChrMain.Text(Words.Ev_Dialog_Text10, $"{m_cheerPoint:#,0}", m_data.CharaName),
            SysString.No, _ => dialog.Out(), SysString.Yes, _ => api(then => dialog.Out(_ => m_dialogInputPt!.Out(_ => then()))), App.UI.Fore, Tag);
        dialog.InOnce();
    }

    /// <summary>Gives the cheers once, however often the button is tapped.</summary>
    /// <param name="close">Takes the dialogs away and goes on.</param>
    void api(Action<Action> close)
    {
        // The confirmation stays on screen until the answer comes, so Yes can be tapped again
        // meanwhile. Such a tap ends here.
        if (m_isVoting) return;
        m_isVoting = true;
        SysRequestCheer.Vote(m_data.Event.event_id, m_data.Candidate.chara_id, m_cheerPoint, status =>
        {
            // Cleared for any status, so that the player can vote again after an error as well as
            // after a success.
            m_isVoting = false;
            // The status picks what follows once the dialogs are gone: the cut-in, the message
            // about too few cheers, or the network error for all other codes.
            close(status switch
            {
                enStatusCode.OK => () => Run(cutin()),
                enStatusCode.NotEnoughCheerPoint => inDialogError,
                _ => () => DialogNetworkError.OpenTop(status),
            });
        });
    }

    /// <summary>The server knows of fewer cheers: everything is loaded again.</summary>
    static void inDialogError()
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Caution, SysString.GetCommon(Common.Error),
            SysString.GetD_Error(FixedStringAppStringD_Error.ID.Error_071),
            _ => dialog.Out(_ => AppSceneManager.JumpTop()), App.UI.Fore, Tag);
        dialog.InOnce();
    }

    /// <summary>Inside the ballot box. Without its pictures only the result comes.</summary>
    IEnumerator cutin()
    {
        AppUICollider.On();
        bool ready = false;
        // Both callbacks end the wait, so the cut-in is shown whichever of them is called.
        SysDownload.Then(this, Tag, m_data.Sounds, () => ready = true, () => ready = true);
        while (!ready) yield return null;
        m_eventVoteCutin ??= AppUIManager.CreateInstance(EventVoteCutin.Path, App.UI.Front, Tag).First<EventVoteCutin>()!;
        // The sheet has to be there before Show, which starts the sounds at once. inYellPtResult
        // takes it away again when the cut-in has finished.
        m_data.AddCueSheet();
        AppUICollider.Off();
        // The first callback runs when the cut-in begins to leave, so the figure on the page
        // already has its new pose when it comes into view. The second runs when the cut-in is
        // gone.
        m_eventVoteCutin.Show(m_data, () =>
        {
            m_data.ChangeEventStatus(EventData.EnumEventStatus.VoteAfter);
            DisplayUpdateAnime();
        }, inYellPtResult);
    }

    void inYellPtResult()
    {
        m_data.RemoveCueSheet();
        UIDialog dialog = null!;
        // The page keeps its old numbers while this dialog is open; DisplayUpdate runs when it has
        // closed.
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Info, EventVoteChrMain.Text(Words.Ev_Dialog_Title12),
            EventVoteYellPtResult.Path, UIDialog.Button.L_Mi,
            SysString.Close, _ => dialog.Out(_ => DisplayUpdate()), App.UI.Front, Tag);
        dialog.ui!.First<EventVoteYellPtResult>()!.Init(m_data);
        dialog.InOnce();
    }
}

/// <summary>What was given, and what is left.</summary>
public sealed class EventVoteYellPtResult : Component
{
    public const string Path = "Prefab/UI/Event/DialogContM_YellPtResult";

    [Authored] Label m_labelText = null!, m_labelHaveNum = null!, m_labelTotalNum = null!;

    /// <summary>
    /// Both numbers are read from the data as it stands now: what the player still has, and the
    /// total for this candidate, not the amount just given.
    /// </summary>
    public void Init(EventData data)
    {
        m_labelText.Text = EventVoteChrMain.Text(Words.Ev_Dialog_Text11, data.CharaName);
        (m_labelHaveNum.Text, m_labelTotalNum.Text) = ($"{data.HaveCheerPoint:#,0}", $"{data.CheerPoint:#,0}");
    }
}
