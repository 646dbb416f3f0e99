/*
 * Asks for mission rewards, with a separate call and a separate id field for each kind of mission.
 * The overload for one mission wraps its id in a list and goes the same way.
 */
namespace Quorel.Net.Requests;

public static class SysRequestChallenge
{
    public enum ChallengeType { Daily, Weekly, Limited }

    /// <summary>Receives the rewards of missions.</summary>
    public static void Receive(ChallengeType type, IReadOnlyList<int> taskId, Action<enStatusCode> callback)
    {
        int[] ids = [.. taskId];
        // Daily ids, for example, go out as task_daily_id_list through TaskDaily. A new
        // ChallengeType needs its own case here.
        switch (type)
        {
            case ChallengeType.Daily:
                SysRequest.Request(Calls.TaskDaily, callback, new() { task_daily_id_list = ids });
                break;
            case ChallengeType.Weekly:
                SysRequest.Request(Calls.TaskWeekly, callback, new() { task_weekly_id_list = ids });
                break;
            case ChallengeType.Limited:
                SysRequest.Request(Calls.TaskLimited, callback, new() { task_limited_id_list = ids });
                break;
            // Throws before anything is sent, so the callback isn't called.
            default:
                throw new ArgumentOutOfRangeException(nameof(type), type,
                    "No call receives the rewards of this kind of mission");
        }
    }

    [ForPatches] public static void Receive(ChallengeType type, int taskId, Action<enStatusCode> callback) =>
        Receive(type, [taskId], callback);
}
