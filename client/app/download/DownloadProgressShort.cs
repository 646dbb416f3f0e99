namespace Quorel.Download;

/// <summary>A small window over the game. While it is there nothing can be touched.</summary>
public sealed class DownloadProgressShort : DownloadProgress
{
    public const string MainPath = "Prefab/UI/Dialog/Download_Middle.prefab";

    public static DownloadProgressShort? Create(Tag tagName) =>
        AppUIManager.CreateInstance(MainPath, App.UI.System, tagName).First<DownloadProgressShort>();

    protected override void on() => AppScreenCollider.On();
    protected override void off() => AppScreenCollider.Off(1);
}
