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
    float m_usualWidth, m_buttonGap;

    public bool IsPress =>
        Array.Find(m_buttons, static button => button.IsActive && button.IsCollider) is { Collider: { } area }
            && !AppAndroidBackManager.IsCovered(area);

    /// <summary>The only visible button; null when there are several.</summary>
    public CommonDialogButton? OnlyButton =>
        m_buttons.Where(static button => button.Object.Active).ToArray() is [var onlyButton] ? onlyButton : null;

    public bool HasChoice => OnlyButton == null || GoldenButton != null;

    /// <summary>
    /// The only golden button in the dialog's content, such as the one for a new title's reward; null without one.
    /// </summary>
    CommonButton? GoldenButton =>
        UIDialog.Of(this).ui?.FindAll<CommonButton>()
            .Where(static button => button.Object.ActiveInScene && button.IsGolden).ToArray() is [var goldenButton]
            ? goldenButton
            : null;

    public void SetLabel(Position position, string text)
    {
        if (FindButton(position) is not { } button) return;
        button.SetLabel(text);
        ArrangeButtons();
    }

    public void Enable(Position position, bool enable)
    {
        if (enable) FindButton(position)?.Enable();
        else FindButton(position)?.Disable();
    }

    public void EnableRight(bool enable) => Enable(Position.Right, enable);
    public void EnableColliderOnly(Position position, bool enable) => FindButton(position)?.EnableCollider(enable);
    [ForPatches] public void SetActive(Position position, bool active) => FindButton(position)?.SetActive(active);

    /// <summary>Replaces what a press does. A greyed-out button does nothing.</summary>
    public void SetDelegate(Position position, Action? callback) => FindButton(position)?.SetDelegate(state =>
    {
        if (state == CommonButton.State.NonGreyedOut) callback?.Invoke();
    });

    /// <summary>
    /// Hides one of two buttons and moves the other one to the middle, or shows both at their places again.
    /// </summary>
    public void Hide(Position position, bool isHide)
    {
        foreach (var button in m_buttons)
        {
            var buttonObject = button.Object;
            if (button.m_position == position) buttonObject.Active = !isHide;
            else if (isHide)
            {
                m_positionX_default ??= buttonObject.Position.X;
                buttonObject.Position = new(0, buttonObject.Position.Y, 0);
            }
            else if (m_positionX_default is { } x) buttonObject.Position = new(x, buttonObject.Position.Y, 0);
        }
    }

    public List<CommonDialogButton> GetActiveList() =>
        [.. m_buttons.Where(static button => button.IsActive && !button.IsGreyedOut)];

    public void ForcePress()
    {
        var usableButtons = GetActiveList();
        var button = usableButtons.Count == 1
            ? usableButtons[0]
            : Array.Find(m_buttons, static button => isCloseTargetString(button.Text));
        button?.CallBack?.Invoke(null);
    }

    public void Confirm()
    {
        var usableButtons = GetActiveList();
        var button = usableButtons.Find(static button => button.m_type == CommonButton.Type.Positive) ?? GoldenButton
            ?? (usableButtons.Count == 1 ? usableButtons[0] : null);
        button?.CallBack?.Invoke(null);
    }

    public bool HasButton(string? caption) => GetActiveList().Exists(button => button.Text == caption);

    protected override void Reset()
    {
        base.Reset();
        setHierarchyArray(out m_buttons);
    }

    /// <summary>
    /// Widens the buttons to fit their captions. When the dialog is too narrow for that, buttons with room to spare
    /// shrink.
    /// </summary>
    void ArrangeButtons()
    {
        // No dialog is wider than this in upright windows.
        const float maxWidth = 640, margins = 56;
        if (m_usualWidth == 0)
        {
            m_usualWidth = m_buttons[0].Width;
            if (m_buttons.Length > 1)
            {
                float distanceOfMiddles = m_buttons[1].Object.Position.X - m_buttons[0].Object.Position.X;
                m_buttonGap = distanceOfMiddles - m_usualWidth;
            }
        }
        float windowWidth = Object.FindAbove<UIDialogWindow>()?.frontCollider.Object.Get<Sprite>()?.Width ?? maxWidth;
        float availableWidth = Math.Min(windowWidth, maxWidth) - margins - m_buttonGap * (m_buttons.Length - 1);
        while (m_buttons.Sum(static button => button.RequiredWidth) > availableWidth
            && m_buttons.MaxBy(static button => button.RequiredWidth)!.TryShrinkFont()) { }

        float wantedWidth = m_buttons.Sum(button => Math.Max(m_usualWidth, button.RequiredWidth)),
            shrinkableWidth = wantedWidth - m_buttons.Sum(static button => button.RequiredWidth);
        bool mustShrink = wantedWidth > availableWidth && shrinkableWidth > 0;
        float excessWidth = wantedWidth - availableWidth;
        float shrinkShare = mustShrink ? Math.Min(1, excessWidth / shrinkableWidth) : 0;
        foreach (var button in m_buttons)
        {
            float spareWidth = Math.Max(0, m_usualWidth - button.RequiredWidth);
            button.Width = button.RequiredWidth + spareWidth * (1 - shrinkShare);
        }

        float x = -(m_buttons.Sum(static button => button.Width) + m_buttonGap * (m_buttons.Length - 1)) / 2;
        foreach (var button in m_buttons)
        {
            button.Object.Position = button.Object.Position with { X = x + button.Width / 2 };
            x += button.Width + m_buttonGap;
        }
    }

    CommonDialogButton? FindButton(Position position) => Array.Find(m_buttons, button => button.m_position == position);

    static bool isCloseTargetString(string caption)
    {
        if (AppAndroidBackManager.Instance?.ClosingWords is not { } closingWords) return false;
        string screen = AppSceneManager.CurrentScene.ToString();
        return closingWords.list.Exists(closingWord => (closingWord.SceneType == screen
            || closingWord.SceneType == nameof(AppSceneType.SceneType.None)) // closes dialogs on all screens
            && Enum.TryParse(closingWord.Category, out FixedStringAppCategory.ID category)
            && FixedStringManager.Instance?.GetString(category, closingWord.ID) == caption);
    }
}
