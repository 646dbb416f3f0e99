namespace Quorel.Rules;

/// <summary>Finds rude words, also inside longer ones, but not those that a harmless word happens to hold.</summary>
public sealed class WordFilter(IReadOnlyList<string> rude, IReadOnlyList<string> harmless)
{
    public bool Finds(string text)
    {
        foreach (string word in rude)
            if (Next(text, word, 0) >= 0) return true;
        return false;
    }

    /// <summary>Puts the mask in place of each rude word. Earlier words of the list are replaced first.</summary>
    public string Cover(string text, string mask)
    {
        foreach (string word in rude)
            for (int at = 0; (at = Next(text, word, at)) >= 0; at += mask.Length)
                text = text.Remove(at, word.Length).Insert(at, mask);
        return text;
    }

    int Next(string text, string word, int from)
    {
        while (from < text.Length && text.IndexOf(word, from, StringComparison.OrdinalIgnoreCase) is >= 0 and var at)
        {
            if (!IsHarmless(text, at, word)) return at;
            from = at + 1;
        }
        return -1;
    }

    bool IsHarmless(string text, int at, string word)
    {
        foreach (string longer in harmless)
        {
            if (longer.Length == word.Length) continue;
            for (int within = 0; (within = longer.IndexOf(word, within, StringComparison.OrdinalIgnoreCase)) >= 0;
                within++)
                if (at >= within
                    && string.Compare(text, at - within, longer, 0, longer.Length,
                        StringComparison.OrdinalIgnoreCase) == 0)
                    return true;
        }
        return false;
    }
}
