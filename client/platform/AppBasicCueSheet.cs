using Quorel.Engine.Sound;

namespace Quorel.Platform;

/// <summary>The sounds of the interface itself. They are silent until their sheet is loaded.</summary>
public sealed class AppBasicCueSheet : SingletonComponent<AppBasicCueSheet>
{
    SoundSource? m_cueSheet;

    public static void CreateCueSheet()
    {
        if (Instance is { } sounds) sounds.m_cueSheet ??= DownloadedSound.Open(sounds.Object, "Sound001_001_001");
    }

    public static void ClickPlay() => Play("1");
    public static void OkPlay() => Play("2");
    public static void ClosePlay() => Play("3");
    public static void TabPlay() => Play("4");

    static void Play(string cue) => Instance?.m_cueSheet?.Play(cue, new() { Volume = SysOption.GetOptionVolumeSe() });
}
