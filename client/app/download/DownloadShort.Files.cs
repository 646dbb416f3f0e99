using Quorel.Engine.Scripts;

namespace Quorel.Download;

public sealed partial class DownloadShort
{
    const string ScriptList = "Lua/List.lua", Patch = "Patch/Patch.dll";

    /// <summary>The files of the overlays and the error dialogs, the texts, and downloaded code.</summary>
    public static IReadOnlyList<string> CoreFiles { get; } =
    [
        "prefab/effect/cmn/eff_flick.prefab", "prefab/effect/cmn/eff_tap.prefab",
        "prefab/ui/dialog/DialogBase_S_Error.prefab", "prefab/ui/dialog/dialogtitle_icon.prefab",
        "prefab/ui/dialog/dialogconts_text.prefab", "Prefab/UI/Dialog/DialogBtnS_Mi.prefab",
        "Prefab/UI/Dialog/DialogBtnS_Ne_Po.prefab", "Prefab/UI/Dialog/DialogBtnS_Po.prefab",
        "Prefab/UI/Dialog/DialogBtnL_Po.prefab", "Prefab/UI/Dialog/DialogBase_M.prefab",
        "Prefab/UI/Dialog/DialogContM_Text.prefab", "Prefab/UI/Dialog/DialogBtnS_Mi_Po.prefab",
        "Prefab/UI/Dialog/Loading.prefab", "Prefab/UI/Dialog/Connecting.prefab", "Prefab/UI/Dialog/Collider.prefab",
        "Prefab/UI/Dialog/ServerUnavailable.prefab", "Prefab/UI/Dialog/Download_Middle.prefab",
        "Prefab/UI/Debug/Console.prefab", "Prefab/UI/Title/DialogContL_InputUid.prefab", "String/strings.sqlite3",
        "String/wordfilter.bin", ScriptList, Patch,
    ];

    static IEnumerator manifestAsync(IAppAssetManager assets)
    {
        // When the manifest can't be used, a dialog tells the player. If he tries again, the download begins anew.
        while (true)
        {
            assets.DownloadManifest();
            do yield return null;
            while (AppResourceManager.IsDownload || AppResource.IsErrorShown);
            if (!assets.IsLocalOnly) yield break;
        }
    }

    IEnumerator localAssetAsync(IAppAssetManager assets)
    {
        foreach (string path in CoreFiles) AppSceneDownloadShortTop.Download(path);
        AppResourceManager.DownloadCacheClear(AppSceneDownloadShortTop.TagName);
        while (AppResourceManager.IsDownload || AppResource.IsErrorShown) yield return null;

        var scripts = RunScripts(() => LuaSys.ReadList(ScriptList)) ?? [];
        foreach (string path in scripts) AppSceneDownloadShortTop.Download(path);
        while (AppResourceManager.IsDownload || AppResource.IsErrorShown) yield return null;
        RunScripts(() => scripts.Count(path => LuaSys.GetLuaTable(path, behaviour: null, path) != null));
        HotPatch.ApplyShippedPatch();
        AppSceneDownloadShortTop.Download(Patch, HotPatch.ApplyDownloaded);

        // Touches are blocked without a loading sign, since the sign is one of the overlays that are removed now and
        // made anew.
        BlockTouches(isBlocked: true);
        AppSceneManager.Instance!.DeleteSingletonAsset();
        assets.ReleaseAll();
        AppTagManager.ReleaseTags(AppTag.Singleton);
        FixedStringManager.Instance!.Unload();
        GreatWallFilter.Instance!.Unload();
        // An exception must not end this routine: the dialogs that would show it are only made again further down.
        try { AppResourceManager.CacheClear(AppSceneDownloadShortTop.TagName); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { App.LogException(e); }
        FixedStringManager.Instance.LoadDB();
        GreatWallFilter.Instance.InitConfig();
        AppSceneManager.CreateStaticString();
        while (!AppSceneManager.AreSharedTextsLoaded) yield return null;
        AppSceneManager.Instance.CreateSingletonAsset();
        assets.IsDownloadLocalAsset = true;
        BlockTouches(isBlocked: false);
    }

    /// <summary>Runs downloaded scripts. A faulty one ends the list of scripts, but not the start.</summary>
    static T? RunScripts<T>(Func<T> scripts)
    {
        try { return scripts(); }
        catch (ScriptException e)
        {
            App.LogException(e);
            return default;
        }
    }
}
