namespace Quorel.Features.Work;

/// <summary>The effect of a hit: a ring, the number that was won, and coins that fly to the counter.</summary>
public sealed class ArbeitHit : Component
{
    const float FlightDuration = 0.45f;

    /// <summary>The part of the flight in which the coins jump out of the hit.</summary>
    const float JumpShare = 0.25f;

    /// <summary>How far from the hit the coins begin their flight.</summary>
    const float StartRadius = 54;

    /// <summary>The angle between two coins at the beginning, in radians.</summary>
    const float CoinAngle = 1.9f;

    /// <summary>How many hits in quick succession bring confetti, and how many pieces of it.</summary>
    const int ConfettiStreak = 4, ConfettiCount = 8;

    [Authored, Plays("Burst")] Animator m_anime = null!;
    [Authored] Label m_num = null!;
    [Authored] SceneObject[] m_coins = [];
    [Authored] Particles m_confetti = null!;

    readonly Vector3[] m_startPositions = new Vector3[4];
    Vector3 m_counterPosition;
    float m_time;
    Action? m_onArrival;

    /// <param name="counterPosition">The place of the counter.</param>
    /// <param name="streak">The number of hits in quick succession. The ring grows with this number, and from the
    /// fourth hit on there is confetti.</param>
    public void Burst(Vector3 counterPosition, int amount, int streak, Action onArrival)
    {
        var position = Object.Position;
        m_counterPosition = counterPosition - position;
        m_time = 0;
        m_onArrival = onArrival;
        float scaleForStreak = streak switch { <= 1 => 1, 2 => 1.15f, 3 => 1.3f, _ => 1.5f };
        m_anime.Object.Scale = new(scaleForStreak, scaleForStreak, 1);
        m_anime.Play("Burst", startProgress: 0);
        m_num.Text = $"+{amount}";
        // Coins of hits at different places begin in different directions.
        float firstAngle = position.X; // in effect a random angle
        for (int i = 0; i < m_coins.Length; i++)
        {
            float angle = i * CoinAngle + firstAngle;
            var direction = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
            m_startPositions[i] = direction * StartRadius;
        }
        if (streak >= ConfettiStreak) m_confetti.Emit(ConfettiCount);
    }

    protected override void Tick(float step)
    {
        m_time += step;
        float progress = Math.Clamp(m_time / FlightDuration, 0, 1);
        for (int i = 0; i < m_coins.Length; i++)
        {
            var coin = m_coins[i];
            coin.Active = progress < 1;
            float jumpProgress = Math.Min(1, progress / JumpShare);
            // The coin flies to the counter faster and faster.
            float flightProgress = progress * progress;
            var jumpPosition = m_startPositions[i] * jumpProgress;
            coin.Position = Vector3.Lerp(jumpPosition, m_counterPosition, flightProgress);
        }
        if (progress < 1) return;
        m_onArrival?.Invoke();
        m_onArrival = null;
    }
}
