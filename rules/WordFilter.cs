namespace Quorel.Rules;

/// <summary>Finds rude words, also inside longer ones, but not those that a harmless word happens to hold.</summary>
public sealed class WordFilter(IReadOnlyList<string> rude, IReadOnlyList<string> harmless)
{
    public bool ContainsRudeWord(string text)
    {
        foreach (string word in rude)
            if (FindNext(text, word, 0) >= 0) return true;
        return false;
    }

    /// <summary>Puts the mask in place of each rude word. Earlier words of the list are replaced first.</summary>
    public string MaskWords(string text, string mask)
    {
        foreach (string word in rude)
            for (int index = 0; (index = FindNext(text, word, index)) >= 0; index += mask.Length)
                text = text.Remove(index, word.Length).Insert(index, mask);
        return text;
    }

    int FindNext(string text, string word, int from)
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
            for (int offset = 0; (offset = longer.IndexOf(word, offset, StringComparison.OrdinalIgnoreCase)) >= 0;
                offset++)
                if (at >= offset
                    && string.Compare(text, at - offset, longer, 0, longer.Length,
                        StringComparison.OrdinalIgnoreCase) == 0)
                    return true;
        }
        return false;
    }
}
