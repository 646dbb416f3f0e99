namespace Quorel.Content.Sound;

/// <summary>Renders whole songs.</summary>
sealed partial class Studio
{
    /// <param name="LoopStart">Where the music goes back to from its end, in frames; 0 for a piece that ends.</param>
    /// <param name="RefrainStart">Where a preview of the song starts, in frames.</param>
    public sealed record Song(Stereo Sound, int LoopStart, int RefrainStart);

    /// <summary>The loudness of all songs in LUFS.</summary>
    const double SongLoudness = -20;

    /// <summary>The seconds after a song's last bar that are rendered, too: its repeat, or only its echo.</summary>
    const int SecondsAfterLastBar = 3;

    /// <summary>
    /// Renders a song and, if it loops, the first 3 s of its repeat. These have the echo of the song's end, so that the
    /// jump back to the loop's start can't be heard.
    /// </summary>
    public Song RenderSong(Score score)
    {
        var sectionNames = score.SectionNames;
        int loopIndex = score.LoopSection is { } loop ? Array.IndexOf(sectionNames, loop) : sectionNames.Length;
        var startOfRepeat = sectionNames.Skip(loopIndex).Take(1);
        var playedScore = new PlayedScore(orchestra, score, sampleRate, sectionNames.Concat(startOfRepeat));
        var sectionStarts = playedScore.SectionStarts;
        int length = ToSamples(sectionStarts[sectionNames.Length] + SecondsAfterLastBar);
        var (songSound, echoInput) = (new Stereo(length), new Stereo(length));
        for (int i = 0; i < score.Musicians.Count; i++)
        {
            var musician = score.Musicians[i];
            var notes = playedScore.Notes[i].Where(note => ToSamples(note.Start) < length).ToList();
            float echoGain = Signal.DecibelsToGain(orchestra.Instruments[musician.Instrument].EchoLevel);
            for (int voice = 0; voice < Math.Max(1, musician.Singers.Length); voice++)
            {
                var track = new float[length];
                foreach (var note in notes) AddNote(track, musician, note, voice);
                double placeInChoir = voice - musician.Singers.Length / 2.0 + 0.5; // 0 in the middle
                double pan = musician.Singers.Length == 0 ? musician.Pan : musician.Pan + 25 * placeInChoir;
                songSound.Add(offset: 0, track, pan);
                echoInput.Add(offset: 0, track, pan, echoGain);
            }
        }
        songSound.Add(RenderEcho(echoInput), gain: 1);
        SetLoudness(songSound, SongLoudness);
        if (score.LoopSection == null) songSound = TrimEcho(songSound);
        int loopStart = score.LoopSection == null ? 0 : ToSamples(sectionStarts[loopIndex] + SecondsAfterLastBar);
        int refrainStart = ToSamples(sectionStarts[Array.IndexOf(sectionNames, score.RefrainSection)]);
        return new(songSound, loopStart, refrainStart);
    }

    /// <summary>Cuts a piece off where its last echo can't be heard any more.</summary>
    Stereo TrimEcho(Stereo piece)
    {
        const float audibleLevel = 0.002f;
        int end = piece.Length;
        while (end > 0 && Math.Abs(piece.Left[end - 1]) < audibleLevel && Math.Abs(piece.Right[end - 1]) < audibleLevel)
            end--;
        int silenceLength = ToSamples(0.3), fadeLength = ToSamples(0.8);
        piece = piece.CopyPart(start: 0, Math.Min(end + silenceLength, piece.Length));
        foreach (var channel in new[] { piece.Left, piece.Right })
            for (int i = 0; i < fadeLength; i++) channel[^(i + 1)] *= i / (float)fadeLength;
        return piece;
    }

    void AddNote(float[] track, Musician musician, Note note, int voice)
    {
        double force = Math.Clamp(note.Force + note.SectionVolume / 60, 0.2, 1);
        float gain = Signal.DecibelsToGain(musician.Level + note.SectionVolume);
        if (musician.Singers.Length > 0) // the consonant comes before the beat
            Signal.Add(track, ToSamples(note.Start - FirstConsonantSeconds), Sing(musician.Singers[voice], note, voice),
                gain / MathF.Sqrt(musician.Singers.Length));
        else if (note.Drum != null)
            Signal.Add(track, ToSamples(note.Start),
                RenderDrum(musician.Instrument, note.Drum, force, note.Seed), gain);
        else
            Signal.Add(track, ToSamples(note.Start),
                RenderTone(musician.Instrument, note.Pitch, force, note.Duration, note.SlideFrom, note.Seed), gain);
    }
}
