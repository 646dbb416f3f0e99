namespace Quorel.Ui.Widgets;

/// <summary>Keeps the texts of numbers, since lists of cards need some for every row that comes into view.</summary>
public static class NumberText
{
    static readonly Dictionary<int, string> s_texts = [];

    public static string Of(int number) =>
        s_texts.TryGetValue(number, out var text) ? text : s_texts[number] = number.ToString();
}
