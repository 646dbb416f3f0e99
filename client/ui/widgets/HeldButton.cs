namespace Quorel.Ui.Widgets;

/// <summary>Presses its button again and again while a finger stays on it, the faster the longer.</summary>
public sealed class HeldButton : Component, ITouchReceiver
{
    // Seconds: before it begins, between the first presses, and between the fastest.
    const float Patience = 0.4f, Slow = 0.14f, Fast = 0.04f;

    /// <summary>How much of each pause is left of the next one.</summary>
    const float Hurry = 0.92f;

    CommonButton m_button = null!;
    float m_left, m_pause;

    public static void Let(params ReadOnlySpan<CommonButton> buttons)
    {
        foreach (var button in buttons) button.Collider!.Object.GetOrAdd<HeldButton>().m_button = button;
    }

    public void OnPress(bool down) => (m_left, m_pause) = (Patience, down ? Slow : 0);

    // A list moves with the finger.
    public void OnDragStart() => m_pause = 0;

    protected override void Tick(float step)
    {
        if (m_pause == 0) return;
        // What another finger or a key has begun goes on with the number of then.
        if (!m_button.IsCollider || AppUICollider.IsOn || AppScreenCollider.IsOn)
        {
            m_pause = 0;
            return;
        }
        if ((m_left -= step) > 0) return;
        m_left += m_pause;
        m_pause = Math.Max(Fast, m_pause * Hurry);
        // The finger has had its presses when it leaves.
        TouchSystem.Instance.Current.Click = ClickRule.Never;
        m_button.CallBack?.Invoke(null);
    }
}
