namespace Quorel.Server.Visits;

/// <summary>A story is open when the player has a row for it; reading one opens the next.</summary>
public sealed partial class Visit
{
    public bool TryOpenEpisode(int act, int episode) =>
        World.Master.m_story_episode!.Any(row => (row.act_id, row.episode_id) == (act, episode))
            && Rows.AddIfMissing(ref User.u_story_episode, row => (row.act_id, row.episode_id) == (act, episode),
                () => new() { act_id = act, episode_id = episode });

    /// <summary>Puts pictures of stories into the album.</summary>
    public void AddPictures(Func<MIllustAlbumObject, bool> isWanted)
    {
        foreach (var picture in World.Master.m_illust_album!.Where(isWanted))
            Rows.AddIfMissing(ref User.u_illust_album, row => row.illust_album_id == picture.illust_album_id,
                () => new() { illust_album_id = picture.illust_album_id, new_flag = 1 });
    }

    /// <summary>
    /// Opens the next episode of the later chapters when the one before is read and the player has the experience for
    /// it.
    /// </summary>
    public bool TryOpenLaterStory()
    {
        var laterActs = World.Master.m_story_act!.Where(act => act.section_id > 1).Select(act => act.act_id)
            .ToHashSet();
        foreach (var episode in World.Master.m_story_episode!.Where(episode => laterActs.Contains(episode.act_id)))
        {
            var ownEpisode = User.u_story_episode?
                .FirstOrDefault(row => row.act_id == episode.act_id && row.episode_id == episode.episode_id);
            if (ownEpisode is not null)
            {
                if (ownEpisode.read_flag == 0) return false;
                continue;
            }
            if (Status.story_exp < episode.story_open_value || !TryOpenEpisode(episode.act_id, episode.episode_id))
                return false;
            Announcements.story_open_flag = 1;
            return true;
        }
        return false;
    }
}
