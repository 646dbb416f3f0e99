/*
 * Turns music.txt and the table of show excerpts into jobs that write banks of cues and the
 * streams of waves they play. Listing the jobs only reads these lists; scores are read and songs
 * rendered when a job's write action runs. The order of sharedStreamSongs ties the jobs together:
 * Render returns one wave for each entry in that order, and cues in several banks find their wave
 * by its index there.
 */
using Quorel.Content.Tool;
using Quorel.Engine.Sound;
using Quorel.Platform.Sound;

namespace Quorel.Content.Sound;

/// <summary>Packs the songs and the background music that music.txt lists.</summary>
static class MusicSheets
{
    /// <summary>The first song that lies in the shared stream, together with the background music.</summary>
    const int FirstSharedSongId = 901;

    /// <summary>The path that stands for the stream beside the bank, which has the bank's own name.</summary>
    const string OwnStream = "";
    /// <summary>
    /// The first job of All writes this stream under the path that GetStreamPath gives, so both
    /// paths must lead to the same file.
    /// </summary>
    const string SharedStreamPath = "../sound003/sound003_001_001.stream";

    /// <summary>The number and the file name of each song in the jukebox.</summary>
    public static IEnumerable<(int Id, string Name)> Songs(string contentFolder) =>
        ReadMusicList(contentFolder).Where(line => line[0] == "song").Select(line => (int.Parse(line[1]), line[2]));

    /// <summary>
    /// Callers take words by position. Two spaces in a row make an empty word and shift those
    /// behind it.
    /// </summary>
    static List<string[]> ReadMusicList(string contentFolder) =>
        [.. File.ReadLines(Path.Combine(contentFolder, "sound", "music.txt"))
            .Where(line => line != "" && line[0] != '#')
            .Select(line => line.Split(' '))];

    public static IEnumerable<Job> All(string contentFolder, Lazy<Orchestra> orchestra)
    {
        var folder = Path.Combine(contentFolder, "sound");
        var lines = ReadMusicList(contentFolder);
        var songs = Songs(contentFolder).ToList();
        // "cue town a b" gives the name "town" and the entry "a b", which Render splits again.
        var cues = lines.Where(line => line[0] == "cue")
            .Select(line => (Name: line[1], JoinedSongNames: string.Join(' ', line.Skip(2)))).ToList();
        // The shared stream holds the songs that are numbered for it, then all other background music.
        string[] sharedStreamSongs = [.. songs.Where(song => song.Id >= FirstSharedSongId).Select(song => song.Name)
            .Union(cues.Select(cue => cue.JoinedSongNames))];
        string[] FindInputs(IEnumerable<string> songNames) =>
            [.. SoundFile.FindInputFiles(contentFolder),
                .. songNames.Select(name => Path.Combine(folder, "songs", name + ".txt"))];
        string[] allInputs = FindInputs(sharedStreamSongs.SelectMany(songNames => songNames.Split(' ')).Distinct());

        yield return new(SoundFile.GetStreamPath(SysSound.GetBasicBgm()), allInputs,
            string.Join('|', sharedStreamSongs),
            path => SoundFile.WriteStream(path, Render(orchestra.Value, sharedStreamSongs)));
        // If the numbered songs are a and b, and the cues play "b" and "a b", the entries are "a",
        // "b" and "a b", so the cues get 1 and 2.
        Cue[] sharedCues = [.. cues.Select(cue => new Cue(cue.Name, CueKind.Music, StreamNumber: 1,
            Array.IndexOf(sharedStreamSongs, cue.JoinedSongNames), Loops: true))];
        // No song files are inputs here, since a changed score alters the stream but not the cues.
        // The settings hold the entries because their order decides the indices.
        yield return new(SoundFile.GetBankPath(SysSound.GetBasicBgm()), FindInputs(songNames: []),
            string.Join('|', cues) + string.Join('|', sharedStreamSongs),
            path => SoundFile.WriteBank(path, sharedCues, streams: [OwnStream], waves: []));

        foreach (var (id, name) in songs)
        {
            bool hasOwnStream = id < FirstSharedSongId;
            if (hasOwnStream)
                yield return new(SoundFile.GetStreamPath(SysSound.GetMusic(id)), FindInputs([name]), Settings: "",
                    path => SoundFile.WriteStream(path, Render(orchestra.Value, [name])));
            // A song's own stream has a single wave. Other songs are surely found, as their names
            // went into the shared list above.
            int waveIndex = hasOwnStream ? 0 : Array.IndexOf(sharedStreamSongs, name);
            // The score is an input although the bank holds no sound: the preview's start is
            // worked out from it. The index is a setting because a new entry in music.txt can
            // shift it.
            yield return new(SoundFile.GetBankPath(SysSound.GetMusic(id)), FindInputs([name]), Settings: $"{waveIndex}",
                path => SoundFile.WriteBank(path, MakeJukeboxCues(orchestra.Value, id, name, waveIndex),
                    streams: [hasOwnStream ? OwnStream : SharedStreamPath], waves: []));
        }
        foreach (var job in PackShowExcerpts(contentFolder, orchestra)) yield return job;
        foreach (var sheet in lines.Where(line => line[0] is "also" or "once")
            .GroupBy(line =>
                SysSound.getCueSheetInfo(int.Parse(line[1]), int.Parse(line[2]), int.Parse(line[3]))))
        {
            // Jingles lie in the bank itself, not in a stream.
            const int noStream = 0, sharedStream = 1;
            var cueLines = sheet.Select(line => (IsJingle: line[0] == "once", Cue: line[4], Song: line[5])).ToList();
            string[] jingles = [.. cueLines.Where(entry => entry.IsJingle).Select(entry => entry.Song)];
            // Jingles are counted within this bank, other songs within the shared stream: after
            // "once" x and "also" s, a "once" y gets 1. The song of an "also" line must be an
            // entry of its own in the shared stream, since IndexOf gives -1 for any other.
            Cue[] sheetCues = [.. cueLines.Select(entry => entry.IsJingle
                ? new Cue(entry.Cue, CueKind.Music, StreamNumber: noStream, Array.IndexOf(jingles, entry.Song))
                : new Cue(entry.Cue, CueKind.Music, StreamNumber: sharedStream,
                    Array.IndexOf(sharedStreamSongs, entry.Song), Loops: true))];
            // Only jingles are inputs, as their sound is stored in the bank. Without them the
            // orchestra isn't even loaded for this job.
            yield return new(SoundFile.GetBankPath(sheet.Key), FindInputs(jingles),
                string.Join('|', sheetCues.AsEnumerable()),
                path => SoundFile.WriteBank(path, sheetCues, [SharedStreamPath],
                    jingles.Length > 0 ? Render(orchestra.Value, jingles) : []));
        }
    }

    /// <summary>The excerpts of songs that shows play: half a minute each, with a bar line every two seconds.</summary>
    public static IEnumerable<(int Id, string Song, string Form, string Cue)> ReadShowExcerpts(string contentFolder) =>
        new World.TableReader(Path.Combine(contentFolder, "staging", "digest")).ReadCells("songs")
            .Select(static row => (int.Parse(row["music_id"]), row["song"], row["form"], row["mCueName"]));

    static IEnumerable<Job> PackShowExcerpts(string contentFolder, Lazy<Orchestra> orchestra)
    {
        foreach (var (id, song, sectionsAndTempi, cue) in ReadShowExcerpts(contentFolder))
        {
            string[] inputs = [.. SoundFile.FindInputFiles(contentFolder),
                Path.Combine(contentFolder, "sound", "songs", song + ".txt")];
            const int typeOfSongs = 7, categoryOfExcerpts = 2;
            var sheet = SysSound.getCueSheetInfo(typeOfSongs, category: categoryOfExcerpts, id);
            // The sections and tempi shape the sound but come from the table, not from the score,
            // so they are settings.
            yield return new(SoundFile.GetStreamPath(sheet), inputs, sectionsAndTempi, path =>
            {
                var excerpt = orchestra.Value.ReadScore(song).KeepOnlySections(sectionsAndTempi);
                var (sound, _, _) = new Studio(orchestra.Value, SoundFile.MusicSampleRate).RenderSong(excerpt);
                SoundFile.WriteStream(path, [SoundFile.Pack(sound)]);
            });
            yield return new(SoundFile.GetBankPath(sheet), SoundFile.FindInputFiles(contentFolder), cue,
                path => SoundFile.WriteBank(path, [new(cue, CueKind.Music, StreamNumber: 1, SoundIndex: 0)],
                    streams: [OwnStream], waves: []));
        }
    }

    /// <summary>Makes two cues: the song, which fades out as its repeat begins, and its chorus as a preview.</summary>
    static Cue[] MakeJukeboxCues(Orchestra orchestra, int id, string name, int waveIndex)
    {
        var score = orchestra.ReadScore(name);
        // The section names are also the playing order, so a section has the same index in
        // SectionNames and SectionStarts.
        var playedScore = new PlayedScore(orchestra, score, SoundFile.MusicSampleRate, score.SectionNames);
        double refrainSeconds =
            playedScore.SectionStarts[Array.IndexOf(score.SectionNames, score.RefrainSection)];
        int refrainStart = (int)(refrainSeconds * SoundFile.MusicSampleRate);
        int previewEnd = refrainStart + 20 * SoundFile.MusicSampleRate;
        return
        [
            new($"jukebox{id}_1", CueKind.Music, StreamNumber: 1, waveIndex, Fade: 3),
            new($"jukebox{id}_2", CueKind.Music, StreamNumber: 1, waveIndex, refrainStart, previewEnd, Fade: 1),
        ];
    }

    /// <summary>Renders each entry, which is a song or several songs that are played in turn.</summary>
    static Wave[] Render(Orchestra orchestra, string[] cueLines)
    {
        // Each song is rendered once, however many entries name it: "a", "b" and "a b" need two
        // renderings. The unpacked sound is kept because JoinSongs must fade its end.
        var songs = cueLines.SelectMany(entry => entry.Split(' ')).Distinct().AsParallel()
            .ToDictionary(name => name, name =>
            {
                var (sound, loopStart, _) = new Studio(orchestra, SoundFile.MusicSampleRate)
                    .RenderSong(orchestra.ReadScore(name));
                return (Sound: sound, Packed: SoundFile.Pack(sound, loopStart, loopStart > 0 ? sound.Length : 0));
            });
        return [.. cueLines.Select(entry => entry.Split(' ') is [var name]
            ? songs[name].Packed
            : JoinSongs([.. entry.Split(' ').Select(name => songs[name])]))];
    }

    /// <summary>Joins songs into one wave. Each fades out as its repeat begins; only that end is packed anew.</summary>
    static Wave JoinSongs(List<(Stereo Sound, Wave Packed)> songs)
    {
        // The integer division makes the fade a whole number of blocks, at most three seconds, so
        // that packed data can be cut where it starts.
        const int blockLength = Wave.BlockFrames, blocksOfFade = 3 * SoundFile.MusicSampleRate / blockLength;
        const int fadeLength = blocksOfFade * blockLength;
        using var joinedData = new MemoryStream();
        foreach (var (sound, packed) in songs)
        {
            // Frames behind the last whole block are dropped: 10.7 blocks count as 10. A song
            // needs at least the fade and one block more, as the copied end starts that far back.
            int length = sound.Length / blockLength * blockLength;
            var fadingEnd = sound.CopyPart(length - fadeLength - blockLength, length);
            // The first block keeps its volume, as it's only the lead-in for packing. Behind it
            // the factor falls evenly from 1 and is 0.5 halfway.
            foreach (var channel in fadingEnd.Channels)
                for (int i = 0; i < fadeLength; i++) channel[blockLength + i] *= 1 - i / (float)fadeLength;
            joinedData.Write(packed.Data.Span[..Wave.DataLength(channels: 2, length - fadeLength)]);
            joinedData.Write(SoundFile.Pack(fadingEnd, leadInFrames: blockLength).Data.Span);
        }
        // Rounded as in the loop, song by song: 10.7 and 8.6 blocks make 18, not 19. The lead-in
        // blocks aren't counted.
        int frameCount = songs.Sum(song => song.Sound.Length / blockLength * blockLength);
        // The loop spans everything, so after the last song the first begins again, whatever loops
        // the songs have themselves.
        return new(SoundFile.MusicSampleRate, channels: 2, frameCount, loopStart: 0, frameCount, joinedData.ToArray());
    }
}
