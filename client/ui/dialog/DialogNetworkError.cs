namespace Quorel.Ui.Dialog;

/// <summary>Tells the player that a call failed, and what can be done about it.</summary>
public sealed class DialogNetworkError
    : SingletonComponent<DialogNetworkError>, ISingletonAsset, IErrorDialog, INetworkScreens
{
    LoadingRequestDialogError? m_dialog;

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
        SharedDialog.OpenTop(GetTitleText(statusCode), SysString.LabelColor_Black + text, null);
    }

    /// <param name="topDel">Called before the game goes back to the title.</param>
    public static void OpenTop(enStatusCode statusCode, Action? topDel, string? extraMsg) =>
        SharedDialog.OpenTop(GetTitleText(statusCode), $"{GetErrorText(statusCode)}\n{extraMsg}", topDel);

    public static void OpenClose(enStatusCode statusCode, Action? del) =>
        SharedDialog.OpenClose(GetTitleText(statusCode), GetErrorText(statusCode), del);
    public static void OpenRetry(Action? del) => OpenRetry(enStatusCode.PhysicalError, del);
    public static void OpenRetry(enStatusCode statusCode, Action? del) =>
        SharedDialog.OpenRetry(GetTitleText(statusCode), GetErrorText(statusCode), del);

    public static void OpenRetry(enStatusCode statusCode, Action? del, string? extraMsg) =>
        SharedDialog.OpenRetry(GetTitleText(statusCode), $"{GetErrorText(statusCode)}\n{extraMsg}", del);

    public static void OpenRetryTop(Action? del) => OpenRetryTop(enStatusCode.PhysicalError, del);
    public static void OpenRetryTop(enStatusCode statusCode, Action? del, Action? topDel = null) =>
        SharedDialog.OpenRetryTop(GetTitleText(statusCode), GetErrorText(statusCode), del, topDel);

    void INetworkScreens.SetConnecting(bool on)
    {
        if (on) AppConnecting.On();
        else AppConnecting.Off();
    }

    void INetworkScreens.SetUnavailable(bool on) => UIServerUnavailableEx.SetActive(on);

    void INetworkScreens.OpenRetry(enStatusCode status, Action retry, Action? top)
    {
        if (top == null) OpenRetry(status, retry);
        else OpenRetryTop(status, retry, top);
    }

    void INetworkScreens.OpenTop(enStatusCode status, Action? onClosed, string? extra)
    {
        if (onClosed == null && extra == null) OpenTop(status);
        else OpenTop(status, onClosed, extra);
    }

    protected override void onAwake()
    {
        if (ApiCommManager.Instance is { } client) client.Screens = this;
    }
}
