using Quorel.Features.Vote.Select;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>A vote: one candidate at a time asks for cheers, and a button leads to all of them.</summary>
public sealed class EventTopVoteMain : EventTopMainBase
{
    [Authored] EventTopCtrlChara m_ctrlChr = null!;
    [Authored] EventTopVoteButtonChange m_btnChange = null!;
    [Authored] EventTopVoteCtrlYell m_btnEvYell = null!;

    protected override string?[] Title(bool open) =>
        open ? [Text(Words.Ev_Title06), Text(Words.Ev_Title01_FlowText02), Text(Words.Ev_Title04_FlowText03), Text(Words.Ev_Title01_FlowText04)]
        : [Text(Words.Ev_Title06), Text(Words.Ev_Title03_FlowText02), Text(Words.Ev_Title03_FlowText03)];

    protected override void Init(bool open)
    {
        int id = m_mEvent.event_id;
        List<int> cards = [.. SysMaster.GetEventVoteCharaList(id).Select(static row => row.card_id1)];
        // In the last days nobody asks a second time who has the player's cheers already.
        if (SysMaster.GetEventVoteSection(id) == Sys.VoteSection.BeforeEnd && cards.Count > 1
            && SysUser.GetEventVoteFavorite(id) is { } favourite) cards.Remove(favourite.card_id1);
        m_btnChange.Init(Random.Shared.Next(cards.Count), cards, ChangeChr);
        m_ctrlChr.Init(m_btnChange.Current, PlayVoice);
        m_btnEvYell.Init(id, open);
    }

    /// <summary>What somebody says changes in the last days, and after the end.</summary>
    void PlayVoice()
    {
        int event_id = m_mEvent.event_id, card = m_btnChange.Current;
        var section = SysMaster.GetEventVoteSection(event_id);
        var sheet = SysSound.GetVoteEventTopVoice(section);
        int chara = SysMaster.GetEventVoteCharaList(event_id).Find(row => row.card_id1 == card)?.chara_id ?? 0;
        m_ctrlChr.PlayVoice(sheet.cueSheetName, sheet.cueSheetPath, card.ToString(),
            EventVoteChrSelectAsset.Find(event_id, chara, section, AppSceneEventTop.TagName)?.text ?? "");
    }

    /// <summary>The next one steps forward and speaks.</summary>
    void ChangeChr(int card, Action stands)
    {
        m_ctrlChr.StopVoice();
        m_ctrlChr.Out(() =>
        {
            m_ctrlChr.Show(card);
            m_ctrlChr.In(() =>
            {
                PlayVoice();
                stands();
            }, true);
        }, true);
    }
}
