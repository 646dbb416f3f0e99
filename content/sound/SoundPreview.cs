/*
 * Renders one sound, reports its length, loudness and peak, and saves it as a 16-bit stereo WAV
 * file. Hear runs the steps in order: MakeSound chooses a renderer and returns the sound with its
 * sample rate, Unpack undoes an optional packing, and the result is measured and written. The rate
 * travels with the sound because speech has a rate constant of its own, and both the loudness
 * filters and the WAV header depend on it.
 */
using System.Diagnostics;
using System.Text;
using Quorel.Engine.Sound;

namespace Quorel.Content.Sound;

/// <summary>Writes one song, effect or spoken line to a file, to be heard without packing anything.</summary>
public static class SoundPreview
{
    /// <param name="kindOrPerformer">"song", "effect", the name of an instrument, or the first name of the person who
    /// speaks.</param>
    /// <param name="text">The name of the song or effect, the notes to play, or the text to say.</param>
    /// <param name="options">The names of a song's parts that are to play alone, and "packed" to hear what packing
    /// leaves of the sound.</param>
    public static int Hear(string contentFolder, string kindOrPerformer, string text, string path, string[] options)
    {
        var orchestra = new Orchestra(contentFolder);
        // Started once the orchestra exists, and read before packing and measuring, so the printed
        // time is that of MakeSound.
        var watch = Stopwatch.StartNew();
        var (sound, sampleRate) = MakeSound(orchestra, kindOrPerformer, text, options);
        double seconds = watch.Elapsed.TotalSeconds;
        // Packing comes before measuring, so the printed loudness and peak include what it
        // changes.
        if (options.Contains("packed")) sound = Unpack(SoundFile.Pack(sound));
        var (overallLoudness, peakLoudness) = new Studio(orchestra, sampleRate).MeasureLoudness(sound);
        WriteWav(path, sound, sampleRate);
        Console.WriteLine(
            $"{text}: {sound.Length / (double)sampleRate:0.0} s, {overallLoudness:0.0} LUFS, "
                + $"at its loudest {peakLoudness:0.0}, highest {sound.Channels.Max(Signal.FindPeak):0.00}, "
                + $"made in {seconds:0.0} s");
        return 0;
    }

    /// <summary>
    /// Instruments are looked up before people, so an instrument wins if a person has the same
    /// name.
    /// </summary>
    static (Stereo, int) MakeSound(Orchestra orchestra, string kindOrPerformer, string text, string[] parts)
    {
        var studio = new Studio(orchestra, SoundFile.MusicSampleRate);
        if (kindOrPerformer == "effect" && !orchestra.Effects.ContainsKey(text))
            throw new InvalidDataException(
                $"no effect \"{text}\"; there are {string.Join(", ", orchestra.Effects.Keys)}");
        if (kindOrPerformer == "effect") return (studio.RenderEffect(text).Sound, SoundFile.MusicSampleRate);
        if (orchestra.Instruments.ContainsKey(kindOrPerformer))
        {
            // Each word gets half a second, so eight words make four seconds.
            var notes = studio.RenderNotes(kindOrPerformer, text, text.Split(' ').Length * 0.5);
            return (new(notes, notes), SoundFile.MusicSampleRate);
        }
        if (kindOrPerformer != "song")
        {
            if (!orchestra.People.ContainsKey(kindOrPerformer))
                throw new InvalidDataException($"nobody and no instrument is called {kindOrPerformer}");
            var voice = new Studio(orchestra, SoundFile.VoiceSampleRate).RenderLine(kindOrPerformer, text);
            return (new(voice, voice), SoundFile.VoiceSampleRate);
        }
        var score = orchestra.ReadScore(text);
        // "packed" comes in the same array as the names, so musicians are removed only if at least
        // one of them is named. Otherwise "packed" alone would empty the score.
        if (score.Musicians.Exists(musician => parts.Contains(musician.Name)))
            score.Musicians.RemoveAll(musician => !parts.Contains(musician.Name));
        return (studio.RenderSong(score).Sound, SoundFile.MusicSampleRate);
    }

    static Stereo Unpack(Wave wave)
    {
        // Rounded up so that even the last block has full room: with blocks of 1000 frames, 2500
        // frames get 3000. CopyPart cuts off the rest.
        var sound = new Stereo((wave.Frames + Wave.BlockFrames - 1) / Wave.BlockFrames * Wave.BlockFrames);
        for (int start = 0; start < sound.Length; start += Wave.BlockFrames)
        {
            int block = start / Wave.BlockFrames;
            wave.Unpack(block, channel: 0, sound.Left.AsSpan(start));
            // For a single channel this index is 0 again, so both sides get the same sound.
            wave.Unpack(block, channel: wave.Channels - 1, sound.Right.AsSpan(start));
        }
        return sound.CopyPart(start: 0, wave.Frames);
    }

    static void WriteWav(string path, Stereo sound, int sampleRate)
    {
        using var file = new BinaryWriter(File.Create(path));
        const short uncompressedFormat = 1, channelCount = 2, bitsPerSample = 16, bytesPerFrame = 4;
        // The RIFF size leaves out its own first 8 bytes: 4 for "WAVE", 24 for the format chunk
        // and 8 for the data chunk's head make 36.
        const int headLength = 36, formatLength = 16;
        int bytes = sound.Length * bytesPerFrame;
        file.Write(Encoding.ASCII.GetBytes("RIFF"));
        file.Write(headLength + bytes);
        file.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        file.Write(formatLength);
        file.Write(uncompressedFormat);
        file.Write(channelCount);
        file.Write(sampleRate);
        file.Write(sampleRate * bytesPerFrame);
        file.Write(bytesPerFrame);
        file.Write(bitsPerSample);
        file.Write(Encoding.ASCII.GetBytes("data"));
        file.Write(bytes);
        for (int i = 0; i < sound.Length; i++)
        {
            // Without the clamp, a sample beyond 1 wouldn't fit into a short; 1.2 is written as
            // 32767.
            file.Write((short)(Math.Clamp(sound.Left[i], -1, 1) * 32767));
            file.Write((short)(Math.Clamp(sound.Right[i], -1, 1) * 32767));
        }
    }
}
