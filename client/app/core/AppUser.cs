namespace Quorel.Core;

/// <summary>
/// The game's clock, which runs on from the server's last word, and the stamina that grows with it: LP for lessons, SP
/// for shows.
/// </summary>
public sealed partial class AppUser : SingletonComponent<AppUser>, IRequestHook
{
    // The time that the server last told, and the device's time at that moment.
    DateTime m_LASTSERVERDATE, m_LASTDATETIME;
    int m_lastCountOfUpdatedUStatus;

    /// <summary>The server's present time, or the device's until the server has answered.</summary>
    public static DateTime Date => Instance?.Now ?? DeviceNow;

    /// <summary>Whether the player goes through the review tutorial.</summary>
    public bool IsReview { get; set; }

    /// <summary>Whether the player, who was away for months, is shown around the game again.</summary>
    public bool IsOnGuidedTour { get => IsReview; set => IsReview = value; }

    /// <summary>Whether the player is being led to his first show.</summary>
    public bool IsLedToShow { get; set; }

    /// <summary>Whether the player must still give a name.</summary>
    public bool IsRequiredPlayerInfo { get; set; }

    /// <summary>The date of the last list of friends, or null before the first list.</summary>
    public static string? DateFriendList => ApiCommManager.Instance?.DataStoreReader.friendBundleData.DateFriendList;

    /// <summary>The date of the last list of waiting friend requests, or null before the first list.</summary>
    public static string? DateFriendAccept =>
        ApiCommManager.Instance?.DataStoreReader.friendBundleData.DateFriendAccept;

    public static int Rank => Status?.player_rank ?? 0;
    public static int RankMax => SysMaster.Instance.m_player_rank?.LastOrDefault()?.player_rank ?? 0;

    static DateTime DeviceNow => Scene.Current.Clock.Now.UtcDateTime;
    static Comm.Core.Api.GenericObjects.User.UStatusObject? Status =>
        ApiCommManager.Instance == null ? null : SysUser.Instance.u_status;

    /// <summary>The game's clock, which the server sets with every answer.</summary>
    public DateTime Now
    {
        get
        {
            // A device clock that was put back doesn't turn the game's time back.
            double passedSeconds = Math.Max(0, (DeviceNow - m_LASTDATETIME).TotalSeconds);
            return m_LASTSERVERDATE.AddSeconds(Math.Floor(passedSeconds));
        }
    }

    /// <param name="date">The time as the server writes it. The same second twice doesn't restart the clock's count,
    /// and a text that is no date is ignored.</param>
    public void SaveServerTime(string date)
    {
        if (!DateTime.TryParse(date.Replace('-', '/'), CultureInfo.InvariantCulture, out var serverTime)
            || serverTime == m_LASTSERVERDATE)
            return;
        m_LASTSERVERDATE = serverTime;
        m_LASTDATETIME = DeviceNow;
    }

    public void BeforeRequest(enApiType call) =>
        m_lastCountOfUpdatedUStatus = ApiCommManager.Instance!.DataStoreReader.CountOfUpdatedUStatus;

    public void AfterRequest(enApiType call)
    {
        if (ApiCommManager.Instance!.DataStoreReader.CountOfUpdatedUStatus != m_lastCountOfUpdatedUStatus)
        {
            updateLp();
            updateSp();
        }
        // The favourites may have a new leader: the actor who speaks in the device's notices.
        else if (call == enApiType.DeckFavorite) PlanStaminaNotices();
    }

    /// <summary>Does nothing: after stamina was spent or refilled, the server's answers bring all changes.</summary>
    [ForPatches] public void RefreshStatus() { }

    [ForPatches] public void SuccessHandover() => ForgetLastAccount();

    /// <summary>Forgets what belonged to the last account. Called when another one plays on this device.</summary>
    public void ForgetLastAccount()
    {
        AppGlobalManager.Clear();
        string[] resetKeys =
        [
            SysOption.localKeyJukebox1, SysOption.localKeyJukebox2, SysOption.localKeyJukebox3,
            "KEYUPDATECOMMUNITYICON", "KEYUPDATECOMMUNITYNAME", SysOption.localKeyTitleScreen,
        ];
        foreach (string key in resetKeys) AppSaveDataManager.SetInt(key, 0);
        AppSaveDataManager.DeleteInt("OutingMap_SelectedOutingSpot");
        AppSaveDataManager.DeleteInt("OutingMap_AccessedOutingEvent");
        ApiCommManager.Instance?.ForgetUndeliveredCalls(); // the last account's calls that the server hasn't got
        AppSaveDataManager.Save();
    }

    protected override void onAwake()
    {
        m_LASTSERVERDATE = m_LASTDATETIME = DeviceNow;
        if (ApiCommManager.Instance is not { } client) return;
        client.AppUser = this;
        client.Hooks[RequestHook.AppUser] = this;
    }
}
