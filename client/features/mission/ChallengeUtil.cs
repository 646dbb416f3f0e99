using ChallengeType = Quorel.Features.Mission.AppSceneChallenge.ChallengeType;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Features.Mission;

/// <summary>Receives what missions bring, and tells the player of one that he has done elsewhere.</summary>
public static class ChallengeUtil
{
    /// <param name="tasks">All of one kind.</param>
    public static void RequestReceive(IReadOnlyList<ChallengeTask> tasks)
    {
        if (tasks.Count > 0)
            SysRequestChallenge.Receive((SysRequestChallenge.ChallengeType)tasks[0].Kind, [.. tasks.Select(static task => task.Id)], SysRequest.Then(() => ChallengeDialogManager.inRewardDialog(tasks)));
    }

    public static void DownloadClearItem(string tagName)
    {
        if (Cleared() is { } done) SysDownload.Download(done.Rewards, tagName);
    }

    /// <summary>Without a mission to tell of the caller goes on at once.</summary>
    /// <param name="rightButton">The caption of a second button, which leads to <paramref name="rightDel"/>.</param>
    public static void InClearTask(Action? closeDel, string? rightButton, Action? rightDel, App.UI ui, string tagName)
    {
        if (Cleared() is { } done)
            ChallengeDialogManager.inClearDialog(closeDel, rightButton, rightDel, done.Rewards, string.Format(SysString.GetDialog(Words.Di_Dialog_ChText01) ?? "{0}", done.Text), ui, tagName);
        else closeDel?.Invoke();
    }

    /// <param name="finishDel">Runs when the server knows that the player has read of it.</param>
    public static void RequestAnnounceDown(Action finishDel) => SysRequestAnnounce.ChallengeAnnounceDown(SysRequest.Then(finishDel));

    /// <summary>Only one is told: of the limited ones first, then of the week, then of the day.</summary>
    static ChallengeTask? Cleared() => SysUser.Instance.u_mypage_announce switch
    {
        { last_get_task_limited_id: { } id } => ChallengeTask.Find(ChallengeType.Limited, id),
        { last_get_task_weekly_id: { } id } => ChallengeTask.Find(ChallengeType.Weekly, id),
        { last_get_task_daily_id: { } id } => ChallengeTask.Find(ChallengeType.Daily, id),
        _ => null,
    };
}
