namespace Quorel.Features.Departures;

// Requests to the server from the departures board, where the player picks a play. A request that fails leads back to
// the title.
public static partial class ActingUtil
{
    public static void RequestSelectProgram(int program_id, Action<int>? onSelected) =>
        SysRequestActing.SelectProgram(program_id, SysRequest.OnSuccess(() => onSelected?.Invoke(program_id)));

    /// <summary>Resumes the interrupted lesson.</summary>
    public static void RequestResume(Action? onSuccessRequest)
    {
        if (ContinueObject is { } interruptedLesson)
            SysRequestLesson.Resume(interruptedLesson.Program, interruptedLesson.Lesson,
                SysRequest.OnSuccess(onSuccessRequest));
    }

    /// <summary>Gives up the interrupted lesson.</summary>
    public static void RequestDestruction(Action? onSuccessRequest) =>
        SysRequestLesson.Destruction(SysRequest.OnSuccess(onSuccessRequest));

    /// <summary>Moves the tutorial on by one step.</summary>
    public static void RequestNextTutorial(Action? onSuccessRequest) =>
        SysRequestTutorial.SetMainTutorialID(SysRequestTutorial.GetMainTutorialID() + 1,
            SysRequest.OnSuccess(onSuccessRequest));
}
