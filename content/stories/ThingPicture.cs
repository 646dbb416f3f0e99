/*
 * Draws a prop with a cream paper rim, scaled to fit a room and standing on its floor. The public
 * Draw first has MeasureDrawing render the silhouette to a scratch bitmap to find its bounds, then
 * places rim and prop by them.
 */
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A thing that stands on the stage, cut out of paper as people are.</summary>
public sealed record ThingPicture(string Name) : StoryPicture
{
    const int Size = 250, Margin = 8;
    const float Scale = 1.5f;

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path) =>
        Write(path, Size, Size, Scale, canvas => Draw(canvas, peopleParts, SKRect.Create(0, 0, Size, Size)));

    /// <summary>Draws the thing as large as the room allows, standing on the room's floor.</summary>
    public void Draw(SKCanvas canvas, PeopleParts peopleParts, SKRect room)
    {
        string part = CardPicture.GetPropSvg(peopleParts, Name.Replace(' ', '-'), singleColour: null),
            silhouette = CardPicture.GetPropSvg(peopleParts, Name.Replace(' ', '-'), "#FFFFFF");
        var area = MeasureDrawing(silhouette);
        // The tighter direction decides: 234 units of free room and an area of 100 x 200 give
        // 1.17, from the height.
        float size = MathF.Min((room.Width - 2 * Margin) / area.Width, (room.Height - 2 * Margin) / area.Height);
        canvas.Save();
        // After scaling, the area's middle lands on the room's middle and its bottom one margin
        // above the floor.
        canvas.Translate(room.MidX - area.MidX * size, room.Bottom - Margin - area.Bottom * size);
        canvas.Scale(size);
        // Dividing by the scale keeps the rim equally wide on large and small things.
        CutOut.DrawBorder(canvas, SvgText.WrapInStrokeGroup(silhouette), CutOut.RimWidth / size, CutOut.CreamColour);
        Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(part));
        canvas.Restore();
    }

    /// <summary>Returns the area that a drawing covers. The origin of a part is where it is held.</summary>
    static SKRect MeasureDrawing(string body)
    {
        // At half scale around the middle, the bitmap covers -1000 to 1000 both ways; what lies
        // beyond isn't measured.
        const int canvasSize = 1000, middle = canvasSize / 2;
        const float scale = 0.5f;
        using var bitmap = Drawing.CreateBitmap(canvasSize, canvasSize);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(middle, middle);
            canvas.Scale(scale);
            Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(body));
        }
        // One uint is one pixel, so the bitmap needs four bytes per pixel and unpadded rows.
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int left = canvasSize, top = canvasSize, right = 0, bottom = 0;
        for (int y = 0; y < canvasSize; y++)
        {
            var row = pixels.Slice(y * canvasSize, canvasSize);
            int firstPixel = row.IndexOfAnyExcept(0u);
            if (firstPixel < 0) continue;
            left = Math.Min(left, firstPixel);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
            top = Math.Min(top, y);
            bottom = y + 1;
        }
        return new(ToDrawing(left), ToDrawing(top), ToDrawing(right), ToDrawing(bottom));

        // Undoes the shift and scale above: pixel 600 is 200.
        static float ToDrawing(int pixel) => (pixel - middle) / scale;
    }
}
