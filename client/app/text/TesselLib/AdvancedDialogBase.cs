using System.Runtime.CompilerServices;

namespace TesselLib;

/// <summary>
/// The base of dialogs that open, wait to be closed, and then discard themselves. Of several open dialogs only the
/// topmost one with a filter shows its filter, so that the screen behind is darkened only once.
/// </summary>
public abstract partial class AdvancedDialogBase : Component
{
    public const string WINDOW_ANIM_IN = "Window_Base_In", WINDOW_ANIM_OUT = "Window_Base_Out",
        WINDOW_ANIM_OFF = "Window_Base_Off", WINDOW_ANIM_INOUT = "Window_Base_InOut";
    public const string FILTER_ANIM_IN = "Window_Filter_In", FILTER_ANIM_OUT = "Window_Filter_Out",
        FILTER_ANIM_ON = "Window_Filter_On";

    /// <summary>How much deeper the filter of a new dialog is than the highest open dialog.</summary>
    const int DepthGap = 2;
    const int HandleRange = 999999;
    const string PreviewMark = "(Preview)";

    /// <summary>The dialogs that have begun and not closed yet. The last one is on top.</summary>
    static readonly List<AdvancedDialogBase> s_dialogList = [];

    [Authored] public SceneObject DialogObj = null!;

    /// <summary>The cover of the screen behind the window. The depth of its panel is that of the dialog.</summary>
    [Authored] public SceneObject FilterObj = null!;
    [Authored] public Animator DialogAnimator = null!, FilterAnimator = null!;
    [Authored] public Panel? BasePanel;
    [Authored] public Sprite BaseSprite = null!;
    [Authored] public SceneObject BodyParent = null!;
    [Authored] public WidgetColorContainer? FilterColors;

    SceneObject? m_body;
    DialogBaseSettingParams? m_settingParams;
    enFilterColor m_filterColor;
    bool m_canSetupBody;

    public int Handle { get; private set; }
    public enStep Step { get; protected set; }
    public enDialogType DialogType { get; protected init; }
    public bool IsUseFilter => m_filterColor != enFilterColor.Clear;

    /// <summary>The depth that was added to the dialog's panels. <see cref="MaxDepth"/> is the highest one.</summary>
    public int AddDepth { get; private set; }
    public int MaxDepth { get; private set; }

    /// <summary>The highest depth of the dialogs that were open before this one.</summary>
    public int MaxDepthOtherDialog { get; private set; }

    protected bool IsTopmost => s_dialogList.Count > 0 && s_dialogList[^1] == this;

    // Called while a dialog opens, runs and closes. Each kind of dialog overrides the methods that it needs.
    protected virtual void OnAwake() { }
    protected virtual void OnStart() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnExecOnOpenAnimStart() { }
    protected virtual void OnExecOnOpenAnimStartNextFrame() { }
    protected virtual void OnExecOnOpenAnimFinish() { }
    protected virtual void OnExecOnCloseAnimStart() { }
    protected virtual void OnExecOnCloseAnimStartNextFrame() { }
    protected virtual void OnExecOnCloseAnimFinish() { }

    /// <summary>
    /// Gives the dialog the size and look that its parameters name. Returns false when there is no such kind: the
    /// dialog never opens then.
    /// </summary>
    protected abstract bool SetForm();

    protected override void Made()
    {
        CheckPreview(Object);
        OnAwake();
        MakeHandle();
    }

    /// <summary>Reminds the author of a template that was left as a preview.</summary>
    internal static void CheckPreview(SceneObject copy)
    {
        if (copy.Name.Contains(PreviewMark))
            Sys.LogError(copy.Name.Replace(PreviewMark, "") + "プレハブがPreviewモードになっています。Productモードに設定し直してください");
    }

    /// <summary>Draws a new handle and names the object after it.</summary>
    public int MakeHandle()
    {
        Handle = unchecked(RuntimeHelpers.GetHashCode(this) + Random.Shared.Next(HandleRange));
        string kind = DialogType switch { enDialogType.Box => "(Box)", enDialogType.Belt => "(Belt)", _ => "" };
        Object.Name = $"Dialog_{Handle}{kind}";
        return Handle;
    }

    public void SetSettingParams(DialogBaseSettingParams settingParams) => m_settingParams = settingParams;

    protected virtual void ReflectSettingParams(DialogBaseSettingParams settingParams) =>
        SetFilterColor(settingParams.FilterColor);

    public void SetFilterColor(enFilterColor filterCol)
    {
        m_filterColor = filterCol;
        if (FilterColors != null) FilterColors.ApplyColorIndex = (int)filterCol;
    }

    protected override void Begin()
    {
        foreach (var openDialog in s_dialogList)
            MaxDepthOtherDialog = Math.Max(MaxDepthOtherDialog, openDialog.MaxDepth);
        s_dialogList.Add(this);
        if (m_settingParams is { } settings)
        {
            ReflectSettingParams(settings);
            m_settingParams = null;
            if (!SetForm())
            {
                Sys.Assert(false, "指定したダイアログボックスタイプは定義されていません"); // no such type of dialog
                return;
            }
            m_canSetupBody = true;
            if (m_body != null && m_body.Parent != BodyParent) SetupBody(m_body);
            BringPanelsForward();
            // The dialog may have been closed before it began.
            if (Step == enStep.None) ChooseFirstStep();
        }
        OnStart();
    }

    /// <summary>Sets the body of the dialog. Before the dialog has begun, the body is kept and put in later.</summary>
    public virtual void SetBody(SceneObject bodyObj)
    {
        m_body = bodyObj;
        if (m_canSetupBody) SetupBody(bodyObj);
    }

    [ForPatches] public SceneObject? GetBody() => m_body;

    protected virtual void SetupBody(SceneObject body) => Attach(body, BodyParent);

    protected static void Attach(SceneObject part, SceneObject parent)
    {
        part.Active = true;
        part.PutUnder(parent, NewPlace.OfParent);
    }

    /// <summary>Brings all panels of the dialog in front of the dialogs that are open.</summary>
    void BringPanelsForward()
    {
        int depth = FilterObj.Get<Panel>()?.Depth ?? 0;
        if (depth < MaxDepthOtherDialog) AddDepth = MaxDepthOtherDialog + DepthGap - depth;
        BringPanelsForward(Object);
    }

    /// <summary>Raises the panels of a part by as much as those of the dialog.</summary>
    protected void BringPanelsForward(SceneObject part)
    {
        foreach (var panel in part.FindAll<Panel>())
        {
            panel.Depth += AddDepth;
            MaxDepth = Math.Max(MaxDepth, panel.Depth);
        }
    }

    protected override void Gone() => RemoveFromDialogList();

    void RemoveFromDialogList()
    {
        s_dialogList.Remove(this);
        AdvancedDialogManager.GetInstance()?.RemoveDialogInDictionaryDialog(Handle);
    }
}
