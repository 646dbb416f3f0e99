/*
 * Turns one card's figure into the cropped sprites of an atlas, so that parts can move apart from
 * each other. CutIntoAtlas chooses how to split the figure, AddFigure goes through its sheets,
 * face and joints, and CreatePerson draws each piece anew through CardPicture. DrawPicture puts
 * the SVG on a pixel grid that all sprites share, and AddSprite crops away the transparent margin.
 * The padding stored with each sprite records what was cropped, so sheets, rims, face parts and
 * joints still line up when laid over each other.
 */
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
public sealed partial class LivingSheet(PeopleParts peopleParts, Traits card, bool isInBloom)
{
    /// <summary>Pixels for each unit in which the figures are drawn.</summary>
    const float Scale = 1.5f;
    const int ChorusSize = 8;
    /// <summary>
    /// Left and top are negative: the drawing's origin lies 400 units in from both edges. CardJobs
    /// draws the standing figure with the same bounds and scale.
    /// </summary>
    static readonly SKRectI PictureArea = new(-400, -400, 400, 600);
    /// <summary>
    /// 800 x 1000 units at 1.5 give 1200 x 1500 pixels. Static fields are initialised in the order
    /// of the text, so this must stay below PictureArea.
    /// </summary>
    static readonly SKSizeI PixelSize = new((int)(PictureArea.Width * Scale), (int)(PictureArea.Height * Scale));

    /// <summary>The room for a face, from the neck. No face reaches farther.</summary>
    static readonly SKRectI FaceArea = new(-190, -320, 210, 90);

    /// <summary>
    /// No list names the piece "face", so these sheets leave it out and AddFace draws it in parts.
    /// </summary>
    static readonly (string Name, string[] Pieces)[] s_sheets =
    [
        ("back", ["hair.back"]), ("body", ["tails", "arms.behind", "body", "chest"]), ("head", ["head", "hair"]),
        ("far", ["arms"]), ("near", ["arms"]), // only the arm away from the viewer, only the near one
        ("over", ["hair.over"]),
        ("worn", ["worn", "grip"]),
    ];

    /// <summary>How far the irises move for each direction in which the eyes look.</summary>
    static readonly (string Name, int X, int Y)[] s_lookDirections =
        [("you", -4, 1), ("left", -7, 0), ("right", 4, 0), ("up", 0, -5), ("down", 0, 5)];
    /// <summary>
    /// Each of these yields six sprites, one looking straight on and one for each look direction.
    /// Shut eyes yield one, as they have no irises to move.
    /// </summary>
    static readonly string[] s_openEyes = ["open", "half", "smile", "wide", "narrow", "droop"];
    static readonly string[] s_shutEyes = ["closed", "arc", "wince"];
    static readonly string[] s_brows = ["even", "up", "one", "worried", "down", "sad", "pinched"];
    static readonly string[] s_mouths =
        ["soft", "wry", "smile", "laugh", "grin", "oh", "grimace", "wave", "flat", "down", "rest"];

    /// <summary>The card as it looks in the end, with the changes of its bloom.</summary>
    readonly Traits m_card = (isInBloom ? card.With(card.Find("bloom")) : card).Without("bloom");

    public AtlasSheet CutIntoAtlas()
    {
        var sprites = new List<AtlasSprite>();
        // The order of the tests matters: the second accepts any Figure and relies on the first
        // having taken those without joints. A person that is no Figure at all is treated as a
        // chorus.
        if (CreatePerson(peopleParts, singleColour: null) is Figure { IsJointed: false })
            AddSheet(sprites, prefix: "", "whole", singleColour => CreatePerson(peopleParts, singleColour));
        else if (CreatePerson(peopleParts, singleColour: null) is Figure figure)
            AddFigure(sprites, prefix: "", peopleParts, figure, SKMatrix.Identity);
        else
            for (int i = 0; i < ChorusSize; i++)
            {
                var partsWithOnePerson = peopleParts.WithOneOfChorus(i);
                // The parts were narrowed to one singer, so index 0 is right for every i, here and
                // for personIndex below.
                var place = partsWithOnePerson.Rules["chorus"].GetProperty("places")[0];
                // This person only supplies the neck and shoulders. The sheets are drawn by
                // CreatePerson, where the singer already stands in place, so the matrix below is
                // for the joints alone.
                var person = Chorus.CreatePerson(partsWithOnePerson, m_card["actor"].GetInt32(),
                    face: null, singleColour: null, personIndex: 0);
                float x = place[0].GetSingle(), y = place[1].GetSingle(), size = place[2].GetSingle();
                // Scales first, then moves: with size 0.5 and x 100, a joint at x 40 lands at 120.
                AddFigure(sprites, $"{i + 1}/", partsWithOnePerson, person,
                    SKMatrix.CreateScaleTranslation(size, size, x, y));
            }
        return new(sprites, Scale);
    }

    /// <param name="prefix">Stands before the names of all sheets of the figure.</param>
    /// <param name="place">Where the figure stands in the picture.</param>
    void AddFigure(List<AtlasSprite> sprites, string prefix, PeopleParts peopleParts, Figure figure, SKMatrix place)
    {
        foreach (var (name, pieces) in s_sheets)
            AddSheet(sprites, prefix, name, singleColour =>
                CreatePerson(peopleParts.WithPieces(pieces), singleColour, name));
        var neck = place.MapPoint(figure.Neck);
        AddFace(sprites, prefix, peopleParts, neck);
        AddJoint(sprites, prefix + "at.neck", neck);
        if (figure.FindShoulder("left") is { } farShoulder)
            AddJoint(sprites, prefix + "at.far", place.MapPoint(farShoulder));
        if (figure.FindShoulder("right") is { } nearShoulder)
            AddJoint(sprites, prefix + "at.near", place.MapPoint(nearShoulder));
    }

    /// <param name="sheet">The name of the sheet to draw. The sheet of one arm leaves the other arm out.</param>
    IPerson CreatePerson(PeopleParts peopleParts, string? singleColour, string sheet = "", string? face = null)
    {
        var cardWithOneArm = m_card;
        bool showsSingleArm = sheet is "far" or "near";
        if (showsSingleArm)
        {
            // The far arm is the left one, matching the shoulders in AddFigure, so the sheet "far"
            // has to hide the right.
            string sideOfHiddenArm = sheet == "far" ? "right" : "left";
            const string poseBehindBack = "back";
            const string? noHand = null;
            const int handDegrees = 0;
            var hiddenArm = JsonSerializer.SerializeToElement(new object?[] { poseBehindBack, noHand, handDegrees });
            // The card's "look_changes" tell how its person stands there.
            cardWithOneArm = cardWithOneArm.With("look_changes",
                Traits.Of(cardWithOneArm.Find("look_changes")).With(sideOfHiddenArm, hiddenArm).ToJson());
            // The same pose is also handed to the parts, beside the card's own "look_changes".
            peopleParts = peopleParts.WithArmOfChorus(sideOfHiddenArm, hiddenArm);
        }
        // m_card already contains the bloom's changes and no longer has a "bloom" entry. Otherwise
        // CardPicture would merge them again and could overwrite the hidden arm. isInBloom is
        // still needed for the colours and the laughing face.
        return new CardPicture(peopleParts, cardWithOneArm, isInBloom).CreateFigure(singleColour, face);
    }

    static void AddSheet(List<AtlasSprite> sprites, string prefix, string name, Func<string?, IPerson> createPerson)
    {
        const string? ownColours = null;
        using var picture = DrawPicture(new(0, 0, PixelSize.Width, PixelSize.Height),
            SvgText.WrapInStrokeGroup(createPerson(ownColours).DrawLarge()));
        // A sheet without a visible pixel gets no rim either.
        if (!AddSprite(sprites, prefix + name, picture, offset: default)) return;
        // The same sheet in a single colour serves as a stamp for the rim.
        using var silhouette = DrawPicture(new(0, 0, PixelSize.Width, PixelSize.Height),
            SvgText.WrapInStrokeGroup(createPerson(CutOut.CreamColour).DrawLarge()));
        using var rim = Drawing.CreateBitmap(PixelSize.Width, PixelSize.Height);
        using (var canvas = new SKCanvas(rim))
        {
            using var image = SKImage.FromBitmap(silhouette);
            const float width = CutOut.RimWidth;
            const int directionCount = 16;
            for (int i = 0; i < directionCount; i++)
            {
                // Steps of 22.5 degrees around the circle; i = 4 shifts the stamp straight down.
                // Offsets are rounded to whole pixels, so the stamp isn't resampled.
                var (sin, cos) = MathF.SinCos(i * MathF.PI / (directionCount / 2));
                float x = MathF.Round(cos * width * Scale), y = MathF.Round(sin * width * Scale);
                canvas.DrawImage(image, x, y, SKSamplingOptions.Default);
            }
        }
        AddSprite(sprites, $"{prefix}rim.{name}", rim, offset: default);
    }

    void AddFace(List<AtlasSprite> sprites, string prefix, PeopleParts peopleParts, SKPoint neck)
    {
        // Moves the face's room to this neck and into pixels. A neck at (0, 0) gives left 315 and
        // top 120, with a size of 600 x 615.
        int left = (int)((FaceArea.Left + neck.X - PictureArea.Left) * Scale),
            top = (int)((FaceArea.Top + neck.Y - PictureArea.Top) * Scale);
        var faceArea = SKRectI.Create(left, top, (int)(FaceArea.Width * Scale), (int)(FaceArea.Height * Scale));
        foreach (string eyes in s_openEyes)
        {
            // The braces are literal: this is a layer's name with its placeholder, not an
            // interpolated string.
            string svg = DrawFacePart("eyes.{eyes}", eyes);
            AddFacePart("eyes." + eyes, svg);
            foreach (var (direction, x, y) in s_lookDirections)
                AddFacePart($"eyes.{eyes}.{direction}",
                    IrisPattern().Replace(svg, eyeMatch => MoveIris(eyeMatch, x, y)));
        }
        foreach (string eyes in s_shutEyes) AddFacePart("eyes." + eyes, DrawFacePart("eyes.{eyes}", eyes));
        foreach (string brows in s_brows) AddFacePart("brows." + brows, DrawFacePart("brows.{brows}", brows: brows));
        foreach (string mouth in s_mouths) AddFacePart("mouth." + mouth, DrawFacePart("mouth.{mouth}", mouth: mouth));
        // The parts of a face that never change: nose, glasses, masks.
        AddFacePart("nose",
            SvgText.WrapInStrokeGroup(CreatePerson(
                peopleParts.WithPieces(["face"],
                    static name => name is not ("eyes.{eyes}" or "brows.{brows}" or "mouth.{mouth}")),
                singleColour: null).DrawLarge()));

        static string MoveIris(Match eyeMatch, int x, int y)
        {
            // The second eye of a face is mirrored, and a little narrower.
            const double mirroredWidth = .9;
            bool isMirrored = eyeMatch.Groups["eye"].Value == "b";
            // Mirroring flips the sign and the narrowing is divided out, so both eyes look the
            // same way: "left" is -7 for one eye and 7.8 for the mirrored one.
            double irisX = isMirrored ? -x / mirroredWidth : x;
            // The shift goes on a new group inside the clipped one. The clip stays put, and the
            // iris slides behind the edge of the eye.
            return eyeMatch.Groups["start"].Value + SvgText.Format($"<g transform=\"translate({irisX:0.0},{y})\">")
                + eyeMatch.Groups["iris"].Value + "</g></g>";
        }

        string DrawFacePart(string layer, string eyes = "", string brows = "", string mouth = "")
        {
            // Only the asked layer is kept, so the empty names of the other two parts are never
            // drawn. Passing "calm" as the face below overrides the card's own.
            var faceParts = peopleParts.WithPieces(["face"], name => name == layer)
                .WithFace("calm", eyes, brows, mouth);
            return SvgText.WrapInStrokeGroup(CreatePerson(faceParts, singleColour: null, face: "calm").DrawLarge());
        }

        void AddFacePart(string name, string svg)
        {
            using var picture = DrawPicture(faceArea, svg);
            // A part that draws nothing is left out of the atlas.
            AddSprite(sprites, prefix + name, picture, faceArea.Location);
        }
    }

    static SKBitmap DrawPicture(SKRectI area, string svg)
    {
        var bitmap = Drawing.CreateBitmap(area.Width, area.Height);
        using var canvas = new SKCanvas(bitmap);
        // A point passes through these steps from the last to the first: to the picture's corner,
        // to pixels, then to the area's corner. The origin becomes (400, 400), then (600, 600),
        // and in a face area at (315, 120) it ends at (285, 480). The caller disposes the bitmap.
        canvas.Translate(-area.Left, -area.Top);
        canvas.Scale(Scale);
        canvas.Translate(-PictureArea.Left, -PictureArea.Top);
        Drawing.Draw(canvas, svg);
        return bitmap;
    }

    /// <returns>False for an empty picture.</returns>
    static bool AddSprite(List<AtlasSprite> sprites, string name, SKBitmap picture, SKPointI offset)
    {
        var usedArea = FindUsedArea(picture);
        if (usedArea.IsEmpty) return false;
        var part = new SKBitmap();
        // The subset shares its pixels with the picture, which the caller disposes before the
        // sprite is drawn. Hence the copy, which the sprite's delegate keeps and which must not be
        // disposed here.
        picture.ExtractSubset(part, usedArea);
        var image = SKImage.FromBitmap(part);   // copies the pixels
        part.Dispose();
        // Cropping needs the area within the bitmap, padding the area within the whole picture, so
        // the offset is added only now.
        usedArea.Offset(offset);
        sprites.Add(new(name, usedArea.Width, usedArea.Height, GetPadding(usedArea), Slice: new int[4],
            canvas => canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default)));
        return true;
    }

    static void AddJoint(List<AtlasSprite> sprites, string name, SKPoint joint)
    {
        // The sprite is empty. Its middle is the joint.
        const int size = 2;
        int x = (int)((joint.X - PictureArea.Left) * Scale), y = (int)((joint.Y - PictureArea.Top) * Scale);
        var jointArea = SKRectI.Create(x - size / 2, y - size / 2, size, size);
        // Added directly, since AddSprite would drop an empty picture. A joint at the origin
        // covers pixels 599 to 601 both ways.
        sprites.Add(new(name, size, size, GetPadding(jointArea), Slice: new int[4], static _ => { }));
    }

    /// <summary>
    /// Order is left, top, right, bottom. Negative padding widens the sprite back to the whole
    /// picture: used pixels 300 to 500 across give -300 and -700, and 200 + 300 + 700 is 1200.
    /// </summary>
    static int[] GetPadding(SKRectI usedArea) =>
        [-usedArea.Left, -usedArea.Top, usedArea.Right - PixelSize.Width, usedArea.Bottom - PixelSize.Height];

    static SKRectI FindUsedArea(SKBitmap picture)
    {
        // Reads each pixel as one number, where 0 is fully transparent. This needs four bytes per
        // pixel and rows without gaps.
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        int width = picture.Width;
        int left = width, right = 0, top = -1, bottom = 0;
        for (int y = 0; y < picture.Height; y++)
        {
            var row = pixels.Slice(y * width, width);
            int firstX = row.IndexOfAnyExcept(0u);
            if (firstX < 0) continue;
            if (top < 0) top = y;
            left = Math.Min(left, firstX);
            // Right and bottom are exclusive: a row with pixels set from 3 to 7 gives left 3 and
            // right 8. If no row has any, top stays -1 and the area is empty.
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
            bottom = y + 1;
        }
        return top < 0 ? SKRectI.Empty : new(left, top, right, bottom);
    }

    /// <summary>
    /// Matches a clipped group that holds nothing but circles. The letter before "-c" tells the two
    /// eyes apart, and MoveIris relies on "b" being the mirrored one.
    /// </summary>
    [GeneratedRegex("""(?<start><g clip-path="url\(#[^)"]*(?<eye>[ab])-c\)">)(?<iris>(?:<circle[^>]*/>)+)</g>""")]
    private static partial Regex IrisPattern();
}
