using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;

namespace Quorel.Features.Event.Top;

/// <summary>What the page of an event asks the server.</summary>
public static class EventTopAPIManager
{
    /// <summary>
    /// Asks for the player's place in the ranking and for the points that each place needs. When that fails, tells the
    /// player and leads back to the title.
    /// </summary>
    public static void StartEventTop(int event_id, Action<bool>? finishDel) =>
        SysRequestEventTop.Event(event_id, status =>
        {
            finishDel?.Invoke(status == enStatusCode.OK);
            if (status != enStatusCode.OK) DialogNetworkError.OpenTop(status);
        });

    /// <summary>Sets at which level each show of an encore begins.</summary>
    public static void SelectPerformanceLevel(int event_revival_id,
        int event_id, PerformanceLevelListObject[] levels, Action? finishDel) =>
            SysRequestRevival.Performancelevel(event_revival_id, event_id, levels, SysRequest.OnSuccess(finishDel));

    /// <summary>Tells the server that the player has seen the explanation of encores.</summary>
    public static void RevivalTutorial(int event_revival_id, int event_id, Action? finishDel) =>
        SysRequestRevival.Tutorial(event_revival_id, event_id, SysRequest.OnSuccess(finishDel));
}
