namespace Quorel.Rules;

/// <summary>Skills that several people have only together.</summary>
public static class LinkSkillRules
{
    /// <summary>Whether all wanted characters are there. Each of those present stands for one at most.</summary>
    /// <param name="wanted">Characters with the section they must come from, 0 for any.</param>
    public static bool IsComplete(IEnumerable<(int Chara, int Section)> wanted,
        IEnumerable<(int Chara, int Section)> present)
    {
        var missing = wanted.ToList();
        foreach (var (chara, section) in present)
            if (missing.FindIndex(one => one.Chara == chara && (one.Section == 0 || one.Section == section))
                is >= 0 and var found)
                missing.RemoveAt(found);
        return missing.Count == 0;
    }
}
