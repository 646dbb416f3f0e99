namespace Quorel.Platform;

/// <summary>Opens the developers' panel that asks the server how its data will stand at a later time.</summary>
public static class GMTools
{
    public const string InfoBasicName = "infobasic";
    static readonly Tag Tag = new("GMTools");
    const string objGMToolPanelPath = "System/GMToolPanel";

    static GMToolPanel? panel;

    /// <summary>Where lists of times are read and answers are kept.</summary>
    public static string AppDataPath { get; private set; } = "";

    public static void ShowGMTools()
    {
        AppDataPath = AppPath.Private + "doc/";
        if (!panel.IsLive())
            panel = AppUIManager.CreateInstance(objGMToolPanelPath, App.UI.WebView, Tag).First<GMToolPanel>();
    }

    public static void CloseGMTools()
    {
        panel = null;
        AppTagManager.ReleaseTags(Tag);
    }

    /// <summary>The answer to the call in flight has been kept.</summary>
    public static void ShowResult() => panel.Live()?.showResult();

    /// <summary>Keeps an answer as it came, beside the lists. From any thread.</summary>
    public static void SaveStreamToFiles(byte[] stream)
    {
        Directory.CreateDirectory(AppDataPath);
        File.WriteAllBytes($"{AppDataPath}{InfoBasicName}_{GMToolPanel.MakeTimeFileName()}.bin", stream);
        Scene.Current.Post(ShowResult);
    }
}
