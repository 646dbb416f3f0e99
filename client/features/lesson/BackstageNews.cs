using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Features.Lesson;

/// <summary>Who of the cast has something to tell Backstage that wasn't there before.</summary>
static class BackstageNews
{
    /// <summary>Everything that is open there now.</summary>
    public static string Open => string.Join(' ', Rows.Select(static row => row.Key));

    static IEnumerable<(string Key, int Actor)> Rows =>
        (SysUser.Instance.u_story_backstage_episode ?? [])
            .Select(static row => ($"{row.backstage_id}/{row.backstage_episode_id}",
                SysMaster.GetStoryBackstageObject_01(row.backstage_id)?.chara_id ?? 0));

    /// <param name="before">What was open there.</param>
    public static IEnumerator Tell(string before, string tagName)
    {
        string[] known = before.Split(' ');
        string names = string.Join(", ",
            Rows.Where(row => !known.Contains(row.Key)).Select(static row => SysString.GetCharaFirstName(row.Actor))
                .Distinct());
        if (names != "")
            yield return UIDialogManager.Confirm(UIDialog.Icon.Reward, Words.Ls_Dialog_Title05.Text(),
                Words.Lsm_Dialog_Text03.Text(names), tagName);
    }
}
