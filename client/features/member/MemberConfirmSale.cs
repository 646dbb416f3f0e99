namespace Quorel.Features.Member;

/// <summary>
/// The content of a dialog that asks whether cards shall be sold, and tells how many coins there will be.
/// </summary>
public sealed class MemberConfirmSale : MemberConfirmCards
{
    [Authored] Label coinNum = null!, m_last = null!;

    /// <param name="lastCopiesText">The text about cards of which the player would have none left; empty when there are
    /// none.</param>
    public void OnStart(IReadOnlyList<LevelUpSelectData.SelectCardData> cards, int gainedCoins, string lastCopiesText)
    {
        m_last.Text = lastCopiesText;
        var memberManager = MemberManager.Instance!;
        long coinsAfter = memberManager.CoinAfter(gainedCoins);
        coinNum.Text =
            $"{coinsAfter:N0} ({MemberColour.Changed}+{coinsAfter - memberManager.PossessionCoin:N0}"
            + $"{MemberColour.Plain})";
        Show(cards);
    }
}
