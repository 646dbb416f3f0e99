using System.Text;

namespace Quorel.Net;

// The headers of every call, which say who is calling.
public sealed partial class ApiCommManager
{
    public const string SAVE_KEY_UUID = "uuid", SAVE_KEY_REVISION_TERMS = "revison_terms";
    public const string DEFAULT_VALUE_UUID = "00000000-0000-0000-0000-000000000000";

    /// <summary>The calls whose answers are large enough to be worth compressing.</summary>
    static readonly HashSet<enApiType> s_compressedCalls =
        [enApiType.InfoBasic, enApiType.BoxGet, enApiType.ScoutPlay, enApiType.LessonEnd, enApiType.CardstorageList];

    string? m_uuid, m_revsionTerms;
    bool m_firstReq = true;
    DateTime m_prevDateAppUser;
    long m_prevRequestIdAsLong;

    public IPlayerAccount? Account { get; set; }

    /// <summary>The clock that follows the server. While it is null the device's clock counts.</summary>
    public AppUser? AppUser { get; set; }

    /// <summary>Revisions of the data that this client holds.</summary>
    public string RevBasic { get; private set; } = "1";
    public string RevLow => InfoCache.LowInfo.Revision;
    public string RevEvent => InfoCache.EventInfo.Revision;
    public string RevManifest => AppResourceManager.Version is > 0 and var version ? FormatNumber(version) : "1";

    /// <summary>
    /// The revision of the terms that the player has accepted, or of the valid ones once the server has named them.
    /// </summary>
    public string RevTerms
    {
        get => m_revsionTerms ??= AppSaveDataManager.GetString(SAVE_KEY_REVISION_TERMS + Uuid, "0");
        private set => m_revsionTerms = value;
    }

    /// <summary>The <see cref="PlayerId"/> of a client whose player isn't known yet.</summary>
    public const string NoPlayer = "0";
    public string PlayerId { get; set; } = NoPlayer;

    public override string Uuid
    {
        get
        {
            if (Account?.Uid is not { Length: > 0 } uuid) return "";
            if (uuid != m_uuid) Uuid = uuid;
            return uuid;
        }
        set
        {
            m_uuid = value;
            AppSaveDataManager.SetString(SAVE_KEY_UUID, value);
            AppSaveDataManager.Save();
        }
    }

    public bool IsSignedIn => Uuid is not ("" or DEFAULT_VALUE_UUID);

    /// <summary>The id of the next call. It grows with every reading, whatever the clock does.</summary>
    public string RequestId
    {
        get
        {
            if (m_firstReq)
            {
                m_firstReq = false;
                m_prevRequestIdAsLong = 0;
                return "0";
            }
            var date = AppUser?.Now ?? Scene.Current.Clock.Now.DateTime;
            long milliseconds = (long)(date - DateTime.UnixEpoch).TotalMilliseconds;
            // Each id is greater than the one before, even when several calls are made in a millisecond.
            bool isSameMoment = date == m_prevDateAppUser;
            long nextId = m_prevRequestIdAsLong + 1;
            m_prevRequestIdAsLong = isSameMoment ? nextId : Math.Max(milliseconds, nextId);
            m_prevDateAppUser = date;
            return FormatNumber(m_prevRequestIdAsLong);
        }
    }

    (string Platform, string Server) Edition => App.OvoChannnel switch
    {
        OvoChannel.ios_nim => (Platform: "1", Server: "10001"),
        OvoChannel.android_nim => (Platform: "2", Server: "20001"),
        OvoChannel.android_cps => (Platform: "3", Server: "30001"),
        OvoChannel.android_uo => (Platform: "4", Server: "40001"),
        OvoChannel.ios_tw => (Platform: "91", Server: "910001"),
        OvoChannel.android_tw_mycard => (Platform: "93", Server: "910001"),
        OvoChannel.android_tw_google => (Platform: "92", Server: "910001"),
        _ => (Platform: "channel server id not configed", Server: "channel server id not configed"),
    };

    public string PlatformId => Edition.Platform;
    public string ServerId => Edition.Server;
    public static string AppVer => App.Version;
    public static string Model => Scene.Current.Device.Model;

    /// <summary>The version number in the name of the operating system.</summary>
    public static string PlatformVer => FindSystemVersion(Scene.Current.Device.System);

    public static string DeviceInfo =>
        $"{Scene.Current.Device.Id};{Scene.Current.Device.System};{Model};{App.BundleIdentity}";
    public string? QxAccessToken => Account?.AccessToken;

    /// <summary>The hours by which a tester's clock runs ahead, on servers that allow it. Empty in the game.</summary>
    public string ModifyHours { get; set; } = "";

    public void CleanUserInfo() => (Uuid, PlayerId) = (DEFAULT_VALUE_UUID, NoPlayer);

    public void ResetRequestId() => (m_firstReq, RequestId2) = (true, "0");

    public static string MD5(string text) =>
        Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(Encoding.UTF8.GetBytes(text)));

    protected override List<(string Name, string Value)> createReqHeader(Task task)
    {
        (string Name, string? Value)[] headers =
        [
            ("Content-Length", FormatNumber(task.Body.Length)),
            ("X-App-Version", AppVer),
            ("X-Revision-Low", RevLow),
            ("X-Revision-Event", RevEvent),
            ("X-Revision-Basic", RevBasic),
            ("X-Revision-Manifest", RevManifest),
            ("X-Platform-Id", PlatformId),
            ("X-Game-Id", Account?.AppId),
            ("X-Platform-Version", PlatformVer),
            ("X-Server-Id", ServerId),
            ("X-Model", Model),
            ("x-request-id", RequestId),
            ("x-request-id2", MD5(RequestId2)),
            ("X-Cnonce", MD5(RequestId)),
            ("X-Uuid", Uuid),
            ("X-Player-Id", PlayerId),
            ("X-Access-Token", QxAccessToken),
            ("X-Channel", Account?.Channel),
            ("X-Device-Info", DeviceInfo),
            ("X-Modify-Hours", ModifyHours), // by which a tester's clock runs ahead
            ("Accept-Encoding", s_compressedCalls.Contains(task.Call.Type) ? "gzip" : "identity"),
            ("Content-Type",
                task.SerializeTypeReq == enSerializeType.MsgPack ? "application/x-msgpack" : "application/x-json"),
        ];
        return [.. headers.Where(header => !string.IsNullOrEmpty(header.Value))
            .Select(header => (header.Name, header.Value!))];
    }

    static string FindSystemVersion(string system)
    {
        string[] wordsOfSystem = system.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (wordsOfSystem.FirstOrDefault(word => word.StartsWith("API")) is { Length: > 4 } api) return api[4..];
        if (OperatingSystem.IsWindows() && wordsOfSystem.Length > 1) return wordsOfSystem[1];
        bool isApple = OperatingSystem.IsIOS() || OperatingSystem.IsMacOS();
        return isApple && wordsOfSystem.Length > 0 ? wordsOfSystem[^1] : "1";
    }

    static string FormatNumber(long number) => number.ToString(CultureInfo.InvariantCulture);
}
