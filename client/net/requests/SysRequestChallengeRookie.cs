/*
 * Sends the TaskRookie call, which takes no parameters here.
 */
namespace Quorel.Net.Requests;

public static class SysRequestChallengeRookie
{
    public static void InitRequest(Action<enStatusCode> callback) => SysRequest.Request(Calls.TaskRookie, callback);
}
