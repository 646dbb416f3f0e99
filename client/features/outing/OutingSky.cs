namespace Quorel.Features.Outing;

/// <summary>Sometimes lets something cross the sky during an outing, such as a gull with a sandwich.</summary>
public sealed class OutingSky : Component
{
    /// <summary>The chance of each passer in percent. In most outings the sky stays empty.</summary>
    static readonly int[] s_percentages = [20, 9, 1];

    /// <summary>The earliest and the latest time at which something begins to cross the sky, in seconds.</summary>
    const float MinDelay = 4, MaxDelay = 13;

    /// <summary>The things that can cross the sky, from the likeliest to the rarest.</summary>
    [Authored, Plays("Off", "Cross")] Animator[] m_passer = [];

    protected override void Begin() => Run(SendAcrossSky(randomPercent: Random.Shared.Next(100)));

    IEnumerator SendAcrossSky(int randomPercent)
    {
        int passerIndex = 0;
        while (passerIndex < m_passer.Length && randomPercent >= s_percentages[passerIndex])
        {
            randomPercent -= s_percentages[passerIndex];
            passerIndex++;
        }
        bool isSkyEmpty = passerIndex == m_passer.Length;
        if (isSkyEmpty) yield break;
        yield return Wait.Seconds(MinDelay + (MaxDelay - MinDelay) * Random.Shared.NextSingle());
        m_passer[passerIndex].Play("Cross", startProgress: 0);
    }
}
