namespace Quorel.Ui.Widgets;

/// <summary>Presses its button again and again while a finger stays on it, the faster the longer.</summary>
public sealed class HeldButton : Component, ITouchReceiver
{
    // Seconds before the repeated presses begin, between the first ones, and between the fastest ones.
    const float RepeatDelay = 0.4f, MaxPause = 0.14f, MinPause = 0.04f;

    /// <summary>The length of each pause, as a part of the one before.</summary>
    const float PauseFactor = 0.92f;

    CommonButton m_button = null!;
    float m_timeLeft, m_pause;

    public static void RepeatWhileHeld(params ReadOnlySpan<CommonButton> buttons)
    {
        foreach (var button in buttons) button.Collider!.Object.GetOrAdd<HeldButton>().m_button = button;
    }

    public void OnPress(bool isDown)
    {
        m_timeLeft = RepeatDelay;
        m_pause = isDown ? MaxPause : 0;
    }

    // A finger that drags moves a list, and no longer means the button.
    public void OnDragStart() => m_pause = 0;

    protected override void Tick(float step)
    {
        if (m_pause == 0) return;
        // When another finger or a key has begun something with the number, the button may no longer change it.
        if (!m_button.IsCollider || AppUICollider.IsOn || AppScreenCollider.IsOn)
        {
            m_pause = 0;
            return;
        }
        if ((m_timeLeft -= step) > 0) return;
        m_timeLeft += m_pause;
        m_pause = Math.Max(MinPause, m_pause * PauseFactor);
        // The finger must not press once more when it leaves.
        TouchSystem.Instance.CurrentFinger.Click = ClickRule.Never;
        m_button.CallBack?.Invoke(null);
    }
}
