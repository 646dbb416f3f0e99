using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Outing;

/// <summary>Dialogs about the places of lessons.</summary>
public static class OutingDialogs
{
    extension(UIDialogManager)
    {
        /// <param name="outFinishDel">Whenever it has closed.</param>
        public static UIDialogLessonPartner CreateLessonPartner(App.UI ui, Tag tagName, Action? outFinishDel) =>
            create<UIDialogLessonPartner>(UIDialog.Window.Large, UIDialog.Icon.Info, Notice.Di_Dialog_Ls_Title01.Text(),
                UIDialogLessonPartner.Path, UIDialog.Button.S_Mi, [new(SysString.Close, outFinishDel)], ui, tagName);
    }
}
