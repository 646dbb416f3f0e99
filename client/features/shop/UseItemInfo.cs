namespace Quorel.Features.Shop;

/// <summary>What the player is about to use up, and for what.</summary>
/// <param name="ID">The item; null for pearls.</param>
/// <param name="value">What a single item brings: LP in percent of the maximum, or points of SP or experience.</param>
/// <param name="haveNum">How many the player had before.</param>
public sealed record UseItemInfo(Sys.RecoverType recoverType, Sys.ItemEffectType effectType, int? ID, string itemName,
    string limit, int value, int haveNum, int count)
{
    public string unitString => Common.UnitPiece.Text();
    public string typeString => SysString.GetItemTypeString(effectType) ?? "";

    /// <summary>The LP, SP or experience that the player gains.</summary>
    public int Gain => (recoverType, effectType) switch
    {
        (Sys.RecoverType.Item, Sys.ItemEffectType.LP) => value * AppUser.LpMax / 100 * count, // value is in percent
        (Sys.RecoverType.Diamond, Sys.ItemEffectType.LP) => AppUser.LpMax,
        (Sys.RecoverType.Item, Sys.ItemEffectType.SP) => value * count,
        (Sys.RecoverType.Diamond, Sys.ItemEffectType.SP) => count,
        _ => value * count,
    };

    public static UseItemInfo Item(int id, int count)
    {
        var ownItem = SysUser.GetItemObject(id);
        var item = SysMaster.GetItemObject(id);
        App.Assert(item?.item_category == (int)Sys.ItemCategory.Consume,
            $"回復マネージャーが消費アイテム以外に対して呼び出されています // itemid : {id}");
        return new(Sys.RecoverType.Item, (Sys.ItemEffectType)(item?.effect_type ?? 0),
            id, SysString.GetItemName(id) ?? "", ownItem?.consume_date ?? "",
            item?.effect_value ?? 0, ownItem?.num ?? 0, count);
    }

    public static UseItemInfo Jewels(int count, Sys.ItemEffectType effect) =>
        new(Sys.RecoverType.Diamond, effect, ID: null, itemName: SysString.Diamond ?? "", limit: "", value: 0,
            haveNum: SysUser.DiamondCount, count);
}
