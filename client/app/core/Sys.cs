using System.Globalization;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Data;
using TesselLib;

namespace Quorel.Core;

/// <summary>The game's constants, and small questions that every part of it asks.</summary>
public static partial class Sys
{
    public const int AddCardListCount = 5, DiamondCountMax = 99999, BloomCountMax = 2, SpecialtrainingMax = 3, AdlibSkillLevelMax = 4,
        StarSkillLevelMax = 10, DeckLeaderIndex = 0, Tutorial_program_id = 1, Tutorial_lesson_id = 100, DigestFriendPoint = 10,
        MaxRewardItemNum = 2, PebbponOnceConsumeLimitPoint = 9999999, PebbponMultiConsumeLimitPoint = 99999999,
        EventPointReward_MaxEventPoint = 999999999, MaxRankFor1stStory = 55;
    public const string MailAddress = "help@quorel.example", PaymentServiceUrl = "", SpecifiedCommercialTransactionsLawUrl = "";

    /// <summary>Seconds for each point of stamina: LP for lessons, SP for shows.</summary>
    public const int LpRecoveryTime = Stamina.LpSeconds, SpRecoveryTime = Stamina.SpSeconds;
    public const int SpMaxNum = Stamina.SpMax;

    /// <summary>The first day of the troupe; years are counted from it.</summary>
    public static readonly DateTime AppYearDate = new(2018, 8, 30);

    /// <summary>A reward: its kind, how many, and which one of the kind.</summary>
    public sealed record RewardItem(int type = 0, int num = 0, int? option_id = null);

    /// <summary>Finds the row of an id in a table that is sorted by it, by halving. No row has an id of 0 or less.</summary>
    public static T? GetBinarySearch<T>(long key, int length, Func<int, T> getInstance, Func<T, long> getID) where T : class =>
        GetBinarySearch(key, length, getInstance, static (get, index) => get(index), getID);

    /// <summary>As above, in a table of any form.</summary>
    public static T? GetBinarySearch<TTable, T>(long key, int length, TTable table, Func<TTable, int, T> getInstance, Func<T, long> getID) where T : class
    {
        if (key <= 0) return null;
        for (int low = 0, high = length - 1; low <= high;)
        {
            int middle = (low + high) / 2;
            var row = getInstance(table, middle);
            long id = getID(row);
            if (id == key) return row;
            if (id < key) low = middle + 1;
            else high = middle - 1;
        }
        return null;
    }

    public static bool IsLimitItem(int itemId) => LimitArray.Contains((ItemID)itemId);
    public static bool IsLimitItem(RewardItem rewardItem) =>
        rewardItem is { type: (int)ItemType.ConsumeItem, option_id: { } id } && IsLimitItem(id);
    public static bool CheckItemType(ItemType type, params ReadOnlySpan<ItemType> checkTypes) => checkTypes.Contains(type);

    /// <summary>The record brings something.</summary>
    public static bool hasReward(ItemEventInfoRootObject? reward) => reward?.item_event_info is { Length: > 0 };

    /// <summary>The game's clock has passed the date.</summary>
    public static bool IsOverDate(DateTime limitDate) => AppUser.Date > limitDate;

    /// <param name="limitText">A date of the server; an empty one has always passed.</param>
    public static bool IsOverDate(string? limitText) => string.IsNullOrEmpty(limitText) || IsOverDate(SysRequest.StringToDate(limitText));

    /// <summary>Which year of the troupe a date lies in, the first being 1.</summary>
    public static int GetYearCount(DateTime date)
    {
        int years = date.Year - AppYearDate.Year;
        bool begun = date.Month > AppYearDate.Month || (date.Month == AppYearDate.Month && date.Day >= AppYearDate.Day);
        return begun ? years + 1 : years;
    }

    /// <summary>How many cards the player may keep.</summary>
    public static int CardListCountMax => ApiCommManager.Instance?.DataStoreReader.lowData?.user?.card_max_extension ?? 500;
    public static bool IsRevivalEvent(int eventType) => (EventType)eventType is EventType.RevivalNormal or EventType.RevivalSeason;

    /// <summary>The text that a label's tag names. The tag is switched off, so that it doesn't write over the label later.</summary>
    public static string? GetFixedString(Label label)
    {
        if (label.Object.Get<FixedStringTagForUILabel>() is not { } tag) return null;
        tag.Enabled = false;
        return tag.Text;
    }

    public static string? GetFixedString(Label label, params object?[] args) =>
        GetFixedString(label) is { } text ? string.Format(CultureInfo.InvariantCulture, text, args) : null;

    /// <summary>The way that the player took, for error reports.</summary>
    public static string GetLastScene() => "[LastScreen]" + string.Join("->", AppSceneManager.ScreenList ?? []);

    public static bool IsSpring(TeamType team) => team is TeamType.Spring or TeamType.SpringEnsemble;
    public static bool IsSummer(TeamType team) => team is TeamType.Summer or TeamType.SummerEnsemble;
    public static bool IsAutumn(TeamType team) => team is TeamType.Autumn or TeamType.AutumnEnsemble;
    public static bool IsWinter(TeamType team) => team is TeamType.Winter or TeamType.WinterEnsemble;
    public static bool IsOthers(TeamType team) => team == TeamType.Others;
    public static bool IsEnsemble(TeamType team) => team is >= TeamType.SpringEnsemble and <= TeamType.WinterEnsemble;

    /// <summary>The troupe of an ensemble.</summary>
    public static TeamType ConvertTeam(TeamType team)
    {
        if (IsEnsemble(team)) return team - (int)TeamType.Others;
        if (team is >= TeamType.Spring and <= TeamType.Others) return team;
        App.Assert("予期しない分岐");
        return TeamType.Spring;
    }

    /// <summary>The last act that any card belongs to.</summary>
    public static int GetMaxAct() => Math.Max(1, SysMaster.Instance.m_card?.Max(card => (int?)card.section_id) ?? 1);
    public static List<int> GetActList() => [.. Enumerable.Range(1, GetMaxAct())];

    /// <summary>As <see cref="App.Assert(bool, string)"/>, for consoles that show colours.</summary>
    public static void Assert(bool ok, string log, string color = "white", string title = "") =>
        App.Assert(ok, $"<color={color}>{(title == "" ? "" : $" [{title}] ")}{log} </color> ");

    public static void Assert(string log, string color = "white", string title = "") => Assert(false, log, color, title);

    public static bool IsPortrait => Scene.Current.Device.Side is ScreenSides.Portrait or ScreenSides.PortraitUpsideDown;
}
