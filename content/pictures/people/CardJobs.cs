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
    sealed record Family(string Name, int Width, int Height, string? Frame, SKPoint Mark, float MarkSize);

    static readonly Family[] Families =
    [
        new("Card02", 480, 640, "FrameM_", new(6, 176), .62f),
        new("Card03", 960, 1280, "FrameM_", new(6, 180), .5f),
        new("Card04", 372, 496, "FrameM_", new(6, 174), .7f),
        new("Card05", 372, 496, null, default, 0),
    ];

    /// <summary>What the large and the small picture of a figure show, from the pit of the figure's neck.</summary>
    static readonly SKRect Whole = new(-400, -400, 400, 600), Bust = new(-400, -400, 400, 220);
    const float FigureScale = 1.5f;

    public static IEnumerable<Job> All(string content, PartBox box)
    {
        string[] inputs =
            [.. PartBox.Files(content), .. Frames(content), .. PictureJobs.Code(content, "KitFile", "people/*")];
        var frames = new Lazy<Dictionary<string, AtlasSprite>>(() => Frames(content).SelectMany(KitFile.Read)
            .ToDictionary(sprite => sprite.Name));
        yield return new("Img/Card01/Card01_000_000.png", inputs, "", path => DrawEmpty(frames.Value, path))
        {
            Beside = Others("_000_000")
        };
        foreach (var (card, number, bloom) in Numbered(box))
        {
            int actor = card["actor"].GetInt32();
            string name = $"_{actor:000}_{number:000}", settings = $"{card.ToJson()}{box.Looks(actor)}";
            yield return new($"Img/Card01/Card01{name}.png", inputs, settings,
                path => DrawCard(new(box, card, bloom), frames.Value, path))
            { Beside = Others(name) };
            // On stage people have their eyes open, even when they are closed on their card. Figures that aren't built
            // like people keep their face.
            bool wakes = (bloom ? card.With(card.Find("bloom")) : card).Text("face") == "closed"
                && !Traits.Of(box.People[actor].Find("look")).Has("form");
            yield return Figure(name, settings,
                only => new CardPicture(box, card, bloom).Figure(only, wakes ? "smile" : null));
        }
        foreach (int rival in box.People.Keys.Where(id => id > 70))
            yield return Figure($"_{rival:000}_001", box.Looks(rival), only => IPerson.Of(box, rival, only: only));

        string[] Others(string name) => [.. Families.Select(family => $"Img/{family.Name}/{family.Name}{name}.png")];
        Job Figure(string name, string settings, Func<string?, IPerson> person) =>
            new($"Img/Chr20/Chr20{name}.png", inputs, settings, path => DrawFigure(person, path))
            {
                Beside = [$"Img/Chr10/Chr10{name}.png"]
            };
    }

    /// <summary>
    /// All cards with the numbers of their pictures, which count for each actor: the first card has picture 1 and, in
    /// bloom, 2, the next card 3 and 4. A card that can't bloom has only one picture.
    /// </summary>
    public static IEnumerable<(Traits Card, int Number, bool Bloom)> Numbered(PartBox box)
    {
        foreach (var cards in box.Cards.GroupBy(card => card["actor"].GetInt32()))
        {
            int number = 1;
            foreach (var card in cards)
            {
                yield return (card, number++, false);
                if (card.Has("bloom")) yield return (card, number++, true);
            }
        }
    }

    static string[] Frames(string content) =>
        [.. new[] { "cards", "company" }.Select(kit => Path.Combine(content, "art", "ui", $"kit-{kit}.svg"))];

    static string Beside(string path, string family) =>
        Path.Combine(Path.GetDirectoryName(path)!, "..", family, family + Path.GetFileName(path)["Card01".Length..]);

    static void DrawCard(CardPicture card, Dictionary<string, AtlasSprite> kit, string path)
    {
        const float Scale = 4 / 3f;
        using var whole = Drawing.Blank((int)(CardPicture.Width * Scale), (int)(CardPicture.Height * Scale));
        using (var canvas = new SKCanvas(whole))
        {
            canvas.Scale(Scale);
            card.Draw(canvas);
        }
        using var picture = SKImage.FromBitmap(whole);
        using var half = Half(picture);

        var icon = card.Icon;
        icon.Offset(0, Math.Max(0, -icon.Top));
        using (var bitmap = Drawing.Blank(232, 232))
        {
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale(KitFile.Scale);
                Fill(canvas, half,
                    SKRect.Create(icon.Left * Scale / 2, icon.Top * Scale / 2, icon.Width * Scale / 2,
                        icon.Height * Scale / 2), new(0, 0, 116, 116));
                Put(canvas, kit["Frame_" + card.Rarity], 0, 0, 1);
                // The level's belt covers the frame's corner, or the level could hardly be read there.
                Put(canvas, kit["Belt_Level"], 4, 84, 1);
                var mark = kit["Rarity_" + card.Rarity];
                Put(canvas, mark, 112 - mark.Width / KitFile.Scale, 84, 1);
            }
            Drawing.WritePng(bitmap, path);
        }
        foreach (var family in Families)
        {
            using var bitmap = Drawing.Blank(family.Width, family.Height);
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale(family.Width / 150f);
                var source = family.Width > half.Width ? picture : half;
                Fill(canvas, source, new(0, 0, source.Width, source.Height), new(0, 0, 150, 200));
                if (family.Frame != null)
                {
                    Put(canvas, kit[family.Frame + card.Rarity], 0, 0, 1);
                    Put(canvas, kit["Rarity_" + card.Rarity], family.Mark.X, family.Mark.Y, family.MarkSize);
                }
            }
            Drawing.WritePng(bitmap, Beside(path, family.Name));
        }
    }

    /// <summary>
    /// Draws a picture at half its size. Each pixel is the mean of exactly four, so that smaller pictures made of the
    /// half stay smooth.
    /// </summary>
    static SKImage Half(SKImage picture)
    {
        using var half = Drawing.Blank(picture.Width / 2, picture.Height / 2);
        using (var canvas = new SKCanvas(half)) canvas.DrawImage(picture, new SKRect(0, 0, half.Width, half.Height),
            new SKSamplingOptions(SKFilterMode.Linear));
        return SKImage.FromBitmap(half);
    }

    /// <summary>Draws the picture under a frame, with corners as round as the frame's.</summary>
    static void Fill(SKCanvas canvas, SKImage picture, SKRect from, SKRect to)
    {
        canvas.Save();
        using var shape = new SKRoundRect(SKRect.Inflate(to, -2, -2), 14);
        canvas.ClipRoundRect(shape, SKClipOperation.Intersect, antialias: true);
        canvas.DrawImage(picture, from, to, new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    static void Put(SKCanvas canvas, AtlasSprite sprite, float x, float y, float size)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size / KitFile.Scale);
        sprite.Draw(canvas);
        canvas.Restore();
    }

    /// <summary>Draws the pictures for places without a card.</summary>
    static void DrawEmpty(Dictionary<string, AtlasSprite> kit, string path)
    {
        using (var icon = Drawing.Blank(232, 232))
        {
            using (var canvas = new SKCanvas(icon)) kit["Card_Empty"].Draw(canvas);
            Drawing.WritePng(icon, path);
        }
        foreach (var family in Families)
        {
            using var bitmap = Drawing.Blank(family.Width, family.Height);
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale(family.Width / 150f);
                Put(canvas, kit["CardM_Empty"], 0, 0, 1);
            }
            Drawing.WritePng(bitmap, Beside(path, family.Name));
        }
    }

    static void DrawFigure(Func<string?, IPerson> person, string path)
    {
        using var whole = Drawing.Blank((int)(Whole.Width * FigureScale), (int)(Whole.Height * FigureScale));
        using (var canvas = new SKCanvas(whole))
        {
            canvas.Scale(FigureScale);
            canvas.Translate(-Whole.Left, -Whole.Top);
            CutOut.Draw(canvas, person);
        }
        Drawing.WritePng(whole, path);

        using var bust = new SKBitmap();
        var part = SKRectI.Create(0, 0, (int)(Bust.Width * FigureScale), (int)(Bust.Height * FigureScale));
        if (whole.ExtractSubset(bust, part)) Drawing.WritePng(bust, path.Replace("Chr20", "Chr10"));
    }
}
