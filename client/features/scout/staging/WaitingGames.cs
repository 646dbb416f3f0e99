namespace Quorel.Features.Scout.Staging;

/// <summary>
/// Gives the waiting figures something to do every few seconds, and never the same thing twice running.
/// </summary>
public sealed class WaitingGames : Component
{
    /// <summary>
    /// Seconds until the figures stand and breathe, until the first game begins, and between two games.
    /// </summary>
    const float Breath = 2.1f, First = 3, Least = 5, Spread = 4;

    /// <summary>Plays the games that move the whole queue.</summary>
    [Authored, Plays("Lean", "Gull", "Seal")] Animator m_queue = null!;

    readonly List<(float At, int Guest, string Move)> m_acts = [];
    IReadOnlyList<SceneObject> m_guests = [];
    float m_time, m_next;
    int m_last = -1;

    /// <summary>1 while the figures wait. Set by clips.</summary>
    [Authored]
    public int Waits
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            (m_time, m_next) = (0, First);
            m_acts.Clear();
        }
    }

    public void Begin(IReadOnlyList<SceneObject> guests) => m_guests = guests;

    protected override void Tick(float step)
    {
        if (Waits == 0 || m_guests.Count == 0) return;
        float before = m_time;
        m_time += step;
        if (before < Breath && m_time >= Breath)
            for (int i = 0; i < m_guests.Count; i++) Play(i, "stand", i * 0.37f % 1);
        for (int i = m_acts.Count - 1; i >= 0; i--)
        {
            if (m_acts[i].At > m_time) continue;
            Play(m_acts[i].Guest, m_acts[i].Move, 0);
            m_acts.RemoveAt(i);
        }
        if (m_time < m_next) return;
        m_next = m_time + Least + Spread * Random.Shared.NextSingle();
        int game = Random.Shared.Next(6);
        m_last = game == m_last ? (game + 1) % 6 : game;
        Play(m_last, Random.Shared.Next(m_guests.Count));
    }

    void Play(int guest, string move, float from) =>
        m_guests[guest].Get<CharactorSdScript>()!.ctrlActAnimator!.Play(move, from);

    void Play(int game, int who)
    {
        int neighbour = who + 1 < m_guests.Count ? who + 1 : who - 1;
        switch (game)
        {
            // The last figure leans, and the push runs down the row to the first, who pushes back.
            case 0: m_queue.Play("Lean", 0); break;
            case 1:
                m_queue.Play("Gull", 0);
                for (int i = 0; i < m_guests.Count; i++) Act(0.08f * i, i, "look", 3.4f);
                break;
            // A figure waves to the window, and then its neighbour does, too.
            case 2:
                Act(0, who, "wave", 1.6f);
                Act(1.1f, neighbour, "wave", 1.6f);
                break;
            case 3:
                Act(0, who, "doze", 3);
                Act(2.5f, neighbour, "whisper", 1.4f);
                Act(3, who, "start", 1.4f);
                break;
            // A figure jumps to see over a hat.
            case 4:
                Act(0, who, "jump", 0.9f);
                Act(1, who, "jump", 0.9f);
                Act(1.4f, neighbour, "look", 2);
                break;
            // The seal slides through below, and all lift their feet.
            case 5: m_queue.Play("Seal", 0); break;
        }
    }

    void Act(float at, int guest, string move, float length)
    {
        if (guest < 0) return;
        m_acts.Add((m_time + at, guest, move));
        m_acts.Add((m_time + at + length, guest, "stand"));
    }
}
