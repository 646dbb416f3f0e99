namespace TesselLib;

/// <summary>
/// A framed dialog with a title, a body that may scroll, and a row of buttons. It is closed by code, not by its
/// buttons.
/// </summary>
public sealed partial class AdvancedDialogBox : AdvancedDialogBase
{
    // Names that templates give to their parts.
    public const string BUTTON_SET_1_NAME = "Ctrl_BtnSet01", BUTTON_SET_2_NAME = "Ctrl_BtnSet02",
        BUTTON_SET_3_NAME = "Ctrl_BtnSet03";
    public const string BUTTON_TAG_OK_NAME = "Window_TagOk", BUTTON_TAG_CANCEL_NAME = "Window_TagCancel",
        BUTTON_TAG_CLOSE_NAME = "Window_TagClose";
    public const string BUTTON_TAG_YES_NAME = "Window_TagYes", BUTTON_TAG_NO_NAME = "Window_TagNo",
        BUTTON_TAG_AGREE_NAME = "Window_TagAgree";
    public const string BUTTON_TAG_DISAGREE_NAME = "Window_TagDisagree", BUTTON_TAG_LIST_NAME = "Window_TagList",
        BUTTON_TAG_PROTOCOL_NAME = "Window_TagTos";
    public const string WEB_VIEW_PREFAB_NAME = "DialogBoxParts_WebView";

    [Authored] public ScrollBar? ScrollBar;
    [Authored] public SceneObject TitleParent = null!, BtnParent = null!, DecorationParent = null!;
    [Authored] public DialogBoxType[] DialogBoxKindAry = [];

    DialogBoxSettingParams m_dialogBoxSettingParam = new();
    Dictionary<string, Action>? m_dicBtnAction;
    bool m_isEnableScroll;
    string m_url = "";

    public AdvancedDialogBox() => DialogType = enDialogType.Box;

    DialogScrollView? ScrollView => BodyParent.Get<DialogScrollView>();

    [ForPatches] public DialogBoxSettingParams GetSettingParams() => m_dialogBoxSettingParam;
    [ForPatches] public void SetIsEnableScroll(bool isEnable) => m_isEnableScroll = isEnable;
    [ForPatches] public void UpdateScrollView() => ScrollView?.UpdatePosition();

    /// <summary>Sets whether the body is cut off at the edges of its window.</summary>
    [ForPatches] public void SetScrollViewClipping(bool clips)
    {
        if (BodyParent.Get<Panel>() is { } panel) panel.Clips = clips;
    }

    protected override void ReflectSettingParams(DialogBaseSettingParams settingParams)
    {
        base.ReflectSettingParams(settingParams);
        m_dialogBoxSettingParam = (DialogBoxSettingParams)settingParams;
    }

    public void SetTitle(SceneObject titleObj) => Attach(titleObj, TitleParent);

    public override void SetBody(SceneObject bodyObj)
    {
        base.SetBody(bodyObj);
        m_isEnableScroll = bodyObj.Get<DialogDragScroll>() is { Enabled: true };
        if (m_isEnableScroll)
        {
            bodyObj.Get<DialogDragScroll>()!.View = ScrollView;
            if (ScrollBar != null) ScrollBar.Object.Active = true;
        }
        BringPanelsForward(bodyObj);
    }

    /// <summary>Shows a web page in the place of the body, as soon as the box has opened.</summary>
    [ForPatches] public void SetWebView(string url) => m_url = url;

    protected override void OnExecOnOpenAnimStartNextFrame()
    {
        if (m_isEnableScroll) ScrollView?.ResetPosition();
    }

    protected override void OnExecOnOpenAnimFinish()
    {
        if (m_url == "" || BodyParent.Get<Panel>() is not { } panel) return;
        AppWebViewManager.UrlLoad(m_url);
        AppWebViewManager.WebviewReSize(panel);
    }

    protected override void OnExecOnCloseAnimStart() => HidePage();

    void HidePage()
    {
        if (m_url == "") return;
        AppWebViewManager.WebViewHide();
        AppWebViewManager.Reset();
        m_url = "";
    }

    protected override void OnExecOnCloseAnimFinish() => m_dialogBoxSettingParam.ClosedEvent?.Invoke();

    /// <summary>Uses the caller's list of button actions from now on. Existing buttons keep their actions.</summary>
    public void SetButtonEvent() => m_dicBtnAction = m_dialogBoxSettingParam.BtnsNameAndAction;

    /// <summary>Empties the list of actions, which is the caller's own.</summary>
    public void ClearDelegate() => m_dicBtnAction?.Clear();

    /// <summary>Shows and hides the buttons in their order. Hidden ones can still be tapped.</summary>
    [ForPatches] public void SetVisibleBtns(bool[] isVisibleBtns)
    {
        for (int i = 0; i < isVisibleBtns.Length && i < BtnParent.Children.Count; i++)
            foreach (var sprite in BtnParent.Children[i].FindAll<Sprite>()) sprite.Alpha = isVisibleBtns[i] ? 1 : 0;
    }

    protected override void Gone()
    {
        ClearDelegate();
        HidePage();
        base.Gone();
    }
}
