using Answer = Comm.Core.Api.Lesson.Step.Response.Main;
using Kind = Quorel.Features.Lesson.LessonLog.PerformanceType;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Features.Lesson;

/// <summary>
/// Tells what has happened in a turn, in lines. The kind of a line says what else happens while the line is written.
/// </summary>
public static class LessonLog
{
    public enum PerformanceType
    {
        kNone, kChrLesson, kLessonCount, kExp, kActorsHighExp, kPlayerExpBoost, kRankUp, kRankLimit, kTension,
        kFriendship, kFriendshipComplete, kUnitFriendship, kActorsHighFriendship, kActorsHighUnitFriendship, kItemDrop,
        kNewMember, kFeverStart, kFeverCount, kFeverEnd, kEventPerformance, kEventEtude, kEventOuting, kLessonEnd,
    }

    /// <param name="Text">The whole line: "Experience +3".</param>
    public readonly record struct Line(PerformanceType Kind, string Text)
    {
        /// <summary>The place of the gain at the end of a line, such as " +20"; -1 for a line without one.</summary>
        int GainIndex => Text.LastIndexOf(" +", StringComparison.Ordinal);

        /// <summary>The line without the gain at its end.</summary>
        public string Message => GainIndex < 0 ? Text : Text[..GainIndex];
        public string Gain => GainIndex < 0 ? "" : Text[(GainIndex + 1)..];
    }

    /// <param name="closeness">The closeness to the partner before the turn.</param>
    /// <param name="isFromCamp">Whether the turn belongs to the event's own card, which has come from the camp to
    /// rehearse.</param>
    public static List<Line> CreateLines(Answer answer, int turn, bool isLast, string actorName, bool isPartner,
        bool isFromCamp, int closeness)
    {
        List<Line> lines = [];
        Add(Kind.kLessonCount, Lsm_Log_Message001, turn);
        Add(Kind.kChrLesson, isFromCamp ? Lsm_Message026 : Lsm_Log_Message002, actorName);
        if (answer.add_point != 0)
        {
            Add(isPartner ? Kind.kFriendship : Kind.kUnitFriendship,
                isPartner ? Lsm_Log_Message004 : Lsm_Log_Message003, answer.add_point);
            if (answer.add_point_actorshigh != 0)
                Add(isPartner ? Kind.kActorsHighFriendship : Kind.kActorsHighUnitFriendship,
                    isPartner ? Lsm_Log_Message018 : Lsm_Log_Message017, answer.add_point_actorshigh);
            int reachedEpisode =
                LessonRules.FindReachedEpisode(closeness, answer.add_point + answer.add_point_actorshigh);
            if (isPartner && answer.lesson_adv_flag == 1 && reachedEpisode > 0)
                Add(Kind.kFriendshipComplete, Lsm_Log_Message006, LessonRules.StoryCloseness[reachedEpisode - 1]);
        }
        if (answer.add_player_exp != 0)
        {
            Add(Kind.kExp, Lsm_Log_Message005, answer.add_player_exp);
            if (answer.add_player_exp_actorshigh != 0)
                Add(Kind.kActorsHighExp, Lsm_Log_Message019, answer.add_player_exp_actorshigh);
            if (answer.add_player_exp_boost_card is { } boost and not 0)
                Add(Kind.kPlayerExpBoost, Lsm_Message025, boost);
            if (answer.rank_up_flag == 1) Add(Kind.kRankUp, Lsm_Log_Message007);
            else if (answer.loop_rank_up_flag == 1) Add(Kind.kRankLimit, Lsm_Message024); // beyond the last rank
        }
        if (answer.drop_item_flag == 1) Add(Kind.kItemDrop, Lsm_Log_Message009);
        if (answer.drop_card_flag == 1) Add(Kind.kNewMember, Lsm_Log_Message008);
        if (answer.add_tension != 0)
        {
            Add(Kind.kTension, Lsm_Log_Message010, answer.add_tension);
            if (answer.actorshigh_flag == 1) Add(Kind.kFeverStart, Lsm_Log_Message011);
        }
        else if (answer.remaining_actorshigh != 0)
            Add(Kind.kFeverCount, Lsm_Log_Message012, answer.remaining_actorshigh);
        else if (answer.add_player_exp_actorshigh > 0) Add(Kind.kFeverEnd, Lsm_Log_Message013);
        if (answer.performance_flag == 1) Add(Kind.kEventPerformance, Lsm_Message023);
        if (answer.etude_flag == 1) Add(Kind.kEventEtude, Lsm_Message023);
        if (answer.outing_flag == 1) Add(Kind.kEventOuting, Lsm_Message023);
        Add(Kind.kLessonCount, Lsm_Log_Message014, turn);
        if (isLast) Add(Kind.kLessonEnd, Lsm_Log_Message015);
        return lines;

        void Add(PerformanceType kind, Words text, object? value = null) => lines.Add(new(kind, text.Text(value)));
    }
}
