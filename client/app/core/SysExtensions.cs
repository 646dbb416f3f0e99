using static Quorel.Core.Sys;

namespace Quorel.Core;

/// <summary>Small questions about the game's data that every part of the client asks.</summary>
public static class SysExtensions
{
    /// <summary>The number of cards that a player may keep, until the server has told another one.</summary>
    const int DefaultCardListCountMax = 500;
    extension(Sys)
    {
        /// <summary>
        /// Finds the row with an id in a table that is sorted by id, or null. No row has an id of 0 or less.
        /// </summary>
        [ForPatches]
        public static T? GetBinarySearch<T>(long key, int length, Func<int, T> getInstance, Func<T, long> getID)
            where T : class => Sys.GetBinarySearch(key, length, getInstance, static (get, index) => get(index), getID);

        /// <summary>Finds the row with an id in a table of any type that is sorted by id, or null.</summary>
        public static T? GetBinarySearch<TTable, T>(long key, int length, TTable table,
            Func<TTable, int, T> getInstance, Func<T, long> getID) where T : class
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

        public static bool IsLimitItem(int itemId) => Sys.LimitArray.Contains((ItemID)itemId);
        [ForPatches] public static bool IsLimitItem(RewardItem rewardItem) =>
            rewardItem is { type: (int)Sys.ItemType.ConsumeItem, option_id: { } id } && Sys.IsLimitItem(id);
        [ForPatches]
        public static bool CheckItemType(Sys.ItemType type, params ReadOnlySpan<Sys.ItemType> checkTypes) =>
            checkTypes.Contains(type);

        public static bool hasReward(ItemEventInfoRootObject? reward) => reward?.item_event_info is { Length: > 0 };

        /// <summary>Returns whether the game's clock has passed the date.</summary>
        public static bool IsOverDate(DateTime limitDate) => AppUser.Date > limitDate;

        /// <param name="limitText">A date of the server; an empty one has always passed.</param>
        public static bool IsOverDate(string? limitText) =>
            string.IsNullOrEmpty(limitText) || Sys.IsOverDate(SysRequest.StringToDate(limitText));

        /// <summary>Returns the year of the troupe in which a date lies. The first year is 1.</summary>
        public static int GetYearCount(DateTime date)
        {
            var foundingDate = Sys.AppYearDate; // the first day of the troupe's first year
            int years = date.Year - foundingDate.Year;
            bool hasYearBegun = date.Month > foundingDate.Month
                || (date.Month == foundingDate.Month && date.Day >= foundingDate.Day);
            return hasYearBegun ? years + 1 : years;
        }

        /// <summary>Returns the troupe's year of a date, named after the calendar year in which it begins.</summary>
        public static Sys.Filter.Year GetFilterYear(DateTime date) =>
            (Sys.Filter.Year)(Sys.AppYearDate.Year + Sys.GetYearCount(date) - 1);

        /// <summary>The number of cards that the player may keep.</summary>
        public static int CardListCountMax =>
            ApiCommManager.Instance?.DataStoreReader.lowData?.user?.card_max_extension ?? DefaultCardListCountMax;
        public static bool IsRevivalEvent(int eventType) =>
            (EventType)eventType is EventType.RevivalNormal or EventType.RevivalSeason;

        /// <summary>
        /// Returns the text that a label's tag names, or null without a tag. The tag is switched off, so that it
        /// doesn't write over the label later.
        /// </summary>
        public static string? GetFixedString(Label label)
        {
            if (label.Object.Get<FixedStringTagForUILabel>() is not { } tag) return null;
            tag.Enabled = false;
            return tag.Text;
        }

        public static string? GetFixedString(Label label, params object?[] args) =>
            Sys.GetFixedString(label) is { } text ? SysString.Fill(text, args) : null;

        /// <summary>Returns the last screens that the player has seen, for error reports.</summary>
        public static string GetLastScene() => "[LastScreen]" + string.Join("->", AppSceneManager.ScreenList ?? []);

        public static bool IsSpring(TeamType team) => team is TeamType.Spring or TeamType.SpringEnsemble;
        public static bool IsSummer(TeamType team) => team is TeamType.Summer or TeamType.SummerEnsemble;
        public static bool IsAutumn(TeamType team) => team is TeamType.Autumn or TeamType.AutumnEnsemble;
        public static bool IsWinter(TeamType team) => team is TeamType.Winter or TeamType.WinterEnsemble;
        public static bool IsOthers(TeamType team) => team == TeamType.Others;
        public static bool IsEnsemble(TeamType team) =>
            team is >= TeamType.SpringEnsemble and <= TeamType.WinterEnsemble;

        /// <summary>Returns the troupe of an ensemble. Other teams stay as they are.</summary>
        public static TeamType ConvertTeam(TeamType team)
        {
            const int ensembleOffset = (int)TeamType.Others;
            if (Sys.IsEnsemble(team)) return team - ensembleOffset;
            if (team is >= TeamType.Spring and <= TeamType.Others) return team;
            App.Assert("予期しない分岐"); // no such team
            return TeamType.Spring;
        }

        /// <summary>Returns the last act that any card belongs to.</summary>
        public static int GetMaxAct() =>
            Math.Max(1, SysMaster.Instance.m_card?.Max(card => (int?)card.section_id) ?? 1);
        public static List<int> GetActList() => [.. Enumerable.Range(1, Sys.GetMaxAct())];

        /// <summary>Does what <see cref="App.Assert(bool, string)"/> does, for consoles that show colours.</summary>
        public static void Assert(bool ok, string log, string color = "white", string title = "") =>
            App.Assert(ok, $"<color={color}>{(title == "" ? "" : $" [{title}] ")}{log} </color> ");

        /// <summary>Reports a fault, as a condition that isn't met does.</summary>
        [ForPatches] public static void Assert(string log, string color = "white", string title = "") =>
            Sys.Assert(ok: false, log, color, title);

        public static bool IsPortrait =>
            Scene.Current.Device.Side is ScreenSides.Portrait or ScreenSides.PortraitUpsideDown;
    }
}
