namespace Quorel.Engine.Scenes;

/// <summary>
/// Runs work of the game on other threads. A test that moves the clock by hand waits until <see cref="IsIdle"/>, so
/// that the game doesn't run ahead of that work.
/// </summary>
public static class BackgroundWork
{
    static int s_runningCount;

    public static bool IsIdle => Volatile.Read(ref s_runningCount) == 0;

    public static Task Run(Action work)
    {
        Interlocked.Increment(ref s_runningCount);
        return Task.Run(() =>
        {
            try { work(); }
            finally { Interlocked.Decrement(ref s_runningCount); }
        });
    }
}
