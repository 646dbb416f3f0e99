using static Quorel.Features.Duel.EtudeMainReel;

namespace Quorel.Features.Duel;

/// <summary>The points of a duel beside those that win it.</summary>
/// <param name="Need">They win.</param>
/// <param name="Max">The end of the gauge, a great victory.</param>
/// <param name="Stars">Points beyond the victory that light a star each, the lowest first.</param>
public sealed record DuelScore(long Points, long Need, long Max, int[] Stars)
{
    public ResultType Result => Points >= Max ? ResultType.GreatWin : Points >= Need ? ResultType.Win : ResultType.Lose;
    public ResultType RivalResult => Result == ResultType.Lose ? ResultType.Win : ResultType.Lose;

    /// <summary>How full the part up to the victory gets, and the part beyond it.</summary>
    public float Won => Need <= 0 ? 1 : Math.Clamp((float)Points / Need, 0, 1);
    public float Beyond => PlaceOf(Points);

    public int Lit => Stars.TakeWhile(star => star <= Points).Count();

    /// <summary>Where so many points lie between the victory and the end.</summary>
    public float PlaceOf(long points) => Max <= Need ? 0 : Math.Clamp((float)(points - Need) / (Max - Need), 0, 1);
}
