namespace Quorel.Features.Work;

public sealed partial class ArbeitMapMain
{
    /// <summary>A town that was flicked runs out within two seconds.</summary>
    sealed class FlickData
    {
        const float MoveTime = 2, SettleTime = 0.9f;

        /// <summary>A flick of so many screens turns it by one place, were it as slow as a second.</summary>
        const float Screens = 1.5f;

        float m_amountMoveAngle, m_amountTime;

        public bool IsMove => m_amountTime > 0 && m_amountMoveAngle != 0;

        /// <param name="way">Of the finger to the right, in units.</param>
        public void SetMove(float way, float seconds)
        {
            float accelTime = Math.Clamp((1 - seconds) * 0.72f + 1, 0, 2);
            (m_amountMoveAngle, m_amountTime) = (-way / (UiRoot.DesignWidth * Screens) * IntervalAreaAngle * accelTime
                * 2, MoveTime);
        }

        /// <summary>Runs out after so many degrees.</summary>
        public void Settle(float angle) =>
            (m_amountMoveAngle, m_amountTime) = (angle * 2 / (SettleTime * SettleTime), SettleTime);

        public void Stop() => m_amountTime = 0;

        /// <returns>The degrees by which it turns in this frame.</returns>
        public float AddForce(float step)
        {
            if (!IsMove) return 0;
            float before = m_amountTime;
            m_amountTime = Math.Max(0, m_amountTime - step);
            // As far in few long frames as in many short ones.
            return m_amountMoveAngle * (before * before - m_amountTime * m_amountTime) / 2;
        }
    }
}
