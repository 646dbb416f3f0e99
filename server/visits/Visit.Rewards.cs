namespace Quorel.Server.Visits;

/// <summary>Gives rewards, in the one way that all calls use.</summary>
public sealed partial class Visit
{
    /// <summary>
    /// Gives a list of rewards: into the player's hands, or among the presents where there is no room or
    /// <paramref name="asPresent"/> says so. The result lists the rewards for the answer; its flag tells that something
    /// became a present for want of room. Such a present never expires.
    /// </summary>
    /// <param name="isPaid">Whether the player has paid for the rewards. They then never expire as presents.</param>
    public ItemEventInfoRootObject Give(ItemEventInfoRootObject? rewards, string message, bool asPresent = false,
        int times = 1, bool isPaid = false) => Give(rewards?.item_event_info ?? [], message, asPresent, times, isPaid);

    public ItemEventInfoRootObject Give(IEnumerable<ItemEventInfoObject> rewards, string message,
        bool asPresent = false, int times = 1, bool isPaid = false)
    {
        var rewardAnswer = new ItemEventInfoRootObject();
        var givenRewards = new List<ItemEventInfoObject>();
        foreach (var reward in rewards.Select(ReplaceIfOwned))
        {
            int rewardCount = reward.num * times;
            bool isNew = IsNew((ItemType)reward.type, reward.option_id);
            if (asPresent || !TryReceive(reward.type, rewardCount, reward.option_id))
            {
                bool hadNoRoom = !asPresent;
                SendPresent(reward.type, rewardCount, reward.option_id, message, neverExpires: isPaid || hadNoRoom);
                if (hadNoRoom) rewardAnswer.over_flag = 1;
            }
            givenRewards.Add(new()
            {
                type = reward.type, num = rewardCount, option_id = reward.option_id, option2_id = reward.option2_id,
                min_event_point = reward.min_event_point, new_flag = isNew ? 1 : 0,
            });
        }
        rewardAnswer.item_event_info = [.. givenRewards];
        return rewardAnswer;
    }

    ItemEventInfoObject ReplaceIfOwned(ItemEventInfoObject reward) =>
        OwnedRewards.ReplaceIfOwned(reward, User, World.Master);

    /// <summary>Whether the player has never had the reward, and none waits among the presents.</summary>
    bool IsNew(ItemType itemType, int? id)
    {
        bool waitsAmongPresents = User.u_box?
            .Any(present => (ItemType)present.type == itemType && present.option_id == id) == true;
        if (waitsAmongPresents) return false;
        return itemType switch
        {
            ItemType.Card => User.u_card_album?
                .Any(row => row.card_id == id && row.get_type == (int)Sys.AlbumType.OwnCard) != true,
            ItemType.ConsumeItem or ItemType.TrainingItem or ItemType.OthersItem =>
                User.u_item?.Any(row => row.item_id == id) != true,
            // The player never gets a second song, title or set of voices of one kind.
            _ => itemType is ItemType.Music or ItemType.Title or ItemType.VoiceSet,
        };
    }

    void NoteReceivedPearls(int count) => Player.Notes.given =
        [new() { date = NowText, count = (uint)count }, .. (Player.Notes.given ?? []).Take(MaxHistoryRows - 1)];

    /// <summary>Puts something into the player's hands; false, and nothing happens, when there is no room.</summary>
    public bool TryReceive(int type, int count, int? id)
    {
        switch ((ItemType)type)
        {
            case ItemType.FreeDiamond or ItemType.PaidDiamomd:
                if (PearlCount + count > MaxPearls) return false;
                if (type == (int)ItemType.PaidDiamomd)
                    Status.diamond_purchase += count;
                else Status.diamond_free += count;
                NoteReceivedPearls(count);
                return true;
            case ItemType.Coin: return TryAddCurrency(ref Status.coin, count, Sys.ItemID.Coin);
            case ItemType.FriendPoint: return TryAddCurrency(ref Status.friend_point, count, Sys.ItemID.FriendPt);
            case ItemType.Card: return TryReceiveCards(World.Card(id!.Value)!, count);
            case ItemType.Music:
                Rows.AddIfMissing(ref User.u_music, row => row.music_id == id,
                    () => new() { music_id = id!.Value, new_flag = 1 });
                return true;
            case ItemType.Title:
                ReceiveTitle(id!.Value);
                return true;
            case ItemType.VoiceSet:
                foreach (var voice in World.Master.m_voice!.Where(voice => voice.voice_package_id == id))
                    Rows.AddIfMissing(ref User.u_voice, row => row.voice_id == voice.voice_id,
                        () => new() { voice_id = voice.voice_id, new_flag = 1 });
                return true;
            case ItemType.VotePoint:
                if (World.Master.m_event!.FirstOrDefault(row => row.event_type == (int)Sys.EventType.Vote
                    && IsRunning(row)) is not { } voteEvent)
                    return TryAddCurrency(ref Status.friend_point, count, Sys.ItemID.FriendPt);
                Rows.GetOrAdd(ref User.u_cheer_point, row => row.event_id == voteEvent.event_id,
                    () => new() { event_id = voteEvent.event_id }).cheer_point += count;
                return true;
            case ItemType.EventStory: return TryReceiveStory(id);
            case ItemType.TrainingCardTicket:
                GetOrAddCampCard(World.Master.m_event!.First(row => row.event_id == id)).get_flag = 1;
                return true;
            case ItemType.TrainingCard: return TryReceiveCampCard(id!.Value);
            default: return TryReceiveItem(World.Item(id!.Value)!, count);
        }
    }

    /// <summary>The source of presents that the player would have had at once if he had had room for them.</summary>
    public const string NoRoom = "full";

    /// <summary>The text for a present from this source. Where a source has several texts, they take turns.</summary>
    public string PresentText(string source, int number = 0)
    {
        var texts = World.Data.TextsForPlayers.Where(row => row.Source == source)
            .Select(row => string.Format(row.text!, number)).ToList();
        if (texts.Count == 0) throw new ArgumentException($"s_label.tsv has no row for {source}");
        string? lastText = User.u_box?.LastOrDefault(present => texts.Contains(present.message!))?.message;
        return texts[(texts.IndexOf(lastText!) + 1) % texts.Count];
    }

    /// <summary>Whether a present from this source still waits, whatever number its text has.</summary>
    public bool HasPresentFrom(string source)
    {
        var textStarts = World.Data.TextsForPlayers.Where(row => row.Source == source)
            .Select(static row => row.text!.Split('{')[0]).ToArray();
        return User.u_box?.Any(present => Array.Exists(textStarts,
            textStart => present.message?.StartsWith(textStart, StringComparison.Ordinal) == true)) == true;
    }

    /// <summary>Puts something into the present box.</summary>
    /// <param name="neverExpires">Whether the present never expires. Cards and things of a kind then lie on one pile,
    /// or they would fill the box by and by.</param>
    public void SendPresent(int type, int count, int? id, string message, bool neverExpires = false)
    {
        if (neverExpires && id != null && User.u_box?.FirstOrDefault(IsSamePile) is { } pile)
        {
            count += pile.num;
            Rows.Remove(ref User.u_box, present => present == pile);
        }
        Rows.Add(ref User.u_box, new()
        {
            box_no = ++Player.Notes.last_box_no, type = type, num = count, option_id = id, message = message,
            new_flag = 1, in_date = NowText,
            limit_date = neverExpires ? null : ServerDate.Text(Now.AddDays(World.Rule("present_days"))),
        });
        Announcements.box_count = User.u_box!.Length;

        bool IsSamePile(UBoxObject present) => present.limit_date == null
            && present.type == type && present.option_id == id && present.message == message;
    }

    public UMypageAnnounceObject Announcements => User.u_mypage_announce ??= new();

    bool TryAddCurrency(ref int ownedCount, int count, Sys.ItemID currency)
    {
        if ((long)ownedCount + count > World.Item((int)currency)!.num_max_limit) return false;
        ownedCount += count;
        return true;
    }

    bool TryReceiveItem(MItemObject item, int receivedCount)
    {
        int unexpiredCount = ItemCount(item.item_id);
        if (unexpiredCount + receivedCount > item.num_max_limit) return false;
        var row = Rows.GetOrAdd(
            ref User.u_item, row => row.item_id == item.item_id, () => new() { item_id = item.item_id });
        // The whole pile keeps as long as its latest item.
        if (item.limit_flag == 1) row.consume_date = ServerDate.Text(Now.AddDays(item.limit_option_id ?? 0));
        row.num = unexpiredCount + receivedCount;
        return true;
    }

    /// <summary>Gives the card of a camp with the levels that it reached there.</summary>
    bool TryReceiveCampCard(int eventId)
    {
        var campCard = GetOrAddCampCard(World.Master.m_event!.First(row => row.event_id == eventId));
        if (!TryReceiveCards(World.Card(campCard.card_id)!, cardCount: 1)) return false;
        SetLevels(User.u_card![^1], campCard.card_level, campCard.star_level, campCard.specialtraining);
        return true;
    }

    void SetLevels(UCardObject ownCard, int level, int starLevel, int training)
    {
        var card = World.Card(ownCard.card_id)!;
        ownCard.card_level = Math.Min(level, CardGrowth.MaxLevel(World.GameRules.card!, card));
        ownCard.star_level = Math.Max(1, starLevel);
        ownCard.specialtraining = training;
        ownCard.card_exp = (uint)CardGrowth.TotalExp(World.GameRules.card!, card, ownCard.card_level);
        ownCard.star_exp = (ownCard.star_level - 1) * CardTraining.StarLevelExp;
    }

    /// <summary>
    /// Makes a waiting card of a camp an ordinary card that never expires, and notes the levels that it reached. The
    /// camp itself forgets them in the next round of the calendar.
    /// </summary>
    void KeepCampCard(UBoxObject present)
    {
        var campCard = GetOrAddCampCard(World.Master.m_event!.First(row => row.event_id == present.option_id));
        present.type = (int)ItemType.Card;
        present.option_id = campCard.card_id;
        present.limit_date = null;
        Rows.Add(ref Player.Notes.trained, new() // cards of camps that wait among the presents
        {
            box_no = present.box_no, card_level = campCard.card_level, star_level = campCard.star_level,
            specialtraining = campCard.specialtraining,
        });
    }

    /// <summary>Gives the player as many pieces of a present as he has room for.</summary>
    /// <returns>The number of these pieces.</returns>
    public int Receive(UBoxObject present)
    {
        int count = Math.Clamp(RoomFor(present), 0, present.num);
        if (count == 0 || !TryReceive(present.type, count, present.option_id)) return 0;
        var campCard =
            Player.Notes.WaitingCampCards?.FirstOrDefault(waitingCard => waitingCard.box_no == present.box_no);
        if (campCard is null) return count;
        SetLevels(User.u_card![^1], campCard.card_level, campCard.star_level, campCard.specialtraining);
        Rows.Remove(ref Player.Notes.trained, waitingCard => waitingCard == campCard);
        return count;
    }

    /// <summary>
    /// How many pieces of a present the player has room for. Currencies come whole or not at all; cards and things may
    /// come piece by piece.
    /// </summary>
    int RoomFor(UBoxObject present) => (ItemType)present.type switch
    {
        ItemType.Card => RoomFor(World.Card(present.option_id!.Value)!),
        ItemType.ConsumeItem or ItemType.TrainingItem or ItemType.OthersItem =>
            World.Item(present.option_id!.Value)!.num_max_limit - ItemCount(present.option_id.Value),
        _ => present.num,
    };

    bool TryReceiveStory(int? story)
    {
        if (OwnedRewards.FindNextEpisode(story, User, World.Master) is { } nextEpisode)
            Rows.Add(ref User.u_story_event_episode,
            new()
            {
                event_story_id = nextEpisode.event_story_id,
                event_story_episode_id = nextEpisode.event_story_episode_id
            });
        return true;
    }
}
