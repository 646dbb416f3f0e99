namespace Quorel.Platform;

/// <summary>What the publisher gave this edition; its key stands in the delivered settings, not in the code.</summary>
sealed record PublisherSettings(string ServerId, string AppId, string MerchantId, string ServerName)
{
    /// <summary>
    /// The delivered keys: the publisher's by the name of the edition, and that of the attribution service.
    /// </summary>
    const string KeysPath = "System/PublisherKeys", Attribution = "attribution";

    public static PublisherSettings Current => App.OvoChannnel switch
    {
        OvoChannel.android_uo => new("1211", "988", "1", "Nim一区"),
        OvoChannel.android_cps => new("1212", "990", "1", "Nim一区"),
        OvoChannel.android_tw_google => new("1331", "1109", "1", "Harlo區"),
        OvoChannel.android_tw_mycard => new("1333", "1111", "1", "Harlo區"),
        _ => new("506", "265", "1", "Nim一区"),
    };

    public static string AppKey => FindKey(App.OvoChannnel.ToString()) ?? FindKey(nameof(OvoChannel.android_nim)) ?? "";
    public static string AttributionKey => FindKey(Attribution) ?? "";

    static string? FindKey(string name) =>
        Scene.Current.Assets.Get<Dictionary<string, string>>(KeysPath)?.GetValueOrDefault(name);
}
