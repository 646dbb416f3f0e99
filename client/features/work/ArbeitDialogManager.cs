using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Mission;
using System.Collections;
using Words = Quorel.Text.FixedStringAppStringArbeitMain.ID;

namespace Quorel.Features.Work;

/// <summary>What a shift has to tell in dialogs.</summary>
public sealed class ArbeitDialogManager
{
    public ArbeitDialogBelt Belt { get; } = new();
    public ArbeitDialogReward Reward { get; } = new();

    public ArbeitDialogCoolTime CoolTime { get; } = new();
    public ArbeitDialogInJustice Injustice { get; } = new();
    public AtbeitDialogSuspend Suspend { get; } = new();
}

/// <summary>The place still rests.</summary>
public sealed class ArbeitDialogCoolTime
{
    public void In(Action finish) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Common.Error.Text(), Words.Arm_Dialog_Text02.Text(), AppSceneArbeit.TagName, finish);
}

/// <summary>The server doesn't believe the result.</summary>
public sealed class ArbeitDialogInJustice
{
    public void In(Action finish) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Words.Arm_Dialog_Title02.Text(), Words.Arm_Dialog_Text01.Text(), AppSceneArbeit.TagName, finish);
}

/// <summary>The game was left in the middle.</summary>
public sealed class AtbeitDialogSuspend
{
    public void In(Action finish) =>
        UIDialogManager.Confirm(UIDialog.Icon.Info, Notice.Di_Dialog_Pause_Title01.Text(), Words.Arm_Dialog_Text03.Text(), AppSceneArbeit.TagName, finish);
}

/// <summary>The player's pockets are full.</summary>
public sealed class ArbeitDialogBelt
{
    UIDialogBelt? m_beltWindow;

    public void In(Action finish) => (m_beltWindow ??= UIDialogManager.CreateBelt(App.UI.Front, AppSceneArbeit.TagName))
        .In(Notice.Di_Belt_Reword_Text001.Text(), _ => finish());
}

/// <summary>Everything that the very first shift has brought.</summary>
public sealed class ArbeitDialogReward
{
    public IEnumerator In(ItemEventInfoRootObject? rewards) => UIDialogManager.ShowRewards(Words.Arm_Dialog_Title01.Text(), rewards?.item_event_info,
        App.UI.Fore, AppSceneArbeit.TagName);
}
