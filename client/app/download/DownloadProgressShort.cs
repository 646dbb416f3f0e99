namespace Quorel.Download;

/// <summary>The download display in a small window over the game. Nothing can be touched while it is open.</summary>
public sealed class DownloadProgressShort : DownloadProgress
{
    public const string MainPath = "Prefab/UI/Dialog/Download_Middle.prefab";

    public static DownloadProgressShort? Create(Tag tagName) =>
        AppUIManager.CreateInstance(MainPath, App.UI.System, tagName).FindFirst<DownloadProgressShort>();

    protected override void on() => AppScreenCollider.BlockTouches();
    protected override void off() => AppScreenCollider.UnblockTouches();
}
