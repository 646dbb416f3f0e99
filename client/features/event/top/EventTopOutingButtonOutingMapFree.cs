namespace Quorel.Features.Event.Top;

/// <summary>The places stay after the end.</summary>
public sealed class EventTopOutingButtonOutingMapFree : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Acting_OutingMap, (AppSceneEventTop.EventIdKey, event_id)));
}
