/*
 * Marks stories as read in the player's own rows and pays for each first reading. The five reading
 * methods share one path: find the row, refuse if it is missing or already read, set read_flag,
 * then let GiveReward count the deed and pay. ReadMainEpisode does more in between, since main
 * episodes also open later ones, advance the tutorial and earn titles. OpenEventEpisode works
 * ahead of ReadEventEpisode: it adds the row that the latter looks for, in exchange for items.
 */
namespace Quorel.Server.Answers;

/// <summary>
/// Answers the calls for stories that were read. The first reading pays, opens what follows, and may give a picture.
/// </summary>
static class StoryCalls
{
    /// <summary>
    /// Splits the pictures by tab_id, because act_id means an act below this number and an event
    /// story from it upwards. Without the split, reading act 3 could also give a picture of event
    /// story 3 with the same episode number.
    /// </summary>
    const int FirstEventAlbumTab = 10;

    /// <summary>The act whose episodes are read in the tutorial.</summary>
    const int TutorialAct = 1;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.StoryMain, ReadMainEpisode, worksAfterDayChange: true);
        calls.Handle(Calls.StoryEvent, ReadEventEpisode, worksAfterDayChange: true);
        calls.Handle(Calls.StoryBackstage, ReadBackstageEpisode, worksAfterDayChange: true);
        calls.Handle(Calls.StoryCrossbackstage, ReadCrossStory, worksAfterDayChange: true);
        calls.Handle(Calls.StoryCampbackstage, ReadCampStory, worksAfterDayChange: true);
        calls.Handle(Calls.StoryEventopen, OpenEventEpisode);
    }

    static Answer<Api.Story.Main.Response.Main> ReadMainEpisode(Visit visit, Api.Story.Main.Request.Main request)
    {
        // A row exists only for an episode the player may read, so a missing row, or a list that
        // is still null, gives BadRequest.
        var user = visit.User;
        if (user.u_story_episode?.FirstOrDefault(row => (row.act_id, row.episode_id)
            == (request.act_id, request.episode_id)) is not { } episode)
            return enStatusCode.BadRequest;
        if (episode.read_flag == 1) return enStatusCode.AlreadyFlagged;
        // Set before the rest for two reasons: a repeated call stops at the check above and is not
        // paid again, and the count for titles below has to include this episode.
        episode.read_flag = 1;

        int section = visit.World.Master.m_story_act!.First(act => act.act_id == request.act_id).section_id;
        // In section 1 the next number in the same act is tried, so episode 4 leads to episode 5.
        // The result is ignored there; in other sections a failed attempt to open more sets
        // story_open_flag to 0.
        if (section == 1) visit.TryOpenEpisode(request.act_id, request.episode_id + 1);
        else if (!visit.TryOpenLaterStory()) visit.Announcements.story_open_flag = 0;
        bool endsSection = visit.World.GameRules.story!.last!.Any(lastEpisode =>
            lastEpisode.act_id == request.act_id && lastEpisode.episode_id == request.episode_id);
        // Math.Max keeps the progress from falling: a player at 3 who reads the end of section 2
        // later stays at 3.
        if (endsSection) user.clear_section_id = Math.Max(user.clear_section_id, section);
        if (request.act_id == TutorialAct)
            user.main_tutorial_id = TutorialStep.AfterEpisode(request.episode_id, user.main_tutorial_id);
        // A title needs all episodes up to a certain one: a player who has skipped some may read them later.
        var readEpisodes = user.u_story_episode.Where(row => row.act_id == request.act_id && row.read_flag == 1)
            .ToArray();
        // A condition has three words, of which the second is the act and the third the last
        // episode needed. "read 2 5" asks for episodes 1 to 5 of act 2. Another number of words
        // never matches, but a second or third word that is no number makes int.Parse throw when
        // it is reached.
        visit.EarnTitles("read", condition => condition!.Split(' ') is [_, var act, var lastEpisode]
            && int.Parse(act) == request.act_id && HasReadUpTo(int.Parse(lastEpisode)));
        // Relies on episode numbers that run from 1 without gaps, one row each. For 5, having read
        // 1, 2, 3 and 5 counts 4 and fails; reading 4 later makes it 5. Episodes beyond the limit
        // do not count.
        bool HasReadUpTo(int lastEpisode) => readEpisodes.Count(row => row.episode_id <= lastEpisode) == lastEpisode;
        visit.AddPictures(picture => picture.tab_id < FirstEventAlbumTab
            && picture.act_id == request.act_id && picture.episode_id == request.episode_id);
        return new Api.Story.Main.Response.Main { story_first_read = GiveReward(visit, Occasion.ReadMain) };
    }

    static Answer<Api.Story.Event.Response.Main> ReadEventEpisode(Visit visit, Api.Story.Event.Request.Main request)
    {
        if (visit.User.u_story_event_episode?.FirstOrDefault(row => (row.event_story_id, row.event_story_episode_id)
            == (request.event_story_id, request.event_story_episode_id)) is not { } episode)
            return enStatusCode.BadRequest;
        if (episode.read_flag == 1) return enStatusCode.AlreadyFlagged;
        // Nothing further is opened here, unlike in ReadMainEpisode; the reading brings just
        // pictures and the reward.
        episode.read_flag = 1;
        // Pictures from events have the number of the event's story in act_id.
        visit.AddPictures(picture => picture.tab_id >= FirstEventAlbumTab
            && picture.act_id == request.event_story_id && picture.episode_id == request.event_story_episode_id);
        return new Api.Story.Event.Response.Main { story_first_read = GiveReward(visit, Occasion.ReadEvent) };
    }

    static Answer<Api.Story.Backstage.Response.Main> ReadBackstageEpisode(Visit visit,
        Api.Story.Backstage.Request.Main request)
    {
        if (visit.User.u_story_backstage_episode?.FirstOrDefault(row => (row.backstage_id, row.backstage_episode_id)
            == (request.backstage_id, request.backstage_episode_id)) is not { } episode)
            return enStatusCode.BadRequest;
        if (episode.read_flag == 1) return enStatusCode.AlreadyFlagged;
        // Flagged before GiveReward, which does not check for itself whether the story was read.
        episode.read_flag = 1;
        return new Api.Story.Backstage.Response.Main { story_first_read = GiveReward(visit, Occasion.ReadBack) };
    }

    static Answer<Api.Story.Crossbackstage.Response.Main> ReadCrossStory(Visit visit,
        Api.Story.Crossbackstage.Request.Main request)
    {
        // Cross stories have no episodes, so a single id finds the row, as it does for camp
        // stories.
        if (visit.User.u_story_cross_backstage?
            .FirstOrDefault(row => row.cross_backstage_id == request.cross_backstage_id)
            is not { } story)
            return enStatusCode.BadRequest;
        if (story.read_flag == 1) return enStatusCode.AlreadyFlagged;
        story.read_flag = 1;
        return new Api.Story.Crossbackstage.Response.Main { story_first_read = GiveReward(visit, Occasion.ReadCross) };
    }

    static Answer<Api.Story.Campbackstage.Response.Main> ReadCampStory(Visit visit,
        Api.Story.Campbackstage.Request.Main request)
    {
        if (visit.User.u_story_camp_backstage?.FirstOrDefault(row => row.camp_backstage_id == request.camp_backstage_id)
            is not { } story)
            return enStatusCode.BadRequest;
        if (story.read_flag == 1) return enStatusCode.AlreadyFlagged;
        story.read_flag = 1;
        return new Api.Story.Campbackstage.Response.Main { story_first_read = GiveReward(visit, Occasion.ReadCamp) };
    }

    /// <summary>Opens an episode of an event that is over, for bookmarks.</summary>
    static Answer<Api.Story.Eventopen.Response.Main> OpenEventEpisode(Visit visit,
        Api.Story.Eventopen.Request.Main request)
    {
        // Master data supplies both the episode's existence and its price, so the client has no
        // say in the cost.
        if (visit.World.Master.m_story_event_episode!.FirstOrDefault(row => (row.event_story_id,
            row.event_story_episode_id) == (request.event_story_id, request.event_story_episode_id)) is not { } episode)
            return enStatusCode.BadRequest;
        // Asks the tables for the present moment, so a story missing from them is Closed just like
        // one whose flag is not 1.
        if (visit.World.TablesAt(visit.Now).m_story_event!.FirstOrDefault(story =>
            story.event_story_id == episode.event_story_id) is not { bookmark_open_flag: 1 }) // bookmarks open episodes
            return enStatusCode.Closed;
        // A row that is already there returns AlreadyFlagged before any item is taken. The list
        // goes by ref because it may still be null. The new row is added without read_flag, which
        // ReadEventEpisode sets later.
        if (!Rows.AddIfMissing(ref visit.User.u_story_event_episode,
            row => (row.event_story_id, row.event_story_episode_id)
                == (episode.event_story_id, episode.event_story_episode_id),
            () => new()
            {
                event_story_id = episode.event_story_id, event_story_episode_id = episode.event_story_episode_id
            }))
            return enStatusCode.AlreadyFlagged;
        return visit.TryRemoveItems(episode.bookmark_item_id, episode.bookmark_consume_num)
            ? new Api.Story.Eventopen.Response.Main()
            : enStatusCode.NotEnoughItem;
    }

    /// <summary>
    /// Pays on every call, so a caller must first have refused stories already read and set
    /// read_flag. The occasion picks the reward, while all kinds of story count towards the same
    /// deed.
    /// </summary>
    static ItemEventInfoRootObject GiveReward(Visit visit, Occasion occasion)
    {
        visit.CountDeed(Deed.Episodes);
        return visit.Give(visit.World.Reward(occasion), visit.PresentText("reading"));
    }
}
