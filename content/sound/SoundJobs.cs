using Quorel.Content.Tool;

namespace Quorel.Content.Sound;

/// <summary>The jobs that pack music, effects and voices.</summary>
public static class SoundJobs
{
    public static IEnumerable<Job> All(string contentFolder)
    {
        var orchestra = new Lazy<Orchestra>(() => new(contentFolder));
        var settings = Path.Combine(contentFolder, "sound", "quorel.acf");
        return
        [
            new("package/quorel.acf", [settings], Settings: "", path => File.Copy(settings, path, overwrite: true)),
            .. MusicSheets.All(contentFolder, orchestra).Concat(EffectSheets.All(contentFolder, orchestra))
                .Concat(VoiceSheets.All(contentFolder, orchestra)).Select(job => WithVoiceSettings(job, orchestra)),
        ];
    }

    /// <summary>Returns the job that packs a cue sheet of a story's spoken lines.</summary>
    /// <param name="output">The path of the bank, such as "resource/sound/sound004/001/sound004_001_002.bank".</param>
    public static Job CreateVoiceJob(string contentFolder, string output, IReadOnlyList<SpokenCue> cues)
    {
        var orchestra = new Lazy<Orchestra>(() => new(contentFolder));
        return WithVoiceSettings(VoiceSheets.CreateSheetJob(contentFolder, orchestra, output, cues), orchestra);
    }

    /// <summary>Adds all voices to a job's settings, since people also sing in songs and call in effects.</summary>
    static Job WithVoiceSettings(Job job, Lazy<Orchestra> orchestra) =>
        job with { Settings = job.Settings + orchestra.Value.VoiceSettings };
}
