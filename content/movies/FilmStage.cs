using System.Xml.Linq;
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Movies;

/// <summary>The sheets and people of one shot, drawn once, and the pictures that are made of them. Units are those of a window.</summary>
sealed class FilmStage : IDisposable
{
    public const int Width = 960, Height = 540;
    const float Scale = Width / 1136f, Sheet = 1.15f, Blend = 0.3f, Neck = 372, Size = 0.84f, NeckOnSheet = 420;

    /// <summary>The sheets from back to front, and how much of the view's movement each makes.</summary>
    static readonly (string Name, float Share)[] s_layers = [("sky", 0), ("far", 0.1f), ("middle", 0.25f), ("near", 0.5f), ("front", 1.3f)];
    static readonly SKTypeface s_letters = SKTypeface.FromFile("/usr/share/fonts/opentype/mplus/Mplus1-ExtraBold.otf")
        ?? SKTypeface.FromFamilyName(null, SKFontStyle.Bold);
    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    readonly FilmShot m_shot;
    readonly SKImage[] m_sheets;
    readonly (FilmPerson Person, SKImage Picture)[] m_people;

    public FilmStage(string content, PartBox box, FilmShot shot)
    {
        m_shot = shot;
        var file = XDocument.Load(Path.Combine(content, "art", "scenes", shot.Scene + ".svg"));
        // The board's own lines make room for those of the film.
        if (shot.Board != "") file.Descendants().FirstOrDefault(one => (string?)one.Attribute("id") == "letters")?.Remove();
        m_sheets = [.. s_layers.Select(layer => DrawSheet(file, layer.Name))];
        m_people = [.. shot.People.Select(person => (person, DrawPerson(box, person)))];
    }

    static SKImage DrawSheet(XDocument file, string layer)
    {
        var only = new XDocument(file);
        foreach (var group in only.Root!.Elements().Where(one => one.Name.LocalName == "g" && (string?)one.Attribute("id") != layer).ToList()) group.Remove();
        // 60 units past both edges, 150 above
        only.Root.SetAttributeValue("viewBox", "-60 -150 1720 870");
        only.Root.SetAttributeValue("width", 1720);
        only.Root.SetAttributeValue("height", 870);
        return Draw(1720, 870, canvas => Drawing.DrawDocument(canvas, only.ToString(SaveOptions.DisableFormatting)));
    }

    static SKImage DrawPerson(PartBox box, FilmPerson person)
    {
        int id = box.People.First(one => one.Value.Text("first") == person.Name).Key;
        return Draw(560, 900, canvas =>
        {
            canvas.Translate(280, NeckOnSheet);
            CutOut.Draw(canvas, only => IPerson.Of(box, id, person.Face, null, only));
        });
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

    /// <param name="alpha">How much of it lies over the last shot.</param>
    public void Draw(SKCanvas canvas, float seconds)
    {
        float way = seconds / m_shot.Seconds, alpha = Math.Min(1, seconds / Blend);
        var (x, y, size) = (Between(0, way), Between(1, way), Between(2, way));
        using var veil = new SKPaint { Color = SKColors.White.WithAlpha((byte)(alpha * 255)) };
        canvas.SaveLayer(veil);
        canvas.Scale(Scale);
        canvas.Translate(568, 320);
        canvas.Scale(size);
        canvas.Translate(-568, -320);
        for (int i = 0; i < m_sheets.Length; i++)
        {
            if (i == m_sheets.Length - 1) DrawPeople(canvas, seconds, x);
            Put(canvas, m_sheets[i], -60 - 232 - x * s_layers[i].Share, -150 - 40 - y * s_layers[i].Share, 1);
        }
        if (m_shot.Board != "") DrawBoard(canvas, seconds);
        canvas.Restore();
        DrawWords(canvas, seconds, alpha);
    }

    float Between(int part, float way) => m_shot.First[part] + (m_shot.Last[part] - m_shot.First[part]) * way;

    void DrawPeople(SKCanvas canvas, float seconds, float view)
    {
        for (int i = 0; i < m_people.Length; i++)
        {
            var (person, picture) = m_people[i];
            // One after another, quickly at first; then they sway like paper that is held by hand.
            float come = Math.Clamp((seconds - 0.1f - i * 0.12f) / 0.35f, 0, 1), left = 1 - come;
            canvas.Save();
            canvas.Translate(person.X - view + left * left * left * person.From * 900, Neck);
            canvas.RotateDegrees(0.7f * MathF.Sin((int)(seconds * 4) * 2.1f + i * 2));
            Put(canvas, picture, -280 * Size, -NeckOnSheet * Size, Size);
            canvas.Restore();
        }
    }

    static void Put(SKCanvas canvas, SKImage picture, float x, float y, float size)
    {
        float unit = size / (Scale * Sheet);
        canvas.DrawImage(picture, SKRect.Create(x, y, picture.Width * unit, picture.Height * unit), s_smooth);
    }

    /// <summary>Letters on the flaps of the first line: the time, then what leaves.</summary>
    void DrawBoard(SKCanvas canvas, float seconds)
    {
        int shown = (int)((seconds - 0.4f) * 14), blank = m_shot.Board.IndexOf(' ');
        using var font = new SKFont(s_letters, 40);
        using var paint = new SKPaint { Color = SKColor.Parse("#FFE7A3"), IsAntialias = true };
        for (int i = 0; i < Math.Min(shown, m_shot.Board.Length); i++)
        {
            float x = i < blank ? 292 + i * 40 : 520 + (i - blank - 1) * 40;
            if (i != blank) canvas.DrawText(m_shot.Board[i..(i + 1)], x + 18.5f - 232, 184 + 41.5f - 40, SKTextAlign.Center, font, paint);
        }
    }

    void DrawWords(SKCanvas canvas, float seconds, float alpha)
    {
        canvas.Save();
        canvas.Scale(Scale);
        if (m_shot.Says != "")
        {
            using var font = new SKFont(s_letters, 27);
            float width = font.MeasureText(m_shot.Says) + 64;
            using var plate = new SKPaint { Color = SKColor.Parse("#272150").WithAlpha((byte)(alpha * 225)), IsAntialias = true };
            canvas.DrawRoundRect(568 - width / 2, 552, width, 52, 14, 14, plate);
            using var ink = new SKPaint { Color = SKColor.Parse("#FFF3DC").WithAlpha((byte)(alpha * 255)), IsAntialias = true };
            canvas.DrawText(m_shot.Says, 568, 588, SKTextAlign.Center, font, ink);
        }
        if (m_shot.Title.Split(" / ") is [var title, var second])
        {
            float come = Math.Clamp((seconds - 0.5f) / 0.6f, 0, 1);
            using var edge = new SKPaint { Color = SKColor.Parse("#272150").WithAlpha((byte)(come * 255)), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };
            using var paper = new SKPaint { Color = SKColor.Parse("#FFFBF2").WithAlpha((byte)(come * 255)), IsAntialias = true };
            using SKFont large = new(s_letters, 160), small = new(s_letters, 36);
            foreach (var (text, font, y, width) in new[] { (title, large, 240, 26), (second, small, 306, 12) })
            {
                edge.StrokeWidth = width;
                canvas.DrawText(text, 568, y, SKTextAlign.Center, font, edge);
                canvas.DrawText(text, 568, y, SKTextAlign.Center, font, paper);
            }
        }
        canvas.Restore();
    }

    public void Dispose()
    {
        foreach (var sheet in m_sheets) sheet.Dispose();
        foreach (var (_, picture) in m_people) picture.Dispose();
    }
}
