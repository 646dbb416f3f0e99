namespace Quorel.Features.Work;

/// <summary>The dialog in which the player picks one of the two cards that go to work.</summary>
public sealed class ArbeitUnitSelDialogMember(Tag tagName)
{
    UIDialogSelectActorArbeit? m_dialog;

    /// <summary>Called with the number of the picked card.</summary>
    public Action<long>? ClickEvent { get; set; }

    /// <param name="cardUnitNo">The number of the card that is in the slot now, or null.</param>
    public void In(long? cardUnitNo)
    {
        m_dialog ??= UIDialogManager.CreateSelectActorArbeit(card => ClickEvent?.Invoke(card),
            animeFinishDel: null, App.UI.Front, tagName);
        m_dialog.In(cardUnitNo is > 0 and { } card ? card : UIDialogMemberChange.SelectNone,
            Sys.UnitType.Work, unitNumber: 0);
    }
}
