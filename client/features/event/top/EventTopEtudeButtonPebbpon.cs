/*
 * Leaves the event page for Mypage_EventGacha on a press and hands event_id on.
 */
namespace Quorel.Features.Event.Top;

public sealed class EventTopEtudeButtonPebbpon : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Mypage_EventGacha, (AppSceneEventTop.EventIdKey, event_id)));
}
