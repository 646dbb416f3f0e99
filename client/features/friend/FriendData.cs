namespace Quorel.Features.Friend;

/// <summary>Another player: a friend, somebody who wants to be one, or a guest who has helped.</summary>
public sealed class FriendData
{
    /// <summary>The number of cards in a line-up.</summary>
    const int FavoriteCount = 6;

    /// <summary>The number of cards that a player lends: the best of each attribute.</summary>
    const int DigestCount = 3;

    public sealed class Card
    {
        public int id, lv, attr, team, comedy, action, serious, intimacy, training, skillLvStar;
        public string name = "", charaName = "", skillName = "", skillNameInfo = "";

        public int skillLvAdlib => SysUser.GetAdlibSkillLevel(training);

        public void Download() => SysDownload.DialogCardDetail(id, TagName);
    }

    public static readonly Tag TagName = new("Friend");

    public int index;
    public uint playerId, publicId;
    public string name = "", profile = "";
    public int rank, titleId;
    public int? titleId2;
    public DateTime dateLogin, dateFriend;
    public bool isNew;

    /// <summary>Whether the player has already given this friend flowers today.</summary>
    public bool hadFlowers;

    /// <summary>The line-up; an empty place is null.</summary>
    public List<Card?> favorite = [];

    /// <summary>
    /// The cards that this player lends, by attribute: comedy, action, serious. An empty place has card 0.
    /// </summary>
    public readonly Card[] digest = [new(), new(), new()];
    public List<int> titles = [];

    public Card? CardLeader => favorite.FirstOrDefault();

    static Net.DataStore.FriendBundleData Lists => SysRequest.DataStore.friendBundleData;

    // The lists of the latest answers: friends, players who were asked, players who wait for an answer, strangers, and
    // the player who was looked for by number.
    public static List<FriendData> CreateFriends() => Create(Lists.friendList);
    public static List<FriendData> CreateAsks() => Create(Lists.friendRequestList);
    public static List<FriendData> CreateWaits() => Create(Lists.friendAcceptList);
    public static List<FriendData> CreateInfoSearchs() => Create(Lists.guestList);
    public static List<FriendData> CreateSearchs(FriendListObject[]? entries) => Create(entries);

    static List<FriendData> Create(IEnumerable<FriendListObject?>? entries) =>
        [.. (entries ?? []).OfType<FriendListObject>().Select(Create)];

    static FriendData Create(FriendListObject entry, int index)
    {
        var friend = new FriendData
        {
            index = index, playerId = entry.player_id, publicId = entry.public_id, name = entry.player_name ?? "",
            rank = entry.player_rank,
            profile = entry.self_introduction ?? "",
            titleId = entry.title_id, titleId2 = entry.title_id2, isNew = entry.new_flag != 0,
            hadFlowers = entry.flower_active_flag != 0,
            titles = [.. (entry.title_id_list ?? []).Order()],
            favorite = [.. (entry.deck_favorite ?? []).Take(FavoriteCount)
                .Select(static card => card == null
                    ? null
                    : CreateCard(card.card_id, card.card_level, card.intimacy, card.specialtraining, card.star_level))],
        };
        if (entry.last_access_date != null) friend.dateLogin = SysRequest.StringToDate(entry.last_access_date);
        if (entry.friend_in_date != null) friend.dateFriend = SysRequest.StringToDate(entry.friend_in_date);
        int lentCardCount = Math.Min(DigestCount, entry.deck_performance?.Length ?? 0);
        for (int i = 0; i < lentCardCount; i++)
            if (entry.deck_performance![i] is { } card)
                friend.digest[i] = AddDetails(CreateCard(card.card_id, card.card_level, card.intimacy,
                    card.specialtraining, card.star_level));
        return friend;
    }

    public static Card CreateCard(int card_id, int level, int intimacy, int training, int star) => new()
    {
        id = card_id, lv = level, intimacy = intimacy, training = training, skillLvStar = star,
        attr = SysMaster.GetCardObject(card_id)?.attr_type ?? 0,
        team = SysMaster.GetCharaObjectFromCardID(card_id)?.team_type ?? 0,
    };

    /// <summary>Fills in the card's names, values and star skill.</summary>
    static Card AddDetails(Card card)
    {
        var master = SysMaster.GetCardObject(card.id);
        var cardValues = SysMaster.GetCardParamator(card.id, card.lv, card.training);
        card.comedy = cardValues.comedy;
        card.action = cardValues.action;
        card.serious = cardValues.serious;
        card.name = SysString.GetD_CardName(master?.card_name_id ?? 0) ?? "";
        card.charaName = SysString.GetCharaFullName(master?.chara_id ?? 0) ?? "";
        int skillNameId = SysMaster.GetSkillStarObject(master?.skill_star_id ?? 0)?.skill_star_name_id ?? 0;
        card.skillName = SysString.GetD_LeadSkill(skillNameId) ?? "";
        card.skillNameInfo = SysMaster.GetStarSkillEffectString(card.id, card.skillLvStar, TagName);
        return card;
    }

    /// <summary>Downloads the pictures of this player's profile.</summary>
    public void Download()
    {
        foreach (var card in favorite.Concat(digest)) if (card is { id: > 0 }) card.Download();
        foreach (int title in titles.Append(titleId).Append(titleId2 ?? 0).Where(static title => title > 0).Distinct())
            SysDownload.Download(SysPath.GetTitle(title), TagName);
    }
}
