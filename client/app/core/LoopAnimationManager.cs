namespace Quorel.Core;

/// <summary>
/// Keeps a clock for each length of loop, so that loops of the same length run in step, and those of half or double
/// length, too.
/// </summary>
public sealed class LoopAnimationManager : Component
{
    /// <summary>Lengths that differ by no more than this, in seconds, count as equal.</summary>
    const float ErrorRange = 0.01f;

    sealed class Loop(float length, float currentTime)
    {
        public readonly float length = length;
        public float currentTime = currentTime;
    }

    readonly List<Loop> m_loopList = [];

    /// <summary>Returns the seconds from the beginning at which a loop of this length is now.</summary>
    public float GetCurrentTime(float length)
    {
        if (FindLoopOfLength(length) is { } existingLoop) return existingLoop.currentTime;
        float startTime = 0;
        if (FindLoopOfLength(length / 2) is { } loopOfHalfLength) startTime = loopOfHalfLength.currentTime;
        else if (FindLoopOfLength(length * 2) is { currentTime: var timeInDoubleLoop })
            startTime = timeInDoubleLoop > length ? timeInDoubleLoop - length : timeInDoubleLoop;
        m_loopList.Add(new(length, startTime));
        return startTime;
    }

    protected override void Tick(float step)
    {
        foreach (var loop in m_loopList)
        {
            loop.currentTime += step;
            if (loop.currentTime >= loop.length) loop.currentTime -= loop.length;
        }
    }

    Loop? FindLoopOfLength(float length)
    {
        foreach (var loop in m_loopList)
            if (MathF.Abs(loop.length - length) <= ErrorRange) return loop;
        return null;
    }
}
