/*
 * Tells the player which actors have new Backstage episodes after a lesson. The caller keeps the
 * string from OpenEpisodeKeys before the lesson and hands it to TellNews afterwards, which
 * compares it with the episodes open by then. Only a difference leads to a download and a dialog.
 */
namespace Quorel.Features.Lesson;

/// <summary>The content of a dialog with the faces of the actors who have something new to tell Backstage.</summary>
public sealed class BackstageNews : Component
{
    public const string Path = "Prefab/UI/LessonMain/DialogContS_Backstage";
    public const float FaceSpacing = 92;

    [Authored] Picture[] m_face = [];
    [Authored] Label m_text = null!;

    /// <summary>The keys of all Backstage episodes that are open now, with spaces between them.</summary>
    public static string OpenEpisodeKeys => string.Join(' ', OpenEpisodes.Select(static row => row.Key));

    /// <summary>
    /// A key joins both ids, such as "3/2", and holds no space, so TellNews can split the joined
    /// string at spaces. An episode without a master row gets actor 0.
    /// </summary>
    static IEnumerable<(string Key, int Actor)> OpenEpisodes =>
        (SysUser.Instance.u_story_backstage_episode ?? [])
            .Select(static row => ($"{row.backstage_id}/{row.backstage_episode_id}",
                SysMaster.GetStoryBackstageObject_01(row.backstage_id)?.chara_id ?? 0));

    /// <param name="episodesBefore">The value of <see cref="OpenEpisodeKeys"/> before the lesson.</param>
    public static IEnumerator TellNews(string episodesBefore, Tag tagName)
    {
        string[] knownEpisodes = episodesBefore.Split(' ');
        // An actor with two new episodes appears once.
        int[] actorIds = [.. OpenEpisodes.Where(row => !knownEpisodes.Contains(row.Key)).Select(static row => row.Actor)
            .Distinct()];
        // Without news the coroutine ends here, before any download or dialog.
        if (actorIds.Length == 0) yield break;
        SysDownload.Download([Path, .. actorIds.Select(SysPath.GetSdIcon)], tagName);
        while (AppResourceManager.IsDownload) yield return null;
        var content = UIDialogManager.CreateContent<BackstageNews>(Path, tagName);
        content.Show(actorIds, tagName);
        yield return UIDialogManager.Open(UIDialog.Icon.Reward, Ls_Dialog_Title05.Text(),
            content, UIDialog.Button.S_Po, [new(SysString.OK)]);
    }

    void Show(int[] actorIds, Tag tagName)
    {
        for (int i = 0; i < m_face.Length; i++)
        {
            m_face[i].Object.Active = i < actorIds.Length;
            if (i >= actorIds.Length) continue;
            // Centres the row on x = 0: two faces stand at -46 and 46, three at -92, 0 and 92.
            float x = (i - (actorIds.Length - 1) / 2f) * FaceSpacing;
            m_face[i].Object.Position = m_face[i].Object.Position with { X = x };
            m_face[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetSdIcon(actorIds[i]), tagName);
        }
        m_text.Text = Lsm_Dialog_Text03.Text(string.Join(", ", actorIds.Select(SysString.GetCharaFirstName)));
    }
}
