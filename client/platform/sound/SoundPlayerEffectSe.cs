/*
 * Turns an index given as text into an entry of the current list and plays or stops that entry's
 * cue, looking its sheet up on each call.
 */
using System.Globalization;

namespace Quorel.Platform.Sound;

/// <summary>Plays effects out of a list that somebody else fills, chosen by their place in it.</summary>
public sealed class SoundPlayerEffectSe : Component
{
    [Authored] public sealed class CueSheetSet
    {
        public string cueSheetName = "", cueName = "";
    }

    [Authored] public CueSheetSet[]? m_cueSheetSet;

    public void SetcueSheet(CueSheetSet[] cueSheetSet) => m_cueSheetSet = cueSheetSet;
    public void play(string index_str) => With(index_str, static (sheet, cue) => sheet.playSe(cue));
    public void stop(string index_str) => With(index_str, static (sheet, cue) => sheet.stop(cue));

    void With(string place, Action<AppCueSheet, string> action)
    {
        // A missing list counts as length 0. With three entries "2" picks the last, while "3",
        // "-1" and text that is no number are ignored.
        if (!int.TryParse(place, CultureInfo.InvariantCulture, out int index) || index < 0 || index >= (m_cueSheetSet?.Length ?? 0)) return;
        var set = m_cueSheetSet![index];
        if (string.IsNullOrWhiteSpace(set.cueName) || string.IsNullOrWhiteSpace(set.cueSheetName)) return;
        // The entry's sheet name is used as it stands, so it has to include any "Sound" prefix.
        if (AppCueSheetManager.Instance?.getCueSheet(set.cueSheetName) is { } sheet) action(sheet, set.cueName);
    }
}
