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

    /// <summary>The middle of a window of the usual size.</summary>
    public const float WindowCentreX = 568, WindowCentreY = 320;

    /// <summary>
    /// How much finer layers, people and things are drawn than a window shows them, since the view may come closer.
    /// </summary>
    const float ExtraSharpness = 1.15f;

    /// <summary>How far sheets reach past both sides of the scene, and above it.</summary>
    const int SheetSideMargin = 60, SheetTopMargin = 150;

    /// <summary>The size of a sheet with its margins.</summary>
    const int LayerWidth = 1720, LayerHeight = 870;

    /// <summary>Where people's necks are, from the window's upper edge.</summary>
    const float NeckY = 372;
    const float PersonScale = 0.84f;

    /// <summary>Where the neck is in a person's drawing, from its upper edge.</summary>
    const float PersonSheetNeckY = 420;

    /// <summary>The size of a person's drawing, which has room for a hand that is held out.</summary>
    const int PersonSheetWidth = 760, PersonSheetHeight = 900;

    /// <summary>The size of a thing's drawing, whose lower middle moves along the thing's path.</summary>
    const int ThingWidth = 600, ThingHeight = 400;

    /// <summary>Seconds in which a person comes in, and from how far outside.</summary>
    const float EnterDuration = 0.42f, EnterDistance = 700;

    /// <summary>Seconds in which a person hops up and down at a change of the face, and how high.</summary>
    const float HopDuration = 0.24f, HopHeight = 22;

    /// <summary>How high people bob to the music.</summary>
    const float BobHeight = 5;

    /// <summary>Seconds in which the game's name comes down, from how high, and where its upper edge then is.</summary>
    const float NameDropDuration = 0.55f, NameDropHeight = 330, NameY = -14;
    const int ConfettiCount = 70;

    /// <summary>The sheets from back to front, and how much of the view's movement each makes.</summary>
    static readonly (string Name, float ShareOfViewMovement)[] s_layers =
        [("sky", 0), ("far", 0.1f), ("middle", 0.25f), ("near", 0.5f), ("front", 1.3f)];
    static readonly SKSamplingOptions s_smoothSampling = new(SKFilterMode.Linear, SKMipmapMode.None);
    static readonly SKColor[] s_confettiColours = [SKColor.Parse("#FFC94D"), SKColor.Parse("#F2EAD8"),
        SKColor.Parse("#B52B3D"), SKColor.Parse("#6FB7B0"), SKColor.Parse("#F0987F")];

    readonly FilmShot m_shot;

    /// <summary>The second at which the game's name has come down: the start of the second bar.</summary>
    readonly float m_titleTime;
    readonly float m_beatDuration;
    readonly SKImage[] m_layerPictures;
    readonly (FilmPerson Person, SKImage[] Faces)[] m_people;
    readonly (FilmThing Thing, SKImage Picture)[] m_things;
    readonly SKImage? m_namePicture;

    public FilmStage(string contentFolder, PeopleParts peopleParts, FilmShot shot, FilmMusic music)
    {
        (m_shot, m_beatDuration, m_titleTime) = (shot, music.BeatSeconds, music.BarSeconds);
        var file = XDocument.Load(Path.Combine(contentFolder, "art", "scenes", shot.Scene + ".svg"));
        // The film writes its own text on the departure board, so the scene's usual text is removed.
        if (shot.BoardText != "")
            file.Descendants().FirstOrDefault(element => (string?)element.Attribute("id") == "letters")?.Remove();
        m_layerPictures = [.. s_layers.Select(layer => DrawLayer(file, layer.Name))];
        m_people = [.. shot.People.Select(person => (person,
            person.Faces.Select(face => DrawPerson(peopleParts, person.Name, face)).ToArray()))];
        m_things = [.. shot.Things.Select(thing => (thing, DrawThing(contentFolder, thing.Drawing)))];
        m_namePicture = shot.Title != "" ? DrawName(contentFolder) : null;
    }

    static SKImage DrawLayer(XDocument file, string layer)
    {
        var layerFile = new XDocument(file);
        foreach (var group in layerFile.Root!.Elements()
            .Where(element => element.Name.LocalName == "g" && (string?)element.Attribute("id") != layer).ToList())
            group.Remove();
        var (left, top) = (-SheetSideMargin, -SheetTopMargin);
        layerFile.Root.SetAttributeValue("viewBox", $"{left} {top} {LayerWidth} {LayerHeight}");
        layerFile.Root.SetAttributeValue("width", LayerWidth);
        layerFile.Root.SetAttributeValue("height", LayerHeight);
        return Draw(LayerWidth, LayerHeight,
            canvas => Drawing.DrawDocument(canvas, layerFile.ToString(SaveOptions.DisableFormatting)));
    }

    static SKImage DrawPerson(PeopleParts peopleParts, string name, string face)
    {
        int id = peopleParts.People.First(person => person.Value.Text("first") == name).Key;
        return Draw(PersonSheetWidth, PersonSheetHeight, canvas =>
        {
            canvas.Translate(PersonSheetWidth / 2, PersonSheetNeckY);
            CutOut.Draw(canvas, singleColour => IPerson.Create(peopleParts, id, face, lookChanges: null, singleColour));
        });
    }

    static SKImage DrawThing(string contentFolder, string name) =>
        Draw(ThingWidth, ThingHeight,
            canvas => Drawing.DrawDocument(canvas,
                File.ReadAllText(Path.Combine(contentFolder, "movies", name + ".svg"))));

    /// <summary>Draws the game's name as it stands on the title.</summary>
    static SKImage DrawName(string contentFolder)
    {
        var file = new SvgFile(Path.Combine(contentFolder, "art", "title.svg"));
        var name = file.Groups.First(group => (string?)group.Attribute("id") == "Logo");
        var (x, y, width, height) = SvgFile.ReadFrame(name);
        return Draw((int)width, (int)height,
            canvas => Drawing.DrawDocument(canvas, file.CreateDocument(name, x, y, width, height)));
    }

    static SKImage Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var bitmap = Drawing.CreateBitmap(
            (int)(width * Scale * ExtraSharpness), (int)(height * Scale * ExtraSharpness));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(Scale * ExtraSharpness);
            draw(canvas);
        }
        return SKImage.FromBitmap(bitmap);
    }

    public void Draw(SKCanvas canvas, float seconds)
    {
        float progress = Math.Min(1, seconds / m_shot.Seconds);
        // The view starts and stops softly.
        float easedProgress = progress * progress * (3 - 2 * progress);
        var (startView, endView) = (m_shot.FirstView, m_shot.LastView);
        float viewX = Interpolate(startView.X, endView.X);
        float viewY = Interpolate(startView.Y, endView.Y);
        float viewSize = Interpolate(startView.Size, endView.Size);
        canvas.Save();
        canvas.Scale(Scale);
        canvas.Translate(WindowCentreX, WindowCentreY);
        canvas.Scale(viewSize);
        canvas.Translate(-WindowCentreX, -WindowCentreY);
        for (int i = 0; i < m_layerPictures.Length; i++)
        {
            // Far layers follow the view only in part.
            var (layerName, shareOfViewMovement) = (s_layers[i].Name, s_layers[i].ShareOfViewMovement);
            foreach (var (thing, picture) in m_things)
                if (thing.CoveringLayer == layerName)
                    DrawThing(canvas, thing, picture, progress, viewX * shareOfViewMovement);
            if (i == m_layerPictures.Length - 1) DrawPeople(canvas, seconds, viewX);
            float sheetX = -SheetSideMargin - SvgFile.WindowX - viewX * shareOfViewMovement,
                sheetY = -SheetTopMargin - SvgFile.WindowY - viewY * shareOfViewMovement;
            DrawPicture(canvas, m_layerPictures[i], sheetX, sheetY, size: 1);
        }
        if (m_shot.BoardText != "") FilmWords.DrawBoard(canvas, m_shot.BoardText, seconds);
        canvas.Restore();
        if (m_shot.HasConfetti) DrawConfetti(canvas, seconds);
        if (m_namePicture != null)
            DrawName(canvas, m_namePicture, Math.Clamp(1 + (seconds - m_titleTime) / NameDropDuration, 0, 1));
        FilmWords.Draw(canvas, m_shot, seconds, m_titleTime);

        float Interpolate(float from, float to) => from + (to - from) * easedProgress;
    }

    void DrawPeople(SKCanvas canvas, float seconds, float viewX)
    {
        for (int i = 0; i < m_people.Length; i++)
        {
            var (person, faces) = m_people[i];
            // People come in one after another, a little too far and back. Then they bob to the music like paper held
            // by hand.
            const float firstEntryTime = 0.04f, entryInterval = 0.1f, entryTiltDegrees = 9;
            float secondsSinceEntry = seconds - firstEntryTime - i * entryInterval;
            float remainingEntry = 1 - Math.Clamp(secondsSinceEntry / EnterDuration, 0, 1);
            // Below 0 near the end, where people are a little too far.
            float remainingDistance = remainingEntry * remainingEntry * (2.4f * remainingEntry - 1.4f);
            float faceDuration = m_shot.Seconds / faces.Length, faceTime = seconds % faceDuration;
            int faceIndex = Math.Min(faces.Length - 1, (int)(seconds / faceDuration));
            bool isHopping = faceIndex > 0 && faceTime < HopDuration;
            float height = isHopping
                ? HopHeight * MathF.Sin(faceTime / HopDuration * MathF.PI)
                : BobHeight * MathF.Abs(MathF.Sin((seconds / m_beatDuration + i * 0.15f) * MathF.PI));
            int halfBeat = (int)(seconds / m_beatDuration * 2);
            float swayDegrees = 1.1f * MathF.Sin(halfBeat * 2.1f + i * 2);
            canvas.Save();
            canvas.Translate(person.X - viewX - remainingDistance * person.EntrySide * EnterDistance, NeckY - height);
            canvas.RotateDegrees(swayDegrees + remainingDistance * person.EntrySide * entryTiltDegrees);
            float sheetX = -PersonSheetWidth / 2 * PersonScale, sheetY = -PersonSheetNeckY * PersonScale;
            DrawPicture(canvas, faces[faceIndex], sheetX, sheetY, PersonScale);
            canvas.Restore();
        }
    }

    /// <summary>Draws the game's name, which comes down a little too far and back.</summary>
    static void DrawName(SKCanvas canvas, SKImage name, float progress)
    {
        float remainingEntry = 1 - progress;
        // Below 0 near the end, where the name is a little too low.
        float remainingDistance = remainingEntry * remainingEntry * (2.2f * remainingEntry - 1.2f);
        canvas.Save();
        canvas.Scale(Scale);
        float x = WindowCentreX - name.Width / (Scale * ExtraSharpness) / 2;
        DrawPicture(canvas, name, x, NameY - remainingDistance * NameDropHeight, size: 1);
        canvas.Restore();
    }

    /// <summary>
    /// Draws a thing on its way. A thing that goes away from the viewer gets slower as it gets smaller.
    /// </summary>
    static void DrawThing(SKCanvas canvas, FilmThing thing, SKImage picture, float progress, float viewX)
    {
        var (startPlace, endPlace) = (thing.FirstPlace, thing.LastPlace);
        float size = startPlace.Size * MathF.Pow(endPlace.Size / startPlace.Size, progress);
        bool keepsSize = Math.Abs(endPlace.Size - startPlace.Size) < 0.01f;
        float pathProgress = keepsSize
            ? progress
            : (size - startPlace.Size) / (endPlace.Size - startPlace.Size);
        float x = startPlace.X + (endPlace.X - startPlace.X) * pathProgress;
        float y = startPlace.Y + (endPlace.Y - startPlace.Y) * pathProgress;
        // The thing bobs up and down a little more than twice on its way.
        float bobHeight = 2 * MathF.Sin(progress * 14);
        DrawPicture(canvas, picture, x - viewX - ThingWidth / 2 * size, y + bobHeight - ThingHeight * size, size);
    }

    static void DrawConfetti(SKCanvas canvas, float seconds)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < ConfettiCount; i++)
        {
            float fallSpeed = 130 + 110 * (float)Signal.RandomFromSeeds(i, 1);
            float x = Width * (float)Signal.RandomFromSeeds(i, 2);
            float startY = -520 * (float)Signal.RandomFromSeeds(i, 3);
            float y = startY + seconds * fallSpeed;
            if (y is < -12 or > Height + 12) continue;
            paint.Color = s_confettiColours[i % s_confettiColours.Length];
            canvas.Save();
            float flutterX = 18 * MathF.Sin(seconds * 2.2f + i);
            canvas.Translate(x + flutterX, y);
            canvas.RotateDegrees(seconds * 150 + i * 47);
            canvas.Scale(1, MathF.Cos(seconds * 5 + i));
            const float paperWidth = 10, paperHeight = 7;
            canvas.DrawRect(-paperWidth / 2, -paperHeight / 2, paperWidth, paperHeight, paint);
            canvas.Restore();
        }
    }

    static void DrawPicture(SKCanvas canvas, SKImage picture, float x, float y, float size)
    {
        float pixelScale = size / (Scale * ExtraSharpness);
        var area = SKRect.Create(x, y, picture.Width * pixelScale, picture.Height * pixelScale);
        canvas.DrawImage(picture, area, s_smoothSampling);
    }

    public void Dispose()
    {
        foreach (var picture in m_layerPictures.Concat(m_people.SelectMany(person => person.Faces))
            .Concat(m_things.Select(thing => thing.Picture)))
            picture.Dispose();
        m_namePicture?.Dispose();
    }
}
