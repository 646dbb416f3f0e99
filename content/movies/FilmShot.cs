using System.Globalization;

namespace Quorel.Content.Movies;

/// <summary>A person in a shot.</summary>
/// <param name="Faces">The person's faces, one after another for equal parts of the shot.</param>
/// <param name="X">The place of the person's neck, from the window's left edge.</param>
/// <param name="From">-1 for a person who comes in from the left, 1 from the right.</param>
sealed record FilmPerson(string Name, string[] Faces, float X, int From);

/// <summary>Where the view of a shot or a drawing in it is, and how large.</summary>
readonly record struct FilmPlace(float X, float Y, float Size);

/// <summary>
/// A drawing that moves through a shot from its first place to its last, behind a sheet of the shot's place.
/// </summary>
sealed record FilmThing(string Drawing, string Behind, FilmPlace First, FilmPlace Last);

/// <param name="At">Seconds into the shot.</param>
sealed record FilmSound(string Effect, float At, float Level);

/// <param name="At">Seconds into the shot.</param>
sealed record FilmLine(string Who, float At, string Text);

/// <summary>One shot of a film, whose view moves from its first place to its last.</summary>
sealed record FilmShot(float Seconds, string Scene)
{
    public FilmPlace First { get; private set; } = new(0, 0, 1);
    public FilmPlace Last { get; private set; } = new(0, 0, 1);
    public List<FilmPerson> People { get; } = [];
    public List<FilmThing> Things { get; } = [];
    public List<FilmSound> Sounds { get; } = [];
    public List<FilmLine> Lines { get; } = [];
    public string Says { get; private set; } = "";
    public string Sign { get; private set; } = "";
    public string Board { get; private set; } = "";
    public string Title { get; private set; } = "";
    public bool Paper { get; private set; }

    /// <summary>Reads a film. The length of a shot is written in bars of the film's music.</summary>
    public static (FilmMusic Music, List<FilmShot> Shots) Read(IEnumerable<string> lines)
    {
        var (music, shots) = (new FilmMusic("", 0, []), new List<FilmShot>());
        foreach (var line in lines.Where(line => line != "" && line[0] != '#'))
        {
            var (word, rest) = (line[..line.IndexOf(' ')], line[(line.IndexOf(' ') + 1)..].Trim());
            var words = rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            switch (word)
            {
                case "music": music = new(words[0], Number(words[1]), words[2..]); break;
                case "shot": shots.Add(new(Number(words[0]) * music.BarSeconds, words[1])); break;
                case "view": (shots[^1].First, shots[^1].Last) = ParseWay(rest); break;
                case "who":
                    shots[^1].People.Add(new(words[0], words[1].Split(','), Number(words[2]),
                        words[3] == "left" ? -1 : 1));
                    break;
                case "thing":
                    var (first, last) = ParseWay(string.Join(' ', words[2..]));
                    shots[^1].Things.Add(new(words[0], words[1], first, last));
                    break;
                case "sound": shots[^1].Sounds.Add(new(words[0], Number(words[1]), Number(words[2]))); break;
                case "voice": shots[^1].Lines.Add(new(words[0], Number(words[1]), string.Join(' ', words[2..]))); break;
                case "says": shots[^1].Says = rest; break;
                case "sign": shots[^1].Sign = rest; break;
                case "board": shots[^1].Board = rest; break;
                case "title": shots[^1].Title = rest; break;
                case "paper": shots[^1].Paper = true; break;
                default: throw new InvalidDataException($"\"{line}\": a film knows no {word}");
            }
        }
        return (music, shots);

        static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
        static (FilmPlace First, FilmPlace Last) ParseWay(string text) =>
            text.Split(',') is [var first, var last]
                ? (ParsePlace(first), ParsePlace(last))
                : throw new InvalidDataException($"\"{text}\" is no way");
        static FilmPlace ParsePlace(string text) =>
            text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var x, var y, var size]
                ? new(Number(x), Number(y), Number(size))
                : throw new InvalidDataException($"\"{text}\" is no place: it needs x, y and size");
    }
}
