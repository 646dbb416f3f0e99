namespace Quorel.Features.Digest;

/// <summary>
/// A score on nine flaps that stop one after another, from the right. Unused flaps stop blank, so that the player
/// doesn't know before the last one whether another digit comes.
/// </summary>
public sealed class DigestGetScoreMain : Component
{
    /// <summary>The value of <see cref="Stopped"/> before the flaps begin.</summary>
    const float NotStarted = -1;

    /// <summary>How many digits a moving flap shows in a second.</summary>
    const float DigitsPerSecond = 24;
    const string Blank = "Digest_Blank";
    static readonly string[] s_digits = [.. Enumerable.Range(0, 10).Select(static digit => $"Digest_{digit}")];

    /// <summary>The flaps and the commas between them, from the right.</summary>
    [Authored] Sprite[] m_flap = [], m_comma = [];

    long m_score;
    float m_stoppedCount = NotStarted;

    /// <summary>How many flaps have stopped; below 0 the flaps haven't begun.</summary>
    [Authored]
    public float Stopped
    {
        get => m_stoppedCount;
        set { if (m_stoppedCount != value) { m_stoppedCount = value; Draw(); } }
    }

    public long Score => m_score;

    /// <param name="score">More than nine digits show nines.</param>
    public void setScoreSprite(long score)
    {
        m_score = Math.Clamp(score, 0, (long)Math.Pow(10, m_flap.Length) - 1);
        Draw();
    }

    /// <summary>The places that the number needs.</summary>
    int DigitCount => m_score == 0 ? 1 : (int)Math.Log10(m_score + 0.5) + 1;

    protected override void Tick(float step)
    {
        if (m_stoppedCount >= 0 && m_stoppedCount < m_flap.Length) Draw();
    }

    void Draw()
    {
        int turnedDigits = (int)(Time.Now * DigitsPerSecond);
        long remainingScore = m_score;
        for (int i = 0; i < m_flap.Length; i++, remainingScore /= 10)
            m_flap[i].Name = m_stoppedCount < 0
                ? Blank
                : i >= (int)m_stoppedCount ? s_digits[(turnedDigits * 7 + i * 3) % 10]
                : i < DigitCount ? s_digits[remainingScore % 10]
                : Blank;
        // A comma appears together with the flap at its left; earlier it would reveal that another digit comes.
        for (int i = 0; i < m_comma.Length; i++)
            m_comma[i].Object.Active = m_stoppedCount > 3 * (i + 1) && DigitCount > 3 * (i + 1);
    }
}
