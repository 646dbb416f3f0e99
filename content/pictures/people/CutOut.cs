using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>Draws people as if they were cut from paper: with a rim of the sheet around them, and a shadow.</summary>
public static class CutOut
{
    const int RimCopyCount = 16;

    /// <summary>The colour of a silhouette. Only its shape counts.</summary>
    const string SilhouetteColour = "#FFFFFF";
    const string? OwnColours = null;

    /// <summary>The usual width of the rim, in units of the picture.</summary>
    public const float RimWidth = 5;
    public const string CreamColour = "#FFF3DC";
    public const string ShadowColour = "#1C1838";

    /// <param name="createPerson">Makes the person, in one colour when the argument names one.</param>
    /// <param name="pose">Null for the large figure, else how the small one stands.</param>
    public static void Draw(SKCanvas canvas, Func<string?, IPerson> createPerson, Traits? pose = null,
        float rim = RimWidth, string colour = CreamColour)
    {
        DrawBorder(canvas, GetSvg(createPerson(SilhouetteColour), pose), rim, colour);
        DrawBody(canvas, createPerson(OwnColours), pose);
    }

    public static void DrawBody(SKCanvas canvas, IPerson person, Traits? pose = null) =>
        Drawing.Draw(canvas, GetSvg(person, pose));

    /// <summary>Draws only the rim and its shadow, which lie behind the figure.</summary>
    public static void DrawBorder(SKCanvas canvas, Func<string?, IPerson> createPerson) =>
        DrawBorder(canvas, GetSvg(createPerson(SilhouetteColour), pose: null), RimWidth, CreamColour);

    static string GetSvg(IPerson person, Traits? pose) =>
        SvgText.WrapInStrokeGroup(pose == null ? person.DrawLarge() : person.DrawSmall(pose));

    /// <summary>Draws the rim around a silhouette, and the rim's shadow.</summary>
    public static void DrawBorder(SKCanvas canvas, string silhouette, float rim, string colour)
    {
        var (matrix, area) = (canvas.TotalMatrix, canvas.DeviceClipBounds);
        var toArea = SKMatrix.CreateTranslation(-area.Left, -area.Top);
        using var border = GrowSilhouette(matrix.PostConcat(toArea),
            area.Size, silhouette, matrix.MapVector(rim, 0).Length);
        var shadowOffset = matrix.MapVector(4, 8);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.Translate(area.Left, area.Top);
        using (var paint = new SKPaint { Color = SKColor.Parse(ShadowColour).WithAlpha(51) })
            canvas.DrawImage(border, shadowOffset.X, shadowOffset.Y, SKSamplingOptions.Default, paint);
        using (var paint = new SKPaint { Color = SKColor.Parse(colour) })
            canvas.DrawImage(border, 0, 0, SKSamplingOptions.Default, paint);
        canvas.Restore();
    }

    /// <summary>Makes a silhouette larger on all sides by some pixels, from copies of it in a ring.</summary>
    static SKImage GrowSilhouette(SKMatrix matrix, SKSizeI size, string silhouette, float radius)
    {
        using var silhouetteBitmap = new SKBitmap(new SKImageInfo(size.Width, size.Height, SKColorType.Alpha8));
        using (var figureCanvas = new SKCanvas(silhouetteBitmap))
        {
            figureCanvas.Clear();
            figureCanvas.SetMatrix(matrix);
            Drawing.Draw(figureCanvas, silhouette);
        }
        using var grownBitmap = new SKBitmap(silhouetteBitmap.Info);
        grownBitmap.Erase(SKColors.Transparent);
        Span<byte> sourcePixels = silhouetteBitmap.GetPixelSpan(), targetPixels = grownBitmap.GetPixelSpan();
        for (int i = 0; i < RimCopyCount; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / RimCopyCount);
            int shiftX = (int)MathF.Round(cos * radius), shiftY = (int)MathF.Round(sin * radius);
            int width = silhouetteBitmap.Width - Math.Abs(shiftX), height = silhouetteBitmap.Height - Math.Abs(shiftY);
            int sourceX = Math.Max(0, -shiftX), sourceY = Math.Max(0, -shiftY);
            int targetX = sourceX + shiftX, targetY = sourceY + shiftY;
            for (int row = 0; row < height; row++)
                KeepMax(sourcePixels.Slice((sourceY + row) * silhouetteBitmap.RowBytes + sourceX, width),
                    targetPixels.Slice((targetY + row) * silhouetteBitmap.RowBytes + targetX, width));
        }
        return SKImage.FromBitmap(grownBitmap);
    }

    static void KeepMax(ReadOnlySpan<byte> sourceBytes, Span<byte> to)
    {
        var targetVectors = MemoryMarshal.Cast<byte, Vector<byte>>(to);
        for (int i = 0; i < targetVectors.Length; i++)
            targetVectors[i] = Vector.Max(targetVectors[i], new Vector<byte>(sourceBytes[(i * Vector<byte>.Count)..]));
        for (int i = targetVectors.Length * Vector<byte>.Count; i < to.Length; i++)
            to[i] = Math.Max(to[i], sourceBytes[i]);
    }
}
