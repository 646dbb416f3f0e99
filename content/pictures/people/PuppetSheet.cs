using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Puts the pieces of a small figure on one picture. They lie in the same places for everybody, so a figure becomes
/// another person when its picture is exchanged. Each sprite's body is a square around the joint on which the piece
/// turns. Sprites called `rim.` are the paper's edge and lie behind all pieces. Joints, counted upwards from the feet:
/// legs ±19, 88; body, tails and worn 0, 88; arms ±35, 184; head, hair and face 0, 212; the item hangs 76 below the far
/// arm's joint. From back to front: hair.back, tails, leg, body, item, arm.far, arm.near, worn, head, face, hair.over.
/// </summary>
public static class PuppetSheet
{
    /// <summary>Pixels for each unit in which the figures are drawn.</summary>
    public const float Scale = .8f;

    /// <summary>The side of the square around a joint that is a sprite's body, in units.</summary>
    const int JointSize = 40;

    /// <summary>The width of the sheet, in pixels.</summary>
    const int Width = 1024;

    /// <summary>
    /// The margins around each piece's joint: left, top, right, bottom. Head and hair turn together and are one.
    /// </summary>
    static readonly (string Name, int[] Margins, string[] Pieces)[] Cells =
    [
        ("hair.back", [184, 280, 190, 254], ["hair.back"]),
        ("tails", [138, 168, 166, 64], ["tails", "tail"]),
        ("leg", [34, 30, 48, 104], ["leg.near"]),
        ("body", [144, 354, 152, 54], ["body"]),
        ("item", [122, 186, 122, 188], ["item"]),
        ("arm.far", [50, 26, 60, 148], ["arm.far"]),
        ("arm.near", [56, 26, 52, 148], ["arm.near"]),
        ("worn", [106, 166, 94, 36], ["worn"]),
        ("head", [206, 312, 206, 100], ["head", "hair"]),
        ("hair.over", [132, 28, 130, 200], ["hair.over"]),
    ];
    static readonly int[] FaceMargins = [94, 120, 86, 36];

    /// <summary>
    /// The sprites that every sheet has, without a person on them. Only their places and sizes are used.
    /// </summary>
    public static IEnumerable<AtlasSprite> Sprites(string contentFolder)
    {
        return Create(new(contentFolder), CreateNobody).Sprites;

        static Figure CreateNobody(string? singleColour, string? face) =>
            throw new InvalidOperationException("These sprites are not for drawing");
    }

    /// <summary>Makes a person anew, for a face or for the silhouette.</summary>
    /// <param name="singleColour">The colour of a silhouette; null for the person in colours.</param>
    public delegate Figure FigureMaker(string? singleColour, string? face);

    public static AtlasSheet Create(PeopleParts peopleParts, FigureMaker createPerson)
    {
        var paintedPieces = new Lazy<List<Piece>>(() => createPerson(singleColour: null, face: null).Pieces());
        var silhouettePieces = new Lazy<List<Piece>>(() => createPerson("#FFFFFF", face: null).Pieces());
        var sprites = new List<AtlasSprite>();
        foreach (var (name, margins, pieces) in Cells)
        {
            sprites.Add(CreateSprite(name, margins, canvas =>
                Drawing.Draw(canvas, JoinPieces(paintedPieces.Value, pieces))));
            sprites.Add(CreateSprite("rim." + name, margins,
                canvas => CutOut.DrawBorder(canvas, JoinPieces(silhouettePieces.Value, pieces),
                    CutOut.RimWidth, CutOut.CreamColour)));
        }
        for (int i = 0; i < peopleParts.Faces.Count; i++)
        {
            var face = peopleParts.Faces[i];
            sprites.Add(CreateSprite($"face.{i + 1:00}", FaceMargins, canvas =>
                Drawing.Draw(canvas, JoinPieces(createPerson(singleColour: null, face).Pieces("face"), ["face"]))));
        }
        return new(sprites, Scale, Width);
    }

    static string JoinPieces(List<Piece> pieces, string[] names) =>
        SvgText.WrapInStrokeGroup(string.Concat(pieces.Where(piece => names.Contains(piece.Name))
            .Select(piece => piece.Picture)));

    static AtlasSprite CreateSprite(string name, int[] marginLengths, Action<SKCanvas> draw)
    {
        int[] margins = [.. marginLengths.Select(length => (int)MathF.Ceiling(length * Scale))];
        int halfJointSize = (int)(JointSize * Scale / 2);
        int left = margins[0], top = margins[1], right = margins[2], bottom = margins[3];
        int[] padding = [.. margins.Select(length => length - halfJointSize)];
        return new(name, left + right, top + bottom, padding, Slice: new int[4], canvas =>
        {
            canvas.Translate(left, top);
            canvas.Scale(Scale);
            draw(canvas);
        });
    }
}
