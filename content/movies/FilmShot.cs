using System.Globalization;

namespace Quorel.Content.Movies;

/// <summary>A person in a shot.</summary>
/// <param name="Faces">The person's faces, one after another for equal parts of the shot.</param>
/// <param name="X">The place of the person's neck, from the window's left edge.</param>
/// <param name="EntrySide">-1 for a person who comes in from the left, 1 from the right.</param>
sealed record FilmPerson(string Name, string[] Faces, float X, int EntrySide);

/// <summary>The place and size of a shot's view, or of a drawing in the shot.</summary>
readonly record struct FilmPlace(float X, float Y, float Size);

/// <summary>
/// A drawing that moves through a shot from its first place to its last, behind one of the scene's layers.
/// </summary>
sealed record FilmThing(string Drawing, string CoveringLayer, FilmPlace FirstPlace, FilmPlace LastPlace);

/// <summary>An effect that is heard in a shot.</summary>
/// <param name="StartTime">Seconds into the shot.</param>
/// <param name="Level">How much louder than usual the effect is, in decibels.</param>
sealed record FilmSound(string Effect, float StartTime, float Level);

/// <summary>A line that a person says in a shot.</summary>
/// <param name="StartTime">Seconds into the shot.</param>
sealed record FilmLine(string Speaker, float StartTime, string Text);

/// <summary>One shot of a film, whose view moves from its first place to its last.</summary>
sealed record FilmShot(float Seconds, string Scene)
{
    public FilmPlace FirstView { get; private set; } = new(X: 0, Y: 0, Size: 1);
    public FilmPlace LastView { get; private set; } = new(X: 0, Y: 0, Size: 1);
    public List<FilmPerson> People { get; } = [];
    public List<FilmThing> Things { get; } = [];
    public List<FilmSound> Sounds { get; } = [];
    public List<FilmLine> Lines { get; } = [];
    public string Caption { get; private set; } = "";

    /// <summary>A name on a ticket, which lies over the shot.</summary>
    public string SignText { get; private set; } = "";

    /// <summary>The first line of the departure board: a time, and what leaves.</summary>
    public string BoardText { get; private set; } = "";

    /// <summary>The line below the game's name; empty for a shot without that name.</summary>
    public string Title { get; private set; } = "";
    public bool HasConfetti { get; private set; }

    /// <summary>Reads a film. The length of a shot is written in bars of the film's music.</summary>
    public static (FilmMusic Music, List<FilmShot> Shots) Read(IEnumerable<string> lines)
    {
        var (music, shots) = (new FilmMusic(Song: "", Tempo: 0, Sections: []), new List<FilmShot>());
        foreach (var line in lines.Where(line => line != "" && line[0] != '#'))
        {
            var (keyword, argumentText) = (line[..line.IndexOf(' ')], line[(line.IndexOf(' ') + 1)..].Trim());
            var arguments = argumentText.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            switch (keyword)
            {
                case "music": music = new(arguments[0], ParseNumber(arguments[1]), arguments[2..]); break;
                case "shot": shots.Add(new(ParseNumber(arguments[0]) * music.BarSeconds, arguments[1])); break;
                case "view": (shots[^1].FirstView, shots[^1].LastView) = ParseMovement(argumentText); break;
                case "who":
                    shots[^1].People.Add(new(Name: arguments[0], Faces: arguments[1].Split(','),
                        X: ParseNumber(arguments[2]), EntrySide: arguments[3] == "left" ? -1 : 1));
                    break;
                case "thing":
                    var (firstPlace, lastPlace) = ParseMovement(string.Join(' ', arguments[2..]));
                    shots[^1].Things.Add(new(arguments[0], arguments[1], firstPlace, lastPlace));
                    break;
                case "sound":
                    shots[^1].Sounds.Add(new(arguments[0], ParseNumber(arguments[1]), ParseNumber(arguments[2])));
                    break;
                case "voice":
                    shots[^1].Lines.Add(new(arguments[0], ParseNumber(arguments[1]), string.Join(' ', arguments[2..])));
                    break;
                case "says": shots[^1].Caption = argumentText; break;
                case "sign": shots[^1].SignText = argumentText; break;
                case "board": shots[^1].BoardText = argumentText; break;
                case "title": shots[^1].Title = argumentText; break;
                case "paper": shots[^1].HasConfetti = true; break;
                default: throw new InvalidDataException($"\"{line}\": a film knows no {keyword}");
            }
        }
        return (music, shots);

        static float ParseNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);
        static (FilmPlace First, FilmPlace Last) ParseMovement(string text) =>
            text.Split(',') is [var firstPlace, var lastPlace]
                ? (ParsePlace(firstPlace), ParsePlace(lastPlace))
                : throw new InvalidDataException($"\"{text}\" is no way");
        static FilmPlace ParsePlace(string text) =>
            text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var x, var y, var size]
                ? new(ParseNumber(x), ParseNumber(y), ParseNumber(size))
                : throw new InvalidDataException($"\"{text}\" is no place: it needs x, y and size");
    }
}
