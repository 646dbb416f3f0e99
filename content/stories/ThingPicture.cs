using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A thing that stands on the stage, cut out of paper as people are.</summary>
public sealed record ThingPicture(string Name) : StoryPicture
{
    const int Size = 250, Margin = 8;
    const float Scale = 1.5f;

    protected override void Draw(string content, PartBox box, string path) =>
        Write(path, Size, Size, Scale, canvas => Draw(canvas, box, SKRect.Create(0, 0, Size, Size)));

    /// <summary>Draws the thing as large as the room allows, standing on the room's floor.</summary>
    public void Draw(SKCanvas canvas, PartBox box, SKRect room)
    {
        string part = CardPicture.Thing(box, Name.Replace(' ', '-'), null),
            silhouette = CardPicture.Thing(box, Name.Replace(' ', '-'), "#FFFFFF");
        var area = Measure(silhouette);
        float size = MathF.Min((room.Width - 2 * Margin) / area.Width, (room.Height - 2 * Margin) / area.Height);
        canvas.Save();
        canvas.Translate(room.MidX - area.MidX * size, room.Bottom - Margin - area.Bottom * size);
        canvas.Scale(size);
        CutOut.DrawBorder(canvas, SvgText.Strokes(silhouette), 5 / size, CutOut.Cream);
        Drawing.Draw(canvas, SvgText.Strokes(part));
        canvas.Restore();
    }

    /// <summary>Returns the area that a drawing covers. The origin of a part is where it is held.</summary>
    static SKRect Measure(string body)
    {
        const int reach = 1000;
        using var bitmap = Drawing.Blank(reach, reach);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(reach / 2, reach / 2);
            canvas.Scale(0.5f);
            Drawing.Draw(canvas, SvgText.Strokes(body));
        }
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int left = reach, top = reach, right = 0, bottom = 0;
        for (int y = 0; y < reach; y++)
        {
            var row = pixels.Slice(y * reach, reach);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            (left, right, top, bottom) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1),
                Math.Min(top, y), y + 1);
        }
        return new((left - reach / 2) * 2, (top - reach / 2) * 2, (right - reach / 2) * 2, (bottom - reach / 2) * 2);
    }
}
