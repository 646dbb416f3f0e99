namespace Quorel.Platform;

/// <summary>What the publisher gave this edition; its key stands in the delivered settings, not in the code.</summary>
sealed record PublisherSettings(string ServerId, string AppId, string MerchantId, string ServerName)
{
    /// <summary>
    /// The delivered keys: the publisher's by the name of the edition, and that of the attribution service.
    /// </summary>
    const string KeysPath = "System/PublisherKeys", AttributionKeyName = "attribution";

    public static PublisherSettings Current => App.OvoChannnel switch
    {
        OvoChannel.android_uo =>
            new(ServerId: "1211", AppId: "988", MerchantId: "1", ServerName: "Nim一区"),
        OvoChannel.android_cps =>
            new(ServerId: "1212", AppId: "990", MerchantId: "1", ServerName: "Nim一区"),
        OvoChannel.android_tw_google =>
            new(ServerId: "1331", AppId: "1109", MerchantId: "1", ServerName: "Harlo區"),
        OvoChannel.android_tw_mycard =>
            new(ServerId: "1333", AppId: "1111", MerchantId: "1", ServerName: "Harlo區"),
        _ => new(ServerId: "506", AppId: "265", MerchantId: "1", ServerName: "Nim一区"),
    };

    public static string AppKey => FindKey(App.OvoChannnel.ToString()) ?? FindKey(nameof(OvoChannel.android_nim)) ?? "";
    public static string AttributionKey => FindKey(AttributionKeyName) ?? "";

    static string? FindKey(string name) =>
        Scene.Current.Assets.Get<Dictionary<string, string>>(KeysPath)?.GetValueOrDefault(name);
}
