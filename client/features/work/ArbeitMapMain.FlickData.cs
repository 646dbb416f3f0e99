namespace Quorel.Features.Work;

public sealed partial class ArbeitMapMain
{
    /// <summary>The movement of the town after a flick, which runs out within two seconds.</summary>
    sealed class FlickData
    {
        const float MoveTime = 2, SettleTime = 0.9f;

        /// <summary>
        /// The length, in screens, of a flick that takes a second, and by how many places such a flick turns the town.
        /// </summary>
        const float ScreensPerFlick = 1.5f, PlacesPerFlick = 4;

        /// <summary>By which share a very quick flick turns the town further than a slow one of a second.</summary>
        const float QuickFlickBonus = 0.72f;

        /// <summary>
        /// By how much the town turns more slowly after each second, in degrees a second, and for how many seconds it
        /// still turns.
        /// </summary>
        float m_amountMoveAngle, m_amountTime;

        float Deceleration { get => m_amountMoveAngle; set => m_amountMoveAngle = value; }
        float TimeLeft { get => m_amountTime; set => m_amountTime = value; }

        public bool IsMove => TimeLeft > 0 && Deceleration != 0;

        /// <param name="distance">How far the finger has moved to the right, in units.</param>
        public void SetMove(float distance, float seconds)
        {
            float quickness = Math.Clamp((1 - seconds) * QuickFlickBonus + 1, 0, 2);
            float relativeLength = -distance / (UiRoot.DesignWidth * ScreensPerFlick);
            float turnedDegrees = relativeLength * PlacesPerFlick * IntervalAreaAngle * quickness;
            Deceleration = GetDeceleration(turnedDegrees, MoveTime);
            TimeLeft = MoveTime;
        }

        /// <summary>Turns the town by these degrees, more and more slowly until it stands still.</summary>
        public void TurnToRest(float degrees)
        {
            Deceleration = GetDeceleration(degrees, SettleTime);
            TimeLeft = SettleTime;
        }

        /// <summary>How fast the town has to slow down to stand still after these degrees and seconds.</summary>
        static float GetDeceleration(float turnedDegrees, float seconds) => turnedDegrees * 2 / (seconds * seconds);

        public void Stop() => TimeLeft = 0;

        /// <returns>The degrees by which the town turns in this frame.</returns>
        public float AddForce(float step)
        {
            if (!IsMove) return 0;
            float previousTimeLeft = TimeLeft;
            TimeLeft = Math.Max(0, previousTimeLeft - step);
            // The town turns as far in few long frames as in many short ones.
            return Deceleration * (previousTimeLeft * previousTimeLeft - TimeLeft * TimeLeft) / 2;
        }
    }
}
