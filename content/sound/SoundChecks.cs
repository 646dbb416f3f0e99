/*
 * Compares the songs, effects and instruments of a content folder with each other and with the
 * world's table of music. All pairs the name of a check with a function that yields a message for
 * each fault. The functions here each build their own Orchestra, so they share no state and can
 * run in any order. Those that time or play a song through PlayedScore first skip it if
 * Orchestra.Faults finds something, which FindUnplayableSongs reports.
 */
using Quorel.Content.Tool;
using Quorel.Content.World;

namespace Quorel.Content.Sound;

public static class SoundChecks
{
    public static IEnumerable<Check> All(string contentFolder) =>
    [
        new("every cue has its effect",
            () => EffectSheets.FindUnknownEffects(contentFolder, new Orchestra(contentFolder))),
        new("every instrument has its recordings", () => FindSilentInstruments(new Orchestra(contentFolder))),
        InstrumentChecks.Keys(contentFolder),
        new("songs can be played", () => FindUnplayableSongs(contentFolder)),
        new("instruments stay within their range", () => FindNotesOutOfRange(contentFolder)),
        new("songs are as long as the jukebox says", () => FindWrongSongLengths(contentFolder)),
        new("what is heard of a song in shows lasts as long as they do", () => FindWrongExcerptLengths(contentFolder)),
    ];

    /// <summary>
    /// A note counts as silent when Find returns no recording for its key at the usual velocity.
    /// Grouping turns many silent keys of an instrument's program into one message, and a single
    /// key is enough for it.
    /// </summary>
    static IEnumerable<string> FindSilentInstruments(Orchestra orchestra) =>
        from note in orchestra.NotesWithRecording
        where orchestra.Recordings.Value.Find(note.Bank, note.Program, note.Key, Recordings.UsualVelocity).Count == 0
        group note.Key by (note.Instrument, note.Bank, note.Program) into notes
        select $"instruments.json: {notes.Key.Instrument} is silent: band.sf2 lacks {notes.Key.Bank} "
            + $"{notes.Key.Program}. The README in sound/ tells how to fetch it";

    /// <summary>
    /// Union drops duplicates, so a file that no music sheet names and a sheet's song without a
    /// file both reach Orchestra.Faults, once each.
    /// </summary>
    static IEnumerable<string> FindUnplayableSongs(string contentFolder)
    {
        var orchestra = new Orchestra(contentFolder);
        return [.. Directory.GetFiles(Path.Combine(contentFolder, "sound", "songs"), "*.txt")
            .Select(static file => Path.GetFileNameWithoutExtension(file))
            .Union(MusicSheets.Songs(contentFolder).Select(static song => song.Name)).SelectMany(orchestra.Faults)];
    }

    static IEnumerable<string> FindNotesOutOfRange(string contentFolder)
    {
        var orchestra = new Orchestra(contentFolder);
        foreach (var (_, name) in MusicSheets.Songs(contentFolder))
        {
            if (orchestra.Faults(name).Any()) continue;
            var score = orchestra.ReadScore(name);
            var playedNotes = new PlayedScore(orchestra, score, SoundFile.MusicSampleRate, score.SectionNames).Notes;
            // Zip pairs by position, so PlayedScore.Notes must keep the order of score.Musicians.
            // An instrument without a range of two pitches is passed over. Both limits may be
            // played, and Find stops at the first note outside them, so a musician gets one
            // message for a song.
            foreach (var (musician, notes) in score.Musicians.Zip(playedNotes))
                if (orchestra.Instruments[musician.Instrument].Range is [var lowest, var highest]
                    && notes.Find(note => note.Pitch < Chords.ParsePitch(lowest)
                        || note.Pitch > Chords.ParsePitch(highest)) is { } noteOutOfRange)
                    yield return $"{name}: {musician.Name} plays {noteOutOfRange.Pitch:0} "
                        + $"at {noteOutOfRange.Start:0.0} s, but {musician.Instrument} goes from {lowest} to {highest}";
        }
    }

    /// <summary>Finds excerpts that aren't exactly as long as a show, where everything falls on the beat.</summary>
    static IEnumerable<string> FindWrongExcerptLengths(string contentFolder)
    {
        const double showSeconds = 32;
        var orchestra = new Orchestra(contentFolder);
        foreach (var (_, song, sectionsAndTempi, _) in MusicSheets.ReadShowExcerpts(contentFolder))
        {
            if (orchestra.Faults(song).Any()) continue;
            // KeepOnlySections puts names such as Back:90 into the form, so SectionNames must be
            // read after it.
            var score = orchestra.ReadScore(song).KeepOnlySections(sectionsAndTempi);
            var sectionStarts = new PlayedScore(orchestra, score,
                SoundFile.MusicSampleRate, score.SectionNames).SectionStarts;
            // The last entry serves as the end, and subtracting the first leaves out any time
            // before the first section: 0.5 to 32.5 passes, 0.5 to 32.6 is reported as 32.100 s.
            if (Math.Abs(sectionStarts[^1] - sectionStarts[0] - showSeconds) > 0.001)
                yield return $"{song}: {sectionsAndTempi} takes "
                    + $"{sectionStarts[^1] - sectionStarts[0]:0.000} s, not {showSeconds}";
        }
    }

    static IEnumerable<string> FindWrongSongLengths(string contentFolder)
    {
        var orchestra = new Orchestra(contentFolder);
        var songs = MusicSheets.Songs(contentFolder).ToDictionary(song => song.Id, song => song.Name);
        foreach (var row in new WorldSource(contentFolder).Master.m_music!)
        {
            // Remove takes a song out when its row is found, even if its faults then skip it, so
            // the loop at the end sees only songs without a row.
            if (!songs.Remove(row.music_id, out var name))
            {
                yield return $"music.txt: song {row.music_id} is missing";
                continue;
            }
            if (orchestra.Faults(name).Any()) continue;
            var score = orchestra.ReadScore(name);
            double seconds = new PlayedScore(orchestra, score,
                SoundFile.MusicSampleRate, score.SectionNames).SectionStarts[^1];
            // For a row of 96 seconds, 96.8 passes and 97.2 is reported. Unlike with excerpts,
            // time before the first section counts too.
            if (Math.Abs(seconds - row.music_seconds) > 1)
                yield return $"{name} takes {seconds:0.0} s, not {row.music_seconds}";
        }
        foreach (var (id, name) in songs) yield return $"m_music: song {id}, {name}, is missing";
    }
}
