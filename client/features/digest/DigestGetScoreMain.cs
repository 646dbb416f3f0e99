namespace Quorel.Features.Digest;

/// <summary>
/// A score on nine split flaps, as on an old station board, that stop one after another, from the right. Unused flaps
/// stop blank, so that the player doesn't know before the last one whether another digit comes.
/// </summary>
public sealed class DigestGetScoreMain : Component
{
    /// <summary>The value of <see cref="Stopped"/> before the flaps begin.</summary>
    const float NotStarted = -1;

    /// <summary>How many digits a moving flap shows in a second.</summary>
    const float DigitsPerSecond = 24;

    /// <summary>The number of digits between two commas.</summary>
    const int DigitsPerGroup = 3;
    const string Blank = "Digest_Blank";
    static readonly string[] s_digits = [.. Enumerable.Range(0, 10).Select(static digit => $"Digest_{digit}")];

    /// <summary>The flaps and the commas between them, from the right.</summary>
    [Authored] Sprite[] m_flap = [], m_comma = [];

    long m_score;
    float m_stoppedDigitCount = NotStarted;

    /// <summary>How many flaps have stopped turning; below 0 no flap has begun to turn.</summary>
    [Authored]
    public float Stopped
    {
        get => m_stoppedDigitCount;
        set { if (m_stoppedDigitCount != value) { m_stoppedDigitCount = value; Draw(); } }
    }

    public long Score => m_score;

    /// <param name="score">More than nine digits show nines.</param>
    public void setScoreSprite(long score)
    {
        m_score = Math.Clamp(score, 0, (long)Math.Pow(10, m_flap.Length) - 1);
        Draw();
    }

    /// <summary>The number of digits in the score.</summary>
    int DigitCount => m_score == 0 ? 1 : (int)Math.Log10(m_score + 0.5) + 1;

    protected override void Tick(float step)
    {
        if (m_stoppedDigitCount >= 0 && m_stoppedDigitCount < m_flap.Length) Draw();
    }

    /// <summary>Returns the sprite that a flap shows now.</summary>
    /// <param name="flapIndex">The place of the flap, counted from the right and from 0.</param>
    /// <param name="digit">The digit at which the flap stops.</param>
    string GetFlapSprite(int flapIndex, int digit)
    {
        if (m_stoppedDigitCount < 0) return Blank;
        if (flapIndex < (int)m_stoppedDigitCount) return flapIndex < DigitCount ? s_digits[digit] : Blank;
        int digitsTurned = (int)(Time.Now * DigitsPerSecond);
        // The factors 7 and 3 keep a flap from showing its digits in order, and neighbouring flaps from looking alike.
        return s_digits[(digitsTurned * 7 + flapIndex * 3) % 10];
    }

    void Draw()
    {
        long remainingScore = m_score;
        for (int i = 0; i < m_flap.Length; i++, remainingScore /= 10)
            m_flap[i].Name = GetFlapSprite(i, (int)(remainingScore % 10));
        // A comma appears together with the flap at its left; earlier it would reveal that another digit comes.
        for (int i = 0; i < m_comma.Length; i++)
        {
            int digitsAfterComma = DigitsPerGroup * (i + 1);
            m_comma[i].Object.Active = m_stoppedDigitCount > digitsAfterComma && DigitCount > digitsAfterComma;
        }
    }
}
