/*
 * Puts on titles, collects a title's reward and asks for the titles, one request each.
 */
namespace Quorel.Net.Requests;

public static class SysRequestTitle
{
    /// <summary>
    /// The second title is optional: null is sent as null, not left at an earlier value here.
    /// </summary>
    public static void Equipment(int titleId, int? titleId2, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TitleEquipment, callback, new() { title_id = titleId, title_id2 = titleId2 });

    public static void Reward(int titleId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TitleReward, callback, new() { title_id = titleId });

    public static void Get(Action<enStatusCode> callback) => SysRequest.Request(Calls.TitleGet, callback);
}
