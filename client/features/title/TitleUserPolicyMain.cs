using Words = Quorel.Text.FixedStringAppStringTitle.ID;

namespace Quorel.Features.Title;

/// <summary>
/// Asks a first-time player for the terms, and then whether to start anew or to bring an account along.
/// </summary>
public sealed class TitleUserPolicyMain : TitleDialog
{
    [Authored] TouchArea m_btnPolicy = null!;

    UIDialogWebView? m_dialogPolicy;
    DialogStartSelect? m_dialogStart;
    DialogPromotion? m_dialogPromotion;

    /// <summary>
    /// Called when the player wants to bring an account from another device. The argument opens this choice again.
    /// </summary>
    public Action<Action>? HandoverDel { get; set; }

    [ForPatches] public static void CreateIn(Action<TitleUserPolicyMain> onCreated) =>
        CreateAndOpen(static () => CreateDialog(UIDialog.Window.Middle, UIDialog.Icon.None, UIDialog.Button.S_Ne_Po,
            Ti_Dialog_Title06.Text(), "Prefab/UI/Title/DialogContM_TosAgree", App.UI.Front),
            static (policy, dialog) => policy.SetDialogAgreeDis(dialog, policy.finish), onCreated);

    protected override void Begin() => AppClickSoundEventClick.Get(m_btnPolicy.Object).Click += _ =>
    {
        if (Proc.Func == null)
            (m_dialogPolicy ??= UIDialogManager.CreateWebView(animeFinishDel: null,
                AppWebViewManager.webViewType.TermsOnly, AppSceneTitle.TagName)).In();
    };

    void finish()
    {
        if (IsOk)
        {
            if (m_dialogStart != null) m_dialogStart.Dialog!.In();
            else DialogStartSelect.CreateIn(this, dialog => m_dialogStart = dialog);
        }
        else if (m_dialogPromotion != null) m_dialogPromotion.Dialog!.In();
        else DialogPromotion.CreateIn(dialog => m_dialogPromotion = dialog);
    }

    /// <summary>Asks whether to start a new game or to bring an account from another device.</summary>
    public sealed class DialogStartSelect : TitleDialog
    {
        TitleUserPolicyMain m_parent = null!;
        TitleUserNameInputMain? m_dialogInput;

        public static void CreateIn(TitleUserPolicyMain parent, Action<DialogStartSelect> onCreated) =>
            CreateAndOpen(
                static () => CreateDialogSimple(UIDialog.Window.Middle, UIDialog.Icon.None, UIDialog.Button.S_Mi_Po,
                    title: "", App.UI.Fore),
                (select, dialog) =>
                {
                    select.m_parent = parent;
                    Fill(dialog, Ti_Dialog_Text04);
                    select.SetDialogDouble(dialog, select.finish,
                        cancelText: Ti_Takeover.Text(), okText: Ti_Start.Text());
                }, onCreated);

        void finish()
        {
            // Without a handler for other accounts the choice is shown again.
            if (!IsOk && m_parent.HandoverDel is { } handover) handover(() => Dialog!.In());
            else if (!IsOk) Dialog!.In();
            else if (m_dialogInput != null)
            {
                m_dialogInput.Setup();
                m_dialogInput.Dialog!.In();
            }
            else
            {
                TitleUserNameInputMain.CreateIn(dialog =>
                {
                    m_dialogInput = dialog;
                    dialog.Setup();
                }, finish: null);
            }
        }
    }

    /// <summary>Shown when the player declines the terms.</summary>
    public sealed class DialogPromotion : TitleDialog
    {
        public static void CreateIn(Action<DialogPromotion> onCreated) =>
            CreateAndOpen(
                static () => CreateDialogSimple(UIDialog.Window.Small, UIDialog.Icon.Caution, UIDialog.Button.S_Mi,
                    title: "", App.UI.Fore),
                static (notice, dialog) =>
                {
                    Fill(dialog, Ti_Dialog_Text02);
                    notice.SetDialogClose(dialog, finishDel: null);
                }, onCreated);
    }

    static void Fill(UIDialog dialog, Words text)
    {
        ((UIDialogSimple)dialog).Text = SysString.GetTitle(text);
        dialog.title!.Object.Active = false;
    }
}
