using Quorel.Features.Departures;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The column of the page of a duel event. Also leads to the Pebble Machine.</summary>
public sealed class EventTopEtudeCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopEtudeCtrlPebbpon m_btnGacha = null!;

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnGacha.Init(row.event_id);
    }
}

/// <summary>
/// The page of a duel event. Duels bring claps, which the Pebble Machine takes for capsules, also after the last duel.
/// </summary>
public sealed class EventTopEtudeMain : EventTopMainBase
{
    protected override string?[] GetTitle(bool isOpen) =>
        isOpen
            ? [Ev_Title01.Text(), Ev_Title01_FlowText01.Text(ProgramName),
                Ev_Title06_FlowText01.Text(), Ev_Title06_FlowText02.Text()]
            : [Ev_Title01.Text(), Ev_Title03_FlowText01.Text(ProgramName),
                Ev_Title03_FlowText02.Text(),
                Ev_Title07_FlowText01.Text(SysRequest.StringToDate(m_mEvent.ed_date!))];
}

/// <summary>The button for an event's duels. While a duel is open, the button leads straight there.</summary>
public sealed class EventTopEtudeCtrlEvActing : EventTopCtrlEvActing
{
    protected override (int Id, string Limit)? FindOpenShow(int program) =>
        SysUser.GetEventEtudeProgramObject(program) is { etude_limited_date: { } limit } duel
            ? (duel.etude_id, limit)
            : null;
}

/// <summary>
/// The next reward of a duel event. A player who has all rewards needs no dialog: the claps still count for the
/// machine.
/// </summary>
public sealed class EventTopEtudeCtrlNextReward : EventTopCtrlNextReward
{
    protected override void SetDoneButton(EventTopButtonNextReward button, MEventObject row, int pointsForLastReward) =>
        button.EnableCollider(false);
}

/// <summary>
/// The button that leads to the Pebble Machine, and for how many capsules the player's claps, the event's points, are
/// enough.
/// </summary>
public sealed class EventTopEtudeCtrlPebbpon : AutoHierarchy
{
    [Authored] EventTopLabelRemainingEvPoint m_labelPoint = null!;
    [Authored] EventTopEtudeLabelPebbponInfo m_labelInfo = null!;
    [Authored] EventTopEtudeButtonPebbpon m_btn = null!;

    public void Init(int event_id)
    {
        m_labelPoint.Init(event_id);
        m_labelInfo.Init(event_id);
        m_btn.Init(event_id);
    }
}

/// <summary>The button that leads to the duels.</summary>
public sealed class EventTopEtudeButtonEvActing : EventTopButtonEvActing
{
    protected override void moveToDigest(int program, int etude_id) =>
        ActingUtil.Next_Acting_Etude_Top(program, etude_id);
}

public sealed class EventTopEtudeButtonPebbpon() : EventTopButtonWay(ScreenType.Mypage_EventGacha);

/// <summary>A button that opens the list of rewards for a duel event, which has no ranking.</summary>
public sealed class EventTopEtudeButtonRewardList : EventTopButtonRewardList
{
    protected override void showRewardList(EventTopDialogManager dialogs, int event_id) =>
        dialogs.InRewardListDialogWithoutRank(event_id, RewardTab.PointEtude);
}

/// <summary>A label that says how long a duel is still open.</summary>
public sealed class EventTopEtudeLabelEvActing : EventTopLabelEvActing
{
    protected override Words Countdown => Ev_InfoSet07;
}

/// <summary>
/// Tells for how many capsules the claps are enough, in the slot that was used last, or that this slot is empty.
/// </summary>
public sealed class EventTopEtudeLabelPebbponInfo : CommonLabelObject
{
    const int MaxGachaCount = 999;
    static readonly Sys.PebbponBox[] s_boxes = [Sys.PebbponBox.Red, Sys.PebbponBox.Blue, Sys.PebbponBox.Yellow];

    public void Init(int event_id) => SetLabel(GetAffordableText(event_id));

    static string GetAffordableText(int event_id)
    {
        var box = (Sys.PebbponBox)AppSaveDataManager.GetInt(SysString.PEBBPON_BOX_KEY, (int)Sys.PebbponBox.Red);
        int leftCount = SysUser.GetPlayGachaCount(event_id, box);
        if (leftCount < 1) return GetEmptyText(event_id, box);
        if (SysMaster.GetEventPebbponObject(event_id, box) is not { } machineRow)
        {
            App.Assert("対象ぺぶぽんBoxのデータがありません selectedBox: " + (int)box); // no data for this box
            return "";
        }
        long price = SysUser.GetEventPebbponConsumePoint(machineRow, SysUser.GetEventPebbponObjectList(event_id, box),
            event_id, box, isSingleDraw: true);
        App.Assert(price != 0, "対象ぺぶぽんBoxの「1回消費量」が「0」に設定されています。 selectedBox: " + (int)box);
        long affordableCount = price == 0 ? 0 : SysUser.GetRemainingEventPoint(event_id) / price;
        return affordableCount < 1
            ? ""
            : Ev_InfoSet06.Text(Math.Min(MaxGachaCount, Math.Min(affordableCount, leftCount)));
    }

    /// <summary>Tells that one slot of the machine is empty, or that all of them are.</summary>
    static string GetEmptyText(int event_id, Sys.PebbponBox box)
    {
        if (s_boxes.All(anyBox => SysUser.GetPlayGachaCount(event_id, anyBox) < 1)) return Ev_Text07.Text();
        return (box switch
        {
            Sys.PebbponBox.Blue => Ev_Text05,
            Sys.PebbponBox.Yellow => Ev_Text06,
            _ => Ev_Text04,
        }).Text();
    }
}
