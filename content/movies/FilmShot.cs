using System.Globalization;

namespace Quorel.Content.Movies;

/// <summary>Somebody in a shot.</summary>
/// <param name="X">Of the neck, from the window's left.</param>
/// <param name="From">-1 comes from the left, 1 from the right.</param>
sealed record FilmPerson(string Name, string Face, float X, int From);

/// <param name="At">Seconds into the shot.</param>
sealed record FilmSound(string Effect, float At, float Level);

/// <summary>One shot of a film. Views are x, y and size, at its beginning and at its end.</summary>
sealed record FilmShot(float Seconds, string Scene)
{
    public float[] First { get; private set; } = [0, 0, 1];
    public float[] Last { get; private set; } = [0, 0, 1];
    public List<FilmPerson> People { get; } = [];
    public List<FilmSound> Sounds { get; } = [];
    public string Says { get; private set; } = "";
    public string Board { get; private set; } = "";
    public string Title { get; private set; } = "";

    public static (string Music, List<FilmShot> Shots) Read(IEnumerable<string> lines)
    {
        var (music, shots) = ("", new List<FilmShot>());
        foreach (var line in lines.Where(line => line != "" && line[0] != '#'))
        {
            var (word, rest) = (line[..line.IndexOf(' ')], line[(line.IndexOf(' ') + 1)..].Trim());
            var words = rest.Split(' ');
            switch (word)
            {
                case "music": music = rest; break;
                case "shot": shots.Add(new(Number(words[0]), words[1])); break;
                case "view": (shots[^1].First, shots[^1].Last) = (View(rest.Split(',')[0]), View(rest.Split(',')[1])); break;
                case "who": shots[^1].People.Add(new(words[0], words[1], Number(words[2]), words[3] == "left" ? -1 : 1)); break;
                case "sound": shots[^1].Sounds.Add(new(words[0], Number(words[1]), Number(words[2]))); break;
                case "says": shots[^1].Says = rest; break;
                case "board": shots[^1].Board = rest; break;
                case "title": shots[^1].Title = rest; break;
                default: throw new InvalidDataException($"\"{line}\": a film knows no {word}");
            }
        }
        return (music, shots);

        static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
        static float[] View(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number)];
    }
}
