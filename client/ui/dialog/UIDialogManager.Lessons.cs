using Quorel.Features.Outing;
using Quorel.Text;

namespace Quorel.Ui.Dialog;

// Dialogs about lessons.
public partial class UIDialogManager
{
    /// <param name="outFinishDel">Whenever it has closed.</param>
    public static UIDialogLessonPartner CreateLessonPartner(App.UI ui, string tagName, Action? outFinishDel)
    {
        UIDialogLessonPartner dialog = null!;
        return dialog = create<UIDialogLessonPartner>(UIDialog.Window.Large, UIDialog.Icon.Info, SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Ls_Title01), UIDialogLessonPartner.Path,
            UIDialog.Button.S_Mi, null, null, SysString.Close, _ => dialog.Out(_ => outFinishDel?.Invoke()), null, null, ui, tagName);
    }
}
