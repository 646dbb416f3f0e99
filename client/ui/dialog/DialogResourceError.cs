/*
 * Shows failed downloads through one LoadingRequestDialogError, made by Create and let go by
 * Delete. The Open methods come in two forms: one takes a finished title and text, the other an
 * ErrorType, for which the common title and the text from SysString are filled in. Both end in
 * SharedDialog, so Create has to run first. IResourceErrorDialog exposes just the active check and
 * the choice between retry and title.
 */
namespace Quorel.Ui.Dialog;

/// <summary>Tells the player that a download failed, and what can be done about it.</summary>
public sealed class DialogResourceError : SingletonComponent<DialogResourceError>, ISingletonAsset, IResourceErrorDialog
{
    LoadingRequestDialogError? m_dialog;

    /// <summary>
    /// Gives false when there is no instance or no live dialog, whereas the Open methods need both.
    /// </summary>
    public static new bool IsActive => Instance?.m_dialog.LiveOrNull() is { IsActive: true };

    static LoadingRequestDialogError SharedDialog => Instance!.m_dialog!;
    static string? Title => Common.Error.Text();

    bool IErrorDialog.IsActive => IsActive;

    public void Create(Tag tagName) => m_dialog = LoadingRequestDialogError.Create(nameof(DialogResourceError));
    public void Delete() => m_dialog = null;

    public static string? GetErrorText(AppResource.ErrorType type) => SysString.GetErrorResource(type);

    public static void OpenClose(string? title, string? text, Action? onClosed) =>
        SharedDialog.OpenClose(title, text, onClosed);
    [ForPatches] public static void OpenClose(AppResource.ErrorType type, Action? onClosed) =>
        OpenClose(Title, GetErrorText(type), onClosed);
    public static void OpenRetry(string? title, string? text, Action? onRetry) =>
        SharedDialog.OpenRetry(title, text, onRetry);
    [ForPatches] public static void OpenRetry(AppResource.ErrorType type, Action? onRetry) =>
        OpenRetry(Title, GetErrorText(type), onRetry);
    /// <summary>
    /// Passes no topDel; a caller that needs one has to use the overload with an ErrorType.
    /// </summary>
    [ForPatches] public static void OpenRetryTop(string? title, string? text, Action? onRetry) =>
        SharedDialog.OpenRetryTop(title, text, onRetry, topDel: null);

    public static void OpenRetryTop(AppResource.ErrorType type, Action? retryDel, Action? topDel) =>
        SharedDialog.OpenRetryTop(Title, GetErrorText(type), retryDel, topDel);

    public static void OpenTop(string? title, string? text) => SharedDialog.OpenTop(title, text, topDel: null);
    [ForPatches] public static void OpenTop(AppResource.ErrorType type) => OpenTop(Title, GetErrorText(type));

    void IResourceErrorDialog.OpenRetryTop(AppResource.ErrorType errorType, Action onRetry, Action onTop) =>
        OpenRetryTop(errorType, onRetry, onTop);
}
