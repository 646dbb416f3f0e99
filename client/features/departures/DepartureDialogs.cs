using static Quorel.Ui.Dialog.UIDialogManagerBase;
using Words = Quorel.Text.FixedStringAppStringActing.ID;

namespace Quorel.Features.Departures;

/// <summary>Dialogs about lessons.</summary>
public static class DepartureDialogs
{
    extension(UIDialogManager)
    {
        /// <summary>For a lesson that was left in the middle. When the server refuses, it stays open.</summary>
        /// <param name="destructLesson">After the lesson was given up.</param>
        /// <param name="resumeLesson">After the server is ready to go on with it.</param>
        public static UIDialogStopLesson CreateStopLesson(ObjectDelegate? destructLesson, ObjectDelegate? resumeLesson, string? tagName)
        {
            UIDialogStopLesson dialog = null!;
            return dialog = create<UIDialogStopLesson>(UIDialog.Window.Middle, UIDialog.Icon.Caution, Words.Ac_Dialog_Title02.Text(),
                UI_DIALOG_PREFAB_PATH + "DialogContM_Text",
                UIDialog.Button.S_Mi_Ne_Po, Words.Btn_NewStart.Text(), _ => ActingUtil.RequestDestruction(() => dialog.Out(destructLesson)),
                SysString.Cancel, _ => dialog.Out(), Words.Btn_Resum.Text(), _ =>
                    ActingUtil.RequestResume(() => dialog.Out(resumeLesson)), App.UI.Front, tagName);
        }
    }
}
