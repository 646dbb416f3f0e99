namespace Quorel.Features.Member;

/// <summary>Cards that are to be sold, and the coins after it.</summary>
public sealed class MemberConfirmSale : MemberConfirmCards
{
    [Authored] Label coinNum = null!, m_last = null!;

    /// <param name="last">The text about cards of which the player would have none left; empty when there are
    /// none.</param>
    public void OnStart(IReadOnlyList<LevelUpSelectData.SelectCardData> cards, int addCoin, string last)
    {
        m_last.Text = last;
        var house = MemberManager.Instance!;
        long after = house.CoinAfter(addCoin);
        coinNum.Text = $"{after:N0} ({MemberColour.Changed}+{after - house.PossessionCoin:N0}{MemberColour.Plain})";
        Show(cards);
    }
}
