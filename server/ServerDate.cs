using System.Globalization;

namespace Quorel.Server;

/// <summary>Dates as they travel: the server's wall clock, without a zone.</summary>
public static class ServerDate
{
    const string Form = "yyyy-MM-dd HH:mm:ss";

    public static string Text(DateTime date) => date.ToString(Form, CultureInfo.InvariantCulture);
    public static bool TryRead(string? text, out DateTime date) =>
        DateTime.TryParseExact(text, Form, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    /// <summary>In that very second, too. What has no date was always there.</summary>
    public static bool HasCome(string? date, string now) => string.CompareOrdinal(date, now) <= 0;

    /// <summary>Not yet in that second. What has no date stays.</summary>
    public static bool IsPast(string? date, string now) => date != null && string.CompareOrdinal(date, now) < 0;

    public static DateTime Read(string text) => DateTime.ParseExact(text, Form, CultureInfo.InvariantCulture);
}
