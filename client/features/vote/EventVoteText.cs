using System.Globalization;

namespace Quorel.Features.Vote;

/// <summary>The days of the vote, as its pages write them.</summary>
public static class EventVoteText
{
    public static string Day(DateTime date) => date.ToString("d MMMM", CultureInfo.InvariantCulture);
    public static string Hour(DateTime date) => date.ToString("HH:mm", CultureInfo.InvariantCulture);

    /// <summary>"31 May, 20:00".</summary>
    public static string DayAndHour(DateTime date) => $"{Day(date)}, {Hour(date)}";
}
