namespace Quorel.Features.Outing;

/// <summary>Sometimes lets something cross the sky during an outing, such as a gull with a sandwich.</summary>
public sealed class OutingSky : Component
{
    /// <summary>The chance of each passer in percent. In most outings the sky stays empty.</summary>
    static readonly int[] s_rates = [20, 9, 1];

    /// <summary>The time at which the passer starts, in seconds, is drawn between these two.</summary>
    const float From = 4, To = 13;

    /// <summary>The things that can cross the sky, from the likeliest to the rarest.</summary>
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
