using Comm.Core.Api;

namespace Quorel.Net;

/// <summary>
/// The client's memory of the server: the last answer of every call, and the player's data and the master data merged
/// from them. Everything here belongs to the main thread.
/// </summary>
public sealed partial class DataStore
{
    /// <summary>The master tables that come with the calls InfoLow and InfoEvent, never with InfoBasic.</summary>
    static readonly HashSet<string> s_tablesNotInBasic = ["m_voice", "m_voice_package", "m_emergency_flag",
        "m_event_card_star", "m_event_card_level", "m_event_card_specialtraining"];

    /// <summary>The calls whose answers stay valid for the whole run.</summary>
    static readonly HashSet<enApiType> s_callsWithKeptAnswers =
    [
        enApiType.CardAlbum, enApiType.CardIntimacy, enApiType.DeckGet, enApiType.EventGet, enApiType.ExchangeGet,
        enApiType.IllustalbumGet, enApiType.LessonGet, enApiType.LessonSweep, enApiType.MusicGet,
        enApiType.ShopCheckGameServerPayResule, enApiType.TitleGet, enApiType.VersionResource, enApiType.NetworkConfig,
    ];

    readonly Root?[] m_answers = new Root?[Calls.All.Count];
    UserObject? m_userData;
    MasterObject? m_masterData;
    FriendBundleData? m_friendBundleData;

    public UserObject userData => m_userData ??= new();
    public MasterObject masterData => m_masterData ??= new();
    public FriendBundleData friendBundleData => m_friendBundleData ??= new();

    /// <summary>The bodies of the last information answers; null until the call has been answered.</summary>
    public Comm.Core.Api.Info.Config.Response.Main? configData => InfoConfig?.body;
    public Comm.Core.Api.Info.Low.Response.Main? lowData => InfoLow?.body;
    public Comm.Core.Api.Info.Event.Response.Main? eventData => InfoEvent?.body;

    /// <summary>The server's date and time in its last answer, as text; empty before the first.</summary>
    public string LatestExecuteDate { get; private set; } = "";
    public string LatestDialogMessage { get; private set; } = "";

    /// <summary>Whether the server refuses this version of the application.</summary>
    public bool ExistNewVerApp { get; internal set; }

    /// <summary>Counts the replacements of the player's status, so that the stamina clocks notice them.</summary>
    public int CountOfUpdatedUStatus { get; private set; }

    internal void KeepAnswer(enApiType call, Root answer) => m_answers[(int)call] = answer;

    /// <summary>Forgets a call's last answer, so that it isn't taken for the answer to the next call.</summary>
    internal void Purge(enApiType call)
    {
        if (call != enApiType.NetworkConfig) m_answers[(int)call] = null;
    }

    /// <summary>Forgets the last answers of all calls, except for those that stay valid for the whole run.</summary>
    [ForPatches] public void PurgeAll()
    {
        foreach (var call in Calls.All)
            if (!s_callsWithKeptAnswers.Contains(call.Type)) m_answers[(int)call.Type] = null;
    }

    /// <summary>
    /// Whether a status comes from the server. Higher numbers are set by the client, when no answer could be read.
    /// </summary>
    internal static bool IsFromServer(int? status) => status is >= 1 and < (int)enStatusCode.PhysicalError;

    /// <summary>Notes the server's date and its message, unless they are empty.</summary>
    internal void NoteDateAndDialogText(Root answer)
    {
        if (IsFromServer(answer.status_code) && !string.IsNullOrEmpty(answer.execute_date))
            LatestExecuteDate = answer.execute_date;
        if (!string.IsNullOrEmpty(answer.dialog_message)) LatestDialogMessage = answer.dialog_message;
    }

    /// <summary>Forgets the player's data, as another player uses this device from now on.</summary>
    public void InitForUserChange() => (m_userData, m_friendBundleData) = (null, null);

    internal void SetUserData(UserObject? user)
    {
        m_userData = user;
        CountOfUpdatedUStatus++;
    }

    /// <summary>Takes over all of the profile, and every table that another set of player data carries.</summary>
    [ForPatches] public void MergeUserData(UserObject? newData)
    {
        if (newData == null) return;
        var user = userData;
        TableMerge.CopyValues(newData, user);
        user.player_name = RemoveBannedWords(newData.player_name);
        user.heroine_name = RemoveBannedWords(newData.heroine_name);
        user.self_introduction = RemoveBannedWords(newData.self_introduction);
        MergeUserData((IMessage)newData);
    }

    /// <summary>Takes over every user table that the record carries, also those in its <c>item_save_info</c>.</summary>
    internal void MergeUserData(IMessage? record)
    {
        if (record is null) return;
        TableMerge.Merge(record, userData, name =>
        {
            if (name == "u_status") CountOfUpdatedUStatus++;
        });
        MergeUserData(FindChangedTables(record));
    }

    /// <summary>Returns the player's tables that a call has changed. Not all answers have a place for them.</summary>
    internal static ItemSaveInfoObject? FindChangedTables(IMessage record) =>
        record.GetType().GetField("item_save_info")?.GetValue(record) as ItemSaveInfoObject;

    internal void MergeMasterData(MasterObject master)
    {
        TableMerge.Merge(master, masterData, exceptTables: s_tablesNotInBasic);
        masterData.basic_revision = master.basic_revision;
        masterData.low_revision_flag = master.low_revision_flag;
        masterData.manifesto_revision_flag = master.manifesto_revision_flag;
        masterData.event_revision_flag = master.event_revision_flag;
    }

    internal void MergeMasterData(Comm.Core.Api.Info.Low.Response.Master.MasterObject? master) => MergeSubset(master);
    internal void MergeMasterData(Comm.Core.Api.Info.Event.Response.Master.MasterObject? master) => MergeSubset(master);

    void MergeSubset(IMessage? master)
    {
        if (master != null) TableMerge.Merge(master, masterData);
    }

    /// <summary>The four lists of the player's friends.</summary>
    public sealed class FriendBundleData
    {
        public enum enType { Friend, FriendRequest, FriendAccept, Guest }

        const int ListCount = (int)enType.Guest + 1;

        /// <summary>The lists in the order of <see cref="enType"/>.</summary>
        readonly FriendListObject[]?[] m_lists = new FriendListObject[]?[ListCount];

        public FriendListObject[]? friendList => m_lists[(int)enType.Friend];

        /// <summary>The players whom the player has asked to be friends.</summary>
        public FriendListObject[]? friendRequestList => m_lists[(int)enType.FriendRequest];

        /// <summary>The players who have asked to be friends, and wait for an answer.</summary>
        public FriendListObject[]? friendAcceptList => m_lists[(int)enType.FriendAccept];
        public FriendListObject[]? guestList => m_lists[(int)enType.Guest];

        /// <summary>The server's dates of the friends' list and the waiting requests; null before the first.</summary>
        public string? DateFriendList { get; internal set; }
        public string? DateFriendAccept { get; internal set; }

        /// <summary>Replaces one of the lists. Null empties it.</summary>
        internal void Merge(enType kind, FriendListObject[]? list) => m_lists[(int)kind] = list;
    }
}
