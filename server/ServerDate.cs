using System.Globalization;

namespace Quorel.Server;

/// <summary>Reads and writes dates as messages carry them: the server's wall clock, without a zone.</summary>
public static class ServerDate
{
    const string DateFormat = "yyyy-MM-dd HH:mm:ss";

    public static string Text(DateTime date) => date.ToString(DateFormat, CultureInfo.InvariantCulture);
    public static bool TryRead(string? text, out DateTime date) =>
        DateTime.TryParseExact(text, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    /// <summary>Whether the date has come, which it has in that very second. A missing date has always come.</summary>
    public static bool HasCome(string? date, string nowText) => string.CompareOrdinal(date, nowText) <= 0;

    /// <summary>Whether the date is past, which it isn't in that very second. A missing date never is.</summary>
    public static bool IsPast(string? date, string nowText) => date != null && string.CompareOrdinal(date, nowText) < 0;

    public static DateTime Read(string text) => DateTime.ParseExact(text, DateFormat, CultureInfo.InvariantCulture);
}
