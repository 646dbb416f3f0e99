/*
 * Turns ids from the game's data into picture paths of the form Img/Kind/Kind_number.png. Pictures
 * with one number go through NumberedPath. Card pictures go through getCard, which asks SysMaster
 * for the card's character and variation numbers and falls back to a substitute picture when there
 * is no such card. GetIcon picks among these routes by the type of a reward. The methods only
 * build text and don't check that the file exists.
 */
using CharaType = Quorel.Core.Sys.CharaType;
using ItemID = Quorel.Core.Sys.ItemID;
using ItemType = Quorel.Core.Sys.ItemType;
using TeamType = Quorel.Core.Sys.TeamType;

namespace Quorel.Assets;

/// <summary>
/// The paths of pictures, by the numbers in the world's data. The paths of templates are generated from templates.txt.
/// </summary>
public static partial class SysPath
{
    /// <summary>The numbers of the figure, and of all other pictures, that stand where no card was chosen.</summary>
    const string FigureWithoutCard = "011_001", PictureWithoutCard = "000_000";

    /// <summary>
    /// GetIcon also passes the type number itself as the item number for diamonds, coins and friend
    /// points, so those types and their pictures have to keep the same numbers.
    /// </summary>
    public static string GetItem(int itemID)
    {
        // Food that expires has the pictures of food that keeps.
        const int distanceToLastingFood = ItemID.Limit_Onigiri - ItemID.Onigiri;
        // One distance serves the whole range, so the expiring foods must stand in the same order
        // and with the same gaps as the lasting ones. If Onigiri were 10 and Limit_Onigiri 110,
        // item 112 would get the picture of item 12.
        if ((ItemID)itemID is >= ItemID.Limit_Onigiri and <= ItemID.Limit_PebbmanBox) itemID -= distanceToLastingFood;
        return NumberedPath("Item01", itemID);
    }

    /// <summary>
    /// The name goes in as it is: no Item01_ is put before it, and expiring food isn't mapped to
    /// lasting food.
    /// </summary>
    public static string GetItem(string iconFileName) => $"Img/Item01/{iconFileName}.png";
    public static string GetItem01_Default() => GetItem(0);
    public static string GetJacket(int jacketID) => NumberedPath("Jacket01", jacketID);
    public static string GetEventItem(int itemIconID) => NumberedPath("EventItem01", itemIconID);
    public static string GetTitle(int titleId) => NumberedPath("Title01", titleId);
    public static string GetTitleScreen(int titleScreenID) => NumberedPath("TitleScreen", titleScreenID);
    public static string GetSdIcon(int chara_id) => NumberedPath("SdIcon", chara_id);
    /// <summary>
    /// A null resource is written as nothing, which gives Img/Chr20/Chr20_.png.
    /// </summary>
    public static string GetEtudeRival20(string? rivalResource) => $"Img/Chr20/Chr20_{rivalResource}.png";
    public static string GetEtudeRivalSD(string? rivalResource) => $"Img/SdChr/SdChr_{rivalResource}.png";

    /// <summary>
    /// Takes the number of an event, not of a card; GetIcon hands over option_id as that number.
    /// Without a training card the result is empty, not a substitute picture, so callers have to
    /// expect that.
    /// </summary>
    public static string GetTrainingCardIcon(int eventId_) =>
        SysUser.GetEventTrainingCardObject(eventId_) is { } card ? GetCardIcon(card.card_id) : "";

    /// <summary>Returns the path of a reward's picture, or an empty text for a reward without one.</summary>
    public static string GetIcon(int itemType, int? option_id) => (ItemType)itemType switch
    {
        ItemType.FreeDiamond or ItemType.Coin or ItemType.FriendPoint or ItemType.PaidDiamomd => GetItem(itemType),
        ItemType.Card => GetCardIcon(option_id ?? 0),
        ItemType.Music => GetJacket(option_id ?? 0),
        ItemType.EventStory => GetItem((int)ItemID.EventStoryID),
        ItemType.Title => GetItem((int)ItemID.TitleID),
        ItemType.VotePoint => GetItem((int)ItemID.VoteID),
        ItemType.VoiceSet => GetItem((int)ItemID.Voice),
        ItemType.TrainingCard or ItemType.TrainingCardTicket => GetTrainingCardIcon(option_id ?? 0),
        ItemType.ConsumeItem or ItemType.TrainingItem or ItemType.OthersItem => GetItem(option_id ?? 0),
        _ => "",
    };

    /// <summary>
    /// An id of 0 or below, or one that SysMaster doesn't know, gives
    /// Img/Card01/Card01_000_000.png.
    /// </summary>
    public static string GetCardIcon(int cardID) => getCard(cardID, "Card01", existsForEmptyPlace: true);
    public static string GetCard02(int cardID) => getCard(cardID, "Card02", existsForEmptyPlace: true);
    public static string GetCard03(int cardID) => getCard(cardID, "Card03", existsForEmptyPlace: true);
    public static string GetCard04(int cardID) => getCard(cardID, "Card04", existsForEmptyPlace: true);
    public static string GetCard05(int cardID) => getCard(cardID, "Card05", existsForEmptyPlace: true);
    public static string GetCard10(int cardID) => getCard(cardID, "Chr10", existsForEmptyPlace: false);
    [ForPatches] public static string GetCard11(int cardID) => getCard(cardID, "Chr11", existsForEmptyPlace: false);
    /// <summary>
    /// GetAnimatedFigure can turn this path into that of the atlas, since it replaces Chr20 in both
    /// the folder and the file name: Img/Chr20/Chr20_011_001.png becomes
    /// Img/Live/Live_011_001.atlas.
    /// </summary>
    public static string GetCard20(int cardID) => getCard(cardID, "Chr20", existsForEmptyPlace: false);
    [ForPatches] public static string GetCard21(int cardID) => getCard(cardID, "Chr21", existsForEmptyPlace: false);

    /// <summary>Returns the path of the atlas with a card's large, animated figure.</summary>
    public static string GetAnimatedFigure(int cardID) =>
        Path.ChangeExtension(getCard(cardID, "Live", existsForEmptyPlace: false), ".atlas");

    /// <param name="picture">The path of the figure's still picture.</param>
    public static string GetAnimatedFigure(string picture) =>
        Path.ChangeExtension(picture.Replace("Chr20", "Live"), ".atlas");

    public static string GetCardCommunityIcon(int cardID) =>
        getCard(cardID, "CommunityIcon", existsForEmptyPlace: false);

    /// <summary>
    /// Skips the lookup in SysMaster, for callers that already know both numbers: 12 and 3 give
    /// Img/Card01/Card01_012_003.png.
    /// </summary>
    public static string GetCardIcon(int charaID, int variationID) =>
        getCard(charaID, variationID, "Card01", existsForEmptyPlace: true);
    public static string GetCard02(int charaID, int variationID) =>
        getCard(charaID, variationID, "Card02", existsForEmptyPlace: false);
    public static string GetCard03(int charaID, int variationID) =>
        getCard(charaID, variationID, "Card03", existsForEmptyPlace: false);
    [ForPatches] public static string GetCard04(int charaID, int variationID) =>
        getCard(charaID, variationID, "Card04", existsForEmptyPlace: false);
    [ForPatches] public static string GetCard05(int charaID, int variationID) =>
        getCard(charaID, variationID, "Card05", existsForEmptyPlace: true);
    public static string GetCard10(int charaID, int variationID) =>
        getCard(charaID, variationID, "Chr10", existsForEmptyPlace: false);
    [ForPatches] public static string GetCard11(int charaID, int variationID) =>
        getCard(charaID, variationID, "Chr11", existsForEmptyPlace: false);
    public static string GetCard20(int charaID, int variationID) =>
        getCard(charaID, variationID, "Chr20", existsForEmptyPlace: false);
    [ForPatches] public static string GetCard21(int charaID, int variationID) =>
        getCard(charaID, variationID, "Chr21", existsForEmptyPlace: false);

    /// <summary>Returns the path of a card's small figure. The chorus of a troupe shares one.</summary>
    public static string GetSdChr(int cardID)
    {
        // The order matters: the character is looked up by the card's chara_id, and its type is
        // read last. Any step that fails ends in the substitute figure, so below this point both
        // objects exist.
        if (cardID <= 0 || SysMaster.GetCardObject(cardID) is not { } card
            || SysMaster.GetCharaObject(card.chara_id) is not { } chara
            || (CharaType)chara.chara_type is < CharaType.Main or > CharaType.SellOthers)
            return $"Img/SdChr/SdChr_{FigureWithoutCard}.png";
        // An ensemble has the number of its troupe, raised by that of the team "Others".
        const int ensembleOffset = (int)TeamType.Others;
        // If Others were 10, teams 2 and 12 would both give 2, and so share the picture
        // SdChr_Dezoze_Class02.png.
        int troupe = chara.team_type % ensembleOffset;
        // A Mob card with an sd_variation_no of its own doesn't use the chorus picture: character
        // 45 with number 2 gives SdChr_045_002.png.
        return chara.chara_type == (int)CharaType.Mob && card.sd_variation_no == null
            ? Format($"Img/SdChr/SdChr_Dezoze_Class{troupe:00}.png") // the troupe's chorus
            : Format($"Img/SdChr/SdChr_{card.chara_id:000}_{card.sd_variation_no:000}.png");
    }

    /// <param name="existsForEmptyPlace">Whether there is a picture of this kind for an empty place.</param>
    static string getCard(int cardID, string pictureKind, bool existsForEmptyPlace) =>
        cardID > 0 && SysMaster.GetCardObject(cardID) is { } card
            ? getCard(card.chara_id, card.variation_no, pictureKind, existsForEmptyPlace)
            : getCard(charaID: 0, variationId: 0, pictureKind, existsForEmptyPlace);

    /// <summary>
    /// Only charaID decides between a real picture and a substitute, which is why the overload
    /// above passes 0 for a missing card. The variation isn't checked.
    /// </summary>
    static string getCard(int charaID, int variationId, string pictureKind, bool existsForEmptyPlace) =>
        charaID > 0 ? Format($"Img/{pictureKind}/{pictureKind}_{charaID:000}_{variationId:000}.png")
            : $"Img/{pictureKind}/{pictureKind}_{(existsForEmptyPlace ? PictureWithoutCard : FigureWithoutCard)}.png";

    /// <summary>
    /// Pads to three digits but never cuts: 7 becomes 007, and 1234 stays 1234.
    /// </summary>
    static string NumberedPath(string pictureKind, int id) =>
        Format($"Img/{pictureKind}/{pictureKind}_{id:000}.png");
    /// <summary>
    /// The parameter has to be a FormattableString. With a plain string, the numbers would be
    /// formatted by the current culture before this method is called.
    /// </summary>
    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
