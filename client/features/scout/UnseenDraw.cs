using Quorel.Features.Scout.Staging;

namespace Quorel.Features.Scout;

/// <summary>
/// Remembers a draw whose cards the player hasn't seen, because the connection broke or the game was closed. The cards
/// are shown when the player comes to the home screen.
/// </summary>
public static class UnseenDraw
{
    static string Key => SysUser.PlayerSettingKey("Scout_Missed");

    public static bool Exists => AppSaveDataManager.IsString(Key);

    /// <summary>Remembers a draw that is about to be sent to the server.</summary>
    public static void Remember(int scoutId, Consume payment)
    {
        // In the tutorial nothing needs to be remembered: after a break it goes on with the drawn cards by itself.
        if (!SysUser.TutorialClear) return;
        AppSaveDataManager.SetString(Key, $"{SysRequest.DateToString(AppUser.Date)}/{scoutId}/{(int)payment}");
        AppSaveDataManager.Save();
    }

    /// <summary>Forgets the draw once the player has seen its cards.</summary>
    public static void Forget()
    {
        if (!Exists) return;
        AppSaveDataManager.DeleteString(Key);
        AppSaveDataManager.Save();
    }

    /// <param name="onFound">Called with an action that shows the cards, or with null when none have come.</param>
    public static void FindCards(Action<Action?> onFound) =>
        SysRequestScout.History(SysRequest.OnSuccess(Calls.ScoutHistory, answer =>
        {
            string[] savedDraw = AppSaveDataManager.GetString(Key, "").Split('/');
            string drawDate = savedDraw[0];
            int scoutId = int.Parse(savedDraw[1]);
            var payment = (Consume)int.Parse(savedDraw[2]);
            int cardCount = SysMaster.GetScoutObject(scoutId) is { } scoutRow
                ? ScoutRules.CardCount((Sys.ScoutType)scoutRow.scout_type, payment)
                : 0;
            // The player may have drawn again since, on another device. This draw's cards are the earliest ones.
            ItemEventInfoObject[] cards = [.. (answer.u_scout_history ?? [])
                .Where(row => row.scout_id == scoutId && string.CompareOrdinal(row.in_date, drawDate) >= 0)
                .OrderBy(static row => row.log_no).Take(cardCount)
                .Select(static row => new ItemEventInfoObject
                {
                    type = (int)Sys.ItemType.Card, num = 1, option_id = row.card_id
                })];
            Action? showCards = null;
            if (cards.Length > 0)
                showCards = () => AppSceneScoutMain.Open(scoutId, payment, new() { item_event_info = cards });
            else Forget();
            onFound(showCards);
        }));
}
