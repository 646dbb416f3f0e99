/*
 * Looks for one story at each call of ReadStory: the kinds are tried in a fixed order, and the
 * first unread one that fits the time left is sent to the server. Request moves the clock by the
 * story's seconds, so less time is left for the next call. NoteStory enters the story in the diary
 * and turns the answer into the result. When no kind yields a story, OpenOldStory looks for a past
 * event's episode that the bookmarks can pay for.
 */
using Comm.Core.Api;
using Quorel.Core;

namespace Quorel.Benchmarks.Weeks;

// The player's reading. He begins a story only when there is time for all of it.
sealed partial class Keeper
{
    const int SecondsOfChapter = 215, SecondsOfEventStory = 180, SecondsOfBackstage = 145, SecondsOfLessonStory = 75;

    int StoriesRead => (User.u_story_episode ?? []).Count(static row => row.read_flag == 1)
        + (User.u_story_event_episode ?? []).Count(static row => row.read_flag == 1)
        + (User.u_story_backstage_episode ?? []).Count(static row => row.read_flag == 1)
        + (User.u_story_cross_backstage ?? []).Count(static row => row.read_flag == 1)
        + (User.u_story_camp_backstage ?? []).Count(static row => row.read_flag == 1);

    bool ReadStory()
    {
        // A kind that doesn't fit is passed over for a shorter one: with 150 seconds left a
        // chapter (215) is skipped, but a backstage story (145) can still be read.
        if (SecondsLeft >= SecondsOfChapter
            && User.u_story_episode?.FirstOrDefault(static row => row.read_flag == 0) is { } unreadEpisode)
            return ReadChapter(unreadEpisode.act_id, unreadEpisode.episode_id);
        if (SecondsLeft >= SecondsOfBackstage
            && User.u_story_backstage_episode?.FirstOrDefault(static row => row.read_flag == 0) is { } backstage)
            return NoteStory("backstage", backstage.backstage_id, backstage.backstage_episode_id,
                Request(Calls.StoryBackstage, new()
                {
                    backstage_id = backstage.backstage_id, backstage_episode_id = backstage.backstage_episode_id
                }, SecondsOfBackstage));
        // With 150 seconds left and no unread backstage story the search ends here, so no
        // bookmarks are spent either.
        if (SecondsLeft < SecondsOfEventStory) return false;
        if (User.u_story_event_episode?.FirstOrDefault(static row => row.read_flag == 0) is { } eventStory)
            return NoteStory("event story", eventStory.event_story_id, eventStory.event_story_episode_id,
                Request(Calls.StoryEvent, new()
                {
                    event_story_id = eventStory.event_story_id,
                    event_story_episode_id = eventStory.event_story_episode_id,
                }, SecondsOfEventStory));
        // A cross story counts only when the flags of both its cards are 1. It has no episode
        // number, so the diary gets 0.
        if (User.u_story_cross_backstage?.FirstOrDefault(static row => row
            is { read_flag: 0, cross_card1_get_flag: 1, cross_card2_get_flag: 1 }) is { } cross)
            return NoteStory("cross", cross.cross_backstage_id, episode: 0,
                Request(Calls.StoryCrossbackstage,
                    new() { cross_backstage_id = cross.cross_backstage_id }, SecondsOfEventStory));
        if (User.u_story_camp_backstage?.FirstOrDefault(static row => row.read_flag == 0) is { } camp)
            return NoteStory("camp", camp.camp_backstage_id, episode: 0, Request(Calls.StoryCampbackstage,
                new() { camp_backstage_id = camp.camp_backstage_id }, SecondsOfEventStory));
        return OpenOldStory();
    }

    bool ReadChapter(int act, int episode) =>
        NoteStory("chapter", act, episode,
            Request(Calls.StoryMain, new() { act_id = act, episode_id = episode }, SecondsOfChapter));

    /// <summary>Opens a story of a past event, if the player has enough bookmarks.</summary>
    bool OpenOldStory()
    {
        int bookmarks = CreateVisit().ItemCount((int)Sys.ItemID.BookmarkItemId);
        var openStories = Master.m_story_event!
            .Where(story => story.bookmark_open_flag == 1
                && World.IsAvailable("m_story_event", story.event_story_id, m_now))
            .Select(static story => story.event_story_id).ToHashSet();
        // Takes the first episode in table order that is affordable and has no row in the player's
        // list, read or unread. The comparison with true lets a null list count as empty.
        if (Master.m_story_event_episode!.FirstOrDefault(episode => openStories.Contains(episode.event_story_id)
            && episode.bookmark_consume_num <= bookmarks
            && User.u_story_event_episode?.Any(row => (row.event_story_id, row.event_story_episode_id)
                == (episode.event_story_id, episode.event_story_episode_id)) != true) is not { } nextEpisode)
            return false;
        Request(Calls.StoryEventopen, new()
        {
            event_story_id = nextEpisode.event_story_id,
            event_story_episode_id = nextEpisode.event_story_episode_id,
        }, SecondsOfChoice);
        return true;
    }

    /// <summary>
    /// The answer is an argument, so the call is made and the clock moved before the note is
    /// written. A null answer is noted too, but gives false.
    /// </summary>
    bool NoteStory(string kind, int story, int episode, object? answer)
    {
        m_diary.NoteIfNew($"{kind} {story}/{episode}");
        return answer is not null;
    }
}
