namespace Quorel.Platform;

/// <summary>
/// The player's account with the publisher, and what an edition without the publisher's library does. All calls to the
/// game server carry the account's data.
/// </summary>
public abstract partial class QxSdkManagerBase<T> : SingletonComponent<T>, IPlayerAccount where T : QxSdkManagerBase<T>
{
    /// <summary>Held while a message of the publisher is handled. The handler may take the lock again.</summary>
    protected readonly Lock mSdkMsgLock = new();
    protected QxSdkState mQxSdkLoginState;
    protected string mAccessToken = "", mUid = ApiCommManager.DEFAULT_VALUE_UUID, mName = "";
    protected QxAuth? mAuth;
    protected QxPayment? mPayment;

    /// <summary>Called to update the open shop.</summary>
    public UpdateBuyDialog? updateBuyDialog;

    public QxSdkState QxSdkLoginState
    {
        get { lock (mSdkMsgLock) return mQxSdkLoginState; }
        set { lock (mSdkMsgLock) mQxSdkLoginState = value; }
    }

    public string AccessToken { get { lock (mSdkMsgLock) return mAccessToken; } }
    public string Uid { get { lock (mSdkMsgLock) return mUid; } }
    public string Name { get { lock (mSdkMsgLock) return mName; } }
    public QxAuth? Auth { get { lock (mSdkMsgLock) return mAuth; } }
    public QxPayment? Payment { get { lock (mSdkMsgLock) return mPayment; } }

    /// <summary>The player's name in the game.</summary>
    public string Role => SysUser.Instance.player_name ?? "";

    protected override void onAwake()
    {
        if (ApiCommManager.Instance is { } client) client.Account = this;
    }

    public virtual string ServerId => "0";
    public virtual string AppId => "0";
    public virtual string MerchantId => "0";
    public virtual string AppKey => "0";
    public virtual string ServerName => "test";
    public virtual string Channel => "Windows";
    public virtual string GetGameDeviceId => "";

    public virtual void SdkInit() => App.Log("sdk base: SdkInit");

    /// <param name="type">Which kind of account; null for the plain login.</param>
    public virtual void SdkLogin(int? type = null) => App.Log("sdk base: SdkOpenLoginView" + type);

    public virtual void SdkLogout()
    {
        ForgetAccount();
        App.Log("sdk base: SdkLogout");
    }

    [ForPatches] public virtual void SdkRealName() => App.Log("sdk base: 实名制");
    public virtual void SdkCreateRole(string name, string roleid) => App.Log("sdk base: 创建角色");
    public virtual void SdkUserInfo() => App.Log("sdk base: 获取用户信息");

    public virtual void SdkNotifyGameServer(string serverId, string serverName, string roleid, string roleName) =>
        App.Log($"sdk base: 通知游戏区服 {serverId}, {serverName}, {roleid}, {roleName}");

    /// <param name="orderNumber">The game server's number of the order.</param>
    /// <param name="money">The price, as a whole number.</param>
    /// <param name="productCount">How much is bought, as a whole number.</param>
    /// <param name="extension">A text that the game server gets back.</param>
    public virtual void SdkPay(string itemId_ios_only, string orderNumber, string money, string productName,
        string productCount, string productDescription, string extension, string total_fee)
    {
    }

    public void InitializePurchasing() => Purchases?.InitializePurchasing();

    protected void ForgetAccount()
    {
        QxSdkLoginState = QxSdkState.OffLine;
        mUid = ApiCommManager.DEFAULT_VALUE_UUID;
        ApiCommManager.Instance?.CleanUserInfo();
    }
}
