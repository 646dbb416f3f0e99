namespace Quorel.Features.Work;

public sealed partial class ArbeitMapMain
{
    /// <summary>The movement of the town after a flick, which runs out within two seconds.</summary>
    sealed class FlickData
    {
        const float MoveTime = 2, SettleTime = 0.9f;

        /// <summary>The length, in screens, of a flick that takes a second and turns the town by four places.</summary>
        const float ScreensPerFlick = 1.5f;

        /// <summary>How much further a flick turns the town for each second that it is shorter than one.</summary>
        const float QuickFlickBonus = 0.72f;

        /// <summary>
        /// By how much the town turns more slowly after each second, in degrees a second, and for how many seconds it
        /// still turns.
        /// </summary>
        float m_amountMoveAngle, m_amountTime;

        public bool IsMove => m_amountTime > 0 && m_amountMoveAngle != 0;

        /// <param name="distance">The way of the finger to the right, in units.</param>
        public void SetMove(float distance, float seconds)
        {
            float quickness = Math.Clamp((1 - seconds) * QuickFlickBonus + 1, 0, 2);
            float relativeLength = -distance / (UiRoot.DesignWidth * ScreensPerFlick);
            float deceleration = relativeLength * IntervalAreaAngle * quickness * 2;
            (m_amountMoveAngle, m_amountTime) = (deceleration, MoveTime);
        }

        /// <summary>Turns the town by an angle, in degrees, more and more slowly until it stands still.</summary>
        public void Settle(float angle)
        {
            float deceleration = angle * 2 / (SettleTime * SettleTime);
            (m_amountMoveAngle, m_amountTime) = (deceleration, SettleTime);
        }

        public void Stop() => m_amountTime = 0;

        /// <returns>The degrees by which the town turns in this frame.</returns>
        public float AddForce(float step)
        {
            if (!IsMove) return 0;
            float previousTimeLeft = m_amountTime, timeLeft = Math.Max(0, previousTimeLeft - step);
            m_amountTime = timeLeft;
            // The town turns as far in few long frames as in many short ones.
            float deceleration = m_amountMoveAngle;
            return deceleration * (previousTimeLeft * previousTimeLeft - timeLeft * timeLeft) / 2;
        }
    }
}
