/*
 * Keeps the relations between the player and the neighbours, who are the other players of this
 * server's world. A relation is a note with one of three states: request sent, request received,
 * or friend. RequestFriendship and AcceptRequests add notes or turn them into friendships, and
 * EndRelations removes them for the calls that deny, cancel or delete. After a change the handlers
 * build the lists anew from the notes, so the answer shows the state after the call.
 */
namespace Quorel.Server.Answers;

/// <summary>
/// Answers the calls of friends, with every list that may have changed: the client forgets a list that is missing.
/// </summary>
static class FriendCalls
{
    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.InfoFriend, GetFriendLists);
        calls.Handle(Calls.PerformanceSupport,
            visit => new Api.Performance.Support.Response.Main
            {
                friend_list = visit.FriendList(Visit.StateFriend), guest_list = visit.Guests(forShow: true)
            });
        calls.Handle(Calls.FriendRequest, RequestFriendship);
        calls.Handle(Calls.FriendAgree, AcceptRequests);
        // Whether a request was already gone isn't reported here; the fresh list is the whole
        // answer.
        calls.Handle(Calls.FriendDeny, (visit, request) =>
        {
            EndRelations(visit, request.target_player_id_list, Visit.StateRequestReceived);
            return new Api.Friend.Deny.Response.Main
            {
                friend_accept_list_date = visit.NowText,
                friend_accept_list = visit.FriendList(Visit.StateRequestReceived)
            };
        });
        calls.Handle(Calls.FriendCancel, (visit, request) =>
        {
            // A player can't take his request back once the neighbour has accepted it.
            if (request.target_player_id_list is [var targetId]
                && visit.FindFriendNote(targetId) is { state: Visit.StateFriend })
                return enStatusCode.AlreadyFriend;
            // The check above covers a list with a single id. In a longer one, a neighbour who has
            // accepted isn't in StateRequestSent, so the friendship stays and only the partial
            // failure is reported.
            bool hasPartialFailure = EndRelations(visit, request.target_player_id_list, Visit.StateRequestSent);
            return new Api.Friend.Cancel.Response.Main
            {
                friend_request_list = visit.FriendList(Visit.StateRequestSent), friend_list_date = visit.NowText,
                friend_list = visit.FriendList(Visit.StateFriend),
                partial_failure_flag = hasPartialFailure ? 1 : 0,
            };
        });
        calls.Handle(Calls.FriendDelete, (visit, request) =>
        {
            // Checking the state first gives a clear status, and EndRelations then surely finds
            // the friendship, so its result isn't needed.
            if (visit.FindFriendNote(request.target_player_id) is not { state: Visit.StateFriend })
                return enStatusCode.AlreadyNotFriend;
            EndRelations(visit, [request.target_player_id], Visit.StateFriend);
            return new Api.Friend.Delete.Response.Main
            {
                friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.StateFriend)
            };
        });
        calls.Handle(Calls.FriendGood, GiveFlowers);
        calls.Handle(Calls.FriendSearch, (visit, request) =>
        {
            if (visit.World.Data.s_neighbour!.FirstOrDefault(row => Neighbours.PublicIdOf(row) == request.public_id)
                is not { } neighbour) return enStatusCode.PlayerNotFound;
            return new Api.Friend.Search.Response.Main
            {
                guest_list = [Neighbours.CreateProfile(visit.World, neighbour, visit.Now)]
            };
        });
        calls.Handle(Calls.FriendListread, (visit, _) => MarkListSeen(visit, Visit.StateFriend));
        calls.Handle(Calls.FriendAcceptlistread, (visit, _) => MarkListSeen(visit, Visit.StateRequestReceived));
    }

    static Answer<Api.Info.Friend.Response.Main> GetFriendLists(Visit visit, Api.Info.Friend.Request.Main request)
    {
        // Without all_flag only the guests are sent, and the neighbours don't get to answer
        // requests.
        if (request.all_flag != 1) return new Api.Info.Friend.Response.Main { guest_list = visit.Guests() };
        // Comes before the lists are built, so that what it changes is already in this answer.
        visit.LetNeighboursAnswer(isNewDay: false);
        return new Api.Info.Friend.Response.Main
        {
            friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.StateFriend),
            friend_request_list = visit.FriendList(Visit.StateRequestSent),
            friend_accept_list_date = visit.NowText, friend_accept_list = visit.FriendList(Visit.StateRequestReceived),
            guest_list = visit.Guests(),
        };
    }

    static Answer<Api.Friend.Request.Response.Main> RequestFriendship(Visit visit,
        Api.Friend.Request.Request.Main request)
    {
        if (Neighbours.Find(visit.World, request.target_player_id) is null) return enStatusCode.PlayerNotFound;
        var relation = visit.FindFriendNote(request.target_player_id);
        // The order decides which status the player sees: a friend is reported as such even when
        // the friend list is full. The limit holds for new requests as well as for meeting a
        // request halfway.
        if (relation is { state: Visit.StateFriend }) return enStatusCode.AlreadyFriend;
        if (visit.FriendNotes(Visit.StateFriend).Count() >= visit.MaxFriends) return enStatusCode.FullMyFriendList;
        // Without a note the state is null, no case fits, and a new request is noted below.
        switch (relation?.state)
        {
            case Visit.StateRequestSent: return enStatusCode.AlreadyFriendRequest;
            case Visit.StateRequestReceived:
                // Both the player and the neighbour have asked, which makes them friends.
                visit.Befriend(relation);
                visit.CountDeed(Deed.FriendsAsked);
                return new Api.Friend.Request.Response.Main
                {
                    friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.StateFriend)
                };
        }
        visit.AddFriendNote(request.target_player_id, Visit.StateRequestSent);
        visit.CountDeed(Deed.FriendsAsked);
        return new Api.Friend.Request.Response.Main { friend_request_list = visit.FriendList(Visit.StateRequestSent) };
    }

    static Answer<Api.Friend.Agree.Response.Main> AcceptRequests(Visit visit, Api.Friend.Agree.Request.Main request)
    {
        bool isListFull = false;
        bool isRequestGone = false;
        // The friends are counted anew for each id, so those accepted earlier in the list use up
        // places. With 49 friends of at most 50 and two requests, the first is accepted and the
        // second sets isListFull.
        foreach (uint id in request.target_player_id_list ?? [])
        {
            if (visit.FindFriendNote(id) is not { state: Visit.StateRequestReceived } relation) isRequestGone = true;
            else if (visit.FriendNotes(Visit.StateFriend).Count() >= visit.MaxFriends) isListFull = true;
            else visit.Befriend(relation);
        }
        // A single request that fails for lack of room gets its own status. With several, the
        // answer carries the lists and flags instead, because some may have been accepted.
        if (isListFull && request.target_player_id_list!.Length == 1) return enStatusCode.FullMyFriendList;
        return new Api.Friend.Agree.Response.Main
        {
            friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.StateFriend),
            friend_accept_list_date = visit.NowText,
            friend_accept_list = visit.FriendList(Visit.StateRequestReceived),
            partial_failure_flag = isRequestGone ? 1 : 0, partial_full_flag = isListFull ? 1 : 0,
        };
    }

    /// <summary>
    /// Ends friendships or requests between the player and neighbours; true when one of them had ended already.
    /// </summary>
    static bool EndRelations(Visit visit, uint[]? ids, int state)
    {
        // Has to be worked out before the notes are removed, or else all ids would seem to have
        // ended. An id without a note has a null state, which also counts as ended.
        bool hadEnded = (ids ?? []).Any(id => visit.FindFriendNote(id)?.state != state);
        var notes = visit.Player.Notes;
        if (state == Visit.StateFriend)
        {
            var newFormerFriends = visit.FriendNotes(state).Where(friend => ids!.Contains(friend.id));
            // Former friends who had a flower today are remembered until tomorrow. If the player makes friends with
            // them again today, they get no second flower.
            var formerFriends = (notes.parted ?? []).Concat(newFormerFriends);
            // Building the list here copies the notes into it before Rows.Remove takes them from
            // the friends. Former friends whose flower was on another day drop out, so the list
            // doesn't grow from day to day.
            notes.parted = [.. formerFriends.Where(friend => friend.flower_day == visit.Day)];
        }
        // Only relations in the given state go; an id whose note is in another state keeps it.
        Rows.Remove(ref notes.friends, relation => relation.state == state && ids!.Contains(relation.id));
        return hadEnded;
    }

    /// <summary>Gives a flower to each friend, once a day, for which the player gets posies.</summary>
    static Answer<Api.Friend.Good.Response.Main> GiveFlowers(Visit visit, Api.Friend.Good.Request.Main request)
    {
        // An id that is sent twice counts once, and OfType drops the nulls of ids without a note.
        var friends = (request.target_player_id_list ?? []).Distinct().Select(visit.FindFriendNote).OfType<FriendNote>()
            .Where(relation => relation.state == Visit.StateFriend).ToList();
        // With three friends of whom one had a flower today, two flowers count; at 10 posies for a
        // flower that makes 20.
        int flowers = friends.Count(relation => relation.flower_day != visit.Day);
        int posies = flowers * (int)visit.World.Rule("posy_flower");
        // Receiving comes before the friends are marked, so a refusal leaves them free to get
        // their flower later today. With nothing to receive, the call still succeeds.
        if (posies > 0 && !visit.TryReceive((int)ItemType.FriendPoint, posies, id: null))
            return enStatusCode.UpperLimit;
        foreach (var relation in friends) relation.flower_day = visit.Day;
        if (flowers > 0) visit.CountDeed(Deed.Flowers, flowers);
        // Fewer friends than sent ids sets remove_flag. For a missing list the comparison with
        // null is false.
        bool someAreNoFriends = friends.Count < request.target_player_id_list?.Length;
        return new Api.Friend.Good.Response.Main
        {
            friend_flower = new()
            {
                item_event_info = posies == 0 ? [] : [new() { type = (int)ItemType.FriendPoint, num = posies }]
            },
            friend_list_date = visit.NowText, friend_list = visit.FriendList(Visit.StateFriend),
            remove_flag = someAreNoFriends ? 1 : 0,
        };
    }

    static enStatusCode MarkListSeen(Visit visit, int state)
    {
        foreach (var relation in visit.FriendNotes(state)) relation.is_new = 0;
        // Clears the mark for the whole list along with those of its entries. Any state but
        // StateFriend is treated as received requests, which is the only other one passed in.
        if (state == Visit.StateFriend) visit.Announcements.friend_flag = 0;
        else visit.Announcements.friend_accept_flag = 0;
        return enStatusCode.OK;
    }
}
