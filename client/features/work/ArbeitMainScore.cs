namespace Quorel.Features.Work;

/// <summary>The coins, finds and remaining time of a shift. At the end the clock turns red and beats.</summary>
public sealed class ArbeitMainScore : CommonAnimatorObject
{
    const string PlainClock = "Work_Clock", RedClock = "Work_Clock2";

    [Authored] Label m_coin = null!, m_item = null!, m_time = null!;
    [Authored] Sprite m_clock = null!;
    [Authored, Plays("Rest", "Beat")] Animator m_beat = null!;
    [Authored, Plays("Rest", "Nod")] Animator m_coinCounter = null!, m_itemCounter = null!;

    /// <summary>
    /// The piece of the fringe at the stage's upper edge that swings when a target slips behind it.
    /// </summary>
    [Authored, Plays("Rest", "Swing")] Animator m_fringe = null!;
    const float FringePieceWidth = 64;

    int m_coinCount, m_itemCount, m_remainTime;

    public void Init(int seconds)
    {
        m_coinCount = 0;
        m_itemCount = 0;
        m_remainTime = -1; // no time is shown yet
        (m_coin.Text, m_item.Text) = ("0", "0");
        // The fringe may still swing, if the last target of the previous shift has slipped behind it at the end.
        m_fringe.Play("Rest"); // hangs still
        SetTime(seconds);
    }

    public void SetTime(int seconds)
    {
        if (seconds == m_remainTime) return;
        m_remainTime = seconds;
        m_time.Text = seconds.ToString();
        m_clock.Name = seconds <= ArbeitInGameTime.CountDown ? RedClock : PlainClock;
        m_beat.Play(seconds <= ArbeitInGameTime.CountDown ? "Beat" : "Rest", startProgress: 0);
    }

    /// <summary>The place to which coins or finds fly, relative to the given object.</summary>
    public Vector3 GetCounterPlace(bool forCoins, SceneObject parent)
    {
        var counter = forCoins ? m_coinCounter : m_itemCounter;
        return parent.FromScenePoint(counter.Object.ScenePosition);
    }

    /// <summary>Lets the fringe at the stage's upper edge swing where a target has slipped behind it.</summary>
    public void SwingStageFringe(float x)
    {
        // The fringe hangs in equal pieces; the piece that swings is drawn over the one that hangs there.
        float pieceStart = MathF.Floor(x / FringePieceWidth) * FringePieceWidth;
        m_fringe.Object.Position = m_fringe.Object.Position with { X = pieceStart + FringePieceWidth / 2 };
        m_fringe.Play("Swing", startProgress: 0);
    }

    /// <summary>Counts coins or finds that have arrived at the counter.</summary>
    public void AddGains(int coins, int items)
    {
        if (coins > 0) m_coin.Text = (m_coinCount += coins).ToString();
        else m_item.Text = (m_itemCount += items).ToString();
        var counter = coins > 0 ? m_coinCounter : m_itemCounter;
        counter.Play("Nod", startProgress: 0);
    }
}
