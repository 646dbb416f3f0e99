namespace Quorel.Ui.Dialog;

/// <summary>A button in the bar of a dialog.</summary>
public sealed class CommonDialogButton : CommonButton
{
    public enum Position { Left, Center, Right }

    [Authored] public Position m_position;

    public Position GetPosition => m_position;

    /// <summary>Grows away from its neighbours when its caption needs the room.</summary>
    public void Fit()
    {
        const float margins = 56, most = 48, smallest = 13;
        if (m_label == null || m_sprite == null || m_collider == null) return;
        // Beyond that it would leave the window.
        while (m_label.Width + margins > m_sprite.Width + most && m_label.FontSize > smallest) m_label.FontSize--;
        float missing = m_label.Width + margins - m_sprite.Width;
        if (missing <= 0) return;
        foreach (var face in Object.All<Sprite>()) face.Width += missing;
        m_collider.Extent += new Vector3(missing, 0, 0);
        Object.Place += new Vector3(missing / 2 * (m_position - Position.Center), 0, 0);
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
