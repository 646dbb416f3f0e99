using Comm.Core.Api.GenericObjects.User;

namespace Quorel.Features.Member;

/// <summary>Cards that are to be sold, and the coins after it.</summary>
public sealed class MemberConfirmSale : MemberConfirmCards
{
    [Authored] Label coinNum = null!;

    public void OnStart(IReadOnlyList<UCardObject> selectUCardObjList, int addCoin)
    {
        coinNum.Text = $"{MemberManager.Instance!.CoinAfter(addCoin):N0} ({MemberColour.Changed}+{addCoin:N0}{MemberColour.Plain})";
        Show([.. selectUCardObjList.Select(static card => card.card_id)]);
    }
}
