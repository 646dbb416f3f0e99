namespace Quorel.Ui.Widgets;

/// <summary>Presses its button again and again while a finger stays on it, the faster the longer.</summary>
public sealed class HeldButton : Component, ITouchReceiver
{
    // Seconds before the repeated presses begin, between the first ones, and between the fastest ones.
    const float RepeatDelay = 0.4f, MaxPressInterval = 0.14f, MinPressInterval = 0.04f;

    /// <summary>By what the seconds between two repeated presses are multiplied after each press.</summary>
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

    // A finger that begins to drag scrolls a list, so it no longer presses the button.
    public void OnDragStart() => m_pressInterval = 0;

    protected override void Tick(float step)
    {
        bool isHeld = m_pressInterval != 0;
        if (!isHeld) return;
        // Another finger or a key may have locked the screen, for instance by confirming the number that the button
        // changes.
        if (!m_button.IsCollider || AppUICollider.IsOn || AppScreenCollider.IsOn)
        {
            m_pressInterval = 0;
            return;
        }
        if ((m_timeToNextPress -= step) > 0) return;
        m_timeToNextPress += m_pressInterval;
        m_pressInterval = Math.Max(MinPressInterval, m_pressInterval * PressIntervalFactor);
        // The finger must not press once more when it leaves.
        TouchSystem.Instance.CurrentFinger.ClickRule = ClickRule.Never;
        m_button.CallBack?.Invoke(null);
    }
}
