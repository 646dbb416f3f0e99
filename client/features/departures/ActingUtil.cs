namespace Quorel.Features.Departures;

/// <summary>Asks the server about lessons that were left in the middle. What goes wrong leads back to the title.</summary>
public static class ActingUtil
{
    /// <summary>The lesson that waits, or null.</summary>
    public static (int Program, int Lesson)? ContinueObject =>
        SysUser.Instance.u_continue?.continue_main is { program_id: { } program, lesson_id: { } lesson } ? (program, lesson) : null;

    /// <summary>Goes on with the lesson that waits.</summary>
    public static void RequestResume(Action? onSuccessRequest)
    {
        if (ContinueObject is { } waiting) SysRequestLesson.Resume(waiting.Program, waiting.Lesson, SysRequest.Then(onSuccessRequest));
    }

    /// <summary>Gives it up.</summary>
    public static void RequestDestruction(Action? onSuccessRequest) => SysRequestLesson.Destruction(SysRequest.Then(onSuccessRequest));

}
