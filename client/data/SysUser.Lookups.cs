/*
 * Finds single rows of the player's tables, in three ways that differ in what they demand of a
 * table. The first methods search directly and rely on rows that already ascend by the id used.
 * The next ones go through FindInOrder, which orders the table before the same search. The last
 * ones test row after row, so they need no order and can match on two ids at once. When adding a
 * lookup, choose the way by how its table arrives, because a search in a table out of order can
 * miss a row that is there.
 */
namespace Quorel.Data;

// These methods return one row by its id. Their tables come in ascending order of the ids.
public static partial class SysUser
{
    /// <summary>
    /// The key is the number of the player's own card, not the card_id that leads to the master
    /// data; the row found holds that card_id.
    /// </summary>
    public static UCardObject? GetCardObject(long card_no) =>
        SysMaster.Find(User.u_card, card_no, static row => row.card_no);
    /// <summary>
    /// The album is searched by card_id, unlike u_card, so a card_no must not be passed here.
    /// </summary>
    public static UCardAlbumObject? GetCardAlbumObject(int card_id) =>
        SysMaster.Find(User.u_card_album, card_id, static row => row.card_id);
    public static UCardIntimacyObject? GetUCardIntimacyObject(int bloom_group_id) =>
        SysMaster.Find(User.u_card_intimacy, bloom_group_id, static row => row.bloom_group_id);
    public static UProgramObject? GetProgramObject(int program_id) =>
        SysMaster.Find(User.u_program, program_id, static row => row.program_id);
    public static UTaskRookieObject? GetTaskRookieObject(int task_rookie_id) =>
        SysMaster.Find(User.u_task_rookie, task_rookie_id, static row => row.task_rookie_id);
    public static UTitleObject? GetTitleObject(int title_id) =>
        SysMaster.Find(User.u_title, title_id, static row => row.title_id);
    public static UVoiceObject? GetVoiceObject(int voice_id) =>
        SysMaster.Find(User.u_voice, voice_id, static row => row.voice_id);
    public static UScoutDecisionObject? GetScoutDecisionObject(int scout_id) =>
        SysMaster.Find(User.u_scout_decision, scout_id, static row => row.scout_id);
    public static UEventTrainingCardObject? GetEventTrainingCardObject(int event_id) =>
        SysMaster.Find(User.u_event_training_card, event_id, static row => row.event_id);

    // The methods below read tables that come in any order. The first search sorts a table by its ids.

    static T? FindInOrder<T>(T[]? rows, long key, Func<T, long> keyOf) where T : class
    {
        // Ordering must come before the search, which relies on it. The span covers the player's
        // own array, not a copy, so rows change places for other readers too, and an index kept
        // from before may then point to another row. Keep to one key per table, or lookups would
        // reorder it back and forth. A null table gives an empty span, so this step does nothing
        // then.
        SysMaster.Order(rows.AsSpan(), keyOf);
        return SysMaster.Find(rows, key, keyOf);
    }

    public static UItemObject? GetItemObject(int item_id) =>
        FindInOrder(User.u_item, item_id, static row => row.item_id);
    public static UTaskDailyObject? GetTaskDailyObject(int task_daily_id) =>
        FindInOrder(User.u_task_daily, task_daily_id, static row => row.task_daily_id);
    public static UTaskWeeklyObject? GetTaskWeeklyObject(int task_weekly_id) =>
        FindInOrder(User.u_task_weekly, task_weekly_id, static row => row.task_weekly_id);
    public static UTaskLimitedObject? GetTaskLimitedObject(int task_limited_id) =>
        FindInOrder(User.u_task_limited, task_limited_id, static row => row.task_limited_id);
    public static UExchangeObject? GetExchangeObject(int exchange_id) =>
        FindInOrder(User.u_exchange, exchange_id, static row => row.exchange_id);
    public static UProductObject? GetProductObject(int product_id) =>
        FindInOrder(User.u_product, product_id, static row => row.product_id);
    /// <summary>
    /// Bonus rows are keyed by the product they belong to, so the same id serves here and in
    /// GetProductObject.
    /// </summary>
    [ForPatches] public static UProductBonusObject? GetProductBonusObject(int product_id) =>
        FindInOrder(User.u_product_bonus, product_id, static row => row.product_id);

    // The methods from here on return the first row that fits.

    public static UEventObject? GetEventObject(int event_id) =>
        SysMaster.First(User.u_event, row => row.event_id == event_id);
    public static UOriginalEventObject? GetOriginalEventObject(int original_event_id) =>
        SysMaster.First(User.u_original_event, row => row.original_event_id == original_event_id);
    /// <summary>
    /// Returns one row, not a list. It reads the same table as GetScoutDecisionObject, but does not
    /// depend on its order.
    /// </summary>
    [ForPatches] public static UScoutDecisionObject? GetScoutDecisionObjectList(int scout_id) =>
        SysMaster.First(User.u_scout_decision, row => row.scout_id == scout_id);
    public static UStoryEpisodeObject? GetStoryEpisodeObject(int act_id, int episode_id) =>
        SysMaster.First(User.u_story_episode, row => row.act_id == act_id && row.episode_id == episode_id);
    /// <summary>
    /// Here act_id is matched against event_story_id, so pass the id of the event's story, not the
    /// act of a main story.
    /// </summary>
    public static UStoryEventEpisodeObject? GetStoryEventEpisodeObject(int act_id, int episode_id) =>
        SysMaster.First(User.u_story_event_episode,
            row => row.event_story_id == act_id && row.event_story_episode_id == episode_id);
    /// <summary>
    /// Both ids must fit: the methods of this kind take the program together with the part's own
    /// id.
    /// </summary>
    public static UProgramPerformanceObject? GetProgramPerformanceObject(int program_id, int performance_id) =>
        SysMaster.First(User.u_program_performance,
            row => row.program_id == program_id && row.performance_id == performance_id);
    public static UProgramOutingObject? GetProgramOutingObject(int program_id, int outing_id) =>
        SysMaster.First(User.u_program_outing, row => row.program_id == program_id && row.outing_id == outing_id);
    public static UProgramEtudeObject? GetProgramEtudeObject(int program_id, int etude_id) =>
        SysMaster.First(User.u_program_etude, row => row.program_id == program_id && row.etude_id == etude_id);
    public static UProgramLessonObject? GetProgramLessonObject(int program_id, int lesson_id) =>
        SysMaster.First(User.u_program_lesson, row => row.program_id == program_id && row.lesson_id == lesson_id);
    public static UEventOutingSpotObject? GetEventOutingSpotObject(int event_id, int spot_id) =>
        SysMaster.First(User.u_event_outing_spot, row => row.event_id == event_id && row.spot_id == spot_id);
}
