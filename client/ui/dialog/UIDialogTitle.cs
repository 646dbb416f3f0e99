namespace Quorel.Ui.Dialog;

/// <summary>The plate with the title at the top of a dialog.</summary>
public sealed class UIDialogTitle : Component
{
    /// <summary>How much wider the plate is than its text.</summary>
    const float Margins = 136;
    const float TurnDuration = 0.2f;

    [Authored] public Label? label;
    [Authored] public Sprite? icon;

    /// <summary>The plate behind the text, which grows with long texts.</summary>
    [Authored] public Sprite? plate;
    float m_minPlateWidth, m_turnTime = TurnDuration;
    (string Text, string Icon) m_nextTitle;

    public string Text => ShowsOldTitle ? m_nextTitle.Text : label?.Text ?? "";
    public string Icon => ShowsOldTitle ? m_nextTitle.Icon : icon?.Name ?? "";

    /// <summary>Whether the plate is turning over and still shows the last dialog's title.</summary>
    bool ShowsOldTitle => m_turnTime < TurnDuration / 2;

    public void SetText(string text)
    {
        if (ShowsOldTitle) m_nextTitle.Text = text;
        else SetLabelText(text);
    }

    public void SetIcon(UIDialog.Icon type) => SetIcon(UIDialogManagerBase.GetBeltIconName(type));

    public void SetIcon(string name)
    {
        if (ShowsOldTitle) m_nextTitle.Icon = name;
        else if (icon != null) icon.Name = name;
    }

    /// <summary>Shows the title of the last dialog first, then turns the plate over to this dialog's title.</summary>
    /// <param name="lastTitle">The title of the last dialog; null when it had none.</param>
    public void TurnOverFrom(string? lastTitle, string lastIconName)
    {
        if ((lastTitle, lastIconName) == (Text, Icon)) return;
        m_nextTitle = (Text, Icon);
        // Without a last title only the second half of the turn is shown, in which the new title appears.
        const float halfTurnTime = TurnDuration / 2;
        m_turnTime = lastTitle == null ? halfTurnTime : 0;
        if (lastTitle != null) Show(lastTitle, lastIconName);
        UpdateTurn();
    }

    protected override void Tick(float step)
    {
        if (m_turnTime >= TurnDuration) return;
        bool showedOldTitle = ShowsOldTitle;
        m_turnTime = MathF.Min(m_turnTime + Time.StepWithoutHitches, TurnDuration);
        bool isHalfTurned = showedOldTitle && !ShowsOldTitle;
        if (isHalfTurned) Show(m_nextTitle.Text, m_nextTitle.Icon);
        UpdateTurn();
    }

    void UpdateTurn() => Object.Scale = new(1, MathF.Abs(1 - 2 * m_turnTime / TurnDuration), 1);

    void Show(string text, string iconName)
    {
        SetLabelText(text);
        if (icon != null) icon.Name = iconName;
    }

    void SetLabelText(string text)
    {
        if (label == null) return;
        label.Text = text;
        if (plate == null) return;
        if (m_minPlateWidth == 0) m_minPlateWidth = plate.Width;
        plate.Width = MathF.Max(m_minPlateWidth, MathF.Ceiling(label.Width) + Margins);
        if (icon != null) icon.Object.Position = icon.Object.Position with { X = -plate.Width / 2 };
    }
}
