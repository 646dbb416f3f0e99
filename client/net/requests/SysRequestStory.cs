namespace Quorel.Net.Requests;

public static class SysRequestStory
{
    public static void Main(int actId, int episodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.StoryMain, callback,
            new Api.Story.Main.Request.Main { act_id = actId, episode_id = episodeId });

    public static void Crossbackstage(int crossBackstageId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.StoryCrossbackstage, callback,
            new Api.Story.Crossbackstage.Request.Main { cross_backstage_id = crossBackstageId });

    public static void Campbackstage(int campBackstageId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.StoryCampbackstage, callback,
            new Api.Story.Campbackstage.Request.Main { camp_backstage_id = campBackstageId });

    public static void Backstage(int backstageId, int backstageEpisodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.StoryBackstage, callback,
            new Api.Story.Backstage.Request.Main
            {
                backstage_id = backstageId, backstage_episode_id = backstageEpisodeId
            });

    public static void Event(int eventStoryId, int eventStoryEpisodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.StoryEvent, callback,
            new Api.Story.Event.Request.Main
            {
                event_story_id = eventStoryId, event_story_episode_id = eventStoryEpisodeId
            });

    public static void Eventopen(int eventStoryId, int eventStoryEpisodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.StoryEventopen, callback,
            new Api.Story.Eventopen.Request.Main
            {
                event_story_id = eventStoryId, event_story_episode_id = eventStoryEpisodeId
            });
}
