/*
 * Reports notices as seen, all through the one call AnnounceDown. Each public method builds a
 * request in which a single flag is 1 and passes it to MarkSeen, which sends it. The flag alone
 * tells the server which notice is meant, so two notices must not share one.
 */
using Request = Comm.Core.Api.Announce.Down.Request.Main;

namespace Quorel.Net.Requests;

/// <summary>Tells the server that the player has seen a notice.</summary>
public static class SysRequestAnnounce
{
    public static void Down(Action<enStatusCode> callback) => MarkSeen(new() { title_flag = 1 }, callback);
    public static void RookieAnnounceDown(Action<enStatusCode> callback) =>
        MarkSeen(new() { task_rookie_flag = 1 }, callback);
    /// <summary>
    /// This is task_flag; the similar task_rookie_flag belongs to RookieAnnounceDown.
    /// </summary>
    public static void ChallengeAnnounceDown(Action<enStatusCode> callback) =>
        MarkSeen(new() { task_flag = 1 }, callback);
    public static void EventFinishAnnounceDown(Action<enStatusCode> callback) =>
        MarkSeen(new() { event_finish_flag = 1 }, callback);
    public static void EventRewardReceiptAnnounceDown(Action<enStatusCode> callback) =>
        MarkSeen(new() { event_reward_receipt_flag = 1 }, callback);
    public static void ChangeItemAnnounceDown(Action<enStatusCode> callback) =>
        MarkSeen(new() { change_item_flag = 1 }, callback);
    public static void ReviewTutorialnnounceDown(Action<enStatusCode> callback) =>
        MarkSeen(new() { review_tutorial_flag = 1 }, callback);
    public static void StoryOpenAnnounceDown(Action<enStatusCode> callback) =>
        MarkSeen(new() { story_open_flag = 1 }, callback);
    public static void RankReplaceAnnounceDown(Action<enStatusCode> callback) =>
        MarkSeen(new() { rank_replace_flag = 1 }, callback); // the notice about a changed rank

    /// <summary>
    /// The callback goes to the request unchanged, so the caller gets failures as well as success.
    /// </summary>
    static void MarkSeen(Request notice, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.AnnounceDown, callback, notice);
}
