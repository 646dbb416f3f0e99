/*
 * Turns a reward's type, number and option_id into the words a player reads, and forms event point
 * names and plain numbers for the screens. GetReward joins the name from GetRewardItem with
 * GetRewardCount, which asks GetRewardNum whether the kind has a number at all and GetRewardUnit
 * for what follows it. What option_id refers to depends on the type: a card, a song, a title, an
 * item or one of the user's training cards. The texts come from categories that have to be loaded
 * beforehand. GetRewardItem turns a missing text into an empty one, so a blank name can mean an
 * unloaded category as well as an unknown id.
 */
using static Quorel.Text.FixedStringAppCategory.ID;

namespace Quorel.Text;

// Rewards in words, and numbers as players read them.
public static partial class SysString
{
    /// <summary>The texts for songs, events' stories and event points, which every screen loads with its own.</summary>
    public static readonly FixedStringAppCategory.ID[] RewardTexts = [D_Music, Event, D_EventPointName];

    /// <summary>Returns the name of a reward.</summary>
    public static string GetRewardItem(int itemType, int? option_id, CardNameType cardType, TitleNameType nameType) =>
        (Sys.ItemType)itemType switch
        {
            Sys.ItemType.FreeDiamond => Diamond,
            Sys.ItemType.Coin => Coin,
            Sys.ItemType.FriendPoint => FriendPoint,
            Sys.ItemType.Card => getCardRewardName(itemType, option_id, cardType),
            Sys.ItemType.Music =>
                SysMaster.GetMusicObject(option_id ?? 0) is { } music ? GetD_Music(music.music_name_id) : "",
            Sys.ItemType.EventStory => getEventStory(option_id),
            Sys.ItemType.Title => SysMaster.GetTitleObject(option_id ?? 0) is { } title
                ? $"{Title}{(nameType == TitleNameType.TwoLine ? "\n" : " ")}“{GetD_Title(title.title_name_id)}”"
                : "",
            Sys.ItemType.VotePoint => YellPoint,
            Sys.ItemType.VoiceSet => GetVoicePackageName(option_id ?? 0),
            Sys.ItemType.TrainingCard or Sys.ItemType.TrainingCardTicket =>
                SysUser.GetEventTrainingCardObject(option_id ?? 0) is { } card
                    ? getCardRewardName(itemType, card.card_id, cardType)
                    : "",
            Sys.ItemType.ConsumeItem or Sys.ItemType.TrainingItem or Sys.ItemType.OthersItem =>
                GetItemName(option_id ?? 0),
            Sys.ItemType.PaidDiamomd => PaidDiamond,
            _ => "",
        } ?? "";

    /// <summary>
    /// Needs a card's own id in option_id, which is why GetRewardItem looks a training card up
    /// first and passes on its card_id. A null id is looked up as 0, and a card that isn't found
    /// gives an empty name.
    /// </summary>
    public static string getCardRewardName(int itemType, int? option_id, CardNameType nameType)
    {
        if (SysMaster.GetCardObject(option_id ?? 0) is not { } card) return "";
        // GetReward asks for Default, so its cards are named on one line, while it has titles
        // broken over two.
        return nameType switch
        {
            CardNameType.CharaNameOnly => GetCharaFullName(card.chara_id),
            CardNameType.CardNameOnlyBracket => GetCardName_bracket(card.card_id),
            CardNameType.Default or CardNameType.CardName_CharaName_oneLine => GetCardNameFull_oneLine(card.card_id),
            CardNameType.CardName_CharaName_twoLine => GetCardNameFull_twoLine(card.card_id),
            CardNameType.CardNameOnly => GetCardName(card.card_id),
            _ => "",
        };
    }

    /// <summary>Returns the word for an event's story. The story's own name isn't among the common texts.</summary>
    public static string getEventStory(int? option_id) => GetEvent(Ev_EventStory) ?? "";

    /// <summary>Returns the number of a reward, or an empty text for a reward that exists only once.</summary>
    public static string GetRewardNum(int itemType, int num, int? option_id) =>
        (Sys.ItemType)itemType is Sys.ItemType.Music or Sys.ItemType.EventStory or Sys.ItemType.Title
            ? ""
            : num.ToString();

    /// <summary>Returns a reward's name and number: "Cheese Roll ×2".</summary>
    public static string GetReward(int type, int num, int? option_id) =>
        ($"{GetRewardItem(type, option_id, CardNameType.Default, TitleNameType.TwoLine)} "
            + GetRewardCount(type, num, option_id)).TrimEnd();

    /// <summary>Returns "×2" with the unit behind it, or an empty text for a reward that exists only once.</summary>
    public static string GetRewardCount(int type, int num, int? option_id) =>
        GetRewardNum(type, num, option_id) == "" ? "" : FormatCount(num) + GetRewardUnit(type, option_id);

    /// <summary>Returns the unit that stands behind a reward's number.</summary>
    public static string GetRewardUnit(int itemType, int? option_id) => (Sys.ItemType)itemType switch
    {
        Sys.ItemType.FreeDiamond or Sys.ItemType.PaidDiamomd => GetCommon(Common.UnitPiece),
        Sys.ItemType.Coin or Sys.ItemType.Card or Sys.ItemType.TrainingCardTicket or Sys.ItemType.TrainingCard =>
            GetCommon(Common.UnitSheet),
        Sys.ItemType.FriendPoint or Sys.ItemType.VotePoint => GetCommon(Common.UnitPt),
        Sys.ItemType.ConsumeItem or Sys.ItemType.TrainingItem or Sys.ItemType.OthersItem =>
            SysMaster.GetItemObject(option_id ?? 0) is { } item ? GetCommon(item.unit_id) : "",
        _ => "",
    } ?? "";

    /// <summary>
    /// The option_id of these three kinds is an item's id, as in GetRewardItem. With other kinds it
    /// can be the id of a card or a song, which would find the wrong item here, so they get an
    /// empty text.
    /// </summary>
    public static string GetRewardDetail(int itemType, int? option_id) =>
        (Sys.ItemType)itemType is Sys.ItemType.ConsumeItem or Sys.ItemType.TrainingItem or Sys.ItemType.OthersItem
            ? GetItemDetail(option_id ?? 0)
            : "";

    /// <summary>Returns a coloured line for each kind of reward, or null when there is nothing to tell.</summary>
    public static string? GetRewardMany(Sys.RewardItem[] reward)
    {
        // Callers meet two results without lines: an empty array gives an empty text, while an
        // array whose rewards are counted nowhere below, such as a single Title, gives null.
        if (reward.Length == 0) return "";
        var lines = new List<string>();
        // The order of these calls is the order of the lines. A kind that no call counts, such as
        // PaidDiamomd or VoiceSet, leaves no trace in the result.
        AddLine(Diamond, Common.UnitPiece, static type => type == Sys.ItemType.FreeDiamond);
        AddLine(FriendPoint, Common.UnitPt, static type => type == Sys.ItemType.FriendPoint);
        // Each card entry counts as 1 whatever its num says: two entries with num 3 give a total
        // of 2, not 6.
        AddLine(GetCommon(Common.Card), Common.UnitSheet, static type => type == Sys.ItemType.Card, countPerReward: 1);
        AddLine(Coin, Common.UnitSheet, static type => type == Sys.ItemType.Coin);
        AddLine(YellPoint, Common.UnitPt, static type => type == Sys.ItemType.VotePoint);
        // Songs and the three item kinds share one total: a song with num 1 and a ConsumeItem with
        // num 5 make a single line with 6.
        AddLine(GetCommon(Common.Item), Common.UnitPiece,
            static type => type
                is Sys.ItemType.Music or Sys.ItemType.ConsumeItem or Sys.ItemType.TrainingItem
                    or Sys.ItemType.OthersItem);
        return lines.Count == 0 ? null : string.Join('\n', lines);

        void AddLine(string? label, Common unit, Func<Sys.ItemType, bool> isCounted, int? countPerReward = null)
        {
            // Sum adds ints with an overflow check, so a total beyond int.MaxValue throws instead
            // of wrapping round.
            int total = reward.Where(item => isCounted((Sys.ItemType)item.type))
                .Sum(item => countPerReward ?? item.num);
            // A total of 0 writes no line, which also covers kinds that aren't in the array. A
            // colour mark holds until the next one, so black has to be set again after the number
            // or the unit would take its colour.
            if (total != 0)
                lines.Add($"{LabelColor_Black}{label}{LabelColor_Positive}{total}{LabelColor_Black}{GetCommon(unit)}");
        }
    }

    /// <summary>Returns the word for an event's points: "scoops", or "scoop" when the count is 1.</summary>
    public static string GetEventPointName(int? eventPointNameId_, long count = 0)
    {
        // Without an id the general word for event points is used. A text that isn't loaded
        // becomes empty, and splitting that still yields one entry, so both indexes below stay
        // valid.
        string words = (eventPointNameId_ is { } id ? GetD_EventPointName(id) : GetEvent(Ev_EventPt)) ?? "";
        // The text holds the plural first and the singular last: "scoops|scoop" gives "scoop" for
        // a count of 1 and "scoops" for others, including the default 0. A word without a bar is
        // the first and the last entry at once and serves for both.
        string[] pluralAndSingular = words.Split('|');
        return count == 1 ? pluralAndSingular[^1] : pluralAndSingular[0];
    }

    /// <summary>Returns the word for an event's points at the beginning of a line: "Scoops".</summary>
    public static string GetEventPointTitle(int? eventPointNameId_) =>
        GetEventPointName(eventPointNameId_) is [var firstLetter, .. var otherLetters]
            ? char.ToUpperInvariant(firstLetter) + otherLetters
            : "";

    /// <summary>
    /// The id is a number among the common texts; null falls back to the unit that FriendPoint and
    /// VotePoint also use.
    /// </summary>
    public static string GetEventUnitName(int? unitNameId_) =>
        (unitNameId_ is { } id ? GetCommon(id) : GetCommon(Common.UnitPt)) ?? "";

    public static string CreateSeparatedString(long point) => DisplayText.Number(point);
    public static string CreateSeparatedString(uint point) => DisplayText.Number(point);
    public static string CreateSeparatedString(int point) => DisplayText.Number(point);
    /// <summary>
    /// Negative values get the hyphen too, not just 0: -5 gives "- ", with a space behind it that
    /// counts when the result is joined or compared.
    /// </summary>
    public static string CreateSeparatedStringOrhyphen(long point) => point < 1 ? "- " : CreateSeparatedString(point);
    [ForPatches]
    public static string CreateSeparatedStringOrhyphen(int point) => point < 1 ? "- " : CreateSeparatedString(point);
    public static string CreateSeparatedStringOrhyphen(uint point) => point == 0 ? "- " : CreateSeparatedString(point);

    public static string GetNeedEXPForAct2()
    {
        // With 0 left there is no amount to name, so a fixed text is shown; otherwise the amount
        // is handed to the other text.
        long neededExp = SysUser.GetNeedExp_2ndStory();
        return neededExp == 0
            ? GetDialog(Notice.Di_Dialog_RankUp_Text07) ?? ""
            : Notice.Di_Dialog_RankUp_Text06.Text(neededExp);
    }

    /// <summary>
    /// Empty lines are kept, so "a\nb\n" gives three entries, the last one empty, and an empty text
    /// gives one.
    /// </summary>
    [ForPatches] public static List<string> GetLineList(string text) => [.. text.Split('\n')];
}
