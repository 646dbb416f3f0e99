using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Ui.Dialog;

/// <summary>A dialog around a web page. The page opens and closes with the dialog.</summary>
public sealed class UIDialogWebView : UIDialog, IPageDialog
{
    string _url = "";
    int m_activeTabNum;

    /// <summary>Whether the dialog has three tabs.</summary>
    public bool hasTab { get; set; }

    /// <summary>Called each time the dialog opens, to light the tab with which it was created.</summary>
    public Action? InitTab { get; set; }

    /// <summary>
    /// Called when the player taps a link to a screen on the page, with the screen's id, a kind and a parameter.
    /// Without a handler such links lead nowhere.
    /// </summary>
    public Action<ulong, string?, string?>? LinkPressed { get; set; }

    /// <summary>The number of the lit tab, from 1 to 3; 0 without tabs.</summary>
    public int activeTabNum
    {
        get => hasTab ? m_activeTabNum : 0;
        set => m_activeTabNum = value;
    }

    public void Additional(string url) => _url = url;

    /// <summary>The address of a page about one draw or one event.</summary>
    public static string GetUrlParameter(ParameterType type, string url, int id) => type switch
    {
        ParameterType.Scout => $"{url}?scout_id={id.ToString(CultureInfo.InvariantCulture)}",
        ParameterType.EventVote => $"{url}?event_id={id.ToString(CultureInfo.InvariantCulture)}",
        _ => "",
    };

    public override void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        InitTab?.Invoke();
        button.EnableColliderOnly(Position.Center, false);
        AppWebViewManager.SetUIDialogWebView(this);
        AppWebViewManager.SetOnPressCallBack(LinkPressed);
        AppWebViewManager.UrlLoad(_url);
        if (ui?.Get<Panel>() is { } panel) AppWebViewManager.WebviewReSize(panel);
        base.In(finishedObject =>
        {
            button.EnableColliderOnly(Position.Center, true);
            finishDel?.Invoke(finishedObject);
        }, updateDel);
    }

    public override void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        button.EnableColliderOnly(Position.Center, false);
        base.Out(finishedObject =>
        {
            AppWebViewManager.WebViewHide(this);
            button.EnableColliderOnly(Position.Center, true);
            finishDel?.Invoke(finishedObject);
        }, updateDel);
    }

    public void SetLoading(bool isLoading)
    {
        if (window.LiveOrNull()?.circleLoading is { } circle) circle.Active = isLoading;
    }

    /// <summary>Closes the page when the screen leaves while the dialog is open.</summary>
    protected override void Gone() => AppWebViewManager.Reset(this);
}
