using Quorel.Features.Vote.Select;

namespace Quorel.Features.Event.Top;

/// <summary>The column of a vote's page. Also leads to the candidates, even after the end.</summary>
public sealed class EventTopVoteCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopVoteCtrlYell m_btnEvYell = null!;

    public override void Show(bool isOpen)
    {
        base.Show(isOpen);
        m_btnEvYell.Init(m_mEvent.event_id, isOpen);
    }
}

/// <summary>The page of a vote: one candidate at a time asks for cheers, and a button leads to all of them.</summary>
public sealed class EventTopVoteMain : EventTopMainBase
{
    [Authored] EventTopVoteCtrlChara m_ctrlChr = null!;
    [Authored] EventTopVoteCtrlChangeBtn m_ctrlChangeBtn = null!;

    protected override string?[] GetTitle(bool isOpen) =>
        isOpen
            ? [Ev_Title06.Text(), Ev_Title01_FlowText02.Text(PointTitle),
                Ev_Title04_FlowText03.Text(), Ev_Title01_FlowText04.Text()]
            : [Ev_Title06.Text(), Ev_Title03_FlowText02.Text(), Ev_Title03_FlowText03.Text()];

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        List<int> cards = [.. SysMaster.GetEventVoteCharaList(row.event_id).Select(static place => place.card_id1)];
        // In the last days the player's favourite candidate, who has cheers already, doesn't ask for more.
        if (SysMaster.GetEventVoteSection(row.event_id) == Sys.VoteSection.BeforeEnd && cards.Count > 1
            && SysUser.GetEventVoteFavorite(row.event_id) is { } favourite) cards.Remove(favourite.card_id1);
        int firstIndex = Random.Shared.Next(cards.Count);
        m_ctrlChr.Init(row.event_id, cards[firstIndex]);
        m_ctrlChangeBtn.Init(firstIndex, cards, m_ctrlChr.ChangeChr);
    }
}

/// <summary>The button for the next candidate, disabled until that candidate has come in.</summary>
public sealed class EventTopVoteCtrlChangeBtn : AutoHierarchy
{
    [Authored] EventTopVoteButtonChange m_btnChange = null!;

    /// <param name="changeCandidate">Shows another candidate, and runs its second argument when that candidate has come
    /// in.</param>
    public void Init(int firstIndex, List<int> cards, Action<int, Action> changeCandidate) =>
        m_btnChange.Init(firstIndex, cards, card =>
    {
        m_btnChange.Disable();
        changeCandidate(card, m_btnChange.Enable);
    });
}

/// <summary>The candidate who asks for cheers.</summary>
public sealed class EventTopVoteCtrlChara : EventTopCtrlChara
{
    [Authored] EventTopVoteButtonCharaVoice m_btnVoice = null!;

    public void Init(int event_id, int card_id)
    {
        m_btnVoice.Init(event_id, this);
        ShowCharacter(card_id);
        m_btnVoice.SetCharaId(card_id);
    }

    /// <summary>Replaces the candidate by the next one, who speaks after coming in.</summary>
    public void ChangeChr(int card_id, Action onEntered)
    {
        StopVoice();
        Out(() =>
        {
            ShowCharacter(card_id);
            m_btnVoice.SetCharaId(card_id);
            In(() =>
            {
                m_btnVoice.PlayVoice();
                onEntered();
            }, thenAllowsTouches: true);
        }, thenAllowsTouches: true);
    }
}

/// <summary>The button that leads to the candidates, and after the vote to the result.</summary>
public sealed class EventTopVoteCtrlYell : AutoHierarchy
{
    [Authored] EventTopVoteLabelYell m_label = null!;
    [Authored] EventTopVoteButtonYell m_btn = null!;
    [Authored] Sprite m_base = null!;

    public void Init(int event_id, bool isOpen)
    {
        m_label.Init(event_id, isOpen);
        m_btn.Init(event_id);
        // The button is lit as long as the player has cheers to give.
        m_base.Name = isOpen && SysUser.GetVoteEventPoint(event_id) > 0 ? SpriteNames.LitRow : "Panel";
        m_btn.SetLabel(SysString.GetEvent(isOpen ? Ev_SendYell : Ev_Dialog_Title13) ?? "");
    }
}

/// <summary>A button that calls the next candidate of a vote, and after the last one the first again.</summary>
public sealed class EventTopVoteButtonChange : CommonButton
{
    List<int> m_charaIdList = [];
    int m_currentChrNum;

    /// <param name="changeCandidate">Called with the card of the next candidate.</param>
    public void Init(int firstIndex, List<int> cards, Action<int> changeCandidate)
    {
        m_currentChrNum = firstIndex;
        m_charaIdList = cards;
        SetDelegate(_ =>
        {
            m_currentChrNum = (m_currentChrNum + 1) % m_charaIdList.Count;
            changeCandidate(m_charaIdList[m_currentChrNum]);
        });
    }
}

/// <summary>
/// A button that lets a candidate speak. The words change in the last days of the vote, and after its end.
/// </summary>
public sealed class EventTopVoteButtonCharaVoice : CommonButton
{
    EventTopCtrlChara m_speaker = null!;
    int m_eventId, m_charaId;

    public void Init(int event_id, EventTopCtrlChara speaker)
    {
        m_eventId = event_id;
        m_speaker = speaker;
        SetDelegate(_ => PlayVoice());
    }

    /// <param name="card_id">The card by which the vote knows its candidate.</param>
    public void SetCharaId(int card_id) => CandidateCardId = card_id;
    int CandidateCardId { get => m_charaId; set => m_charaId = value; }

    public void PlayVoice()
    {
        var votePhase = SysMaster.GetEventVoteSection(m_eventId);
        var cueSheet = SysSound.GetVoteEventTopVoice(votePhase);
        int charaId = SysMaster.GetEventVoteCharaList(m_eventId)
            .Find(row => row.card_id1 == CandidateCardId)?.chara_id ?? 0;
        m_speaker.Say(cueSheet.cueSheetName, cueSheet.cueSheetPath, CandidateCardId.ToString(),
            EventVoteChrSelectAsset.Find(m_eventId, charaId, votePhase, AppSceneEventTop.TagName)?.text ?? "");
    }
}

public sealed class EventTopVoteButtonYell() : EventTopButtonWay(ScreenType.Mypage_EventVoteChrSelect);

/// <summary>A label that says whether the player has cheers to give.</summary>
public sealed class EventTopVoteLabelYell : CommonLabelObject
{
    public void Init(int event_id, bool isOpen)
    {
        bool hasCheers = SysUser.GetVoteEventPoint(event_id) >= 1;
        var cheersText = hasCheers ? Ev_Badge05 : Ev_Badge06;
        SetLabel((isOpen ? cheersText : Ev_Badge07).Text());
    }
}
