/*
 * Defines the player's own records. UserObject gathers them all, and ItemSaveInfoObject repeats
 * many of its members under the same names, so that an answer to an action can bring single kinds.
 * A new kind that actions change therefore needs a member in both. Records refer to each other by
 * ids rather than by reference: most decks name cards by the card_no of UCardObject, while card_id
 * names the kind of card. Dates are strings and flags are ints, so both need converting or
 * comparing before use.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.GenericObjects.User
{
    [Message]
    public partial class UBoxObject
    {
        public int type, num;
        public int? option_id;
        /// <summary>
        /// Identifies the present, as in BoxItemListObject. Type, num and option_id would not do,
        /// since two presents can have the same contents.
        /// </summary>
        public long box_no;
        /// <summary>
        /// Both can be null, so test limit_date before parsing it.
        /// </summary>
        public string? limit_date, message;
        public int new_flag;
        public string? in_date;
    }

    [Message]
    public partial class UBoxHistoryObject
    {
        /// <summary>
        /// Has no box_no, so a row of the history cannot be matched to its former present by
        /// number.
        /// </summary>
        public int type, num;
        public int? option_id;
        public string? message, in_date;
    }

    [Message]
    public partial class UCardObject
    {
        /// <summary>
        /// Names this one owned card. Two copies of a card share card_id but differ here, so look
        /// up the members of a deck by card_no.
        /// </summary>
        public long card_no;
        public int card_id;
        /// <summary>
        /// Unsigned, so a sum with an int becomes a long in C# and needs a cast to be stored here
        /// again.
        /// </summary>
        public uint card_exp;
        public int card_level, star_level, star_exp, specialtraining, favorite_flag;
    }

    [Message] public partial class UCardAlbumObject { public int card_id, get_type, new_flag; }

    [Message] public partial class UCardIntimacyObject { public int bloom_group_id, intimacy; }

    [Message] public partial class UCardMaterialObject { public int card_id, num; }

    [Message] public partial class UCharaObject { public int chara_id; }

    [Message] public partial class UCheerPointObject { public int event_id; public long cheer_point; }

    [Message] public partial class ContinueMainObject { public int? program_id, lesson_id, use_deck_no; }

    [Message] public partial class UContinueObject { public ContinueMainObject? continue_main; }

    [Message]
    public partial class UDeckBattleObject
    {
        public int deck_no;
        public string? deck_name;
        /// <summary>
        /// Null marks an empty place. The places are separate members and not an array, so code
        /// that walks a cast has to name all five.
        /// </summary>
        public long? card_no_1, card_no_2, card_no_3, card_no_4, card_no_5;
        public int main_deck_flag; // whether the player plays with this cast
    }

    [Message]
    public partial class UDeckFavoriteObject
    {
        public int deck_no;
        public string? deck_name;
        /// <summary>
        /// Only the first card is required: a deck of one card has this number and five nulls.
        /// </summary>
        public long card_no_1;
        public long? card_no_2, card_no_3, card_no_4, card_no_5, card_no_6;
    }

    [Message]
    public partial class UDeckLessonObject
    {
        public int deck_no;
        public string? deck_name;
        /// <summary>
        /// The same members as in UDeckBattleObject but without a common type, so code for one does
        /// not accept the other.
        /// </summary>
        public long? card_no_1, card_no_2, card_no_3, card_no_4, card_no_5;
        public int main_deck_flag; // whether the player plays with this cast
    }

    [Message]
    public partial class UDeckPerformanceObject
    {
        public int deck_no;
        public string? deck_name;
        /// <summary>
        /// There is no main_deck_flag here; the start requests tell with used_deck_no which cast
        /// plays.
        /// </summary>
        public long? card_no_1, card_no_2, card_no_3, card_no_4, card_no_5;
    }

    [Message]
    public partial class UDeckTheaterObject
    {
        public int deck_no;
        public string? deck_name;
        /// <summary>
        /// Holds card_id and not card_no, so these places name kinds of cards and must not be
        /// looked up among the numbers of owned cards.
        /// </summary>
        public int? card_id_1, card_id_2, card_id_3, card_id_4, card_id_5, card_id_6;
    }

    [Message]
    public partial class UDeckWorkspotObject
    {
        public int deck_no;
        public string? deck_name;
        /// <summary>
        /// Neither can be null, so this deck has no way to mark an empty place except by a number.
        /// </summary>
        public long card_no_1, card_no_2;
    }

    [Message]
    public partial class UEventObject
    {
        public int event_id;
        public long event_point;
        /// <summary>
        /// Null differs from 0, which says that nothing is left to spend.
        /// </summary>
        public long? remaining_event_point; // what the player can still spend on capsules
        public int add_performance_level_flag; // whether shows have further levels
    }

    [Message]
    public partial class UEventCheerPlaceObject
    {
        /// <summary>
        /// Counts for a pair of event and chara, while UCheerPointObject has one count for the
        /// event.
        /// </summary>
        public int event_id, chara_id;
        public long cheer_point;
        public string? up_date;
    }

    [Message]
    public partial class UEventOutingSpotObject
    {
        /// <summary>
        /// The spot is known by both ids together, the same pair that the request to open it takes.
        /// </summary>
        public int event_id, spot_id;
        public long event_point;
        public int open_flag, clear_flag;
    }

    [Message]
    public partial class UEventPebbponObject
    {
        public int event_id, pebbpon_type;
        /// <summary>
        /// The two After attributes form a chain: pebbpon_type, loop_count, lottery_flag. They name
        /// members by strings, so renaming one of these has to change the text that refers to it.
        /// </summary>
        [After("pebbpon_type")] public int loop_count; // how often the slot was filled
        [After("loop_count")] public int lottery_flag; // unused
        public int complete_flag; // whether the slot is empty
    }

    [Message] public partial class UEventPebbponSheetObject { public int event_id, pebbpon_type, pebbpon_id, count; }

    [Message]
    public partial class UEventRevivalSelectObject
    {
        /// <summary>
        /// The first two ids are the pair that each request about a revived event sends.
        /// </summary>
        public int event_revival_id, event_id, tutorial_flag, start_level_flag, clear_flag, selected_flag;
    }

    [Message]
    public partial class UEventTrainingCardObject
    {
        /// <summary>
        /// Known by event and card_id and without a card_no, so this growth is separate from that
        /// of any UCardObject with the same card_id.
        /// </summary>
        public int event_id, card_id, card_level;
        public long unit_get_point; // the points that the card has learnt from
        public int star_level, performance_clear_count, specialtraining;
        public int cutin_count; // how often the card has appeared in lessons and shows
        public int get_flag;
    }

    [Message] public partial class UExchangeObject { public int exchange_id, get_count; }

    [Message] public partial class UIllustAlbumObject { public int illust_album_id, new_flag; }

    [Message] public partial class UItemObject { public int item_id, num; public string? consume_date; }

    [Message] public partial class UMusicObject { public int music_id, new_flag; }

    [Message]
    public partial class ChangeItemObject
    {
        public int change_type, item_id, change_item_id;
        /// <summary>
        /// Unsigned, while num in UItemObject is an int, so moving the amount there needs a cast.
        /// </summary>
        public uint num;
    }

    [Message]
    public partial class UMypageAnnounceObject
    {
        /// <summary>
        /// Null stands for nothing gained of that kind, so test each id before a lookup.
        /// </summary>
        public int? last_get_title_id, last_get_task_rookie_id, last_get_task_daily_id, last_get_task_weekly_id,
            last_get_task_limited_id;
        /// <summary>
        /// Not all of these are flags: box_count is a number of presents and rank_replace_old_rank
        /// is a rank.
        /// </summary>
        public int box_count, news_flag, friend_flag, friend_accept_flag, event_finish_flag, event_reward_receipt_flag,
            review_tutorial_flag, story_open_flag, rank_replace_old_rank;
        /// <summary>
        /// Refers back to the shared records, which is why the using directive at the top is
        /// needed.
        /// </summary>
        public ItemEventInfoRootObject? rank_replace_reward;
        public ChangeItemObject[]? change_item;
    }

    [Message] public partial class UOptionObject { public int auto_card_lock_bit; }

    [Message] public partial class UOriginalEventObject { public int original_event_id, join_flag; }

    [Message]
    public partial class UOriginalEventPointRewardObject
    {
        public int original_event_id, spot_id, event_point_reward_id, string_show_type;
    }

    [Message] public partial class UProductObject { public int product_id, get_count; }

    [Message] public partial class UProductBonusObject { public int product_id, product_bonus_id, get_bonus_count; }

    [Message]
    public partial class UProgramObject
    {
        public int program_id, new_flag, clear_flag;
        /// <summary>
        /// Can be null, so allow for a program without an access date.
        /// </summary>
        public string? last_program_access_date;
    }

    [Message]
    public partial class UProgramEtudeObject
    {
        public int program_id, etude_id, showing_flag, attr_type, etude_level;
        public uint gauge_max_point, need_clear_point;
        public string? etude_limited_date;
    }

    [Message]
    public partial class UProgramLessonObject
    {
        /// <summary>
        /// The number of missions is fixed by the members, so a fourth would need a new one.
        /// lesson_clear_flag is stored separately, so read it and do not work it out from the
        /// missions.
        /// </summary>
        public int program_id, lesson_id, learning, mission1_clear_flag, mission2_clear_flag, mission3_clear_flag,
            lesson_clear_flag;
        public uint clear_count;
    }

    [Message]
    public partial class UProgramOutingObject
    {
        public int program_id, outing_id;
        /// <summary>
        /// Null stands for no spot, but the start request takes a plain int, so settle this case
        /// before building one.
        /// </summary>
        public int? spot_id;
        public int showing_flag, attr_type, outing_level;
        /// <summary>
        /// Both are unsigned, so compare before subtracting: with 500 needed and 520 reached, 500 -
        /// 520 wraps to 4294967276 in unchecked code instead of giving -20.
        /// </summary>
        public uint need_satisfy_point, outed_satisfy_point;
        public string? outing_limited_date;
    }

    [Message]
    public partial class UProgramPerformanceObject
    {
        public int program_id, performance_id, showing_flag, attr_type, performance_level;
        /// <summary>
        /// The start request sends its points as a long. A value above 4,294,967,295 does not fit
        /// here, and a cast without a check would cut it off.
        /// </summary>
        public uint need_satisfy_point, performed_satisfy_point;
        public string? performance_limited_date;
    }

    [Message] public partial class UScoutDecisionObject { public int scout_id, decision_count; }

    [Message] public partial class UScoutExtendObject { public int scout_id; }

    [Message]
    public partial class UScoutHistoryObject
    {
        /// <summary>
        /// Tells the rows apart, since the same card can be drawn from the same scout more than
        /// once.
        /// </summary>
        public long log_no;
        public int scout_id, scout_name_id, card_id;
        public string? in_date;
    }

    [Message]
    public partial class UScoutLimitedObject
    {
        public int scout_id, limited_period_type; // limited_period_type: for how long the draw is used up
        /// <summary>
        /// Can be null, so test it before comparing it with the period.
        /// </summary>
        public string? scout_date;
        public int? option_id;
    }

    [Message]
    public partial class UStatusObject
    {
        public int player_rank;
        public long player_exp, story_exp;
        /// <summary>
        /// Diamonds are kept in two amounts, so the total is their sum: 30 purchased and 200 free
        /// make 230. TransferDataObject shows a single diamond value instead.
        /// </summary>
        public int lp, lp_next_recovery_time, sp, sp_next_recovery_time, diamond_purchase, diamond_free, coin,
            friend_point, tension, remaining_actorshigh, card_max, play_lesson_count, play_performance_count,
            play_theater_count, play_work_count;
    }

    [Message]
    public partial class UStoryBackstageEpisodeObject
    {
        /// <summary>
        /// Both ids together name the episode, as in the request that reads it.
        /// </summary>
        public int backstage_id, backstage_episode_id, read_flag;
    }

    [Message] public partial class UStoryCampBackstageObject { public int camp_backstage_id, read_flag; }

    [Message]
    public partial class UStoryCrossBackstageObject
    {
        /// <summary>
        /// Has a flag for each of the two cards, so a story with one card still missing can be told
        /// from one with neither.
        /// </summary>
        public int cross_backstage_id, cross_card1_get_flag, cross_card2_get_flag, read_flag;
    }

    [Message] public partial class UStoryEpisodeObject { public int act_id, episode_id, read_flag; }

    [Message]
    public partial class UStoryEventEpisodeObject
    {
        /// <summary>
        /// Both ids together name the episode, as in the requests that open and read it.
        /// </summary>
        public int event_story_id, event_story_episode_id, read_flag;
    }

    [Message]
    public partial class UStoryProgramLessonEpisodeObject
    {
        /// <summary>
        /// Has no read_flag, unlike the other episode records, so only the presence of a row can
        /// tell something about the episode.
        /// </summary>
        public int program_id, lesson_id, lesson_episode_id;
    }

    [Message] public partial class UTaskDailyObject { public int task_daily_id, clear_count, receipt_flag, clear_flag; }

    [Message]
    public partial class UTaskLimitedObject
    {
        /// <summary>
        /// clear_flag and receipt_flag are separate, so a task can be cleared while its reward
        /// still waits to be collected. The daily, weekly and rookie records follow the same
        /// pattern.
        /// </summary>
        public int task_limited_id, clear_count, receipt_flag, clear_flag;
    }

    [Message]
    public partial class UTaskRookieObject
    {
        public int task_rookie_id, clear_count, receipt_flag, clear_flag;
    }

    [Message]
    public partial class UTaskWeeklyObject
    {
        public int task_weekly_id, clear_count, receipt_flag, clear_flag;
    }

    [Message] public partial class UTitleObject { public int title_id, receipt_flag; }

    [Message] public partial class UVoiceObject { public int voice_id, new_flag; }

    [Message]
    public partial class UWorkspotObject
    {
        /// <summary>
        /// The pair of ids names the spot and matches that in UWorkspotCharaObject.
        /// </summary>
        public int workarea_id, workspot_id, new_flag;
        public string? limited_date;
    }

    [Message]
    public partial class UWorkspotCharaObject
    {
        public int workarea_id, workspot_id;
        /// <summary>
        /// Test bit n with 1L &lt;&lt; n. With an int, 1 &lt;&lt; 40 would shift by only 8, because
        /// C# takes the count modulo 32, and would hit the wrong actor.
        /// </summary>
        public long workspot_chara_bit; // a bit for each actor who has worked there
    }

    [Message]
    public partial class UserObject
    {
        public uint player_id, public_id;
        public string? player_name, heroine_name, birthday, self_introduction;
        public int title_id;
        public int? title_id2;
        public int task_rookie_banner_type, main_tutorial_id, main_tutorial_clear_flag;
        /// <summary>
        /// A set of bits despite the name, so add to it with OR: bits 0 and 2 give 5, and assigning
        /// 4 alone would forget the first.
        /// </summary>
        public long scene_tutorial_id; // a bit for each help that was shown
        public string? crypted_external_id, iv, in_date, transfer_code;
        public int clear_section_id, open_id_state, card_storage_count;
        public UStatusObject? u_status;
        public UStoryEpisodeObject[]? u_story_episode;
        public UStoryBackstageEpisodeObject[]? u_story_backstage_episode;
        public UStoryCrossBackstageObject[]? u_story_cross_backstage;
        public UStoryProgramLessonEpisodeObject[]? u_story_program_lesson_episode;
        public UStoryCampBackstageObject[]? u_story_camp_backstage;
        public UCharaObject[]? u_chara;
        public UCardObject[]? u_card;
        public UCardIntimacyObject[]? u_card_intimacy;
        public UCardAlbumObject[]? u_card_album;
        /// <summary>
        /// The six lists of decks have no member in ItemSaveInfoObject. The start responses send
        /// the cast in a member of their own, which has to replace the one here.
        /// </summary>
        public UDeckLessonObject[]? u_deck_lesson;
        public UDeckPerformanceObject[]? u_deck_performance;
        public UDeckBattleObject[]? u_deck_battle;
        public UDeckFavoriteObject[]? u_deck_favorite;
        public UDeckWorkspotObject[]? u_deck_workspot;
        public UDeckTheaterObject[]? u_deck_theater;
        public UContinueObject? u_continue;
        public UProgramObject[]? u_program;
        public UProgramLessonObject[]? u_program_lesson;
        public UProgramPerformanceObject[]? u_program_performance;
        public UWorkspotObject[]? u_workspot;
        public UWorkspotCharaObject[]? u_workspot_chara;
        public UItemObject[]? u_item;
        public UTitleObject[]? u_title;
        public UMusicObject[]? u_music;
        public UTaskRookieObject[]? u_task_rookie;
        public UTaskDailyObject[]? u_task_daily;
        public UTaskWeeklyObject[]? u_task_weekly;
        public UTaskLimitedObject[]? u_task_limited;
        public UMypageAnnounceObject? u_mypage_announce;
        /// <summary>
        /// Not in ItemSaveInfoObject either; the responses for main and event stories send it
        /// beside the bundle.
        /// </summary>
        public UIllustAlbumObject[]? u_illust_album;
        public UScoutLimitedObject[]? u_scout_limited;
        public UScoutHistoryObject[]? u_scout_history;
        public UBoxObject[]? u_box;
        public UBoxHistoryObject[]? u_box_history;
        public UProductBonusObject[]? u_product_bonus;
        public UProductObject[]? u_product;
        public UExchangeObject[]? u_exchange;
        public UOptionObject? u_option;
        public UCardMaterialObject[]? u_card_material;
        public UEventPebbponObject[]? u_event_pebbpon;
        public UCheerPointObject[]? u_cheer_point;
        public UEventCheerPlaceObject[]? u_event_cheer_place;
        public UVoiceObject[]? u_voice;
        public UEventTrainingCardObject[]? u_event_training_card;
        /// <summary>
        /// The member named by After is declared further down in this class, so the order it asks
        /// for differs from the order of declaration. Keep the attribute when members are moved.
        /// </summary>
        [After("u_event_pebbpon_sheet")] public UEventOutingSpotObject[]? u_event_outing_spot;
        public UScoutExtendObject[]? u_scout_extend;
        public UProgramOutingObject[]? u_program_outing;
        public UScoutDecisionObject[]? u_scout_decision;
        public UEventRevivalSelectObject? u_event_revival_select;
        public UOriginalEventObject[]? u_original_event;
        public UOriginalEventPointRewardObject[]? u_original_event_point_reward;
        public UEventObject[]? u_event;
        public UStoryEventEpisodeObject[]? u_story_event_episode;
        public UProgramEtudeObject[]? u_program_etude;
        public UEventPebbponSheetObject[]? u_event_pebbpon_sheet;
    }
}
