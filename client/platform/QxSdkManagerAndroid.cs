namespace Quorel.Platform;

/// <summary>The account in editions with the publisher's library, which answers calls with messages.</summary>
public sealed class QxSdkManagerAndroid : WkCallbackListerner
{
    /// <summary>The stores and partners through which the publisher sells, sent by their numbers.</summary>
    public enum QxSDKChannel
    {
        UC九游 = 1, 百度, SLL360, 小米, PPS, 新浪平台, YQB178平台, 当乐 = 15, 豌豆荚, OPPO, 优酷, 拇指玩, 布卡, SSJJ4399, SQ37, vivo, Nimbo,
        华为, 联想, 金立, 酷派, 滴滴打车, 斗鱼, 酷狗, 今日头条, 应用宝, 偶玩, 魅族, 美图, 乐视, 搜狗, 靠谱, XY助手, 安智, 果盘 = 43, PPTV, 啪啪 = 46, 朋友玩, 应用宝新,
        虎扑 = 50, 豌豆荚新, 努比亚, 快看,
    }

    string? mChannel;

    public override string ServerId => PublisherSettings.Current.ServerId;
    public override string AppId => PublisherSettings.Current.AppId;
    public override string MerchantId => PublisherSettings.Current.MerchantId;
    public override string AppKey => PublisherSettings.AppKey;
    public override string ServerName => PublisherSettings.Current.ServerName;

    /// <summary>The number of the store or partner that has sold the game. It is asked for once in a run.</summary>
    public override string Channel => mChannel ??= App.OvoChannnel switch
    {
        OvoChannel.android_uo => WkGameSdk.channel() ?? "",
        OvoChannel.android_cps => "10",
        OvoChannel.android_nim => "24",
        OvoChannel.android_tw_google => "3001",
        OvoChannel.android_tw_mycard => "3002",
        _ => "err",
    };

    /// <summary>Whether the game was sold in one certain store, which has two numbers.</summary>
    public bool IsDARUV => Channel is "33" or "48"; // two numbers of one store
    protected override bool IsStoreEdition => App.isAndroidUO && IsDARUV;

    protected override void onAwake()
    {
        base.onAwake();
        // On a machine without the publisher's library a stand-in does its work.
        if (Object.Get<IPublisherSdk>() == null) Object.Add<PublisherStandIn>();
        SdkInit();
    }

    /// <summary>Handles the library's messages, except for those that end the program.</summary>
    public void NativeMessageHandler(string jsonstr)
    {
        lock (mSdkMsgLock) HandleMessage(jsonstr, mayEndProgram: false, writesToLog: true);
    }

    public override void SdkInit() =>
        RunAndLog(nameof(SdkInit), () => WkGameSdk.init(debug: false, MerchantId, AppId, ServerId, AppKey));
    public override void SdkLogin(int? type = null) => RunAndLog(nameof(SdkLogin), () => WkGameSdk.login(type));
    public override void SdkLogout() => RunAndLog(nameof(SdkLogout), WkGameSdk.logout);
    public override void SdkRealName() { }
    public override void SdkCreateRole(string name, string roleid) => WkGameSdk.createRole(name, roleid);
    public override void SdkUserInfo() => RunAndLog(nameof(SdkUserInfo), WkGameSdk.getUserInfo);

    public override void SdkNotifyGameServer(string serverId, string serverName, string roleid, string roleName) =>
        RunAndLog(nameof(SdkNotifyGameServer), () => WkGameSdk.notifyZone(serverId, serverName, roleid, roleName));

    /// <summary>Logs a call before and after, so that the log shows when it hangs or fails in the library.</summary>
    static void RunAndLog(string operation, Action call)
    {
        App.Log(operation + " begins");
        call();
        App.Log(operation + " ends");
    }

    public override void SdkPay(string itemId_ios_only, string orderNumber, string money, string productName,
        string productCount, string productDescription, string extension, string total_fee) =>
            WkGameSdk.pay(Uid, Name, Role, ServerId, int.Parse(money, CultureInfo.InvariantCulture),
                int.Parse(productCount, CultureInfo.InvariantCulture), orderNumber, productName,
                productDescription, extension);

    // Test calls for developers.
    [ForPatches]
    public void SdkCreateRoleTest() => RunAndLog(nameof(SdkCreateRoleTest), () => SdkCreateRole("test001", "10000"));

    [ForPatches] public void SdkPayTest() =>
        RunAndLog(nameof(SdkPayTest),
            () => SdkPay("test_itemId", $"test{Uid}{DateTime.Now:yyyyMMddHHmmss}", "9988", "test_productName", "123",
                "test_productDescription", "test_extension", "1000000"));

    public static void trackEvent(string eventName, string[] eventkeys, string[] eventValues) =>
        WkGameSdk.trackEvent(eventName, eventkeys, eventValues);
}
