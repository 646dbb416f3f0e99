namespace Quorel.Platform;

/// <summary>Opens the developers' panel that asks the server how its data will stand at a later time.</summary>
public static class GMTools
{
    public const string InfoBasicName = "infobasic";
    static readonly Tag Tag = new("GMTools");
    const string objGMToolPanelPath = "System/GMToolPanel";

    static GMToolPanel? panel;

    /// <summary>The folder in which the lists of times are read and the answers are kept.</summary>
    public static string AppDataPath { get; private set; } = "";

    public static void ShowGMTools()
    {
        AppDataPath = AppPath.Private + "doc/";
        if (!panel.IsLive())
            panel = AppUIManager.CreateInstance(objGMToolPanelPath, App.UI.WebView, Tag).FindFirst<GMToolPanel>();
    }

    public static void CloseGMTools()
    {
        panel = null;
        AppTagManager.ReleaseTags(Tag);
    }

    /// <summary>Shows that the answer to the running call has been saved.</summary>
    public static void ShowResult() => panel.LiveOrNull()?.showResult();

    /// <summary>Saves an answer as it came, beside the lists of times. May be called on any thread.</summary>
    public static void SaveStreamToFiles(byte[] stream)
    {
        Directory.CreateDirectory(AppDataPath);
        File.WriteAllBytes($"{AppDataPath}{InfoBasicName}_{GMToolPanel.MakeTimeFileName()}.bin", stream);
        Scene.Current.Post(ShowResult);
    }
}
