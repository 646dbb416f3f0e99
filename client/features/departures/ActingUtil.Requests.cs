namespace Quorel.Features.Departures;

// Calls to the server and ways to other screens. What goes wrong leads back to the title.
public static partial class ActingUtil
{
    public static void RequestSelectProgram(int program_id, Action<int>? action) =>
        SysRequestActing.SelectProgram(program_id, SysRequest.Then(() => action?.Invoke(program_id)));

    /// <summary>Goes on with the lesson that waits.</summary>
    public static void RequestResume(Action? onSuccessRequest)
    {
        if (ContinueObject is { } waiting)
            SysRequestLesson.Resume(waiting.Program, waiting.Lesson, SysRequest.Then(onSuccessRequest));
    }

    /// <summary>Gives it up.</summary>
    public static void RequestDestruction(Action? onSuccessRequest) =>
        SysRequestLesson.Destruction(SysRequest.Then(onSuccessRequest));

    /// <summary>The first steps of the game go on by one.</summary>
    public static void RequestNextTutorial(Action? onSuccessRequest) =>
        SysRequestTutorial.SetMainTutorialID(SysRequestTutorial.GetMainTutorialID() + 1,
            SysRequest.Then(onSuccessRequest));
}
