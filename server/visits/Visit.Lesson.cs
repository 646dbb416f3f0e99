using System.Globalization;

namespace Quorel.Server.Visits;

/// <summary>The rules of a lesson, turn by turn.</summary>
public sealed partial class Visit
{
    /// <summary>The places of the partners, beside those of the unit's cards, which are 1 to 5.</summary>
    const int FirstPartner = 0, SecondPartner = 10;

    /// <summary>The first turn of a lesson in which a show can open.</summary>
    const int FirstShowTurn = 3;

    /// <summary>What one turn brought.</summary>
    public sealed class Turn
    {
        /// <summary>Whose turn it is: a partner, or one of the unit's cards, from 1.</summary>
        public int Position;
        public int Points, StrongPoints, Exp, StrongExp, BoostExp, Steam, StrongTurnsLeft, Story;
        public bool FullSteam, FoundCard, FoundItem;
        public ItemEventInfoRootObject? StoryReward;
        public Growth Growth = null!;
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
    public UProgramLessonObject StartLessonRow(int program, int lesson) =>
        Rows.GetOrAdd(ref User.u_program_lesson, row => (row.program_id, row.lesson_id) == (program, lesson),
            () => new() { program_id = program, lesson_id = lesson });

    public Turn TakeTurn(MProgramLessonObject lesson, LessonNote note, UCardObject[] unit, bool partnerComes)
    {
        var partners = partnerComes ? FindPartnerTroupes(lesson) : [];
        bool isStrongTurn = Status.remaining_actorshigh > 0;
        var turn = new Turn
        {
            Position = partners.Count > 0 && Chance(World.Rule("lesson_partner"))
                ? PickRandom([.. partners.Keys])
                : Random.Next(1, unit.Length + 1)
        };

        if (partners.ContainsKey(turn.Position))
            GainLearning(lesson, note, turn, isStrongTurn,
                (int)(World.Rule("lesson_learning") * CampaignFactor(Sys.CampaignTypeActing.Lesson_LearningUp)));
        else
        {
            turn.Points = (int)(World.Rule("lesson_closeness")
                * CampaignFactor(Sys.CampaignTypeActing.Lesson_IntimacyUp));
            turn.StrongPoints = isStrongTurn ? turn.Points : 0;
            int closenessGain = AddCloseness(World.Card(unit[turn.Position - 1].card_id)!,
                turn.Points + turn.StrongPoints);
            turn.Points = Math.Min(turn.Points, closenessGain);
            turn.StrongPoints = closenessGain - turn.Points;
        }

        // Another character of the same troupe counts. The same character twice doesn't count, but ends nothing either.
        if (TroupeAt(turn.Position) != TroupeAt(note.LastPosition)) note.SameTroupeTurns = 0;
        else if (turn.Position != note.LastPosition) note.SameTroupeTurns++;
        note.LastPosition = turn.Position;

        turn.Exp = (int)(Math.Ceiling(lesson.need_lp * World.Rule("lesson_exp"))
            * CampaignFactor(Sys.CampaignTypeActing.Lesson_ExpUp));
        turn.StrongExp = isStrongTurn ? (int)World.Rule("lesson_steam_exp") + note.SameTroupeTurns : 0;
        if (!partners.ContainsKey(turn.Position) && FindTalkBoost(unit[turn.Position - 1].card_id) is { } boost)
            turn.BoostExp = (int)Math.Ceiling(turn.Exp * (CardTraining.ParseNumber(boost.parameter_coefficient!) - 1));
        turn.Growth = GainExp(turn.Exp + turn.StrongExp + turn.BoostExp);
        AddSteam(lesson, note, turn, isStrongTurn);
        int sameGenreCount = LessonRules.LargestGenre(unit.Select(card => World.Card(card.card_id)!));
        if (Chance((World.Rule("lesson_find") + sameGenreCount * World.Rule("lesson_find_genre"))
            * CampaignFactor(Sys.CampaignTypeActing.Lesson_DropUp)))
            AddFind(lesson, note, turn);
        if (turn.Position == SecondPartner) note.visits++;
        note.turns++;
        return turn;

        int TroupeAt(int place)
        {
            if (partners.TryGetValue(place, out int troupe)) return troupe;
            return place == 0 ? 0 : LessonRules.Season(World.Chara(World.Card(unit[place - 1].card_id)!).team_type);
        }
    }

    /// <summary>The turn in which a lesson of an event opens a show, or 0: in half of them, after some turns.</summary>
    public int PickShowTurn(MProgramLessonObject lesson)
    {
        var program = World.Master.m_program!.First(program => program.program_id == lesson.program_id);
        bool isOfEvent = program.program_type > (int)Sys.ProgramType.Week;
        bool opensShow = isOfEvent && Chance(World.Rule("lesson_opens_show"));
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
        var troupes = new Dictionary<int, int>();
        AddPartner(FirstPartner, lesson.pre_filename1);
        if (programType == Sys.ProgramType.EventVote) AddPartner(SecondPartner, lesson.pre_filename2);
        if (programType == Sys.ProgramType.EventCamp)
            AddPartner(SecondPartner, World.Card(World.Master.m_event!
                .First(one => one.program_id == lesson.program_id).training_card_id ?? 0)?.chara_id);
        if (programType == Sys.ProgramType.EventOuting)
            foreach (var partner in World.Master.m_program_lesson_spot!.Where(spot => (spot.program_id, spot.lesson_id)
                == (lesson.program_id, lesson.lesson_id)).SelectMany(spot => spot.partner_ids!))
                AddPartner(partner.position_no, partner.pre_filename);
        return troupes;

        // The number of an actor's picture ends with the actor's id.
        void AddPartner(int? place, int? pictureNumber)
        {
            if (place is null || pictureNumber is null) return;
            int? actorId = pictureNumber % 100;
            var actor = World.Master.m_chara!.First(chara => chara.chara_id == actorId);
            troupes[place.Value] = LessonRules.Season(actor.team_type);
        }
    }

    void GainLearning(MProgramLessonObject lesson, LessonNote note, Turn turn, bool isStrongTurn, int points)
    {
        var row = StartLessonRow(lesson.program_id, lesson.lesson_id);
        turn.Points = Math.Min(points, LessonRules.MaxLearning - row.learning);
        turn.StrongPoints = isStrongTurn ? Math.Min(points, LessonRules.MaxLearning - row.learning - turn.Points) : 0;
        int episode = LessonRules.FindReachedEpisode(row.learning, turn.Points + turn.StrongPoints);
        row.learning += turn.Points + turn.StrongPoints;
        // The story belongs to the player from here on, also when he gives the lesson up.
        if (episode == 0 || !TryOpenLessonStory(lesson.program_id, lesson.lesson_id, episode)) return;
        turn.Story = note.story = episode;
        turn.StoryReward = Give(
            World.Reward(Occasion.Learning, LessonRules.StoryCloseness[episode - 1]), PresentText("learning"));
    }

    /// <summary>Opens the stories whose closeness was reached before. A turn opens only what it reaches.</summary>
    public void OpenReachedStories(MProgramLessonObject lesson)
    {
        int learning = StartLessonRow(lesson.program_id, lesson.lesson_id).learning;
        for (int i = 0; i < LessonRules.StoryCloseness.Count && LessonRules.StoryCloseness[i] <= learning; i++)
            TryOpenLessonStory(lesson.program_id, lesson.lesson_id, i + 1);
    }

    /// <summary>Begins the story with news from the event, once for each player, after the first turns.</summary>
    /// <returns>Whether the story begins now.</returns>
    public bool TryStartEventNews(MProgramLessonObject lesson, LessonNote note)
    {
        if (note.turns < LessonRules.WarmUpTurns
            || !TryOpenLessonStory(lesson.program_id, lesson.lesson_id, LessonRules.EventNewsEpisode))
            return false;
        note.special_story = LessonRules.EventNewsEpisode;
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
    void AddSteam(MProgramLessonObject lesson, LessonNote note, Turn turn, bool isStrongTurn)
    {
        if (isStrongTurn)
        {
            turn.StrongTurnsLeft = --Status.remaining_actorshigh;
            // A lesson that begins with strong turns counts as one that has reached Full Steam.
            note.full_steam = 1;
            if (Status.remaining_actorshigh == 0) (Status.tension, note.SameTroupeTurns) = (0, 0);
            return;
        }
        turn.Steam = Math.Min(RollSteam(lesson, note), LessonRules.FullSteam - Status.tension);
        Status.tension += turn.Steam;
        if (Status.tension < LessonRules.FullSteam) return;
        turn.FullSteam = true;
        note.full_steam = 1;
        turn.StrongTurnsLeft = LessonRules.StrongTurnCount;
        Status.remaining_actorshigh = LessonRules.StrongTurnCount;
        note.SameTroupeTurns = 0;
    }

    /// <summary>
    /// The tension ("steam") that a turn adds: more after other turns of the same troupe, and at the lesson's end. The
    /// tutorial's lesson stays below Full Steam.
    /// </summary>
    int RollSteam(MProgramLessonObject lesson, LessonNote note)
    {
        if (lesson.lesson_id == Sys.Tutorial_lesson_id) return (int)World.Rule("lesson_steam_first");
        int steam = Random.Next((int)World.Rule("lesson_steam_least"), (int)World.Rule("lesson_steam_most") + 1);
        bool isNearEnd = note.turns >= lesson.max_lesson_count - LessonRules.LastTurnCount;
        return steam * (1 + note.SameTroupeTurns) * (isNearEnd ? 2 : 1);
    }

    /// <summary>Adds a find, which is kept until the lesson is over. The result has room for a few kinds.</summary>
    void AddFind(MProgramLessonObject lesson, LessonNote note, Turn turn)
    {
        var finds = note.finds ?? [];
        var chances = World.Data.s_drop!.Where(drop => drop.from == "lesson"
            && (drop.a is null || drop.a == lesson.program_id)).ToList();
        var foundIds = finds.Select(find => find.option_id).Distinct().ToList();
        if (foundIds.Count >= LessonRules.MaxFinds)
            chances = chances.Where(drop => foundIds.Contains(drop.reward!.item_event_info![0].option_id)).ToList();
        var find = PickWeighted(chances, drop => drop.weight).reward!.item_event_info![0];
        Rows.Add(ref note.finds, find);
        if (find.type == (int)ItemType.Card) turn.FoundCard = true; else turn.FoundItem = true;
    }
}
