using Quorel.Content.Tool;

namespace Quorel.Content.Sound;

/// <summary>All that is heard.</summary>
public static class SoundJobs
{
    public static IEnumerable<Job> All(string contentFolder)
    {
        var orchestra = new Lazy<Orchestra>(() => new(contentFolder));
        var settings = Path.Combine(contentFolder, "sound", "quorel.acf");
        return
        [
            new("package/quorel.acf", [settings], "", path => File.Copy(settings, path, true)),
            .. MusicSheets.All(contentFolder, orchestra), .. EffectSheets.All(contentFolder, orchestra), .. VoiceSheets.All(contentFolder, orchestra),
        ];
    }

    /// <summary>A cue sheet of spoken lines, for a story.</summary>
    /// <param name="output">The bank, such as "resource/sound/sound004/001/sound004_001_002.bank".</param>
    public static Job Voices(string contentFolder, string output, IReadOnlyList<SpokenCue> cues) =>
        VoiceSheets.Sheet(contentFolder, new(() => new(contentFolder)), output, cues);
}
