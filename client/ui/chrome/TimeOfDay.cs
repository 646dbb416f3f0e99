namespace Quorel.Ui.Chrome;

/// <summary>The parts of a day, by which the scenery and the people in it change.</summary>
public static class TimeOfDay
{
    /// <summary>The hours at which morning, noon, evening and night begin.</summary>
    static readonly int[] s_startHours = [4, 10, 16, 22];

    /// <summary>The part of the day at a time: 1 morning, 2 noon, 3 evening, 4 night.</summary>
    public static int Of(DateTime time)
    {
        int partOfDay = s_startHours.Length;
        while (partOfDay > 0 && time.Hour < s_startHours[partOfDay - 1]) partOfDay--;
        bool isBeforeMorning = partOfDay == 0;
        return isBeforeMorning ? s_startHours.Length : partOfDay;
    }
}
