namespace Quorel.Content.Sound;

/// <summary>A word of a score that sounds, with its start and length in quarter notes or in seconds.</summary>
readonly record struct TimedWord(double Start, double Duration, string Text);

/// <summary>Reads the lines of a score: bars of words that stand for notes, chords or drums.</summary>
static class Bars
{
    /// <summary>Splits a line into the words of its bars. A bar that ends with "x3" comes three times.</summary>
    public static List<string[]> Read(string text)
    {
        var bars = new List<string[]>();
        foreach (var bar in text.Trim('|', ' ').Split('|'))
        {
            var words = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            int repeatCount = 1;
            if (words is [.., ['x', .. var digits]] && int.TryParse(digits, out int writtenCount) && writtenCount > 0)
            {
                repeatCount = writtenCount;
                words = words[..^1];
            }
            for (int i = 0; i < repeatCount; i++) bars.Add(words);
        }
        return bars;
    }

    /// <summary>
    /// Returns what sounds in a line, given the lengths of its bars. The words of a bar share its time equally, and so
    /// do the pieces of a word between commas.
    /// </summary>
    public static List<TimedWord> ReadTimedWords(string text, IReadOnlyList<double> barLengths)
    {
        var timedWords = new List<TimedWord>();
        var bars = Read(text);
        double barStart = 0;
        bool isResting = true;
        for (int i = 0; i < barLengths.Count; i++)
        {
            var words = bars[i % bars.Count];
            for (int j = 0; j < words.Length; j++)
            {
                var pieces = words[j].Split(',');
                double pieceLength = barLengths[i] / words.Length / pieces.Length;
                for (int k = 0; k < pieces.Length; k++)
                {
                    bool isRest = pieces[k] == ".", goesOn = pieces[k] == "-";
                    if (goesOn && !isResting)
                        timedWords[^1] = timedWords[^1] with { Duration = timedWords[^1].Duration + pieceLength };
                    double pieceStart = barStart + barLengths[i] * j / words.Length + pieceLength * k;
                    if (!isRest && !goesOn) timedWords.Add(new(pieceStart, pieceLength, pieces[k]));
                    isResting = isRest || goesOn && isResting;
                }
            }
            barStart += barLengths[i];
        }
        return timedWords;
    }
}
