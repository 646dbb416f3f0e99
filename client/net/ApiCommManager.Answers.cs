using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Assets;
using Quorel.Platform;

namespace Quorel.Net;

// What becomes of an answer: a worker unpacks it whole, then the main thread merges it between two frames. So an answer
// that can't be read changes nothing, and no screen sees half of one.
public sealed partial class ApiCommManager
{
    /// <param name="Root">Null when the call's answer is no message.</param>
    sealed record Answer(Root? Root)
    {
        /// <summary>The master data that was downloaded as a file, below that of the answer.</summary>
        public MasterObject? Delivered { get; init; }

        /// <summary>What the call's cache keeps.</summary>
        public byte[]? Packed { get; init; }
    }

    /// <summary>Work on a worker thread. Its answer is null when there was none to be had.</summary>
    sealed class Reading
    {
        public bool IsDone { get; private set; }
        public Answer? Answer { get; private set; }

        public Reading(Func<Answer?> read)
        {
            var scene = Scene.Current;
            Task.Run(() =>
            {
                Answer? answer = null;
                try { answer = read(); }
                catch (Exception e) { App.LogWarning($"An answer can't be read: {e.Message}"); }
                scene.Post(() => (Answer, IsDone) = (answer, true));
            });
        }
    }

    /// <summary>Null for a call that is never kept.</summary>
    static Reading? ReadCache(enApiType type) =>
        InfoCache.Of(type) is { } cache ? new(() => cache.Read() is { } root ? new Answer(root) : null) : null;

    Reading ReadAnswer(Call call, byte[] body)
    {
        string master = DataStoreReader.VersionResource?.body?.master is > 0 and var number ? $"infobasic_{number}.bin" : "infobasic.bin";
        var delivered = new AppFileInfo("Asset/resource/string/" + master);
        return new(() => Read(call, body, delivered));
    }

    static Answer Read(Call call, byte[] body, AppFileInfo delivered)
    {
        if (call.Type == enApiType.GmtoolMakemaster) GMTools.SaveStreamToFiles(body);
        var root = call.ReadAnswer(body);
        if (root is not { status_code: (int)enStatusCode.OK }) return new(root);
        switch (root.Body)
        {
            case Api.Info.Basic.Response.Main { master: not null }:
                var file = delivered.Read() ?? throw new WireException("the downloaded master file is missing");
                var basic = Wire.Unpack<Root<Api.Info.Basic.Response.Main>>(file.GetBuffer().AsMemory(0, (int)file.Length));
                return new(root) { Delivered = basic.body?.master };
            case Api.Info.Low.Response.Main low:
                return new(root) { Packed = InfoCache.Low.Pack(low) };
            case Api.Info.Event.Response.Main news:
                return new(root) { Packed = InfoCache.Event.Pack(news) };
            case null or Api.Info.Basic.Response.Main when call.Type is enApiType.InfoBasic or enApiType.InfoConfig or enApiType.InfoLow or enApiType.InfoEvent:
                throw new WireException($"{call.Type} brought no data");
            default:
                return new(root);
        }
    }

    enStatusCode Take(ApiTask task, Answer? answer)
    {
        if (answer == null) return enStatusCode.ClientParseError;
        if (answer.Root is not { } root) return enStatusCode.OK;
        DataStoreReader.Keep(task.Call.Type, root);
        DataStoreReader.Note(root);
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

    void Merge(ApiTask task, Answer answer, IMessage? body)
    {
        var store = DataStoreReader;
        var friends = store.friendBundleData;
        switch (body)
        {
            case Api.Info.Config.Response.Main config:
                RevTerms = Text(config.terms_revision);
                break;
            case Api.Info.Basic.Response.Main basic:
                MergeBasic(basic, answer.Delivered);
                break;
            case Api.Info.Low.Response.Main low:
                store.MergeMasterData(low.master);
                if (answer.Packed != null) InfoCache.Low.Keep(answer.Packed, low.low_revision);
                break;
            case Api.Info.Event.Response.Main news:
                store.MergeMasterData(news.master);
                if (answer.Packed != null) InfoCache.Event.Keep(answer.Packed, news.event_revision);
                break;

            case Api.Info.Friend.Response.Main lists:
                if (task.Message is Api.Info.Friend.Request.Main { all_flag: 1 })
                {
                    (friends.friendList, friends.friendRequestList, friends.friendAcceptList) =
                        (lists.friend_list, lists.friend_request_list, lists.friend_accept_list);
                    (friends.DateFriendList, friends.DateFriendAccept) = (lists.friend_list_date, lists.friend_accept_list_date);
                }
                friends.guestList = lists.guest_list;
                break;
            case Api.Friend.Agree.Response.Main agreed:
                (friends.friendList, friends.friendAcceptList) = (agreed.friend_list, agreed.friend_accept_list);
                (friends.DateFriendList, friends.DateFriendAccept) = (agreed.friend_list_date, agreed.friend_accept_list_date);
                break;
            case Api.Friend.Cancel.Response.Main cancelled:
                (friends.friendRequestList, friends.friendList) = (cancelled.friend_request_list, cancelled.friend_list);
                break;
            case Api.Friend.Delete.Response.Main deleted:
                (friends.friendList, friends.DateFriendList) = (deleted.friend_list, deleted.friend_list_date);
                break;
            case Api.Friend.Deny.Response.Main denied:
                (friends.friendAcceptList, friends.DateFriendAccept) = (denied.friend_accept_list, denied.friend_accept_list_date);
                break;
            case Api.Friend.Good.Response.Main good:
                store.MergeUserData(good);
                (friends.friendList, friends.DateFriendList) = (good.friend_list, good.friend_list_date);
                break;
            case Api.Friend.Request.Response.Main asked:
                // The one asked may have asked before: then they are friends at once.
                if (asked.friend_list_date != null) (friends.friendList, friends.DateFriendList) = (asked.friend_list, asked.friend_list_date);
                else friends.friendRequestList = asked.friend_request_list;
                store.MergeUserData(asked);
                break;
            case Api.Performance.Support.Response.Main support:
                (friends.friendList, friends.guestList) = (support.friend_list, support.guest_list);
                break;

            // The server has refused a score that can't be; it changed nothing.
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

    void MergeBasic(Api.Info.Basic.Response.Main basic, MasterObject? delivered)
    {
        var master = basic.master!;
        if (delivered != null) DataStoreReader.MergeMasterData(delivered);
        DataStoreReader.MergeMasterData(master);
        DataStoreReader.SetUserData(basic.user);
        RevBasic = Text(master.basic_revision);
        PlayerId = Text(DataStoreReader.userData.player_id);
        if (master.low_revision_flag > 0) InfoCache.Low.Forget();
        if (master.event_revision_flag > 0) InfoCache.Event.Forget();
        if (master.manifesto_revision_flag > 0) AppResourceManager.DeleteSaveData();
    }
}
