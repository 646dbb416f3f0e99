namespace Quorel.Features.Story;

public enum StoryTweenType
{
    ColorFrom, ColorTo, MoveAdd, MoveBy, MoveFrom, MoveTo, PunchPosition, PunchRotation, PunchScale, RotateAdd,
    RotateBy, RotateFrom, RotateTo, ScaleAdd, ScaleBy, ScaleFrom, ScaleTo, ShakePosition, ShakeRotation, ShakeScale,
    Stop, Max,
}

/// <summary>A movement as a script writes it: its kind, "x=100 time=0.4", and a curve.</summary>
public sealed class StoryTweenData
{
    public const string Time = "time", Delay = "delay", Speed = "speed", X = "x", Y = "y", Z = "z", Color = "color",
        R = "r", G = "g", B = "b", A = "a", Alpha = "alpha", Islocal = "islocal", Path = "path";

    static readonly string[] s_colour = [Time, Delay, Color, Alpha, R, G, B, A],
        s_plain = [Time, Delay, X, Y, Z, Speed], s_move = [.. s_plain, Islocal, Path], s_turn = [.. s_plain, Islocal],
        s_punch = [Time, Delay, X, Y, Z], s_shake = [.. s_punch, Islocal];

    /// <summary>The words that each kind of movement understands.</summary>
    public static readonly IReadOnlyList<string[]> ArgTbl =
    [
        s_colour, s_colour, s_plain, s_plain, s_move, s_move, s_punch, s_punch, s_punch, s_plain, s_plain, s_turn,
        s_turn, s_plain, s_plain, s_plain, s_plain, s_shake, s_punch, s_punch, [],
    ];

    readonly List<object> m_hashObjects = [];

    /// <summary>The kind of movement. An unknown name becomes Stop, which starts nothing.</summary>
    public StoryTweenType Type { get; }

    /// <summary>The words of the script, each followed by its value.</summary>
    public IReadOnlyList<object> HashObjects => m_hashObjects;

    public StoryTweenData(string kind, string arguments, string ease)
    {
        Type = Enum.TryParse(kind, out StoryTweenType type) && type < StoryTweenType.Max ? type : StoryTweenType.Stop;
        if (Type == StoryTweenType.Stop) return;
        string[] pieces = arguments.Split([' ', '='], StringSplitOptions.RemoveEmptyEntries);
        if (pieces.Length > 0 && pieces.Length % 2 == 0)
        {
            for (int i = 0; i < pieces.Length; i += 2)
            {
                if (!ArgTbl[(int)Type].Contains(pieces[i]) || ParseValue(pieces[i], pieces[i + 1]) is not { } value)
                    continue;
                Add(pieces[i], value);
                if (pieces[i] == Path) Add("movetopath", false);
            }
            Add(Islocal, true);
        }
        if (ease != "") Add("easeType", ease);
    }

    void Add(string word, object value)
    {
        m_hashObjects.Add(word);
        m_hashObjects.Add(value);
    }

    static object? ParseValue(string word, string text) => word switch
    {
        Color => null,
        Islocal => bool.TryParse(text, out bool local) ? local : null,
        Path => ParsePoints(text),
        _ => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : null,
    };

    /// <summary>Reads points written as "[0,0,0][50,20,0]"; null when one of them isn't valid.</summary>
    static Vector3[]? ParsePoints(string text)
    {
        var points = new List<Vector3>();
        foreach (string point in text.Split([']', '['], StringSplitOptions.RemoveEmptyEntries))
        {
            float[] numbers = [.. point.Split(',')
                .Select(static part => float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture,
                    out float number)
                    ? number
                    : float.NaN)];
            if (numbers.Length != 3 || numbers.Any(float.IsNaN)) return null;
            points.Add(new(numbers));
        }
        return points.Count > 0 ? [.. points] : null;
    }
}
