namespace Quorel.Features.Story.Stage;

/// <summary>
/// The departures board, whose letters turn over, line by line, until they show the new text. On the wall of the hall
/// the board has three lines.
/// </summary>
public sealed class StoryBoard : Component
{
    const int RowCount = 6, TimeLetters = 5, RowLetters = TimeLetters + 14;
    const float TurnDuration = 0.05f, LetterDelay = 0.03f, TotalDuration = RowLetters * LetterDelay + 9 * TurnDuration;
    const string DrumLetters = " ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789:,.?!'-";
    static readonly string[] s_letters = [.. DrumLetters.Select(static letter => letter.ToString())];

    /// <summary>The letters row by row: five for the time and fourteen for what departs.</summary>
    [Authored] Label[] m_letter = [];

    readonly int[] m_oldLetters = new int[RowCount * RowLetters], m_newLetters = new int[RowCount * RowLetters];
    float m_turnedTime = float.MaxValue;

    /// <param name="lines">For example "20:00 A STORY / ACTORS, ANY"; "empty" for a blank board; an empty text hides
    /// the board.</param>
    /// <param name="previousBoard">The board that the player has seen until now; only letters that differ turn
    /// over.</param>
    /// <param name="atOnce">Whether the text appears without turning letters.</param>
    public void Write(string lines, StoryBoard? previousBoard = null, bool atOnce = false)
    {
        Object.Active = lines != "";
        if (lines == "") return;
        (previousBoard ?? this).m_newLetters.CopyTo(m_oldLetters, 0);
        Array.Clear(m_newLetters);
        string[] rows = lines == "empty" ? [] : lines.Split(" / ");
        for (int row = 0; row < Math.Min(rows.Length, RowCount); row++)
        {
            string text = rows[row];
            int start = row * RowLetters + TimeLetters;
            if (text.Length >= TimeLetters && text[2] == ':' && char.IsAsciiDigit(text[0]))
                (start, text) = (row * RowLetters, text.Length > TimeLetters ? text.Remove(TimeLetters, 1) : text);
            for (int i = 0; i < text.Length && start + i < (row + 1) * RowLetters; i++)
                m_newLetters[start + i] = Math.Max(0, DrumLetters.IndexOf(text[i]));
        }
        m_turnedTime = atOnce ? TotalDuration : 0;
    }

    protected override void Tick(float step)
    {
        if (m_turnedTime > TotalDuration) return;
        m_turnedTime += step;
        for (int i = 0; i < m_letter.Length; i++)
        {
            int turnCount = m_oldLetters[i] == m_newLetters[i] ? 0 : 3 + (m_newLetters[i] * 7 + i) % 6,
                doneTurns = (int)((m_turnedTime - i % RowLetters * LetterDelay) / TurnDuration);
            m_letter[i].Text = s_letters[doneTurns >= turnCount
                ? m_newLetters[i]
                : doneTurns <= 0 ? m_oldLetters[i]
                : (m_newLetters[i] + DrumLetters.Length - turnCount + doneTurns) % DrumLetters.Length];
        }
    }
}
