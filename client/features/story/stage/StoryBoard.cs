namespace Quorel.Features.Story.Stage;

/// <summary>
/// The departures board, whose letters turn over, line by line, until they show the new text. On the wall of the hall
/// the board has three lines.
/// </summary>
public sealed class StoryBoard : Component
{
    const int Rows = 6, Time = 5, Row = Time + 14;
    const float Turn = 0.05f, Later = 0.03f, Longest = Row * Later + 9 * Turn;
    const string Drum = " ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789:,.?!'-";
    static readonly string[] s_letters = [.. Drum.Select(static letter => letter.ToString())];

    /// <summary>The letters row by row: five for the time and fourteen for what departs.</summary>
    [Authored] Label[] m_letter = [];

    readonly int[] m_from = new int[Rows * Row], m_to = new int[Rows * Row];
    float m_time = float.MaxValue;

    /// <param name="lines">For example "20:00 A STORY / ACTORS, ANY"; "empty" for a blank board; an empty text hides
    /// the board.</param>
    /// <param name="before">The board that the player has seen until now; only letters that differ turn over.</param>
    /// <param name="atOnce">Whether the text appears without turning letters.</param>
    public void Write(string lines, StoryBoard? before = null, bool atOnce = false)
    {
        Object.Active = lines != "";
        if (lines == "") return;
        (before ?? this).m_to.CopyTo(m_from, 0);
        Array.Clear(m_to);
        string[] rows = lines == "empty" ? [] : lines.Split(" / ");
        for (int row = 0; row < Math.Min(rows.Length, Rows); row++)
        {
            string text = rows[row];
            int start = row * Row + Time;
            if (text.Length >= Time && text[2] == ':' && char.IsAsciiDigit(text[0])) (start, text) =
                (row * Row, text.Length > Time ? text.Remove(Time, 1) : text);
            for (int i = 0; i < text.Length && start + i < (row + 1) * Row; i++)
                m_to[start + i] = Math.Max(0, Drum.IndexOf(text[i]));
        }
        m_time = atOnce ? Longest : 0;
    }

    protected override void Tick(float step)
    {
        if (m_time > Longest) return;
        m_time += step;
        for (int i = 0; i < m_letter.Length; i++)
        {
            int turns = m_from[i] == m_to[i] ? 0 : 3 + (m_to[i] * 7 + i) % 6,
                done = (int)((m_time - i % Row * Later) / Turn);
            m_letter[i].Text = s_letters[done >= turns
                ? m_to[i]
                : done <= 0 ? m_from[i]
                : (m_to[i] + Drum.Length - turns + done) % Drum.Length];
        }
    }
}
