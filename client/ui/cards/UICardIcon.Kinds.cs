namespace Quorel.Ui.Cards;

public sealed partial class UICardIcon
{
    public enum Season { None, Spring, Summer, Autumn, Winter, Others }
    public enum Group { None, Co, Ac, Sr }

    /// <summary>What a card does in a unit; its name is that of the ribbon.</summary>
    public enum Ribbon { Guest, Lead, Push, Set, Sublead, Support, Lesson, Same, None }

    /// <summary>How an event favours a card, as the server numbers it.</summary>
    public enum SeasonBadge
    {
        None, BestSeason, PutiSeason, BestSeasonLesson, PutiSeasonLesson, BestSeasonRevival, PutiSeasonRevival
    }

    /// <summary>Whether the card was in an event that runs, or is over.</summary>
    public enum JoinType { NotJoin, EventEnd_NotJoin, Joined, EventEnd_Joined }

    /// <summary>Ensembles count as their season.</summary>
    public static Season getSeason(Sys.TeamType team_type) => team_type switch
    {
        >= Sys.TeamType.Spring and <= Sys.TeamType.Others => (Season)team_type,
        >= Sys.TeamType.SpringEnsemble and <= Sys.TeamType.WinterEnsemble => (Season)(team_type - Sys.TeamType.Others),
        _ => Season.None,
    };

    static Group getGroup(Sys.AttrType attr) =>
        attr is >= Sys.AttrType.Comedy and <= Sys.AttrType.Serious ? (Group)attr : Group.None;
}
