namespace Quorel.Content.Staging;

// After a play all actors come before the curtain once more.
public sealed partial class StagedScene
{
    /// <summary>
    /// When the clock of a play starts and stops: at the opening curtain and at the one after the bows, or after as
    /// long as the play says. It counts whole seconds.
    /// </summary>
    public (double From, double To) PlayClock
    {
        get
        {
            double from = Cues.Find(static cue => cue is { Who: "curtain", Action: "opens" })?.Time ?? 0,
                to = Cues.FindLast(static cue => cue is { Who: "curtain", Action: "falls" })?.Time ?? Seconds;
            bool hasOwnLength = Headings.TryGetValue("clock", out string? playSeconds);
            return (from, from + (hasOwnLength ? ParseNumber(playSeconds!) : Math.Floor(to - from)));
        }
    }

    /// <summary>When the last part begins, in which the actors only stand there without a word.</summary>
    public double FinalPoseTime => Parts[^1].StartTime;

    /// <summary>The line in which the actors bow, from the left, by the numbers of their roles.</summary>
    static readonly int[] s_bowingOrder = [5, 3, 1, 2, 4, 6];

    /// <summary>The marks on which the first and the last of the bowing actors stand.</summary>
    const double FirstBowMark = 1.2, LastBowMark = 8.8;

    /// <summary>The number of marks between the actor who stays down too long and the next one.</summary>
    const double LongestBowGap = 2.2;

    /// <summary>
    /// Where all actors bow to one side, they stand this much farther to the other, so that the last one's head has
    /// room. The unit is the distance between two marks on the stage.
    /// </summary>
    const double RoomForBowedHead = 0.3;

    /// <summary>Returns the mark at which a role bows, so that the one who stays down too long hides no face.</summary>
    static double GetStageMarkForBow(int role, int longestBowRole)
    {
        int bowIndex = Array.IndexOf(s_bowingOrder, role),
            longestBowIndex = Array.IndexOf(s_bowingOrder, longestBowRole);
        bool isLongestBowOnLeft = longestBowIndex < s_bowingOrder.Length / 2;
        // The wide gap lies between the actor who stays down too long and the next one towards the middle. All others
        // are equally wide.
        int lastIndexBeforeGap = isLongestBowOnLeft ? longestBowIndex : longestBowIndex - 1;
        int usualGapCount = s_bowingOrder.Length - 2;
        double usualGap = (LastBowMark - FirstBowMark - LongestBowGap) / usualGapCount;
        double shiftAgainstBow = 0;
        if (RolesOpposite(longestBowRole).Any())
            shiftAgainstBow = isLongestBowOnLeft ? -RoomForBowedHead : RoomForBowedHead;
        double extraGap = bowIndex > lastIndexBeforeGap ? LongestBowGap - usualGap : 0;
        return FirstBowMark + bowIndex * usualGap + extraGap + shiftAgainstBow;
    }

    /// <summary>
    /// Returns the roles that turn round before they bow, because their heads would hide the actor who stays down too
    /// long: those of the other half of the line, or none if that actor stands in the middle.
    /// </summary>
    static IEnumerable<int> RolesOpposite(int longestBowRole)
    {
        int firstOfRightHalf = s_bowingOrder.Length / 2, longestBowIndex = Array.IndexOf(s_bowingOrder, longestBowRole);
        if (longestBowIndex < firstOfRightHalf - 1) return s_bowingOrder.Skip(firstOfRightHalf);
        return longestBowIndex > firstOfRightHalf ? s_bowingOrder.Take(firstOfRightHalf) : [];
    }

    /// <summary>
    /// Adds the bows of the play, or those of bows.part, where roles are numbers and times are seconds. In each play
    /// another role stays down too long: "late". The others are "all", and those who turn to bow the same way are
    /// "opposite".
    /// </summary>
    void TakeBows()
    {
        // The people in row A are seated at first, and sink out of sight when the play begins, unless they have lines.
        Cues.Add(new(0, "rowA", "sits"));
        bool rowALeaves = !Cues.Exists(static cue => cue is { Who: "rowA", Text: not "" });
        if (rowALeaves && Cues.Find(static cue => cue is { Who: "curtain", Action: "opens" }) is { } openingCue)
            Cues.Add(openingCue with { Who = "rowA", Action = "away", Text = "" });
        string folder = Path.Combine(m_vocabulary.Folder, "staging", "plays");
        string ownBowsFile = Path.Combine(folder, Name + "-bows.part");
        string bowsFile = File.Exists(ownBowsFile) ? ownBowsFile : Path.Combine(folder, "bows.part");
        int playNumber = int.Parse(Name[^1..]);
        string[] names = [.. Roles];
        int longestBowActorIndex = playNumber % names.Length, longestBowRole = longestBowActorIndex + 1;
        string opposite = string.Join(" & ", RolesOpposite(longestBowRole).Select(role => names[role - 1]));
        m_includedFile = Path.GetRelativePath(m_vocabulary.Folder, bowsFile);
        m_lineNumber = 0;
        m_beatSeconds = 1;
        Read(File.ReadLines(bowsFile).Select(line =>
        {
            if (opposite == "" && line.Contains("$opposite")) return "";
            line = line.Replace("$late", names[longestBowActorIndex])
                .Replace("$all", string.Join(" & ", names.Where((_, i) => i != longestBowActorIndex)))
                .Replace("$opposite", opposite);
            for (int i = 0; i < names.Length; i++)
            {
                string stageMark = FormattableString.Invariant($"{GetStageMarkForBow(i + 1, longestBowRole):0.0#}");
                line = line.Replace($"$at{i + 1}", stageMark).Replace($"${i + 1}", names[i]);
            }
            return line;
        }));
        if (rowALeaves && Cues.Find(cue => cue is { Who: "curtain", Action: "falls" } && cue.Time >= FinalPoseTime)
            is { } closingCue)
            Cues.Add(closingCue with { Who = "rowA", Action = "back" });
    }
}
