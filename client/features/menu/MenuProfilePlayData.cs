namespace Quorel.Features.Menu;

/// <summary>What the player has done so far, in numbers.</summary>
public sealed class MenuProfilePlayData : Component
{
    [Authored]
    Label m_lessons = null!, m_shows = null!, m_plays = null!, m_spots = null!, m_shifts = null!, m_talks = null!,
        m_act = null!, m_episode = null!, m_since = null!, m_days = null!;

    public void Init()
    {
        var user = SysUser.Instance;
        var status = SysUser.Instance.u_status;
        Show(m_lessons, status?.play_lesson_count);
        Show(m_shows, status?.play_performance_count);
        Show(m_plays, status?.play_theater_count);
        Show(m_spots, user.u_workspot?.Length); // where the player can work
        Show(m_shifts, status?.play_work_count);
        Show(m_talks, user.u_workspot_chara?.Length); // between actors at work
        (m_act.Text, m_episode.Text) = LastEpisode();
        bool hasDate = DateTime.TryParse(user.in_date, CultureInfo.InvariantCulture, out var firstDay);
        m_since.Text = hasDate ? SysString.FormatDay(firstDay) : Pf_Row_Nothing.Text();
        Show(m_days, hasDate ? (int)(AppUser.Date - firstDay).TotalDays + 1 : 1);

        static void Show(Label label, int? count) => label.Text = SysString.CreateSeparatedString(count ?? 0);
    }

    /// <summary>
    /// Returns the act and the name of the player's last episode. The text of an episode has three lines: the act, the
    /// number, and the title.
    /// </summary>
    static (string Act, string Name) LastEpisode()
    {
        if (SysUser.Instance.u_story_episode is not [.., { } lastEpisode]
            || SysMaster.GetStoryEpisodeObject(lastEpisode.act_id, lastEpisode.episode_id) is not { } episode)
            return (Pf_Row_Nothing.Text(), "");
        string[] lines = (SysString.GetD_StoryMain(episode.episode_name_id) ?? "").Split('\n');
        return lines switch
        {
            [var act, var episodeNumber, var title, ..] => ($"{act}, {episodeNumber}", title),
            [var act, var title] => (act, title),
            _ => (lines[0], ""),
        };
    }
}
