namespace Quorel.Platform;

/// <summary>
/// Opens a panel for developers. It asks the server for the data that players will get at later times, and saves the
/// answers.
/// </summary>
public static class GMTools
{
    public const string InfoBasicName = "infobasic";
    static readonly Tag Tag = new("GMTools");
    const string objGMToolPanelPath = "System/GMToolPanel";

    static GMToolPanel? panel;

    /// <summary>
    /// The folder with the list of times for which a developer asks the server's data, and with the server's answers.
    /// </summary>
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
        Scene.Current.RunNextFrame(ShowResult);
    }
}
