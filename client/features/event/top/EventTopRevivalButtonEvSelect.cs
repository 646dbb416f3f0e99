namespace Quorel.Features.Event.Top;

/// <summary>After one encore comes another, if the player wants.</summary>
public sealed class EventTopRevivalButtonEvSelect : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => EventTopDialogManager.Instance.InRevivalEvSelectDialog(
        () => AppSceneEventTop.Leave(ScreenType.Mypage_RevivalEventSelect, (AppSceneEventTop.EventIdKey, event_id))));
}
