using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Outing;

/// <summary>Creates the dialog about the lesson at an outing's spot.</summary>
public static class OutingDialogs
{
    extension(UIDialogManager)
    {
        /// <param name="outFinishDel">Called whenever the dialog has closed.</param>
        public static UIDialogLessonPartner CreateLessonPartner(App.UI ui, Tag tagName, Action? outFinishDel) =>
            create<UIDialogLessonPartner>(UIDialog.Window.Large, UIDialog.Icon.Info, Notice.Di_Dialog_Ls_Title01.Text(),
                UIDialogLessonPartner.Path, UIDialog.Button.S_Mi, [new(SysString.Close, outFinishDel)], ui, tagName);
    }
}
