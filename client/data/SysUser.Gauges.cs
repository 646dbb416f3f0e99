/*
 * Turns the player's rows into gauge fills, colours and texts for closeness, bloom and the steps
 * of an event's training card. The progress methods set a count against the thresholds of the
 * current and the next step in the master data and return the share covered. The text methods
 * reduce a card to the number still missing, where null stands for the top, and ChooseText picks
 * one of two notices from it. SetIntimacy and SetBloom write straight into the sprites they get.
 * The ForPatches methods at the end just forward, so a change of logic belongs in the methods they
 * call.
 */
namespace Quorel.Data;

// The fill of gauges, and the texts beside them.
public static partial class SysUser
{
    /// <summary>
    /// Sets both the fill of a gauge and the closeness at which it appears, so the two stay in
    /// step.
    /// </summary>
    const int IntimacyPerGauge = 100;

    /// <summary>
    /// Returns how far the card is to its next level, from 0 to 1, after a gain of levels and experience.
    /// </summary>
    public static float CardNextLevelGauge(UCardObject u_card, int addLevel, uint addTotalExp)
    {
        // A card at its top level has no next threshold to measure against, so its gauge stays
        // empty.
        if (u_card.card_level >= SysMaster.GetCardMaxLevel(u_card.card_id)) return 0;
        // Thresholds are totals counted from the start, not per level. With 1000 for this level,
        // 1500 for the next and 1200 experience after the gain, the gauge shows 200 / 500 = 0.4.
        // The caller must pass an addLevel that fits addTotalExp, as the level is not worked out
        // from the experience here.
        int level = u_card.card_level + addLevel;
        long levelExp = SysMaster.GetLevelTotalExp(level, u_card.card_id);
        long nextLevelExp = SysMaster.GetLevelTotalExp(level + 1, u_card.card_id);
        // The cast to float comes before the division, which would otherwise drop the fraction and
        // give 0 for a part-filled level.
        return (float)((long)(u_card.card_exp + addTotalExp) - levelExp) / (nextLevelExp - levelExp);
    }

    /// <summary>
    /// Goes from the player's card number to the card id and on to the other overload; 0 if the
    /// player has no such card.
    /// </summary>
    public static int GetIntimacy(long card_no) => GetCardObject(card_no) is { } card ? GetIntimacy(card.card_id) : 0;
    /// <summary>
    /// Closeness is stored per bloom group, so cards of one group share a value. Without a row it
    /// counts as 0.
    /// </summary>
    public static int GetIntimacy(int card_id) =>
        GetUCardIntimacyObject(SysMaster.GetCardObject(card_id)?.bloom_group_id ?? 0)?.intimacy ?? 0;

    /// <summary>Shows a closeness in three gauges of 100 each, one after the other.</summary>
    /// <param name="showsOnlyNeededGauges">Whether to show only as many gauges as the highest closeness needs.</param>
    public static void SetIntimacy(int intimacy, int intimacy_max, Sprite gauge01, Sprite gauge02, Sprite gauge03,
        Sprite gaugeBase01, Sprite gaugeBase02, Sprite gaugeBase03, bool showsOnlyNeededGauges)
    {
        // These are indexes into the colours of the widget's container, so their order there
        // matters.
        const int growingGaugeColour = 0, fullGaugeColour = 1;
        Sprite[] gauges = [gauge01, gauge02, gauge03], bases = [gaugeBase01, gaugeBase02, gaugeBase03];
        for (int i = 0; i < gauges.Length; i++)
        {
            // With a highest closeness of 200 the first two gauges show and the third is hidden
            // with its base. Without the flag, Active is left as it was.
            if (showsOnlyNeededGauges)
                gauges[i].Object.Active = bases[i].Object.Active = intimacy_max >= (i + 1) * IntimacyPerGauge;
            // Gauge i covers the range from i * 100 to (i + 1) * 100, and the clamp keeps the rest
            // out. A closeness of 250 fills the gauges to 1, 1 and 0.5.
            float fill = Math.Clamp((intimacy - i * IntimacyPerGauge) / (float)IntimacyPerGauge, 0, 1);
            gauges[i].Filled = fill;
            // The exact comparison with 1 works because the clamp returns 1 itself for a full
            // gauge. Sprites without a colour container keep their colour.
            if (gauges[i].Object.Get<WidgetColorContainer>() is { } colours)
                colours.ApplyColorIndex = fill == 1 ? fullGaugeColour : growingGaugeColour;
        }
    }

    /// <summary>
    /// Shows a mark for each of the two stages of bloom: deep for the card's own, pale for those that another card of
    /// its group has reached.
    /// </summary>
    public static void SetBloom(int bloom, int bloom_group_id, Sprite mark01, Sprite mark02, bool isMyCard)
    {
        // The group's progress counts just for the player's own card. For another player's card it
        // is 0, so no pale marks appear; the same happens while the manager has no instance.
        int reachedBloom = isMyCard ? Features.Cards.CardBloomManager.Instance?.GetBloomNum(bloom_group_id) ?? 0 : 0;
        ShowMark(mark01, stage: 1);
        ShowMark(mark02, stage: 2);

        void ShowMark(Sprite mark, int stage)
        {
            const int paleColour = 0, deepColour = 1;
            // With a bloom of 1 and a reached bloom of 2, the first mark is deep and the second
            // pale. With 0 and 0 both are hidden.
            mark.Object.Active = stage <= Math.Max(bloom, reachedBloom);
            if (mark.Object.Get<WidgetColorContainer>() is { } colours)
                colours.ApplyColorIndex = stage <= bloom ? deepColour : paleColour;
        }
    }

    /// <summary>
    /// Training stages count from 0 but skill levels from 1, so an untrained card has level 1.
    /// </summary>
    public static int GetAdlibSkillLevel(int specialtraining) => specialtraining + 1;

    /// <summary>Returns how far an event's training card is to its next level, from 0 to 1.</summary>
    public static float CampCardLevelProgress(int level, int maxLevel, int event_id, UEventTrainingCardObject? card)
    {
        // The top level gives 0 here, whereas CampCardTrainingProgress gives 1 at its top.
        if (level == maxLevel || card == null) return 0;
        long levelPoints = PointsForLevel(event_id, level);
        long nextLevelPoints = PointsForLevel(event_id, level + 1);
        // Guards the division: equal thresholds would divide by zero, and a missing next row
        // counts as 0 points. With thresholds 200 and 300 and a card at 250 points, the result is
        // 0.5.
        return nextLevelPoints > levelPoints
            ? (float)(card.unit_get_point - levelPoints) / (nextLevelPoints - levelPoints)
            : 0;
    }

    /// <summary>
    /// Returns the total points at which a level begins, not the points between two levels. A level
    /// without a row gives 0.
    /// </summary>
    static long PointsForLevel(int event_id, int level) =>
        SysMaster.GetEventCardLevelObject(event_id, level)?.point ?? 0;

    public static string CampCardLevelText(int level, int maxLevel, int event_id, UEventTrainingCardObject? card) =>
        LevelText(whenAtTop: Notice.Di_GainText05, whenPointsMissing: Notice.Di_GainText02, level, maxLevel,
            event_id, card);

    public static string CampCardLevelTextAfterShow(int level, int maxLevel, int event_id,
        UEventTrainingCardObject? card) =>
            LevelText(whenAtTop: Notice.Di_Dialog_Result_Text09, whenPointsMissing: Notice.Di_Dialog_Result_Text11,
                level, maxLevel, event_id, card);

    static string LevelText(Notice whenAtTop, Notice whenPointsMissing, int level,
        int maxLevel, int event_id, UEventTrainingCardObject? card)
    {
        // Null selects the text for the top, so the threshold of a level beyond it is not looked
        // up.
        if (level == maxLevel) return ChooseText(whenAtTop, whenPointsMissing, missingPoints: null);
        // Without a card the player counts as standing at the start of the level, so the text
        // names the whole step: thresholds 200 and 300 give 100.
        long points = card?.unit_get_point ?? PointsForLevel(event_id, level);
        return ChooseText(whenAtTop, whenPointsMissing, missingPoints: PointsForLevel(event_id, level + 1) - points);
    }

    public static float CampCardTrainingProgress(UEventTrainingCardObject card)
    {
        int stage = card.specialtraining;
        if (stage >= Sys.SpecialtrainingMax) return 1;
        // Stage 0 begins at 0 lessons and needs no lookup. If stage 1 takes 5 lessons and stage 2
        // takes 15, a card in stage 1 with 10 lessons gives 5 / 10 = 0.5.
        int lessonsForThisStage = stage == 0 ? 0 : LessonsWithCardNeededFor(card, stage);
        int lessonsForNextStage = LessonsWithCardNeededFor(card, stage + 1);
        return lessonsForNextStage > lessonsForThisStage
            ? (float)(card.cutin_count - lessonsForThisStage) / (lessonsForNextStage - lessonsForThisStage)
            : 0;
    }

    /// <summary>Returns how often the camp's card must have visited lessons for a stage of its training.</summary>
    static int LessonsWithCardNeededFor(UEventTrainingCardObject card, int stage) =>
        SysMaster.GetEventCardSpecialtrainingObject(card.event_id, stage)?.count ?? 0;

    public static string CampCardTrainingText(UEventTrainingCardObject? card) =>
        NextGoalText(whenAtTop: Notice.Di_GainText06, whenPointsMissing: Notice.Di_GainText03, card,
            LessonsWithCardToNextStage);
    public static string CampCardTrainingTextAfterLesson(UEventTrainingCardObject? card) =>
        NextGoalText(whenAtTop: Notice.Di_Dialog_Result_Text03, whenPointsMissing: Notice.Di_Dialog_Result_Text02,
            card, LessonsWithCardToNextStage);

    /// <summary>
    /// Null means that the top stage is reached, which ChooseText turns into the text for the top.
    /// It must stay distinct from 0, which is shown as a number.
    /// </summary>
    static long? LessonsWithCardToNextStage(UEventTrainingCardObject card) =>
        card.specialtraining >= Sys.SpecialtrainingMax
            ? null
            : LessonsWithCardNeededFor(card, card.specialtraining + 1) - card.cutin_count;

    public static string CampCardSkillText(UEventTrainingCardObject? card) =>
        NextGoalText(whenAtTop: Notice.Di_GainText07, whenPointsMissing: Notice.Di_GainText04, card,
            ShowsToNextLevel);
    public static string CampCardSkillTextAfterShow(UEventTrainingCardObject? card) =>
        NextGoalText(whenAtTop: Notice.Di_Dialog_Result_Text10, whenPointsMissing: Notice.Di_Dialog_Result_Text12,
            card, ShowsToNextLevel);

    /// <summary>
    /// Works like LessonsWithCardToNextStage, but counts cleared shows towards the next star level.
    /// </summary>
    static long? ShowsToNextLevel(UEventTrainingCardObject card)
    {
        if (card.star_level >= Sys.StarSkillLevelMax) return null;
        long neededShows = SysMaster.GetEventCardSkillLevelObject(card.event_id, card.star_level + 1)?.count ?? 0;
        return neededShows - card.performance_clear_count;
    }

    /// <summary>Says how much the card lacks for its next stage, or that it has reached the top.</summary>
    static string NextGoalText(Notice whenAtTop, Notice whenPointsMissing, UEventTrainingCardObject? card,
        Func<UEventTrainingCardObject, long?> countMissingPoints) =>
            card == null ? "" : ChooseText(whenAtTop, whenPointsMissing, countMissingPoints(card));

    /// <summary>Returns the text with what is missing for the next step, or the one for the top.</summary>
    static string ChooseText(Notice whenAtTop, Notice whenPointsMissing, long? missingPoints) =>
        missingPoints is { } count ? whenPointsMissing.Text(count) : whenAtTop.Text();

    /// <summary>
    /// Opens the private choice of text to callers outside; a null missingPoints gives the text for
    /// the top.
    /// </summary>
    [ForPatches] public static string Step(Notice whenAtTop, Notice whenPointsMissing, long? missingPoints) =>
        ChooseText(whenAtTop, whenPointsMissing, missingPoints);
    [ForPatches] public static float Get_TRA_Level_fillAmount(int m_now_level, int m_max_level, int event_id,
        UEventTrainingCardObject? u_traininig_card) =>
            CampCardLevelProgress(m_now_level, m_max_level, event_id, u_traininig_card);
    [ForPatches] public static string Get_TRA_Level_string(int m_now_level, int m_max_level, int event_id,
        UEventTrainingCardObject? u_traininig_card) =>
            CampCardLevelText(m_now_level, m_max_level, event_id, u_traininig_card);
    [ForPatches] public static string Get_TRA_Level_string_Digest(int m_now_level, int m_max_level, int event_id,
        UEventTrainingCardObject? u_traininig_card) =>
            CampCardLevelTextAfterShow(m_now_level, m_max_level, event_id, u_traininig_card);
    [ForPatches] public static float Get_TRA_SpecialTra_fillAmount(UEventTrainingCardObject u_traininig_card) =>
        CampCardTrainingProgress(u_traininig_card);
    [ForPatches] public static string Get_TRA_SpecialTra_string(UEventTrainingCardObject? u_traininig_card) =>
        CampCardTrainingText(u_traininig_card);
    [ForPatches] public static string Get_TRA_SpecialTra_string_Lesson(UEventTrainingCardObject? u_traininig_card) =>
        CampCardTrainingTextAfterLesson(u_traininig_card);
    [ForPatches] public static string Get_TRA_Star_string(UEventTrainingCardObject? u_traininig_card) =>
        CampCardSkillText(u_traininig_card);
    [ForPatches] public static string Get_TRA_Star_string_Digest(UEventTrainingCardObject? u_traininig_card) =>
        CampCardSkillTextAfterShow(u_traininig_card);
}
