namespace Quorel.Features.Lesson;

/// <summary>Who has something to tell Backstage that wasn't there before.</summary>
static class BackstageNews
{
    /// <summary>Everything that is open there now.</summary>
    public static string Open => string.Join(' ', Rows.Select(static row => row.Key));

    static IEnumerable<(string Key, int Actor)> Rows =>
        (SysUser.Instance.u_story_backstage_episode ?? [])
            .Select(static row => ($"{row.backstage_id}/{row.backstage_episode_id}",
                SysMaster.GetStoryBackstageObject_01(row.backstage_id)?.chara_id ?? 0));

    /// <param name="before">What was open there.</param>
    public static HashSet<int> Since(string before)
    {
        string[] known = before.Split(' ');
        return [.. Rows.Where(row => !known.Contains(row.Key)).Select(static row => row.Actor)];
    }
}
