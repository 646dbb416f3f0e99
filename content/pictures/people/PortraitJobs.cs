using System.Runtime.InteropServices;
using Quorel.Content.Tool;
using Quorel.Ui.Chrome;
using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Draws the pictures of a character that don't depend on a card. The story's figure comes with an atlas of its faces:
/// for each face the part of the whole picture that differs from the other faces.
/// </summary>
public static class PortraitJobs
{
    const float StoryScale = 1.5f;
    const int StoryWidth = 1200, StoryHeight = 1500;

    /// <summary>The size of the guide's pictures, in pixels.</summary>
    const int GuideSize = 245;

    /// <summary>The height of a picture that shows a person's head, in the person's own units.</summary>
    const float HeadHeight = 400;

    /// <summary>
    /// The height of a picture that shows the head of a figure that isn't built like a person, in the figure's own
    /// units.
    /// </summary>
    const float NonHumanHeight = 640;

    /// <summary>No face reaches below this row of a story's figure.</summary>
    const int FaceHeight = 1000;

    public static IEnumerable<Job> All(string contentFolder, PeopleParts peopleParts)
    {
        string[] inputs = [.. PeopleParts.FindFiles(contentFolder),
            .. PictureJobs.FindCodeFiles(contentFolder, "AtlasSheet", "people/*")];
        yield return CreateGuideJob(peopleParts, inputs);
        foreach (var (id, person) in peopleParts.People)
        {
            var backgroundColour = SKColor.Parse(person.Text("plate", "#7D5F42"));
            yield return new($"Img/SdIcon/SdIcon_{id:000}.png", inputs, peopleParts.GetLooks(id), path =>
            {
                string GetPathOfKind(string pictureKind) => path.Replace("SdIcon", pictureKind);
                DrawHead(peopleParts, id, path, width: 128, height: 128, backgroundColour: null);
                DrawHead(peopleParts, id, GetPathOfKind("BlogIcon"), width: 128, height: 128, backgroundColour);
                DrawHead(peopleParts, id, GetPathOfKind("VoteIcon"), width: 232, height: 184, backgroundColour);
                const float scaleWithHat = 0.86f;
                DrawHead(peopleParts, id, GetPathOfKind("StoryPanel02"), width: 672, height: 480, backgroundColour,
                    scaleWithHat);
                DrawPoster(peopleParts, id, GetPathOfKind("VotePoster"), backgroundColour);
            })
            {
                FurtherOutputs = [.. new[] { "BlogIcon", "VoteIcon", "StoryPanel02", "VotePoster" }
                    .Select(pictureKind => $"Img/{pictureKind}/{pictureKind}_{id:000}.png")]
            };
            yield return new($"Img/StoryChr/StoryChr_{id:000}.png", inputs,
                peopleParts.GetLooks(id), path => DrawForStories(peopleParts, id, path))
            { FurtherOutputs = [$"Img/StoryChr/StoryChr_{id:000}_Face.atlas"] };
        }
    }

    /// <summary>Makes the faces of Hester for the guide's explanations, in a round frame.</summary>
    static Job CreateGuideJob(PeopleParts peopleParts, string[] inputs) =>
        new("Atlas/guide.atlas", inputs, peopleParts.GetLooks(GuidedPage.HesterId),
            path => new AtlasSheet(peopleParts.Faces.Select((face, i) => new AtlasSprite($"Navi_Face_{i + 1:00}",
                GuideSize, GuideSize, Pad: new int[4], Slice: new int[4], canvas =>
                {
                    const float radius = GuideSize / 2f;
                    using var rimPaint = new SKPaint { Color = new(255, 251, 242), IsAntialias = true };
                    using var backgroundPaint = new SKPaint { Color = new(201, 183, 232), IsAntialias = true };
                    canvas.DrawCircle(radius, radius, radius - 1, rimPaint);
                    canvas.DrawCircle(radius, radius, radius - 10, backgroundPaint);
                    canvas.ClipRoundRect(
                        new(SKRect.Create(10, 10, GuideSize - 20, GuideSize - 20), radius), antialias: true);
                    canvas.Translate(radius, GuideSize * .8f);
                    canvas.Scale(GuideSize / HeadHeight);
                    CutOut.DrawBody(canvas, IPerson.Create(peopleParts, GuidedPage.HesterId, face));
                })), scale: 1.25, width: 1600).Write(path));

    static void DrawHead(PeopleParts peopleParts, int id, string path, int width, int height, SKColor? backgroundColour,
        float scale = 1)
    {
        using var bitmap = Drawing.CreateBitmap(width, height);
        using (var canvas = new SKCanvas(bitmap))
        {
            if (backgroundColour is { } colour) FillGround(canvas, colour);
            bool isNonHuman = peopleParts.People[id]["look"].TryGetProperty("form", out _);
            float size = scale * height / (isNonHuman ? NonHumanHeight : HeadHeight);
            float neckHeight = isNonHuman ? .6f : .78f;
            canvas.Translate(width / 2f, height * neckHeight);
            canvas.Scale(size);
            CutOut.Draw(canvas,
                singleColour => IPerson.Create(peopleParts, id, face: null, lookChanges: null, singleColour),
                pose: null, rim: 4 + 2 / size);
        }
        Drawing.WritePng(bitmap, path);
    }

    static void DrawPoster(PeopleParts peopleParts, int id, string path, SKColor backgroundColour)
    {
        using var bitmap = Drawing.CreateBitmap(600, 800);
        using (var canvas = new SKCanvas(bitmap))
        {
            FillGround(canvas, backgroundColour);
            const float neckX = 300, neckY = 360, figureScale = 1.05f;
            canvas.Translate(neckX, neckY);
            canvas.Scale(figureScale);
            CutOut.Draw(canvas,
                singleColour => IPerson.Create(peopleParts, id, "laugh", lookChanges: null, singleColour));
        }
        Drawing.WritePng(bitmap, path);
    }

    /// <summary>Fills the canvas with a character's own colour, faded like old paper.</summary>
    static void FillGround(SKCanvas canvas, SKColor colour)
    {
        canvas.Clear(SKColor.Parse(CutOut.CreamColour));
        canvas.DrawColor(colour.WithAlpha(90), SKBlendMode.SrcOver);
    }

    /// <summary>Makes a person with a face, or all in one colour.</summary>
    public delegate IPerson PersonMaker(string? face, string? singleColour);

    /// <param name="createPerson">Null for the person in the usual clothes.</param>
    public static void DrawForStories(PeopleParts peopleParts, int id, string path, PersonMaker? createPerson = null)
    {
        createPerson ??= (face, singleColour) => IPerson.Create(peopleParts, id, face, lookChanges: null, singleColour);
        using var rim = CreateStoryBitmap(background: null, StoryHeight,
            canvas => CutOut.DrawBorder(canvas, singleColour => createPerson(face: null, singleColour)));
        SKBitmap DrawFigure(string face, int height) =>
            CreateStoryBitmap(rim, height, canvas => CutOut.DrawBody(canvas, createPerson(face, singleColour: null)));

        using (var figureBitmap = DrawFigure(peopleParts.Faces[0], StoryHeight)) Drawing.WritePng(figureBitmap, path);
        // The faces of a crowd are too small to tell apart, so one picture of it does for all.
        bool isCrowd = Traits.Of(peopleParts.People[id]["look"]).Text("form") == "crowd";
        int faceCount = isCrowd ? 1 : peopleParts.Faces.Count;
        var faces = peopleParts.Faces.Take(faceCount).Select(face => DrawFigure(face, FaceHeight)).ToList();
        var area = FindDifference(faces);
        var sprites = peopleParts.Faces.Select((_, i) => new AtlasSprite(
            $"Face_{id:000}_{i + 1:00}", area.Width, area.Height,
            [area.Left, area.Top, StoryWidth - area.Right, StoryHeight - area.Bottom], Slice: new int[4], canvas =>
            {
                using var image = SKImage.FromBitmap(faces[isCrowd ? 0 : i]);
                canvas.DrawImage(image, -area.Left, -area.Top, SKSamplingOptions.Default);
            }));
        new AtlasSheet(sprites, StoryScale, 4 * (area.Width + 8)).Write(Path.ChangeExtension(path, extension: null)
            + "_Face.atlas");
        foreach (var face in faces) face.Dispose();
    }

    static SKBitmap CreateStoryBitmap(SKBitmap? background, int height, Action<SKCanvas> draw)
    {
        var bitmap = Drawing.CreateBitmap(StoryWidth, height);
        background?.GetPixelSpan()[..bitmap.ByteCount].CopyTo(bitmap.GetPixelSpan());
        using var canvas = new SKCanvas(bitmap);
        const float neckX = 400, neckY = 400;
        canvas.Scale(StoryScale);
        canvas.Translate(neckX, neckY);
        draw(canvas);
        return bitmap;
    }

    /// <summary>Finds the smallest area that contains all pixels in which the pictures differ.</summary>
    static SKRectI FindDifference(List<SKBitmap> pictures)
    {
        int width = pictures[0].Width, height = pictures[0].Height;
        int left = width, top = height, right = 0, bottom = 0;
        foreach (var picture in pictures.Skip(1))
            for (int y = 0; y < height; y++)
            {
                var firstRow = MemoryMarshal.Cast<byte, uint>(pictures[0].GetPixelSpan()).Slice(y * width, width);
                var row = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan()).Slice(y * width, width);
                int firstX = firstRow.CommonPrefixLength(row);
                if (firstX == width) continue;
                int lastX = width - 1;
                while (firstRow[lastX] == row[lastX]) lastX--;
                left = Math.Min(left, firstX);
                right = Math.Max(right, lastX + 1);
                top = Math.Min(top, y);
                bottom = Math.Max(bottom, y + 1);
            }
        bool areAllSame = right == 0;
        return areAllSame ? new(0, 0, 4, 4) : new(left, top, right, bottom); // a picture can't be empty
    }
}
