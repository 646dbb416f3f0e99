namespace Quorel.Features.Departures;

// The lessons of a play: which stand on its page, in which order, and how far the player has come.
public static partial class ActingUtil
{
    /// <summary>Whether a lesson is always there, or belongs to certain days and ends with them.</summary>
    public enum LessonType { Normal, Daily }

    /// <summary>The interrupted lesson, or null.</summary>
    public static (int Program, int Lesson)? ContinueObject =>
        SysUser.Instance.u_continue?.continue_main is { program_id: { } program, lesson_id: { } lesson }
            ? (program, lesson)
            : null;

    public static LessonType? GetContinueObjectType() =>
        ContinueObject is { } interruptedLesson
            ? TypeOf(SysMaster.GetProgramLessonObject(interruptedLesson.Program, interruptedLesson.Lesson))
            : null;

    public static LessonType TypeOf(MProgramLessonObject? lesson) =>
        string.IsNullOrEmpty(lesson?.ed_date) ? LessonType.Normal : LessonType.Daily;

    static bool IsOver(MProgramLessonObject lesson) =>
        TypeOf(lesson) == LessonType.Daily && SysRequest.StringToDate(lesson.ed_date!) < SysRequest.LastRequestDate();
    static bool IsEarly(MProgramLessonObject lesson) =>
        !string.IsNullOrEmpty(lesson.op_date) && SysRequest.StringToDate(lesson.op_date) > SysRequest.LastRequestDate();

    /// <summary>The play's lessons of this type that are open now.</summary>
    public static List<MProgramLessonObject> GetMasterLessonList(int program_id, LessonType type) =>
        SysMaster.GetProgramLessonObjectList(program_id)
            .FindAll(lesson => TypeOf(lesson) == type && !IsOver(lesson) && !IsEarly(lesson));

    /// <summary>
    /// The lessons in the order of the play's page: first the interrupted one, then the unfinished ones, last
    /// the finished ones. Daily lessons come before normal ones, and those that end soon come first.
    /// </summary>
    public static List<int> GetSortedLessonList(int program_id)
    {
        // An encore has no lessons until the player has chosen which event to play again.
        if (SysMaster.GetEventObject(program_id) is { } eventRow && Sys.IsRevivalEvent(eventRow.event_type)
            && SysUser.Instance.u_event_revival_select is not { selected_flag: 1 }) return [];
        var interruptedLesson = ContinueObject;
        bool isOver = IsOver(program_id);
        return [.. SysMaster.GetProgramLessonObjectList(program_id)
            .Where(lesson => IsInterrupted(lesson) || !isOver && !IsOver(lesson) && !IsEarly(lesson))
            .OrderByDescending(IsInterrupted)
            .ThenBy(IsFinished)
            .ThenBy(static lesson => TypeOf(lesson) == LessonType.Normal)
            .ThenBy(GetEndDate).Select(static lesson => lesson.lesson_id)];

        static bool IsFinished(MProgramLessonObject lesson) =>
            SysUser.GetProgramLessonObject(lesson.program_id, lesson.lesson_id) is { lesson_clear_flag: 1 };

        static DateTime? GetEndDate(MProgramLessonObject lesson) =>
            TypeOf(lesson) == LessonType.Normal ? null : SysRequest.StringToDate(lesson.ed_date!);

        bool IsInterrupted(MProgramLessonObject lesson) => interruptedLesson == (lesson.program_id, lesson.lesson_id);
    }

    /// <summary>How much of all missions and of all closeness the player has, in per cent.</summary>
    public static (int Missions, int Learning) GetLessonStatusNumPair(int program_id, LessonType lessonType)
    {
        const int missionsPerLesson = 3;
        var lessons = GetMasterLessonList(program_id, lessonType);
        if (lessons.Count == 0) return default;
        int doneMissionCount = 0;
        int totalCloseness = 0;
        foreach (var lesson in lessons)
        {
            if (SysUser.GetProgramLessonObject(program_id, lesson.lesson_id) is not { } ownLesson) continue;
            doneMissionCount +=
                ownLesson.mission1_clear_flag + ownLesson.mission2_clear_flag + ownLesson.mission3_clear_flag;
            totalCloseness += ownLesson.learning;
        }
        int missionsPercent = doneMissionCount * 100 / (lessons.Count * missionsPerLesson);
        return (missionsPercent, totalCloseness / lessons.Count);
    }
}
