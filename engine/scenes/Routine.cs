using System.Collections;

namespace Quorel.Engine.Scenes;

/// <summary>Something that a routine can wait for.</summary>
public interface IPending
{
    bool IsPending { get; }
}

/// <summary>What a routine may yield besides null, iterators and <see cref="IPending"/>.</summary>
public static class Wait
{
    internal sealed record Time(float Length);

    /// <summary>Waits until this frame has been drawn.</summary>
    public static readonly object FrameEnd = new();

    /// <summary>Waits for this many seconds of game time.</summary>
    public static object Seconds(float seconds) => new Time(seconds);

    /// <summary>Starts something that takes a callback, and waits until the callback is called.</summary>
    public static IEnumerator For(Action<Action> begin)
    {
        bool done = false;
        begin(() => done = true);
        while (!done) yield return null;
    }
}

/// <summary>A coroutine of a component, which ends when the component does or its object is switched off.</summary>
public sealed class Routine : IPending
{
    readonly Stack<IEnumerator> m_steps = [];
    readonly Component m_owner;
    IPending? m_pending;
    double m_resumeTime;

    internal Routine(Component owner, IEnumerator steps)
    {
        m_owner = owner;
        m_steps.Push(steps);
    }

    public bool IsPending => m_steps.Count > 0;
    internal bool WaitsForFrameEnd { get; private set; }

    /// <summary>Ends the routine without running its remaining steps.</summary>
    public void Stop()
    {
        while (m_steps.TryPop(out var steps)) (steps as IDisposable)?.Dispose();
    }

    /// <summary>Runs the next step if it is due. Returns false when the routine has ended.</summary>
    internal bool Step(double now)
    {
        if (m_owner.IsDiscarded || !m_owner.Object.ActiveInScene) Stop();
        WaitsForFrameEnd = false;
        if (m_pending is { IsPending: true } || now < m_resumeTime) return IsPending;
        m_pending = null;
        while (m_steps.TryPeek(out var steps))
        {
            if (!steps.MoveNext())
            {
                if (m_steps.Count > 0 && m_steps.Peek() == steps) m_steps.Pop();
                continue;
            }
            switch (steps.Current)
            {
                case IEnumerator inner: m_steps.Push(inner); continue;
                case Wait.Time time: m_resumeTime = now + time.Length; break;
                case IPending { IsPending: false }: continue; // what the routine waits for has come already
                case IPending pending: m_pending = pending; break;
                case var awaited when awaited == Wait.FrameEnd: WaitsForFrameEnd = true; break;
            }
            return true;
        }
        return false;
    }
}
