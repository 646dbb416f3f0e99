using Words = Quorel.Text.FixedStringAppStringChallenge.ID;

namespace Quorel.Features.Mission;

/// <summary>
/// The rules of missions: what can be received, where each is done, and which one the player hasn't been told of.
/// </summary>
public static class ChallengeUtil
{
    /// <summary>Returns the ids of the missions that are done and wait to be received.</summary>
    public static List<int> GetNonReceiveIdList(ChallengeType type) =>
        [.. ChallengeTask.All(type).Where(static task => task.HasWaitingReward).Select(static task => task.Id).Order()];

    public static void RequestReceive(ChallengeType type, int task_id) => Receive(type, [task_id]);

    /// <summary>Receives the rewards of all missions of a kind that the player has done.</summary>
    public static void RequestReceive(ChallengeType type) => Receive(type, GetNonReceiveIdList(type));

    static void Receive(ChallengeType challengeType, List<int> ids)
    {
        ItemEventInfoObject[] rewards = [.. getRewardList(challengeType, ids)];
        if (rewards.Length > 0) SysRequestChallenge.Receive((SysRequestChallenge.ChallengeType)challengeType, [.. ids],
            SysRequest.OnSuccess(() => ChallengeDialogManager.inRewardDialog(rewards)));
        else
        {
            // The missions have ended while they stood in the list, which is now shown without them.
            AppSceneChallenge.Refresh();
            ChallengeDialogManager.TellLimitedMissionsAreOver();
        }
    }

    static IEnumerable<ItemEventInfoObject> getRewardList(ChallengeType type, IEnumerable<int> ids) =>
        ids.SelectMany(id => ChallengeTask.Find(type, id)?.Rewards ?? []);

    /// <summary>Goes to the very place where the mission is done, when there is one.</summary>
    public static void Jump(ChallengeTask task)
    {
        if (task.TargetScreen is { } screen)
            AppSceneChallenge.EndScreen(() => AppSceneManager.Next(screen,
                task.ProgramId > 0 ? [("program_id", task.ProgramId)] : []));
    }

    public static void SetTitleBar(ChallengeType challengeType)
    {
        Words[] titleIds = challengeType switch
        {
            ChallengeType.Weekly => [Ch_Title02, Ch_Title02_FlowText01, Ch_Title02_FlowText02, Ch_Title02_FlowText03],
            ChallengeType.Limited => [Ch_Title03, Ch_Title03_FlowText01, Ch_Title03_FlowText02],
            _ => [Ch_Title01, Ch_Title01_FlowText01, Ch_Title01_FlowText02, Ch_Title01_FlowText03],
        };
        string?[] texts = [.. titleIds.Select(static id => SysString.GetChallenge(id))];
        StaticMenu.Instance?.SetTitleBarText(texts[0] ?? "", texts[1], texts[2], texts.ElementAtOrDefault(3));
    }

    public static void DownloadClearItem(Tag tagName)
    {
        if (FindClearedTask() is { } clearedTask) SysDownload.Download(clearedTask.Rewards, tagName);
    }

    /// <summary>Tells of a mission that was done elsewhere, on the page of the missions itself.</summary>
    public static void InClearTask() =>
        InClearTask(closeDel: null, rightCaption: null, onRightPressed: null, App.UI.Front, AppSceneChallenge.TagName);

    /// <summary>
    /// Tells of a mission that was done elsewhere. Without such a mission, <c>closeDel</c> is called at once.
    /// </summary>
    /// <param name="rightCaption">The caption of a second button, whose press is <paramref name="onRightPressed"/>.
    /// </param>
    public static void InClearTask(Action? closeDel, string? rightCaption, Action? onRightPressed,
        App.UI ui, Tag tagName)
    {
        bool hasNews = checkClear(closeDel, rightCaption, onRightPressed, ui, tagName);
        if (!hasNews) closeDel?.Invoke();
    }

    static bool checkClear(Action? finishDel, string? rightCaption, Action? onRightPressed, App.UI ui, Tag tagName)
    {
        if (FindClearedTask() is not { } clearedTask) return false;
        ChallengeDialogManager.inClearDialog(finishDel, rightCaption, onRightPressed,
            clearedTask.Rewards, Notice.Di_Dialog_ChText01.Text(clearedTask.Text), ui, tagName);
        return true;
    }

    /// <param name="finishDel">Called when the server knows that the player has been told.</param>
    public static void RequestAnnounceDown(Action finishDel) =>
        SysRequestAnnounce.ChallengeAnnounceDown(SysRequest.OnSuccess(finishDel)); // the news is told

    /// <summary>
    /// Returns the mission to tell of. It is only one: a limited one first, then one of the week, then one of the day.
    /// </summary>
    static ChallengeTask? FindClearedTask()
    {
        var news = SysUser.Instance.u_mypage_announce;
        return Find(ChallengeType.Limited, news?.last_get_task_limited_id)
            ?? Find(ChallengeType.Weekly, news?.last_get_task_weekly_id)
            ?? Find(ChallengeType.Daily, news?.last_get_task_daily_id);

        static ChallengeTask? Find(ChallengeType kind, int? id) =>
            id is { } taskId ? ChallengeTask.Find(kind, taskId) : null;
    }
}
