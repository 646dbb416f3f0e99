/*
 * Serves as both dialogs at the end of a handover, with one class and one prefab but different
 * texts and buttons. TitleHandoverInputMain creates the question and fills it through Setup.
 * Agreeing sends the number and the code kept in AppSceneTitle to the server; on success the
 * question closes and ShowDone opens a second instance, marked IsHandoverDone, with the same
 * account. The button of that one jumps to the start of the game.
 */
using Words = Quorel.Text.FixedStringAppStringTitle.ID;

namespace Quorel.Features.Title;

/// <summary>
/// Shows the account that a handover code belongs to, and asks whether to take it over. Afterwards a second such dialog
/// says that this is done, and the game starts anew.
/// </summary>
public sealed class TitleHandoverConfirmMain : TitleDialog
{
    const string ContentPath = "Prefab/UI/Title/DialogContL_Handover_Confirm";

    [Authored]
    Label m_labelName = null!, m_labelRank = null!, m_labelJewel = null!, m_labelTop = null!, m_labelButtom = null!;

    /// <summary>Shown only before the account has been taken over.</summary>
    [Authored] SceneObject? m_ctrl_info2;

    /// <summary>
    /// Used in the question only: the dialog that reports success, null until the first successful
    /// handover has created it.
    /// </summary>
    TitleHandoverConfirmMain? m_dialogConfirm;
    bool m_isClose;

    /// <summary>Whether the dialog only tells that the handover is done. Its button then leads to the title.</summary>
    bool IsHandoverDone { get => m_isClose; set => m_isClose = value; }

    public static void CreateIn(Action<TitleHandoverConfirmMain> onCreated) =>
        CreateAndOpen(static () => CreateDialog(UIDialog.Window.Large, UIDialog.Icon.Info, UIDialog.Button.S_Ne_Po,
            Ti_Dialog_Title02.Text(), ContentPath, App.UI.Fore), static (confirm, dialog) =>
            {
                confirm.SetTexts(Ti_Text01, Ti_Text02);
                confirm.SetDialogOkCancel(dialog, finishDel: null);
            }, onCreated);

    static void createCloseIn(Action<TitleHandoverConfirmMain> onCreated) =>
        CreateAndOpen(static () => CreateDialog(UIDialog.Window.Large, UIDialog.Icon.Info, UIDialog.Button.S_Po,
            Ti_Dialog_Title03.Text(), ContentPath, App.UI.Fore), static (doneDialog, dialog) =>
            {
                doneDialog.IsHandoverDone = true;
                doneDialog.SetTexts(Ti_Text01_b, Ti_Text02_b);
                if (doneDialog.m_ctrl_info2 != null) doneDialog.m_ctrl_info2.Active = false; // the warning
                doneDialog.SetDialogStartGame(dialog, finishDel: null);
            }, onCreated);

    /// <summary>Shows the account that was found.</summary>
    public void Setup(Api.Transfer.Check.Response.Main answer)
    {
        // An answer without transfer_data leaves the labels as they were. The name is escaped here
        // and not in SetInfo, since ShowDone passes on label texts that are already escaped.
        if (answer.transfer_data is { } account)
            SetInfo(Label.EscapeColourCodes(account.player_name ?? ""),
                account.player_rank.ToString(CultureInfo.InvariantCulture),
                account.diamond.ToString(CultureInfo.InvariantCulture));
    }

    public void SetInfo(string name, string rank, string jewel)
    {
        m_labelName.Text = name;
        m_labelRank.Text = rank;
        m_labelJewel.Text = jewel;
    }

    protected override bool onCancel()
    {
        FinishDel = null;
        return true;
    }

    protected override bool onOk()
    {
        FinishDel = null;
        // Public_id holds text that the input dialog has already parsed as a uint, so Parse
        // doesn't throw on it.
        if (IsHandoverDone) AppSceneManager.JumpTop();
        else
            SysRequestHandover.Register(uint.Parse(AppSceneTitle.Instance!.Public_id, CultureInfo.InvariantCulture),
                AppSceneTitle.Instance.Transfer_code, SysRequest.OnSuccess(() =>
                {
                    AppUser.Instance!.ForgetLastAccount();
                    // Must be set before OnFinish, which ends the dialog by hand because onOk
                    // returns false.
                    FinishDel = ShowDone;
                    OnFinish();
                }));
        // The dialog stays open while the request runs; only a success sets FinishDel and closes
        // it.
        return false;
    }

    void ShowDone()
    {
        if (m_dialogConfirm != null)
        {
            // Filled before it opens, as it still holds the account of the last handover.
            Fill(m_dialogConfirm);
            m_dialogConfirm.Dialog!.In();
        }
        else createCloseIn(dialog => Fill(m_dialogConfirm = dialog));

        void Fill(TitleHandoverConfirmMain dialog) =>
            dialog.SetInfo(m_labelName.Text, m_labelRank.Text, m_labelJewel.Text);
    }

    void SetTexts(Words top, Words bottom)
    {
        m_labelTop.Text = SysString.GetTitle(top) ?? "";
        m_labelButtom.Text = SysString.GetTitle(bottom) ?? "";
    }
}
