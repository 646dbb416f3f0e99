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

    static readonly string[] s_colourArguments = [Time, Delay, Color, Alpha, R, G, B, A];
    static readonly string[] s_commonArguments = [Time, Delay, X, Y, Z, Speed];
    static readonly string[] s_moveArguments = [.. s_commonArguments, Islocal, Path];
    static readonly string[] s_turnArguments = [.. s_commonArguments, Islocal];
    static readonly string[] s_punchArguments = [Time, Delay, X, Y, Z];
    static readonly string[] s_shakeArguments = [.. s_punchArguments, Islocal];

    /// <summary>
    /// The names of the arguments that each kind of movement takes, in the order of <see cref="StoryTweenType"/>.
    /// </summary>
    public static readonly IReadOnlyList<string[]> ArgTbl =
    [
        // The arguments of ColorFrom and ColorTo.
        s_colourArguments, s_colourArguments,
        // The arguments of MoveAdd, MoveBy, MoveFrom and MoveTo.
        s_commonArguments, s_commonArguments, s_moveArguments, s_moveArguments,
        // The arguments of PunchPosition, PunchRotation and PunchScale.
        s_punchArguments, s_punchArguments, s_punchArguments,
        // The arguments of RotateAdd, RotateBy, RotateFrom and RotateTo.
        s_commonArguments, s_commonArguments, s_turnArguments, s_turnArguments,
        // The arguments of ScaleAdd, ScaleBy, ScaleFrom and ScaleTo.
        s_commonArguments, s_commonArguments, s_commonArguments, s_commonArguments,
        // The arguments of ShakePosition, ShakeRotation and ShakeScale.
        s_shakeArguments, s_punchArguments, s_punchArguments,
        // Stop takes no arguments.
        [],
    ];

    readonly List<object> m_namesAndValues = [];

    /// <summary>The kind of movement. An unknown name becomes Stop, which starts nothing.</summary>
    public StoryTweenType Type { get; }

    public IReadOnlyList<object> HashObjects => m_namesAndValues;

    /// <summary>The names of the movement's arguments, each followed by its value.</summary>
    public IReadOnlyList<object> NamesAndValues => m_namesAndValues;

    public StoryTweenData(string typeName, string arguments, string ease)
    {
        Type = Enum.TryParse(typeName, out StoryTweenType type) && type < StoryTweenType.Max
            ? type : StoryTweenType.Stop;
        if (Type == StoryTweenType.Stop) return;
        string[] pieces = arguments.Split([' ', '='], StringSplitOptions.RemoveEmptyEntries);
        if (pieces.Length > 0 && pieces.Length % 2 == 0)
        {
            for (int i = 0; i < pieces.Length; i += 2)
            {
                if (!ArgTbl[(int)Type].Contains(pieces[i]) || ParseValue(pieces[i], pieces[i + 1]) is not { } value)
                    continue;
                Add(pieces[i], value);
                if (pieces[i] == Path) Add("movetopath", value: false);
            }
            Add(Islocal, value: true);
        }
        if (ease != "") Add("easeType", ease);
    }

    void Add(string argumentName, object value)
    {
        m_namesAndValues.Add(argumentName);
        m_namesAndValues.Add(value);
    }

    static object? ParseValue(string argumentName, string text) => argumentName switch
    {
        Color => null, // no script uses it
        Islocal => bool.TryParse(text, out bool isLocal) ? isLocal : null,
        Path => ParsePoints(text),
        _ => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : null,
    };

    /// <summary>Reads points written as "[0,0,0][50,20,0]"; null when one of them isn't valid.</summary>
    static Vector3[]? ParsePoints(string text)
    {
        var points = new List<Vector3>();
        foreach (string point in text.Split([']', '['], StringSplitOptions.RemoveEmptyEntries))
        {
            float[] numbers = [.. point.Split(',').Select(ParseNumber)];
            if (numbers.Length != 3 || numbers.Any(float.IsNaN)) return null;
            points.Add(new(numbers));
        }
        return points.Count > 0 ? [.. points] : null;

        static float ParseNumber(string text) =>
            float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
                ? number
                : float.NaN;
    }
}
