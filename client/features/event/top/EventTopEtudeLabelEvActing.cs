namespace Quorel.Features.Event.Top;

/// <summary>Says how long a duel is still open.</summary>
public sealed class EventTopEtudeLabelEvActing : EventTopLabelEvActing
{
    protected override FixedStringAppStringEvent.ID Countdown => FixedStringAppStringEvent.ID.Ev_InfoSet07;
}
