using Quorel.Engine.Sound;

namespace Quorel.Platform.Sound;

/// <summary>
/// Plays the sound of the harbour, from the first picture until the first music. The sound is delivered with the
/// program, as no cue sheet has been downloaded yet.
/// </summary>
public static class StartSound
{
    const string Sheet = "start", Cue = "harbour";
    const float Fade = 2;
    static Playback s_playing;

    public static void Play()
    {
        var place = new SceneObject("Sound");
        var server = place.Add<SoundServer>();
        server.ReadSettings(AppPath.Root + AppCueSheetManager.Quorel_acf);
        server.AddSheet(Sheet, $"{AppPath.Root}{Sheet}.bank", "");
        var source = place.Add<SoundSource>();
        source.Sheet = Sheet;
        s_playing = source.Play(Cue,
            new(AppSaveDataManager.SavedFloat(SysOption.localKeyVolumeBgm, SysOption.optionVolumeDefault),
                FadeOut: Fade));
    }

    public static void Stop() => s_playing.Stop();
}
