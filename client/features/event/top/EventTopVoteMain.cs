using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>A vote: one candidate at a time asks for cheers, and a button leads to all of them.</summary>
public sealed class EventTopVoteMain : EventTopMainBase
{
    [Authored] EventTopVoteCtrlChara m_ctrlChr = null!;
    [Authored] EventTopVoteCtrlChangeBtn m_ctrlChangeBtn = null!;

    protected override string?[] Title(bool open) =>
        open ? [Words.Ev_Title06.Text(), Words.Ev_Title01_FlowText02.Text(), Words.Ev_Title04_FlowText03.Text(), Words.Ev_Title01_FlowText04.Text()]
        : [Words.Ev_Title06.Text(), Words.Ev_Title03_FlowText02.Text(), Words.Ev_Title03_FlowText03.Text()];

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        List<int> cards = [.. SysMaster.GetEventVoteCharaList(row.event_id).Select(static place => place.card_id1)];
        // In the last days nobody asks a second time who has the player's cheers already.
        if (SysMaster.GetEventVoteSection(row.event_id) == Sys.VoteSection.BeforeEnd && cards.Count > 1
            && SysUser.GetEventVoteFavorite(row.event_id) is { } favourite) cards.Remove(favourite.card_id1);
        int first = Random.Shared.Next(cards.Count);
        m_ctrlChr.Init(row.event_id, cards[first]);
        m_ctrlChangeBtn.Init(first, cards, m_ctrlChr.ChangeChr);
    }
}
