using System.Collections.Concurrent;
using System.Reflection;

namespace Quorel.Server.Players;

/// <summary>The player's tables by name: their order, and which of them an answer carries.</summary>
static class UserTables
{
    static readonly Dictionary<string, FieldInfo> s_members = typeof(UserObject).GetFields()
        .ToDictionary(field => field.Name);
    static readonly ConcurrentDictionary<Type, (FieldInfo Answer, FieldInfo User)[]> s_shared = new();

    /// <summary>
    /// Sorts each table. The client finds rows by binary search, so tables ascend by their keys; presents and histories
    /// begin with the latest.
    /// </summary>
    static readonly Dictionary<string, Action<UserObject>> s_orders = new()
    {
        ["u_card"] = By(user => user.u_card, row => row.card_no),
        ["u_card_intimacy"] = By(user => user.u_card_intimacy, row => row.bloom_group_id),
        ["u_card_album"] = By(user => user.u_card_album, row => row.card_id),
        ["u_card_material"] = By(user => user.u_card_material, row => row.card_id),
        ["u_chara"] = By(user => user.u_chara, row => row.chara_id),
        ["u_item"] = By(user => user.u_item, row => row.item_id),
        ["u_title"] = By(user => user.u_title, row => row.title_id),
        ["u_music"] = By(user => user.u_music, row => row.music_id),
        ["u_voice"] = By(user => user.u_voice, row => row.voice_id),
        ["u_program"] = By(user => user.u_program, row => row.program_id),
        ["u_program_lesson"] = By(user => user.u_program_lesson, row => (row.program_id, row.lesson_id)),
        ["u_program_performance"] = By(user => user.u_program_performance, row => (row.program_id, row.performance_id)),
        ["u_program_etude"] = By(user => user.u_program_etude, row => (row.program_id, row.etude_id)),
        ["u_program_outing"] = By(user => user.u_program_outing, row => (row.program_id, row.outing_id)),
        ["u_workspot"] = By(user => user.u_workspot, row => (row.workarea_id, row.workspot_id)),
        ["u_workspot_chara"] = By(user => user.u_workspot_chara, row => (row.workarea_id, row.workspot_id)),
        ["u_story_episode"] = By(user => user.u_story_episode, row => (row.act_id, row.episode_id)),
        ["u_story_backstage_episode"] = By(user => user.u_story_backstage_episode,
            row => (row.backstage_id, row.backstage_episode_id)),
        ["u_story_cross_backstage"] = By(user => user.u_story_cross_backstage, row => row.cross_backstage_id),
        ["u_story_camp_backstage"] = By(user => user.u_story_camp_backstage, row => row.camp_backstage_id),
        ["u_story_event_episode"] = By(user => user.u_story_event_episode,
            row => (row.event_story_id, row.event_story_episode_id)),
        ["u_story_program_lesson_episode"] = By(user => user.u_story_program_lesson_episode,
            row => (row.program_id, row.lesson_id, row.lesson_episode_id)),
        ["u_task_rookie"] = By(user => user.u_task_rookie, row => row.task_rookie_id),
        ["u_task_daily"] = By(user => user.u_task_daily, row => row.task_daily_id),
        ["u_task_weekly"] = By(user => user.u_task_weekly, row => row.task_weekly_id),
        ["u_task_limited"] = By(user => user.u_task_limited, row => row.task_limited_id),
        ["u_product"] = By(user => user.u_product, row => row.product_id),
        ["u_product_bonus"] = By(user => user.u_product_bonus, row => (row.product_id, row.product_bonus_id)),
        ["u_exchange"] = By(user => user.u_exchange, row => row.exchange_id),
        ["u_event"] = By(user => user.u_event, row => row.event_id),
        ["u_event_pebbpon"] = By(user => user.u_event_pebbpon, row => (row.event_id, row.pebbpon_type)),
        ["u_event_pebbpon_sheet"] = By(user => user.u_event_pebbpon_sheet,
            row => (row.event_id, row.pebbpon_type, row.pebbpon_id)),
        ["u_event_cheer_place"] = By(user => user.u_event_cheer_place, row => (row.event_id, row.chara_id)),
        ["u_event_training_card"] = By(user => user.u_event_training_card, row => row.event_id),
        ["u_event_outing_spot"] = By(user => user.u_event_outing_spot, row => (row.event_id, row.spot_id)),
        ["u_cheer_point"] = By(user => user.u_cheer_point, row => row.event_id),
        ["u_original_event"] = By(user => user.u_original_event, row => row.original_event_id),
        ["u_original_event_point_reward"] = By(user => user.u_original_event_point_reward,
            row => (row.original_event_id, row.spot_id, row.event_point_reward_id)),
        ["u_scout_decision"] = By(user => user.u_scout_decision, row => row.scout_id),
        ["u_scout_extend"] = By(user => user.u_scout_extend, row => row.scout_id),
        ["u_scout_limited"] = By(user => user.u_scout_limited,
            row => (row.scout_id, row.limited_period_type, row.option_id ?? 0, row.scout_date)),
        ["u_scout_history"] = By(user => user.u_scout_history, row => -row.log_no),
        ["u_illust_album"] = By(user => user.u_illust_album, row => row.illust_album_id),
        ["u_box"] = By(user => user.u_box, row => -row.box_no),
        ["u_deck_lesson"] = By(user => user.u_deck_lesson, row => row.deck_no),
        ["u_deck_performance"] = By(user => user.u_deck_performance, row => row.deck_no),
        ["u_deck_battle"] = By(user => user.u_deck_battle, row => row.deck_no),
        ["u_deck_favorite"] = By(user => user.u_deck_favorite, row => row.deck_no),
        ["u_deck_workspot"] = By(user => user.u_deck_workspot, row => row.deck_no),
        ["u_deck_theater"] = By(user => user.u_deck_theater, row => row.deck_no),
    };

    public static void Sort(UserObject user)
    {
        foreach (var order in s_orders.Values) order(user);
    }

    /// <summary>
    /// Copies the members that an answer's record has in common with the player's data, as far as
    /// <paramref name="wanted"/> wants them.
    /// </summary>
    public static void Copy(UserObject user, IMessage record, Func<string, bool> wanted)
    {
        foreach (var (answer, member) in s_shared.GetOrAdd(record.GetType(), Shared))
            if (wanted(member.Name)) answer.SetValue(record, member.GetValue(user));
    }

    static (FieldInfo, FieldInfo)[] Shared(Type record) =>
        [.. record.GetFields().Where(field => s_members.TryGetValue(field.Name, out var member) && Fits(field, member))
            .Select(field => (field, s_members[field.Name]))];

    static bool Fits(FieldInfo answer, FieldInfo member) =>
        (Nullable.GetUnderlyingType(answer.FieldType) ?? answer.FieldType)
            == (Nullable.GetUnderlyingType(member.FieldType) ?? member.FieldType);

    static Action<UserObject> By<TRow, TKey>(Func<UserObject, TRow[]?> table, Func<TRow, TKey> key) => user =>
    {
        if (table(user) is { Length: > 1 } rows)
            Array.Sort(rows, (one, other) => Comparer<TKey>.Default.Compare(key(one), key(other)));
    };
}
