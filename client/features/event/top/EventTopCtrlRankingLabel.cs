using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The player's place, as the server has just told it.</summary>
public sealed class EventTopCtrlRankingLabel : AutoHierarchy
{
    [Authored] Label m_labelNum = null!, m_labelTitle = null!;

    public void Init(bool open)
    {
        uint place = ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body?.self_ranking ?? 0;
        m_labelNum.Text = SysString.CreateSeparatedStringOrhyphen(place);
        m_labelTitle.Text = SysString.GetEvent(open ? Words.Ev_CurrentRanking : Words.Ev_FinalRanking) ?? "";
    }
}
