using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// The pictures of every card, named by character and picture number. Icon, detail pictures and the line-up carry their
/// frame and mark of rarity; the deck's picture is framed by the widget that shows it. The figure stands alone in two
/// sizes.
/// </summary>
public static class CardJobs
{
    /// <summary>
    /// A kind of card picture: its size in pixels, two for each unit of the interface; the frame around it; and the
    /// place and size of the rarity's mark, in units of the frame.
    /// </summary>
    sealed record PictureKind(
        string Name, int Width, int Height, string? FramePrefix, SKPoint RarityMarkPlace, float RarityMarkSize);

    static readonly PictureKind[] PictureKinds =
    [
        new("Card02", Width: 480, Height: 640, FramePrefix: "FrameM_",
            RarityMarkPlace: new(6, 176), RarityMarkSize: .62f),
        new("Card03", Width: 960, Height: 1280, FramePrefix: "FrameM_",
            RarityMarkPlace: new(6, 180), RarityMarkSize: .5f),
        new("Card04", Width: 372, Height: 496, FramePrefix: "FrameM_",
            RarityMarkPlace: new(6, 174), RarityMarkSize: .7f),
        new("Card05", Width: 372, Height: 496, FramePrefix: null, RarityMarkPlace: default, RarityMarkSize: 0),
    ];

    /// <summary>What the large and the small picture of a figure show, from the pit of the figure's neck.</summary>
    static readonly SKRect FigureArea = new(-400, -400, 400, 600), BustArea = new(-400, -400, 400, 220);
    const float FigureScale = 1.5f;

    /// <summary>The width and height of a card's icon.</summary>
    const int IconPixels = 232;

    /// <summary>The size of a card's frame in the interface kit, in units.</summary>
    const float FrameWidth = 150, FrameHeight = 200;

    public static IEnumerable<Job> All(string contentFolder, PeopleParts peopleParts)
    {
        string[] inputs =
            [.. PeopleParts.FindFiles(contentFolder), .. GetKitFiles(contentFolder),
                .. PictureJobs.FindCodeFiles(contentFolder, "KitFile", "people/*")];
        var frames = new Lazy<Dictionary<string, AtlasSprite>>(() => GetKitFiles(contentFolder).SelectMany(KitFile.Read)
            .ToDictionary(sprite => sprite.Name));
        yield return new("Img/Card01/Card01_000_000.png", inputs, Settings: "", path => DrawEmpty(frames.Value, path))
        {
            FurtherOutputs = GetPathsOfAllKinds("_000_000")
        };
        foreach (var (card, cardNumber, isInBloom) in NumberCards(peopleParts))
        {
            int actor = card["actor"].GetInt32();
            string name = $"_{actor:000}_{cardNumber:000}", settings = $"{card.ToJson()}{peopleParts.GetLooks(actor)}";
            yield return new($"Img/Card01/Card01{name}.png", inputs, settings,
                path => DrawCard(new(peopleParts, card, isInBloom), frames.Value, path))
            { FurtherOutputs = GetPathsOfAllKinds(name) };
            // On stage people have their eyes open, even when they are closed on their card. Figures that aren't built
            // like people keep their face.
            var shownCard = isInBloom ? card.With(card.Find("bloom")) : card;
            // Only who isn't built like people has a "form".
            bool isHuman = !Traits.Of(peopleParts.People[actor].Find("look")).Has("form");
            bool opensEyes = isHuman && shownCard.Text("face") == "closed";
            yield return CreateFigureJob(name, settings, singleColour =>
                new CardPicture(peopleParts, card, isInBloom).CreateFigure(singleColour, opensEyes ? "smile" : null));
        }
        foreach (int rival in peopleParts.RivalIds)
            yield return CreateFigureJob($"_{rival:000}_001", peopleParts.GetLooks(rival),
                singleColour => IPerson.Create(peopleParts, rival, singleColour: singleColour));

        string[] GetPathsOfAllKinds(string name) =>
            [.. PictureKinds.Select(pictureKind => $"Img/{pictureKind.Name}/{pictureKind.Name}{name}.png")];
        Job CreateFigureJob(string name, string settings, Func<string?, IPerson> createPerson) =>
            new($"Img/Chr20/Chr20{name}.png", inputs, settings, path => DrawFigure(createPerson, path))
            {
                FurtherOutputs = [$"Img/Chr10/Chr10{name}.png"]
            };
    }

    /// <summary>
    /// All cards with the numbers of their pictures, which count for each actor: the first card has picture 1 and, in
    /// bloom, 2, the next card 3 and 4. A card that can't bloom has only one picture.
    /// </summary>
    public static IEnumerable<(Traits Card, int Number, bool IsInBloom)> NumberCards(PeopleParts peopleParts)
    {
        foreach (var cards in peopleParts.Cards.GroupBy(card => card["actor"].GetInt32()))
        {
            int cardNumber = 1;
            foreach (var card in cards)
            {
                yield return (card, cardNumber++, IsInBloom: false);
                if (card.Has("bloom")) yield return (card, cardNumber++, IsInBloom: true);
            }
        }
    }

    static string[] GetKitFiles(string contentFolder) =>
        [.. new[] { "cards", "company" }.Select(kit => Path.Combine(contentFolder, "art", "ui", $"kit-{kit}.svg"))];

    static string GetSiblingPath(string path, string pictureKind)
    {
        string cardSuffix = Path.GetFileName(path)["Card01".Length..];
        return Path.Combine(Path.GetDirectoryName(path)!, "..", pictureKind, pictureKind + cardSuffix);
    }

    static void DrawCard(CardPicture card, Dictionary<string, AtlasSprite> spritesByName, string path)
    {
        const float Scale = 4 / 3f;
        using var cardBitmap = Drawing.CreateBitmap((int)(CardPicture.Width * Scale),
            (int)(CardPicture.Height * Scale));
        using (var canvas = new SKCanvas(cardBitmap))
        {
            canvas.Scale(Scale);
            card.Draw(canvas);
        }
        using var picture = SKImage.FromBitmap(cardBitmap);
        using var halfSizePicture = HalveSize(picture);

        var iconArea = card.Icon;
        iconArea.Offset(0, Math.Max(0, -iconArea.Top));
        using (var bitmap = Drawing.CreateBitmap(IconPixels, IconPixels))
        {
            using (var canvas = new SKCanvas(bitmap))
            {
                const float iconSize = 116, frameWidth = 4, beltY = 84;
                canvas.Scale(KitFile.Scale);
                var sourceArea = SKRect.Create(iconArea.Left * Scale / 2, iconArea.Top * Scale / 2,
                    iconArea.Width * Scale / 2, iconArea.Height * Scale / 2);
                DrawRounded(canvas, halfSizePicture, sourceArea, targetArea: new(0, 0, iconSize, iconSize));
                DrawSprite(canvas, spritesByName["Frame_" + card.Rarity], x: 0, y: 0, size: 1);
                // The level's belt covers the frame's corner, or the level could hardly be read there.
                DrawSprite(canvas, spritesByName["Belt_Level"], frameWidth, beltY, size: 1);
                var rarityMark = spritesByName["Rarity_" + card.Rarity];
                float markX = iconSize - frameWidth - rarityMark.Width / KitFile.Scale;
                DrawSprite(canvas, rarityMark, markX, beltY, size: 1);
            }
            Drawing.WritePng(bitmap, path);
        }
        foreach (var pictureKind in PictureKinds)
        {
            using var bitmap = Drawing.CreateBitmap(pictureKind.Width, pictureKind.Height);
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale(pictureKind.Width / FrameWidth);
                var source = pictureKind.Width > halfSizePicture.Width ? picture : halfSizePicture;
                DrawRounded(canvas, source, new(0, 0, source.Width, source.Height), new(0, 0, FrameWidth, FrameHeight));
                if (pictureKind.FramePrefix != null)
                {
                    DrawSprite(canvas, spritesByName[pictureKind.FramePrefix + card.Rarity], x: 0, y: 0, size: 1);
                    DrawSprite(canvas, spritesByName["Rarity_" + card.Rarity],
                        pictureKind.RarityMarkPlace.X, pictureKind.RarityMarkPlace.Y, pictureKind.RarityMarkSize);
                }
            }
            Drawing.WritePng(bitmap, GetSiblingPath(path, pictureKind.Name));
        }
    }

    /// <summary>
    /// Draws a picture at half its size. Each pixel is the mean of exactly four, so that smaller pictures made of the
    /// half stay smooth.
    /// </summary>
    static SKImage HalveSize(SKImage picture)
    {
        using var halfBitmap = Drawing.CreateBitmap(picture.Width / 2, picture.Height / 2);
        using (var canvas = new SKCanvas(halfBitmap))
            canvas.DrawImage(picture, new SKRect(0, 0, halfBitmap.Width, halfBitmap.Height),
                new SKSamplingOptions(SKFilterMode.Linear));
        return SKImage.FromBitmap(halfBitmap);
    }

    /// <summary>Draws the picture under a frame, with corners as round as the frame's.</summary>
    static void DrawRounded(SKCanvas canvas, SKImage picture, SKRect sourceArea, SKRect targetArea)
    {
        const float hiddenEdge = 2, cornerRadius = 14;
        canvas.Save();
        using var shape = new SKRoundRect(SKRect.Inflate(targetArea, -hiddenEdge, -hiddenEdge), cornerRadius);
        canvas.ClipRoundRect(shape, SKClipOperation.Intersect, antialias: true);
        canvas.DrawImage(picture, sourceArea, targetArea, new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    static void DrawSprite(SKCanvas canvas, AtlasSprite sprite, float x, float y, float size)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size / KitFile.Scale);
        sprite.Draw(canvas);
        canvas.Restore();
    }

    /// <summary>Draws the pictures for places without a card.</summary>
    static void DrawEmpty(Dictionary<string, AtlasSprite> spritesByName, string path)
    {
        using (var icon = Drawing.CreateBitmap(IconPixels, IconPixels))
        {
            using (var canvas = new SKCanvas(icon)) spritesByName["Card_Empty"].Draw(canvas);
            Drawing.WritePng(icon, path);
        }
        foreach (var pictureKind in PictureKinds)
        {
            using var bitmap = Drawing.CreateBitmap(pictureKind.Width, pictureKind.Height);
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale(pictureKind.Width / FrameWidth);
                DrawSprite(canvas, spritesByName["CardM_Empty"], x: 0, y: 0, size: 1);
            }
            Drawing.WritePng(bitmap, GetSiblingPath(path, pictureKind.Name));
        }
    }

    static void DrawFigure(Func<string?, IPerson> createPerson, string path)
    {
        using var figureBitmap = Drawing.CreateBitmap((int)(FigureArea.Width * FigureScale),
            (int)(FigureArea.Height * FigureScale));
        using (var canvas = new SKCanvas(figureBitmap))
        {
            canvas.Scale(FigureScale);
            canvas.Translate(-FigureArea.Left, -FigureArea.Top);
            CutOut.Draw(canvas, createPerson);
        }
        Drawing.WritePng(figureBitmap, path);

        using var bustBitmap = new SKBitmap();
        var part = SKRectI.Create(0, 0, (int)(BustArea.Width * FigureScale), (int)(BustArea.Height * FigureScale));
        if (figureBitmap.ExtractSubset(bustBitmap, part)) Drawing.WritePng(bustBitmap, path.Replace("Chr20", "Chr10"));
    }
}
