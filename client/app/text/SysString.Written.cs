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
            DateTime date when format == null => Moment(date),
            int or uint or long when format == null =>
                Written.Number(Convert.ToInt64(arg, CultureInfo.InvariantCulture)),
            IFormattable other => other.ToString(format, CultureInfo.InvariantCulture),
            _ => $"{arg}",
        };
    }

    public static string Fill(string? text, params object?[] args) =>
        args.Length == 0 ? text ?? "" : string.Format(HouseStyle.Instance, text ?? "", args);

    /// <summary>Returns a date as "4 Dec".</summary>
    public static string Day(DateTime date) => Written.Day(date, AppUser.Date);

    /// <summary>Returns a date with its time as "4 Dec, 12:00".</summary>
    public static string Moment(DateTime date) => Written.Moment(date, AppUser.Date);

    /// <summary>Returns a count as "×1,000", or a dash for 0.</summary>
    public static string Times(long count) => count == 0 ? "–" : $"×{Written.Number(count)}";

    /// <summary>Returns a gain as "+1,000", or a dash for 0.</summary>
    public static string More(long gain) => gain == 0 ? "–" : $"+{Written.Number(gain)}";
}
