namespace Quorel.Features.Cards;

/// <summary>The grid of cards, and beside it the card that is in the place now and the one to replace it.</summary>
public sealed class UIDialogCompareActorMain : UIDialogSelectActorMain
{
    [Authored] CardDetail m_before = null!, m_after = null!;

    /// <summary>Prepares both cards. Called once, when the dialog has been made.</summary>
    public void Setup(Tag tagName, Action<UCardObject> longTap)
    {
        m_before.Setup(tagName, longTap);
        m_after.Setup(tagName, longTap);
    }

    /// <param name="card">The card, or null for an empty place.</param>
    public void DrawBefore(UCardObject? card, List<MEventBoostCardObject>? boostList, bool isBoostParam) =>
        m_before.Draw(card, boostList, isBoostParam);

    /// <summary>Shows the new card, and marks which values would rise and fall.</summary>
    public void DrawAfrer(UCardObject? card, List<MEventBoostCardObject>? boostList, bool isBoostParam) =>
        m_after.Draw(card, boostList, isBoostParam, m_before);
}
