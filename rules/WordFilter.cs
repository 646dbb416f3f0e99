/*
 * Searches text for listed words, ignoring case. Both public methods go through FindNext, which
 * passes over each hit that IsHarmless finds to lie within a harmless word at that very place.
 */
namespace Quorel.Rules;

/// <summary>Finds rude words, also inside longer ones, but not those that a harmless word happens to hold.</summary>
public sealed class WordFilter(IReadOnlyList<string> rudeWords, IReadOnlyList<string> harmlessWords)
{
    public bool ContainsRudeWord(string text)
    {
        foreach (string word in rudeWords)
            if (FindNext(text, word, start: 0) >= 0) return true;
        return false;
    }

    /// <summary>Puts the mask in place of each rude word. Earlier words of the list are replaced first.</summary>
    public string MaskWords(string text, string mask)
    {
        // The search resumes behind the inserted mask, so a mask that holds the word isn't masked
        // again.
        foreach (string word in rudeWords)
            for (int index = 0; (index = FindNext(text, word, index)) >= 0; index += mask.Length)
                text = text.Remove(index, word.Length).Insert(index, mask);
        return text;
    }

    int FindNext(string text, string word, int start)
    {
        while (start < text.Length
            && text.IndexOf(word, start, StringComparison.OrdinalIgnoreCase) is >= 0 and var position)
        {
            if (!IsHarmless(text, position, word)) return position;
            // Moves on by one character, not by the word's length, so that an overlapping hit
            // isn't missed.
            start = position + 1;
        }
        return -1;
    }

    bool IsHarmless(string text, int position, string word)
    {
        foreach (string harmlessWord in harmlessWords)
        {
            // A harmless word of equal length could only be the rude word itself, and mustn't
            // excuse it.
            if (harmlessWord.Length == word.Length) continue;
            int offsetInHarmlessWord = harmlessWord.IndexOf(word, StringComparison.OrdinalIgnoreCase);
            while (offsetInHarmlessWord >= 0)
            {
                // Lines the harmless word up with the hit: "rat" at 5 in "the grated" and at 1 in
                // "grate" compares from 4, and matches.
                if (position >= offsetInHarmlessWord
                    && string.Compare(text, position - offsetInHarmlessWord, harmlessWord, 0,
                        harmlessWord.Length, StringComparison.OrdinalIgnoreCase) == 0)
                    return true;
                offsetInHarmlessWord =
                    harmlessWord.IndexOf(word, offsetInHarmlessWord + 1, StringComparison.OrdinalIgnoreCase);
            }
        }
        return false;
    }
}
