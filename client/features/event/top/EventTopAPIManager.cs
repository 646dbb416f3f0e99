using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;

namespace Quorel.Features.Event.Top;

/// <summary>What the page of an event asks the server.</summary>
public static class EventTopAPIManager
{
    /// <summary>
    /// The player's place and what each place asks for. When that fails, the player is told and led back to the title.
    /// </summary>
    public static void StartEventTop(int event_id, Action<bool>? finishDel) =>
        SysRequestEventTop.Event(event_id, status =>
        {
            finishDel?.Invoke(status == enStatusCode.OK);
            if (status != enStatusCode.OK) DialogNetworkError.OpenTop(status);
        });

    /// <summary>Sets at which level each show of an encore begins.</summary>
    public static void SelectPerformanceLevel(int event_revival_id, int event_id, PerformanceLevelListObject[] levels,
        Action? finishDel) =>
            SysRequestRevival.Performancelevel(event_revival_id, event_id, levels, SysRequest.Then(finishDel));

    /// <summary>The player has heard what an encore is.</summary>
    public static void RevivalTutorial(int event_revival_id, int event_id, Action? finishDel) =>
        SysRequestRevival.Tutorial(event_revival_id, event_id, SysRequest.Then(finishDel));
}
