namespace Quorel.Rules;

/// <summary>Skills that several people have only together.</summary>
public static class LinkSkillRules
{
    /// <summary>Whether all required characters are there. Each member of the cast stands for one at most.</summary>
    /// <param name="requiredCharacters">Characters with the section they must come from, 0 for any.</param>
    public static bool HasAllCharacters(IEnumerable<(int Chara, int Section)> requiredCharacters,
        IEnumerable<(int Chara, int Section)> cast)
    {
        const int anySection = 0;
        var missingCharacters = requiredCharacters.ToList();
        foreach (var (chara, section) in cast)
        {
            int characterIndex = missingCharacters.FindIndex(required =>
                required.Chara == chara && (required.Section == anySection || required.Section == section));
            if (characterIndex >= 0) missingCharacters.RemoveAt(characterIndex);
        }
        return missingCharacters.Count == 0;
    }
}
