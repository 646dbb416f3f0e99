using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Tutorial;

public static class TutorialDialogs
{
    extension(UIDialogManager)
    {
        /// <summary>Creates the dialog in which the player chooses a birthday on three wheels.</summary>
        /// <param name="finishDel">Called after OK, which can't be pressed until a wheel has been touched.</param>
        /// <param name="chosenDate">The date that the wheels show first, if the player has chosen one before.</param>
        public static UIDialog CreateBirthDay(Action<TutorialBirthdayMain.Birthday>? finishDel, App.UI ui,
            Tag? tagName, Action? onCancel = null, TutorialBirthdayMain.Birthday? chosenDate = null)
        {
            UIDialog dialog = null!;
            TutorialBirthdayMain dateWheels = null!;
            dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Edit, Notice.Tu_Dialog_Title03.Text(),
                UI_DIALOG_PREFAB_PATH + "DialogContL_InputBirthday", UIDialog.Button.S_Ne_Po, SysString.Cancel,
                _ => dialog.Out(_ => onCancel?.Invoke()), SysString.OK,
                _ => dialog.Out(_ => finishDel?.Invoke(dateWheels.GetBirthDay)), ui, tagName);
            dateWheels = dialog.ui!.Get<TutorialBirthdayMain>()!;
            dateWheels.Setup(dialog.button, tagName);
            dialog.button.EnableRight(false); // "OK"
            if (chosenDate != null) dateWheels.ShowDate(chosenDate);
            return dialog;
        }
    }
}
