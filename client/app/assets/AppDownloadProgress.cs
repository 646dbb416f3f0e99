using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>
/// Shows the player how downloads go: in a small window over the game, or on the whole screen while a download screen
/// is open. It measures their speed and reports those that stand still.
/// </summary>
public sealed class AppDownloadProgress : SingletonComponent<AppDownloadProgress>, ISingletonAsset
{
    /// <summary>
    /// Length of a measurement, and how long no byte may come before the gauge goes dark, in seconds.
    /// </summary>
    const float SecSpeedInterval = 0.5f, SecSpeedTimeout = 2;

    /// <summary>How long a promise holds: a server that makes a file next says so every two seconds.</summary>
    const float SecPromise = 3;

    /// <summary>Bytes in an interval below which the gauge shows 1, 2 or 3 marks.</summary>
    const ulong SpeedLv1 = 8192, SpeedLv2 = 12800, SpeedLv3 = 24576;

    DownloadProgressLong? m_long;
    DownloadProgressShort? m_short;
    DownloadInfoAsset? m_dataInfo;
    int m_speed = 3, m_speedLv = 3;
    float m_secSpeed, m_secTimeout, m_secSpeedTimeout, m_oldSec, m_secPromise;
    ulong m_totalSize, m_oldSize, m_timeoutSize;

    static DownloadProgress? Current =>
        Instance is { } service ? (DownloadProgress?)service.m_long.Live() ?? service.m_short.Live() : null;

    public static bool IsOn => Current is { IsOn: true };

    /// <summary>A download screen is open.</summary>
    public static bool IsLong => Instance?.m_long.IsLive() ?? false;

    /// <summary>Servers that failed several times get longer to send the next byte.</summary>
    static float SecTimeout => SysRequestNetWorkConfig.Resource.TotalRetryCount < 3 ? 10 : 20;

    public void Create(Tag tagName) => m_short = DownloadProgressShort.Create(tagName);

    public void Delete()
    {
        m_short.Live()?.Off();
        m_short = null;
    }

    /// <summary>Fetches the pages that the long display shows.</summary>
    public static Request? DownloadAsset(Tag tagName) =>
        AppResourceManager.Download(DownloadInfoAsset.AssetPath, tagName, path =>
        {
            if (Instance is { } service) service.m_dataInfo = AppResourceManager.Load<DownloadInfoAsset>(path, tagName);
        });

    /// <summary>Fetches what those pages need.</summary>
    public static void DownloadAssetLong(Tag tagName)
    {
        if (Instance?.m_dataInfo is { } pages) DownloadProgressLong.DownloadAssetLong(pages, tagName);
    }

    /// <summary>Opens the long display.</summary>
    /// <param name="downloadDel">Asks for the downloads.</param>
    public static void Init(Tag tagName, Action finishDel, Action downloadDel)
    {
        AppIdleTimerDisabled.On();
        Current?.Off();
        Instance!.m_long = DownloadProgressLong.Create(tagName);
        if (Instance.m_long == null) App.LogFatal($"{DownloadProgressLong.MainPath} is missing");
        Instance.m_long?.Init(Instance.m_dataInfo, tagName, finishDel, downloadDel);
    }

    public static void DownloadStart() => Instance?.m_long.Live()?.DownloadStart();

    /// <summary>Closes the long display.</summary>
    public static void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        if (Instance?.m_long.Live() is not { } display) return;
        display.Off();
        display.Resource();
        Instance.m_long = null;
    }

    /// <summary>Downloads with a display have begun; it appears with the first summary.</summary>
    public static void OnShort() => AppIdleTimerDisabled.On();

    public static void SetProgress(in AppAssetOrder.Info info)
    {
        if (Instance is not { } service) return;
        service.updateSpeed(info.totalSize, info.totalSizeMax);
        service.m_secPromise -= AppTime.deltaTime;
        if (Current is not { } display) return;
        display.SetProgress(info, service.m_speed);
        display.IsMaking = service.m_secPromise > 0;
    }

    /// <summary>No download is left that the player waits for. The long display stays.</summary>
    public static void Off()
    {
        // Downloads that nobody sees end too, also during a film, which keeps the screen lit.
        if (IsLong || !IsOn) return;
        AppIdleTimerDisabled.Off();
        Current!.Off();
    }

    /// <summary>No byte has come, but the server has answered: the line is good.</summary>
    public static void Wait()
    {
        if (Instance is { } service) (service.m_secTimeout, service.m_secPromise) = (0, SecPromise);
    }

    public void ResetSpeed()
    {
        m_oldSec = AppTime.realtimeSinceStartup;
        m_secTimeout = m_secSpeedTimeout = m_secSpeed = 0;
        m_oldSize = m_timeoutSize = m_totalSize = 0;
        m_speedLv = m_speed = 3;
    }

    void updateSpeed(ulong size, ulong sizeMax)
    {
        m_secSpeed += AppTime.realtimeSinceStartup - m_oldSec;
        m_oldSec = AppTime.realtimeSinceStartup;
        if (m_secSpeed >= SecSpeedInterval)
        {
            m_secSpeed = 0;
            m_speedLv = sizeMax > SpeedLv1 && m_totalSize < SpeedLv1
                ? 1
                : sizeMax > SpeedLv2 && m_totalSize < SpeedLv2 ? 2
                : sizeMax > SpeedLv3 && m_totalSize < SpeedLv3 ? 3
                : 5;
            m_totalSize = 0;
        }
        else
        {
            if (size > m_oldSize) m_totalSize += size - m_oldSize;
            m_oldSize = size;
        }
        bool stands = size == m_timeoutSize;
        m_timeoutSize = size;
        CheckTimeout(stands);
        m_secSpeedTimeout = stands ? Math.Min(m_secSpeedTimeout + AppTime.deltaTime, SecSpeedTimeout) : 0;
        m_speed = m_secSpeedTimeout >= SecSpeedTimeout ? 0 : m_speedLv;
    }

    void CheckTimeout(bool stands)
    {
        m_secTimeout = stands && !AppResource.IsErrorShown ? m_secTimeout + AppTime.deltaTime : 0;
        if (m_secTimeout < SecTimeout) return;
        m_secTimeout = 0;
        AppResource.OpenErrorDialog(AppResource.ErrorType.TimeOut, "ClientTimeOut");
    }
}
