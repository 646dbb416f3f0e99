using Quorel.Content.Tool;
using Quorel.Content.World;

namespace Quorel.Content.Sound;

public static class SoundChecks
{
    public static IEnumerable<Check> All(string content) =>
    [
        new("every cue has its effect", () => EffectSheets.Unknown(content, new(content))),
        new("every instrument has its recordings", () => Silent(new(content))),
        InstrumentChecks.Keys(content),
        new("songs can be played", () => Unplayable(content)),
        new("instruments stay within their range", () => Strained(content)),
        new("songs are as long as the jukebox says", () => Lengths(content)),
        new("what is heard of a song in shows lasts as long as they do", () => Cuts(content)),
    ];

    static IEnumerable<string> Silent(Orchestra orchestra) =>
        from note in orchestra.Recorded
        where orchestra.Recordings.Value.Find(note.Bank, note.Program, note.Key, 76).Count == 0
        group note.Key by (note.Instrument, note.Bank, note.Program) into notes
        select $"instruments.json: {notes.Key.Instrument} is silent: band.sf2 lacks {notes.Key.Bank} "
            + $"{notes.Key.Program}. The README in sound/ tells how to fetch it";

    static IEnumerable<string> Unplayable(string content)
    {
        var orchestra = new Orchestra(content);
        return [.. Directory.GetFiles(Path.Combine(content, "sound", "songs"), "*.txt")
            .Select(static file => Path.GetFileNameWithoutExtension(file))
            .Union(MusicSheets.Songs(content).Select(static song => song.Name)).SelectMany(orchestra.Faults)];
    }

    static IEnumerable<string> Strained(string content)
    {
        var orchestra = new Orchestra(content);
        foreach (var (_, name) in MusicSheets.Songs(content))
        {
            if (orchestra.Faults(name).Any()) continue;
            var score = orchestra.Score(name);
            var played = new Performance(orchestra, score, SoundFile.MusicRate, score.Form).Notes;
            foreach (var (player, notes) in score.Players.Zip(played))
                if (orchestra.Instruments[player.Instrument].Range is [var lowest, var highest]
                    && notes.Find(note => note.Pitch < Chords.Pitch(lowest)
                        || note.Pitch > Chords.Pitch(highest)) is { } strained)
                    yield return $"{name}: {player.Name} plays {strained.Pitch:0} at {strained.At:0.0} s, but "
                        + $"{player.Instrument} goes from {lowest} to {highest}";
        }
    }

    /// <summary>Finds excerpts that aren't exactly as long as a show, where everything falls on the beat.</summary>
    static IEnumerable<string> Cuts(string content)
    {
        const double show = 32;
        var orchestra = new Orchestra(content);
        foreach (var (_, song, form, _) in MusicSheets.Cuts(content))
        {
            if (orchestra.Faults(song).Any()) continue;
            var score = orchestra.Score(song).Cut(form);
            var starts = new Performance(orchestra, score, SoundFile.MusicRate, score.Form).Starts;
            if (Math.Abs(starts[^1] - starts[0] - show) > 0.001)
                yield return $"{song}: {form} takes {starts[^1] - starts[0]:0.000} s, not {show}";
        }
    }

    static IEnumerable<string> Lengths(string content)
    {
        var orchestra = new Orchestra(content);
        var songs = MusicSheets.Songs(content).ToDictionary(song => song.Id, song => song.Name);
        foreach (var row in new WorldSource(content).Master.m_music!)
        {
            if (!songs.Remove(row.music_id,
                out var name)) { yield return $"music.txt: song {row.music_id} is missing"; continue; }
            if (orchestra.Faults(name).Any()) continue;
            var score = orchestra.Score(name);
            double seconds = new Performance(orchestra, score, SoundFile.MusicRate, score.Form).Starts[^1];
            if (Math.Abs(seconds - row.music_seconds) > 1)
                yield return $"{name} takes {seconds:0.0} s, not {row.music_seconds}";
        }
        foreach (var (id, name) in songs) yield return $"m_music: song {id}, {name}, is missing";
    }
}
