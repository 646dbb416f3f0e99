using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Departures;

/// <summary>Dialogs about lessons.</summary>
public static class DepartureDialogs
{
    extension(UIDialogManager)
    {
        /// <summary>
        /// Creates the dialog about an interrupted lesson. The dialog stays open when the server refuses the
        /// choice.
        /// </summary>
        /// <param name="onGivenUp">Called after the lesson was given up.</param>
        /// <param name="onResumed">Called when the server is ready to resume the lesson.</param>
        public static UIDialogStopLesson CreateStopLesson(ObjectDelegate? onGivenUp,
            ObjectDelegate? onResumed, Tag? tagName) =>
                create<UIDialogStopLesson>(UIDialog.Window.Middle, UIDialog.Icon.Caution,
                    Ac_Dialog_Title02.Text(), UI_DIALOG_PREFAB_PATH + "DialogContM_Text",
                    UIDialog.Button.S_Mi_Ne_Po,
                    [new(Btn_NewStart.Text(),
                        dialog => ActingUtil.RequestDestruction(() => dialog.Out(onGivenUp))),
                        new(SysString.Cancel),
                        new(Btn_Resum.Text(),
                            dialog => ActingUtil.RequestResume(() => dialog.Out(onResumed)))], App.UI.Front,
                    tagName);
    }
}
