using Quorel.Engine.Widgets;
using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// A place, the people who stand there, and the words over it. One motif gives posters, banners and panels in their own
/// shapes.
/// </summary>
/// <param name="Pictures">The pictures to make, as "family:name"; the families are those of
/// <see cref="MotifJobs"/>.</param>
public sealed record Motif(string[] Pictures, string Words, string Scene, (int Id, string? Face)[] People)
{
    /// <summary>The height of a large figure's head and shoulders, in the figure's own units.</summary>
    const float HeadHeight = 470;

    /// <summary>The distance from one figure to the next, in the figures' own units.</summary>
    const float PeopleDistance = 250;

    /// <summary>The room beside the first and the last figure together, in the figures' own units.</summary>
    const float SideRoom = 90;

    public static List<Motif> Read(string file) =>
    [
        .. File.ReadLines(file).Skip(1).Select(line => line.Split('\t'))
            .Select(row => new Motif(Pictures: row[0].Split(' '), Words: row[1], Scene: row[2],
                People: [.. row[3].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ReadPerson)])),
    ];

    /// <summary>Reads a person's number, and the face behind a colon; null for the usual face.</summary>
    static (int Id, string? Face) ReadPerson(string text) =>
        text.Split(':') is [var id, var face] ? (int.Parse(id), face) : (int.Parse(text), null);

    /// <param name="peopleArea">Where the people stand, in parts of the width.</param>
    /// <param name="wordsArea">Where the words lie, in parts of both lengths; empty for none.</param>
    /// <param name="shownHeight">How much of people is seen below their necks, in their own units.</param>
    public void Draw(SKCanvas canvas, PeopleParts peopleParts, string scenes, float width, float height,
        (float From, float To) peopleArea, SKRect wordsArea, float shownHeight)
    {
        DrawScene(canvas, Path.Combine(scenes, Scene + ".svg"), width, height);
        float peopleLeft = peopleArea.From * width, peopleWidth = (peopleArea.To - peopleArea.From) * width;
        float neededWidth = PeopleDistance * People.Length + SideRoom;
        float size = MathF.Min(height / HeadHeight, peopleWidth / neededWidth);
        // The person who is named first stands in front.
        for (int i = People.Length - 1; i >= 0; i--)
        {
            var (id, face) = People[i];
            canvas.Save();
            canvas.Translate(peopleLeft + peopleWidth / 2 + (i - (People.Length - 1) / 2f) * PeopleDistance * size,
                height - shownHeight * size);
            canvas.Scale(size);
            CutOut.Draw(canvas, singleColour => IPerson.Create(peopleParts, id, face, lookChanges: null, singleColour));
            canvas.Restore();
        }
        if (!wordsArea.IsEmpty && Words != "") Lettering.Draw(canvas, Words,
            new(wordsArea.Left * width, wordsArea.Top * height, wordsArea.Right * width, wordsArea.Bottom * height));
    }

    /// <summary>Draws the middle of the scene, in the shape of the picture.</summary>
    static void DrawScene(SKCanvas canvas, string file, float width, float height)
    {
        var scene = new SvgFile(file);
        float scale = MathF.Max(width / UiRoot.DesignWidth, height / UiRoot.DesignHeight);
        canvas.Save();
        // The middle of the scene's lower edge lies on the middle of the picture's.
        canvas.Translate(width / 2, height);
        canvas.Scale(scale);
        canvas.Translate(-UiRoot.DesignWidth / 2, -UiRoot.DesignHeight);
        foreach (var layer in scene.Groups)
            Drawing.DrawDocument(canvas, scene.CropToWindow(layer));
        canvas.Restore();
    }
}
