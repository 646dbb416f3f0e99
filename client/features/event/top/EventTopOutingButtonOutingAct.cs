using Quorel.Features.Casting;
using Quorel.Features.Departures;

namespace Quorel.Features.Event.Top;

/// <summary>Leads to the map, or to the cast while somebody can go out.</summary>
public sealed class EventTopOutingButtonOutingAct : CommonButton
{
    public void SetMoveToOutingMap(int program, int event_id) =>
        SetDelegate(_ => ActingUtil.RequestSelectProgram(program, _ =>
            AppSceneEventTop.Leave(ScreenType.Acting_OutingMap, (AppSceneEventTop.EventIdKey, event_id))));

    public void SetMoveToOutingAct(int program, int outing_id, int spot_id) =>
        SetDelegate(_ => AppSceneEventTop.Instance!.OnEndScene(() => AppSceneDigest.Open(program, outing_id, spot_id)));
}
