namespace Quorel.Platform.Sound;

/// <summary>The sounds of the interface itself. They are silent until their sheet is loaded.</summary>
public sealed class AppBasicCueSheet : SingletonComponent<AppBasicCueSheet>
{
    AppCueSheet? m_cueSheet;

    public static void CreateCueSheet()
    {
        if (Instance is { } sounds)
            sounds.m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(AppSound.BasicSeCueSheetName, false,
                AppSound.BasicSeCueSheetPath);
    }

    public static void ClickPlay() => Instance?.play("1");
    public static void OkPlay() => Instance?.play("2");
    public static void ClosePlay() => Instance?.play("3");
    public static void TabPlay() => Instance?.play("4");

    /// <summary>Plays the knock of a character on the home page who runs into the glass.</summary>
    public static void KnockPlay() => Instance?.play("5");
    public static void SetVolume(float volume) => Instance?.m_cueSheet.LiveOrNull()?.volume(volume);

    void play(string cueName) => m_cueSheet.LiveOrNull()?.playSe(cueName);
}
