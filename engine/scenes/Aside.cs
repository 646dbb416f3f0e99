namespace Quorel.Engine.Scenes;

/// <summary>
/// Runs work of the game on other threads. A test that moves the clock by hand waits until <see cref="IsQuiet"/>, so
/// that the game doesn't run ahead of that work.
/// </summary>
public static class Aside
{
    static int s_running;

    public static bool IsQuiet => Volatile.Read(ref s_running) == 0;

    public static Task Run(Action work)
    {
        Interlocked.Increment(ref s_running);
        return Task.Run(() =>
        {
            try { work(); }
            finally { Interlocked.Decrement(ref s_running); }
        });
    }
}
