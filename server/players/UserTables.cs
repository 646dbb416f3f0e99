/*
 * Orders a player's tables in place and copies them into other records, matching fields by
 * reflection. Player sorts before it packs the tables and compares their bytes with the saved
 * ones, because the same rows in another order would count as a change. It sorts before it fills
 * an answer, too, and then picks through Copy which members go along. The static maps hold fields,
 * getters and keys but no player's data, so all players share them.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Quorel.Server.Players;

/// <summary>The player's tables by name: their order, and which of them an answer carries.</summary>
static class UserTables
{
    /// <summary>
    /// GetFields gives public fields and leaves out properties, so a member of UserObject must be a
    /// public field to be copied. Names are compared exactly, with upper and lower case.
    /// </summary>
    static readonly Dictionary<string, FieldInfo> s_members = typeof(UserObject).GetFields()
        .ToDictionary(field => field.Name);
    /// <summary>
    /// Filled by Copy when it first meets a type of record, so that reflection searches each type's
    /// fields just once as a rule. Two threads may both do the search for a new type; they find the
    /// same pairs, and one result is kept.
    /// </summary>
    static readonly ConcurrentDictionary<Type, (FieldInfo Answer, FieldInfo User)[]> s_sharedFields = new();

    /// <summary>
    /// Sorts each table. The client finds rows by binary search, so tables ascend by their keys; presents and histories
    /// begin with the latest.
    /// </summary>
    static readonly Dictionary<string, Action<UserObject>> s_sorters = new()
    {
        ["u_card"] = SortBy(user => user.u_card, row => row.card_no),
        ["u_card_intimacy"] = SortBy(user => user.u_card_intimacy, row => row.bloom_group_id),
        ["u_card_album"] = SortBy(user => user.u_card_album, row => row.card_id),
        ["u_card_material"] = SortBy(user => user.u_card_material, row => row.card_id),
        ["u_chara"] = SortBy(user => user.u_chara, row => row.chara_id),
        ["u_item"] = SortBy(user => user.u_item, row => row.item_id),
        ["u_title"] = SortBy(user => user.u_title, row => row.title_id),
        ["u_music"] = SortBy(user => user.u_music, row => row.music_id),
        ["u_voice"] = SortBy(user => user.u_voice, row => row.voice_id),
        ["u_program"] = SortBy(user => user.u_program, row => row.program_id),
        ["u_program_lesson"] = SortBy(user => user.u_program_lesson, row => (row.program_id, row.lesson_id)),
        ["u_program_performance"] = SortBy(user => user.u_program_performance,
            row => (row.program_id, row.performance_id)),
        ["u_program_etude"] = SortBy(user => user.u_program_etude, row => (row.program_id, row.etude_id)),
        ["u_program_outing"] = SortBy(user => user.u_program_outing, row => (row.program_id, row.outing_id)),
        ["u_workspot"] = SortBy(user => user.u_workspot, row => (row.workarea_id, row.workspot_id)),
        ["u_workspot_chara"] = SortBy(user => user.u_workspot_chara, row => (row.workarea_id, row.workspot_id)),
        ["u_story_episode"] = SortBy(user => user.u_story_episode, row => (row.act_id, row.episode_id)),
        ["u_story_backstage_episode"] = SortBy(user => user.u_story_backstage_episode,
            row => (row.backstage_id, row.backstage_episode_id)),
        ["u_story_cross_backstage"] = SortBy(user => user.u_story_cross_backstage, row => row.cross_backstage_id),
        ["u_story_camp_backstage"] = SortBy(user => user.u_story_camp_backstage, row => row.camp_backstage_id),
        ["u_story_event_episode"] = SortBy(user => user.u_story_event_episode,
            row => (row.event_story_id, row.event_story_episode_id)),
        ["u_story_program_lesson_episode"] = SortBy(user => user.u_story_program_lesson_episode,
            row => (row.program_id, row.lesson_id, row.lesson_episode_id)),
        ["u_task_rookie"] = SortBy(user => user.u_task_rookie, row => row.task_rookie_id),
        ["u_task_daily"] = SortBy(user => user.u_task_daily, row => row.task_daily_id),
        ["u_task_weekly"] = SortBy(user => user.u_task_weekly, row => row.task_weekly_id),
        ["u_task_limited"] = SortBy(user => user.u_task_limited, row => row.task_limited_id),
        ["u_product"] = SortBy(user => user.u_product, row => row.product_id),
        ["u_product_bonus"] = SortBy(user => user.u_product_bonus, row => (row.product_id, row.product_bonus_id)),
        ["u_exchange"] = SortBy(user => user.u_exchange, row => row.exchange_id),
        ["u_event"] = SortBy(user => user.u_event, row => row.event_id),
        ["u_event_pebbpon"] = SortBy(user => user.u_event_pebbpon, row => (row.event_id, row.pebbpon_type)),
        ["u_event_pebbpon_sheet"] = SortBy(user => user.u_event_pebbpon_sheet,
            row => (row.event_id, row.pebbpon_type, row.pebbpon_id)),
        ["u_event_cheer_place"] = SortBy(user => user.u_event_cheer_place, row => (row.event_id, row.chara_id)),
        ["u_event_training_card"] = SortBy(user => user.u_event_training_card, row => row.event_id),
        ["u_event_outing_spot"] = SortBy(user => user.u_event_outing_spot, row => (row.event_id, row.spot_id)),
        ["u_cheer_point"] = SortBy(user => user.u_cheer_point, row => row.event_id),
        ["u_original_event"] = SortBy(user => user.u_original_event, row => row.original_event_id),
        ["u_original_event_point_reward"] = SortBy(user => user.u_original_event_point_reward,
            row => (row.original_event_id, row.spot_id, row.event_point_reward_id)),
        ["u_scout_decision"] = SortBy(user => user.u_scout_decision, row => row.scout_id),
        ["u_scout_extend"] = SortBy(user => user.u_scout_extend, row => row.scout_id),
        ["u_scout_limited"] = SortBy(user => user.u_scout_limited,
            row => (row.scout_id, row.limited_period_type, row.option_id ?? 0, row.scout_date)),
        ["u_scout_history"] = SortBy(user => user.u_scout_history, row => -row.log_no),
        ["u_illust_album"] = SortBy(user => user.u_illust_album, row => row.illust_album_id),
        ["u_box"] = SortBy(user => user.u_box, row => -row.box_no),
        ["u_deck_lesson"] = SortBy(user => user.u_deck_lesson, row => row.deck_no),
        ["u_deck_performance"] = SortBy(user => user.u_deck_performance, row => row.deck_no),
        ["u_deck_battle"] = SortBy(user => user.u_deck_battle, row => row.deck_no),
        ["u_deck_favorite"] = SortBy(user => user.u_deck_favorite, row => row.deck_no),
        ["u_deck_workspot"] = SortBy(user => user.u_deck_workspot, row => row.deck_no),
        ["u_deck_theater"] = SortBy(user => user.u_deck_theater, row => row.deck_no),
    };

    /// <summary>
    /// Changes the arrays of the user itself. Rows that are added later stand at the end until the
    /// next call, so this has to run again before the tables are packed or sent.
    /// </summary>
    public static void Sort(UserObject user)
    {
        // Each sorter touches one table alone, so it doesn't matter in which order they run.
        foreach (var sortTable in s_sorters.Values) sortTable(user);
    }

    /// <summary>
    /// Copies the members that an answer's record has in common with the player's data, as far as
    /// <paramref name="isWanted"/> wants them.
    /// </summary>
    public static void Copy(UserObject user, IMessage record, Func<string, bool> isWanted)
    {
        // A wanted member overwrites what the record held, even with null; an unwanted one leaves
        // the record's field as it was. Arrays aren't cloned: afterwards the record and the player
        // hold the same rows, and a change to a row shows in both.
        foreach (var (answerField, userField) in s_sharedFields.GetOrAdd(record.GetType(), FindSharedFields))
            if (isWanted(userField.Name)) answerField.SetValue(record, userField.GetValue(user));
    }

    /// <summary>
    /// Pairs each field of the record with the user's field of the same name. A field without a
    /// partner, or with one of another type, is passed over without an error, so renaming it on one
    /// side alone quietly ends its copying. The lookup by name in the Select can't fail, since the
    /// Where has already found that name.
    /// </summary>
    static (FieldInfo, FieldInfo)[] FindSharedFields(Type record) =>
        [.. record.GetFields().Where(field => s_members.TryGetValue(field.Name, out var member)
            && HasSameType(field, member)).Select(field => (field, s_members[field.Name]))];

    /// <summary>
    /// Lets a value pass between int and int?, for instance, because reflection boxes an int? that
    /// has a value as a plain int. Nothing is converted, so int and uint don't match, and arrays
    /// match only when their row types are the same.
    /// </summary>
    static bool HasSameType(FieldInfo answerField, FieldInfo userField)
    {
        return TypeWithoutNull(answerField) == TypeWithoutNull(userField);

        // GetUnderlyingType gives null for whatever isn't a Nullable, and then the field's own
        // type counts.
        static Type TypeWithoutNull(FieldInfo field) =>
            Nullable.GetUnderlyingType(field.FieldType) ?? field.FieldType;
    }

    /// <summary>
    /// Makes the sorter for one table. The table is fetched anew at each run, since Rows puts a new
    /// array in place of the old one when it adds or removes. A tuple as key compares from left to
    /// right, so (1, 9) comes before (2, 1); a negated number turns the order round, so row 7 with
    /// key -7 comes before row 3 with key -3.
    /// </summary>
    static Action<UserObject> SortBy<TRow, TKey>(Func<UserObject, TRow[]?> table, Func<TRow, TKey> key) => user =>
    {
        // A table that is null or has fewer than two rows is left alone. Array.Sort may swap rows
        // with equal keys, so the order is only certain where the key tells all rows of a table
        // apart.
        if (table(user) is { Length: > 1 } rows)
            Array.Sort(rows, (one, other) => Comparer<TKey>.Default.Compare(key(one), key(other)));
    };
}
