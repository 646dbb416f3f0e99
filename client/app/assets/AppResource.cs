namespace Quorel.Assets;

/// <summary>Answers the errors of downloads, by another attempt or by asking the player.</summary>
public static class AppResource
{
    /// <summary>Why an asset could not be downloaded or loaded.</summary>
    public enum ErrorType
    {
        None, Storage, Write, FileNotFound, Web, TimeOut, Abort, ZeroByte, Hash, NoAssetBundle, NoObject,
    }

    static IResourceErrorDialog? Dialog => AppSceneManager.Instance?.Object.Get<IResourceErrorDialog>();

    public static bool IsErrorShown => Dialog is { IsActive: true };

    public static bool IsError(ErrorType errorType) => errorType != ErrorType.None;

    /// <summary>
    /// Tries the failed downloads again from the server's next address. When all addresses have failed, the player
    /// decides.
    /// </summary>
    /// <param name="path">The file that failed, for the log.</param>
    public static void OpenErrorDialog(ErrorType errorType, string path)
    {
        if (IsErrorShown || AppResourceManager.AssetManager is not { } assets) return;
        App.LogWarning($"{errorType}: {path}");
        var serverUrls = SysRequestNetWorkConfig.Resource;
        if ((serverUrls.Count > 0 && serverUrls.TotalRetryCount <= serverUrls.MaxTotalRetry)
            || Dialog is not { } dialog)
        {
            serverUrls.CurrentLineErrNo = (int)errorType; // the last error of the address in use
            Retry();
        }
        else
        {
            dialog.OpenRetryTop(errorType, () =>
            {
                serverUrls.CleanRetryCount();
                Retry();
            }, assets.FreezeOrder);
        }

        void Retry()
        {
            assets.CancelOrder();
            assets.RetryOrder();
        }
    }
}
