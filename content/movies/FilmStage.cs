using System.Globalization;
using System.Xml.Linq;
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using Quorel.Content.Sound;
using SkiaSharp;

namespace Quorel.Content.Movies;

/// <summary>
/// Draws the pictures of one shot, from sheets and people that are drawn only once. Units are those of a window.
/// </summary>
sealed class FilmStage : IDisposable
{
    public const int Width = 960, Height = 540;
    public const float Scale = Width / 1136f;
    const float Sheet = 1.15f, Neck = 372, Size = 0.84f, NeckOnSheet = 420;

    /// <summary>The width of a person's drawing: enough for a hand that is held out.</summary>
    const int SheetWidth = 760;

    /// <summary>Seconds in which a person comes in, and in which a hop goes up and down.</summary>
    const float Coming = 0.42f, Hop = 0.24f;

    /// <summary>The sheets from back to front, and how much of the view's movement each makes.</summary>
    static readonly (string Name, float Share)[] s_layers =
        [("sky", 0), ("far", 0.1f), ("middle", 0.25f), ("near", 0.5f), ("front", 1.3f)];
    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.None);
    static readonly SKColor[] s_paper = [SKColor.Parse("#FFC94D"), SKColor.Parse("#F2EAD8"), SKColor.Parse("#B52B3D"),
        SKColor.Parse("#6FB7B0"), SKColor.Parse("#F0987F")];

    readonly FilmShot m_shot;

    /// <summary>The second at which the game's name has come down: the start of the second bar.</summary>
    readonly float m_named;
    readonly float m_beat;
    readonly SKImage[] m_sheets;
    readonly (FilmPerson Person, SKImage[] Faces)[] m_people;
    readonly (FilmThing Thing, SKImage Picture)[] m_things;
    readonly SKImage? m_name;

    public FilmStage(string content, PartBox box, FilmShot shot, FilmMusic music)
    {
        (m_shot, m_beat, m_named) = (shot, music.BeatSeconds, music.BarSeconds);
        var file = XDocument.Load(Path.Combine(content, "art", "scenes", shot.Scene + ".svg"));
        // The board's own lines make room for those of the film.
        if (shot.Board != "")
            file.Descendants().FirstOrDefault(one => (string?)one.Attribute("id") == "letters")?.Remove();
        m_sheets = [.. s_layers.Select(layer => DrawSheet(file, layer.Name))];
        m_people = [.. shot.People.Select(person => (person,
            person.Faces.Select(face => DrawPerson(box, person.Name, face)).ToArray()))];
        m_things = [.. shot.Things.Select(thing => (thing, DrawThing(content, thing.Drawing)))];
        m_name = shot.Title != "" ? DrawName(content) : null;
    }

    static SKImage DrawSheet(XDocument file, string layer)
    {
        var only = new XDocument(file);
        foreach (var group in only.Root!.Elements()
            .Where(one => one.Name.LocalName == "g" && (string?)one.Attribute("id") != layer).ToList())
            group.Remove();
        // The sheets reach 60 units past both sides of the scene, and 150 above it.
        only.Root.SetAttributeValue("viewBox", "-60 -150 1720 870");
        only.Root.SetAttributeValue("width", 1720);
        only.Root.SetAttributeValue("height", 870);
        return Draw(1720, 870, canvas => Drawing.DrawDocument(canvas, only.ToString(SaveOptions.DisableFormatting)));
    }

    static SKImage DrawPerson(PartBox box, string name, string face)
    {
        int id = box.People.First(one => one.Value.Text("first") == name).Key;
        return Draw(SheetWidth, 900, canvas =>
        {
            canvas.Translate(SheetWidth / 2, NeckOnSheet);
            CutOut.Draw(canvas, only => IPerson.Of(box, id, face, null, only));
        });
    }

    /// <summary>Draws a thing's picture of 600 x 400 units, whose lower middle moves along the thing's way.</summary>
    static SKImage DrawThing(string content, string name) =>
        Draw(600, 400,
            canvas => Drawing.DrawDocument(canvas, File.ReadAllText(Path.Combine(content, "movies", name + ".svg"))));

    /// <summary>Draws the game's name as it stands on the title.</summary>
    static SKImage DrawName(string content)
    {
        var file = new SvgFile(Path.Combine(content, "art", "title.svg"));
        var name = file.Groups.First(group => (string?)group.Attribute("id") == "Logo");
        float[] frame = [.. ((string)name.Attribute("data-frame")!).Split(' ')
            .Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
        return Draw((int)frame[2], (int)frame[3],
            canvas => Drawing.DrawDocument(canvas, file.Document(name, frame[0], frame[1], frame[2], frame[3])));
    }

    static SKImage Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var bitmap = Drawing.Blank((int)(width * Scale * Sheet), (int)(height * Scale * Sheet));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(Scale * Sheet);
            draw(canvas);
        }
        return SKImage.FromBitmap(bitmap);
    }

    public void Draw(SKCanvas canvas, float seconds)
    {
        float way = Math.Min(1, seconds / m_shot.Seconds);
        // The view starts and stops softly.
        float soft = way * way * (3 - 2 * way);
        var (x, y, size) = (Between(0), Between(1), Between(2));
        canvas.Save();
        canvas.Scale(Scale);
        canvas.Translate(568, 320);
        canvas.Scale(size);
        canvas.Translate(-568, -320);
        for (int i = 0; i < m_sheets.Length; i++)
        {
            foreach (var (thing, picture) in m_things)
                if (thing.Behind == s_layers[i].Name) DrawThing(canvas, thing, picture, way, x * s_layers[i].Share);
            if (i == m_sheets.Length - 1) DrawPeople(canvas, seconds, x);
            Put(canvas, m_sheets[i], -60 - 232 - x * s_layers[i].Share, -150 - 40 - y * s_layers[i].Share, 1);
        }
        if (m_shot.Board != "") FilmWords.DrawBoard(canvas, m_shot.Board, seconds);
        canvas.Restore();
        if (m_shot.Paper) DrawPaper(canvas, seconds);
        if (m_name != null) DrawName(canvas, m_name, Math.Clamp(1 + (seconds - m_named) / 0.55f, 0, 1));
        FilmWords.Draw(canvas, m_shot, seconds, m_named);

        float Between(int part) => m_shot.First[part] + (m_shot.Last[part] - m_shot.First[part]) * soft;
    }

    void DrawPeople(SKCanvas canvas, float seconds, float view)
    {
        for (int i = 0; i < m_people.Length; i++)
        {
            var (person, faces) = m_people[i];
            // People come in one after another, a little too far and back. Then they bob to the music like paper held
            // by hand.
            float come = Math.Clamp((seconds - 0.04f - i * 0.1f) / Coming, 0, 1) - 1,
                away = -come * come * (2.4f * come + 1.4f);
            float part = m_shot.Seconds / faces.Length, since = seconds % part;
            int face = Math.Min(faces.Length - 1, (int)(seconds / part));
            float hop = face > 0 && since < Hop ? 22 * MathF.Sin(since / Hop * MathF.PI)
                : 5 * MathF.Abs(MathF.Sin((seconds / m_beat + i * 0.15f) * MathF.PI));
            canvas.Save();
            canvas.Translate(person.X - view - away * person.From * 700, Neck - hop);
            canvas.RotateDegrees(1.1f * MathF.Sin((int)(seconds / m_beat * 2) * 2.1f + i * 2) + away * person.From * 9);
            Put(canvas, faces[face], -SheetWidth / 2 * Size, -NeckOnSheet * Size, Size);
            canvas.Restore();
        }
    }

    /// <summary>Draws the game's name, which comes down a little too far and back.</summary>
    static void DrawName(SKCanvas canvas, SKImage name, float come)
    {
        float left = 1 - come, up = left * left * (2.2f * left - 1.2f);
        canvas.Save();
        canvas.Scale(Scale);
        Put(canvas, name, 568 - name.Width / (Scale * Sheet) / 2, -14 - up * 330, 1);
        canvas.Restore();
    }

    /// <summary>
    /// Draws a thing on its way. A thing that goes away from the viewer gets slower as it gets smaller.
    /// </summary>
    static void DrawThing(SKCanvas canvas, FilmThing thing, SKImage picture, float way, float view)
    {
        float first = thing.First[2], last = thing.Last[2], size = first * MathF.Pow(last / first, way);
        float at = Math.Abs(last - first) < 0.01f ? way : (size - first) / (last - first);
        float x = thing.First[0] + (thing.Last[0] - thing.First[0]) * at,
            y = thing.First[1] + (thing.Last[1] - thing.First[1]) * at;
        Put(canvas, picture, x - view - 300 * size, y + 2 * MathF.Sin(way * 14) - 400 * size, size);
    }

    static void DrawPaper(SKCanvas canvas, float seconds)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 70; i++)
        {
            float speed = 130 + 110 * (float)Signal.Chance(i, 1), x = 960 * (float)Signal.Chance(i, 2),
                y = -520 * (float)Signal.Chance(i, 3) + seconds * speed;
            if (y is < -12 or > Height + 12) continue;
            paint.Color = s_paper[i % s_paper.Length];
            canvas.Save();
            canvas.Translate(x + 18 * MathF.Sin(seconds * 2.2f + i), y);
            canvas.RotateDegrees(seconds * 150 + i * 47);
            canvas.Scale(1, MathF.Cos(seconds * 5 + i));
            canvas.DrawRect(-5, -3.5f, 10, 7, paint);
            canvas.Restore();
        }
    }

    static void Put(SKCanvas canvas, SKImage picture, float x, float y, float size)
    {
        float unit = size / (Scale * Sheet);
        canvas.DrawImage(picture, SKRect.Create(x, y, picture.Width * unit, picture.Height * unit), s_smooth);
    }

    public void Dispose()
    {
        foreach (var picture in m_sheets.Concat(m_people.SelectMany(one => one.Faces))
            .Concat(m_things.Select(one => one.Picture)))
            picture.Dispose();
        m_name?.Dispose();
    }
}
