namespace Quorel.Features.Lesson;

/// <summary>
/// Says "Full Steam!" in flags, which drop onto their line one after another. With each strong turn some flags are
/// blown off, and what is left is another word.
/// </summary>
public sealed class SignalFlags : Component
{
    const float Apart = 0.05f, Drop = 0.22f, High = 150, Blown = 0.9f;

    /// <summary>
    /// The letters that are left in each strong turn. Any other text, such as a translation, loses two flags a turn.
    /// </summary>
    static readonly string[] s_left = ["FULLSTEAM", "FULLTEAM", "FULLTEA", "TEA", "TEA"];

    [Authored] SceneObject[] m_flag = [];
    [Authored] Label[] m_letter = [];

    readonly float[] m_since = new float[10];
    readonly bool[] m_hangs = new bool[10];
    int m_count;

    /// <param name="blownIn">The number of strong turns that have passed when a lesson goes on: what is left after them
    /// hangs there at once. -1 begins with all flags.</param>
    public void Say(string text, int blownIn = -1)
    {
        m_count = 0;
        foreach (char letter in text.ToUpperInvariant())
        {
            if (letter == ' ' || m_count == m_flag.Length) continue;
            m_letter[m_count].Text = letter.ToString();
            (m_since[m_count], m_hangs[m_count]) = (-0.5f - m_count * Apart, true);
            m_count++;
        }
        if (blownIn > 1) Blow(blownIn - 1);
        if (blownIn >= 0) Array.Fill(m_since, Blown);
        Place();
    }

    /// <summary>Blows off the flags that are gone in a strong turn, counted from 0.</summary>
    public void Blow(int turn)
    {
        if (turn >= s_left.Length)
        {
            Clear();
            return;
        }
        string left = string.Concat(Enumerable.Range(0, m_count).Where(i => m_hangs[i]).Select(i => m_letter[i].Text));
        bool known = s_left.Contains(left.TrimEnd('!'));
        // The letters are matched from the end, so that "FULL STEAM" keeps its later ones in place.
        int next = s_left[turn].Length - 1;
        for (int i = m_count - 1, gone = 0; i >= 0; i--)
        {
            if (!m_hangs[i]) continue;
            if (known && next >= 0 && m_letter[i].Text[0] == s_left[turn][next]) next--;
            else if (known || gone++ < 2) (m_hangs[i], m_since[i]) = (false, 0);
        }
    }

    public void Clear()
    {
        for (int i = 0; i < m_count; i++) if (m_hangs[i]) (m_hangs[i], m_since[i]) = (false, -i * Apart);
    }

    protected override void Tick(float step)
    {
        if (m_count == 0) return;
        for (int i = 0; i < m_count; i++) m_since[i] += step;
        Place();
    }

    void Place()
    {
        for (int i = 0; i < m_flag.Length; i++)
        {
            float since = i < m_count ? m_since[i] : 1;
            bool seen = i < m_count && (m_hangs[i] ? since > 0 : since < Blown);
            m_flag[i].Active = seen;
            if (!seen) continue;
            float fall = MathF.Max(0, 1 - since / Drop);
            // A flag that was blown off turns over and over on its way up.
            m_flag[i].Place = m_hangs[i] ? new(0, High * fall * fall, 0)
                : new Vector3(-360, 240, 0) * MathF.Max(0, since) + new Vector3(0, 500 * since * MathF.Abs(since), 0);
            m_flag[i].TurnDegrees = new(0, 0, m_hangs[i] ? MathF.Sin(since * 3 + i) * 4 : MathF.Max(0, since) * 400);
        }
    }
}
