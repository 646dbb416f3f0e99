namespace Quorel.Content.Staging;

public static class TextLines
{
    /// <summary>Breaks a text between words into as few lines as possible, which are as equal as possible.</summary>
    public static List<string> Break(string text, int width)
    {
        var lines = Fill(text, width);
        while (width > 4 && Fill(text, width - 1) is var narrowerLines && narrowerLines.Count == lines.Count)
            (lines, width) = (narrowerLines, width - 1);
        return lines;
    }

    static List<string> Fill(string text, int width)
    {
        List<string> lines = [""];
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (lines[^1] != "" && lines[^1].Length + 1 + word.Length > width) lines.Add(word);
            else lines[^1] = $"{lines[^1]} {word}".Trim();
        return lines;
    }
}
