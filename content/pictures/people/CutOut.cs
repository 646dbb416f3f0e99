using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>Draws people as if they were cut from paper: with a rim of the sheet around them, and a shadow.</summary>
public static class CutOut
{
    const int Copies = 16;
    public const string Cream = "#FFF3DC";

    /// <param name="person">Makes the person, in one colour when the argument names one.</param>
    /// <param name="position">Null for the large figure, else how the small one stands.</param>
    public static void Draw(SKCanvas canvas, Func<string?, IPerson> person, Traits? position = null, float rim = 5,
        string colour = Cream)
    {
        DrawBorder(canvas, Body(person("#FFFFFF"), position), rim, colour);
        DrawBody(canvas, person(null), position);
    }

    public static void DrawBody(SKCanvas canvas, IPerson person, Traits? position = null) =>
        Drawing.Draw(canvas, Body(person, position));

    /// <summary>Draws only the rim and its shadow, which lie behind the figure.</summary>
    public static void DrawBorder(SKCanvas canvas, Func<string?, IPerson> person) =>
        DrawBorder(canvas, Body(person("#FFFFFF"), null), 5, Cream);

    static string Body(IPerson person, Traits? position) =>
        SvgText.Strokes(position == null ? person.Large() : person.Small(position));

    /// <summary>Draws the rim around a silhouette, and the rim's shadow.</summary>
    public static void DrawBorder(SKCanvas canvas, string silhouette, float rim, string colour)
    {
        var (matrix, area) = (canvas.TotalMatrix, canvas.DeviceClipBounds);
        using var border = Grow(matrix.PostConcat(SKMatrix.CreateTranslation(-area.Left, -area.Top)), area.Size,
            silhouette, matrix.MapVector(rim, 0).Length);
        var shift = matrix.MapVector(4, 8);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.Translate(area.Left, area.Top);
        using (var paint = new SKPaint { Color = SKColor.Parse("#1C1838").WithAlpha(51) })
            canvas.DrawImage(border, shift.X, shift.Y, SKSamplingOptions.Default, paint);
        using (var paint = new SKPaint { Color = SKColor.Parse(colour) })
            canvas.DrawImage(border, 0, 0, SKSamplingOptions.Default, paint);
        canvas.Restore();
    }

    /// <summary>Makes a silhouette larger on all sides by some pixels, from copies of it in a ring.</summary>
    static SKImage Grow(SKMatrix matrix, SKSizeI size, string silhouette, float radius)
    {
        using var flat = new SKBitmap(new SKImageInfo(size.Width, size.Height, SKColorType.Alpha8));
        using (var figure = new SKCanvas(flat))
        {
            figure.Clear();
            figure.SetMatrix(matrix);
            Drawing.Draw(figure, silhouette);
        }
        using var grown = new SKBitmap(flat.Info);
        grown.Erase(SKColors.Transparent);
        Span<byte> from = flat.GetPixelSpan(), to = grown.GetPixelSpan();
        for (int i = 0; i < Copies; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Copies);
            int dx = (int)MathF.Round(cos * radius), dy = (int)MathF.Round(sin * radius),
                width = flat.Width - Math.Abs(dx);
            for (int y = Math.Max(0, -dy); y < Math.Min(flat.Height, flat.Height - dy); y++)
                Max(from.Slice(y * flat.RowBytes + Math.Max(0, -dx), width),
                    to.Slice((y + dy) * flat.RowBytes + Math.Max(0, dx), width));
        }
        return SKImage.FromBitmap(grown);
    }

    static void Max(ReadOnlySpan<byte> from, Span<byte> to)
    {
        var wide = MemoryMarshal.Cast<byte, Vector<byte>>(to);
        for (int i = 0; i < wide.Length; i++)
            wide[i] = Vector.Max(wide[i], new Vector<byte>(from[(i * Vector<byte>.Count)..]));
        for (int i = wide.Length * Vector<byte>.Count; i < to.Length; i++) to[i] = Math.Max(to[i], from[i]);
    }
}
