namespace Quorel.Ui.Widgets;

/// <summary>Presses its button again and again while a finger stays on it, the faster the longer.</summary>
public sealed class HeldButton : Component, ITouchReceiver
{
    // Seconds before the repeated presses begin, between the first ones, and between the fastest ones.
    const float Patience = 0.4f, Slow = 0.14f, Fast = 0.04f;

    /// <summary>The length of each pause, as a part of the one before.</summary>
    const float Hurry = 0.92f;

    CommonButton m_button = null!;
    float m_left, m_pause;

    public static void Let(params ReadOnlySpan<CommonButton> buttons)
    {
        foreach (var button in buttons) button.Collider!.Object.GetOrAdd<HeldButton>().m_button = button;
    }

    public void OnPress(bool down) => (m_left, m_pause) = (Patience, down ? Slow : 0);

    // A finger that drags moves a list, and no longer means the button.
    public void OnDragStart() => m_pause = 0;

    protected override void Tick(float step)
    {
        if (m_pause == 0) return;
        // Something that another finger or a key has begun goes on with the number as it was then.
        if (!m_button.IsCollider || AppUICollider.IsOn || AppScreenCollider.IsOn)
        {
            m_pause = 0;
            return;
        }
        if ((m_left -= step) > 0) return;
        m_left += m_pause;
        m_pause = Math.Max(Fast, m_pause * Hurry);
        // The finger must not press once more when it leaves.
        TouchSystem.Instance.Current.Click = ClickRule.Never;
        m_button.CallBack?.Invoke(null);
    }
}
