using static Quorel.Features.Duel.EtudeMainReel;

namespace Quorel.Features.Duel;

/// <summary>The points of a duel, compared with those that win it.</summary>
/// <param name="WinningPoints">The points that win the duel.</param>
/// <param name="MaxPoints">The points at the end of the gauge, which are a great victory.</param>
/// <param name="StarPoints">Points beyond the victory that light a star each, the lowest first.</param>
public sealed record DuelScore(long Points, long WinningPoints, long MaxPoints, int[] StarPoints)
{
    public ResultType Result
    {
        get
        {
            if (Points >= MaxPoints) return ResultType.GreatWin;
            return Points >= WinningPoints ? ResultType.Win : ResultType.Lose;
        }
    }

    public ResultType RivalResult => Result == ResultType.Lose ? ResultType.Win : ResultType.Lose;

    /// <summary>How full the part of the gauge up to the victory is, from 0 to 1.</summary>
    public float WinProgress => WinningPoints <= 0 ? 1 : Math.Clamp((float)Points / WinningPoints, 0, 1);

    /// <summary>How full the part of the gauge beyond the victory is, from 0 to 1.</summary>
    public float BonusProgress => GetBonusProgress(Points);

    public int LitStarCount => StarPoints.TakeWhile(star => star <= Points).Count();

    /// <summary>Returns where a number of points is on the gauge: 0 for the victory, 1 for the gauge's end.</summary>
    public float GetBonusProgress(long points)
    {
        bool gaugeEndsAtVictory = MaxPoints <= WinningPoints;
        if (gaugeEndsAtVictory) return 0;
        return Math.Clamp((float)(points - WinningPoints) / (MaxPoints - WinningPoints), 0, 1);
    }
}
