/*
 * Builds the shop's and progress dialogs from fixed templates, all but the rank-up through the
 * shared create. The refill dialogs go through Refill, which hands the caller's callback to the
 * dialog itself; the result and reward dialogs run it from the callback of Out instead. ShowReward
 * opens its dialog, while the other methods return one that the caller must open with In.
 */
using Quorel.Features.Shop;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Ui.Dialog;

// Dialogs that refill what has been used up, and those that tell of gains.
public partial class UIDialogManager
{
    /// <param name="finishDel">Whenever it has closed.</param>
    public static UIDialogRecoverLP CreateRecoverLP(Action? finishDel, App.UI ui, string tagName) =>
        Refill<UIDialogRecoverLP>(string.Format(SysString.GetDialog(Words.Di_Dialog_Recov_Title01) ?? "", SysString.Lp), "DialogContL_Scroll_V", finishDel, ui, tagName);

    /// <param name="finishDel">Whenever it has closed.</param>
    public static UIDialogRecoverSP CreateRecoverSP(Action? finishDel, App.UI ui, string tagName) =>
        Refill<UIDialogRecoverSP>(string.Format(SysString.GetDialog(Words.Di_Dialog_Recov_Title01) ?? "", SysString.Sp), "DialogContL_Scroll_RecoverSp", finishDel, ui, tagName);

    /// <param name="finishDel">Whenever it has closed.</param>
    public static UIDialogGetEXP CreateGetEXP(Action? finishDel, App.UI ui, string tagName) =>
        Refill<UIDialogGetEXP>(SysString.GetDialog(Words.Di_Dialog_Exp_Title01), "DialogContL_Scroll_V", finishDel, ui, tagName);

    static T Refill<T>(string? title, string content, Action? closed, App.UI ui, string tagName) where T : UIDialogRecoverBase, new()
    {
        // The press callback captures the variable, not its value, so it sees the dialog that
        // create returns; the null only satisfies the compiler until then.
        T dialog = null!;
        dialog = create<T>(UIDialog.Window.Large, UIDialog.Icon.None, title, UI_DIALOG_PREFAB_PATH + content, UIDialog.Button.S_Mi, null, null, SysString.Close, _ => dialog.Out(), null, null, ui, tagName);
        // The Close button calls a bare Out(), so closed reaches the dialog only here.
        dialog.Additional(closed, tagName);
        return dialog;
    }

    /// <param name="finishDel">Whenever it has closed.</param>
    public static UIDialogEXPResult CreateResultEXP(Action? finishDel, App.UI ui, string tagName)
    {
        UIDialogEXPResult dialog = null!;
        // finishDel runs from Out's callback, not at the press; when it is null the dialog still
        // closes.
        return dialog = create<UIDialogEXPResult>(UIDialog.Window.Middle, UIDialog.Icon.Info, SysString.GetDialog(Words.Di_Dialog_Exp_Title02), UI_DIALOG_PREFAB_PATH + "DialogContM_RankResult", UIDialog.Button.S_Mi,
            null, null, SysString.Close, _ => dialog.Out(_ => finishDel?.Invoke()), null, null, ui, tagName);
    }

    /// <param name="finishDel">Whenever it has closed.</param>
    public static UIDialogLPResult CreateResultLpSp(Action? finishDel, App.UI ui, string tagName)
    {
        UIDialogLPResult dialog = null!;
        // The title is not null, so finish still adds a title plate, which carries the Info icon.
        return dialog = create<UIDialogLPResult>(UIDialog.Window.Middle, UIDialog.Icon.Info, "", UI_DIALOG_PREFAB_PATH + "DialogContM_LpResult", UIDialog.Button.S_Mi,
            null, null, SysString.Close, _ => dialog.Out(_ => finishDel?.Invoke()), null, null, ui, tagName);
    }

    /// <summary>A new rank over the whole screen; it waits for its <see cref="UIDialogRankUp.In"/>.</summary>
    public static UIDialogRankUp CreateRankUp(string tagName)
    {
        // createOverlay would put UI_DIALOG_PREFAB_PATH before the path, and this template lies
        // outside that folder.
        var thing = AppUIManager.CreateInstance("Prefab/UI/RankUp/RankUp", App.UI.Footer, tagName);
        thing.Name = nameof(UIDialogRankUp);
        var dialog = thing.Get<UIDialogRankUp>()!;
        dialog.Init(tagName);
        return dialog;
    }

    /// <summary>A thing that was won; it opens at once, and is gone after OK.</summary>
    public static void ShowReward(string? title, string text, string picture, Action? finishDel, App.UI ui, string tagName)
    {
        UIDialog dialog = null!;
        dialog = Create(UIDialog.Window.Small, UIDialog.Icon.Reward, title, UI_DIALOG_PREFAB_PATH + "DialogContS_Reward", UIDialog.Button.S_Po, SysString.OK, _ => dialog.Out(_ =>
        {
            // The caller gets no reference to the dialog, so it is discarded here, before
            // finishDel runs.
            dialog.Object.Discard();
            finishDel?.Invoke();
        }), ui, tagName);
        // frame sets dialog.ui because a content path was given; with a null path there would be
        // nothing to search.
        var content = dialog.ui!.First<UIDialogRewardItem>()!;
        content.labelItem.Text = text;
        content.textureItem.Texture = AppResourceManager.Load<Texture>(picture, tagName);
        // Opens last, when text and picture have replaced the template's own.
        dialog.In();
    }
}
