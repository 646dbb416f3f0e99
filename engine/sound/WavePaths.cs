namespace Quorel.Engine.Sound;

/// <summary>
/// Chooses the nibbles of a block, one for each sample. The nearest nibble for one sample may be a poor start for the
/// next, so the few best rows of nibbles, called paths, are followed side by side.
/// </summary>
sealed class WavePaths
{
    const int MaxPaths = 4, PredictingSamples = Wave.PredictingSamples, BlockFrames = Wave.BlockFrames;

    struct SamplePath
    {
        public long Error;
        public int PreviousPathIndex, StepIndex, Sample;
        public byte Nibble;
    }

    readonly SamplePath[] m_paths = new SamplePath[MaxPaths], m_nextPaths = new SamplePath[MaxPaths];
    readonly byte[] m_previousPathIndices = new byte[MaxPaths * BlockFrames],
        m_pathNibbles = new byte[MaxPaths * BlockFrames];

    /// <param name="samples">The last samples before the block. Those of the block are written behind them.</param>
    public void Encode(ReadOnlySpan<int> targets, Span<int> samples,
        ReadOnlySpan<int> weights, Span<byte> nibbles, ref int stepIndex)
    {
        // Each path keeps its last samples, and the path that it continues, to trace the best one back from the end.
        Span<int> lastSamples = stackalloc int[MaxPaths * PredictingSamples];
        Span<int> previousSamples = stackalloc int[MaxPaths * PredictingSamples];
        samples[..PredictingSamples].CopyTo(lastSamples);
        m_paths[0] = new() { StepIndex = stepIndex }; // all paths begin with this one
        int pathCount = 1;
        for (int i = 0; i < BlockFrames; i++)
        {
            int keptPathCount = 0;
            for (int pathIndex = 0; pathIndex < pathCount; pathIndex++)
            {
                int predicted = Wave.Predict(lastSamples[(pathIndex * PredictingSamples)..], weights);
                int nibble = WavePacker.NearestNibble(targets[i] - predicted, m_paths[pathIndex].StepIndex);
                int magnitude = nibble & Wave.MagnitudeBits;
                TryAddPath(pathIndex, nibble, predicted, targets[i], ref keptPathCount);
                if (magnitude < Wave.MagnitudeBits)
                    TryAddPath(pathIndex, nibble + 1, predicted, targets[i], ref keptPathCount);
                int nibbleNearerToZero = magnitude > 0 ? nibble - 1 : nibble ^ Wave.SignBit;
                TryAddPath(pathIndex, nibbleNearerToZero, predicted, targets[i], ref keptPathCount);
            }
            lastSamples.CopyTo(previousSamples);
            for (int pathIndex = 0; pathIndex < keptPathCount; pathIndex++)
            {
                var path = m_paths[pathIndex] = m_nextPaths[pathIndex];
                var pathSamples = lastSamples.Slice(pathIndex * PredictingSamples, PredictingSamples);
                previousSamples.Slice(path.PreviousPathIndex * PredictingSamples + 1, PredictingSamples - 1)
                    .CopyTo(pathSamples);
                pathSamples[^1] = path.Sample;
                m_previousPathIndices[i * MaxPaths + pathIndex] = (byte)path.PreviousPathIndex;
                m_pathNibbles[i * MaxPaths + pathIndex] = path.Nibble;
            }
            pathCount = keptPathCount;
        }
        for (int i = BlockFrames - 1, pathIndex = 0; i >= 0; i--)
        {
            nibbles[i] = m_pathNibbles[i * MaxPaths + pathIndex];
            pathIndex = m_previousPathIndices[i * MaxPaths + pathIndex];
        }
        for (int i = 0; i < BlockFrames; i++)
            samples[PredictingSamples + i] =
                Wave.DecodeSample(nibbles[i], Wave.Predict(samples[i..], weights), ref stepIndex);
    }

    /// <summary>Adds the path that goes on with this nibble if it is among the best, sorted by their error.</summary>
    void TryAddPath(int previousPathIndex, int nibble, int predicted, int target, ref int keptPathCount)
    {
        int stepIndex = m_paths[previousPathIndex].StepIndex;
        int decodedSample = Wave.DecodeSample(nibble, predicted, ref stepIndex);
        long error = m_paths[previousPathIndex].Error + (long)(target - decodedSample) * (target - decodedSample);
        bool isWorseThanAll = keptPathCount == MaxPaths && error >= m_nextPaths[MaxPaths - 1].Error;
        if (isWorseThanAll) return;
        int insertIndex = keptPathCount < MaxPaths ? keptPathCount++ : MaxPaths - 1;
        for (; insertIndex > 0 && m_nextPaths[insertIndex - 1].Error > error; insertIndex--)
            m_nextPaths[insertIndex] = m_nextPaths[insertIndex - 1];
        m_nextPaths[insertIndex] = new()
        {
            Error = error, PreviousPathIndex = previousPathIndex, StepIndex = stepIndex, Sample = decodedSample,
            Nibble = (byte)nibble,
        };
    }
}
