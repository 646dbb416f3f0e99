namespace Quorel.Features.Title;

/// <summary>A dialog of the title. It is built once, and then shown again with what the player has entered.</summary>
public abstract class TitleDialog : LoadingRequestDialog
{
    /// <summary>A field that opens an editor; its label holds its value.</summary>
    [Authored]
    public sealed class InputButton
    {
        public TouchArea m_btn = null!;
        public Label m_label = null!;
        public UILabelColorContainer? m_color;
    }

    /// <summary>A dialog with one text and one button.</summary>
    public abstract class Notice : TitleDialog
    {
        public void Setup(string? title, string? message, Action? finishDel)
        {
            Dialog!.SetTitleText(title ?? "");
            ((UIDialogSimple)Dialog).Text = message ?? "";
            FinishDel = finishDel;
        }
    }

    public sealed class DialogError : Notice;
    public sealed class DialogCommon : Notice;

    public static Request CreateDialog(UIDialog.Window window, UIDialog.Icon icon, UIDialog.Button button,
        string? title, string contentPath, App.UI layer) =>
            CreateDialog(window, icon, button, title, contentPath, layer, AppSceneTitle.TagName);

    public static Request CreateDialogSimple(UIDialog.Window window, UIDialog.Icon icon, UIDialog.Button button,
        string? title, App.UI layer) => CreateDialogSimple(window, icon, button, title, layer, AppSceneTitle.TagName);

    /// <summary>Makes a dialog under the loading indicator, one step a frame, and shows it.</summary>
    /// <param name="setUpContent">Called with the content and its dialog before the dialog is shown.</param>
    internal static void CreateAndOpen<T>(LoadingRequestObject parent, Func<Request> createDialog,
        Action<T, UIDialog> setUpContent, Action<T>? onCreated) where T : LoadingRequestDialog, new()
    {
        parent.LoadRequest(create()); // shows the loading sign meanwhile

        IEnumerator create()
        {
            var dialog = createDialog().Dialog;
            yield return null;
            var content = dialog.ui!.FindFirst<T>() ?? dialog.ui!.Add<T>();
            setUpContent(content, dialog);
            onCreated?.Invoke(content);
            dialog.In();
        }
    }

    protected static void CreateAndOpen<T>(Func<Request> createDialog, Action<T, UIDialog> setUpContent,
        Action<T>? onCreated) where T : TitleDialog, new() =>
            CreateAndOpen(AppSceneTitle.Instance!.LoadingRequestObj, createDialog, setUpContent, onCreated);

    /// <summary>Fills and shows a notice, which is made when it is needed first.</summary>
    internal static void OpenNotice<T>(T? existingNotice, Action<T> onCreated, UIDialog.Icon icon, string? title,
        string? text, Action? finishDel) where T : Notice, new()
    {
        if (existingNotice == null)
        {
            CreateAndOpen<T>(
                () => CreateDialogSimple(UIDialog.Window.Small, icon, UIDialog.Button.S_Mi, title: "", App.UI.Fore),
                (notice, dialog) =>
                {
                    notice.SetDialogClose(dialog, finishDel: null);
                    notice.Setup(title, text, finishDel);
                }, onCreated);
            return;
        }
        existingNotice.Setup(title, text, finishDel);
        existingNotice.Dialog!.In();
    }
}
