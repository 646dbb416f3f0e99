using Quorel.Engine.Sound;

namespace Quorel.Platform.Sound;

/// <summary>
/// The harbour, which is heard from the first picture until the first music. It comes with the program, as no sheet is
/// there yet.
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
