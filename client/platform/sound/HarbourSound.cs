using Quorel.Engine.Sound;

namespace Quorel.Platform.Sound;

/// <summary>
/// Plays the sound of the harbour, from the first picture until the first music. The sound is delivered with the
/// program, as no cue sheet has been downloaded yet.
/// </summary>
public static class HarbourSound
{
    const string SheetName = "start", CueName = "harbour";
    const float FadeOutDuration = 2;
    static Playback s_playback;

    public static void Play()
    {
        var holder = new SceneObject("Sound");
        var soundSystem = holder.Add<SoundSystem>();
        soundSystem.ReadSettings(AppPath.Root + AppCueSheetManager.Quorel_acf);
        soundSystem.AddSheet(SheetName, $"{AppPath.Root}{SheetName}.bank", "");
        var source = holder.Add<SoundSource>();
        source.Sheet = SheetName;
        s_playback = source.Play(CueName,
            new(AppSaveDataManager.SavedFloat(SysOption.localKeyVolumeBgm, SysOption.optionVolumeDefault),
                FadeOut: FadeOutDuration));
    }

    public static void Stop() => s_playback.Stop();
}
