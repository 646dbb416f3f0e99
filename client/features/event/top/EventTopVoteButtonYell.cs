/*
 * Leads from the event page to the candidates' selection screen, passing the event id along.
 */
namespace Quorel.Features.Event.Top;

public sealed class EventTopVoteButtonYell : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Mypage_EventVoteChrSelect, (AppSceneEventTop.EventIdKey, event_id)));
}
