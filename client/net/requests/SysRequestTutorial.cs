namespace Quorel.Net.Requests;

public static class SysRequestTutorial
{
    /// <summary>The tutorial's steps, and the pages' help, of which the server isn't told.</summary>
    static readonly HashSet<int> s_stepsKeptFromServer = [4, 5, 6, 7, 9, 10, 11, 13, 14, 17, 18],
        s_helpKeptFromServer = [13, 14];

    public static int GetMainTutorialID() => SysRequest.DataStore.userData.main_tutorial_id;

    /// <summary>Sets the tutorial's step. It counts at once, also when the server can't be reached.</summary>
    public static void SetMainTutorialID(int mainTutorialId, Action<enStatusCode>? callback)
    {
        SysRequest.DataStore.userData.main_tutorial_id = mainTutorialId;
        if (s_stepsKeptFromServer.Contains(mainTutorialId)) callback?.Invoke(enStatusCode.OK);
        else SendReachedStep(callback);
    }

    /// <summary>Tells the server the step that has been reached.</summary>
    public static void SendReachedStep(Action<enStatusCode>? callback) =>
        Send(new() { main_tutorial_id = GetMainTutorialID() }, callback);
    [ForPatches] public static void TitleRequest(Action<enStatusCode>? callback) => SendReachedStep(callback);

    /// <summary>Whether the player has not seen this part of the tutorial yet.</summary>
    public static bool IsHelpUnseen(int type) => (SysRequest.DataStore.userData.scene_tutorial_id & 1L << type) == 0;

    [ForPatches] public static bool IsSub(int type) => IsHelpUnseen(type);

    public static void SetSub(int type, Action<enStatusCode>? callback)
    {
        if (s_helpKeptFromServer.Contains(type)) callback?.Invoke(enStatusCode.OK);
        else
        {
            long seenHelp = SysRequest.DataStore.userData.scene_tutorial_id, newHelp = 1L << type;
            Send(new() { scene_tutorial_id = seenHelp | newHelp }, callback);
        }
    }

    static void Send(Api.Tutorial.Progress.Request.Main progress, Action<enStatusCode>? callback) =>
        SysRequest.Request(Calls.TutorialProgress, status => callback?.Invoke(status), progress);
}
