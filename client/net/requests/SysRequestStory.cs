/*
 * Tells the server which story episode is meant, with one method for each kind of story. Main,
 * backstage and event stories need a pair of ids, the story or act first and the episode second,
 * while the cross and camp ones have a single id. The callback gets the status.
 */
namespace Quorel.Net.Requests;

public static class SysRequestStory
{
    public static void Main(int actId, int episodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.StoryMain, callback, new() { act_id = actId, episode_id = episodeId });

    public static void Crossbackstage(int crossBackstageId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.StoryCrossbackstage, callback, new() { cross_backstage_id = crossBackstageId });

    public static void Campbackstage(int campBackstageId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.StoryCampbackstage, callback, new() { camp_backstage_id = campBackstageId });

    public static void Backstage(int backstageId, int backstageEpisodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.StoryBackstage, callback,
            new() { backstage_id = backstageId, backstage_episode_id = backstageEpisodeId });

    /// <summary>
    /// Sends the same two ids as Eventopen, but through another call; a mix-up of the two compiles
    /// and shows only in what the server does.
    /// </summary>
    public static void Event(int eventStoryId, int eventStoryEpisodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.StoryEvent, callback,
            new() { event_story_id = eventStoryId, event_story_episode_id = eventStoryEpisodeId });

    public static void Eventopen(int eventStoryId, int eventStoryEpisodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.StoryEventopen, callback,
            new() { event_story_id = eventStoryId, event_story_episode_id = eventStoryEpisodeId });
}
