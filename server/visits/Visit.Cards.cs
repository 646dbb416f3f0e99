namespace Quorel.Server.Visits;

public sealed partial class Visit
{
    /// <summary>
    /// Whether a card only serves to train others. Of these cards the player has a number, not single ones.
    /// </summary>
    bool IsMaterial(MCardObject card) =>
        World.Chara(card).chara_type is (int)Sys.CharaType.ExpOthers or (int)Sys.CharaType.SkillOthers;

    /// <summary>How many more cards like this one the player may have.</summary>
    int RoomFor(MCardObject card)
    {
        if (!IsMaterial(card)) return Status.card_max - (User.u_card?.Length ?? 0);
        int ownedCount = User.u_card_material?.FirstOrDefault(row => row.card_id == card.card_id)?.num ?? 0;
        return CardTraining.MaxOfAKind - ownedCount;
    }

    bool TryReceiveCards(MCardObject card, int cardCount)
    {
        if (cardCount > RoomFor(card)) return false;
        if (IsMaterial(card))
        {
            Rows.GetOrAdd(ref User.u_card_material, row => row.card_id == card.card_id,
                () => new() { card_id = card.card_id }).num += cardCount;
            AddToAlbum(card);
            return true;
        }
        for (int i = 0; i < cardCount; i++) AddCard(card);
        return true;
    }

    public UCardObject AddCard(MCardObject card)
    {
        AddToAlbum(card);
        int earlierCardCount = (User.u_card?.Length ?? 0) + (Player.Notes.storage?.Length ?? 0);
        RecordHighest(Deed.Cards, earlierCardCount + 1);
        int raritiesToLock = User.u_option?.auto_card_lock_bit ?? 0;
        return Rows.Add(ref User.u_card, new()
        {
            card_no = ++Player.Notes.last_card_no, card_id = card.card_id, card_level = 1, star_level = 1,
            favorite_flag = raritiesToLock >> (card.rarity - 1) & 1, // a bit for each rarity
        });
    }

    /// <summary>The values of <c>get_type</c> in the album: the player has had the card, or only knows of it.</summary>
    const int OwnedInAlbum = 1, SeenInAlbum = 2;

    /// <summary>
    /// Puts a card into the album when the player first holds it, with the closeness and the stories that come with it.
    /// </summary>
    public void AddToAlbum(MCardObject card)
    {
        var entry = Rows.GetOrAdd(ref User.u_card_album,
            row => row.card_id == card.card_id, () => new() { card_id = card.card_id });
        if (entry.get_type != OwnedInAlbum) (entry.get_type, entry.new_flag) = (OwnedInAlbum, 1);
        if (IsMaterial(card)) return;

        // With a card, the album also lists what the card becomes when it blooms.
        int bloomedId = card.card_id + 1;
        if (IsSameGroup(card, bloomedId))
            Rows.AddIfMissing(ref User.u_card_album, row => row.card_id == bloomedId,
                () => new() { card_id = bloomedId, get_type = SeenInAlbum });
        Rows.AddIfMissing(ref User.u_card_intimacy, row => row.bloom_group_id == card.bloom_group_id,
            () => new() { bloom_group_id = card.bloom_group_id });
        Rows.AddIfMissing(ref User.u_chara, row => row.chara_id == card.chara_id,
            () => new() { chara_id = card.chara_id });

        foreach (var story in World.Master.m_story_cross_backstage!)
        {
            bool isFirstCard = IsSameGroup(card, story.cross_card_id1);
            bool isSecondCard = IsSameGroup(card, story.cross_card_id2);
            if (!isFirstCard && !isSecondCard || !HasCome(story.op_date)) continue;
            var row = Rows.GetOrAdd(ref User.u_story_cross_backstage,
                row => row.cross_backstage_id == story.cross_backstage_id,
                () => new() { cross_backstage_id = story.cross_backstage_id });
            if (isFirstCard) row.cross_card1_get_flag = 1;
            if (isSecondCard) row.cross_card2_get_flag = 1;
        }
        foreach (var story in World.Master.m_story_camp_backstage!.Where(story => IsSameGroup(card, story.card_id)))
            Rows.AddIfMissing(ref User.u_story_camp_backstage, row => row.camp_backstage_id == story.camp_backstage_id,
                () => new() { camp_backstage_id = story.camp_backstage_id });
    }

    /// <summary>Raises the closeness to a card's group up to its limit and opens the stories that it reaches.</summary>
    /// <returns>By how much the closeness has grown. It can't pass the limit for the card's rarity.</returns>
    public int AddCloseness(MCardObject card, int points)
    {
        var row = Rows.GetOrAdd(ref User.u_card_intimacy, row => row.bloom_group_id == card.bloom_group_id,
            () => new() { bloom_group_id = card.bloom_group_id });
        int oldCloseness = row.intimacy;
        row.intimacy =
            (int)Math.Min((long)row.intimacy + points, World.GameRules.card!.param!.intimacy_max![card.rarity]);
        foreach (var episode in World.Master.m_story_backstage_episode!
            .Where(episode => episode.backstage_open_intimacy <= row.intimacy && IsSameGroup(card, episode.card_id)))
            Rows.AddIfMissing(ref User.u_story_backstage_episode,
                openEpisode => openEpisode.backstage_id == episode.backstage_id
                    && openEpisode.backstage_episode_id == episode.backstage_episode_id,
                () => new()
                {
                    backstage_id = episode.backstage_id, backstage_episode_id = episode.backstage_episode_id
                });
        return row.intimacy - oldCloseness;
    }

    bool IsSameGroup(MCardObject card, int id) => World.Card(id)?.bloom_group_id == card.bloom_group_id;
}
