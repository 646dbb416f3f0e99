using Quorel.Content.Tool;
using Quorel.Content.World;

namespace Quorel.Content.Sound;

public static class SoundChecks
{
    public static IEnumerable<Check> All(string content) =>
    [
        new("every cue has its effect", () => EffectSheets.FindUnknownEffects(content, new(content))),
        new("every instrument has its recordings", () => FindSilentInstruments(new(content))),
        InstrumentChecks.Keys(content),
        new("songs can be played", () => FindUnplayableSongs(content)),
        new("instruments stay within their range", () => FindNotesOutOfRange(content)),
        new("songs are as long as the jukebox says", () => FindWrongSongLengths(content)),
        new("what is heard of a song in shows lasts as long as they do", () => FindWrongExcerptLengths(content)),
    ];

    static IEnumerable<string> FindSilentInstruments(Orchestra orchestra) =>
        from note in orchestra.RecordedKeys
        where orchestra.Recordings.Value.Find(note.Bank, note.Program, note.Key, Recordings.UsualVelocity).Count == 0
        group note.Key by (note.Instrument, note.Bank, note.Program) into notes
        select $"instruments.json: {notes.Key.Instrument} is silent: band.sf2 lacks {notes.Key.Bank} "
            + $"{notes.Key.Program}. The README in sound/ tells how to fetch it";

    static IEnumerable<string> FindUnplayableSongs(string content)
    {
        var orchestra = new Orchestra(content);
        return [.. Directory.GetFiles(Path.Combine(content, "sound", "songs"), "*.txt")
            .Select(static file => Path.GetFileNameWithoutExtension(file))
            .Union(MusicSheets.Songs(content).Select(static song => song.Name)).SelectMany(orchestra.Faults)];
    }

    static IEnumerable<string> FindNotesOutOfRange(string content)
    {
        var orchestra = new Orchestra(content);
        foreach (var (_, name) in MusicSheets.Songs(content))
        {
            if (orchestra.Faults(name).Any()) continue;
            var score = orchestra.ReadScore(name);
            var playedNotes = new Performance(orchestra, score, SoundFile.MusicRate, score.Form).Notes;
            foreach (var (player, notes) in score.Players.Zip(playedNotes))
                if (orchestra.Instruments[player.Instrument].Range is [var lowest, var highest]
                    && notes.Find(note => note.Pitch < Chords.ParsePitch(lowest)
                        || note.Pitch > Chords.ParsePitch(highest)) is { } noteOutOfRange)
                    yield return $"{name}: {player.Name} plays {noteOutOfRange.Pitch:0} "
                        + $"at {noteOutOfRange.Start:0.0} s, but {player.Instrument} goes from {lowest} to {highest}";
        }
    }

    /// <summary>Finds excerpts that aren't exactly as long as a show, where everything falls on the beat.</summary>
    static IEnumerable<string> FindWrongExcerptLengths(string content)
    {
        const double showSeconds = 32;
        var orchestra = new Orchestra(content);
        foreach (var (_, song, form, _) in MusicSheets.ReadShowExcerpts(content))
        {
            if (orchestra.Faults(song).Any()) continue;
            var score = orchestra.ReadScore(song).Cut(form);
            var starts = new Performance(orchestra, score, SoundFile.MusicRate, score.Form).Starts;
            if (Math.Abs(starts[^1] - starts[0] - showSeconds) > 0.001)
                yield return $"{song}: {form} takes {starts[^1] - starts[0]:0.000} s, not {showSeconds}";
        }
    }

    static IEnumerable<string> FindWrongSongLengths(string content)
    {
        var orchestra = new Orchestra(content);
        var songs = MusicSheets.Songs(content).ToDictionary(song => song.Id, song => song.Name);
        foreach (var row in new WorldSource(content).Master.m_music!)
        {
            if (!songs.Remove(row.music_id, out var name))
            {
                yield return $"music.txt: song {row.music_id} is missing";
                continue;
            }
            if (orchestra.Faults(name).Any()) continue;
            var score = orchestra.ReadScore(name);
            double seconds = new Performance(orchestra, score, SoundFile.MusicRate, score.Form).Starts[^1];
            if (Math.Abs(seconds - row.music_seconds) > 1)
                yield return $"{name} takes {seconds:0.0} s, not {row.music_seconds}";
        }
        foreach (var (id, name) in songs) yield return $"m_music: song {id}, {name}, is missing";
    }
}
