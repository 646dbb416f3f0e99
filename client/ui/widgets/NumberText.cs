namespace Quorel.Ui.Widgets;

/// <summary>A number's text, made once: lists of cards write some with every row that comes into view.</summary>
public static class NumberText
{
    static readonly Dictionary<int, string> s_texts = [];

    public static string Of(int number) =>
        s_texts.TryGetValue(number, out var text) ? text : s_texts[number] = number.ToString();
}
