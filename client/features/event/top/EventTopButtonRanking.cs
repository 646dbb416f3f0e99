/*
 * Leaves the event page for the ranking screen, passing the event id under the page's own key.
 */
namespace Quorel.Features.Event.Top;

public sealed class EventTopButtonRanking : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Mypage_EventRanking, (AppSceneEventTop.EventIdKey, event_id)));
}
