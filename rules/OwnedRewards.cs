using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;

namespace Quorel.Rules;

/// <summary>Replaces rewards that the player has for good, a title, a song or an event's story, by a pearl.</summary>
public static class OwnedRewards
{
    /// <param name="episodesGivenBefore">The number of the event's episodes that are given before this one.</param>
    /// <returns>The reward as this player gets it.</returns>
    public static ItemEventInfoObject ReplaceIfOwned(ItemEventInfoObject reward,
        UserObject user, MasterObject master, int episodesGivenBefore = 0)
    {
        bool? isOwned = (Sys.ItemType)reward.type switch
        {
            Sys.ItemType.Music => user.u_music?.Any(row => row.music_id == reward.option_id),
            Sys.ItemType.Title => user.u_title?.Any(row => row.title_id == reward.option_id),
            Sys.ItemType.VoiceSet => master.m_voice!.Where(voice => voice.voice_package_id == reward.option_id)
                .All(voice => user.u_voice?.Any(row => row.voice_id == voice.voice_id) == true),
            Sys.ItemType.EventStory => FindNextEpisode(reward.option_id, user, master, episodesGivenBefore) is null,
            _ => false,
        };
        if (isOwned != true) return reward;
        // A pearl takes the place of what the player has already.
        return new()
        {
            type = (int)Sys.ItemType.FreeDiamond, num = 1, option2_id = reward.option2_id,
            min_event_point = reward.min_event_point
        };
    }

    /// <summary>The next episode of an event's own story; null when all are open.</summary>
    public static MStoryEventEpisodeObject? FindNextEpisode(int? story,
        UserObject user, MasterObject master, int episodesGivenBefore = 0) =>
        master.m_story_event_episode!.Where(episode => episode.event_story_id == story
            && user.u_story_event_episode?.Any(row => row.event_story_id == story
                && row.event_story_episode_id == episode.event_story_episode_id) != true)
            .ElementAtOrDefault(episodesGivenBefore);
}
