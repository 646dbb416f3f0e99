namespace Quorel.Features.Member;

/// <summary>Cards that are to be sold, and the coins after it.</summary>
public sealed class MemberConfirmSale : MemberConfirmCards
{
    [Authored] Label coinNum = null!;

    public void OnStart(IReadOnlyList<UCardObject> selectUCardObjList, int addCoin)
    {
        var house = MemberManager.Instance!;
        long after = house.CoinAfter(addCoin);
        coinNum.Text = $"{after:N0} ({MemberColour.Changed}+{after - house.PossessionCoin:N0}{MemberColour.Plain})";
        Show([.. selectUCardObjList.Select(static card => new LevelUpSelectData.SelectCardData(card, card.card_id))]);
    }
}
