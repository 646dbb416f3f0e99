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
        for (int barIndex = 0; barIndex < barLengths.Count; barIndex++)
        {
            var words = bars[barIndex % bars.Count];
            for (int wordIndex = 0; wordIndex < words.Length; wordIndex++)
            {
                var pieces = words[wordIndex].Split(',');
                double pieceLength = barLengths[barIndex] / words.Length / pieces.Length;
                double wordStart = barStart + barLengths[barIndex] * wordIndex / words.Length;
                for (int pieceIndex = 0; pieceIndex < pieces.Length; pieceIndex++)
                {
                    bool isRest = pieces[pieceIndex] == ".", prolongsLast = pieces[pieceIndex] == "-";
                    if (prolongsLast && !isResting)
                        timedWords[^1] = timedWords[^1] with { Duration = timedWords[^1].Duration + pieceLength };
                    double pieceStart = wordStart + pieceLength * pieceIndex;
                    if (!isRest && !prolongsLast) timedWords.Add(new(pieceStart, pieceLength, pieces[pieceIndex]));
                    isResting = isRest || prolongsLast && isResting;
                }
            }
            barStart += barLengths[barIndex];
        }
        return timedWords;
    }
}
