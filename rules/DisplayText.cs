using System.Globalization;

namespace Quorel.Rules;

/// <summary>Writes numbers and dates as the game shows them: "1,234", "4 Dec, 12:00".</summary>
public static class DisplayText
{
    /// <summary>The days from now within which a date needs no year.</summary>
    const int DaysWithoutYear = 182;

    public static string Number(long number) => number.ToString("#,0", CultureInfo.InvariantCulture);
    public static string Day(DateTime date, DateTime now) =>
        date.ToString(Math.Abs((date - now).TotalDays) > DaysWithoutYear ? "d MMM yyyy" : "d MMM",
            CultureInfo.InvariantCulture);
    public static string DayAndTime(DateTime date, DateTime now) =>
        $"{Day(date, now)}, {date.ToString("HH:mm", CultureInfo.InvariantCulture)}";
}
