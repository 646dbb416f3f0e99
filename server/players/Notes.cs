namespace Quorel.Server.Players;

/// <summary>What the house remembers of a player and never sends.</summary>
[Message]
public partial class Notes
{
    /// <summary>Up to when LP and SP are counted.</summary>
    public string? stamina_date;
    /// <summary>The game day of the last entrance; it begins in the early morning.</summary>
    public string? day;
    /// <summary>When that was.</summary>
    public string? entrance;
    public long last_card_no, last_box_no, last_log_no;
    /// <summary>The last present that was there when the player looked at them.</summary>
    public long seen_box_no;
    /// <summary>Days with a log-in bonus: in all, running, and up to the end of the beginners' board.</summary>
    public int bonus_days, running_days, rookie_days;
    /// <summary>Days since the player came, up to the last bonus.</summary>
    public int counted_days;
    public string? bonus_day;
    /// <summary>When the first evening ended.</summary>
    public string? evening_end;
    public LimitedBonusNote[]? limited_bonus;
    /// <summary>The round of the calendar in which the player's events are.</summary>
    public int round;
    /// <summary>Cards put away; they take no chair.</summary>
    public UCardObject[]? storage;
    /// <summary>How often the player did what is counted.</summary>
    public DeedNote[]? deeds;
    public IdNote[]? ended_events;
    /// <summary>Titles that home has told of.</summary>
    public IdNote[]? told_titles;
    /// <summary>Cheers given at the vote, by the hour.</summary>
    public VoteNote[]? votes;
    /// <summary>Cards of camps in earlier rounds that still wait among the presents.</summary>
    public TrainedNote[]? trained;
    /// <summary>Plays that were given once.</summary>
    public IdNote[]? plays;
    /// <summary>Shows of encores that were a success.</summary>
    public IdNote[]? encores;
    /// <summary>What was thrown in after the last duel, until it is paid.</summary>
    public HatNote? hat;
    /// <summary>Cleared event shows since the last urgent one.</summary>
    public int calm_shows;
    public LessonNote? lesson;
    public ShiftNote? shift;
    public FriendNote[]? friends;
    /// <summary>Those with whom a friendship has ended. Today's flower counts when they are friends again.</summary>
    public FriendNote[]? parted;
    /// <summary>Pearls spent and packs bought, the latest first.</summary>
    public SpentNote[]? spent;
    public OrderNote[]? orders;
    /// <summary>Pearls given, the latest first.</summary>
    public GivenNote[]? given;
}

[Message] public partial class LimitedBonusNote { public int id, count; }

[Message]
public partial class TrainedNote
{
    public long box_no;
    public int card_level, star_level, specialtraining;
}

[Message] public partial class IdNote { public int id; }

/// <summary>Counted from then on.</summary>
[Message]
public partial class VoteNote
{
    public int chara;
    public string? from;
    public long count;
}

[Message] public partial class DeedNote { public int deed; public long count; }

/// <summary>The lesson being played, as far as the player's tables don't tell.</summary>
[Message]
public partial class LessonNote
{
    public string? hash;
    public int turns, full_steam;
    /// <summary>
    /// The place of whoever came last, the partner's at first, and how many of the same troupe came before in a row.
    /// </summary>
    public int on_stage, row;
    /// <summary>
    /// The turn in which the event's show opens, 0 for none, and how often the card in training came.
    /// </summary>
    public int show_turn, visits;
    /// <summary>The partner's story that comes next, or 0.</summary>
    public int story;
    /// <summary>The same for the story that brings news from the event.</summary>
    public int special_story;
    public ItemEventInfoObject[]? finds;
}

/// <summary>Four cards, any of which the player can still swap.</summary>
[Message]
public partial class HatNote
{
    public int event_id;
    public int[]? cards;
}

/// <summary>How the player stands with a neighbour.</summary>
[Message]
public partial class FriendNote
{
    /// <summary>1 a friend, 2 asked by the player, 3 asking him.</summary>
    public int state;
    public uint id;
    public string? date;
    public int is_new;
    /// <summary>The day of the last flower, and of the last show together.</summary>
    public string? flower_day, show_day;
}

[Message]
public partial class SpentNote
{
    public string? date;
    public uint count;
    public int reason;
    public int? option;
}

[Message] public partial class GivenNote { public string? date; public uint count; }

/// <summary>An order of pearls. The price and what it brings are the house's, whatever the client says.</summary>
[Message]
public partial class OrderNote
{
    public string? number, sign, date;
    public uint product;
    public int is_paid;
}

/// <summary>A shift that was begun.</summary>
[Message]
public partial class ShiftNote
{
    public string? hash, date;
    public int place;
}
