/*
 * Numbers the editions and build types, and sorts editions by platform and shop through extension
 * methods. The platform checks compare against the begin and end marks, so a new edition's number
 * must lie strictly between its platform's marks to be recognised.
 */
namespace Quorel.Core;

/// <summary>The editions of the game. Begin and end only mark ranges.</summary>
public enum OvoChannel
{
    ios_begin = 0, ios_nim = 1, ios_tw = 101, ios_end = 102,
    android_begin = 103, android_nim = 1000, android_uo = 2001, android_cps = 3001, android_tw_google = 4010,
    android_tw_mycard = 4020,
    android_end = 4021,
}

/// <summary>
/// cb and cb1 share the value 20, so comparisons and switches can't tell them apart.
/// </summary>
public enum OvoBuildType { qa = 10, cb = 20, cb1 = 20, cb2 = 22, yc = 30, ts = 40, ob = 50 }

public static class OvoChannelExtension
{
    /// <summary>
    /// Both marks are excluded: 1 and 101 pass, 0 and 102 don't.
    /// </summary>
    public static bool isIOS(this OvoChannel v) => v is > OvoChannel.ios_begin and < OvoChannel.ios_end;
    public static bool isIOSNim(this OvoChannel v) => v == OvoChannel.ios_nim;
    public static bool isIOSTw(this OvoChannel v) => v == OvoChannel.ios_tw;
    public static bool isAndroid(this OvoChannel v) => v is > OvoChannel.android_begin and < OvoChannel.android_end;
    public static bool isAndroidNim(this OvoChannel v) => v == OvoChannel.android_nim;
    public static bool isAndroidUo(this OvoChannel v) => v == OvoChannel.android_uo;
    public static bool isAndroidCps(this OvoChannel v) => v == OvoChannel.android_cps;
    public static bool isAndroidTw(this OvoChannel v) =>
        v is OvoChannel.android_tw_google or OvoChannel.android_tw_mycard;
    /// <summary>
    /// Covers 4010 to 4019; 4020 already belongs to the next check.
    /// </summary>
    public static bool isAndroidTWGp(this OvoChannel v) =>
        v is >= OvoChannel.android_tw_google and < OvoChannel.android_tw_mycard;
    public static bool isAndroidTWMc(this OvoChannel v) => v == OvoChannel.android_tw_mycard;
}
