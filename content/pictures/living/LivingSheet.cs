using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.RegularExpressions;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Pictures.Living;

/// <summary>
/// Cuts the large figure of a card into sheets that move. Every sprite's body is the whole picture of 800 x 1000 units.
/// "rim.X" is the paper's edge behind sheet X, "at.X" the joint on which X turns. A chorus has the sheets "1/X" to
/// "8/X"; a figure that isn't built like a person has only the sheet "whole".
/// </summary>
public sealed partial class LivingSheet(PartBox box, Traits card, bool bloom)
{
    const float Scale = 1.5f, Rim = 5;
    const int Row = 8;
    static readonly SKRectI Whole = new(-400, -400, 400, 600);
    static readonly SKSizeI Size = new((int)(Whole.Width * Scale), (int)(Whole.Height * Scale));

    /// <summary>The room for a face, from the neck. No face reaches farther.</summary>
    static readonly SKRectI FaceRoom = new(-190, -320, 210, 90);

    static readonly (string Name, string[] Pieces)[] s_sheets =
    [
        ("back", ["hair.back"]), ("body", ["tails", "arms.behind", "body", "chest"]), ("head", ["head", "hair"]),
        ("far", ["arms"]), ("near", ["arms"]),
        ("over", ["hair.over"]),
        ("worn", ["worn", "grip"]),
    ];

    /// <summary>How far the irises move for each direction in which the eyes look.</summary>
    static readonly (string Name, int X, int Y)[] s_ways =
        [("you", -4, 1), ("left", -7, 0), ("right", 4, 0), ("up", 0, -5), ("down", 0, 5)];
    static readonly string[] s_open = ["open", "half", "smile", "wide", "narrow", "droop"],
        s_shut = ["closed", "arc", "wince"], s_brows = ["even", "up", "one", "worried", "down", "sad", "pinched"],
        s_mouths = ["soft", "wry", "smile", "laugh", "grin", "oh", "grimace", "wave", "flat", "down", "rest"];

    /// <summary>The card as it looks in the end, with the changes of its bloom.</summary>
    readonly Traits m_card = (bloom ? card.With(card.Find("bloom")) : card).Without("bloom");

    public AtlasSheet Cut()
    {
        var sprites = new List<AtlasSprite>();
        if (Person(box, null) is Figure { IsJointed: false }) AddSheet(sprites, "", "whole", only => Person(box, only));
        else if (Person(box, null) is Figure figure)
            AddFigure(sprites, "", box, figure, new(1, 0, 0, 0, 1, 0, 0, 0, 1));
        else
            for (int i = 0; i < Row; i++)
            {
                var one = box.WithOneOfChorus(i);
                var place = one.Rules["chorus"].GetProperty("places")[0];
                float size = place[2].GetSingle();
                AddFigure(sprites, $"{i + 1}/", one, Chorus.OneOf(one, m_card["actor"].GetInt32(), null, null, 0),
                    new(size, 0, place[0].GetSingle(), 0, size, place[1].GetSingle(), 0, 0, 1));
            }
        return new(sprites, Scale);
    }

    /// <param name="mark">Stands before the names of all sheets of the figure.</param>
    /// <param name="place">Where the figure stands in the picture.</param>
    void AddFigure(List<AtlasSprite> sprites, string mark, PartBox from, Figure figure, SKMatrix place)
    {
        foreach (var (name, pieces) in s_sheets)
            AddSheet(sprites, mark, name, only => Person(from.Showing(pieces), only, name));
        var neck = place.MapPoint(figure.Neck);
        AddFace(sprites, mark, from, neck);
        Mark(sprites, mark + "at.neck", neck);
        if (figure.Shoulder("left") is { } far) Mark(sprites, mark + "at.far", place.MapPoint(far));
        if (figure.Shoulder("right") is { } near) Mark(sprites, mark + "at.near", place.MapPoint(near));
    }

    /// <param name="sheet">The name of the sheet to draw. The sheet of one arm leaves the other arm out.</param>
    IPerson Person(PartBox from, string? only, string sheet = "", string? face = null)
    {
        var worn = m_card;
        if (sheet is "far" or "near")
        {
            string other = sheet == "far" ? "right" : "left";
            var hidden = JsonSerializer.SerializeToElement(new object?[] { "back", null, 0 });
            worn = worn.With("change", Traits.Of(worn.Find("change")).With(other, hidden).ToJson());
            from = from.WithArmOfChorus(other, hidden);
        }
        return new CardPicture(from, worn, bloom).Figure(only, face);
    }

    static void AddSheet(List<AtlasSprite> sprites, string mark, string name, Func<string?, IPerson> person)
    {
        using var picture = Picture(new(0, 0, Size.Width, Size.Height), SvgText.Strokes(person(null).Large()));
        if (!Add(sprites, mark + name, picture, default)) return;
        using var flat = Picture(new(0, 0, Size.Width, Size.Height), SvgText.Strokes(person(CutOut.Cream).Large()));
        using var rim = Drawing.Blank(Size.Width, Size.Height);
        using (var canvas = new SKCanvas(rim))
        {
            using var image = SKImage.FromBitmap(flat);
            for (int i = 0; i < 16; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 8);
                canvas.DrawImage(image, MathF.Round(cos * Rim * Scale), MathF.Round(sin * Rim * Scale),
                    SKSamplingOptions.Default);
            }
        }
        Add(sprites, $"{mark}rim.{name}", rim, default);
    }

    void AddFace(List<AtlasSprite> sprites, string mark, PartBox from, SKPoint neck)
    {
        var room = SKRectI.Create((int)((FaceRoom.Left + neck.X - Whole.Left) * Scale),
            (int)((FaceRoom.Top + neck.Y - Whole.Top) * Scale), (int)(FaceRoom.Width * Scale),
            (int)(FaceRoom.Height * Scale));
        foreach (string eyes in s_open)
        {
            string svg = Part("eyes.{eyes}", eyes, "", "");
            Put("eyes." + eyes, svg);
            foreach (var (way, x, y) in s_ways) Put($"eyes.{eyes}.{way}", Iris().Replace(svg, eye =>
                eye.Groups[1].Value
                + SvgText.Of($"<g transform=\"translate({(eye.Groups[2].Value == "a" ? x : -x / .9):0.0},{y})\">")
                + eye.Groups[3].Value + "</g></g>"));
        }
        foreach (string eyes in s_shut) Put("eyes." + eyes, Part("eyes.{eyes}", eyes, "", ""));
        foreach (string brows in s_brows) Put("brows." + brows, Part("brows.{brows}", "", brows, ""));
        foreach (string mouth in s_mouths) Put("mouth." + mouth, Part("mouth.{mouth}", "", "", mouth));
        // The parts of a face that never change: nose, glasses, masks.
        Put("nose",
            SvgText.Strokes(Person(from.Showing(["face"],
                static name => name is not ("eyes.{eyes}" or "brows.{brows}" or "mouth.{mouth}")), null).Large()));

        string Part(string layer, string eyes, string brows, string mouth) =>
            SvgText.Strokes(Person(from.Showing(["face"], name => name == layer).WithFace("calm", eyes, brows, mouth),
                null, face: "calm").Large());

        void Put(string name, string svg)
        {
            using var picture = Picture(room, svg);
            Add(sprites, mark + name, picture, room.Location);
        }
    }

    static SKBitmap Picture(SKRectI room, string svg)
    {
        var bitmap = Drawing.Blank(room.Width, room.Height);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(-room.Left, -room.Top);
        canvas.Scale(Scale);
        canvas.Translate(-Whole.Left, -Whole.Top);
        Drawing.Draw(canvas, svg);
        return bitmap;
    }

    /// <returns>False for an empty picture.</returns>
    static bool Add(List<AtlasSprite> sprites, string name, SKBitmap picture, SKPointI at)
    {
        var used = Used(picture);
        if (used.IsEmpty) return false;
        var part = new SKBitmap();
        picture.ExtractSubset(part, used);
        var image = SKImage.FromBitmap(part);   // copies the pixels
        part.Dispose();
        used.Offset(at);
        sprites.Add(new(name, used.Width, used.Height, Around(used), new int[4],
            canvas => canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default)));
        return true;
    }

    static void Mark(List<AtlasSprite> sprites, string name, SKPoint joint)
    {
        var at = SKRectI.Create((int)((joint.X - Whole.Left) * Scale) - 1, (int)((joint.Y - Whole.Top) * Scale) - 1, 2,
            2);
        sprites.Add(new(name, 2, 2, Around(at), new int[4], static _ => { }));
    }

    static int[] Around(SKRectI used) => [-used.Left, -used.Top, used.Right - Size.Width, used.Bottom - Size.Height];

    static SKRectI Used(SKBitmap picture)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        int width = picture.Width, left = width, right = 0, top = -1, bottom = 0;
        for (int y = 0; y < picture.Height; y++)
        {
            var row = pixels.Slice(y * width, width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            if (top < 0) top = y;
            (left, right, bottom) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1), y + 1);
        }
        return top < 0 ? SKRectI.Empty : new(left, top, right, bottom);
    }

    [GeneratedRegex("""(<g clip-path="url\(#[^)"]*([ab])-c\)">)((?:<circle[^>]*/>)+)</g>""")]
    private static partial Regex Iris();
}
