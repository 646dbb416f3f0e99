namespace Quorel.Engine.Sound;

/// <summary>
/// Chooses the steps of a block. The nearest step for one sample may be a poor start for the next, so the few best ways
/// through the block are followed side by side.
/// </summary>
sealed class WavePaths
{
    const int MaxWays = 4, Order = Wave.Order, Frames = Wave.BlockFrames;

    struct Way
    {
        public long Error;
        public int PreviousWay, Step, Value;
        public byte Nibble;
    }

    readonly Way[] m_ways = new Way[MaxWays], m_nextWays = new Way[MaxWays];
    readonly byte[] m_previousWays = new byte[MaxWays * Frames], m_nibbles = new byte[MaxWays * Frames];

    /// <param name="samples">The last samples before the block. Those of the block are written behind them.</param>
    public void Encode(ReadOnlySpan<int> targets, Span<int> samples,
        ReadOnlySpan<int> weights, Span<byte> nibbles, ref int step)
    {
        // Each way keeps its last samples. The way that it came from is noted, to trace the best one back from the end.
        Span<int> lastSamples = stackalloc int[MaxWays * Order], previousSamples = stackalloc int[MaxWays * Order];
        samples[..Order].CopyTo(lastSamples);
        m_ways[0] = new() { Step = step };
        int wayCount = 1;
        for (int i = 0; i < Frames; i++)
        {
            int nextWayCount = 0;
            for (int way = 0; way < wayCount; way++)
            {
                int predicted = Wave.Predict(lastSamples[(way * Order)..], weights),
                    nibble = WavePacker.NearestNibble(targets[i] - predicted, m_ways[way].Step), size = nibble & 7;
                TryAddWay(way, nibble, predicted, targets[i], ref nextWayCount);
                if (size < 7) TryAddWay(way, nibble + 1, predicted, targets[i], ref nextWayCount);
                TryAddWay(way, size > 0 ? nibble - 1 : nibble ^ 8, predicted, targets[i], ref nextWayCount);
            }
            lastSamples.CopyTo(previousSamples);
            for (int way = 0; way < nextWayCount; way++)
            {
                var target = lastSamples.Slice(way * Order, Order);
                previousSamples.Slice(m_nextWays[way].PreviousWay * Order + 1, Order - 1).CopyTo(target);
                target[Order - 1] = m_nextWays[way].Value;
                (m_previousWays[i * MaxWays + way], m_nibbles[i * MaxWays + way]) =
                    ((byte)m_nextWays[way].PreviousWay, m_nextWays[way].Nibble);
                m_ways[way] = m_nextWays[way];
            }
            wayCount = nextWayCount;
        }
        for (int i = Frames - 1, way = 0; i >= 0; i--)
        {
            nibbles[i] = m_nibbles[i * MaxWays + way];
            way = m_previousWays[i * MaxWays + way];
        }
        for (int i = 0; i < Frames; i++)
            samples[Order + i] = Wave.DecodeSample(nibbles[i], Wave.Predict(samples[i..], weights), ref step);
    }

    /// <summary>Adds the way with this step if it is among the best, which are sorted by their error.</summary>
    void TryAddWay(int previousWay, int nibble, int predicted, int target, ref int nextCount)
    {
        int step = m_ways[previousWay].Step, decodedSample = Wave.DecodeSample(nibble, predicted, ref step);
        long error = m_ways[previousWay].Error + (long)(target - decodedSample) * (target - decodedSample);
        if (nextCount == MaxWays && error >= m_nextWays[MaxWays - 1].Error) return;
        int place = nextCount < MaxWays ? nextCount++ : MaxWays - 1;
        for (; place > 0 && m_nextWays[place - 1].Error > error; place--) m_nextWays[place] = m_nextWays[place - 1];
        m_nextWays[place] = new()
        {
            Error = error, PreviousWay = previousWay, Step = step, Value = decodedSample, Nibble = (byte)nibble
        };
    }
}
