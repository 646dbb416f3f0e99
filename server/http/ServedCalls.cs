/*
 * Collects the served calls by making one table and passing it through the AddTo of each group in
 * turn, so a group without a line here adds nothing to it.
 */
using Quorel.Server.Answers;

namespace Quorel.Server.Http;

/// <summary>Every call that is served. A new feature adds its line.</summary>
public static class ServedCalls
{
    /// <summary>
    /// Builds a new table each time, so whoever needs the same one again must keep it.
    /// </summary>
    public static CallTable All()
    {
        var calls = new CallTable();
        StartCalls.AddTo(calls);
        PlayerCalls.AddTo(calls);
        TransferCalls.AddTo(calls);
        HomeCalls.AddTo(calls);
        ListCalls.AddTo(calls);
        FriendCalls.AddTo(calls);
        ShopCalls.AddTo(calls);
        ExchangeCalls.AddTo(calls);
        BoxCalls.AddTo(calls);
        TaskCalls.AddTo(calls);
        StoryCalls.AddTo(calls);
        ScoutCalls.AddTo(calls);
        DeckCalls.AddTo(calls);
        CardCalls.AddTo(calls);
        LessonCalls.AddTo(calls);
        ShowCalls.AddTo(calls);
        WorkCalls.AddTo(calls);
        EventCalls.AddTo(calls);
        return calls;
    }
}
