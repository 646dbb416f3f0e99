/*
 * Gives cheer points to one character of an event, in a single vote.
 */
namespace Quorel.Net.Requests;

public static class SysRequestCheer
{
    public static void Vote(int eventId, int charaId, uint cheerPoint, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.CheerVote, callback,
            new() { event_id = eventId, chara_id = charaId, cheer_point = cheerPoint });
}
