namespace Quorel.Features.Outing;

/// <summary>Mostly nothing crosses the sky while everybody is busy. Sometimes it's a gull with a sandwich.</summary>
public sealed class OutingSky : Component
{
    /// <summary>Of a hundred afternoons; on the others it stays empty.</summary>
    static readonly int[] s_rates = [20, 9, 1];

    /// <summary>The first seconds in which it may come.</summary>
    const float From = 4, To = 13;

    /// <summary>From the likeliest to the rarest.</summary>
    [Authored, Plays("Off", "Cross")] Animator[] m_passer = [];

    protected override void Begin() => Run(Cross(Random.Shared.Next(100)));

    IEnumerator Cross(int drawn)
    {
        int who = 0;
        for (; who < m_passer.Length && drawn >= s_rates[who]; who++) drawn -= s_rates[who];
        if (who == m_passer.Length) yield break;
        yield return Wait.Seconds(From + (To - From) * Random.Shared.NextSingle());
        m_passer[who].Play("Cross", 0);
    }
}
