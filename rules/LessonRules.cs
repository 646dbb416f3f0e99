using Comm.Core.Api.GenericObjects.Master;
using Quorel.Core;

namespace Quorel.Rules;

/// <summary>What a lesson brings beyond its single turns, and when its missions are done.</summary>
public static class LessonRules
{
    /// <summary>The tension ("steam") at which a lesson reaches Full Steam, whose turns bring more.</summary>
    public const int FullSteam = 100;

    public const int StrongTurnCount = 5;

    /// <summary>The number of turns at the end of a lesson that bring twice the tension.</summary>
    public const int LastTurnCount = 2;

    /// <summary>The most closeness to a partner.</summary>
    public const int MaxLearning = 100;

    /// <summary>The kinds of found things for which the result has room.</summary>
    public const int MaxFoundKinds = 8;

    /// <summary>What every card of the unit gains in closeness when the lesson is over.</summary>
    public const int EndCloseness = 3;

    /// <summary>Pearls for each mission of a lesson, and for all three.</summary>
    public const int MissionPearls = 1, AllMissionsPearls = 2;

    /// <summary>
    /// The closeness to the partner at which stories come up, in the order of their episodes, from 1.
    /// </summary>
    public static readonly IReadOnlyList<int> StoryCloseness = [30, 60, 100];

    /// <summary>
    /// The numbers of two episodes in a lesson's own story: one opens when the lesson's third mission is done, and the
    /// other brings news from an event between two turns.
    /// </summary>
    public const int ThirdMissionEpisode = 10, EventNewsEpisode = 20;

    /// <summary>The number of turns before news from an event can come up.</summary>
    public const int WarmUpTurns = 2;

    /// <summary>The values of <c>mission_type</c>.</summary>
    const int FullSteamMission = 1, SeasonsMission = 2, CharacterMission = 3, ClearCountMission = 4;

    /// <summary>The episode that a gain of closeness brings up, or 0.</summary>
    public static int FindReachedEpisode(int oldCloseness, int gain)
    {
        for (int i = 0; i < StoryCloseness.Count; i++)
            if (oldCloseness < StoryCloseness[i] && StoryCloseness[i] <= oldCloseness + gain) return i + 1;
        return 0;
    }

    /// <param name="unit">The characters who took part.</param>
    /// <param name="clearCount">How often the lesson has been finished, this time included.</param>
    public static bool IsMissionDone(MProgramLessonMissionObject mission,
        IReadOnlyList<MCharaObject> unit, bool hasFullSteam, long clearCount)
    {
        var requirements = mission.mission_option!.Trim('[', ']').Split(',').Select(int.Parse).ToArray();
        return mission.mission_type switch
        {
            FullSteamMission => hasFullSteam,
            SeasonsMission => HasActorsOfSeasons(requirements),
            CharacterMission => unit.Any(chara => chara.chara_id == requirements[0]),
            ClearCountMission => clearCount >= requirements[0],
            _ => false,
        };

        // The mission names how many actors of each season have to take part.
        bool HasActorsOfSeasons(int[] requiredCounts)
        {
            for (int i = 0; i < requiredCounts.Length; i++)
                if (unit.Count(chara => Season(chara.team_type) == i + 1) < requiredCounts[i]) return false;
            return true;
        }
    }

    /// <summary>The number of cards in the cast's largest group of one genre.</summary>
    public static int CountLargestGenre(IEnumerable<MCardObject> cast) =>
        cast.GroupBy(static card => card.attr_type).Max(static genre => genre.Count());

    /// <summary>The season of a troupe, from 1. A chorus belongs to the season of its troupe.</summary>
    public static int Season(int team)
    {
        const int troupeCount = (int)Sys.TeamType.Others;
        bool isChorus = team > troupeCount;
        return isChorus ? team - troupeCount : team;
    }
}
