using Quorel.Features.Departures;

namespace Quorel.Features.Event.Top;

/// <summary>Leads to the map while the outings are on.</summary>
public sealed class EventTopOutingButtonOutingMap : CommonButton
{
    public void Init(int program, int event_id) => SetDelegate(_ => ActingUtil.RequestSelectProgram(program, _ =>
        AppSceneEventTop.Leave(ScreenType.Acting_OutingMap, (AppSceneEventTop.EventIdKey, event_id))));
}
