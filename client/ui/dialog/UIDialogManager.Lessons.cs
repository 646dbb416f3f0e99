using Quorel.Features.Departures;
using Quorel.Features.Outing;
using Words = Quorel.Text.FixedStringAppStringActing.ID;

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

    /// <summary>For a lesson that was left in the middle. When the server refuses, it stays open.</summary>
    /// <param name="destructLesson">After the lesson was given up.</param>
    /// <param name="resumeLesson">After the server is ready to go on with it.</param>
    public static UIDialogStopLesson CreateStopLesson(ObjectDelegate? destructLesson, ObjectDelegate? resumeLesson, string? tagName)
    {
        UIDialogStopLesson dialog = null!;
        return dialog = create<UIDialogStopLesson>(UIDialog.Window.Middle, UIDialog.Icon.Caution, SysString.GetActing(Words.Ac_Dialog_Title02), UI_DIALOG_PREFAB_PATH + "DialogContM_Text",
            UIDialog.Button.S_Mi_Ne_Po, SysString.GetActing(Words.Btn_NewStart), _ => ActingUtil.RequestDestruction(() => dialog.Out(destructLesson)),
            SysString.Cancel, _ => dialog.Out(), SysString.GetActing(Words.Btn_Resum), _ => ActingUtil.RequestResume(() => dialog.Out(resumeLesson)), App.UI.Front, tagName);
    }
}
