namespace Quorel.Ui.Chrome;

/// <summary>The parts of a day, for the sky and for everybody under it.</summary>
public static class TimeOfDay
{
    /// <summary>The hours at which morning, noon, evening and night begin.</summary>
    static readonly int[] s_beginnings = [4, 10, 16, 22];

    /// <summary>1 morning, 2 noon, 3 evening, 4 night.</summary>
    public static int Of(DateTime time) => time.Hour < s_beginnings[0] ? s_beginnings.Length : Array.FindLastIndex(s_beginnings, hour => time.Hour >= hour) + 1;
}
