using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>
/// Shows the player how downloads go: in a small window over the game, or on the whole screen while a download screen
/// is open (the long display). Also measures their speed and reports downloads that stand still.
/// </summary>
public sealed class AppDownloadProgress : SingletonComponent<AppDownloadProgress>, ISingletonAsset
{
    /// <summary>The seconds for which arriving bytes are counted to measure the speed.</summary>
    const float SecSpeedInterval = 0.5f;

    /// <summary>The seconds without a byte after which the gauge goes dark.</summary>
    const float SecSpeedTimeout = 2;

    /// <summary>
    /// Seconds for which a file counts as still being made by the server after the server has said so, which the server
    /// repeats every two seconds.
    /// </summary>
    const float MakingFileDisplayTime = 3;

    /// <summary>The bytes in a measurement below which the gauge shows 1, 2 or 3 marks.</summary>
    const ulong SpeedLv1 = 8192, SpeedLv2 = 12800, SpeedLv3 = 24576;

    /// <summary>The marks of the download speed's gauge while nothing is measured yet, and at full speed.</summary>
    const int FirstSpeedLevel = 3, TopSpeedLevel = 5;

    DownloadProgressLong? m_long;
    DownloadProgressShort? m_short;
    DownloadInfoAsset? m_dataInfo;
    int m_speed = FirstSpeedLevel, m_speedLv = FirstSpeedLevel;
    float m_secSpeed, m_secTimeout, m_secSpeedTimeout, m_oldSec, m_makingFileSecondsLeft;
    ulong m_totalSize, m_oldSize, m_timeoutSize;

    /// <summary>The marks that the gauge shows; 0 while it is dark.</summary>
    ref int ShownSpeedLevel => ref m_speed;
    ref int MeasuredSpeedLevel => ref m_speedLv;
    ref float LastFrameTime => ref m_oldSec;

    /// <summary>Seconds since the speed was last measured.</summary>
    ref float TimeSinceMeasurement => ref m_secSpeed;
    ref ulong BytesSinceMeasurement => ref m_totalSize;

    /// <summary>The size up to which the arrived bytes are counted in a measurement.</summary>
    ref ulong MeasuredSize => ref m_oldSize;

    /// <summary>Seconds without a byte. The download fails when they reach <see cref="SecTimeout"/>.</summary>
    ref float StallTime => ref m_secTimeout;

    /// <summary>Seconds without a byte. The gauge goes dark when they reach <see cref="SecSpeedTimeout"/>.</summary>
    ref float StallTimeForSpeedDisplay => ref m_secSpeedTimeout;
    ref ulong SizeInLastFrame => ref m_timeoutSize;

    static DownloadProgress? Current =>
        Instance is { } service ? (DownloadProgress?)service.m_long.LiveOrNull() ?? service.m_short.LiveOrNull() : null;

    public static bool IsOn => Current is { IsOn: true };

    /// <summary>Whether a download screen is open.</summary>
    public static bool IsLong => Instance?.m_long.IsLive() ?? false;

    /// <summary>The seconds without a byte after which a download fails. Servers that failed before get more.</summary>
    static float SecTimeout => SysRequestNetWorkConfig.Resource.TotalRetryCount < ManyRetries ? 10 : 20;

    /// <summary>The number of retries from which servers count as slow.</summary>
    const int ManyRetries = 3;

    public void Create(Tag tagName) => m_short = DownloadProgressShort.Create(tagName);

    public void Delete()
    {
        m_short.LiveOrNull()?.Off();
        m_short = null;
    }

    /// <summary>Downloads the list of the pages that the long download display shows.</summary>
    public static Request? DownloadAsset(Tag tagName) =>
        AppResourceManager.Download(DownloadInfoAsset.AssetPath, tagName, path =>
        {
            if (Instance is { } service) service.m_dataInfo = AppResourceManager.Load<DownloadInfoAsset>(path, tagName);
        });

    /// <summary>Downloads the files that the pages of the long download display need.</summary>
    public static void DownloadAssetLong(Tag tagName)
    {
        if (Instance?.m_dataInfo is { } pages) DownloadProgressLong.DownloadAssetLong(pages, tagName);
    }

    /// <summary>Opens the download display that fills the screen.</summary>
    /// <param name="downloadDel">Called to begin the downloads.</param>
    public static void Init(Tag tagName, Action finishDel, Action downloadDel)
    {
        AppIdleTimerDisabled.On();
        Current?.Off();
        Instance!.m_long = DownloadProgressLong.Create(tagName);
        if (Instance.m_long == null) App.LogFatal($"{DownloadProgressLong.MainPath} is missing");
        Instance.m_long?.Init(Instance.m_dataInfo, tagName, finishDel, downloadDel);
    }

    public static void DownloadStart() => Instance?.m_long.LiveOrNull()?.DownloadStart();

    /// <summary>Closes the download display that fills the screen.</summary>
    public static void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        if (Instance?.m_long.LiveOrNull() is not { } display) return;
        display.Off();
        display.Resource(); // releases what was loaded for the display
        Instance.m_long = null;
    }

    /// <summary>Keeps the screen lit while downloads run. Their small window appears with the first progress.</summary>
    public static void OnShort() => AppIdleTimerDisabled.On();

    public static void SetProgress(in AppAssetOrder.Info info)
    {
        if (Instance is not { } service) return;
        service.updateSpeed(info.totalSize, info.totalSizeMax);
        service.m_makingFileSecondsLeft -= AppTime.deltaTime;
        if (Current is not { } display) return;
        display.SetProgress(info, service.ShownSpeedLevel);
        display.IsServerMakingFile = service.m_makingFileSecondsLeft > 0;
    }

    /// <summary>
    /// Called when all files are there that were asked for. Closes the small download window, unless more may follow.
    /// </summary>
    public static void EndOrders(in AppAssetOrder.Info info)
    {
        // The long download display stays while the next screen is made, so it must show that all files are there.
        if (IsLong && IsOn) SetProgress(info);
        // The next screen is still asking for files, which the player waits for, too. So the bar must not fill up yet.
        else if (AppSceneManager.IsAskingForFiles && IsWindowSeen) SetProgress(info with { totalProgress = 0 });
        else Off();
    }

    /// <summary>Whether the small download window, which only appears after a while, is visible by now.</summary>
    static bool IsWindowSeen => Current?.Object.Get<LateSign>() is { IsSeen: true };

    /// <summary>Closes the small download window when no more files are awaited. The long display stays.</summary>
    public static void Off()
    {
        // Also called after downloads that no window showed. They haven't lit the screen, so they must not let it go
        // dark: a film may be running.
        if (IsLong || !IsOn) return;
        AppIdleTimerDisabled.Off();
        Current!.Off();
    }

    /// <summary>Notes that the server has answered though no byte has arrived, so the download hasn't failed.</summary>
    public static void NoteServerIsMakingFile()
    {
        if (Instance is not { } service) return;
        service.StallTime = 0;
        service.m_makingFileSecondsLeft = MakingFileDisplayTime;
    }

    public void ResetSpeed()
    {
        LastFrameTime = AppTime.realtimeSinceStartup;
        StallTime = StallTimeForSpeedDisplay = TimeSinceMeasurement = 0;
        MeasuredSize = SizeInLastFrame = BytesSinceMeasurement = 0;
        MeasuredSpeedLevel = ShownSpeedLevel = FirstSpeedLevel;
    }

    void updateSpeed(ulong size, ulong downloadSize)
    {
        TimeSinceMeasurement += AppTime.realtimeSinceStartup - LastFrameTime;
        LastFrameTime = AppTime.realtimeSinceStartup;
        if (TimeSinceMeasurement >= SecSpeedInterval)
        {
            TimeSinceMeasurement = 0;
            MeasuredSpeedLevel = MeasureSpeedLevel(downloadSize);
            BytesSinceMeasurement = 0;
        }
        else
        {
            if (size > MeasuredSize) BytesSinceMeasurement += size - MeasuredSize;
            MeasuredSize = size;
        }
        bool isStalled = size == SizeInLastFrame;
        SizeInLastFrame = size;
        CheckTimeout(isStalled);
        StallTimeForSpeedDisplay =
            isStalled ? Math.Min(StallTimeForSpeedDisplay + AppTime.deltaTime, SecSpeedTimeout) : 0;
        ShownSpeedLevel = StallTimeForSpeedDisplay >= SecSpeedTimeout ? 0 : MeasuredSpeedLevel;
    }

    /// <summary>
    /// Returns how many marks the gauge gets for the last measurement. Small downloads count as fast, whatever was
    /// measured.
    /// </summary>
    int MeasureSpeedLevel(ulong downloadSize)
    {
        if (HasReceivedLessThan(SpeedLv1)) return 1;
        if (HasReceivedLessThan(SpeedLv2)) return 2;
        return HasReceivedLessThan(SpeedLv3) ? 3 : TopSpeedLevel;

        bool HasReceivedLessThan(ulong minSize) => BytesSinceMeasurement < minSize && downloadSize > minSize;
    }

    void CheckTimeout(bool isStalled)
    {
        StallTime = isStalled && !AppResource.IsErrorShown ? StallTime + AppTime.deltaTime : 0;
        if (StallTime < SecTimeout) return;
        StallTime = 0;
        AppResource.OpenErrorDialog(AppResource.ErrorType.TimeOut, "ClientTimeOut");
    }
}
