/*
 * Starts and abandons performances on the server, and asks who can lend a card for one. Each
 * method fills a request body and hands it to SysRequest.Request, which gets the callback for the
 * status.
 */
namespace Quorel.Net.Requests;

public static class SysRequestPerformance
{
    /// <summary>Asks for the friends and others who lend a card.</summary>
    public static void Support(Action<enStatusCode> callback) => SysRequest.Request(Calls.PerformanceSupport, callback);

    /// <summary>
    /// The borrowed card travels as card_id, next to the friend's id, and isn't part of
    /// u_deck_performance. supportFriendId and linkSpecialList may be null, and are then sent as
    /// null.
    /// </summary>
    public static void Start(int programId, int performanceId, int useSp, long satisfyPoint, int usedDeckNo,
        UDeckPerformanceObject[] uDeckPerformance, uint? supportFriendId, int supportFriendCardId,
        long?[]? linkSpecialList, Action<enStatusCode> callback) =>
            SysRequest.Request(Calls.PerformanceStart, callback, new()
            {
                program_id = programId, performance_id = performanceId, use_sp = useSp, satisfy_point = satisfyPoint,
                used_deck_no = usedDeckNo, u_deck_performance = uDeckPerformance, support_friend_id = supportFriendId,
                card_id = supportFriendCardId, link_special_list = linkSpecialList
            });

    public static void Retire(int programId, int performanceId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.PerformanceRetire, callback,
            new() { program_id = programId, performance_id = performanceId });
}
