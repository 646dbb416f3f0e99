/*
 * Turns ids from the master data into names for display. Most methods look up the record first and
 * then the text whose id it holds, and give an empty string when either is missing, so callers can
 * join the results without null checks. The longer names are built from the shorter ones: a full
 * card name from the bracketed card name and the actor's full name, a voice package's name from
 * its troupe and its title. A change to a short name therefore shows up in the longer ones too.
 */
namespace Quorel.Text;

// Names of people, cards, items and voices, as screens show them.
public static partial class SysString
{
    public enum CardNameType
    {
        Default, CharaNameOnly, CardNameOnly, CardNameOnlyBracket, CardName_CharaName_oneLine,
        CardName_CharaName_twoLine
    }
    public enum TitleNameType { OneLine, TwoLine }

    /// <summary>
    /// The empty string covers two cases: no item with this id, and an item whose name has no text.
    /// </summary>
    public static string GetItemName(int itemId) =>
        SysMaster.GetItemObject(itemId) is { } item ? GetItem(item.item_name_id) ?? "" : "";
    public static string GetItemDetail(int itemId) =>
        SysMaster.GetItemObject(itemId) is { } item ? GetItemText(item.detail_name_id) ?? "" : "";

    public static string GetCharaFirstName(int chara_id) =>
        SysMaster.GetCharaObject(chara_id) is { } chara ? GetD_FirstName(chara.chara_first_name_id) ?? "" : "";

    /// <summary>
    /// The format receives the last name as {0} and the first name as {1}, so "{1} {0}" puts the
    /// first name in front. Without a last name the format is skipped, which keeps a stray
    /// separator away from the first name. The fallback format, with a wide space, is used only if
    /// the text is missing.
    /// </summary>
    public static string GetCharaFullName(int charaId)
    {
        if (SysMaster.GetCharaObject(charaId) is not { } chara) return "";
        string? lastName = GetD_LastName(chara.chara_last_name_id);
        string? firstName = GetD_FirstName(chara.chara_first_name_id);
        // Each language has its own order of names.
        return string.IsNullOrEmpty(lastName)
            ? firstName ?? ""
            : string.Format(GetCommon(Common.FullName) ?? "{0}\u3000{1}", lastName, firstName);
    }

    public static string GetCardName(int card_id) =>
        SysMaster.GetCardObject(card_id) is { } card ? GetD_CardName(card.card_name_id) ?? "" : "";

    /// <summary>
    /// Returns a card's rarity and first name, which stay on one line. No actor is on two cards of one rarity, except
    /// for blooms.
    /// </summary>
    public static string GetCardShortName(int card_id) => SysMaster.GetCardObject(card_id) is { } card
        ? $"{GetRarityName(card.rarity)}\u00a0{GetCharaFirstName(card.chara_id)}"
        : "";

    /// <summary>
    /// The format is applied even when the card is unknown, so brackets around nothing may come
    /// back instead of an empty string. The fallback "{0}" leaves the name bare.
    /// </summary>
    public static string GetCardName_bracket(int card_id) =>
        string.Format(GetCommon(Common.Bracket02) ?? "{0}", GetCardName(card_id));
    /// <summary>
    /// Nothing is put between the two names, so only the brackets separate them. With the bare
    /// fallback format they run together.
    /// </summary>
    public static string GetCardNameFull_oneLine(int card_id) => GetCardName_bracket(card_id) + NameOnCard(card_id);
    /// <summary>
    /// The line break is added even if one or both names are empty, so the result is never an empty
    /// string.
    /// </summary>
    public static string GetCardNameFull_twoLine(int card_id) =>
        GetCardName_bracket(card_id) + "\n" + NameOnCard(card_id);
    /// <summary>
    /// An unknown card is looked up as actor 0, which gives an empty name as long as no actor has
    /// that id.
    /// </summary>
    static string NameOnCard(int card_id) => GetCharaFullName(SysMaster.GetCardObject(card_id)?.chara_id ?? 0);

    public static string GetBirthdayTitle(int chara_id) => Common.BirthdayOf.Text(GetCharaFirstName(chara_id));

    /// <summary>
    /// The cast doesn't check the number, so one that matches no arm ends in the default. The final
    /// ?? turns both that null and a missing text into an empty string. The ids have gaps,
    /// Season_005 being followed by Season_007, so they can't be worked out by counting.
    /// </summary>
    public static string GetSeasonTitle(int season_type) => (Sys.MypageSeasonType)season_type switch
    {
        Sys.MypageSeasonType.NewYear => GetCommon(Common.Season_001),
        Sys.MypageSeasonType.Valentine => GetCommon(Common.Season_002),
        Sys.MypageSeasonType.WhiteDay => GetCommon(Common.Season_003),
        Sys.MypageSeasonType.AprilFool => GetCommon(Common.Season_004),
        Sys.MypageSeasonType.ChildrensDay => GetCommon(Common.Season_005),
        Sys.MypageSeasonType.StarFestical => GetCommon(Common.Season_007),
        Sys.MypageSeasonType.SummerVacation => GetCommon(Common.Season_008),
        Sys.MypageSeasonType.Halloween => GetCommon(Common.Season_010),
        Sys.MypageSeasonType.Christmas => GetCommon(Common.Season_012),
        Sys.MypageSeasonType.Anniversary_1st => GetCommon(Common.Season_100),
        Sys.MypageSeasonType.Anniversary_2st => GetCommon(Common.Season_101),
        _ => null,
    } ?? "";

    /// <summary>
    /// The voice type decides which field of the package is read: season_type for a season,
    /// option_id as the actor's id for an actor's birthday, and neither for the player's birthday.
    /// A field that is null counts as 0.
    /// </summary>
    public static string GetVoicePackageTitleName(int voice_package_id) =>
        SysMaster.GetVoicePackageObject(voice_package_id) is not { } package
            ? ""
            : (Sys.MypageVoiceType)package.voice_type switch
            {
                Sys.MypageVoiceType.Season => GetSeasonTitle(package.season_type ?? 0),
                Sys.MypageVoiceType.CharacterBirthday => GetBirthdayTitle(package.option_id ?? 0),
                Sys.MypageVoiceType.UserBirthday => GetCommon(Common.ManagerBD) ?? "",
                _ => "",
            };

    /// <summary>
    /// TrimStart removes the space that is left in front when the troupe's name is empty: " “X”"
    /// becomes "“X”". The quotation marks stay even around an empty title.
    /// </summary>
    public static string GetVoicePackageName(int voice_package_id) =>
        SysMaster.GetVoicePackageObject(voice_package_id) is { } package
            ? $"{GetClassString(package.team_type)} “{GetVoicePackageTitleName(voice_package_id)}”".TrimStart()
            : "";

    /// <summary>Returns the name of a troupe. An ensemble counts as its season's troupe.</summary>
    [ForPatches]
    public static string GetClassString(Sys.TeamType teamType) => GetClassString((int)Sys.ConvertTeam(teamType));

    /// <summary>
    /// Matches just the four seasons and converts nothing, so any other number gives an empty
    /// string. The overload above converts the team first, and its cast to int is what selects this
    /// one.
    /// </summary>
    public static string GetClassString(int teamType) => (Sys.TeamType)teamType switch
    {
        Sys.TeamType.Spring => ClassSpring,
        Sys.TeamType.Summer => ClassSummer,
        Sys.TeamType.Autumn => ClassAutumn,
        Sys.TeamType.Winter => ClassWinter,
        _ => null,
    } ?? "";

    /// <summary>
    /// Only these three effects have a label; the others give an empty string.
    /// </summary>
    public static string GetItemTypeString(Sys.ItemEffectType type) => type switch
    {
        Sys.ItemEffectType.LP => Lp,
        Sys.ItemEffectType.SP => Sp,
        Sys.ItemEffectType.EXP => Exp,
        _ => null,
    } ?? "";

    /// <summary>
    /// Unlike the lookups above, a number that matches no arm isn't left empty but shown with the
    /// text of Rarity_N. A newly added rarity would pass for that one until it gets an arm here.
    /// </summary>
    public static string GetRarityName(int rarity) => GetCommon((Sys.Rarity)rarity switch
    {
        Sys.Rarity.R => Common.Rarity_R,
        Sys.Rarity.SR => Common.Rarity_SR,
        Sys.Rarity.SSR => Common.Rarity_SSR,
        _ => Common.Rarity_N,
    }) ?? "";
}
