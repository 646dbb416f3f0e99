using Quorel.Server.Answers;

namespace Quorel.Server.Http;

/// <summary>Every call that is served. A new feature adds its line.</summary>
public static class ServedCalls
{
    public static CallTable All()
    {
        var calls = new CallTable();
        StartCalls.Add(calls);
        PlayerCalls.Add(calls);
        TransferCalls.Add(calls);
        HomeCalls.Add(calls);
        ListCalls.Add(calls);
        FriendCalls.Add(calls);
        ShopCalls.Add(calls);
        ExchangeCalls.Add(calls);
        BoxCalls.Add(calls);
        TaskCalls.Add(calls);
        StoryCalls.Add(calls);
        ScoutCalls.Add(calls);
        DeckCalls.Add(calls);
        CardCalls.Add(calls);
        LessonCalls.Add(calls);
        ShowCalls.Add(calls);
        WorkCalls.Add(calls);
        EventCalls.Add(calls);
        return calls;
    }
}
