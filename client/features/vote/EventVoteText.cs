using System.Globalization;

namespace Quorel.Features.Vote;

/// <summary>The words of the vote's pages, and its days.</summary>
public static class EventVoteText
{
    public static string Of(FixedStringAppStringEvent.ID text, params object?[] args) => string.Format(SysString.GetEvent(text) ?? "", args);
    public static string Day(DateTime date) => date.ToString("d MMMM", CultureInfo.InvariantCulture);
    public static string Hour(DateTime date) => date.ToString("HH:mm", CultureInfo.InvariantCulture);

    /// <summary>"31 May, 20:00".</summary>
    public static string DayAndHour(DateTime date) => $"{Day(date)}, {Hour(date)}";
}
