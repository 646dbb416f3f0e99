namespace Quorel.Server.Players;

/// <summary>What the server remembers of a player and never sends.</summary>
[Message]
public partial class Notes
{
    /// <summary>The time up to which LP and SP are counted.</summary>
    public string? stamina_date;

    /// <summary>The game day on which the player last came in; a day begins in the early morning.</summary>
    public string? day;

    public string? entrance;

    /// <summary>The time at which the player last came in.</summary>
    public string? LastSignIn { get => entrance; set => entrance = value; }
    public long last_card_no, last_box_no, last_log_no;

    /// <summary>The number of the last present that was there when the player looked at the presents.</summary>
    public long seen_box_no;

    /// <summary>Days with a log-in bonus: in all, in a row, and those with a beginners' bonus.</summary>
    public int bonus_days, running_days, rookie_days;

    /// <summary>Days in a row with a log-in bonus.</summary>
    public int DaysInARow { get => running_days; set => running_days = value; }

    public int counted_days;

    /// <summary>The day since the player registered up to which he has got the gifts for such days.</summary>
    public int LastGiftDay { get => counted_days; set => counted_days = value; }
    public string? bonus_day;

    public string? evening_end;

    /// <summary>The time at which the player finished the tutorial.</summary>
    public string? TutorialEnd { get => evening_end; set => evening_end = value; }
    public LimitedBonusNote[]? limited_bonus;

    /// <summary>The round of the calendar in which the player's events are.</summary>
    public int round;

    /// <summary>Cards in the waiting room, which take no place in the company.</summary>
    public UCardObject[]? storage;

    /// <summary>How often the player has done each deed that is counted.</summary>
    public DeedNote[]? deeds;
    public IdNote[]? ended_events;

    /// <summary>Titles that the home page has announced.</summary>
    public IdNote[]? told_titles;

    /// <summary>Cheers given at the vote, by the hour.</summary>
    public VoteNote[]? votes;

    /// <summary>Cards of camps in earlier rounds that still wait among the presents.</summary>
    public TrainedNote[]? trained;
    public TrainedNote[]? WaitingCampCards => trained;

    /// <summary>Whole plays that the player has staged.</summary>
    public IdNote[]? plays;

    /// <summary>Shows of encores that were a success.</summary>
    public IdNote[]? encores;

    public TipsNote? hat;

    /// <summary>The tips after the last duel, until they are paid.</summary>
    public TipsNote? Tips { get => hat; set => hat = value; }

    public int calm_shows;

    /// <summary>How many shows of events the player has cleared since the last extra show.</summary>
    public int ShowsSinceLastExtraShow { get => calm_shows; set => calm_shows = value; }
    public LessonNote? lesson;
    public ShiftNote? shift;
    public FriendNote[]? friends;

    /// <summary>Former friends who got a flower today, which still counts when they are friends again.</summary>
    public FriendNote[]? parted;

    /// <summary>Pearls that were spent, the latest first.</summary>
    public SpentNote[]? spent;

    /// <summary>Orders of pearls, the latest first.</summary>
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

/// <summary>Cheers for one candidate, which are counted from a full hour on.</summary>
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

    public int on_stage, row;

    /// <summary>Whose turn was the last one: a partner, or one of the unit's cards, from 1.</summary>
    public int LastPosition { get => on_stage; set => on_stage = value; }

    /// <summary>How many turns in a row brought another character of the same troupe.</summary>
    public int SameTroupeTurns { get => row; set => row = value; }

    /// <summary>The turn in which the event's show opens; 0 when none does.</summary>
    public int show_turn;
    public int visits;

    /// <summary>In how many turns the camp's card in training came to the lesson.</summary>
    public int CampCardAppearances { get => visits; set => visits = value; }

    public int story;

    /// <summary>The episode of the partner's story that is still to be read, or 0.</summary>
    public int UnreadEpisode { get => story; set => story = value; }

    public int special_story;

    /// <summary>The episode with news from the event that is still to be read, or 0.</summary>
    public int UnreadNewsEpisode { get => special_story; set => special_story = value; }
    public ItemEventInfoObject[]? finds;
}

/// <summary>The four cards that decide the tips after a duel. The player can still swap any of them.</summary>
[Message]
public partial class TipsNote
{
    public int event_id;
    public int[]? cards;
}

/// <summary>The relation between the player and a neighbour.</summary>
[Message]
public partial class FriendNote
{
    /// <summary>1 for a friend, 2 for a neighbour whom the player asked, 3 for one who asked the player.</summary>
    public int state;
    public uint id;
    public string? date;
    public int is_new;

    /// <summary>The day on which the player last sent this neighbour a flower, for which he got posies.</summary>
    public string? flower_day;

    /// <summary>The day on which the player last did a show with a card of this neighbour as guest.</summary>
    public string? show_day;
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

/// <summary>An order of pearls. Its price and content stand in the server's tables.</summary>
[Message]
public partial class OrderNote
{
    public string? number, sign, date;

    /// <summary>The code by which a payment proves that it is for this order.</summary>
    public string? Signature { get => sign; set => sign = value; }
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
