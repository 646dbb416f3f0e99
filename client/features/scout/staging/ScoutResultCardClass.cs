namespace Quorel.Features.Scout.Staging;

/// <summary>A card that has been drawn.</summary>
public sealed record ScoutResultCardClass(int card_id, int chara_id, Sys.Rarity rarity, Sys.CharaType chara_type,
    int? scout_serif_id, bool new_flag)
{
    /// <summary>The template of the card's figure, which differs for people, the crab and the seal.</summary>
    public string FigurePath => chara_type switch
    {
        Sys.CharaType.SkillOthers => SysPath.SdChr.Prefab.Zigg,
        Sys.CharaType.SellOthers => SysPath.SdChr.Prefab.Pebblo,
        _ => SysPath.SdChr.Prefab.SdChr,
    };

    /// <summary>Returns the nearest rarity that cards can have.</summary>
    public static Sys.Rarity ClampRarity(int rarity) =>
        (Sys.Rarity)Math.Clamp(rarity, (int)Sys.Rarity.N, (int)Sys.Rarity.SSR);

    public static ScoutResultCardClass Of(ItemEventInfoObject item) => Of(item.option_id ?? 0, item.new_flag == 1);

    public static ScoutResultCardClass Of(int id, bool isNew = false)
    {
        var card = SysMaster.GetCardObject(id)!;
        return new(card.card_id, card.chara_id, ClampRarity(card.rarity),
            (Sys.CharaType)(SysMaster.GetCharaObject(card.chara_id)?.chara_type ?? 1), card.scout_serif_id, isNew);
    }
}
