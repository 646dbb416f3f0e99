namespace Quorel.Features.Lesson;

/// <summary>A person who takes part in a lesson: a partner, or one of the five cards.</summary>
/// <param name="positionNumber">The server's number for the person: 0 for the partner, 10 for a second one, 1 to 5 for
/// the cast.</param>
/// <param name="cardID">The id of the card; 0 for partners.</param>
public sealed record LessonChr(int positionNumber, int charaID, int cardID, string picture, int crosenessValue)
{
    /// <summary>The server's number of the second partner, where a vote or a camp brings one.</summary>
    public const int SecondPartner = 10;

    /// <summary>What a person says at the start and at the end of a lesson.</summary>
    internal const string StartVoice = "lesson04", EndVoice = "lesson05";

    public string chrName { get; } =
        SysString.GetD_FirstName(SysMaster.GetCharaObject(charaID)?.chara_first_name_id ?? 0) ?? "";

    /// <summary>The path of the picture sheets for the moving figure.</summary>
    public string figurePath { get; } = SysPath.GetAnimatedFigure(picture);

    /// <summary>The number of the player's card, who may have several with the same <c>cardID</c>.</summary>
    public long cardNo { get; init; }

    /// <summary>The path of the brighter picture sheets, for the moments when all goes well.</summary>
    public string happyFigurePath { get; private init; } = SysPath.GetAnimatedFigure(picture);
    public int chrLevel { get; init; }
    public uint chrExp { get; init; }
    public bool IsPartner => cardID == 0;
    public SysSound.CueSheetInfo Voice { get; } = SysSound.GetInGameVoice(charaID);
    public LessonMainChrMessage? Words { get; set; }

    public void Say(string cue) => Sheet?.playVoice(cue);
    public bool IsSaying(string cue) => Sheet?.getCueState(cue) == AppCueSheet.CueState.Playing;
    AppCueSheet? Sheet => AppCueSheetManager.Instance?.getCueSheet(Voice.cueSheetName);

    public static List<LessonChr> FindPartners(int program, int lesson) => FindPeople(program, lesson, unitIndex: -1);

    /// <summary>Returns the partners of a lesson, then the cards of the lesson unit.</summary>
    /// <param name="unitIndex">The index of the player's lesson unit; -1 for only the partners.</param>
    public static List<LessonChr> FindPeople(int program, int lesson, int unitIndex)
    {
        var lessonRow = SysMaster.GetProgramLessonObject(program, lesson);
        int learning = SysUser.GetProgramLessonObject(program, lesson)?.learning ?? 0;
        List<LessonChr> people = [];
        if (lessonRow?.pre_filename1 is { } firstPicture) AddPartner(position: 0,
            firstPicture, lessonRow.post_filename1 ?? 0);
        var programType = (Sys.ProgramType?)SysMaster.GetProgramObject(program)?.program_type;
        if (programType == Sys.ProgramType.EventVote && lessonRow?.pre_filename2 is { } secondPicture)
            AddPartner(SecondPartner, secondPicture, lessonRow.post_filename2 ?? 0);
        if (programType == Sys.ProgramType.EventOuting)
            foreach (var partner in SysMaster.GetProgramLessonSpotObject(program, lesson)?.partner_ids ?? [])
                if (partner.position_no is { } position)
                    AddPartner(position, partner.pre_filename, partner.post_filename);
        if (programType == Sys.ProgramType.EventCamp
            && SysMaster.GetCardObject(SysMaster.GetEventObject(program)?.training_card_id ?? 0) is { } guest)
            people.Add(new(SecondPartner, guest.chara_id, cardID: 0, SysPath.GetCard20(guest.card_id), learning));

        if (SysUser.Instance.u_deck_lesson?.ElementAtOrDefault(unitIndex) is not { } unit) return people;
        long?[] cards = unit.Cards;
        for (int i = 0; i < cards.Length; i++)
            if (cards[i] is { } cardNumber && SysUser.GetCardObject(cardNumber) is { } card
                && SysMaster.GetCardObject(card.card_id) is { } masterCard)
                people.Add(new(i + 1, masterCard.chara_id, card.card_id,
                    SysPath.GetCard20(card.card_id), SysUser.GetIntimacy(cardNumber))
                {
                    cardNo = cardNumber, chrLevel = card.card_level, chrExp = (uint)card.card_exp
                });
        return people;

        void AddPartner(int position, int pictureNumber, int variation) =>
            people.Add(new(position, CharaIdOf(pictureNumber), cardID: 0,
                SysPath.GetCard20(pictureNumber, variation), learning)
            {
                happyFigurePath = FindHappyFigurePath(pictureNumber, variation)
            });
    }

    /// <summary>
    /// Returns the character on a partner's picture: the last two digits of the picture's number. The hundreds tell the
    /// kind of picture.
    /// </summary>
    public static int CharaIdOf(int pictureNumber) => pictureNumber % 100;

    static string FindHappyFigurePath(int pictureNumber, int variation)
    {
        var cards = SysMaster.Instance.m_card ?? [];
        int charaId = CharaIdOf(pictureNumber);
        var card = Array.Find(cards, one => (one.chara_id, one.variation_no) == (charaId, variation));
        var bloomedCard = card == null
            ? null
            : Array.Find(cards, one => one.bloom_group_id == card.bloom_group_id && one.bloom > 0);
        int shownVariation = bloomedCard?.variation_no ?? variation;
        return SysPath.GetAnimatedFigure(SysPath.GetCard20(pictureNumber, shownVariation));
    }
}
