namespace Quorel.Engine.Sound;

/// <summary>
/// Chooses the steps of a block. The nearest step for one sample may be a poor start for the next, so the few best ways
/// through the block are followed side by side.
/// </summary>
sealed class WavePaths
{
    const int Count = 4, Order = Wave.Order, Frames = Wave.BlockFrames;

    struct Way
    {
        public long Error;
        public int From, Step, Value;
        public byte Nibble;
    }

    readonly Way[] m_ways = new Way[Count], m_next = new Way[Count];
    readonly byte[] m_from = new byte[Count * Frames], m_nibbles = new byte[Count * Frames];

    /// <param name="samples">The last samples before the block; its own are written behind them.</param>
    public void Code(ReadOnlySpan<int> goals, Span<int> samples, ReadOnlySpan<int> weights, Span<byte> nibbles,
        ref int step)
    {
        // Each way keeps its last samples. The way that it came from is noted, to trace the best one back from the end.
        Span<int> last = stackalloc int[Count * Order], older = stackalloc int[Count * Order];
        samples[..Order].CopyTo(last);
        m_ways[0] = new() { Step = step };
        int count = 1;
        for (int i = 0; i < Frames; i++)
        {
            int found = 0;
            for (int way = 0; way < count; way++)
            {
                int foretold = Wave.Foretell(last[(way * Order)..], weights),
                    nibble = WavePacker.Nearest(goals[i] - foretold, m_ways[way].Step), size = nibble & 7;
                Follow(way, nibble, foretold, goals[i], ref found);
                if (size < 7) Follow(way, nibble + 1, foretold, goals[i], ref found);
                Follow(way, size > 0 ? nibble - 1 : nibble ^ 8, foretold, goals[i], ref found);
            }
            last.CopyTo(older);
            for (int way = 0; way < found; way++)
            {
                var to = last.Slice(way * Order, Order);
                older.Slice(m_next[way].From * Order + 1, Order - 1).CopyTo(to);
                to[Order - 1] = m_next[way].Value;
                (m_from[i * Count + way], m_nibbles[i * Count + way]) = ((byte)m_next[way].From, m_next[way].Nibble);
                m_ways[way] = m_next[way];
            }
            count = found;
        }
        for (int i = Frames - 1, way = 0; i >= 0; i--)
        {
            nibbles[i] = m_nibbles[i * Count + way];
            way = m_from[i * Count + way];
        }
        for (int i = 0; i < Frames; i++)
            samples[Order + i] = Wave.Next(nibbles[i], Wave.Foretell(samples[i..], weights), ref step);
    }

    /// <summary>Adds the way with this step if it is among the best, which are sorted by their error.</summary>
    void Follow(int from, int nibble, int foretold, int goal, ref int found)
    {
        int step = m_ways[from].Step, value = Wave.Next(nibble, foretold, ref step);
        long error = m_ways[from].Error + (long)(goal - value) * (goal - value);
        if (found == Count && error >= m_next[Count - 1].Error) return;
        int place = found < Count ? found++ : Count - 1;
        for (; place > 0 && m_next[place - 1].Error > error; place--) m_next[place] = m_next[place - 1];
        m_next[place] = new() { Error = error, From = from, Step = step, Value = value, Nibble = (byte)nibble };
    }
}
