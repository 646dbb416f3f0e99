namespace Quorel.Ui.Dialog;

/// <summary>
/// A window in front of the screen, put together by <see cref="UIDialogManager"/>. <see cref="In"/> shows the dialog,
/// <see cref="Out"/> only switches it off, so that its owner may show it again. It is discarded with its tag.
/// </summary>
public class UIDialog : Component, IPending
{
    public enum Window { Large, Middle, Small, Wide, Error, LargeLong }
    public enum Icon { Caution, Edit, Info, Reward, None }

    /// <summary>
    /// The buttons of a dialog from left to right: L large, S small; Mi neutral, Ne negative, Po positive.
    /// </summary>
    public enum Button
    {
        L_Mi, L_Mi_Mi, L_Mi_Po, L_Mi_Ne, L_Ne_Po, L_Po,
        S_Mi, S_Mi_Mi, S_Mi_Mi_Mi, S_Mi_Mi_Po, S_Mi_Ne, S_Mi_Ne_Po, S_Mi_Po, S_Mi_Po_Po, S_Ne_Po, S_Po,
    }

    public enum ButtonLabel { Ok, Cancel, Yes, No, Close, Use }

    /// <summary>The kind of thing that a web page in a dialog is about: a draw or an event.</summary>
    public enum ParameterType { Scout, EventVote }

    /// <summary>The layers that dialogs share, from back to front.</summary>
    static readonly App.UI[] s_dialogLayers = [App.UI.Front, App.UI.Fore, App.UI.Overlay];

    static readonly enStatusCode[] s_refusalCodes =
    [
        enStatusCode.NotEnough, enStatusCode.NotEnoughItem, enStatusCode.NotEnoughCoin, enStatusCode.NotEnoughDiamond,
        enStatusCode.ConsumeLimit, enStatusCode.UpperLimit,
    ];

    /// <summary>All layers before the screen on which a dialog may stand.</summary>
    static readonly App.UI[] s_frontLayers = [.. s_dialogLayers, App.UI.WebView, App.UI.Footer];
    static int s_openCount;
    int m_openOrder, m_layerIndex = -1;

    public UIDialogWindow window = null!;

    /// <summary>Null when the dialog was made without a title.</summary>
    public UIDialogTitle? title;
    public SceneObject? ui;
    public UIDialogButton button = null!;

    /// <summary>
    /// Called each time the dialog has come in or gone out, after the callback that was given to <see cref="In"/> or
    /// <see cref="Out"/>.
    /// </summary>
    public Action? FinishIn, FinishOut;

    /// <summary>Whether the tutorial darkens the screen itself, so that dialogs needn't.</summary>
    public static Func<bool>? IsTutorialFilterOn { get; set; }

    /// <summary>Whether any dialog stands in front of the screen.</summary>
    public static bool IsAnyOpen => Array.Exists(s_frontLayers, static layer =>
    {
        foreach (var child in AppUIManager.GetPanel(layer).Object.Children)
            if (child.ActiveInScene && child.Get<UIDialog>() != null) return true;
        return false;
    });

    /// <summary>Whether the dialog is open, from the start of its coming in to the end of its going out.</summary>
    public new bool IsActive { get; private set; }

    /// <summary>Whether the dialog is moving, which blocks all touches.</summary>
    public bool IsMoving => IsCollider;
    public bool IsCollider { get; private set; }

    /// <summary>A routine may yield an open dialog to wait until it has left.</summary>
    bool IPending.IsPending => IsActive && !IsDiscarded;

    public Tag TagName => Object.Get<AppTag>()?.Tag ?? default;

    public virtual void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        MoveBeforeLists();
        IsActive = true;
        HoldTouches();
        Object.Active = true;
        window.backCollider.Enabled = true;
        enableFilter(false);
        if (button is { OnlyButton.Collider: { } onlyArea }) TouchSystem.Instance.NextButton = onlyArea.Object;
        bool hasShade = DialogShade.IsOn;
        if (hasShade) DialogShade.PutUnder(this);
        BringToFront();
        var anime = AnimatorHelper.Get(window.anime);
        anime.Stop();
        bool replacesOtherDialog = LeavingDialog.TryTurnInto(this);
        anime.Play(replacesOtherDialog ? "Next" : "In", finishedObject =>
        {
            ReleaseTouches();
            if (hasShade) DialogShade.RestoreOwnShade(this);
            finishDel?.Invoke(finishedObject);
            FinishIn?.Invoke();
        }, updateDel);
    }

    /// <summary>Opens the dialog for this one time; it is discarded when it has closed.</summary>
    public UIDialog InOnce()
    {
        FinishOut += () => Object.Discard();
        In();
        return this;
    }

    public virtual void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        if (!Object.Active)
        {
            // The dialog is closed already, and no animation is left to wait for.
            finishDel?.Invoke(window.anime.Object);
            return;
        }
        HoldTouches();
        if (window.filter is { Active: true })
        {
            DialogShade.PutUnder(this);
            Panel.BringToFront(Object);
        }
        LeavingDialog.Capture(this);
        var anime = AnimatorHelper.Get(window.anime);
        anime.Stop();
        anime.Play("Out", finishedObject =>
        {
            IsActive = false;
            ReleaseTouches();
            if (window.filter != null) window.filter.Active = true;
            window.backCollider.Enabled = false;
            Object.Active = false;
            enableFilter(true);
            finishDel?.Invoke(finishedObject);
            FinishOut?.Invoke();
        }, updateDel);
    }

    /// <summary>
    /// Wraps the handler of a call that the open dialog makes. When the player has too little or too much of something,
    /// the dialog closes and another one says so; the page stays. All other errors go to
    /// <paramref name="onOtherError"/>.
    /// </summary>
    public Action<enStatusCode> CloseOnRefusal(Action<enStatusCode> onOtherError) => status =>
    {
        Tag tag = TagName;
        if (!s_refusalCodes.Contains(status)) onOtherError(status);
        else
            Out(_ => UIDialogManager.Tell(Icon.Caution, DialogNetworkError.GetTitleText(status),
                DialogNetworkError.GetErrorText(status), tag, onClosed: null, App.UI.Fore));
    };

    /// <summary>Shows the dialog at once. <see cref="Off"/> hides it for a moment.</summary>
    [ForPatches] public virtual void On(ObjectDelegate? finishDel = null)
    {
        Object.Active = true;
        BringToFront();
        AnimatorHelper.Get(window.anime).Play("On", finishDel);
    }

    [ForPatches] public virtual void Off(ObjectDelegate? finishDel = null) =>
        AnimatorHelper.Get(window.anime).Play("Off", finishedObject =>
        {
            finishDel?.Invoke(finishedObject);
            Object.Active = false;
        });

    public void SetTitleIcon(Icon type) => title!.SetIcon(type);
    public void SetTitleText(string text) => title!.SetText(text);

    /// <summary>The dialog that holds a component.</summary>
    public static UIDialog Of(Component content) => content.Object.FindAbove<UIDialog>()!;

    /// <summary>
    /// Whether this dialog lies in front of another one on the same layer: the dialog opened last does.
    /// </summary>
    public bool IsBefore(UIDialog otherDialog) => m_openOrder > otherDialog.m_openOrder;

    /// <summary>
    /// Moves a dialog that opens over one with a list to the next layer, since a list's camera draws above its whole
    /// layer.
    /// </summary>
    void MoveBeforeLists()
    {
        if (m_layerIndex < 0) m_layerIndex = Array.IndexOf(s_dialogLayers, AppUIManager.GetUI(Object));
        if (m_layerIndex < 0) return;
        int targetIndex = m_layerIndex;
        for (int i = m_layerIndex; i < s_dialogLayers.Length; i++)
            foreach (var layerChild in AppUIManager.GetPanel(s_dialogLayers[i]).Object.Children)
                if (layerChild.Get<UIDialog>() is { IsActive: true } otherDialog && otherDialog != this
                    && otherDialog.m_layerIndex <= m_layerIndex)
                {
                    bool hasScrollView = layerChild.FindFirst<UIScrollViewCameraBase>() != null;
                    // A list draws above the layer of its dialog.
                    int firstFreeLayer = hasScrollView ? i + 1 : i;
                    targetIndex = Math.Max(targetIndex, firstFreeLayer);
                }
        MoveToPanel(AppUIManager.GetPanel(s_dialogLayers[Math.Min(targetIndex, s_dialogLayers.Length - 1)]).Object);
    }

    void MoveToPanel(SceneObject panel)
    {
        int oldLayer = Object.Layer;
        if (oldLayer == panel.Layer) return;
        Object.PutUnder(panel, NewPlace.SameOffset);
        ChangeLayer(Object);
        foreach (var list in Object.FindAll<UIScrollViewCamera>()) list.setupDialog();

        // The rows of the dialog's lists stay on their own layer.
        void ChangeLayer(SceneObject sceneObject)
        {
            if (sceneObject.Layer == oldLayer) sceneObject.Layer = panel.Layer;
            foreach (var child in sceneObject.Children) ChangeLayer(child);
        }
    }

    void BringToFront()
    {
        m_openOrder = ++s_openCount;
        Panel.BringToFront(Object);
    }

    // Blocks touches while the dialog comes in or goes out, only once even when it goes out before it has come in.
    void HoldTouches()
    {
        if (!IsMoving) AppUICollider.BlockTouches();
        IsCollider = true;
    }

    void ReleaseTouches()
    {
        AppUICollider.UnblockTouches();
        IsCollider = false;
    }

    void enableFilter(bool enable)
    {
        if (window.filter != null && IsTutorialFilterOn?.Invoke() == true) window.filter.Active = enable;
    }
}
