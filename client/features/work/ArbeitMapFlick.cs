namespace Quorel.Features.Work;

/// <summary>A town that was flicked runs out within two seconds.</summary>
public sealed class ArbeitMapFlick
{
    const float MoveTime = 2;

    /// <summary>A flick of so many screens turns it by one place, were it as slow as a second.</summary>
    const float Screens = 1.5f;

    float m_amountMoveAngle, m_amountTime;

    public bool IsMove => m_amountTime > 0 && m_amountMoveAngle != 0;

    /// <param name="way">Of the finger to the right, in units.</param>
    public void SetMove(float way, float seconds)
    {
        float accelTime = Math.Clamp((1 - seconds) * 0.72f + 1, 0, 2);
        (m_amountMoveAngle, m_amountTime) = (-way / (UiRoot.DesignWidth * Screens) * ArbeitMapMain.IntervalAreaAngle * accelTime * 2, MoveTime);
    }

    public void Stop() => m_amountTime = 0;

    /// <returns>The degrees by which it turns in this frame.</returns>
    public float AddForce(float step)
    {
        if (!IsMove) return 0;
        m_amountTime = Math.Max(0, m_amountTime - step);
        return m_amountMoveAngle * m_amountTime * step;
    }
}
