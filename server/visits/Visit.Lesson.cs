using System.Globalization;

namespace Quorel.Server.Visits;

/// <summary>The rules of a lesson, turn by turn.</summary>
public sealed partial class Visit
{
    /// <summary>The places of the partners, beside those of the unit's cards, which are 1 to 5.</summary>
    const int FirstPartnerPosition = 0, SecondPartnerPosition = 10;

    /// <summary>The first turn of a lesson in which a show can open.</summary>
    const int FirstShowTurn = 3;

    /// <summary>What one turn brought.</summary>
    public sealed class Turn
    {
        /// <summary>Whose turn it is: a partner, or one of the unit's cards, from 1.</summary>
        public int Position;

        /// <summary>The closeness to the character whose turn it is, and what a strong turn adds to that.</summary>
        public int Closeness, ExtraCloseness;

        /// <summary>The player's experience: for the turn, for a strong turn, and for a card that an event favours.
        /// </summary>
        public int Exp, ExtraExp, BoostExp;
        public int AddedSteam, StrongTurnsLeft, StoryEpisode;
        public bool ReachesFullSteam, FoundCard, FoundItem;
        public ItemEventInfoRootObject? StoryReward;
        public RankGain RankGain = null!;
    }

    /// <summary>The factor of the running campaigns of a kind; 1 when none runs.</summary>
    public double CampaignFactor(Sys.CampaignTypeActing type) => CampaignFactor(Sys.CampaignTarget.Acting, (int)type);

    public double CampaignFactor(Sys.CampaignTypeArbeit type) => CampaignFactor(Sys.CampaignTarget.Arbeit, (int)type);

    public double CampaignFactor(Sys.CampaignTypeMember type) => CampaignFactor(Sys.CampaignTarget.Member, (int)type);

    double CampaignFactor(Sys.CampaignTarget target, int type) =>
        World.Master.m_campaign!.Where(row => row.campaign_target == (int)target && row.campaign_type == type
            && World.IsAvailable("m_campaign", row.campaign_id, Now))
            .Aggregate(1.0, (factor, row) => factor * double.Parse(row.campaign_effect!, CultureInfo.InvariantCulture));

    /// <summary>The cards of a lesson unit by their places; null when one is empty or gone.</summary>
    public UCardObject[]? GetLessonUnit(int deck)
    {
        if (User.u_deck_lesson?.FirstOrDefault(row => row.deck_no == deck) is not { } unit) return null;
        var cards = unit.Cards.OfType<long>().Select(Card).OfType<UCardObject>().ToArray();
        return cards.Length == UnitSize ? cards : null;
    }

    /// <summary>Gives the player's row for a lesson, which has to be there before the lesson begins.</summary>
    public UProgramLessonObject GetOrAddLessonRow(int program, int lesson) =>
        Rows.GetOrAdd(ref User.u_program_lesson, row => (row.program_id, row.lesson_id) == (program, lesson),
            () => new() { program_id = program, lesson_id = lesson });

    public Turn TakeTurn(MProgramLessonObject lesson, LessonNote lessonState, UCardObject[] unit, bool partnerComes)
    {
        var partnerTroupeByPosition = partnerComes ? FindPartnerTroupes(lesson) : [];
        bool isStrongTurn = Status.remaining_actorshigh > 0;
        bool isPartnersTurn = partnerTroupeByPosition.Count > 0 && TryLuck(World.Rule("lesson_partner"));
        var turn = new Turn
        {
            Position = isPartnersTurn ? PickRandom([.. partnerTroupeByPosition.Keys]) : 1 + Random.Next(unit.Length)
        };

        if (partnerTroupeByPosition.ContainsKey(turn.Position))
            GainPartnerCloseness(lesson, lessonState, turn, isStrongTurn,
                (int)(World.Rule("lesson_learning") * CampaignFactor(Sys.CampaignTypeActing.Lesson_LearningUp)));
        else
        {
            turn.Closeness = (int)(World.Rule("lesson_closeness")
                * CampaignFactor(Sys.CampaignTypeActing.Lesson_IntimacyUp));
            turn.ExtraCloseness = isStrongTurn ? turn.Closeness : 0;
            int closenessGain = AddCloseness(World.Card(unit[turn.Position - 1].card_id)!,
                turn.Closeness + turn.ExtraCloseness);
            turn.Closeness = Math.Min(turn.Closeness, closenessGain);
            turn.ExtraCloseness = closenessGain - turn.Closeness;
        }

        // Turns in a row with characters of one troupe are counted. A second turn in a row of the same character isn't
        // counted, but doesn't end the row.
        if (FindTroupeAt(turn.Position) != FindTroupeAt(lessonState.LastPosition)) lessonState.SameTroupeTurns = 0;
        else if (turn.Position != lessonState.LastPosition) lessonState.SameTroupeTurns++;
        lessonState.LastPosition = turn.Position;

        turn.Exp = (int)(Math.Ceiling(lesson.need_lp * World.Rule("lesson_exp"))
            * CampaignFactor(Sys.CampaignTypeActing.Lesson_ExpUp));
        turn.ExtraExp = isStrongTurn ? (int)World.Rule("lesson_steam_exp") + lessonState.SameTroupeTurns : 0;
        if (!partnerTroupeByPosition.ContainsKey(turn.Position)
            && FindSmallTalkBonus(unit[turn.Position - 1].card_id) is { } boost)
        {
            double additionalShare = CardTraining.ParseNumber(boost.parameter_coefficient!) - 1;
            turn.BoostExp = (int)Math.Ceiling(turn.Exp * additionalShare);
        }
        turn.RankGain = GainExp(turn.Exp + turn.ExtraExp + turn.BoostExp);
        AddSteam(lesson, lessonState, turn, isStrongTurn);
        int sameGenreCount = LessonRules.CountLargestGenre(unit.Select(card => World.Card(card.card_id)!));
        if (TryLuck((World.Rule("lesson_find") + sameGenreCount * World.Rule("lesson_find_genre"))
            * CampaignFactor(Sys.CampaignTypeActing.Lesson_DropUp)))
            AddFoundReward(lesson, lessonState, turn);
        if (turn.Position == SecondPartnerPosition) lessonState.CampCardAppearances++;
        lessonState.turns++;
        return turn;

        int FindTroupeAt(int position)
        {
            if (partnerTroupeByPosition.TryGetValue(position, out int troupe)) return troupe;
            if (position == 0) return 0; // no turn was played yet
            var card = World.Card(unit[position - 1].card_id)!;
            return LessonRules.Season(World.Chara(card).team_type);
        }
    }

    /// <summary>Picks the turn in which a lesson opens a show; 0 when none opens during the lesson.</summary>
    public int PickShowTurn(MProgramLessonObject lesson)
    {
        var program = World.Master.m_program!.First(program => program.program_id == lesson.program_id);
        bool isOfEvent = program.program_type > (int)Sys.ProgramType.Week;
        bool opensShow = isOfEvent && TryLuck(World.Rule("lesson_opens_show"));
        return opensShow ? Random.Next(FirstShowTurn, lesson.max_lesson_count) : 0;
    }

    public int? SpotOf(MProgramLessonObject lesson) =>
        World.Master.m_program_lesson_spot!.FirstOrDefault(spot => (spot.program_id, spot.lesson_id)
            == (lesson.program_id, lesson.lesson_id))?.spot_id;

    /// <summary>
    /// The troupes of the partners by their places: one partner, two at the vote and the camp, those of the spot on an
    /// outing.
    /// </summary>
    Dictionary<int, int> FindPartnerTroupes(MProgramLessonObject lesson)
    {
        var programType = (Sys.ProgramType)World.Master.m_program!
            .First(program => program.program_id == lesson.program_id).program_type;
        var troupeByPosition = new Dictionary<int, int>();
        AddPartner(FirstPartnerPosition, actorPictureNumber: lesson.pre_filename1);
        if (programType == Sys.ProgramType.EventVote)
            AddPartner(SecondPartnerPosition, actorPictureNumber: lesson.pre_filename2);
        if (programType == Sys.ProgramType.EventCamp)
        {
            var campEvent = World.Master.m_event!.First(eventRow => eventRow.program_id == lesson.program_id);
            AddPartner(SecondPartnerPosition, World.Card(campEvent.training_card_id ?? 0)?.chara_id);
        }
        if (programType == Sys.ProgramType.EventOuting)
            foreach (var partner in World.Master.m_program_lesson_spot!.Where(spot => (spot.program_id, spot.lesson_id)
                == (lesson.program_id, lesson.lesson_id)).SelectMany(spot => spot.partner_ids!))
                AddPartner(partner.position_no, actorPictureNumber: partner.pre_filename);
        return troupeByPosition;

        void AddPartner(int? position, int? actorPictureNumber)
        {
            if (position is null || actorPictureNumber is null) return;
            int? actorId = actorPictureNumber % 100; // the picture's number ends with the actor's id
            var actor = World.Master.m_chara!.First(chara => chara.chara_id == actorId);
            troupeByPosition[position.Value] = LessonRules.Season(actor.team_type);
        }
    }

    void GainPartnerCloseness(MProgramLessonObject lesson, LessonNote lessonState, Turn turn,
        bool isStrongTurn, int points)
    {
        var lessonRow = GetOrAddLessonRow(lesson.program_id, lesson.lesson_id);
        turn.Closeness = Math.Min(points, LessonRules.MaxLearning - lessonRow.learning);
        int stillMissing = LessonRules.MaxLearning - lessonRow.learning - turn.Closeness;
        turn.ExtraCloseness = isStrongTurn ? Math.Min(points, stillMissing) : 0;
        int episode = LessonRules.FindReachedEpisode(lessonRow.learning, turn.Closeness + turn.ExtraCloseness);
        lessonRow.learning += turn.Closeness + turn.ExtraCloseness;
        // The story belongs to the player from here on, also when he gives the lesson up.
        if (episode == 0 || !TryOpenLessonStory(lesson.program_id, lesson.lesson_id, episode)) return;
        turn.StoryEpisode = episode;
        lessonState.UnreadEpisode = episode;
        turn.StoryReward = Give(
            World.Reward(Occasion.Learning, LessonRules.StoryCloseness[episode - 1]), PresentText("learning"));
    }

    /// <summary>Opens the stories whose closeness was reached before. A turn opens only what it reaches.</summary>
    public void OpenReachedStories(MProgramLessonObject lesson)
    {
        int learning = GetOrAddLessonRow(lesson.program_id, lesson.lesson_id).learning;
        for (int i = 0; i < LessonRules.StoryCloseness.Count && LessonRules.StoryCloseness[i] <= learning; i++)
            TryOpenLessonStory(lesson.program_id, lesson.lesson_id, i + 1);
    }

    /// <summary>Begins the story with news from the event, once for each player, after the first turns.</summary>
    /// <returns>Whether the story begins now.</returns>
    public bool TryStartNewsEpisode(MProgramLessonObject lesson, LessonNote lessonState)
    {
        if (lessonState.turns < LessonRules.WarmUpTurns
            || !TryOpenLessonStory(lesson.program_id, lesson.lesson_id, LessonRules.EventNewsEpisode))
            return false;
        lessonState.UnreadNewsEpisode = LessonRules.EventNewsEpisode;
        return true;
    }

    /// <returns>False when the lesson has no such episode, or the player has it already.</returns>
    public bool TryOpenLessonStory(int program, int lesson, int episode) =>
        World.Master.m_story_program_lesson_episode!
            .Any(row => (row.program_id, row.lesson_id, row.lesson_episode_id) == (program, lesson, episode))
            && Rows.AddIfMissing(ref User.u_story_program_lesson_episode,
                row => (row.program_id, row.lesson_id, row.lesson_episode_id) == (program, lesson, episode),
                () => new() { program_id = program, lesson_id = lesson, lesson_episode_id = episode });

    /// <summary>
    /// Adds tension ("steam") up to Full Steam, which brings some strong turns and then uses up all tension. The turns
    /// of one troupe are counted anew from the first strong turn on, and after the last.
    /// </summary>
    void AddSteam(MProgramLessonObject lesson, LessonNote lessonState, Turn turn, bool isStrongTurn)
    {
        if (isStrongTurn)
        {
            turn.StrongTurnsLeft = --Status.remaining_actorshigh;
            // A lesson that begins with strong turns counts as one that has reached Full Steam.
            lessonState.full_steam = 1;
            bool wasLastStrongTurn = Status.remaining_actorshigh == 0;
            if (wasLastStrongTurn)
            {
                Status.tension = 0;
                lessonState.SameTroupeTurns = 0;
            }
            return;
        }
        turn.AddedSteam = Math.Min(RollSteam(lesson, lessonState), LessonRules.FullSteam - Status.tension);
        Status.tension += turn.AddedSteam;
        if (Status.tension < LessonRules.FullSteam) return;
        turn.ReachesFullSteam = true;
        lessonState.full_steam = 1;
        turn.StrongTurnsLeft = LessonRules.StrongTurnCount;
        Status.remaining_actorshigh = LessonRules.StrongTurnCount;
        lessonState.SameTroupeTurns = 0;
    }

    /// <summary>
    /// The tension ("steam") that a turn adds: more after other turns of the same troupe, and at the lesson's end. The
    /// tutorial's lesson stays below Full Steam.
    /// </summary>
    int RollSteam(MProgramLessonObject lesson, LessonNote lessonState)
    {
        if (lesson.lesson_id == Sys.Tutorial_lesson_id) return (int)World.Rule("lesson_steam_first");
        int steam = Random.Next((int)World.Rule("lesson_steam_least"), (int)World.Rule("lesson_steam_most") + 1);
        int troupeFactor = 1 + lessonState.SameTroupeTurns;
        bool isNearEnd = lessonState.turns >= lesson.max_lesson_count - LessonRules.LastTurnCount;
        return steam * troupeFactor * (isNearEnd ? 2 : 1);
    }

    /// <summary>Adds a find, which is kept until the lesson is over. The result has room for a few kinds.</summary>
    void AddFoundReward(MProgramLessonObject lesson, LessonNote lessonState, Turn turn)
    {
        var foundRewards = lessonState.finds ?? [];
        var chances = World.Data.s_drop!
            .Where(drop => drop.from == "lesson" && (drop.Program is null || drop.Program == lesson.program_id))
            .ToList();
        var foundIds = foundRewards.Select(foundReward => foundReward.option_id).Distinct().ToList();
        if (foundIds.Count >= LessonRules.MaxFoundKinds)
            chances = chances.Where(drop => foundIds.Contains(drop.reward!.item_event_info![0].option_id)).ToList();
        var foundReward = PickWeighted(chances, drop => drop.weight).reward!.item_event_info![0];
        Rows.Add(ref lessonState.finds, foundReward);
        if (foundReward.type == (int)ItemType.Card) turn.FoundCard = true; else turn.FoundItem = true;
    }
}
