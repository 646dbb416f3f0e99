namespace Quorel.Ui.Widgets;

/// <summary>Presses its button again and again while a finger stays on it, the faster the longer.</summary>
public sealed class HeldButton : Component, ITouchReceiver
{
    // Seconds before the repeated presses begin, between the first ones, and between the fastest ones.
    const float RepeatDelay = 0.4f, MaxPressInterval = 0.14f, MinPressInterval = 0.04f;

    /// <summary>The seconds between two repeated presses, as a part of those before the last press.</summary>
    const float PressIntervalFactor = 0.92f;

    CommonButton m_button = null!;
    float m_timeToNextPress, m_pressInterval;

    public static void RepeatWhileHeld(params ReadOnlySpan<CommonButton> buttons)
    {
        foreach (var button in buttons) button.Collider!.Object.GetOrAdd<HeldButton>().m_button = button;
    }

    public void OnPress(bool isDown)
    {
        m_timeToNextPress = RepeatDelay;
        m_pressInterval = isDown ? MaxPressInterval : 0;
    }

    // A finger that drags moves a list, and no longer means the button.
    public void OnDragStart() => m_pressInterval = 0;

    protected override void Tick(float step)
    {
        if (m_pressInterval == 0) return;
        // When another finger or a key has begun something with the number, the button may no longer change it.
        if (!m_button.IsCollider || AppUICollider.IsOn || AppScreenCollider.IsOn)
        {
            m_pressInterval = 0;
            return;
        }
        if ((m_timeToNextPress -= step) > 0) return;
        m_timeToNextPress += m_pressInterval;
        m_pressInterval = Math.Max(MinPressInterval, m_pressInterval * PressIntervalFactor);
        // The finger must not press once more when it leaves.
        TouchSystem.Instance.CurrentFinger.Click = ClickRule.Never;
        m_button.CallBack?.Invoke(null);
    }
}
