/*
 * Leaves the event page for the main acting screen when tapped.
 */
namespace Quorel.Features.Event.Top;

public sealed class EventTopPetitButtonActing : CommonButton
{
    public void Init() => SetDelegate(static _ => AppSceneEventTop.Leave(ScreenType.Acting_Main));
}
