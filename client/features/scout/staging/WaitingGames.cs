namespace Quorel.Features.Scout.Staging;

/// <summary>
/// Gives the waiting figures something to do every few seconds, and never the same thing twice running.
/// </summary>
public sealed class WaitingGames : Component
{
    enum Game { Lean, Gull, Wave, Doze, Jump, Seal }

    /// <summary>Seconds from the arrival of the figures until they stand still and breathe.</summary>
    const float StandDelay = 2.1f;

    /// <summary>
    /// How much later in its clip each figure begins to breathe than the one before, so that they aren't in step.
    /// </summary>
    const float BreathOffset = 0.37f;

    /// <summary>Seconds from the arrival of the figures until the first game begins.</summary>
    const float FirstGameDelay = 3;

    /// <summary>The shortest time between the starts of two games, and the most that chance adds, in seconds.</summary>
    const float MinGamePause = 5, GamePauseSpread = 4;

    static readonly int s_gameCount = Enum.GetValues<Game>().Length;

    /// <summary>Plays the games that move all waiting figures at once.</summary>
    [Authored, Plays("Lean", "Gull", "Seal")] Animator m_queue = null!;

    /// <summary>The moves that are still to come, with the time at which each begins.</summary>
    readonly List<(float StartTime, int GuestIndex, string Move)> m_moves = [];
    IReadOnlyList<SceneObject> m_guests = [];
    float m_waitedTime, m_nextGameTime;
    Game? m_lastGame;

    /// <summary>1 while the figures wait. Set by clips.</summary>
    [Authored]
    public int Waits
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            m_waitedTime = 0;
            m_nextGameTime = FirstGameDelay;
            m_moves.Clear();
        }
    }

    public void SetGuests(IReadOnlyList<SceneObject> guests) => m_guests = guests;

    protected override void Tick(float step)
    {
        if (Waits == 0 || m_guests.Count == 0) return;
        bool wasTimeToStand = m_waitedTime >= StandDelay;
        m_waitedTime += step;
        bool isTimeToStand = m_waitedTime >= StandDelay;
        if (isTimeToStand && !wasTimeToStand)
            for (int i = 0; i < m_guests.Count; i++) PlayMove(i, "stand", startOffset: i * BreathOffset % 1);
        for (int i = m_moves.Count - 1; i >= 0; i--)
        {
            if (m_moves[i].StartTime > m_waitedTime) continue;
            PlayMove(m_moves[i].GuestIndex, m_moves[i].Move, startOffset: 0);
            m_moves.RemoveAt(i);
        }
        if (m_waitedTime < m_nextGameTime) return;
        m_nextGameTime = m_waitedTime + MinGamePause + GamePauseSpread * Random.Shared.NextSingle();
        var game = (Game)Random.Shared.Next(s_gameCount);
        var followingGame = (Game)(((int)game + 1) % s_gameCount);
        if (game == m_lastGame) game = followingGame;
        m_lastGame = game;
        StartGame(game, Random.Shared.Next(m_guests.Count));
    }

    void PlayMove(int guestIndex, string move, float startOffset) =>
        m_guests[guestIndex].Get<CharactorSdScript>()!.ctrlActAnimator!.Play(move, startOffset);

    void StartGame(Game game, int guestIndex)
    {
        int neighbourIndex = guestIndex + 1 < m_guests.Count ? guestIndex + 1 : guestIndex - 1;
        switch (game)
        {
            // The last figure leans, and the push runs down the row to the first, who pushes back.
            case Game.Lean: m_queue.Play("Lean", startProgress: 0); break;
            case Game.Gull:
                m_queue.Play("Gull", startProgress: 0);
                const float lookDelayPerGuest = 0.08f;
                for (int i = 0; i < m_guests.Count; i++)
                    ScheduleMove(delay: lookDelayPerGuest * i, guestIndex: i, "look", duration: 3.4f);
                break;
            // A figure waves to the window, and then its neighbour does, too.
            case Game.Wave:
                ScheduleMove(delay: 0, guestIndex, "wave", duration: 1.6f);
                ScheduleMove(delay: 1.1f, neighbourIndex, "wave", duration: 1.6f);
                break;
            // A figure dozes off, and starts when its neighbour whispers.
            case Game.Doze:
                ScheduleMove(delay: 0, guestIndex, "doze", duration: 3);
                ScheduleMove(delay: 2.5f, neighbourIndex, "whisper", duration: 1.4f);
                ScheduleMove(delay: 3, guestIndex, "start", duration: 1.4f);
                break;
            // A figure jumps twice to see over the hat in front, until its neighbour looks round.
            case Game.Jump:
                ScheduleMove(delay: 0, guestIndex, "jump", duration: 0.9f);
                ScheduleMove(delay: 1, guestIndex, "jump", duration: 0.9f);
                ScheduleMove(delay: 1.4f, neighbourIndex, "look", duration: 2);
                break;
            // The seal slides along below the figures, and all of them lift their feet.
            case Game.Seal: m_queue.Play("Seal", startProgress: 0); break;
        }
    }

    void ScheduleMove(float delay, int guestIndex, string move, float duration)
    {
        bool isAlone = guestIndex < 0; // a single figure has no neighbour
        if (isAlone) return;
        m_moves.Add((m_waitedTime + delay, guestIndex, move));
        m_moves.Add((m_waitedTime + delay + duration, guestIndex, "stand"));
    }
}
