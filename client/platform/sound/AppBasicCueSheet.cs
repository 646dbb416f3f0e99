namespace Quorel.Platform.Sound;

/// <summary>The sounds of the interface itself. They are silent until their sheet is loaded.</summary>
public sealed class AppBasicCueSheet : SingletonComponent<AppBasicCueSheet>
{
    const string KnockCueName = "5";
    AppCueSheet? m_cueSheet;

    public static void CreateCueSheet()
    {
        if (Instance is { } sounds)
            sounds.m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(AppSound.BasicSeCueSheetName,
                androidUseLowLatencyVoicePool: false, AppSound.BasicSeCueSheetPath);
    }

    public static void ClickPlay() => Instance?.play(AppSound.GetCueNameBasicSe(AppSound.BasicSeCue.Click));
    public static void OkPlay() => Instance?.play(AppSound.GetCueNameBasicSe(AppSound.BasicSeCue.Ok));
    public static void ClosePlay() => Instance?.play(AppSound.GetCueNameBasicSe(AppSound.BasicSeCue.Close));
    public static void TabPlay() => Instance?.play(AppSound.GetCueNameBasicSe(AppSound.BasicSeCue.Tab));

    /// <summary>Plays the knock of a character on the home page who runs into the glass.</summary>
    public static void KnockPlay() => Instance?.play(KnockCueName);

    [ForPatches] public static void SetVolume(float volume) => Instance?.m_cueSheet.LiveOrNull()?.volume(volume);
    void play(string cueName) => m_cueSheet.LiveOrNull()?.playSe(cueName);
}
