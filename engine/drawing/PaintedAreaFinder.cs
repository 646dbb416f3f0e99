using System.Runtime.InteropServices;

namespace Quorel.Engine.Drawing;

/// <summary>
/// Finds where a large picture shows anything at all: drawing what is empty costs as much as drawing what is seen.
/// </summary>
static class PaintedAreaFinder
{
    /// <summary>
    /// The picture is searched in square cells of this many pixels. Around what is painted, a margin is drawn, too, as
    /// smoothing spreads colours.
    /// </summary>
    const int CellSize = 64, SmoothingMargin = 4;

    /// <summary>The fewest pixels of a picture for which the search is worth it.</summary>
    const int MinPixels = 512 * 256;

    /// <summary>The painted share of a picture above which it is drawn in one piece.</summary>
    const float MaxPaintedShare = 0.95f;

    /// <returns>Areas from 0 to 1, from the lower left, that don't overlap; null when the picture may as well be drawn
    /// in one piece.</returns>
    public static Area[]? FindAreas(ReadOnlySpan<byte> rgba, int width, int height)
    {
        if (width * height < MinPixels) return null;
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba);
        var paintedAreas = new List<(int Left, int Right, int Top, int End)>();
        var row = new List<(int Left, int Right)>();
        int filledPixels = 0;
        for (int top = 0; top < height; top += CellSize)
        {
            int end = Math.Min(top + CellSize, height);
            row.Clear();
            for (int left = 0; left < width; left += CellSize)
            {
                int right = Math.Min(left + CellSize, width);
                if (IsEmpty(pixels, width,
                    Math.Max(left - SmoothingMargin, 0), Math.Min(right + SmoothingMargin, width),
                    Math.Max(top - SmoothingMargin, 0), Math.Min(end + SmoothingMargin, height)))
                    continue;
                if (row.Count > 0 && row[^1].Right == left) row[^1] = (row[^1].Left, right);
                else row.Add((left, right));
                filledPixels += (right - left) * (end - top);
            }
            foreach (var (left, right) in row)
            {
                // Cells that go on below an area of the same width make that area higher.
                int indexOfAreaAbove = paintedAreas.FindIndex(area => area == (left, right, area.Top, top));
                if (indexOfAreaAbove >= 0)
                    paintedAreas[indexOfAreaAbove] = (left, right, paintedAreas[indexOfAreaAbove].Top, end);
                else paintedAreas.Add((left, right, top, end));
            }
        }
        return filledPixels > width * height * MaxPaintedShare
            ? null
            : [.. paintedAreas.Select(area => new Area((float)area.Left / width, 1 - (float)area.End / height,
                (float)(area.Right - area.Left) / width, (float)(area.End - area.Top) / height))];
    }

    /// <returns>How many rows, from the lowest up, are opaque.</returns>
    public static int CountSolidRows(ReadOnlySpan<byte> rgba, int width, int height)
    {
        const uint minOpaquePixel = 0xFF000000;
        if (width * height < MinPixels) return 0;
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba);
        for (int rows = 0; rows < height; rows++)
            foreach (uint pixel in pixels.Slice((height - 1 - rows) * width, width))
                if (pixel < minOpaquePixel) return rows;
        return height;
    }

    /// <returns>How many rows, from the lowest up, show nothing.</returns>
    public static int CountEmptyRows(ReadOnlySpan<byte> rgba, int width, int height)
    {
        if (width * height < MinPixels) return 0;
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba);
        int rows = 0;
        while (rows < height && IsEmpty(pixels, width, left: 0, width, height - 1 - rows, height - rows)) rows++;
        return rows;
    }

    static bool IsEmpty(ReadOnlySpan<uint> pixels, int width, int left, int right, int top, int end)
    {
        for (int y = top; y < end; y++)
            if (pixels.Slice(y * width + left, right - left).ContainsAnyExcept(0u)) return false;
        return true;
    }
}
