namespace Quorel.Content.Staging;

// After a play all actors come before the curtain once more.
public sealed partial class StagedScene
{
    /// <summary>
    /// When the clock of a play starts and stops: at the opening curtain and at the one after the bows, or after as
    /// long as the play says. It counts whole seconds.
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

    /// <summary>When the last part begins. Its picture stays for a while, without words and without the bar.</summary>
    public double LastPicture => Parts[^1].Begins;

    /// <summary>The line in which the actors bow, from the left, by the numbers of their roles.</summary>
    static readonly int[] s_line = [5, 3, 1, 2, 4, 6];

    /// <summary>In marks: both ends of the line, and the gap beside the actor who stays down too long.</summary>
    const double FirstBow = 1.2, LastBow = 8.8, BowedOver = 2.2;

    /// <summary>In marks: how far the line moves aside for the last head, where all bow the same way.</summary>
    const double Leaning = 0.3;

    /// <summary>Returns the mark at which a role bows, so that the one who stays down too long hides no face.</summary>
    static double BowAt(int role, int late)
    {
        int at = Array.IndexOf(s_line, role), down = Array.IndexOf(s_line, late);
        int gap = down < s_line.Length / 2 ? down : down - 1;
        double usual = (LastBow - FirstBow - BowedOver) / (s_line.Length - 2);
        double aside = !Opposite(late).Any() ? 0 : down < s_line.Length / 2 ? -Leaning : Leaning;
        return FirstBow + at * usual + (at > gap ? BowedOver - usual : 0) + aside;
    }

    /// <summary>
    /// Returns the roles of the other half of the line, whose bow would hide the lead, so that they turn round; none if
    /// there is room in the middle.
    /// </summary>
    static IEnumerable<int> Opposite(int late)
    {
        int half = s_line.Length / 2, down = Array.IndexOf(s_line, late);
        return down < half - 1 ? s_line.Skip(half) : down > half ? s_line.Take(half) : [];
    }

    /// <summary>
    /// Adds the bows of the play, or those of bows.part, where roles are numbers and times are seconds. In each play
    /// another role stays down too long: "late". The others are "all", and those who turn to bow the same way are
    /// "opposite".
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
