using Words = Quorel.Text.FixedStringAppStringD_Mission.ID;

namespace Quorel.Features.Lesson;

/// <summary>The three missions of a lesson, and what each asks for.</summary>
public sealed class LessonDialogMissionInfo : Component
{
    public enum MissionType { ActorsHigh = 1, MultipleGroup, SelectCharacter, ClearCount }

    public const string Path = "Prefab/UI/LessonUnitSel/DialogContL_MissionInfo";

    [Authored] Sprite[] m_ctrlMissionIcon = [];
    [Authored] Label[] m_ctrlMissionLabelTitle = [], m_ctrlMissionLabelText = [];

    public void Init(int programId, int lessonId)
    {
        bool[] isMissionDone = FindDone(SysUser.GetProgramLessonObject(programId, lessonId));
        for (int i = 0; i < m_ctrlMissionIcon.Length; i++)
        {
            m_ctrlMissionIcon[i].Name = isMissionDone[i] ? LessonLamps.LitMissionLamp : LessonLamps.UnlitMissionLamp;
            (m_ctrlMissionLabelTitle[i].Text, m_ctrlMissionLabelText[i].Text) = Describe(programId, lessonId, i + 1);
        }
    }

    /// <summary>Returns for each of the three missions whether the player has done it.</summary>
    /// <param name="row">The player's progress in the lesson; null before the first try.</param>
    public static bool[] FindDone(UProgramLessonObject? row) =>
        [row?.mission1_clear_flag == 1, row?.mission2_clear_flag == 1, row?.mission3_clear_flag == 1];

    /// <summary>A mission's name and what it asks for.</summary>
    public static (string Title, string Text) Describe(int program, int lesson, int mission)
    {
        if (mission == 1) return (TitleOf(Mission001), Ls_Dialog_Type01.Text());
        if (SysMaster.GetProgramLessonMissionObject(program, lesson, mission) is not { } row) return ("", "");
        if (mission == 2) return (TitleOf(Mission002), Ls_Dialog_Type02.Text(DescribeSeasons(row)));
        // Depending on the mission, this is an actor or a number of clears.
        int firstOption = ReadOptionNumbers(row).FirstOrDefault();
        if (row.mission_type == (int)MissionType.SelectCharacter)
            return (TitleOf(Mission003), Ls_Dialog_Type03.Text(SysString.GetCharaFullName(firstOption)));
        bool isOuting = SysMaster.GetProgramObject(program)?.program_type == (int)Sys.ProgramType.EventOuting;
        int neededClears = firstOption;
        int missingClears = Math.Max(0, neededClears - GetClearCount(program, lesson));
        return (TitleOf(Mission005), (isOuting ? Ls_Dialog_Type05 : Ls_Dialog_Type04).Text(missingClears));
    }

    public static int GetClearCount(int program_id, int lesson_id) =>
        (int)(SysUser.GetProgramLessonObject(program_id, lesson_id)?.clear_count ?? 0);

    /// <summary>Returns how many actors of each season the mission asks for: "Summer ×2".</summary>
    static string DescribeSeasons(MProgramLessonMissionObject row)
    {
        Common[] names = [Common.ClassSpring, Common.ClassSummer, Common.ClassAutumn, Common.ClassWinter];
        return string.Join(", ",
            ReadOptionNumbers(row).Take(names.Length).Select((count, i) => (count, name: SysString.GetCommon(names[i])))
                .Where(static season => season.count > 0)
                .Select(static season => $"{season.name}\u00A0×{season.count}"));
    }

    /// <summary>Reads the numbers in a mission's options: "[0,2,0,1]".</summary>
    static int[] ReadOptionNumbers(MProgramLessonMissionObject row) =>
        [.. (row.mission_option ?? "").Trim('[', ']').Split(',')
            .Select(static text => int.TryParse(text, out int value) ? value : 0)];

    static string TitleOf(Words id) => id.Text();
}
