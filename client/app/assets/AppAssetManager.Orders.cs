using Quorel.Engine.Net;
using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

// The downloads that are queued or running. They leave the list together, when the last one is done.
public sealed partial class AppAssetManager
{
    /// <summary>
    /// The number of files that are downloaded at a time. When one is there, the next begins without waiting for a
    /// frame.
    /// </summary>
    public const int OrderCountMax = 8;

    readonly List<AppAssetOrder.Order> m_orders = [];

    /// <summary>The transfers without a display, which run beside those that the player waits for.</summary>
    readonly TransferQueue m_backgroundQueue = new(Scene.Current.GetService<HttpConnections>(), OrderCountMax);

    /// <summary>The transfers that the game waits for.</summary>
    public TransferQueue TransferQueue { get; } = new(Scene.Current.GetService<HttpConnections>(), OrderCountMax);

    public bool IsDownload => m_orders.Count > 0;

    /// <summary>Returns whether a file of so many bytes fits on the device. True when the device can't tell.</summary>
    public static bool IsStorageSize(uint size) =>
        PluginManager.GetStorageEmpty() is var freeBytes && (freeBytes < 0 || freeBytes > size);

    public void AddOrder(AppAssetOrder.Order order) => m_orders.Add(order);

    public Request DownloadUrl(string url, string pathStorage, Tag tagName, Action<string>? onDownloaded) =>
        downloadUrl(url, pathStorage, tagName, isNoUI: false, onDownloaded);
    public Request DownloadUrlNoUI(string url, string pathStorage, Tag tagName, Action<string>? onDownloaded) =>
        downloadUrl(url, pathStorage, tagName, isNoUI: true, onDownloaded);

    Request downloadUrl(string url, string pathStorage, Tag tagName, bool isNoUI, Action<string>? onDownloaded)
    {
        var order = new AppAssetOrder.Download(isNoUI ? m_backgroundQueue : TransferQueue, url, pathStorage, isNoUI);
        AddOrder(order);
        return order.Add(tagName, onDownloaded);
    }

    void updateOrder()
    {
        if (m_orders.Count == 0) return;
        bool areAllDone = true;
        // An order that ends may add more orders to the list.
        for (int i = 0; i < m_orders.Count; i++)
        {
            var order = m_orders[i];
            if (order.IsSend) order.Update();
            else order.Send();
            areAllDone &= order.IsDone;
        }
        if (areAllDone)
        {
            AppDownloadProgress.EndOrders(GetOrderInfo());
            m_orders.Clear();
            return;
        }
        var info = GetOrderInfo();
        bool isAnyDownloadShown = info.uiCount > 0;
        if (!isAnyDownloadShown) AppDownloadProgress.Off();
        else
        {
            if (!AppDownloadProgress.IsOn) AppDownloadProgress.OnShort();
            AppDownloadProgress.SetProgress(info);
        }
    }

    /// <summary>Returns how far all downloads of the list are.</summary>
    public AppAssetOrder.Info GetOrderInfo()
    {
        var info = new AppAssetOrder.Info { totalCount = m_orders.Count };
        if (m_orders.Count == 0) return info;
        AppAssetOrder.Order? currentOrder = null;
        bool isTotalKnown = true;
        foreach (var order in m_orders)
        {
            if (order.IsDone) info.finishCount++;
            else
            {
                if (order.Progress != 0) currentOrder ??= order;
                if (!order.IsNoUI) info.uiCount++;
            }
            // The manifest doesn't know the length of a file that the server is still making.
            isTotalKnown &= order.SizeMax > 0;
            info.totalProgress += order.Progress;
            info.totalSize += order.Size;
            info.totalSizeMax += order.SizeMax;
        }
        info.totalProgress = info.totalSizeMax > 0 && isTotalKnown
            ? (float)((double)info.totalSize / info.totalSizeMax)
            : info.totalProgress / info.totalCount;
        currentOrder ??= m_orders[^1];
        info.nowProgress = currentOrder.Progress;
        info.nowSize = currentOrder.Size;
        info.nowSizeMax = currentOrder.SizeMax;
        return info;
    }

    void abortOrder(Tag tagName) => ForEachOrder(order => order.AbortTag(tagName));
    public void AbortNoUIAll() => ForEachOrder(static order => { if (order.IsNoUI) order.Abort(); });
    public void FreezeOrder() => ForEachOrder(static order => order.Freeze());

    public void AbortAll()
    {
        m_bundleManager.AbortAll();
        ForEachOrder(static order => order.Abort());
        m_orders.Clear();
        AppDownloadProgress.Off();
    }

    /// <summary>
    /// Stops the running transfers, which <see cref="RetryOrder"/> begins again. Transfers without a display go on:
    /// they give up by themselves.
    /// </summary>
    public void CancelOrder() => ForEachOrder(static order => { if (!order.IsNoUI) order.Cancel(); });

    /// <summary>
    /// Begins all unfinished downloads again: first from the same address of the server, then from the next one, which
    /// later downloads use, too.
    /// </summary>
    public void RetryOrder()
    {
        bool isAddressGivenUp = ResourceUrl.CurrentRetryCount() >= LocalizedString.ServerURL.MaxEachRetry;
        if (isAddressGivenUp) s_serverUrl = ResourceUrl.Next();
        string? newUrl = isAddressGivenUp ? s_serverUrl : null;
        ResourceUrl.AddCurrentRetryCount();
        // After a change of networks the idle connections are dead, though they still look open.
        Scene.Current.GetService<HttpConnections>().CloseIdle();
        ForEachOrder(order => { if (!order.IsNoUI) order.Retry(newUrl); });
    }

    public static void ForgetFailures()
    {
        ResourceUrl.CleanRetryCount();
        ResourceUrl.CleanErrNo();
    }

    /// <summary>
    /// Runs an action for all orders, also for orders that are added meanwhile because another one ends.
    /// </summary>
    void ForEachOrder(Action<AppAssetOrder.Order> action)
    {
        for (int i = 0; i < m_orders.Count; i++) action(m_orders[i]);
    }
}
