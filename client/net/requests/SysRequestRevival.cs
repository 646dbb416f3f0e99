/*
 * Sends the player's choices for a revived event: the performance levels, the selection and the
 * tutorial. Every call names both the revival and the event, two plain integers that the compiler
 * can't tell apart, so keep their order.
 */
using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;

namespace Quorel.Net.Requests;

public static class SysRequestRevival
{
    /// <summary>
    /// The array already has the request's own element type, so it goes into the body without
    /// conversion.
    /// </summary>
    public static void Performancelevel(int eventRevivalId, int eventId,
        PerformanceLevelListObject[] performanceLevelList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.RevivalPerformancelevel, callback, new()
        {
            event_revival_id = eventRevivalId, event_id = eventId, performance_level_list = performanceLevelList
        });

    public static void Select(int eventRevivalId, int eventId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.RevivalSelect, callback,
            new() { event_revival_id = eventRevivalId, event_id = eventId });

    public static void Tutorial(int eventRevivalId, int eventId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.RevivalTutorial, callback,
            new() { event_revival_id = eventRevivalId, event_id = eventId });
}
