using Quorel.Features.Event.Top;

namespace Quorel.Features.Departures;

/// <summary>Leads from a play to the page of its event.</summary>
public sealed class ActingEventButton : CommonButton
{
    /// <summary>
    /// The event to which a play's button leads: the play's own event, otherwise a small event that runs beside the
    /// others. Null when there is neither.
    /// </summary>
    public static MEventObject? EventOf(int program_id)
    {
        if (SysMaster.GetEventObject(program_id) is { } ownEvent) return ownEvent;
        if (ActingUtil.IsRookie) return null;
        return SysMaster.GetPetitEventObject() is { } smallEvent && !SysMaster.HasEnded(smallEvent) ? smallEvent : null;
    }

    public void In(MEventObject eventRow)
    {
        Object.Active = true;
        SetLabel(SysString.GetActing(eventRow.event_type == (int)Sys.EventType.Petit
            ? Ac_ToEventTop
            : Ac_EventTop) ?? "");
        SetDelegate(_ => AppSceneActing.EndScreen(() =>
        {
            if (!Sys.IsRevivalEvent(eventRow.event_type)) AppSceneEventTop.SceneNext(eventRow.event_id);
            else if (SysUser.Instance.u_event_revival_select is { event_id: > 0 } chosenEvent)
                AppSceneEventTop.SceneNext(chosenEvent.event_id);
            else AppSceneManager.Next(ScreenType.Mypage_RevivalEventSelect);
        }));
    }

    public void Out() => Object.Active = false;
}
