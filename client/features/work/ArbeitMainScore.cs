namespace Quorel.Features.Work;

/// <summary>Coins, finds and the clock, which turns red and beats when it gets late.</summary>
public sealed class ArbeitMainScore : CommonAnimatorObject
{
    const int Late = 5;

    [Authored] Label m_coin = null!, m_item = null!, m_time = null!;
    [Authored] Sprite m_clock = null!;
    [Authored, Plays("Rest", "Beat")] Animator m_beat = null!;
    [Authored, Plays("Rest", "Nod")] Animator m_coinNod = null!, m_itemNod = null!;

    int m_coins, m_items, m_seconds;

    public void Init(int seconds)
    {
        (m_coins, m_items, m_seconds) = (0, 0, -1);
        (m_coin.Text, m_item.Text) = ("0", "0");
        SetTime(seconds);
    }

    public void SetTime(int seconds)
    {
        if (seconds == m_seconds) return;
        m_seconds = seconds;
        m_time.Text = seconds.ToString();
        m_clock.Name = seconds <= Late ? "Work_Clock2" : "Work_Clock";
        m_beat.Play(seconds <= Late ? "Beat" : "Rest", 0);
    }

    /// <summary>Where coins, or finds, fly to.</summary>
    public Vector3 PlaceOf(bool coins, SceneObject within) => within.FromScene((coins ? m_coinNod : m_itemNod).Object.ScenePlace);

    public void Count(bool coins, int worth)
    {
        if (coins) m_coin.Text = (m_coins += worth).ToString();
        else m_item.Text = (m_items += worth).ToString();
        (coins ? m_coinNod : m_itemNod).Play("Nod", 0);
    }
}
