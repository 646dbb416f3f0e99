namespace Quorel.Features.Outing;

/// <summary>The lesson that waits at a spot of the map, and how often the player has done it.</summary>
public sealed record OutingMapLessonData(int ProgramId, int LessonId, int SpotId, uint ClearCount)
{
    public static List<OutingMapLessonData> CreateList(int program_id) =>
        [.. SysMaster.GetProgramLessonSpotObjectList(program_id)
            .Select(static row => new OutingMapLessonData(row.program_id, row.lesson_id, row.spot_id,
                (uint)(SysUser.GetProgramLessonObject(row.program_id, row.lesson_id)?.clear_count ?? 0)))];
}
