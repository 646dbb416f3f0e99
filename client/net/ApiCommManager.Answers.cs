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
        public MasterObject? Delivered { get; init; }

        /// <summary>The answer as its cache keeps it, or null.</summary>
        public byte[]? Packed { get; init; }
    }

    protected override Func<enStatusCode> ParseRespBodyAsMsgPack(Task task, byte[] body)
    {
        var answer = Read(task.Call, body);
        return () => ApplyAnswer(task, answer);
    }

    Answer Read(Call call, byte[] body)
    {
        var root = call.ReadAnswer(body);
        if (call.Type == enApiType.GmtoolMakemaster && root.status_code == (int)enStatusCode.OK)
        {
            GMTools.SaveStreamToFiles(body);
            return new(null);
        }
        if (root.status_code != (int)enStatusCode.OK) return new(root);
        CheckTables(root.Body);
        switch (root.Body)
        {
            case Api.Info.Basic.Response.Main { master: not null }:
                var file = DownloadedMasterFile.Read()
                    ?? throw new WireException("the downloaded master file is missing");
                var basic = Wire.Unpack<Root<Api.Info.Basic.Response.Main>>(
                    file.GetBuffer().AsMemory(0, (int)file.Length));
                return new(root) { Delivered = basic.body?.master };
            case Api.Info.Low.Response.Main low:
                return new(root) { Packed = InfoCache.Low.Pack(low) };
            case Api.Info.Event.Response.Main news:
                return new(root) { Packed = InfoCache.Event.Pack(news) };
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
            case Api.Info.Low.Response.Main { master: { } low }: TableMerge.Check(low, typeof(MasterObject)); break;
            case Api.Info.Event.Response.Main { master: { } news }: TableMerge.Check(news, typeof(MasterObject)); break;
            default:
                TableMerge.Check(body, typeof(UserObject));
                if (DataStore.FindSavedItems(body) is { } saved) TableMerge.Check(saved, typeof(UserObject));
                break;
        }
    }

    /// <summary>The file with the master data, which is downloaded before the title.</summary>
    AppFileInfo DownloadedMasterFile =>
        new("Asset/resource/string/"
            + (DataStoreReader.VersionResource?.body?.master is > 0 and var number
                ? $"infobasic_{number}.bin"
                : "infobasic.bin"));

    enStatusCode ApplyAnswer(Task task, Answer answer)
    {
        if (answer.Root is not { } root) return enStatusCode.OK;
        DataStoreReader.KeepAnswer(task.Call.Type, root);
        DataStoreReader.NoteDateAndMessage(root);
        var status = (enStatusCode)root.status_code;
        DataStoreReader.ExistNewVerApp = status == enStatusCode.RequiredNewestVersion;
        if (status == enStatusCode.RequiredPlayerInfo)
        {
            DataStoreReader.InitForUserChange();
            PlayerId = "0";
        }
        if (status == enStatusCode.OK) Merge(task, answer, root.Body);
        return status;
    }

    void Merge(Task task, Answer answer, IMessage? body)
    {
        var store = DataStoreReader;
        var friends = store.friendBundleData;
        switch (body)
        {
            case Api.Info.Config.Response.Main config:
                RevTerms = FormatNumber(config.terms_revision);
                break;
            case Api.Info.Basic.Response.Main basic:
                MergeBasic(basic, answer.Delivered);
                break;
            case Api.Info.Low.Response.Main low:
                store.MergeMasterData(low.master);
                if (answer.Packed != null) InfoCache.Low.Save(answer.Packed, low.low_revision);
                break;
            case Api.Info.Event.Response.Main news:
                store.MergeMasterData(news.master);
                if (answer.Packed != null) InfoCache.Event.Save(answer.Packed, news.event_revision);
                break;

            case Api.Info.Friend.Response.Main lists:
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
            case Api.Friend.Agree.Response.Main agreed:
                friends.Merge(enType.Friend, agreed.friend_list);
                friends.Merge(enType.FriendAccept, agreed.friend_accept_list);
                friends.DateFriendList = agreed.friend_list_date;
                friends.DateFriendAccept = agreed.friend_accept_list_date;
                break;
            case Api.Friend.Cancel.Response.Main cancelled:
                friends.Merge(enType.FriendRequest, cancelled.friend_request_list);
                friends.Merge(enType.Friend, cancelled.friend_list);
                break;
            case Api.Friend.Delete.Response.Main deleted:
                friends.Merge(enType.Friend, deleted.friend_list);
                friends.DateFriendList = deleted.friend_list_date;
                break;
            case Api.Friend.Deny.Response.Main denied:
                friends.Merge(enType.FriendAccept, denied.friend_accept_list);
                friends.DateFriendAccept = denied.friend_accept_list_date;
                break;
            case Api.Friend.Good.Response.Main good:
                store.MergeUserData(good);
                friends.Merge(enType.Friend, good.friend_list);
                friends.DateFriendList = good.friend_list_date;
                break;
            case Api.Friend.Request.Response.Main { friend_list_date: null } asked:
                friends.Merge(enType.FriendRequest, asked.friend_request_list);
                store.MergeUserData(asked);
                break;
            case Api.Friend.Request.Response.Main befriended:
                // The other player had asked before, so the two are friends at once.
                friends.Merge(enType.Friend, befriended.friend_list);
                friends.Merge(enType.FriendAccept, friends.friendAcceptList?.ExceptBy(
                    (befriended.friend_list ?? []).Select(static one => one.player_id), static one => one.player_id)
                    .ToArray());
                friends.DateFriendList = befriended.friend_list_date;
                store.MergeUserData(befriended);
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
                break;

            default:
                store.MergeUserData(body);
                store.MergeProfile(body);
                if (task.Call.Type == enApiType.TransferRegister) PlayerId = "0";
                break;
        }
    }

    void MergeBasic(Api.Info.Basic.Response.Main basic, MasterObject? downloaded)
    {
        var master = basic.master!;
        if (downloaded != null) DataStoreReader.MergeMasterData(downloaded);
        DataStoreReader.MergeMasterData(master);
        DataStoreReader.SetUserData(basic.user);
        RevBasic = FormatNumber(master.basic_revision);
        PlayerId = FormatNumber(DataStoreReader.userData.player_id);
        if (master.low_revision_flag > 0) InfoCache.Low.Forget();
        if (master.event_revision_flag > 0) InfoCache.Event.Forget();
        if (master.manifesto_revision_flag > 0) AppResourceManager.DeleteSaveData();
    }
}
