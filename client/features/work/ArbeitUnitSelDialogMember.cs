namespace Quorel.Features.Work;

/// <summary>Picks who stands in a slot.</summary>
public sealed class ArbeitUnitSelDialogMember(Tag tagName)
{
    UIDialogSelectActorArbeit? m_dialog;

    /// <summary>Told the card's number.</summary>
    public Action<long>? ClickEvent { get; set; }

    /// <param name="cardUnitNo">Whoever stands there now, if anybody does.</param>
    public void In(long? cardUnitNo)
    {
        m_dialog ??= UIDialogManager.CreateSelectActorArbeit(card => ClickEvent?.Invoke(card), null, App.UI.Front,
            tagName);
        m_dialog.In(cardUnitNo is > 0 and { } card ? card : UIDialogMemberChange.SelectNone, Sys.UnitType.Work, 0);
    }
}
