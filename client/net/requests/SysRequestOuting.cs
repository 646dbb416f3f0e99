/*
 * Asks for supporters and starts, retires from or opens an outing. Start and Retire name the place
 * by program, outing and spot, while Open names it by event and spot.
 */
namespace Quorel.Net.Requests;

public static class SysRequestOuting
{
    /// <summary>Asks for the friends and others who lend a card.</summary>
    [ForPatches]
    public static void Support(Action<enStatusCode> callback) => SysRequest.Request(Calls.PerformanceSupport, callback);

    /// <summary>
    /// The supporter's card is sent as card_id, beside the friend's id. Unlike in
    /// SysRequestEtude.Start, the points keep their name, satisfy_point.
    /// </summary>
    public static void Start(int programId, int outingId, int spotId, int useSp,
        long satisfyPoint, int usedDeckNo, UDeckPerformanceObject[] uDeckPerformance,
        uint supportFriendId, int supportFriendCardId, Action<enStatusCode> callback) =>
            SysRequest.Request(Calls.OutingStart, callback, new()
            {
                program_id = programId, outing_id = outingId, spot_id = spotId, use_sp = useSp,
                satisfy_point = satisfyPoint, used_deck_no = usedDeckNo, u_deck_performance = uDeckPerformance,
                support_friend_id = supportFriendId, card_id = supportFriendCardId
            });

    /// <summary>
    /// The three ids should be those given to Start, since nothing is remembered here.
    /// </summary>
    public static void Retire(int programId, int outingId, int spotId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.OutingRetire, callback,
            new() { program_id = programId, outing_id = outingId, spot_id = spotId });

    public static void Open(int eventId, int spotId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.OutingOpen, callback, new() { event_id = eventId, spot_id = spotId });
}
