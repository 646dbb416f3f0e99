namespace Quorel.Content.Staging;

// After a play everybody comes before the curtain once more.
public sealed partial class StagedScene
{
    /// <summary>
    /// The time that the player sees: from the opening curtain to the one after the bows, or as long as the play says.
    /// It counts whole seconds.
    /// </summary>
    public (double From, double To) Clock
    {
        get
        {
            double from = Cues.Find(static cue => cue is { Who: "curtain", What: "opens" })?.At ?? 0,
                to = Cues.FindLast(static cue => cue is { Who: "curtain", What: "falls" })?.At ?? Seconds;
            return (from,
                from + (Headings.TryGetValue("clock", out var told) ? Number(told) : Math.Floor(to - from)));
        }
    }

    /// <summary>It stands by itself for a while, without words and without the bar: the one for friends.</summary>
    public double LastPicture => Parts[^1].Begins;

    /// <summary>Who stands beside whom, by the numbers of their roles.</summary>
    static readonly int[] s_line = [5, 3, 1, 2, 4, 6];

    /// <summary>
    /// In marks: the first and the last, and from whoever stays down too long to whoever stands before them.
    /// </summary>
    const double FirstBow = 1.2, LastBow = 8.8, BowedOver = 2.2;

    /// <summary>In marks: room for the head of the last one, where all bow the same way.</summary>
    const double Leaning = 0.3;

    /// <summary>Nobody's face is behind the one who stays down.</summary>
    static double BowAt(int role, int late)
    {
        int at = Array.IndexOf(s_line, role), down = Array.IndexOf(s_line, late);
        int gap = down < s_line.Length / 2 ? down : down - 1;
        double usual = (LastBow - FirstBow - BowedOver) / (s_line.Length - 2);
        double aside = !Opposite(late).Any() ? 0 : down < s_line.Length / 2 ? -Leaning : Leaning;
        return FirstBow + at * usual + (at > gap ? BowedOver - usual : 0) + aside;
    }

    /// <summary>
    /// The other half, which would bow towards the lead and hide them; nobody where there is room in the middle.
    /// </summary>
    static IEnumerable<int> Opposite(int late)
    {
        int half = s_line.Length / 2, down = Array.IndexOf(s_line, late);
        return down < half - 1 ? s_line.Skip(half) : down > half ? s_line.Take(half) : [];
    }

    /// <summary>
    /// bows.part is written with the numbers of the roles, and in seconds. In each play somebody else stays down too
    /// long: "late" is that one, the others are "all", and those of the other half, who turn to bow the same way, are
    /// "opposite". A play may have bows of its own.
    /// </summary>
    void TakeBows()
    {
        // Row A has sat down before, and sinks out of sight when the play begins, unless it has something to say.
        Cues.Add(new(0, "rowA", "sits"));
        bool away = !Cues.Exists(static cue => cue is { Who: "rowA", Text: not "" });
        if (away && Cues.Find(static cue => cue is { Who: "curtain", What: "opens" }) is { } opens)
            Cues.Add(opens with { Who = "rowA", What = "away", Text = "" });
        string folder = Path.Combine(m_company.Folder, "staging", "plays"),
            bows = Path.Combine(folder, Name + "-bows.part");
        if (!File.Exists(bows)) bows = Path.Combine(folder, "bows.part");
        int late = Name[^1] - '0';
        string[] names = [.. Roles];
        string opposite = string.Join(" & ", Opposite(late % names.Length + 1).Select(role => names[role - 1]));
        (m_beat, m_read, m_line) = (1, Path.GetRelativePath(m_company.Folder, bows), 0);
        Read(File.ReadLines(bows).Select(line =>
        {
            if (opposite == "" && line.Contains("$opposite")) return "";
            line = line.Replace("$late", names[late % Roles.Length])
                .Replace("$all", string.Join(" & ", names.Where((_, i) => i != late % Roles.Length)))
                .Replace("$opposite", opposite);
            for (int i = 0; i < names.Length; i++)
                line = line.Replace($"$at{i + 1}",
                    FormattableString.Invariant($"{BowAt(i + 1, late % names.Length + 1):0.0#}"))
                        .Replace($"${i + 1}", names[i]);
            return line;
        }));
        if (away && Cues.Find(cue => cue is { Who: "curtain", What: "falls" } && cue.At >= LastPicture) is { } falls)
            Cues.Add(falls with { Who = "rowA", What = "back" });
    }
}
