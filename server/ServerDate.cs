using System.Globalization;

namespace Quorel.Server;

/// <summary>Dates as they travel: the server's wall clock, without a zone.</summary>
public static class ServerDate
{
    const string Form = "yyyy-MM-dd HH:mm:ss";

    public static string Text(DateTime date) => date.ToString(Form, CultureInfo.InvariantCulture);
    public static bool TryRead(string? text, out DateTime date) =>
        DateTime.TryParseExact(text, Form, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);
    public static DateTime Read(string text) => DateTime.ParseExact(text, Form, CultureInfo.InvariantCulture);
}
