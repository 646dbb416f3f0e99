namespace Quorel.Ui.Dialog;

/// <summary>A button in the bar of a dialog.</summary>
public sealed class CommonDialogButton : CommonButton
{
    public enum Position { Left, Center, Right }

    [Authored] public Position m_position;

    public Position GetPosition => m_position;

    /// <summary>The width of the button's two ends together.</summary>
    const float EndsWidth = 70;

    /// <summary>The width that the caption needs, with the two ends of the button.</summary>
    internal float RequiredWidth => m_label == null ? 0 : m_label.Width + EndsWidth;

    internal float Width
    {
        get => m_sprite?.Width ?? 0;
        set
        {
            float addedWidth = value - Width;
            foreach (var face in Object.FindAll<Sprite>()) face.Width += addedWidth;
            if (m_collider != null) m_collider.Extent += new Vector3(addedWidth, 0, 0);
        }
    }

    /// <summary>
    /// Makes the caption's font a little smaller. Returns false when a smaller caption couldn't be read.
    /// </summary>
    internal bool TryShrinkFont()
    {
        const float minFontSize = 13;
        if (m_label == null || m_label.FontSize <= minFontSize) return false;
        m_label.FontSize--;
        return true;
    }

    protected override void playSound()
    {
        switch (m_type)
        {
            case Type.Positive: AppBasicCueSheet.OkPlay(); break;
            case Type.Negative or Type.Middle: AppBasicCueSheet.ClosePlay(); break;
        }
    }
}
