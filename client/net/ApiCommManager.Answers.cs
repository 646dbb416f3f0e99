/*
 * Turns the bytes of a server answer into changes of the data store, the player id, the revisions
 * and the cache files. Read does the slow half on a worker: it unpacks the record, checks its
 * tables, reads the downloaded master file and packs what will be cached. An Answer carries the
 * results over to ApplyAnswer, which runs on the main thread, notes what counts for any status,
 * and calls Merge only for OK. Answers from a cache file skip Read and enter at ApplyAnswer,
 * through startTask.
 */
using Comm.Core.Api;
using enType = Quorel.Net.DataStore.FriendBundleData.enType;

namespace Quorel.Net;

// What becomes of an answer: a worker unpacks it whole, then the main thread merges it between two frames. So an answer
// that can't be read changes nothing, and no screen sees half of one.
public sealed partial class ApiCommManager
{
    /// <param name="Root">Null when the answer was kept as a file.</param>
    sealed record Answer(Root? Root)
    {
        /// <summary>The master data that was downloaded as a file. The answer's own tables replace it.</summary>
        public MasterObject? DownloadedMaster { get; init; }

        /// <summary>The answer in the form of its cache file; null for answers that aren't cached.</summary>
        public byte[]? PackedForCache { get; init; }
    }

    /// <summary>
    /// Runs inside Parsing on a worker; only the returned function runs on the main thread. If Read
    /// throws, no function comes back, and RunTask reports ClientParseError to the caller.
    /// </summary>
    protected override Func<enStatusCode> ParseRespBodyAsMsgPack(Task task, byte[] body)
    {
        var answer = Read(task.Call, body);
        return () => ApplyAnswer(task, answer);
    }

    Answer Read(Call call, byte[] body)
    {
        var root = call.ReadAnswer(body);
        // This answer goes to files as raw bytes. The null Root then makes ApplyAnswer return OK
        // without touching the store.
        if (call.Type == enApiType.GmtoolMakemaster && root.status_code == (int)enStatusCode.OK)
        {
            GMTools.SaveStreamToFiles(body);
            return new(null);
        }
        // Refusals leave before the table checks and the "no data" case, so they keep their own
        // status instead of ending as ClientParseError.
        if (root.status_code != (int)enStatusCode.OK) return new(root);
        CheckTables(root.Body);
        switch (root.Body)
        {
            case Api.Info.Basic.Response.Main { master: not null }:
                // The name follows the resource version: version 12 reads infobasic_12.bin, while
                // a missing version or 0 reads infobasic.bin.
                var file = DownloadedMasterFile.Read()
                    ?? throw new WireException("the downloaded master file is missing");
                // GetBuffer may return more bytes than were written, so the slice ends at Length.
                var basic = Wire.Unpack<Root<Api.Info.Basic.Response.Main>>(
                    file.GetBuffer().AsMemory(0, (int)file.Length));
                return new(root) { DownloadedMaster = basic.body?.master };
            case Api.Info.Low.Response.Main lowAnswer:
                // Packed here so that the main thread only has to save the bytes.
                return new(root) { PackedForCache = InfoCache.LowInfo.Pack(lowAnswer) };
            case Api.Info.Event.Response.Main eventAnswer:
                return new(root) { PackedForCache = InfoCache.EventInfo.Pack(eventAnswer) };
            // An answer with master data was taken by the first case, so a basic answer gets here
            // only without it. Without this case, an empty body would count as a success and reach
            // the default branch of Merge.
            case null or Api.Info.Basic.Response.Main
                when call.Type
                    is enApiType.InfoBasic or enApiType.InfoConfig or enApiType.InfoLow or enApiType.InfoEvent:
                throw new WireException($"{call.Type} brought no data");
            default:
                return new(root);
        }
    }

    /// <summary>Throws if a table is incomplete, before anything of the answer is merged.</summary>
    static void CheckTables(IMessage? body)
    {
        switch (body)
        {
            case null: break;
            case Api.Info.Basic.Response.Main basic:
                if (basic.user != null) TableMerge.Check(basic.user, typeof(UserObject));
                if (basic.master != null) TableMerge.Check(basic.master, typeof(MasterObject));
                break;
            case Api.Info.Low.Response.Main { master: { } lowMaster }:
                TableMerge.Check(lowMaster, typeof(MasterObject));
                break;
            case Api.Info.Event.Response.Main { master: { } eventMaster }:
                TableMerge.Check(eventMaster, typeof(MasterObject));
                break;
            // Other answers may bring user tables in two places, directly in the body and in a
            // nested record of changes, so both are checked.
            default:
                TableMerge.Check(body, typeof(UserObject));
                if (DataStore.FindChangedTables(body) is { } changedTables)
                    TableMerge.Check(changedTables, typeof(UserObject));
                break;
        }
    }

    /// <summary>The file with the master data, which is downloaded before the title.</summary>
    AppFileInfo DownloadedMasterFile =>
        new("Asset/resource/string/"
            + (DataStoreReader.VersionResource?.body?.master is > 0 and var number
                ? $"infobasic_{number}.bin"
                : "infobasic.bin"));

    /// <summary>
    /// The returned status is what the call's callback receives. Cached answers come here with
    /// neither DownloadedMaster nor PackedForCache.
    /// </summary>
    enStatusCode ApplyAnswer(Task task, Answer answer)
    {
        if (answer.Root is not { } root) return enStatusCode.OK;
        DataStoreReader.KeepAnswer(task.Call.Type, root);
        DataStoreReader.NoteDateAndDialogText(root);
        var status = (enStatusCode)root.status_code;
        // Set anew by every answer, so the next one with another status clears it.
        DataStoreReader.ExistNewVerApp = status == enStatusCode.RequiredNewestVersion;
        // With PlayerId back at "0", the following calls no longer name the former player in their
        // X-Player-Id header.
        if (status == enStatusCode.RequiredPlayerInfo)
        {
            DataStoreReader.InitForUserChange();
            PlayerId = NoPlayer;
        }
        if (status == enStatusCode.OK) Merge(task, answer, root.Body);
        return status;
    }

    /// <summary>
    /// The first matching case wins, and only the default merges user data by itself. A special
    /// case whose answer also carries user data must therefore call MergeUserData, as the flower
    /// and friend request cases do.
    /// </summary>
    void Merge(Task task, Answer answer, IMessage? body)
    {
        var store = DataStoreReader;
        var friends = store.friendBundleData;
        switch (body)
        {
            case Api.Info.Config.Response.Main config:
                // Changes only the value in memory; the saved revision stays as it is.
                RevTerms = FormatNumber(config.terms_revision);
                break;
            case Api.Info.Basic.Response.Main basic:
                MergeBasic(basic, answer.DownloadedMaster);
                break;
            case Api.Info.Low.Response.Main lowAnswer:
                store.MergeMasterData(lowAnswer.master);
                // Null when the answer came from the cache file itself, which then needn't be
                // written again.
                if (answer.PackedForCache != null)
                    InfoCache.LowInfo.Save(answer.PackedForCache, lowAnswer.low_revision);
                break;
            case Api.Info.Event.Response.Main eventAnswer:
                store.MergeMasterData(eventAnswer.master);
                if (answer.PackedForCache != null)
                    InfoCache.EventInfo.Save(answer.PackedForCache, eventAnswer.event_revision);
                break;

            case Api.Info.Friend.Response.Main lists:
                // What was asked decides here, not what came back: unless all_flag was 1, only the
                // guests are merged, and the other lists and their dates stay.
                if (task.Message is Api.Info.Friend.Request.Main { all_flag: 1 })
                {
                    friends.Merge(enType.Friend, lists.friend_list);
                    friends.Merge(enType.FriendRequest, lists.friend_request_list);
                    friends.Merge(enType.FriendAccept, lists.friend_accept_list);
                    friends.DateFriendList = lists.friend_list_date;
                    friends.DateFriendAccept = lists.friend_accept_list_date;
                }
                friends.Merge(enType.Guest, lists.guest_list);
                break;
            case Api.Friend.Agree.Response.Main agreement:
                friends.Merge(enType.Friend, agreement.friend_list);
                friends.Merge(enType.FriendAccept, agreement.friend_accept_list);
                friends.DateFriendList = agreement.friend_list_date;
                friends.DateFriendAccept = agreement.friend_accept_list_date;
                break;
            case Api.Friend.Cancel.Response.Main cancellation:
                friends.Merge(enType.FriendRequest, cancellation.friend_request_list);
                friends.Merge(enType.Friend, cancellation.friend_list);
                break;
            case Api.Friend.Delete.Response.Main deletion:
                friends.Merge(enType.Friend, deletion.friend_list);
                friends.DateFriendList = deletion.friend_list_date;
                break;
            case Api.Friend.Deny.Response.Main denial:
                friends.Merge(enType.FriendAccept, denial.friend_accept_list);
                friends.DateFriendAccept = denial.friend_accept_list_date;
                break;
            case Api.Friend.Good.Response.Main flowerAnswer:
                store.MergeUserData(flowerAnswer);
                friends.Merge(enType.Friend, flowerAnswer.friend_list);
                friends.DateFriendList = flowerAnswer.friend_list_date;
                break;
            // A missing date means that the request is still pending. This case must stand before
            // the next one, which takes every other answer of this type.
            case Api.Friend.Request.Response.Main { friend_list_date: null } requestAnswer:
                friends.Merge(enType.FriendRequest, requestAnswer.friend_request_list);
                store.MergeUserData(requestAnswer);
                break;
            case Api.Friend.Request.Response.Main friendship:
                // The other player had asked before, so the two are friends at once.
                friends.Merge(enType.Friend, friendship.friend_list);
                // The answer brings no new list of received requests, so the local one is
                // filtered. If players 5, 7 and 9 had asked and 7 is now in friend_list, 5 and 9
                // remain.
                friends.Merge(enType.FriendAccept, friends.friendAcceptList?.ExceptBy(
                    (friendship.friend_list ?? [])
                    .Select(static friend => friend.player_id), static friend => friend.player_id)
                    .ToArray());
                friends.DateFriendList = friendship.friend_list_date;
                store.MergeUserData(friendship);
                break;
            case Api.Performance.Support.Response.Main support:
                friends.Merge(enType.Friend, support.friend_list);
                friends.Merge(enType.Guest, support.guest_list);
                break;

            // The server has refused an impossible score, and changed nothing.
            case Api.Etude.Start.Response.Main { injustice_flag: not 0 }:
            case Api.Outing.Start.Response.Main { injustice_flag: not 0 }:
            case Api.Performance.Start.Response.Main { injustice_flag: not 0 }:
            case Api.Work.End.Response.Main { injustice_flag: not 0 }:
                // The status stays OK, so the callback still sees a success, and a noted WorkEnd
                // call counts as delivered. These cases must precede the default, which would
                // merge the body.
                break;

            default:
                store.MergeUserData(body);
                store.MergeProfile(body);
                // The id stays "0" until a basic answer names the player again.
                if (task.Call.Type == enApiType.TransferRegister) PlayerId = NoPlayer;
                break;
        }
    }

    /// <summary>
    /// Relies on Read having refused an InfoBasic answer without master data.
    /// </summary>
    void MergeBasic(Api.Info.Basic.Response.Main basic, MasterObject? downloadedMaster)
    {
        var master = basic.master!;
        // Goes first, since the answer's own tables must win over those of the file.
        if (downloadedMaster != null) DataStoreReader.MergeMasterData(downloadedMaster);
        DataStoreReader.MergeMasterData(master);
        DataStoreReader.SetUserData(basic.user);
        RevBasic = FormatNumber(master.basic_revision);
        // Read back from the store, so it must follow SetUserData.
        PlayerId = FormatNumber(DataStoreReader.userData.player_id);
        // startTask looks into the cache only when a call's turn comes, so InfoLow and InfoEvent
        // calls already waiting in the queue are affected too.
        if (master.low_revision_flag > 0) InfoCache.LowInfo.Forget();
        if (master.event_revision_flag > 0) InfoCache.EventInfo.Forget();
        bool hasNewManifest = master.manifesto_revision_flag > 0;
        if (hasNewManifest) AppResourceManager.DeleteSaveData(); // the next start downloads the manifest anew
    }
}
