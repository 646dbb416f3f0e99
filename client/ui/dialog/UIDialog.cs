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
    static readonly App.UI[] s_layers = [App.UI.Front, App.UI.Fore, App.UI.Overlay];

    static readonly enStatusCode[] s_refusals =
    [
        enStatusCode.NotEnough, enStatusCode.NotEnoughItem, enStatusCode.NotEnoughCoin, enStatusCode.NotEnoughDiamond,
        enStatusCode.ConsumeLimit, enStatusCode.UpperLimit,
    ];

    /// <summary>All layers before the screen on which a dialog may stand.</summary>
    static readonly App.UI[] s_front = [.. s_layers, App.UI.WebView, App.UI.Footer];
    static int s_opened;
    int m_opened, m_layer = -1;

    public UIDialogWindow window = null!;

    /// <summary>Null when the dialog was made without a title.</summary>
    public UIDialogTitle? title;
    public SceneObject? ui;
    public UIDialogButton button = null!;

    /// <summary>Called each time the dialog has come in or gone out, after the callback of the single call.</summary>
    public Action? FinishIn, FinishOut;

    /// <summary>Whether the tutorial darkens the screen itself, so that dialogs needn't.</summary>
    public static Func<bool>? IsTutorialFilter { get; set; }

    /// <summary>Whether any dialog stands in front of the screen.</summary>
    public static bool IsAnyOpen => Array.Exists(s_front, static layer =>
    {
        foreach (var child in AppUIManager.GetPanel(layer).Object.Children)
            if (child.ActiveInScene && child.Get<UIDialog>() != null) return true;
        return false;
    });

    /// <summary>Whether the dialog is open, from the start of its coming in to the end of its going out.</summary>
    public new bool IsActive { get; private set; }

    /// <summary>Whether the dialog is moving, which blocks all touches.</summary>
    public bool IsCollider { get; private set; }

    /// <summary>A routine may yield an open dialog to wait until it has left.</summary>
    bool IPending.Waiting => IsActive && !IsDiscarded;

    public Tag TagName => Object.Get<AppTag>()?.Tag ?? default;

    public virtual void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        LieBeforeLists();
        IsActive = true;
        HoldTouches();
        Object.Active = true;
        window.backCollider.Enabled = true;
        Raise();
        enableFilter(false);
        if (button is { Only.Collider: { } only }) TouchSystem.Instance.WayOn = only.Object;
        bool follows = DialogShade.IsOn;
        if (follows) DialogShade.PutUnder(this);
        var anime = AnimatorHelper.Get(window.anime);
        anime.Stop();
        anime.Play(LeavingDialog.GivePaper(this) ? "Next" : "In", thing =>
        {
            ReleaseTouches();
            if (follows) DialogShade.GiveBack(this);
            finishDel?.Invoke(thing);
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
        if (window.filter is { Active: true }) DialogShade.PutUnder(this);
        LeavingDialog.Keep(this);
        var anime = AnimatorHelper.Get(window.anime);
        anime.Stop();
        anime.Play("Out", thing =>
        {
            IsActive = false;
            ReleaseTouches();
            if (window.filter != null) window.filter.Active = true;
            window.backCollider.Enabled = false;
            Object.Active = false;
            enableFilter(true);
            finishDel?.Invoke(thing);
            FinishOut?.Invoke();
        }, updateDel);
    }

    /// <summary>
    /// Wraps the handler of a call that the open dialog makes. When the player has too little or too much of something,
    /// the dialog closes and another one says so; the page stays. All other errors go to <paramref name="next"/>.
    /// </summary>
    public Action<enStatusCode> Hears(Action<enStatusCode> next) => status =>
    {
        Tag tag = TagName;
        if (!s_refusals.Contains(status)) next(status);
        else
            Out(_ => UIDialogManager.Tell(Icon.Caution, DialogNetworkError.GetTitleText(status),
                DialogNetworkError.GetErrorText(status), tag, null, App.UI.Fore));
    };

    /// <summary>Shows the dialog at once. <see cref="Off"/> hides it for a moment.</summary>
    public virtual void On(ObjectDelegate? finishDel = null)
    {
        Object.Active = true;
        Raise();
        AnimatorHelper.Get(window.anime).Play("On", finishDel);
    }

    public virtual void Off(ObjectDelegate? finishDel = null) => AnimatorHelper.Get(window.anime).Play("Off", thing =>
    {
        finishDel?.Invoke(thing);
        Object.Active = false;
    });

    public void SetTitleIcon(Icon type) => title!.SetIcon(type);
    public void SetTitleText(string text) => title!.SetText(text);

    /// <summary>The dialog that holds a component.</summary>
    public static UIDialog Of(Component content) => content.Object.Above<UIDialog>()!;

    /// <summary>
    /// Whether this dialog lies in front of another one on the same layer: the dialog opened last does.
    /// </summary>
    public bool IsBefore(UIDialog other) => m_opened > other.m_opened;

    /// <summary>
    /// Moves a dialog that opens over one with a list to the next layer, since a list's camera draws above its whole
    /// layer.
    /// </summary>
    void LieBeforeLists()
    {
        if (m_layer < 0) m_layer = Array.IndexOf(s_layers, AppUIManager.GetUI(Object));
        if (m_layer < 0) return;
        int to = m_layer;
        for (int i = m_layer; i < s_layers.Length; i++)
            foreach (var thing in AppUIManager.GetPanel(s_layers[i]).Object.Children)
                if (thing.Get<UIDialog>() is { IsActive: true } other && other != this && other.m_layer <= m_layer)
                    to = Math.Max(to, thing.First<UIScrollViewCameraBase>() == null ? i : i + 1);
        PutOn(AppUIManager.GetPanel(s_layers[Math.Min(to, s_layers.Length - 1)]).Object);
    }

    void PutOn(SceneObject panel)
    {
        int from = Object.Layer;
        if (from == panel.Layer) return;
        Object.PutUnder(panel, Keep.OwnPlace);
        Change(Object);
        foreach (var list in Object.All<UIScrollViewCamera>()) list.setupDialog();

        // The rows of the dialog's lists stay on their own layer.
        void Change(SceneObject thing)
        {
            if (thing.Layer == from) thing.Layer = panel.Layer;
            foreach (var child in thing.Children) Change(child);
        }
    }

    void Raise()
    {
        m_opened = ++s_opened;
        Panel.Raise(Object);
    }

    // A moving dialog holds touches only once, even when it turns round on its way.
    void HoldTouches()
    {
        if (!IsCollider) AppUICollider.On();
        IsCollider = true;
    }

    void ReleaseTouches()
    {
        AppUICollider.Off();
        IsCollider = false;
    }

    void enableFilter(bool enable)
    {
        if (window.filter != null && IsTutorialFilter?.Invoke() == true) window.filter.Active = enable;
    }
}
