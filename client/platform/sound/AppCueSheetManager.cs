using Quorel.Engine.Sound;

namespace Quorel.Platform.Sound;

/// <summary>
/// The loaded cue sheets by name. Each stays until it is removed; a few that are heard everywhere stay for good.
/// </summary>
public sealed class AppCueSheetManager : SingletonComponent<AppCueSheetManager>
{
    public const string Quorel_acf = "quorel.acf", PlatformDir = "";

    readonly Dictionary<string, AppCueSheet> m_cueSheetDic = [];

    protected override void onAwake() => init();

    void init()
    {
        if (SoundSystem.Current == null) Object.Add<SoundSystem>().ReadSettings(AppPath.Root + Quorel_acf);
        Object.Add<AppBasicCueSheet>();
    }

    /// <summary>Loads a sheet, or finds the one that has this name already.</summary>
    /// <param name="path">The sheet's path among the sounds, if it isn't the name.</param>
    /// <returns>Null if the sheet was not downloaded.</returns>
    public AppCueSheet? addCueSheetList(string cueSheetName, bool androidUseLowLatencyVoicePool = false,
        string? path = null, object? binder = null)
    {
        if (getCueSheet(cueSheetName) is { } loadedSheet)
        {
            loadedSheet.IsNoLongerNeeded = false;
            return loadedSheet;
        }
        var basePath = AppPath.Private + "Asset/resource/sound/"
            + (PlatformDir + (path ?? cueSheetName)).ToLowerInvariant();
        if (!File.Exists(basePath + ".bank")) return null;
        var sheet = new SceneObject(cueSheetName, Object).Add<AppCueSheet>();
        SoundSystem.Current?.AddSheet(cueSheetName, basePath + ".bank", basePath + ".stream");
        sheet.Init(cueSheetName);
        return m_cueSheetDic[cueSheetName] = sheet;
    }

    /// <summary>Loads a sheet, or finds it among those that are loaded.</summary>
    /// <returns>Null if the sheet was not downloaded.</returns>
    public static AppCueSheet? LoadSheet(SysSound.CueSheetInfo sheet) =>
        Instance?.addCueSheetList(sheet.cueSheetName, path: sheet.cueSheetPath);

    public AppCueSheet? getCueSheet(string cueSheetName) => m_cueSheetDic.GetValueOrDefault(cueSheetName).LiveOrNull();

    /// <summary>Unloads the sheet, unless it always stays.</summary>
    public void removeCueSheet(string cueSheetName)
    {
        if (!isCommonCueSheet(cueSheetName)) removeCueSheetExecute(cueSheetName);
    }

    /// <param name="isAll">Whether to unload also the sheets that always stay.</param>
    public void RemoveCueSheet(bool isAll)
    {
        foreach (var name in m_cueSheetDic.Keys.ToArray())
            if (isAll) removeCueSheetExecute(name);
            else removeCueSheet(name);
    }

    /// <summary>
    /// Whether a sheet always stays: the music and clicks of every screen, the guide's voice, and the songs that the
    /// player has chosen.
    /// </summary>
    public bool isCommonCueSheet(string cueSheetName) =>
        cueSheetName == SysSound.GetBasicBgm().cueSheetName || cueSheetName == SysSound.GetBasic().cueSheetName
        || cueSheetName == SysSound.HestersVoice.cueSheetName
        || AppBgmManager.Favourites.Any(music => cueSheetName == SysSound.GetMusic(music).cueSheetName);

    public void removeCueSheetExecute(string cueSheetName)
    {
        if (string.IsNullOrEmpty(cueSheetName)) return;
        SoundSystem.Current?.RemoveSheet(cueSheetName);
        if (m_cueSheetDic.Remove(cueSheetName, out var sheet)) sheet.Object.Discard();
    }
}
