namespace Quorel.Server.Visits;

/// <summary>Friends among the neighbours. They answer after a while, and now and then one of them asks.</summary>
public sealed partial class Visit
{
    public const int StateFriend = 1, StateRequestSent = 2, StateRequestReceived = 3;
    const int MaxGuests = 10;
    static readonly TimeSpan s_answerDelay = TimeSpan.FromMinutes(1);

    public int MaxFriends => World.Rank(Status.player_rank).friend_max;

    public IEnumerable<FriendNote> FriendNotes(int state) =>
        (Player.Notes.friends ?? []).Where(relation => relation.state == state);

    public FriendNote? FindFriendNote(uint id) => Player.Notes.friends?.FirstOrDefault(relation => relation.id == id);

    public FriendListObject[] FriendList(int state) =>
        [.. FriendNotes(state).Select(CreateProfile).OfType<FriendListObject>()];

    /// <summary>The player as others see him.</summary>
    public FriendListObject CreateOwnProfile()
    {
        DeckCardObject ToDeckCard(UCardObject card) => new()
        {
            card_id = card.card_id, card_level = card.card_level, star_level = card.star_level,
            specialtraining = card.specialtraining,
            intimacy = User.u_card_intimacy!
                .First(row => row.bloom_group_id == World.Card(card.card_id)!.bloom_group_id).intimacy,
        };
        var favorites = User.u_deck_favorite![0].Cards.OfType<long>().Select(Card).OfType<UCardObject>();
        var bestCards = Attributes.Select(BestCardOf);
        return new()
        {
            player_id = User.player_id, public_id = User.public_id, player_name = User.player_name,
            self_introduction = User.self_introduction,
            player_rank = Status.player_rank,
            title_id = User.title_id, title_id2 = User.title_id2,
            title_id_list = [.. User.u_title!.Select(title => title.title_id)], in_date = User.in_date,
            last_access_date = NowText,
            deck_favorite = [.. favorites.Select(ToDeckCard)], deck_performance = [.. bestCards.Select(ToDeckCard)],
        };

        UCardObject BestCardOf(int attribute) =>
            User.u_card!.Where(card => World.Card(card.card_id)!.attr_type == attribute)
                .MaxBy(card => card.card_level) ?? User.u_card![0];
    }

    /// <summary>Neighbours who are no friends and haven't asked or been asked, others each time.</summary>
    /// <param name="forShow">Whether neighbours whom the player has asked fill up a short list.</param>
    public FriendListObject[] Guests(bool forShow = false)
    {
        FriendNote[] strangers = [.. World.Data.s_neighbour!.Select(Neighbours.IdOf)
            .Where(id => FindFriendNote(id) is null).Select(static id => new FriendNote { id = id })];
        Random.Shuffle(strangers);
        var askedNeighbours = forShow ? FriendNotes(StateRequestSent) : [];
        return [.. strangers.Concat(askedNeighbours).Take(MaxGuests).Select(CreateProfile).OfType<FriendListObject>()];
    }

    FriendListObject? CreateProfile(FriendNote relation)
    {
        if (Neighbours.Find(World, relation.id) is not { } neighbour) return null;
        var entry = Neighbours.CreateProfile(World, neighbour, Now);
        entry.friend_in_date = relation.state == StateFriend ? relation.date : null;
        entry.new_flag = relation.is_new;
        entry.friend_request_passive_in_date = relation.state == StateRequestReceived ? relation.date : null;
        entry.flower_active_flag = relation.state == StateFriend && relation.flower_day != Day ? 0 : 1;
        entry.add_friend_point = relation.show_day == Day
            ? null
            : (int)World.Rule(relation.state == StateFriend ? "posy_friend" : "posy_guest");
        return entry;
    }

    /// <summary>
    /// Lets neighbours accept the player's requests: every second one after a minute, the others when they look in
    /// again. On each new day one more neighbour asks the player, as long as enough others stay to be guests.
    /// </summary>
    public void LetNeighboursAnswer(bool isNewDay)
    {
        foreach (var relation in FriendNotes(StateRequestSent).Where(HasAnsweredRequest).ToList())
        {
            if (FriendNotes(StateFriend).Count() >= MaxFriends) break;
            Befriend(relation);
            Announcements.friend_flag = 1;
        }
        if (!isNewDay) return;
        var strangers = World.Data.s_neighbour!.Select(Neighbours.IdOf)
            .Where(id => FindFriendNote(id) is null).ToList();
        if (strangers.Count <= MaxGuests) return;
        AddFriendNote(PickRandom(strangers), StateRequestReceived);
        Announcements.friend_accept_flag = 1;
    }

    bool HasAnsweredRequest(FriendNote relation)
    {
        var requestTime = ServerDate.Read(relation.date!);
        bool answersSoon = relation.id % 2 == 0;
        return answersSoon
            ? Now - requestTime >= s_answerDelay
            : Neighbours.Find(World, relation.id) is { } neighbour
                && Neighbours.LastVisit(neighbour, Now) > requestTime;
    }

    public void Befriend(FriendNote relation)
    {
        relation.state = StateFriend;
        relation.date = NowText;
        relation.is_new = 1;
        // The home page must not announce a request that was answered elsewhere.
        if (!FriendNotes(StateRequestReceived).Any(static row => row.is_new == 1)) Announcements.friend_accept_flag = 0;
    }

    /// <summary>
    /// Gives the posies that friends left since yesterday: some send a flower, some took the player to a show.
    /// </summary>
    public (int Flowers, int Shows, int Posies) ReceiveFriendsGifts()
    {
        const int daysBetweenFlowers = 3;
        const int daysBetweenShows = 5;
        int dayOfYear = (Now - World.DayStart).DayOfYear;
        int flowers = FriendNotes(StateFriend).Count(friend => (friend.id + dayOfYear) % daysBetweenFlowers == 0);
        int shows = FriendNotes(StateFriend).Count(friend => (friend.id + dayOfYear) % daysBetweenShows == 0);
        int posies = flowers * (int)World.Rule("posy_flower") + shows * (int)World.Rule("posy_friend");
        bool hasReceived = posies > 0 && TryReceive((int)ItemType.FriendPoint, posies, id: null);
        if (!hasReceived) return (Flowers: 0, Shows: 0, Posies: 0);
        return (flowers, shows, posies);
    }

    /// <summary>Gives posies for a show with a guest, more with a friend, and for each guest once a day.</summary>
    public void RewardGuestShow(uint id)
    {
        var relation = FindFriendNote(id);
        if (relation?.show_day == Day) return;
        if (relation is not null) relation.show_day = Day;
        int posies = (int)World.Rule(relation is { state: StateFriend } ? "posy_friend" : "posy_guest");
        Give([new() { type = (int)ItemType.FriendPoint, num = posies }], PresentText(NoRoom));
    }

    public void AddFriendNote(uint id, int state)
    {
        var formerFriend = Player.Notes.parted?.FirstOrDefault(relation => relation.id == id);
        Rows.Add(ref Player.Notes.friends, new()
        {
            id = id, state = state, date = NowText, is_new = state == StateRequestSent ? 0 : 1,
            flower_day = formerFriend?.flower_day
        });
    }
}
