/*
 * Starts a theater show, with a cast chosen by the player or with none.
 */
namespace Quorel.Net.Requests;

public static class SysRequestTheater
{
    /// <param name="cardIdList">The six actors; null leaves the cast to the server.</param>
    public static void Start(int programId, int theaterId, int[]? cardIdList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TheaterStart, callback, new()
        {
            program_id = programId,
            theater_id = theaterId,
            u_deck_theater = cardIdList == null ? null :
            [
                new()
                {
                    // The cast is always sent as a single deck with number 1. The list must have
                    // at least six entries, or indexing throws before anything is sent; entries
                    // after the sixth are ignored.
                    deck_no = 1, deck_name = "1", card_id_1 = cardIdList[0], card_id_2 = cardIdList[1],
                    card_id_3 = cardIdList[2], card_id_4 = cardIdList[3], card_id_5 = cardIdList[4],
                    card_id_6 = cardIdList[5],
                },
            ],
        });
}
