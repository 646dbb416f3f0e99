namespace Quorel.Ui.Cards;

public sealed partial class UICardIcon
{
    public enum Season { None, Spring, Summer, Autumn, Winter, Others }
    public enum Group { None, Co, Ac, Sr }

    /// <summary>A card's part in a unit. The names are those of the ribbon sprites.</summary>
    public enum Ribbon { Guest, Lead, Push, Set, Sublead, Support, Lesson, Same, None }

    /// <summary>How an event favours a card, as the server numbers it.</summary>
    public enum SeasonBadge
    {
        None, BestSeason, PutiSeason, BestSeasonLesson, PutiSeasonLesson, BestSeasonRevival, PutiSeasonRevival
    }

    /// <summary>Whether a card took part in an event, and whether that event is over.</summary>
    public enum JoinType { NotJoin, EventEnd_NotJoin, Joined, EventEnd_Joined }

    /// <summary>The season of a troupe. An ensemble counts as its season.</summary>
    public static Season getSeason(Sys.TeamType team_type) => team_type switch
    {
        >= Sys.TeamType.Spring and <= Sys.TeamType.Others => (Season)team_type,
        >= Sys.TeamType.SpringEnsemble and <= Sys.TeamType.WinterEnsemble => (Season)(team_type - Sys.TeamType.Others),
        _ => Season.None,
    };

    static Group getGroup(Sys.AttrType attr) =>
        attr is >= Sys.AttrType.Comedy and <= Sys.AttrType.Serious ? (Group)attr : Group.None;
}
