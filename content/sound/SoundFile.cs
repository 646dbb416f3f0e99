using Quorel.Engine.Sound;
using Quorel.Platform.Sound;

namespace Quorel.Content.Sound;

/// <summary>Names and writes the files of cue sheets.</summary>
static class SoundFile
{
    public const int MusicSampleRate = Mixer.SampleRate, VoiceSampleRate = Mixer.SampleRate / 2;

    public static string GetBankPath(SysSound.CueSheetInfo sheet) => GetPath(sheet.cueSheetBankDownloadPath);
    public static string GetStreamPath(SysSound.CueSheetInfo sheet) => GetPath(sheet.cueSheetStreamDownloadPath);
    static string GetPath(string downloadPath) => "resource/" + downloadPath.ToLowerInvariant();

    public static void WriteBank(string path, IReadOnlyList<Cue> cues,
        IReadOnlyList<string> streams, IReadOnlyList<Wave> waves)
    {
        using var file = File.Create(path);
        CueSheet.Write(file, cues, streams, waves);
    }

    public static void WriteStream(string path, IReadOnlyList<Wave> waves)
    {
        using var file = File.Create(path);
        WaveFile.Write(file, waves);
    }

    /// <param name="leadInFrames">The number of frames at the start that only lead up to the sound and aren't
    /// kept.</param>
    public static Wave Pack(Stereo sound, int loopStart = 0, int loopEnd = 0, int leadInFrames = 0) =>
        Wave.Pack(MusicSampleRate, [sound.Left, sound.Right], loopStart, loopEnd, leadInFrames);

    /// <summary>Packs a sound that loops as a whole, so that its beginning follows its end without a click.</summary>
    public static Wave PackLoop(Stereo sound)
    {
        var lastBlock = sound.CopyPart(sound.Length - Wave.BlockFrames, sound.Length);
        return Wave.Pack(MusicSampleRate, [[.. lastBlock.Left, .. sound.Left], [.. lastBlock.Right, .. sound.Right]],
            loopStart: 0, sound.Length, Wave.BlockFrames);
    }

    /// <summary>
    /// The files that every sound depends on: what sounds are made from, and the code that makes them. Voices are in
    /// the settings of a job instead.
    /// </summary>
    public static string[] FindInputFiles(string contentFolder) =>
    [
        .. new[] { "instruments.json", "effects.json", "voices.json", "band.sf2" }
            .Select(name => Path.Combine(contentFolder, "sound", name)),
        .. Directory.GetFiles(Path.Combine(contentFolder, "sound"), "*.cs").Order(StringComparer.Ordinal),
        .. Directory.GetFiles(Path.Combine(contentFolder, "..", "engine", "sound"), "Wave*.cs")
            .Order(StringComparer.Ordinal),
    ];
}
