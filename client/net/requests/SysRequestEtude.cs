/*
 * Starts an etude or retires from one, both identified by the program and the etude id.
 */
namespace Quorel.Net.Requests;

public static class SysRequestEtude
{
    /// <summary>
    /// Two parameters change their names on the way: satisfyPoint is sent as get_gauge_point, and
    /// supportFriendCardId as card_id. The deck goes out both as its number and as its rows.
    /// </summary>
    public static void Start(int programId, int etudeId, int useSp, long satisfyPoint,
        int usedDeckNo, UDeckPerformanceObject[] uDeckPerformance, uint supportFriendId,
        int supportFriendCardId, Action<enStatusCode> callback) =>
            SysRequest.Request(Calls.EtudeStart, callback, new()
            {
                program_id = programId, etude_id = etudeId, use_sp = useSp, get_gauge_point = satisfyPoint,
                used_deck_no = usedDeckNo, u_deck_performance = uDeckPerformance, support_friend_id = supportFriendId,
                card_id = supportFriendCardId
            });

    public static void Retire(int programId, int etudeId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.EtudeRetire, callback, new() { program_id = programId, etude_id = etudeId });
}
