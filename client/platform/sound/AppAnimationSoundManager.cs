namespace Quorel.Platform.Sound;

/// <summary>Plays effects for buttons and animations, and loads their sheets when they are needed.</summary>
public sealed class AppAnimationSoundManager : SingletonComponent<AppAnimationSoundManager>
{
    readonly List<AppCueSheet> appCueSheetList = [];
    AppCueSheet? appCueSheet;

    public void PlaySe(string cueSheetName, string cueSheetPath, string cueName)
    {
        if (AppCueSheetManager.Instance is not { } sheets) return;
        appCueSheet = sheets.getCueSheet(cueSheetName);
        if (appCueSheet == null && (appCueSheet = sheets.addCueSheetList(cueSheetName,
            androidUseLowLatencyVoicePool: false, cueSheetPath)) != null)
            appCueSheetList.Add(appCueSheet);
        appCueSheet?.playSe(cueName);
    }

    /// <summary>Unloads what this manager has loaded.</summary>
    [ForPatches] public void RemoveCueSheet()
    {
        foreach (var sheet in appCueSheetList) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
        appCueSheetList.Clear();
    }
}
