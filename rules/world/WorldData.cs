using System.Text.Json;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonus;
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusJust;
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusLimited;
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusRookie;
using InfoLow = Comm.Core.Api.Info.Low.Response.Main;

namespace Quorel.Rules.World;

/// <summary>
/// All tables of the game's world: those that players get, and those that only the server reads (s_...).
/// </summary>
[Message]
public partial class WorldData
{
    /// <summary>The day on which the calendar begins in the tables, a Sunday.</summary>
    public static readonly DateTime CalendarStart = new(2019, 12, 1);

    /// <summary>The days after which the calendar repeats: whole weeks, so that plays keep their weekdays.</summary>
    public const int DaysPerCalendarRound = 35;

    /// <summary>The end date of what is there for good, even on a computer whose year is wrong.</summary>
    public const string NeverEnds = "9999-12-31 00:00:00";

    public MasterObject? master;
    public InfoLow? low;
    public MLoginbonusObject[]? m_loginbonus;
    public MLoginbonusRookieObject[]? m_loginbonus_rookie;
    public MLoginbonusLimitedObject[]? m_loginbonus_limited;
    public MLoginbonusJustObject[]? m_loginbonus_just;
    public MTaskLimitedTermObject[]? m_task_limited_term;
    public RuleRow[]? s_rule;
    public RewardRow[]? s_reward;
    public DropRow[]? s_drop;
    public ScoutRow[]? s_scout;
    public ShowRow[]? s_show;
    public TitleRow[]? s_title;
    public LabelRow[]? s_label;

    /// <summary>What the server writes to players, mostly on presents.</summary>
    public LabelRow[] TextsForPlayers => s_label!;
    public AvailabilityRow[]? s_window;

    /// <summary>When rows of other tables are sent to players.</summary>
    public AvailabilityRow[] Availabilities => s_window!;
    public SkillRow[]? asset_skill;
    public SkillValueRow[]? asset_skill_value;
    public SkillLinkRow[]? asset_skill_link;

    /// <summary>The words that players can't write, and harmless words that contain such a word.</summary>
    public WordRow[]? s_word;
    public NeighbourRow[]? s_neighbour;
}

/// <summary>A value of the server's rules, by name.</summary>
[Message] public partial class RuleRow { public string? name, value, meaning; }

/// <summary>
/// A reward for an <see cref="Occasion"/>. Where <see cref="a"/> is set, it limits the reward to one case, such as one
/// rank.
/// </summary>
[Message]
public partial class RewardRow
{
    public string? when;
    public int? a;
    public ItemEventInfoRootObject? reward;

    /// <summary>What narrows the occasion down, as the rank that was reached; null when nothing does.</summary>
    public int? OnlyFor => a; // the column "a" of the table

    /// <summary>What tables call an occasion or a deed.</summary>
    public static string ToNameInTables<T>(T value) where T : struct, Enum =>
        JsonNamingPolicy.SnakeCaseLower.ConvertName(value.ToString());
}

/// <summary>
/// The text on presents from one source. Several texts for a source take turns, and {0} stands for the day or the place
/// for which the present is given.
/// </summary>
[Message]
public partial class LabelRow
{
    public string? from, text;
    public string? Source => from;
}

/// <summary>A reward that can be found, with its weight among the finds of the same kind.</summary>
[Message]
public partial class DropRow
{
    public string? from;
    public int? a;
    public int weight;

    /// <summary>The only play whose lessons bring the reward; null when all do.</summary>
    public int? Program => a; // the column "a" of the table
    public ItemEventInfoRootObject? reward;
}

/// <summary>The cards of a draw and their odds in 100, or the cards that the player can choose from.</summary>
[Message]
public partial class ScoutRow
{
    public int scout_id;
    public string? what;
    public int? rarity;
    public string? percent;
    public int[]? cards;
}

/// <summary>What a duel or an outing needs at its first level.</summary>
[Message]
public partial class ShowRow
{
    public int program_id, id, need_point;
    public string? level_coefficient;
    public int? gauge_max;
    public string[]? over;
}

/// <summary>How a title is earned.</summary>
[Message]
public partial class TitleRow
{
    public int title_id;
    public string? when, value;
}

/// <summary>The time in which a row of another table is sent to players; without an end the row stays.</summary>
[Message]
public partial class AvailabilityRow
{
    public string? table;
    public int id;
    public string? from_date, until_date;
}

/// <summary>A lead skill (star) or an ad-lib: for which attributes it works, and its kind.</summary>
[Message]
public partial class SkillRow
{
    public string? set;
    public int id, comedy, action, serious, effect;
    public int? rate;
}

/// <summary>
/// The strength of a kind of skill at a level; a lead skill may serve points (1), experience (2) or coins (3).
/// </summary>
[Message]
public partial class SkillValueRow
{
    public string? set;
    public int type, level;
    public string? value, target;
    public int? text;
}

/// <summary>
/// A link skill: its three factors, and who must be in the cast. Some skills name characters with their act, and
/// those of events name groups of cards.
/// </summary>
[Message]
public partial class SkillLinkRow
{
    public string? set;
    public int id;
    public int? group, section;
    public string? op_date, comedy, action, serious;
    public string[]? targets;
}

/// <summary>A word that players can't write in names and greetings, or a harmless one that holds such a word.</summary>
[Message] public partial class WordRow { public string? word; public int is_harmless; }

/// <summary>
/// A simulated player, whom the game calls a neighbour: friend, guest in shows, and rival in rankings.
/// </summary>
[Message]
public partial class NeighbourRow
{
    public int neighbour_id, player_rank, title_id;
    public int? title_id2;
    public string? name, comment;
}
