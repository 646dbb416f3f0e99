/*
 * Draws an album picture from its SVG file, once in full size and once as a thumbnail, both as
 * JPEG. The title gives the file's name, and the groups of the file are drawn in their order, each
 * on a layer of its own. Data attributes on a group decide whether a place, a person or a thing is
 * drawn for it; without them its own shapes are used. Drawings and ShownPeople read the same
 * attributes, so a change in their form must be made for both the lists and the drawing.
 */
using System.Globalization;
using System.Text.Json;
using System.Xml.Linq;
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>
/// A moment of a story, kept in the album. Some groups of its drawing in `art/album` stand for places, people and
/// things that are drawn elsewhere, as art/README.md tells.
/// </summary>
public sealed record AlbumPicture : StoryPicture
{
    /// <summary>
    /// In units of the drawing. With the scales below, the picture has 1420 x 800 pixels and the
    /// thumbnail 624 x 352, as fractions are cut off.
    /// </summary>
    internal const int Width = 1136, Height = 640;
    internal const float Scale = 1.25f;
    const float ThumbnailScale = .55f;

    /// <summary>The upper left corner of what windows show of a place, on the place's sheets.</summary>
    const int PlaceX = 292, PlaceY = 220;

    readonly StoryWorld m_world;
    readonly string m_name;
    readonly SvgFile m_drawing;

    public AlbumPicture(StoryWorld world, string contentFolder, string title)
    {
        m_world = world;
        // Only letters and spaces survive, so titles that differ just in digits or punctuation
        // would share one drawing.
        m_name = NameOf(title);
        m_drawing = new(Path.Combine(contentFolder, "art", "album", m_name + ".svg"));
    }

    /// <summary>Returns the name of a title's drawing: "Forty Cones, No Bus" is forty-cones-no-bus.</summary>
    static string NameOf(string title) =>
        string.Concat(title.ToLowerInvariant().Where(static sign => char.IsLetter(sign) || sign == ' '))
            .Replace(' ', '-');

    protected override string[] CodeFiles => ["SceneJobs", "people/*"];
    protected override IEnumerable<string> Drawings =>
        m_drawing.AllGroups.Select(PlaceOf).OfType<PlacePicture>().SelectMany(static place => place.Scenes)
            .Prepend("album/" + m_name);
    /// <summary>
    /// The first word of "who" is the person's key in the world, and a key that is missing there
    /// throws. A second word, used for the chorus, plays no part here.
    /// </summary>
    protected override IEnumerable<int> ShownPeople =>
        m_drawing.AllGroups.Select(static one => GetData(one, "who")).OfType<string>()
            .Select(who => m_world.People[who.Split(' ')[0]].Id).Distinct();
    protected override IReadOnlyList<string> FilesBeside(string path) => [ThumbnailPath(path)];
    public override string ToString() => m_name;

    /// <summary>
    /// Replaces the folder and the file name alike. The path must contain "StoryIllust01", or the
    /// thumbnail would be written over the picture.
    /// </summary>
    static string ThumbnailPath(string path) => path.Replace("StoryIllust01", "StoryIllust02");
    static string? GetData(XElement group, string name) => group.Attribute("data-" + name)?.Value;

    /// <summary>
    /// Reads "place, season hour, weather, ...", where weathers may be absent. With fewer than two
    /// parts the result is null and the group isn't treated as a place; season and hour must both
    /// be there, with a space between.
    /// </summary>
    PlacePicture? PlaceOf(XElement group) =>
        GetData(group, "place")?.Split(", ") is [var place, var seasonAndHour, .. var weathers]
            ? new(m_world.Places[place], seasonAndHour.Split(' ')[0], seasonAndHour.Split(' ')[1], weathers)
            : null;

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path)
    {
        // The groups are drawn anew for each size, so the thumbnail isn't a shrunken copy of the
        // picture.
        foreach (var (target, scale) in new[] { (path, Scale), (ThumbnailPath(path), ThumbnailScale) })
        {
            using var bitmap = Drawing.CreateBitmap((int)(Width * scale), (int)(Height * scale));
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale(scale);
                foreach (var group in m_drawing.AllGroups) Draw(canvas, group, contentFolder, peopleParts);
            }
            Drawing.WriteJpeg(bitmap, target);
        }
    }

    void Draw(SKCanvas canvas, XElement group, string contentFolder, PeopleParts peopleParts)
    {
        using var lightPaint = new SKPaint();
        // Modulate multiplies the finished layer by this colour: white changes nothing, darker
        // colours dim and tint whatever the group holds.
        if (GetData(group, "light") is { } colour)
            lightPaint.ColorFilter = SKColorFilter.CreateBlendMode(SKColor.Parse(colour), SKBlendMode.Modulate);
        canvas.SaveLayer(lightPaint);
        // Takes exactly three numbers: x, y and size. Any other count leaves the group where it
        // is. The invariant culture keeps "1.5" the same on every machine.
        if (GetData(group, "at")?.Split(' ').Select(static part => float.Parse(part, CultureInfo.InvariantCulture))
            .ToList() is [var x, var y, var size])
        {
            canvas.Translate(x, y);
            canvas.Scale(size);
        }
        // The first attribute found wins: place, then who, then thing.
        if (PlaceOf(group) is { } place)
        {
            // Brings the point (292, 220) of the sheet to the group's origin.
            canvas.Translate(-PlaceX, -PlaceY);
            place.Draw(canvas, contentFolder, GetData(group, "layers")?.Split(' '));
        }
        else if (GetData(group, "who") is { } who) DrawPerson(canvas, peopleParts, group, who.Split(' '));
        else if (GetData(group, "thing") is { } thing)
        {
            // The rim is made from the thing in plain white and comes first, so that the coloured
            // thing lies over it.
            CutOut.DrawBorder(canvas, SvgText.WrapInStrokeGroup(GetThingSvg(peopleParts, thing, "#FFFFFF")),
                CutOut.RimWidth, CutOut.CreamColour);
            Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(GetThingSvg(peopleParts, thing)));
        }
        else Drawing.DrawDocument(canvas, m_drawing.CreateDocument(group, 0, 0, Width, Height));
        canvas.Restore();
    }

    /// <summary>Returns the drawing of a thing. What a person carries has that person's colours.</summary>
    static string GetThingSvg(PeopleParts peopleParts, string name, string? singleColour = null)
    {
        if (!name.StartsWith("item.", StringComparison.Ordinal))
            return CardPicture.GetPropSvg(peopleParts, name, singleColour);
        // Looks for the first person whose look has this item; if nobody has it, person 1 lends
        // the colours.
        int ownerId = peopleParts.People.Keys.FirstOrDefault(id => ItemOf(id) == name, defaultValue: 1);
        var ownerParts = (PartPainter)IPerson.Create(peopleParts, ownerId, singleColour: singleColour);
        // The glow comes first so that it lies behind the item.
        return ownerParts.DrawPart(name + ".glow") + ownerParts.DrawPart(name);

        string ItemOf(int id) => "item." + Traits.Of(peopleParts.People[id]["look"].GetProperty("item")).Text("kind");
    }

    void DrawPerson(SKCanvas canvas, PeopleParts peopleParts, XElement group, string[] who)
    {
        int id = m_world.People[who[0]].Id;
        string? face = GetData(group, "face");
        var pose = ReadJson("pose") is { } poseJson ? Traits.Of(poseJson) : null;
        // Passes the method and not a person, so that the figure can also be made in a single
        // colour.
        CutOut.Draw(canvas, CreatePerson, pose);
        // The place of the hand follows from the pose, so without a pose a held thing isn't drawn.
        if (pose == null || GetData(group, "held") is not { } heldThing) return;
        // The held thing is drawn at the hand of the far arm.
        const float shoulderX = 90, shoulderY = -184, armLength = 76, heldSize = .62f;
        // Goes to the shoulder, turns with the arm, goes down to the hand and turns back so that
        // the thing stays upright. At 0 degrees the hand is at (90, -108); at 90 degrees it is at
        // (14, -184).
        canvas.Translate(shoulderX, shoulderY);
        canvas.RotateDegrees(pose.Number("arm.far"));
        canvas.Translate(0, armLength);
        canvas.RotateDegrees(-pose.Number("arm.far"));
        canvas.Scale(heldSize);
        Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(GetThingSvg(peopleParts, heldThing)));

        JsonElement? ReadJson(string name) =>
            GetData(group, name) is { } text ? JsonSerializer.Deserialize<JsonElement>(text) : null;

        IPerson CreatePerson(string? singleColour)
        {
            // A number after the name means a member of the chorus, and "dress" is then not read.
            // A dressed person in turn ignores "look-changes", as the card decides the look.
            if (who.Length > 1) return Chorus.CreatePerson(peopleParts, id, face, singleColour, int.Parse(who[1]));
            if (GetData(group, "dress") is not { } title)
                return IPerson.Create(peopleParts, id, face, ReadJson("look-changes"), singleColour);
            var costume = m_world.Costumes[(id, title)];
            return new CardPicture(peopleParts, costume.Card, costume.IsBloomed).CreateFigure(singleColour, face);
        }
    }
}
