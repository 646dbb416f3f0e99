using System.Runtime.InteropServices;

namespace Quorel.Benchmarks;

/// <summary>The processor time that the calling thread has used, whatever else the machine does.</summary>
static class ThreadClock
{
    // The number of the thread's clock in the C library, which is another one on a Mac.
    static readonly int s_threadClockId = OperatingSystem.IsMacOS() ? 16 : 3;

    public static double Seconds
    {
        get
        {
            Span<long> secondsAndNanoseconds = stackalloc long[2];
            GetTime(s_threadClockId, ref secondsAndNanoseconds[0]);
            return secondsAndNanoseconds[0] + secondsAndNanoseconds[1] / 1e9;
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int GetTime(int clock, ref long secondsAndNanoseconds);
}
