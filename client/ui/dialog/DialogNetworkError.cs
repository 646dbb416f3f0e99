/*
 * Shows failed calls to the player through one LoadingRequestDialogError, which Create makes and
 * Delete lets go. The static Open methods look up title and text by status code and pass them to
 * that dialog. Through INetworkScreens a network client reaches the same methods, as well as the
 * connecting and unavailable signs; onAwake registers this object with ApiCommManager for that.
 * Create must have run before an Open method is called, since SharedDialog doesn't check for null.
 */
namespace Quorel.Ui.Dialog;

/// <summary>Tells the player that a call failed, and what can be done about it.</summary>
public sealed class DialogNetworkError
    : SingletonComponent<DialogNetworkError>, ISingletonAsset, IErrorDialog, INetworkScreens
{
    LoadingRequestDialogError? m_dialog;

    /// <summary>
    /// A missing instance or a dialog that isn't live counts as inactive, so this can be asked
    /// before Create and after Delete.
    /// </summary>
    public static new bool IsActive => Instance?.m_dialog.LiveOrNull() is { IsActive: true };

    static LoadingRequestDialogError SharedDialog => Instance!.m_dialog!;

    bool IErrorDialog.IsActive => IsActive;
    bool INetworkScreens.IsConnecting => AppConnecting.IsOn;

    public void Create(Tag tagName) => m_dialog = LoadingRequestDialogError.Create(nameof(DialogNetworkError));
    public void Delete() => m_dialog = null;

    public static string? GetTitleText(enStatusCode statusCode) => SysString.GetErrorNetWorkTitle(statusCode);
    public static string? GetErrorText(enStatusCode statusCode) => SysString.GetErrorNetWork(statusCode);

    /// <summary>
    /// Shows an error with a button that leads back to the title. An error without a text shows its number.
    /// </summary>
    public static void OpenTop(enStatusCode statusCode)
    {
        string? text = GetErrorText(statusCode);
        if (string.IsNullOrEmpty(text)) text = ((int)statusCode).ToString();
        SharedDialog.OpenTop(GetTitleText(statusCode), SysString.LabelColor_Black + text, topDel: null);
    }

    /// <param name="topDel">Called before the game goes back to the title.</param>
    public static void OpenTop(enStatusCode statusCode, Action? topDel, string? extraMsg) =>
        SharedDialog.OpenTop(GetTitleText(statusCode), $"{GetErrorText(statusCode)}\n{extraMsg}", topDel);

    public static void OpenClose(enStatusCode statusCode, Action? onClosed) =>
        SharedDialog.OpenClose(GetTitleText(statusCode), GetErrorText(statusCode), onClosed);
    [ForPatches] public static void OpenRetry(Action? onRetry) => OpenRetry(enStatusCode.PhysicalError, onRetry);
    public static void OpenRetry(enStatusCode statusCode, Action? onRetry) =>
        SharedDialog.OpenRetry(GetTitleText(statusCode), GetErrorText(statusCode), onRetry);

    [ForPatches] public static void OpenRetry(enStatusCode statusCode, Action? onRetry, string? extraMsg) =>
        SharedDialog.OpenRetry(GetTitleText(statusCode), $"{GetErrorText(statusCode)}\n{extraMsg}", onRetry);

    [ForPatches] public static void OpenRetryTop(Action? onRetry) => OpenRetryTop(enStatusCode.PhysicalError, onRetry);
    public static void OpenRetryTop(enStatusCode statusCode, Action? onRetry, Action? topDel = null) =>
        SharedDialog.OpenRetryTop(GetTitleText(statusCode), GetErrorText(statusCode), onRetry, topDel);

    void INetworkScreens.SetConnecting(bool isConnecting)
    {
        if (isConnecting) AppConnecting.On();
        else AppConnecting.Off();
    }

    void INetworkScreens.SetUnavailable(bool isUnavailable) => UIServerUnavailableEx.SetActive(isUnavailable);

    void INetworkScreens.OpenRetry(enStatusCode status, Action onRetry, Action? onTop)
    {
        // A null onTop selects the variant that takes no action for the title.
        if (onTop == null) OpenRetry(status, onRetry);
        else OpenRetryTop(status, onRetry, onTop);
    }

    void INetworkScreens.OpenTop(enStatusCode status, Action? onClosed, string? extraMessage)
    {
        // The simple overload, with its fallback to the number, runs only when both are null.
        // Otherwise onClosed is passed as topDel, so it is called before the game goes back to the
        // title.
        if (onClosed == null && extraMessage == null) OpenTop(status);
        else OpenTop(status, onClosed, extraMessage);
    }

    protected override void onAwake()
    {
        // Nothing here tries again later, so ApiCommManager's instance must exist before this
        // component awakes.
        if (ApiCommManager.Instance is { } client) client.Screens = this;
    }
}
