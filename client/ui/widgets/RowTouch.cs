namespace Quorel.Ui.Widgets;

/// <summary>
/// Lets a row that can be pressed give way a little under the finger, and click when the press does something.
/// </summary>
public sealed class RowTouch : Component, ITouchReceiver
{
    const float Pressed = 0.975f, Speed = 0.4f;
    float m_size = 1, m_to = 1;

    public void OnPress(bool down) => m_to = down && Object.Get<TouchEvents>()?.Click != null ? Pressed : 1;

    // A row with another sound has a helper for that.
    public void OnClick()
    {
        if (Object.Get<TouchEvents>()?.Click != null && Object.Get<AppClickSoundHelper>() == null)
            AppBasicCueSheet.ClickPlay();
    }

    protected override void Animate(float step)
    {
        if (m_size == m_to) return;
        m_size = m_size < m_to ? Math.Min(m_size + Speed * step, m_to) : Math.Max(m_size - Speed * step, m_to);
        Object.Scale = new(m_size, m_size, 1);
    }

    protected override void Hidden() => (m_size, m_to, Object.Scale) = (1, 1, Vector3.One);
}
