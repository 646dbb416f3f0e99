using System.Runtime.InteropServices;
using System.Text;

namespace Quorel.Engine.Text;

/// <summary>
/// A letter on its line: where it starts, in the units of the text, and its colour mark if it has one.
/// </summary>
public record struct Letter(int Code, float X, int Line, Colour? MarkedColour);

/// <summary>
/// Breaks a text into lines and places its letters. Spaces stay in the list, so that letters can be counted.
/// </summary>
public sealed class TextLayout
{
    // A line never starts with a letter of NeverFirst, and never ends with one of NeverLast.
    const string NeverFirst = "、。，．・：；？！ー～〜…‥」』）］｝〕〉》】ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞ,.!?:;)]}’”%\u3000";
    const string NeverLast = "「『（［｛〔〈《【([{‘“";

    /// <summary>The mark after which letters have the colour again that they had before the last one began.</summary>
    public const string EndOfColour = "[-]";

    const int FirstEastAsianLetter = 0x2E80;

    /// <summary>
    /// The colours to draw in place of those that texts name. A colour without an entry is drawn as named.
    /// </summary>
    public static Dictionary<Colour, Colour> Palette { get; } = [];

    readonly List<Letter> m_letters = [];
    readonly List<float> m_lineWidths = [];
    readonly List<Colour> m_openColours = [];

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(m_letters);

    /// <summary>Each line's width, without spaces at its end.</summary>
    public ReadOnlySpan<float> LineWidths => CollectionsMarshal.AsSpan(m_lineWidths);
    public float Width { get; private set; }

    /// <summary>Whether a word was longer than a line and had to be broken.</summary>
    public bool BreaksWords { get; private set; }

    /// <param name="maxWidth">Lines break before they grow wider than this.</param>
    public void LayOut(ReadOnlySpan<char> text, Font font, float size, float maxWidth = float.PositiveInfinity)
    {
        m_letters.Clear();
        m_lineWidths.Clear();
        m_openColours.Clear();
        Width = 0;
        BreaksWords = false;
        float x = 0;
        int lineStartIndex = 0, breakIndex = 0;
        // A width that was computed in another way may differ in its last digits.
        maxWidth += 0.01f;
        while (text.Length > 0)
        {
            if (text[0] == '[' && TakeColourMark(ref text)) continue;
            Rune.DecodeFromUtf16(text, out var rune, out int usedLength);
            text = text[usedLength..];
            int code = rune.Value is '"' or '\'' or '-'
                ? Typography.Typeset(
                    rune.Value, m_letters.Count > lineStartIndex ? m_letters[^1].Code : 0, SkipColourMarks(text))
                : rune.Value;
            if (code == '\n')
            {
                EndLine(lineStartIndex, m_letters.Count, font, size);
                lineStartIndex = m_letters.Count;
                breakIndex = m_letters.Count;
                x = 0;
                continue;
            }
            if (code < ' ') continue;
            if (m_letters.Count > lineStartIndex && MayBreak(m_letters[^1].Code, code)) breakIndex = m_letters.Count;
            float width = font.Width(code) * size;
            if (x + width > maxWidth && code != ' ' && m_letters.Count > lineStartIndex)
            {
                bool isLineOneWord = breakIndex == lineStartIndex;
                if (isLineOneWord) (breakIndex, BreaksWords) = (m_letters.Count, true);
                EndLine(lineStartIndex, breakIndex, font, size);
                float lineStartX = breakIndex < m_letters.Count ? m_letters[breakIndex].X : x;
                for (int i = breakIndex; i < m_letters.Count; i++)
                    m_letters[i] = m_letters[i] with { X = m_letters[i].X - lineStartX, Line = m_lineWidths.Count };
                x -= lineStartX;
                lineStartIndex = breakIndex;
            }
            Colour? colour = m_openColours.Count > 0 ? m_openColours[^1] : null;
            m_letters.Add(new(code, x, m_lineWidths.Count, colour));
            x += width;
        }
        EndLine(lineStartIndex, m_letters.Count, font, size);
    }

    void EndLine(int start, int end, Font font, float size)
    {
        while (end > start && m_letters[end - 1].Code == ' ') end--;
        float width = 0;
        if (end > start)
        {
            var lastLetter = m_letters[end - 1];
            width = lastLetter.X + font.Width(lastLetter.Code) * size;
        }
        m_lineWidths.Add(width);
        Width = Math.Max(Width, width);
    }

    bool TakeColourMark(ref ReadOnlySpan<char> text)
    {
        if (!IsColourMark(text, out int length, out var colour)) return false;
        if (colour is { } newColour) m_openColours.Add(Palette.GetValueOrDefault(newColour, newColour));
        else if (m_openColours.Count > 0) m_openColours.RemoveAt(m_openColours.Count - 1);
        text = text[length..];
        return true;
    }

    /// <param name="colour">The colour that begins here; null for the mark that ends the last colour.</param>
    static bool IsColourMark(ReadOnlySpan<char> text, out int length, out Colour? colour)
    {
        const int markLength = 8, markLengthWithAlpha = 10;
        length = EndOfColour.Length;
        colour = null;
        if (text.StartsWith(EndOfColour)) return true;
        length = text.IndexOf(']') + 1;
        if (length is not (markLength or markLengthWithAlpha) || text[1] == '#'
            || !Colour.TryParse(text[1..(length - 1)], out var parsedColour))
            return false;
        colour = parsedColour;
        return true;
    }

    static ReadOnlySpan<char> SkipColourMarks(ReadOnlySpan<char> text)
    {
        while (text is ['[', ..] && IsColourMark(text, out int length, out _)) text = text[length..];
        return text;
    }

    static bool MayBreak(int previousCode, int nextCode)
    {
        if (nextCode == ' ') return false;
        if (previousCode == ' ') return true;
        if (NeverFirst.Contains((char)nextCode) || NeverLast.Contains((char)previousCode)) return false;
        if (previousCode is '-' or '–' or '—' || IsWide(previousCode) || IsWide(nextCode)) return true;
        return previousCode == '/' && nextCode is < '0' or > '9';
    }

    /// <summary>Whether the letter fills a square, as Japanese ones do. A line may break before and after it.</summary>
    public static bool IsWide(int code) => code >= FirstEastAsianLetter;
}
