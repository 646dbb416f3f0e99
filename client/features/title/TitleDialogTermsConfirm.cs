namespace Quorel.Features.Title;

/// <summary>Asks the player to agree to changed terms. A player who refuses is asked again at the next tap.</summary>
public sealed class TitleDialogTermsConfirm : LoadingRequestDialog
{
    Tag m_tagName;

    /// <summary>The key under which the settings keep which terms the player has agreed to.</summary>
    static string AgreedTermsKey => ApiCommManager.SAVE_KEY_REVISION_TERMS + ApiCommManager.Instance!.Uuid;

    static string Heading =>
        (AppSaveDataManager.IsString(AgreedTermsKey) ? Ti_Dialog_Title09 : Ti_Dialog_Title06).Text();

    public static void CreateIn(LoadingRequestObject parent, Tag tagName, Action<TitleDialogTermsConfirm>? onCreated) =>
        TitleDialog.CreateAndOpen(parent,
            () => CreateDialog(UIDialog.Window.Middle, UIDialog.Icon.Caution, UIDialog.Button.L_Ne_Po, Heading,
                "Prefab/UI/Title/Dialog_Terms_Warning", App.UI.Front, tagName), (terms, dialog) =>
                {
                    terms.m_tagName = tagName;
                    terms.SetDialogAgreeDis(dialog, finishDel: null); // "Agree" and "Disagree"
                    var content = dialog.ui!.FindFirst<TermsWarning>()!;
                    content.Warning.Text = Ti_Dialog_Title10.Text();
                    content.SetBtn(() => UIDialogManager.CreateWebView(animeFinishDel: null,
                        AppWebViewManager.webViewType.Terms, tagName, "").InOnce());
                }, onCreated);

    protected override bool onOk()
    {
        AppSaveDataManager.SetString(AgreedTermsKey, ApiCommManager.Instance!.RevTerms);
        // The player's consent is saved at once, or a crash would bring the question again at the next start.
        AppSaveDataManager.Save();
        FinishDel = null;
        return true;
    }

    protected override bool onCancel()
    {
        FinishDel = ShowRefusalNotice;
        return true;
    }

    void ShowRefusalNotice() =>
        UIDialogManager.Open(UIDialog.Icon.Caution, Heading, Ti_Dialog_Title12.Text(), UIDialog.Button.L_Mi,
            [new(SysString.Close)], m_tagName);
}
