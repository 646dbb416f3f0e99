/*
 * Downloads, loads and removes the cue sheets of a shift, which the nested classes for music,
 * effects and voices play. Download must come before Regist, because it sets the actors whose
 * voices are loaded.
 */
namespace Quorel.Features.Work;

/// <summary>The music, the effects and the voices of a shift.</summary>
public sealed partial class ArbeitSoundManager : SingletonComponent<ArbeitSoundManager>
{
    public BGMData BGM { get; } = new();
    public SEData SE { get; } = new();
    public VoiceManager Voice { get; private set; } = new([]);

    /// <summary>
    /// Built anew at each read, so it follows the current Voice.
    /// </summary>
    IEnumerable<SysSound.CueSheetInfo> Sheets => [.. SEData.Sheets, .. BGMData.Sheets, .. Voice.Sheets];

    public void Download(int[] charaIds, Tag tagName)
    {
        Voice = new(charaIds);
        foreach (var sheet in Sheets) SysDownload.Download(sheet, tagName);
    }

    public IEnumerator Regist()
    {
        foreach (var sheet in Sheets)
        {
            AppCueSheetManager.LoadSheet(sheet);
            yield return null;
        }
    }

    public void Remove()
    {
        BGM.StopGameBGM();
        BGM.StopResult();
        foreach (var sheet in Sheets) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
    }

    /// <summary>
    /// Null if there is no manager; the callers' ?. then plays nothing.
    /// </summary>
    static AppCueSheet? Sheet(SysSound.CueSheetInfo info) =>
        AppCueSheetManager.Instance?.getCueSheet(info.cueSheetName);
}
