namespace Quorel.Features.Cards;

/// <summary>The grid, and beside it the card that stands in the place now and the one that would.</summary>
public sealed class UIDialogCompareActorMain : UIDialogSelectActorMain
{
    [Authored] public UIDialogCompareActorDetail m_before = null!, m_after = null!;
}
