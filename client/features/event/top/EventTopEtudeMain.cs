using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Duels bring claps, and a machine takes them for capsules, also after the last duel.</summary>
public sealed class EventTopEtudeMain : EventTopMainBase
{
    const int MaxGachaCount = 999;
    static readonly Sys.PebbponBox[] s_boxes = [Sys.PebbponBox.Red, Sys.PebbponBox.Blue, Sys.PebbponBox.Yellow];

    [Authored] CommonButton m_btnGacha = null!;
    [Authored] Label m_labelRemaining = null!, m_labelGacha = null!;

    protected override string?[] Title(bool open) => open
        ? [Text(Words.Ev_Title01), Text(Words.Ev_Title01_FlowText01, ProgramName), Text(Words.Ev_Title06_FlowText01), Text(Words.Ev_Title06_FlowText02)]
        : [Text(Words.Ev_Title01), Text(Words.Ev_Title03_FlowText01, ProgramName), Text(Words.Ev_Title03_FlowText02), Text(Words.Ev_Title07_FlowText01)];

    protected override void Init(bool open)
    {
        int id = m_mEvent.event_id;
        m_labelRemaining.Text = SysString.CreateSeparatedStringOrhyphen(SysUser.GetRemainingEventPoint(id));
        m_labelGacha.Text = Affordable(id);
        m_btnGacha.SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Mypage_EventGacha, (AppSceneEventTop.EventIdKey, id)));
    }

    /// <summary>How many capsules the claps are enough for, in the slot that was used last; or that it's empty.</summary>
    static string Affordable(int id)
    {
        var box = (Sys.PebbponBox)AppSaveDataManager.GetInt(SysString.PEBBPON_BOX_KEY, (int)Sys.PebbponBox.Red);
        int left = SysUser.GetPlayGachaCount(id, box);
        if (left < 1) return Text(s_boxes.All(one => SysUser.GetPlayGachaCount(id, one) < 1) ? Words.Ev_Text07
            : box switch { Sys.PebbponBox.Blue => Words.Ev_Text05, Sys.PebbponBox.Yellow => Words.Ev_Text06, _ => Words.Ev_Text04 }) ?? "";
        if (SysMaster.GetEventPebbponObject(id, box) is not { } kind) return "";
        long price = SysUser.GetEventPebbponConsumePoint(kind, SysUser.GetEventPebbponObjectList(id, box), id, box, true);
        long affordable = price == 0 ? 0 : SysUser.GetRemainingEventPoint(id) / price;
        return affordable < 1 ? "" : Text(Words.Ev_InfoSet06, Math.Min(MaxGachaCount, Math.Min(affordable, left))) ?? "";
    }

    protected override void ShowRewards() => EventTopDialogManager.Instance.InRewardListDialogWithoutRank(m_mEvent.event_id, RewardTab.PointEtude);
}
