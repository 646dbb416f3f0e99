/*
 * Picks the part of a program, such as a show, duel, outing or lesson, that the player can use.
 * IsOpen holds the common rule for parts with a time limit, and the three event lookups return the
 * first row that meets it. Get_currentOpen_id chooses a lookup by the program's type and reduces
 * the result to an id, with 0 for nothing open. Normal shows and the outing after an event do not
 * go through IsOpen, so a change there does not reach them.
 */
namespace Quorel.Data;

// The parts of a program that are open to the player now.
public static partial class SysUser
{
    /// <summary>
    /// Compared with performance_type in the master rows; the player's rows do not decide the type
    /// here.
    /// </summary>
    const int NormalPerformance = 1;

    /// <summary>
    /// The limit itself still counts as open. A part without a limit is closed here, even if its
    /// flag is set.
    /// </summary>
    static bool IsOpen(int showing_flag, string? limit) =>
        showing_flag == 1 && !string.IsNullOrEmpty(limit) && AppUser.Date <= SysRequest.StringToDate(limit);

    public static UProgramPerformanceObject? GetEventProgramObject(int programId) =>
        SysMaster.First(User.u_program_performance,
            row => row.program_id == programId && IsOpen(row.showing_flag, row.performance_limited_date));

    public static UProgramEtudeObject? GetEventEtudeProgramObject(int programId) =>
        SysMaster.First(User.u_program_etude,
            row => row.program_id == programId && IsOpen(row.showing_flag, row.etude_limited_date));

    public static UProgramOutingObject? GetEventOutingProgramObject(int programId) =>
        SysMaster.First(User.u_program_outing,
            row => row.program_id == programId && IsOpen(row.showing_flag, row.outing_limited_date));

    /// <summary>
    /// The bool sets this apart from the overload that takes an outing's id as its second argument.
    /// </summary>
    public static UProgramOutingObject? GetProgramOutingObject(int programId, bool isEventEnd) =>
        isEventEnd ? getProgramOutingObjectOnEventEnd(programId) : GetEventOutingProgramObject(programId);

    /// <summary>
    /// The master data names the outing by its type, then the player's row is fetched by its id.
    /// Neither flag nor date is checked, and the result is null if either row is missing.
    /// </summary>
    public static UProgramOutingObject? getProgramOutingObjectOnEventEnd(int programId)
    {
        const int opensAfterEvent = (int)Sys.OutingType.Close;
        return SysMaster.GetProgramOutingObjectList(programId).Find(static row => row.outing_type == opensAfterEvent)
            is { } outingAfterEvent
            ? GetProgramOutingObject(programId, outingAfterEvent.outing_id)
            : null;
    }

    /// <summary>
    /// The type stands in the master row, so each of the player's rows of the program is looked up
    /// there. A row without a master row does not match.
    /// </summary>
    public static UProgramPerformanceObject? GetProgramPerformanceObjectNormal(int program_id) =>
        SysMaster.First(User.u_program_performance,
            row => row.program_id == program_id
                && SysMaster.GetProgramPerformanceObject(program_id, row.performance_id)?.performance_type
                    == NormalPerformance);

    /// <summary>Returns the id of the show or duel that can be played now, or 0.</summary>
    public static int Get_currentOpen_id(int program_id)
    {
        // An unknown program gives null, which falls through to the default and returns 0.
        switch ((Sys.ProgramType?)SysMaster.GetProgramObject(program_id)?.program_type)
        {
            case Sys.ProgramType.Normal:
                int id = SysMaster.GetProgramPerformanceObjectList(program_id)
                    .Find(static row => row.performance_type == NormalPerformance)?.performance_id ?? 0;
                // Normal shows need just the flag, not a date. If the program has no normal show,
                // id is 0 and the result is 0 either way.
                return GetProgramPerformanceObject(program_id, id) is { showing_flag: 1 } ? id : 0;
            case Sys.ProgramType.Event or Sys.ProgramType.EventSeason or Sys.ProgramType.EventVote
                or Sys.ProgramType.EventCamp or Sys.ProgramType.EventRevival:
                return GetEventProgramObject(program_id)?.performance_id ?? 0;
            // For this type the number returned is an etude_id, not a performance_id, so callers
            // must read it by the program's type.
            case Sys.ProgramType.Etude:
                return GetEventEtudeProgramObject(program_id)?.etude_id ?? 0;
            default:
                return 0;
        }
    }

    /// <summary>Returns the player's lessons of a program, without the one that new players begin with.</summary>
    [ForPatches] public static List<UProgramLessonObject> GetProgramLessonObjectList(int program_id) =>
        [.. (User.u_program_lesson ?? [])
            .Where(row => row.program_id == program_id
                && (program_id != Sys.Tutorial_program_id || row.lesson_id != Sys.Tutorial_lesson_id))];
}
