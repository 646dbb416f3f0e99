using Quorel.Content.Tool;

namespace Quorel.Content.Staging;

// In a play, actors who come on have the names of their roles at their feet.
public sealed partial class StagedScene
{
    const double NameSeconds = 1.3;

    /// <summary>
    /// The most seconds that actors need from a wing into an upright window. Their names wait as long.
    /// </summary>
    const double MaxEntranceSeconds = 1;

    /// <summary>Adds the names of the roles, one after the other, and at the start from the left.</summary>
    void AddNames()
    {
        string playNumber = Name[^1..];
        string[] names = CastOf(playNumber);
        double curtainOpenTime = Cues.Find(static cue => cue is { Who: "curtain", Action: "opens" })?.Time ?? 0;
        double nameEndTime = 0;
        var entrances = Cues.Where(cue => Roles.Contains(cue.Who) && cue.Action is "at" or "rides" or "goes")
            .DistinctBy(static cue => cue.Who).OrderBy(cue => Math.Max(curtainOpenTime, cue.Time))
            .ThenBy(static cue => cue.Destination?.X ?? 0).ToList();
        foreach (var cue in entrances)
        {
            string name = names[Array.IndexOf(Roles, cue.Who)];
            if (!name.Contains(cue.Who, StringComparison.OrdinalIgnoreCase))
                Faults.Add($"{m_file}: {cue.Who} should be \"{name}\"");
            var walkCue = cue.Destination is { IsInWings: true }
                ? Cues.Find(next => next.Who == cue.Who && next.Action == "goes" && next.Time >= cue.Time)
                : null;
            double entryTime = cue.Time;
            if (walkCue != null) entryTime = walkCue.Time + Math.Min(walkCue.Duration, MaxEntranceSeconds);
            const double afterCurtain = .8, afterEntrance = .4;
            double nameTime = Math.Max(nameEndTime,
                Math.Max(curtainOpenTime + afterCurtain, entryTime + afterEntrance));
            nameEndTime = nameTime + NameSeconds;
            Cues.Add(new(Math.Round(nameTime, 3), cue.Who, "name", name, NameSeconds)
            {
                PartIndex = Parts.FindLastIndex(part => part.StartTime <= nameTime)
            });
        }
    }

    /// <summary>The six roles of a play, as its cast list calls them.</summary>
    string[] CastOf(string play)
    {
        string world = Path.Combine(m_vocabulary.Folder, "world");
        var titles = TableFile.Read(Path.Combine(world, "texts", "D_CastTitle.tsv"))
            .ToDictionary(static row => row["number"], static row => row["text"].Split("\\n")[^1]);
        var plays = TableFile.Read(Path.Combine(world, "tables", "m_program_theater.tsv"));
        // A missing title stays empty here, because the checks of the tables report it.
        return [.. plays.First(row => row["theater_id"] == play)["cast_detail_ids"].Split(' ')
            .Select(pair => titles.GetValueOrDefault(pair.Split(':')[0], ""))];
    }
}
