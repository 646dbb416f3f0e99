using Quorel.Features.Vote.Select;

namespace Quorel.Features.Event.Top;

/// <summary>Lets a candidate speak. What somebody says changes in the last days, and after the end.</summary>
public sealed class EventTopVoteButtonCharaVoice : CommonButton
{
    EventTopCtrlChara m_speaker = null!;
    int m_eventId, m_charaId;

    public void Init(int event_id, EventTopCtrlChara speaker)
    {
        (m_eventId, m_speaker) = (event_id, speaker);
        SetDelegate(_ => PlayVoice());
    }

    /// <param name="card_id">The card by which the vote knows its candidate.</param>
    public void SetCharaId(int card_id) => m_charaId = card_id;

    public void PlayVoice()
    {
        var section = SysMaster.GetEventVoteSection(m_eventId);
        var sheet = SysSound.GetVoteEventTopVoice(section);
        int chara = SysMaster.GetEventVoteCharaList(m_eventId).Find(row => row.card_id1 == m_charaId)?.chara_id ?? 0;
        m_speaker.Say(sheet.cueSheetName, sheet.cueSheetPath, m_charaId.ToString(),
            EventVoteChrSelectAsset.Find(m_eventId, chara, section, AppSceneEventTop.TagName)?.text ?? "");
    }
}
