/*
 * Shows the candidate's votes and small figure, and starts the steps of voting. Init fills what
 * stays the same, then DisplayUpdateAnime and DisplayUpdate draw what can change; both run again
 * after a ballot and when Tick finds that the vote has ended. After a ballot the figure changes as
 * the cut-in leaves, but the numbers wait until the result dialog is closed. Message has to be set
 * before Init, which uses it at once.
 */
using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Chara;

/// <summary>The part of the page with the candidate's name and votes. Here the player gives cheers.</summary>
public sealed partial class EventVoteChrMainProfile : EventVoteChrMainBase
{
    [Authored]
    Label m_fullName = null!, m_record = null!, m_ranking = null!, m_rankingTime = null!, m_nextTitleNum = null!;
    [Authored] Sprite m_plate = null!, m_gauge = null!;
    [Authored] CommonButton m_btnNextTitle = null!, m_btnEvSendYell = null!, m_btnEvConfirmMsg = null!;
    [Authored] SceneObject m_linkSdChr = null!;

    SdChr m_sdChr = null!;
    ItemEventInfoObject titlEventInfo = null!;
    DateTime m_endDate;
    /// <summary>
    /// Lets Tick handle the end just once. It is already true if the page opens after the vote, and
    /// Tick then has nothing to do.
    /// </summary>
    bool m_hasVoteEnded;

    /// <summary>The small figure on the page, whose mood depends on the vote.</summary>
    sealed class SdChr(SceneObject parent) : SdChrBase(parent)
    {
        public override void In()
        {
            // The names of act and face end in the status plus 1: VoteBefore, which is 0, gives
            // 01, and VoteEndNoVote, which is 3, gives 04. The order of EnumEventStatus therefore
            // has to match the animations.
            PlayAct(Data.EventAnimeNameAct);
            PlayFace(Data.EventAnimeNameFace);
            PlayAngle(AppSceneEventVoteChrMain.EventData.EventAnimeNameAngle);
            PlayShadow(AppSceneEventVoteChrMain.EventData.EventAnimeNameShadow);
        }
    }

    /// <summary>The picture with the favourite's thanks, shown after the vote.</summary>
    public EventVoteChrMainMsg Message { get; set; } = null!;

    public override void Init()
    {
        var candidate = AppSceneEventVoteChrMain.Instance!.SceneData.CheerPlaceObject!;
        titlEventInfo = new()
        {
            type = (int)Sys.ItemType.Title,
            option_id = candidate.title_id,
            num = 0
        };
        m_endDate = SysRequest.StringToDate(AppSceneEventVoteChrMain.Instance!.SceneData.EventObject!.event_ed_date!);
        m_hasVoteEnded = AppUser.Date >= m_endDate;
        m_fullName.Text = Words.CharaName;
        LessonMainDataAsset.TintPlate(m_plate, CharaId, Tag);
        m_sdChr = new(m_linkSdChr);
        m_sdChr.SetTexture(AppResourceManager.Load<Texture>(Path.PathSdTexture, Tag));
        // The megaphone is downloaded only when the vote is over, so the section is checked before
        // it is used. A candidate without the player's cheers goes without it.
        if (Data.VoteSection == Sys.VoteSection.End && Data.CheerPoint > 0)
            m_sdChr.SetBody(AppSceneEventVoteChrMain.PathData.Megaphone); // into the hand
        m_btnNextTitle.SetDelegate(_ => NextTitle());
        Message.Object.Active = false;
        // For other candidates the pictures of the thanks haven't been downloaded, so Init is
        // skipped and the button that would open them is hidden.
        if (Data.IsEventVoteFavorite) Message.Init();
        m_btnEvConfirmMsg.SetActive(Data.IsEventVoteFavorite);
        m_btnEvConfirmMsg.SetDelegate(_ => Message.Open());
        DisplayUpdateAnime();
        DisplayUpdate();
    }

    /// <summary>Updates the page when the vote ends, even while the player is choosing cheers.</summary>
    protected override void Tick(float step)
    {
        base.Tick(step);
        if (m_hasVoteEnded || AppUser.Date < m_endDate) return;
        // Set before the request goes out, or each frame until the answer would send another one.
        m_hasVoteEnded = true;
        if (m_dialogInputPt is { IsActive: true }) m_dialogInputPt.Out();
        // The ranking is final only now, and only now includes all of the player's cheers.
        SysRequestEventCheer.EventCheer(AppSceneEventVoteChrMain.Instance!.SceneData.EventId, SysRequest.OnSuccess(() =>
        {
            // The answer may come after the player has left the page.
            if (!this.IsLive()) return;
            AppSceneEventVoteChrMain.Instance!.WriteTexts();
            // Passing the same status looks idle, but once the section is End, ChangeEventStatus
            // replaces it with VoteEndVoted or VoteEndNoVote. HasJustVoted then turns false, so
            // the ranking is read from this new answer and not from the last ballot's. It has to
            // come before the two updates below.
            Data.ChangeEventStatus(Data.EventStatus);
            DisplayUpdateAnime();
            DisplayUpdate();
        }));
    }

    /// <summary>Plays the figure's mood. A candidate who has just got cheers also shows a heart.</summary>
    public void DisplayUpdateAnime()
    {
        if (Data.HasJustVoted) m_sdChr.SetEff01(AppSceneEventVoteChrMain.PathData.Heart);
        m_sdChr.In();
    }

    public override void DisplayUpdate()
    {
        bool hasVoteEnded = Data.VoteSection == Sys.VoteSection.End, hasCheered = Data.CheerPoint > 0;
        m_record.Text = hasCheered ? $"{Data.CheerPoint:#,0}" : "-";
        // A dash stands both for a ranking of 0, before the first count, and for a candidate to
        // whom the player has given nothing, even if a ranking is known.
        m_ranking.Text = hasCheered && Data.YellRanking > 0 ? $"{Data.YellRanking:#,0}" : "-";
        m_rankingTime.Text = !hasVoteEnded && Data.RankingDate is { } date ? SysString.FormatDayAndTime(date) : "";
        m_btnNextTitle.SetActive(!hasVoteEnded);
        m_btnEvSendYell.SetActive(!hasVoteEnded);
        // With a border of 2,000 and 500 cheers given, this reads 1,500 and the gauge below runs
        // to 0.25. With no title left to earn they are a dash and a full gauge.
        m_nextTitleNum.Text = Data.CheersMissingForTitle;
        Rolling.Of(m_gauge).RunTo(Data.ProgressToTitle);
        // Without cheers the button is grey, and tells where to get some.
        m_btnEvSendYell.SetGreyedOut(Data.HaveCheerPoint < 1);
        m_btnEvSendYell.SetDelegate(_ =>
        {
            // Asked again at the tap, so that cheers won or spent since the last update count.
            if (Data.HaveCheerPoint < 1) inInputPtUnowned();
            else inInputPt();
        });
        // The input panel exists only once the player has opened the dialog, and the static menu
        // may be gone, so both may be missing here.
        m_eventVoteInputPt?.DisplayUpdate();
        EventStaticMenu.Instance.LiveOrNull()?.VoteInfoPtUpdate();
    }

    void NextTitle()
    {
        // This is also true for a vote without a title border, so the dialog below gets a number
        // of missing cheers and not a dash.
        if (Data.TitleAlreadyGet)
        {
            Tell(UIDialog.Icon.Reward, Words.DialogNextRewardTitle, Words.DialogNextRewardAlreadyText, App.UI.Front);
            return;
        }
        var content = UIDialogManager.CreateContent<UIDialogEventPtRewardMain>(UIDialogEventPtRewardMain.Path, Tag);
        content.m_isUpcoming = true;
        content.Setup(Words.DialogNextRewardText(Data.CheersMissingForTitle), titlEventInfo, Tag);
        UIDialogManager.Open(UIDialog.Icon.Reward, Words.DialogNextRewardTitle,
            content, UIDialog.Button.L_Po, [new(SysString.OK)]);
    }

    static void Tell(UIDialog.Icon icon, string title, string text, App.UI layer, Action? onRead = null) =>
        UIDialogManager.Tell(icon, title, text, Tag, onRead, layer);
}
