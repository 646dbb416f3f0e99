namespace Quorel.Server.Answers;

/// <summary>
/// Answers the calls of friends, with every list that may have changed: the client forgets those that are missing.
/// </summary>
static class FriendCalls
{
    public static void Add(CallTable calls)
    {
        calls.On(Calls.InfoFriend, Lists);
        calls.On(Calls.PerformanceSupport,
            visit => new Api.Performance.Support.Response.Main
            {
                friend_list = visit.FriendList(Visit.IsFriend), guest_list = visit.Guests(forShow: true)
            });
        calls.On(Calls.FriendRequest, Ask);
        calls.On(Calls.FriendAgree, Agree);
        calls.On(Calls.FriendDeny, (visit, request) =>
        {
            Part(visit, request.target_player_id_list, Visit.Asking);
            return new Api.Friend.Deny.Response.Main
            {
                friend_accept_list_date = visit.NowText, friend_accept_list = visit.FriendList(Visit.Asking)
            };
        });
        calls.On(Calls.FriendCancel, (visit, request) =>
        {
            // The neighbour accepted before the player took the request back.
            if (request.target_player_id_list is [var only] && visit.Friend(only) is { state: Visit.IsFriend })
                return enStatusCode.AlreadyFriend;
            bool partly = Part(visit, request.target_player_id_list, Visit.Asked);
            return new Api.Friend.Cancel.Response.Main
            {
                friend_request_list = visit.FriendList(Visit.Asked), friend_list_date = visit.NowText,
                friend_list = visit.FriendList(Visit.IsFriend),
                partial_failure_flag = partly ? 1 : 0,
            };
        });
        calls.On(Calls.FriendDelete, (visit, request) =>
        {
            if (visit.Friend(request.target_player_id) is not { state: Visit.IsFriend })
                return enStatusCode.AlreadyNotFriend;
            Part(visit, [request.target_player_id], Visit.IsFriend);
            return new Api.Friend.Delete.Response.Main
            {
                friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.IsFriend)
            };
        });
        calls.On(Calls.FriendGood, Flower);
        calls.On(Calls.FriendSearch,
            (visit, request) => visit.House.Data.s_neighbour!
                .FirstOrDefault(one => Neighbours.PublicIdOf(one) == request.public_id)
                is { } found
                ? new Api.Friend.Search.Response.Main { guest_list = [Neighbours.Show(visit.House, found, visit.Now)] }
                : enStatusCode.PlayerNotFound);
        calls.On(Calls.FriendListread, (visit, _) => Seen(visit, Visit.IsFriend));
        calls.On(Calls.FriendAcceptlistread, (visit, _) => Seen(visit, Visit.Asking));
    }

    static Answer<Api.Info.Friend.Response.Main> Lists(Visit visit, Api.Info.Friend.Request.Main request)
    {
        if (request.all_flag != 1) return new Api.Info.Friend.Response.Main { guest_list = visit.Guests() };
        visit.LetNeighboursAnswer(newDay: false);
        return new Api.Info.Friend.Response.Main
        {
            friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.IsFriend),
            friend_request_list = visit.FriendList(Visit.Asked),
            friend_accept_list_date = visit.NowText, friend_accept_list = visit.FriendList(Visit.Asking),
            guest_list = visit.Guests(),
        };
    }

    static Answer<Api.Friend.Request.Response.Main> Ask(Visit visit, Api.Friend.Request.Request.Main request)
    {
        if (Neighbours.Find(visit.House, request.target_player_id) is null) return enStatusCode.PlayerNotFound;
        var known = visit.Friend(request.target_player_id);
        if (known is { state: Visit.IsFriend }) return enStatusCode.AlreadyFriend;
        if (visit.Friends(Visit.IsFriend).Count() >= visit.FriendsAtMost) return enStatusCode.FullMyFriendList;
        switch (known)
        {
            case { state: Visit.Asked }: return enStatusCode.AlreadyFriendRequest;
            case { state: Visit.Asking } note:
                // Both the player and the neighbour have asked, which makes them friends.
                visit.Befriend(note);
                visit.Did(Deed.FriendsAsked);
                return new Api.Friend.Request.Response.Main
                {
                    friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.IsFriend)
                };
        }
        visit.Meet(request.target_player_id, Visit.Asked);
        visit.Did(Deed.FriendsAsked);
        return new Api.Friend.Request.Response.Main { friend_request_list = visit.FriendList(Visit.Asked) };
    }

    static Answer<Api.Friend.Agree.Response.Main> Agree(Visit visit, Api.Friend.Agree.Request.Main request)
    {
        bool full = false, gone = false;
        foreach (uint id in request.target_player_id_list ?? [])
        {
            if (visit.Friend(id) is not { state: Visit.Asking } note) gone = true;
            else if (visit.Friends(Visit.IsFriend).Count() >= visit.FriendsAtMost) full = true;
            else visit.Befriend(note);
        }
        if (full && request.target_player_id_list!.Length == 1) return enStatusCode.FullMyFriendList;
        return new Api.Friend.Agree.Response.Main
        {
            friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.IsFriend),
            friend_accept_list_date = visit.NowText,
            friend_accept_list = visit.FriendList(Visit.Asking),
            partial_failure_flag = gone ? 1 : 0, partial_full_flag = full ? 1 : 0,
        };
    }

    /// <summary>
    /// Ends friendships or requests between the player and neighbours; true when one of them had ended already.
    /// </summary>
    static bool Part(Visit visit, uint[]? ids, int state)
    {
        bool gone = (ids ?? []).Any(id => visit.Friend(id)?.state != state);
        var notes = visit.Player.Notes;
        if (state == Visit.IsFriend) notes.parted = [.. (notes.parted ?? []).Concat(visit.Friends(state)
            .Where(note => ids!.Contains(note.id))).Where(note => note.flower_day == visit.Day)];
        Rows.Remove(ref notes.friends, note => note.state == state && ids!.Contains(note.id));
        return gone;
    }

    /// <summary>Gives a flower to each friend, once a day, for which the player gets posies.</summary>
    static Answer<Api.Friend.Good.Response.Main> Flower(Visit visit, Api.Friend.Good.Request.Main request)
    {
        var friends = (request.target_player_id_list ?? []).Distinct().Select(visit.Friend).OfType<FriendNote>()
            .Where(note => note.state == Visit.IsFriend).ToList();
        int flowers = friends.Count(note => note.flower_day != visit.Day),
            posies = flowers * (int)visit.House.Rule("posy_flower");
        if (posies > 0 && !visit.Receive((int)ItemType.FriendPoint, posies, null))
            return enStatusCode.UpperLimit;
        foreach (var note in friends) note.flower_day = visit.Day;
        if (flowers > 0) visit.Did(Deed.Flowers, flowers);
        return new Api.Friend.Good.Response.Main
        {
            friend_flower = new()
            {
                item_event_info = posies == 0 ? [] : [new() { type = (int)ItemType.FriendPoint, num = posies }]
            },
            friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.IsFriend),
            remove_flag = friends.Count < request.target_player_id_list?.Length ? 1 : 0,
        };
    }

    static enStatusCode Seen(Visit visit, int state)
    {
        foreach (var note in visit.Friends(state)) note.is_new = 0;
        if (state == Visit.IsFriend) visit.Announce.friend_flag = 0;
        else visit.Announce.friend_accept_flag = 0;
        return enStatusCode.OK;
    }
}
