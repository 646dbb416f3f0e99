namespace Quorel.Features.Scout;

/// <summary>Sentences about what a draw costs and brings.</summary>
static class ScoutWords
{
    /// <summary>
    /// The item that comes with the cards. Cheers don't count, since they are shown in a dialog of their own.
    /// </summary>
    public static ItemEventInfoObject? FindGift(ItemEventInfoRootObject? bonus) =>
        bonus?.item_event_info?.FirstOrDefault(static one => one?.option_id != null);

    /// <summary>Says how many cards come for which price, and what comes with them.</summary>
    public static string DescribeOffer(ScoutPrice price, int cardCount,
        ItemEventInfoRootObject? bonus = null, int freeDays = 0)
    {
        var gift = FindGift(bonus);
        List<object?> args =
        [
            price.Name, price.Cost, SysString.GetCommon(price.IsPearls ? Common.UnitPiece : Common.UnitSheet),
            cardCount,
        ];
        if (gift != null)
            args.AddRange([SysString.GetItemName(gift.option_id!.Value), gift.num, Common.UnitSheet.Text()]);
        if (freeDays > 0) args.Add(freeDays);
        var text = (HasGift: gift != null, HasFreeDays: freeDays > 0) switch
        {
            (HasGift: false, HasFreeDays: false) => Sc_Dialog_Text01,
            (HasGift: true, HasFreeDays: false) => Sc_Dialog_Text13,
            (HasGift: false, HasFreeDays: true) => Sc_Dialog_Text11,
            _ => Sc_Dialog_Text14,
        };
        return text.Text([.. args]);
    }
}
