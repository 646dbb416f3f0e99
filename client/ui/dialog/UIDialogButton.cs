using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Ui.Dialog;

/// <summary>The bar of up to three buttons below a dialog. Calls for a position without a button are ignored.</summary>
public sealed class UIDialogButton : AutoHierarchy, IDialogButtonBar
{
    // What a dialog shows beside its buttons when its content can be shared.
    [Authored] public Animator? ctrlBtnShare, ctrlSpriteLogo, ctrlSpriteQRCode;
    [Authored] public SceneObject? btnShare, ovoSpriteLogo, ovoSpriteQRCode;
    [Authored] public CommonDialogButton[] m_buttons = [];

    float? m_positionX_default;
    float m_usual, m_gap;

    public bool IsPress =>
        Array.Find(m_buttons, static button => button.IsActive && button.IsCollider) is { Collider: { } area }
            && !AppAndroidBackManager.IsOverlapInList(area);

    /// <summary>The only visible button; null when there are several.</summary>
    public CommonDialogButton? Only =>
        m_buttons.Where(static button => button.Object.Active).ToArray() is [var only] ? only : null;

    public bool IsChoice => Only == null || Golden != null;

    /// <summary>
    /// The only golden button in the dialog's content, such as the one for a new title's reward; null without one.
    /// </summary>
    CommonButton? Golden =>
        UIDialog.Of(this).ui?.All<CommonButton>()
            .Where(static ticket => ticket.Object.ActiveInScene && ticket.IsGolden).ToArray() is [var only]
            ? only
            : null;

    public void SetLabel(Position position, string text)
    {
        if (At(position) is not { } button) return;
        button.SetLabel(text);
        Arrange();
    }

    public void Enable(Position position, bool enable)
    {
        if (enable) At(position)?.Enable();
        else At(position)?.Disable();
    }

    public void EnableRight(bool enable) => Enable(Position.Right, enable);
    public void EnableColliderOnly(Position position, bool enable) => At(position)?.EnableCollider(enable);
    public void SetActive(Position position, bool active) => At(position)?.SetActive(active);

    /// <summary>Replaces what a press does. A greyed-out button does nothing.</summary>
    public void SetDelegate(Position position, Action? callback) => At(position)?.SetDelegate(state =>
    {
        if (state == CommonButton.State.NonGreyedOut) callback?.Invoke();
    });

    /// <summary>Takes one of two buttons away and puts the other into the middle, or brings it back.</summary>
    public void Hide(Position position, bool isHide)
    {
        foreach (var button in m_buttons)
        {
            var thing = button.Object;
            if (button.m_position == position) thing.Active = !isHide;
            else if (isHide)
            {
                m_positionX_default ??= thing.Place.X;
                thing.Place = new(0, thing.Place.Y, 0);
            }
            else if (m_positionX_default is { } x) thing.Place = new(x, thing.Place.Y, 0);
        }
    }

    public List<CommonDialogButton> GetActiveList() =>
        [.. m_buttons.Where(static button => button.IsActive && !button.IsGreyedOut)];

    public void ForcePress()
    {
        var usable = GetActiveList();
        var button = usable.Count == 1
            ? usable[0]
            : Array.Find(m_buttons, static button => isCloseTargetString(button.Text));
        button?.CallBack?.Invoke(null);
    }

    public void Confirm()
    {
        var usable = GetActiveList();
        var button = usable.Find(static button => button.m_type == CommonButton.Type.Positive) ?? Golden
            ?? (usable.Count == 1 ? usable[0] : null);
        button?.CallBack?.Invoke(null);
    }

    public bool Offers(string? caption) => GetActiveList().Exists(button => button.Text == caption);

    protected override void Reset()
    {
        base.Reset();
        setHierarchyArray(out m_buttons);
    }

    /// <summary>
    /// Widens the buttons to fit their captions. When the dialog is too narrow for that, buttons with room to spare
    /// shrink.
    /// </summary>
    void Arrange()
    {
        // In upright windows, even wide dialogs are no wider than this.
        const float upright = 640, margins = 56;
        if (m_usual == 0)
        {
            m_usual = m_buttons[0].Width;
            m_gap = m_buttons.Length > 1 ? m_buttons[1].Object.Place.X - m_buttons[0].Object.Place.X - m_usual : 0;
        }
        float window = Object.Above<UIDialogWindow>()?.frontCollider.Object.Get<Sprite>()?.Width ?? upright;
        float room = Math.Min(window, upright) - margins - m_gap * (m_buttons.Length - 1);
        while (m_buttons.Sum(static button => button.Needs) > room
            && m_buttons.MaxBy(static button => button.Needs)!.Shrink()) { }

        float wanted = m_buttons.Sum(button => Math.Max(m_usual, button.Needs)),
            spare = wanted - m_buttons.Sum(static button => button.Needs);
        float given = wanted > room && spare > 0 ? Math.Min(1, (wanted - room) / spare) : 0;
        foreach (var button in m_buttons)
            button.Width = button.Needs + Math.Max(0, m_usual - button.Needs) * (1 - given);

        float x = -(m_buttons.Sum(static button => button.Width) + m_gap * (m_buttons.Length - 1)) / 2;
        foreach (var button in m_buttons)
        {
            button.Object.Place = button.Object.Place with { X = x + button.Width / 2 };
            x += button.Width + m_gap;
        }
    }

    CommonDialogButton? At(Position position) => Array.Find(m_buttons, button => button.m_position == position);

    static bool isCloseTargetString(string caption)
    {
        if (AppAndroidBackManager.Instance?.GetAsset is not { } words) return false;
        string screen = AppSceneManager.CurrentScene.ToString();
        return words.list.Exists(word => (word.SceneType == screen
            || word.SceneType == nameof(AppSceneType.SceneType.None))
            && Enum.TryParse(word.Category, out FixedStringAppCategory.ID category)
            && FixedStringManager.Instance?.GetString(category, word.ID) == caption);
    }
}
