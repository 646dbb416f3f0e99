using Quorel.Engine.Text;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>Draws large words as on a poster: white letters with a yellow and a red edge.</summary>
public static class Lettering
{
    const float MaxHeightShare = .46f;

    /// <summary>
    /// The distance of lines, and that from a line's upper edge to the feet of its letters, in sizes of the font.
    /// </summary>
    const float LineHeight = 1.1f, BaselineBelowLineTop = .9f;

    /// <summary>How far below the middle of a plain line the feet of its letters are, in sizes of the font.</summary>
    const float BaselineBelowMiddle = .35f;
    static readonly SKTypeface s_typeface = Font.Of(FontWeight.ExtraBold).Face;

    /// <summary>Fills a box with one to three lines of words, as large as they fit.</summary>
    public static void Draw(SKCanvas canvas, string words, SKRect box)
    {
        using var font = new SKFont(s_typeface, 100);
        words = Typography.Typeset(words);
        const int maxLines = 3;
        var lines = Enumerable.Range(1, maxLines).Select(lineCount => BreakLines(words, lineCount, font))
            .MaxBy(lines => GetFontSize(lines))!;
        float size = GetFontSize(lines);
        font.Size = size;
        float y = box.MidY - lines.Count * size * (LineHeight / 2) + size * BaselineBelowLineTop;
        foreach (var line in lines)
        {
            using var path = font.GetTextPath(line, new SKPoint(box.MidX - font.MeasureText(line) / 2, y));
            DrawEdge(path, size * .34f, "#8E1F32", size * .05f);
            DrawEdge(path, size * .34f, "#B52B3D", yOffset: 0);
            DrawEdge(path, size * .14f, "#FFC94D", yOffset: 0);
            using (var paint = new SKPaint { Color = SKColor.Parse("#FFFBF2"), IsAntialias = true })
                canvas.DrawPath(path, paint);
            y += size * LineHeight;
        }

        float GetFontSize(List<string> lines) =>
            MathF.Min(MathF.Min(box.Height / lines.Count / 1.2f, box.Height * MaxHeightShare),
                box.Width / (lines.Max(line => font.MeasureText(line)) / font.Size + .4f));

        void DrawEdge(SKPath path, float width, string colour, float yOffset)
        {
            using var paint = new SKPaint
            {
                Color = SKColor.Parse(colour), Style = SKPaintStyle.Stroke, StrokeWidth = width,
                StrokeJoin = SKStrokeJoin.Round, IsAntialias = true
            };
            canvas.Save();
            canvas.Translate(0, yOffset);
            canvas.DrawPath(path, paint);
            canvas.Restore();
        }
    }

    /// <summary>Draws one plain line in the middle of a box.</summary>
    public static void DrawLine(SKCanvas canvas, string words, SKRect box, float size)
    {
        using var font = new SKFont(s_typeface, size);
        words = Typography.Typeset(words);
        font.Size = MathF.Min(size, size * box.Width / font.MeasureText(words));
        using var paint = new SKPaint { Color = SKColor.Parse("#FFFBF2"), IsAntialias = true };
        canvas.DrawText(words, box.MidX, box.MidY + font.Size * BaselineBelowMiddle, SKTextAlign.Center, font, paint);
    }

    /// <summary>Breaks words into a number of lines, of which the longest is as short as it can be.</summary>
    static List<string> BreakLines(string words, int lineCount, SKFont font)
    {
        List<string> bestLines = [words];
        float bestWidth = lineCount == 1 ? 0 : font.MeasureText(words);
        for (int i = words.IndexOf(' '); lineCount > 1 && i > 0; i = words.IndexOf(' ', i + 1))
        {
            List<string> lines = [words[..i], .. BreakLines(words[(i + 1)..], lineCount - 1, font)];
            if (lines.Max(line => font.MeasureText(line)) is var length && length < bestWidth)
            {
                bestLines = lines;
                bestWidth = length;
            }
        }
        return bestLines;
    }
}
