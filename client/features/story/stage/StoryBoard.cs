namespace Quorel.Features.Story.Stage;

/// <summary>
/// The departures board, whose letters turn over, line by line, until they show the new text. On the wall of the hall
/// the board has three lines.
/// </summary>
public sealed class StoryBoard : Component
{
    const int RowCount = 6, LettersForTime = 5, LettersPerRow = LettersForTime + 14;
    const float TurnDuration = 0.05f, LetterDelay = 0.03f;

    /// <summary>Each letter that changes turns over at least three and at most eight times.</summary>
    const int MinTurns = 3, TurnVariety = 6;

    /// <summary>The seconds until the last letter stands still.</summary>
    const float TotalDuration = LettersPerRow * LetterDelay + (MinTurns + TurnVariety) * TurnDuration;

    /// <summary>The letters in the order in which they turn up.</summary>
    const string DrumLetters = " ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789:,.?!'-";
    static readonly string[] s_letters = [.. DrumLetters.Select(static letter => letter.ToString())];

    /// <summary>The letters row by row: five for the time and fourteen for what departs.</summary>
    [Authored] Label[] m_letter = [];

    readonly int[] m_oldLetters = new int[RowCount * LettersPerRow], m_newLetters = new int[RowCount * LettersPerRow];
    float m_turnedTime = float.MaxValue;

    /// <param name="lines">For example "20:00 A STORY / ACTORS, ANY"; "empty" for a blank board; an empty text hides
    /// the board.</param>
    /// <param name="previousBoard">The board that the player has seen until now; only letters that differ turn
    /// over.</param>
    /// <param name="isInstant">Whether the text appears without turning letters.</param>
    public void Write(string lines, StoryBoard? previousBoard = null, bool isInstant = false)
    {
        Object.Active = lines != "";
        if (lines == "") return;
        int[] seenLetters = (previousBoard ?? this).m_newLetters;
        seenLetters.CopyTo(m_oldLetters, 0);
        Array.Clear(m_newLetters);
        string[] rows = lines == "empty" ? [] : lines.Split(" / ");
        for (int row = 0; row < Math.Min(rows.Length, RowCount); row++)
        {
            string text = rows[row];
            int start = row * LettersPerRow;
            bool beginsWithTime = text.Length >= LettersForTime && text[2] == ':' && char.IsAsciiDigit(text[0]);
            if (!beginsWithTime) start += LettersForTime;
            // The time and the words have places of their own, so the space between them is left out.
            else if (text.Length > LettersForTime) text = text.Remove(LettersForTime, 1);
            for (int i = 0; i < text.Length && start + i < (row + 1) * LettersPerRow; i++)
            {
                int letter = DrumLetters.IndexOf(text[i]);
                m_newLetters[start + i] = Math.Max(0, letter); // a letter that the board lacks stays blank
            }
        }
        m_turnedTime = isInstant ? TotalDuration : 0;
    }

    protected override void Tick(float step)
    {
        if (m_turnedTime > TotalDuration) return;
        m_turnedTime += step;
        for (int place = 0; place < m_letter.Length; place++)
            m_letter[place].Text = s_letters[FindShownLetter(place)];
    }

    /// <summary>The letter that a place of the board shows now, as its place in <see cref="DrumLetters"/>.</summary>
    int FindShownLetter(int place)
    {
        int oldLetter = m_oldLetters[place];
        int newLetter = m_newLetters[place];
        int addedTurns = (newLetter * 7 + place) % TurnVariety; // looks random, but is always the same
        int turnCount = oldLetter == newLetter ? 0 : MinTurns + addedTurns;
        int column = place % LettersPerRow;
        int doneTurns = (int)((m_turnedTime - column * LetterDelay) / TurnDuration);
        if (doneTurns >= turnCount) return newLetter;
        if (doneTurns <= 0) return oldLetter;
        int remainingTurns = turnCount - doneTurns;
        return (newLetter + DrumLetters.Length - remainingTurns) % DrumLetters.Length;
    }
}
