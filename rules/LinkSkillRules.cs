namespace Quorel.Rules;

/// <summary>Skills that several people have only together.</summary>
public static class LinkSkillRules
{
    /// <summary>Whether all required characters are there. Each member of the cast stands for one at most.</summary>
    /// <param name="requiredCharacters">Characters with the act that their cards must belong to, 0 for any.</param>
    public static bool HasAllCharacters(IEnumerable<(int Chara, int Act)> requiredCharacters,
        IEnumerable<(int Chara, int Act)> cast)
    {
        const int anyAct = 0;
        var missingCharacters = requiredCharacters.ToList();
        foreach (var (chara, act) in cast)
        {
            int characterIndex = missingCharacters.FindIndex(required =>
                required.Chara == chara && (required.Act == anyAct || required.Act == act));
            if (characterIndex >= 0) missingCharacters.RemoveAt(characterIndex);
        }
        return missingCharacters.Count == 0;
    }
}
