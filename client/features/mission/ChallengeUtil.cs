using Comm.Core.Api.GenericObjects.Others;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Features.Mission;

/// <summary>Tells the player of a mission that he has done elsewhere.</summary>
public static class ChallengeUtil
{
    public static void DownloadClearItem(string tagName)
    {
        if (Cleared() is { } done) SysDownload.Download(done.Rewards, tagName);
    }

    /// <summary>Without a mission to tell of the caller goes on at once.</summary>
    /// <param name="rightButton">The caption of a second button, which leads to <paramref name="rightDel"/>.</param>
    public static void InClearTask(Action? closeDel, string? rightButton, Action? rightDel, App.UI ui, string tagName)
    {
        if (!checkClear(closeDel, rightButton, rightDel, ui, tagName)) closeDel?.Invoke();
    }

    /// <returns>False when there is none.</returns>
    static bool checkClear(Action? finishDel, string? rightButton, Action? rightDel, App.UI ui, string tagName)
    {
        if (Cleared() is not { } done) return false;
        string mission = string.Format(SysString.GetD_Challenge(done.Text) ?? "", done.Count);
        ChallengeDialogManager.inClearDialog(finishDel, rightButton, rightDel, done.Rewards, string.Format(SysString.GetDialog(Words.Di_Dialog_ChText01) ?? "{0}", mission), ui, tagName);
        return true;
    }

    /// <param name="finishDel">Runs when the server knows that the player has read of it.</param>
    public static void RequestAnnounceDown(Action finishDel) => SysRequestAnnounce.ChallengeAnnounceDown(SysRequest.Then(finishDel));

    /// <summary>Only one is told: of the limited ones first, then of the week, then of the day.</summary>
    static (int Text, int? Count, ItemEventInfoObject[] Rewards)? Cleared()
    {
        if (SysUser.Instance.u_mypage_announce is not { } news) return null;
        if (news.last_get_task_limited_id is { } limited) return SysMaster.GetTaskLimitedObject(limited) is { } row ? Of(row.task_explanation_id, row.max_clear_count, row.reward) : null;
        if (news.last_get_task_weekly_id is { } weekly) return SysMaster.GetTaskWeeklyObject(weekly) is { } row ? Of(row.task_explanation_id, row.max_clear_count, row.reward) : null;
        return news.last_get_task_daily_id is { } daily && SysMaster.GetTaskDailyObject(daily) is { } task ? Of(task.task_explanation_id, task.max_clear_count, task.reward) : null;

        static (int, int?, ItemEventInfoObject[]) Of(int? text, int? count, ItemEventInfoRootObject? reward) => (text ?? 0, count, reward?.item_event_info ?? []);
    }
}
