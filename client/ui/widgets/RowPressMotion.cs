namespace Quorel.Ui.Widgets;

/// <summary>
/// Lets a row that can be pressed give way a little under the finger, and click when the press does something.
/// </summary>
public sealed class RowPressMotion : Component, ITouchReceiver
{
    const float PressedScale = 0.975f;

    /// <summary>By how much the row's scale changes in a second.</summary>
    const float Speed = 0.4f;
    float m_scale = 1, m_targetScale = 1;

    public void OnPress(bool isDown) =>
        m_targetScale = isDown && Object.Get<TouchEvents>()?.Click != null ? PressedScale : 1;

    // Plays the usual sound of a click, except in rows that have an AppClickSoundHelper, which plays another sound.
    public void OnClick()
    {
        if (Object.Get<TouchEvents>()?.Click != null && Object.Get<AppClickSoundHelper>() == null)
            AppBasicCueSheet.ClickPlay();
    }

    protected override void Animate(float step)
    {
        if (m_scale == m_targetScale) return;
        SetScale(m_scale < m_targetScale
            ? Math.Min(m_scale + Speed * step, m_targetScale)
            : Math.Max(m_scale - Speed * step, m_targetScale));
    }

    protected override void Hidden() => SetScale(m_targetScale = 1);

    /// <summary>Scales the row, which may have a scale of its own.</summary>
    void SetScale(float scale)
    {
        Object.Scale *= new Vector3(scale / m_scale, scale / m_scale, 1);
        m_scale = scale;
    }
}
