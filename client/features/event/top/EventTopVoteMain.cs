using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>A vote: one candidate at a time asks for cheers, and a button leads to all of them.</summary>
public sealed class EventTopVoteMain : EventTopMainBase
{
    [Authored] EventTopCtrlChara m_ctrlChr = null!;
    [Authored] CommonButton m_btnChange = null!, m_btnEvYell = null!;
    [Authored] Label m_labelYell = null!;

    List<int> m_charaIdList = [];
    int m_currentChrNum;

    protected override string?[] Title(bool open) => open ? [Text(Words.Ev_Title06), Text(Words.Ev_Title01_FlowText02), Text(Words.Ev_Title04_FlowText03), Text(Words.Ev_Title01_FlowText04)]
        : [Text(Words.Ev_Title06), Text(Words.Ev_Title03_FlowText02), Text(Words.Ev_Title03_FlowText03)];

    protected override void Init(bool open)
    {
        int id = m_mEvent.event_id;
        m_charaIdList = [.. SysMaster.GetEventVoteCharaList(id).Select(static row => row.card_id1)];
        // In the last days nobody asks a second time who has the player's cheers already.
        if (SysMaster.GetEventVoteSection(id) == Sys.VoteSection.BeforeEnd && m_charaIdList.Count > 1 && SysUser.GetEventVoteFavorite(id) is { } favourite) m_charaIdList.Remove(favourite.card_id1);
        m_currentChrNum = Random.Shared.Next(m_charaIdList.Count);
        m_ctrlChr.Init(m_charaIdList[m_currentChrNum], PlayVoice);
        m_btnChange.SetDelegate(_ => ChangeChr());
        m_btnEvYell.SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Mypage_EventVoteChrSelect, (AppSceneEventTop.EventIdKey, id)));
        m_labelYell.Text = Text(!open ? Words.Ev_Badge07 : SysUser.GetVoteEventPoint(id) < 1 ? Words.Ev_Badge06 : Words.Ev_Badge05);
    }

    void PlayVoice()
    {
        int card = m_charaIdList[m_currentChrNum];
        var section = SysMaster.GetEventVoteSection(m_mEvent.event_id);
        var sheet = SysSound.GetVoteEventTopVoice(section);
        var candidate = SysMaster.GetEventVoteCharaList(m_mEvent.event_id).Find(row => row.card_id1 == card);
        m_ctrlChr.PlayVoice(sheet.cueSheetName, sheet.cueSheetPath, card.ToString(), (section == Sys.VoteSection.End ? candidate?.thanks_serif : candidate?.cheer_serif) ?? "");
    }

    /// <summary>The next one steps forward and speaks.</summary>
    void ChangeChr()
    {
        m_btnChange.Disable();
        m_currentChrNum = (m_currentChrNum + 1) % m_charaIdList.Count;
        m_ctrlChr.StopVoice();
        m_ctrlChr.Out(() =>
        {
            m_ctrlChr.Show(m_charaIdList[m_currentChrNum]);
            m_ctrlChr.In(() =>
            {
                PlayVoice();
                m_btnChange.Enable();
            }, true);
        }, true);
    }
}
