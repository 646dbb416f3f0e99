namespace Quorel.Features.Event.Top;

/// <summary>Tells how far the camp's card is.</summary>
public sealed class EventTopCampButtonConfirmRewardCard : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => EventTopDialogManager.Instance.InCampRewardCardDialog(event_id));
}
