using Quorel.Server.Answers;

namespace Quorel.Server;

/// <summary>The states in which a player can start: new, or further on for tests, pictures and the curious.</summary>
public static class Profiles
{
    const int LessonDeckCount = 5;
    const string NewPlayerProfile = "new";
    const long AllTutorialsSeen = 0x7fff_ffff;

    /// <summary>The first three decks only take a lead of the genre that they are named after.</summary>
    static readonly string[] s_showDeckNames = ["Comedy", "Action", "Serious", "Show 4", "Show 5", "Show 6"];

    public static readonly IReadOnlyDictionary<string, Action<Visit>> SetUpsByName =
        new Dictionary<string, Action<Visit>>
        {
            ["fresh"] = SetUpFresh,
            ["middle"] = SetUpMiddle,
            ["full"] = SetUpFull,
            ["stage"] = SetUpOpenShows,
            ["encore"] = SetUpEncore,
            ["claps"] = SetUpManyClaps,
            ["ashore"] = SetUpHardOutings,
            ["outdone"] = SetUpHardDuels,
            ["ninth"] = SetUpLastNewcomerMissions,
            ["camper"] = SetUpCamper,
        };

    /// <summary>The names of all profiles, for messages.</summary>
    public static string Names => string.Join(", ", SetUpsByName.Keys.Prepend(NewPlayerProfile));

    /// <summary>Whether there is a profile of this name. "new" is one, though such a player has to register.</summary>
    public static bool IsKnown(string name) => name == NewPlayerProfile || SetUpsByName.ContainsKey(name);

    /// <summary>Makes a player at the first step of the tutorial, with the cards that all begin with.</summary>
    public static void Register(Visit visit, string name, string heroine)
    {
        visit.Player = visit.Store.Add(visit.Account);
        var user = visit.User;
        user.player_name = name;
        user.heroine_name = heroine;
        // The date has no hour, so that the log-in gifts and the logbook count the same days.
        user.in_date = ServerDate.Text(visit.Now.Date);
        user.main_tutorial_id = TutorialStep.Start;
        user.title_id = 1;
        user.transfer_code = Codes.CreateTransferCode();
        user.u_continue = new() { continue_main = new() };
        user.u_option = new() { auto_card_lock_bit = Sys.CardLockDefault };
        user.u_event_revival_select = new();
        visit.Status.player_rank = 1;
        visit.Status.card_max = (int)visit.World.Rule("chairs");
        visit.Status.sp = Stamina.SpMax;
        visit.Status.lp = visit.LpMax;
        visit.Player.Notes.day = visit.Day;
        visit.Player.Notes.round = visit.World.CalendarRound;
        visit.Announcements.news_flag = 1;

        visit.Give(visit.World.Reward(Occasion.Register), visit.PresentText("register"));
        visit.EarnTitles("register", _ => true);
        visit.OpenEverythingAllowed();
        visit.GetOrAddLessonRow(Sys.Tutorial_program_id, Sys.Tutorial_lesson_id);
        AddDecks(user);
    }

    static void AddDecks(UserObject user)
    {
        var firstCards = user.u_card!.Select(card => card.card_no).ToArray();
        user.u_deck_lesson = [.. Enumerable.Range(1, LessonDeckCount)
            .Select(no => new UDeckLessonObject { deck_no = no, deck_name = $"Lesson {no}" })];
        user.u_deck_performance = [.. s_showDeckNames
            .Select(static (name, index) => new UDeckPerformanceObject { deck_no = index + 1, deck_name = name })];
        user.u_deck_battle = [new() { deck_no = 1, deck_name = "Duel", main_deck_flag = 1 }];
        user.u_deck_theater = [new() { deck_no = 1, deck_name = "1" }];
        user.u_deck_favorite = [new() { deck_no = 1, deck_name = "Line-up" }];
        user.u_deck_lesson[0].main_deck_flag = 1;
        FillDecks(user, firstCards);
        user.u_deck_workspot = [new() { deck_no = 1, deck_name = "Shift", card_no_1 = firstCards[0],
            card_no_2 = firstCards[1] }];
    }

    /// <summary>Puts five cards into the line-up and into the first deck for lessons, shows and duels.</summary>
    static void FillDecks(UserObject user, long[] cards)
    {
        long?[] firstFiveCards = [.. cards.Take(5)];
        foreach (var deck in (IDeck[])[user.u_deck_lesson![0], user.u_deck_performance![0], user.u_deck_battle![0]])
            deck.Cards = firstFiveCards;
        user.u_deck_favorite![0].Cards = [.. firstFiveCards, null];
    }

    public static void EndTutorial(Visit visit) =>
        (visit.User.main_tutorial_id, visit.User.main_tutorial_clear_flag) = (TutorialStep.End, 1);

    static void SetUpFresh(Visit visit)
    {
        Register(visit, "Robin", "Ada");
        EndTutorial(visit);
        for (int episode = 1; episode <= 7; episode++) visit.TryOpenEpisode(act: 1, episode);
        foreach (var row in visit.User.u_story_episode!) row.read_flag = 1;
        visit.CountDeed(Deed.Episodes, visit.User.u_story_episode.Length);
        const string firstActOfMainStory = "main 1 ";
        visit.EarnTitles("read",
            static condition => condition!.StartsWith(firstActOfMainStory, StringComparison.Ordinal));
        const int mainStoryTab = 1;
        visit.AddPictures(static picture => picture.tab_id == mainStoryTab && picture.act_id == 1);
    }

    /// <summary>A player after two weeks of ordinary play, with all kinds of cards, items and letters.</summary>
    static void SetUpMiddle(Visit visit)
    {
        SetUpFresh(visit);
        var (user, world) = (visit.User, visit.World);
        user.scene_tutorial_id = AllTutorialsSeen;
        user.self_introduction = "Looks after the flowers on deck two.";
        user.birthday = "1998-4-9";
        // No card is locked, so that any card may be used to try something out.
        user.u_option!.auto_card_lock_bit = 0;
        user.in_date = ServerDate.Text(visit.Now.Date.AddDays(-14));
        visit.Player.Notes.bonus_days = 14;
        visit.Player.Notes.rookie_days = 7;
        visit.Player.Notes.LastGiftDay = 14;
        visit.Status.play_lesson_count = 64;
        visit.Status.play_performance_count = 23;
        visit.Status.play_theater_count = 3;
        visit.Status.play_work_count = 31;
        visit.EarnTitles("lessons", static _ => true);
        visit.EarnTitles("shows", static _ => true);
        visit.EarnTitles("days_running", static _ => true);
        // The player is soon at Full Steam, then at the next rank, and soon at the first story with Nell.
        visit.Status.tension = 40;
        const int missingExp = 20;
        visit.GainExp((int)(world.Rank(15).exp - missingExp - visit.Status.player_exp));
        const int missingCloseness = 2;
        visit.GetOrAddLessonRow(program: 1, lesson: 1).learning = LessonRules.StoryCloseness[0] - missingCloseness;
        // The first two plays are in the middle of their rehearsals.
        Rehearse(visit, learningOf: static lesson => lesson.program_id is 1 or 2 && lesson.lesson_id is not 1
            ? VaryById(lesson.lesson_id * 7, min: 5, max: 27)
            : 0);
        visit.Status.card_max += 50;
        var ordinaryCards = world.Master.m_card!.Where(card => card.bloom == 0
            && world.Chara(card).chara_type <= (int)Sys.CharaType.Mob && !IsStillMissing(card));
        GiveCards(visit, ordinaryCards, level: card => VaryById(card.card_id, min: 4, max: 26),
            closeness: card => VaryById(card.card_id, min: 0, max: 89));
        // The line-up has an actor of each season, who take turns on the home page.
        var lineUp = user.u_deck_favorite![0];
        lineUp.card_no_3 = CardOfSeason(Sys.TeamType.Summer);
        lineUp.card_no_4 = CardOfSeason(Sys.TeamType.Autumn);
        lineUp.card_no_5 = CardOfSeason(Sys.TeamType.Winter);
        GiveItems(visit, count: item => VaryById(item.item_id, min: 3, max: 11));
        visit.Status.coin = 48_250;
        visit.Status.diamond_free = 312;
        visit.Status.friend_point = 1_840;
        visit.Status.lp = visit.LpMax - 9;
        visit.Status.sp = 3;
        foreach (int song in (int[])[1, 2, 901, 902]) visit.TryReceive((int)ItemType.Music, count: 1, song);
        visit.TryReceive((int)ItemType.VoiceSet, count: 1, id: 101);
        user.u_exchange = [new() { exchange_id = 31, get_count = 1 }];
        foreach (var reward in (ItemEventInfoRootObject?[])[world.Reward(Occasion.ShowFirst),
            world.Reward(Occasion.DuelFirst), world.Reward(Occasion.LessonFirst), world.Reward(Occasion.PlayFirst),
            world.Reward(Occasion.Learning, LessonRules.StoryCloseness[0])])
            visit.Give(reward, visit.PresentText("thanks"), asPresent: true);
        foreach (var runningEvent in world.TablesAt(visit.Now).m_event!.Where(row => row.event_ed_flag == 0))
        {
            visit.GainEventPoints(runningEvent, 1_350);
            user.u_event![^1].remaining_event_point = 600;
        }
        const int lastFriend = 12, lastWhoAskedPlayer = 17, lastAskedByPlayer = 20;
        foreach (var neighbour in world.Data.s_neighbour!.Take(lastAskedByPlayer))
            visit.AddFriendNote(Neighbours.IdOf(neighbour), neighbour.neighbour_id switch
            {
                <= lastFriend => Visit.StateFriend,
                <= lastWhoAskedPlayer => Visit.StateRequestReceived,
                _ => Visit.StateRequestSent
            });
        visit.CountDeed(Deed.Lessons, 2);
        visit.CountDeed(Deed.Shows);
        user.u_task_rookie = [.. world.Master.m_task_rookie!.Select(task => new UTaskRookieObject
        {
            task_rookie_id = task.task_rookie_id, clear_count = task.max_clear_count ?? 1, clear_flag = 1,
            receipt_flag = 1
        })];
        MarkAllAnnounced(visit);

        static bool IsStillMissing(MCardObject card) => card.card_id % 5 == 2; // every fifth card
        long CardOfSeason(Sys.TeamType season) =>
            user.u_card!.First(card => world.Chara(world.Card(card.card_id)!).team_type == (int)season).card_no;
    }

    /// <summary>Returns a number between the limits that differs from one card, item or lesson to the next.</summary>
    static int VaryById(int id, int min, int max) => min + id % (max - min + 1);

    /// <summary>As <see cref="SetUpMiddle"/>, on an evening on which all shows are open.</summary>
    static void SetUpOpenShows(Visit visit)
    {
        SetUpMiddle(visit);
        OpenShows(visit);
        foreach (var voteEvent in visit.World.Master.m_event!
            .Where(static row => row.event_type == (int)Sys.EventType.Vote))
            Rows.GetOrAdd(ref visit.User.u_cheer_point, row => row.event_id == voteEvent.event_id,
                () => new() { event_id = voteEvent.event_id }).cheer_point = 8_400;
        // The show of one play is so hard that the player loses it the first time.
        const int playOfHardShow = 4;
        if (visit.User.u_program_performance?.FirstOrDefault(static row => row.program_id == playOfHardShow)
            is { } hardShow)
            hardShow.need_satisfy_point = 14000;
        visit.Status.sp = Stamina.SpMax;
        // After the next show of an event that the player clears, an extra show opens.
        visit.Player.Notes.ShowsSinceLastExtraShow = (int)visit.World.Rule("show_urgent_latest") - 1;
    }

    static void OpenShows(Visit visit)
    {
        foreach (var program in visit.User.u_program!) visit.OpenShow(program.program_id);
    }

    /// <summary>As <see cref="SetUpOpenShows"/>, with outings that can't be done in one go.</summary>
    static void SetUpHardOutings(Visit visit)
    {
        SetUpOpenShows(visit);
        foreach (var outing in visit.User.u_program_outing ?? []) outing.need_satisfy_point = 6000;
    }

    /// <summary>
    /// As <see cref="SetUpOpenShows"/>, one lesson before the player may keep the camp's card, which has learned a lot.
    /// While no camp is on, nothing is added.
    /// </summary>
    static void SetUpCamper(Visit visit)
    {
        SetUpOpenShows(visit);
        var campEvent = visit.World.Master.m_event!.First(static row => row.event_type == (int)Sys.EventType.Camp);
        if (visit.User.u_event?.FirstOrDefault(row => row.event_id == campEvent.event_id)
            is not { event_point: var eventPoints })
            return;
        visit.GetOrAddLessonRow(campEvent.program_id!.Value, lesson: 1).lesson_clear_flag = 1;
        int pointsPerLesson = (int)visit.World.Rule("event_lesson");
        visit.GainEventPoints(campEvent,
            (int)campEvent.training_card_reward_point! - (int)eventPoints - pointsPerLesson);
        visit.EnsureCampCards();
        visit.User.u_event_training_card!.First(row => row.event_id == campEvent.event_id).card_level = 30;
    }

    /// <summary>As <see cref="SetUpOpenShows"/>, with rivals who are hard to beat in duels.</summary>
    static void SetUpHardDuels(Visit visit)
    {
        SetUpOpenShows(visit);
        foreach (var duel in visit.User.u_program_etude ?? [])
        {
            duel.need_clear_point = 9_000;
            const int greatWinFactor = 3;
            duel.gauge_max_point = duel.need_clear_point * greatWinFactor;
        }
    }

    /// <summary>
    /// As <see cref="SetUpOpenShows"/>, after a week of won duels, with hardly any room left for presents.
    /// </summary>
    static void SetUpManyClaps(Visit visit)
    {
        const int presentCount = 486;
        SetUpOpenShows(visit);
        foreach (var duelEvent in visit.World.Master.m_event!
            .Where(static row => row.event_type == (int)Sys.EventType.Etude))
            Rows.GetOrAdd(ref visit.User.u_event, row => row.event_id == duelEvent.event_id,
                () => new() { event_id = duelEvent.event_id }).remaining_event_point = 6_000;
        for (int i = visit.User.u_box?.Length ?? 0; i < presentCount; i++)
            visit.SendPresent((int)ItemType.Coin, 100, id: null, visit.PresentText("apology"));
    }

    /// <summary>
    /// As <see cref="SetUpOpenShows"/>, one show before the end of an encore. The player has also seen the original
    /// event of the last encore in the list, and got some of its cards.
    /// </summary>
    static void SetUpEncore(Visit visit)
    {
        var nextEncore = visit.World.Master.m_event_revival![0];
        SetUpOpenShows(visit);
        visit.User.u_event_revival_select = new()
        {
            event_revival_id = nextEncore.event_revival_id, event_id = nextEncore.event_id, selected_flag = 1,
            tutorial_flag = 1,
            start_level_flag = 1,
        };
        var encoreEvent = visit.World.Master.m_event!.First(row => row.event_id == nextEncore.event_id);
        var lastRewardPoints = visit.World.Master.m_event_point_reward!
            .Where(row => row.event_id == encoreEvent.event_id)
            .Max(row => row.min_event_point);
        Rows.GetOrAdd(ref visit.User.u_event, row => row.event_id == encoreEvent.event_id,
            () => new() { event_id = encoreEvent.event_id }).event_point = lastRewardPoints - 1;
        visit.OpenShow(encoreEvent.program_id!.Value);
        foreach (var show in visit.User.u_program_performance!.Where(row => row.program_id == encoreEvent.program_id))
            show.performance_limited_date = encoreEvent.event_ed_date;
        var lastEncore = visit.World.Master.m_event_revival![^1];
        Rows.Add(ref visit.User.u_original_event,
            new() { original_event_id = lastEncore.original_event_id, join_flag = 1 });
        bool GivesSuperRareCard(MEventPointRewardObject row) =>
            row.reward!.item_event_info![0] is { type: (int)ItemType.Card } card
                && visit.World.Master.m_card!.First(row => row.card_id == card.option_id).rarity == (int)Sys.Rarity.SR;
        foreach (var pointReward in visit.World.Master.m_event_point_reward!
            .Where(row => row.event_id == lastEncore.event_id && GivesSuperRareCard(row)))
            Rows.Add(ref visit.User.u_original_event_point_reward, new()
            {
                original_event_id = lastEncore.original_event_id, spot_id = pointReward.spot_id,
                event_point_reward_id = pointReward.event_point_reward_id
            });
    }

    /// <summary>
    /// Lets the player have rehearsed all open plays: lessons are known, missions done, and no play is marked as new.
    /// </summary>
    static void Rehearse(Visit visit, Func<MProgramLessonObject, int> learningOf)
    {
        const int learningPerLesson = 6;
        foreach (var play in visit.User.u_program!) play.new_flag = 0;
        foreach (var lesson in visit.World.Master.m_program_lesson!
            .Where(lesson => Array.Exists(visit.User.u_program, play => play.program_id == lesson.program_id)))
        {
            int learning = learningOf(lesson);
            if (learning == 0) continue;
            var row = visit.GetOrAddLessonRow(lesson.program_id, lesson.lesson_id);
            row.learning = learning;
            row.lesson_clear_flag = 1;
            row.clear_count = (uint)(1 + learning / learningPerLesson);
            row.mission1_clear_flag = 1;
            row.mission2_clear_flag = learning > 2 * learningPerLesson ? 1 : 0;
            row.mission3_clear_flag = learning > 4 * learningPerLesson ? 1 : 0;
            for (int i = 0; i < LessonRules.StoryCloseness.Count && LessonRules.StoryCloseness[i] <= learning; i++)
                visit.TryOpenLessonStory(lesson.program_id, lesson.lesson_id, i + 1);
        }
    }

    /// <summary>A player at every limit: the last rank, no room for another card, pearl or friend.</summary>
    static void SetUpFull(Visit visit)
    {
        SetUpMiddle(visit);
        var (user, world) = (visit.User, visit.World);
        visit.GainExp((int)(world.Master.m_player_rank![^1].exp - visit.Status.player_exp));
        GiveCards(visit, world.Master.m_card!
            .Where(static card => card.bloom == Sys.BloomCountMax && card.rarity == (int)Sys.Rarity.SSR),
            level: static _ => int.MaxValue, closeness: static _ => int.MaxValue);
        FillCompany(visit);
        Rehearse(visit, static lesson => LessonRules.MaxLearning);
        OpenShows(visit);
        // The first year of the story is read; of the second year the next episode waits.
        var firstYearActs = world.Master.m_story_act!.Where(static act => act.section_id == 1)
            .Select(static act => act.act_id)
            .ToHashSet();
        foreach (var episode in world.Master.m_story_episode!.Where(episode => firstYearActs.Contains(episode.act_id)))
            visit.TryOpenEpisode(episode.act_id, episode.episode_id);
        foreach (var row in user.u_story_episode!.Where(row => firstYearActs.Contains(row.act_id))) row.read_flag = 1;
        visit.AddPictures(picture => picture.tab_id == 1 && picture.act_id is { } act && firstYearActs.Contains(act));
        foreach (var song in world.Master.m_music!) visit.TryReceive((int)ItemType.Music, count: 1, song.music_id);
        foreach (int? voicePackageId in world.Master.m_voice!.Select(static voice => (int?)voice.voice_package_id)
            .Distinct()
            .ToList())
            visit.TryReceive((int)ItemType.VoiceSet, count: 1, voicePackageId);
        GiveItems(visit, item => item.num_max_limit);
        visit.Status.diamond_free = 90_000;
        visit.Status.diamond_purchase = 9_990;
        visit.Status.coin = 999_999_000;
        visit.Status.friend_point = 999_990;
        foreach (var note in visit.Player.Notes.friends!) note.state = Visit.StateFriend;
        foreach (var neighbour in world.Data.s_neighbour!.Skip(20))
            visit.AddFriendNote(Neighbours.IdOf(neighbour), Visit.StateFriend);
        for (int presentCount = user.u_box!.Length; presentCount < 120; presentCount++)
            visit.SendPresent((int)ItemType.Coin, 100 * (presentCount + 1), id: null, visit.PresentText("apology"));
        foreach (var title in world.Master.m_title!) visit.TryReceive((int)ItemType.Title, count: 1, title.title_id);
        user.in_date = ServerDate.Text(visit.Now.Date.AddDays(-400));
        visit.Player.Notes.LastGiftDay = 400;
        visit.Status.play_lesson_count = 2_184;
        visit.Status.play_performance_count = 731;
        visit.Status.play_theater_count = 46;
        visit.Status.play_work_count = 612;
        foreach (var place in user.u_workspot!) place.new_flag = 0;
        // Today's events have no rewards left for the player, and all offers of exchange are used up.
        foreach (var runningEvent in world.TablesAt(visit.Now).m_event!.Where(static row => row.event_ed_flag == 0))
            if (world.Master.m_event_point_reward!.Where(pointReward => pointReward.event_id == runningEvent.event_id)
                .Max(static pointReward => (long?)pointReward.min_event_point) is { } maxEventPoints)
                visit.GainEventPoints(runningEvent, (int)maxEventPoints);
        user.u_exchange = [.. world.Master.m_exchange!.Where(static offer => offer.max_count > 0)
            .Select(static offer => new UExchangeObject
            {
                exchange_id = offer.exchange_id, get_count = offer.max_count
            })];
        FillDecksWithBest(visit);
        foreach (var row in user.u_story_backstage_episode ?? []) row.read_flag = 1;
        foreach (var row in user.u_story_cross_backstage ?? []) row.read_flag = 1;
        foreach (var row in user.u_story_event_episode ?? []) row.read_flag = 1;
        foreach (var row in user.u_card_album!) row.new_flag = 0;
        foreach (var row in user.u_illust_album!) row.new_flag = 0;
        foreach (var row in user.u_music!) row.new_flag = 0;
        foreach (var row in user.u_voice!) row.new_flag = 0;
        MarkAllAnnounced(visit);
    }

    /// <summary>Puts the strongest five cards, each of another actor, into the line-up and the first decks.</summary>
    static void FillDecksWithBest(Visit visit)
    {
        var (user, world) = (visit.User, visit.World);
        FillDecks(user,
            [.. user.u_card!.OrderByDescending(card => world.Card(card.card_id)!.rarity)
                .ThenByDescending(static card => card.card_level).DistinctBy(card => world.Card(card.card_id)!.chara_id)
                .Take(5).Select(static card => card.card_no)]);
    }

    /// <summary>
    /// As <see cref="SetUpMiddle"/>, but the last of the first nine missions wait to be paid, and with them the whole
    /// board.
    /// </summary>
    static void SetUpLastNewcomerMissions(Visit visit)
    {
        SetUpMiddle(visit);
        int[] unpaidMissions = [8, 10, 11];
        foreach (var row in visit.User.u_task_rookie!.Where(row => unpaidMissions.Contains(row.task_rookie_id)))
            row.receipt_flag = 0;
    }

    /// <summary>Fills all places for cards but one, with cards of every kind and at every stage.</summary>
    static void FillCompany(Visit visit)
    {
        var (world, rules) = (visit.World, visit.World.GameRules.card!);
        var cardKinds = world.Master.m_card!.Where(card => world.Chara(card).chara_type
            is <= (int)Sys.CharaType.Mob or (int)Sys.CharaType.SellOthers).ToList();
        visit.Status.card_max = world.GameRules.user!.card_max_extension;
        for (int i = 0; visit.User.u_card!.Length < visit.Status.card_max - 1; i++)
        {
            var card = cardKinds[i % cardKinds.Count];
            var ownCard = visit.AddCard(card);
            ownCard.card_level = VaryById(i * 7, min: 1, max: CardGrowth.MaxLevel(rules, card));
            ownCard.card_exp = (uint)CardGrowth.TotalExp(rules, card, ownCard.card_level);
            ownCard.specialtraining = i % 4;
            bool isLocked = i % 9 == 0;
            if (isLocked) ownCard.favorite_flag = 1;
        }
    }

    /// <summary>Marks all titles and finished missions as known to the player, so that they aren't announced.</summary>
    static void MarkAllAnnounced(Visit visit)
    {
        var news = visit.Announcements;
        visit.MarkTitlesAnnounced(static _ => true);
        // The rewards of these titles are songs, which the player has already.
        foreach (var title in visit.User.u_title!.Where(title => visit.World.Master.m_title!
            .First(row => row.title_id == title.title_id).reward?.item_event_info is [{ type: (int)ItemType.Music }]))
            title.receipt_flag = 1;
        news.last_get_task_rookie_id = null;
        news.last_get_task_daily_id = news.last_get_task_weekly_id = news.last_get_task_limited_id = null;
    }

    static void GiveCards(Visit visit, IEnumerable<MCardObject> cards,
        Func<MCardObject, int> level, Func<MCardObject, int> closeness)
    {
        var rules = visit.World.GameRules.card!;
        foreach (var card in cards.ToList())
        {
            if (visit.User.u_card!.Length >= visit.Status.card_max) visit.Status.card_max += ShopCalls.ChairStep;
            var ownCard = visit.User.u_card!.FirstOrDefault(row => row.card_id == card.card_id) ?? visit.AddCard(card);
            ownCard.card_level = Math.Min(level(card), CardGrowth.MaxLevel(rules, card));
            ownCard.card_exp = (uint)CardGrowth.TotalExp(rules, card, ownCard.card_level);
            visit.AddCloseness(card, closeness(card));
        }
    }

    static void GiveItems(Visit visit, Func<MItemObject, int> count)
    {
        foreach (var item in visit.World.Master.m_item!
            .Where(item => item.item_category > 0 && !visit.IsOutdatedTicket(item)))
        {
            int itemType = (int)ItemType.ConsumeItem + item.item_category - (int)Sys.ItemCategory.Consume;
            int missingCount = Math.Min(count(item), item.num_max_limit) - visit.ItemCount(item.item_id);
            visit.TryReceive(itemType, Math.Max(0, missingCount), item.item_id);
        }
    }
}
