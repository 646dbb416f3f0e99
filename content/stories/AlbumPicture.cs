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
    const int Width = 1136, Height = 640;
    const float Scale = 1.25f, ThumbnailScale = .55f;

    readonly StoryWorld m_world;
    readonly string m_name;
    readonly SvgFile m_drawing;

    public AlbumPicture(StoryWorld world, string content, string title)
    {
        (m_world, m_name) = (world, NameOf(title));
        m_drawing = new(Path.Combine(content, "art", "album", m_name + ".svg"));
    }

    /// <summary>Returns the name of a title's drawing: "Forty Cones, No Bus" is forty-cones-no-bus.</summary>
    static string NameOf(string title) =>
        string.Concat(title.ToLowerInvariant().Where(static sign => char.IsLetter(sign) || sign == ' '))
            .Replace(' ', '-');

    protected override string[] Code => ["SceneJobs", "people/*"];
    protected override IEnumerable<string> Drawings =>
        m_drawing.AllGroups.Select(PlaceOf).OfType<PlacePicture>().SelectMany(static place => place.Scenes)
            .Prepend("album/" + m_name);
    protected override IEnumerable<int> ShownPeople =>
        m_drawing.AllGroups.Select(static one => GetData(one, "who")).OfType<string>()
            .Select(who => m_world.People[who.Split(' ')[0]].Id).Distinct();
    protected override IReadOnlyList<string> Beside(string path) => [ThumbnailPath(path)];
    public override string ToString() => m_name;

    static string ThumbnailPath(string path) => path.Replace("StoryIllust01", "StoryIllust02");
    static string? GetData(XElement group, string name) => group.Attribute("data-" + name)?.Value;

    PlacePicture? PlaceOf(XElement group) =>
        GetData(group, "place")?.Split(", ") is [var place, var when, .. var weathers]
            ? new(m_world.Places[place], when.Split(' ')[0], when.Split(' ')[1], weathers)
            : null;

    protected override void Draw(string content, PartBox box, string path)
    {
        foreach (var (target, scale) in new[] { (path, Scale), (ThumbnailPath(path), ThumbnailScale) })
        {
            using var bitmap = Drawing.Blank((int)(Width * scale), (int)(Height * scale));
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale(scale);
                foreach (var group in m_drawing.AllGroups) Draw(canvas, group, content, box);
            }
            Drawing.WriteJpeg(bitmap, target);
        }
    }

    void Draw(SKCanvas canvas, XElement group, string content, PartBox box)
    {
        using var light = new SKPaint();
        if (GetData(group, "light") is { } colour)
            light.ColorFilter = SKColorFilter.CreateBlendMode(SKColor.Parse(colour), SKBlendMode.Modulate);
        canvas.SaveLayer(light);
        if (GetData(group, "at")?.Split(' ').Select(static part => float.Parse(part, CultureInfo.InvariantCulture))
            .ToList() is [var x, var y, var size])
        {
            canvas.Translate(x, y);
            canvas.Scale(size);
        }
        if (PlaceOf(group) is { } place)
        {
            canvas.Translate(-292, -220);
            place.Draw(canvas, content, GetData(group, "layers")?.Split(' '));
        }
        else if (GetData(group, "who") is { } who) DrawPerson(canvas, box, group, who.Split(' '));
        else if (GetData(group, "thing") is { } thing)
        {
            CutOut.DrawBorder(canvas, SvgText.WrapInStrokeGroup(Thing(box, thing, "#FFFFFF")), CutOut.RimWidth,
                CutOut.CreamColour);
            Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(Thing(box, thing)));
        }
        else Drawing.DrawDocument(canvas, m_drawing.CreateDocument(group, 0, 0, Width, Height));
        canvas.Restore();
    }

    /// <summary>Returns the drawing of a thing. What a person carries has that person's colours.</summary>
    static string Thing(PartBox box, string name, string? onlyColour = null)
    {
        if (!name.StartsWith("item.", StringComparison.Ordinal)) return CardPicture.GetPropSvg(box, name, onlyColour);
        int owner = box.People.Keys.FirstOrDefault(id => "item."
            + Traits.Of(box.People[id]["look"].GetProperty("item")).Text("kind") == name, 1);
        var colours = (Paper)IPerson.Create(box, owner, singleColour: onlyColour);
        return colours.DrawPart(name + ".glow") + colours.DrawPart(name);
    }

    void DrawPerson(SKCanvas canvas, PartBox box, XElement group, string[] who)
    {
        int id = m_world.People[who[0]].Id;
        string? face = GetData(group, "face");
        JsonElement? Json(string name) =>
            GetData(group, name) is { } text ? JsonSerializer.Deserialize<JsonElement>(text) : null;
        var position = Json("pose") is { } pose ? Traits.Of(pose) : null;
        CutOut.Draw(canvas,
            only => who.Length > 1
                ? Chorus.CreatePerson(box, id, face, only, int.Parse(who[1]))
                : GetData(group, "dress") is { } dress ? Dressed(m_world.Dresses[(id, dress)], only)
                : IPerson.Create(box, id, face, Json("change"), only), position);
        if (position == null || GetData(group, "held") is not { } held) return;
        // The held thing is drawn at the hand of the far arm.
        canvas.Translate(90, -184);
        canvas.RotateDegrees(position.Number("arm.far"));
        canvas.Translate(0, 76);
        canvas.RotateDegrees(-position.Number("arm.far"));
        canvas.Scale(.62f);
        Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(Thing(box, held)));

        IPerson Dressed(StoryWorld.Dress card, string? onlyColour) =>
            new CardPicture(box, card.Card, card.IsBloomed).CreateFigure(onlyColour, face);
    }
}
