namespace Quorel.Assets;

public static class AppResource
{
    /// <summary>Why an asset could not be had.</summary>
    public enum ErrorType
    {
        None, Storage, Write, FileNotFound, Web, TimeOut, Abort, ZeroByte, Hash, NoAssetBundle, NoObject,
    }

    static IResourceErrorDialog? Dialog => AppSceneManager.Instance?.Object.Get<IResourceErrorDialog>();

    public static bool IsErrorShown => Dialog is { IsActive: true };

    public static bool IsError(ErrorType errorType) => errorType != ErrorType.None;

    /// <summary>
    /// Tries the failed downloads again over the next line; when all lines have been tried, the player decides.
    /// </summary>
    /// <param name="path">What failed, for the log.</param>
    public static void OpenErrorDialog(ErrorType errorType, string path)
    {
        if (IsErrorShown || AppResourceManager.AssetManager is not { } assets) return;
        App.LogWarning($"{errorType}: {path}");
        var lines = SysRequestNetWorkConfig.Resource;
        if ((lines.Count > 0 && lines.TotalRetryCount <= lines.MaxTotalRetry) || Dialog is not { } dialog)
        {
            lines.CurrentLineErrNo = (int)errorType;
            Retry();
        }
        else
        {
            dialog.OpenRetryTop(errorType, () =>
            {
                lines.CleanRetryCount();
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
