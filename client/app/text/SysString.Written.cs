namespace Quorel.Text;

public static partial class SysString
{
    /// <summary>
    /// Writes the numbers and dates that fill a text as everywhere in the game, unless the text asks for another form:
    /// "{0:0}".
    /// </summary>
    sealed class HouseStyle : IFormatProvider, ICustomFormatter
    {
        public static readonly HouseStyle Instance = new();

        public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : null;

        public string Format(string? format, object? arg, IFormatProvider? formatProvider) => arg switch
        {
            DateTime date when format == null => FormatDayAndTime(date),
            int or uint or long when format == null =>
                DisplayText.Number(Convert.ToInt64(arg, CultureInfo.InvariantCulture)),
            IFormattable value => value.ToString(format, CultureInfo.InvariantCulture),
            _ => $"{arg}",
        };
    }

    public static string Fill(string? text, params object?[] args) =>
        args.Length == 0 ? text ?? "" : string.Format(HouseStyle.Instance, text ?? "", args);

    /// <summary>Returns a date as "4 Dec".</summary>
    public static string FormatDay(DateTime date) => DisplayText.Day(date, AppUser.Date);

    /// <summary>Returns a date with its time as "4 Dec, 12:00".</summary>
    public static string FormatDayAndTime(DateTime date) => DisplayText.DayAndTime(date, AppUser.Date);

    /// <summary>Returns a count as "×1,000", or a dash for 0.</summary>
    public static string FormatCount(long count) => count == 0 ? "–" : $"×{DisplayText.Number(count)}";

    /// <summary>Returns a gain as "+1,000", or a dash for 0.</summary>
    public static string FormatGain(long gain) => gain == 0 ? "–" : $"+{DisplayText.Number(gain)}";
}
