using Words = Quorel.Text.FixedStringAppStringArbeitMain.ID;

namespace Quorel.Features.Work;

/// <summary>The dialogs of a shift.</summary>
public sealed class ArbeitDialogManager
{
    public ArbeitDialogBelt Belt { get; } = new();

    public ArbeitDialogCoolTime CoolTime { get; } = new();
    public ArbeitDialogInJustice Injustice { get; } = new();
    public AtbeitDialogSuspend Suspend { get; } = new();
}

/// <summary>A dialog with a text and one button. It is made when it is first shown.</summary>
public abstract class ArbeitDialogBase(Words body)
{
    UIDialog? m_dialog;
    Action? m_finishDel;

    protected abstract string? Title { get; }

    /// <param name="finish">Called when the dialog has closed.</param>
    public void In(Action finish)
    {
        m_finishDel = finish;
        m_dialog ??= Create(body.Text(), _ => m_dialog!.Out(_ => m_finishDel?.Invoke()));
        m_dialog.In();
    }

    protected virtual UIDialog Create(string text, ObjectDelegate close) =>
        UIDialogManager.CreateSimple_Mi(UIDialog.Icon.Caution, Title, text,
            SysString.Close, close, App.UI.Front, AppSceneArbeit.TagName);
}

/// <summary>Tells the player that the place still rests.</summary>
public sealed class ArbeitDialogCoolTime() : ArbeitDialogBase(Arm_Dialog_Text02)
{
    protected override string? Title => Common.Error.Text();
}

/// <summary>Tells the player that the server doesn't accept the result of the shift.</summary>
public sealed class ArbeitDialogInJustice() : ArbeitDialogBase(Arm_Dialog_Text01)
{
    protected override string? Title => Arm_Dialog_Title02.Text();
}

/// <summary>Tells a player who comes back to the game that the shift has waited.</summary>
public sealed class AtbeitDialogSuspend() : ArbeitDialogBase(Arm_Dialog_Text03)
{
    protected override string? Title => Notice.Di_Dialog_Pause_Title01.Text();

    protected override UIDialog Create(string text, ObjectDelegate close) =>
        UIDialogManager.CreateSimple_Ok(UIDialog.Icon.Info, Title, text, close, App.UI.Front, AppSceneArbeit.TagName);
}

/// <summary>Tells the player that some of the reward had no room.</summary>
public sealed class ArbeitDialogBelt
{
    UIDialogBelt? m_beltWindow;

    public void In(Action finish) => (m_beltWindow ??= UIDialogManager.CreateBelt(App.UI.Front, AppSceneArbeit.TagName))
        .In(Notice.Di_Belt_Reword_Text001.Text(), _ => finish());
}
