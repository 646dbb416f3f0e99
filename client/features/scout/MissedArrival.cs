using Quorel.Features.Scout.Staging;

namespace Quorel.Features.Scout;

/// <summary>
/// Remembers a draw whose cards the player hasn't seen, because the connection broke or the game was closed. The cards
/// are shown when the player comes to the home screen.
/// </summary>
public static class MissedArrival
{
    static string Key => SysUser.OwnKey("Scout_Missed");

    public static bool IsPossible => AppSaveDataManager.IsString(Key);

    /// <summary>Remembers a draw that is about to be sent to the server.</summary>
    public static void Expect(int scout, Consume way)
    {
        // The tutorial goes on by itself with the cards that have come.
        if (!SysUser.TutorialClear) return;
        AppSaveDataManager.SetString(Key, $"{SysRequest.DateToString(AppUser.Date)}/{scout}/{(int)way}");
        AppSaveDataManager.Save();
    }

    /// <summary>Forgets the draw once the player has seen its cards.</summary>
    public static void Forget()
    {
        if (!IsPossible) return;
        AppSaveDataManager.DeleteString(Key);
        AppSaveDataManager.Save();
    }

    /// <param name="found">Called with an action that shows the cards, or with null when none have come.</param>
    public static void Ask(Action<Action?> found) =>
        SysRequestScout.History(SysRequest.Then(Calls.ScoutHistory, answer =>
        {
            string[] draw = AppSaveDataManager.GetString(Key, "").Split('/');
            var (scout, way) = (int.Parse(draw[1]), (Consume)int.Parse(draw[2]));
            // Another device may have drawn since, so only cards of this draw count.
            ItemEventInfoObject[] cards = SysMaster.GetScoutObject(scout) is not { } boat ? []
                :
                [
                    .. (answer.u_scout_history ?? [])
                        .Where(row => row.scout_id == scout && string.CompareOrdinal(row.in_date, draw[0]) >= 0)
                        .OrderBy(static row => row.log_no)
                        .Take(ScoutRules.Cards((Sys.ScoutType)boat.scout_type, way))
                        .Select(static row => new ItemEventInfoObject
                        {
                            type = (int)Sys.ItemType.Card, num = 1, option_id = row.card_id
                        }),
                ];
            if (cards.Length > 0)
                found(() => AppSceneScoutMain.Open(scout, way, new() { item_event_info = cards }));
            else
            {
                Forget();
                found(null);
            }
        }));
}
