using Quorel.Features.Casting;
using Quorel.Features.Lesson;
using Quorel.Features.Theater.Casting;

namespace Quorel.Features.Departures;

// Opens the screens to which the board with all plays leads.
public static partial class ActingUtil
{
    /// <summary>Opens the lesson's preparation. The way back from there leads to the lesson's row.</summary>
    public static void Next_Acting_Lesson_Top(int program_id, int lesson_id)
    {
        AppSceneActing.CommonAddBack(program_id, lesson_id); // the back button returns to the board
        AppSceneLessonUnitSel.Open(program_id, lesson_id);
    }

    /// <summary>Returns to the interrupted lesson.</summary>
    public static void Next_Acting_Lesson_Game()
    {
        if (ContinueObject is { } interruptedLesson)
            AppSceneLesson.Open(interruptedLesson.Program, interruptedLesson.Lesson, isResumed: true);
    }

    public static void Next_Acting_Performance_Top(int program_id) =>
        AppScenePerformanceUnitSel.Open(program_id, SysMaster.GetProgramTheaterObject_01(program_id)?.theater_id ?? 0);

    /// <summary>Opens the casting screen for a show of the play.</summary>
    public static void Next_Acting_Digest_Top(int program_id, int performance_id) =>
        AppSceneManager.Next(ScreenType.Acting_Digest_Top, (AppSceneDigest.Key_program_id, program_id),
            (AppSceneDigest.Key_performance_id, performance_id));

    /// <summary>Opens the casting screen for a duel of the play.</summary>
    public static void Next_Acting_Etude_Top(int program_id, int etude_id) =>
        AppSceneManager.Next(ScreenType.Acting_Digest_Top,
            (AppSceneDigest.Key_program_id, program_id), (AppSceneDigest.Key_etude_id, etude_id));
}
