/*
 * Defines the records that responses of many kinds share: gained items, friends, ranking rows and
 * a bundle of the player's own records. ItemEventInfoRootObject wraps the rows of what was gained,
 * and a response names its member of that type after the occasion. ItemSaveInfoObject holds the
 * player's records by kind, so a reader shows the first and applies the second. The namespace of
 * user records refers back to ItemEventInfoRootObject, so the two namespaces depend on each other
 * and have to be compiled together.
 */
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.GenericObjects.Others
{
    [Message]
    public partial class BoxItemListObject
    {
        public long box_no;
        public int type, num;
        public int? option_id;
    }

    [Message]
    public partial class DeckCardObject
    {
        /// <summary>
        /// Carries the growth of the card itself and no card_no, so a friend or ranking row can be
        /// shown without the UCardObject records of that other player.
        /// </summary>
        public int card_id, card_level, star_level, specialtraining, intimacy;
    }

    [Message]
    public partial class FriendListObject
    {
        public uint player_id, public_id;
        public string? player_name, self_introduction;
        public int title_id;
        /// <summary>
        /// Null stands for no second title, while title_id has a value in every row.
        /// </summary>
        public int? title_id2;
        public string? in_date;
        public int player_rank;
        public string? last_access_date, friend_in_date, friend_request_passive_in_date;
        public int? add_friend_point; // the posies that a show with this guest brings
        public int flower_active_flag, new_flag; // flower_active_flag: whether posies were given today
        public DeckCardObject[]? deck_favorite, deck_performance;
        public int[]? title_id_list;
    }

    [Message]
    public partial class ItemEventInfoObject
    {
        public int type, num;
        public int? option_id;
        /// <summary>
        /// A plain int, unlike option_id, so a row without a second option cannot be told from one
        /// with the value 0.
        /// </summary>
        public int option2_id, min_event_point, new_flag; // option2_id: the rarity in a capsule
    }

    [Message]
    public partial class ItemEventInfoRootObject
    {
        public int over_flag; // whether some found no room and wait among the presents
        public ItemEventInfoObject[]? item_event_info;
    }

    [Message]
    public partial class ItemSaveInfoObject
    {
        /// <summary>
        /// Every member from here on can be null, so test each kind before applying it. A null
        /// array is not the same as an empty one, which is a list without rows. The kinds without
        /// an array type, such as u_status, hold one record for the player.
        /// </summary>
        public UStatusObject? u_status;
        public UStoryEpisodeObject[]? u_story_episode;
        public UStoryBackstageEpisodeObject[]? u_story_backstage_episode;
        public UStoryCrossBackstageObject[]? u_story_cross_backstage;
        public UStoryProgramLessonEpisodeObject[]? u_story_program_lesson_episode;
        public UCharaObject[]? u_chara;
        public UCardObject[]? u_card;
        public UCardIntimacyObject[]? u_card_intimacy;
        public UCardAlbumObject[]? u_card_album;
        public UContinueObject? u_continue;
        public UProgramObject[]? u_program;
        public UProgramLessonObject[]? u_program_lesson;
        public UProgramPerformanceObject[]? u_program_performance;
        public UWorkspotObject[]? u_workspot;
        public UTaskRookieObject[]? u_task_rookie;
        public UTaskDailyObject[]? u_task_daily;
        public UTaskWeeklyObject[]? u_task_weekly;
        public UTaskLimitedObject[]? u_task_limited;
        public UItemObject[]? u_item;
        public UTitleObject[]? u_title;
        public UMusicObject[]? u_music;
        public UMypageAnnounceObject? u_mypage_announce;
        public UEventObject[]? u_event;
        public UStoryEventEpisodeObject[]? u_story_event_episode;
        public UProgramEtudeObject[]? u_program_etude;
        public UEventPebbponSheetObject[]? u_event_pebbpon_sheet;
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
        /// After names another member of this class by a plain string, so a rename of
        /// u_event_pebbpon_sheet has to change this text too.
        /// </summary>
        [After("u_event_pebbpon_sheet")] public UEventOutingSpotObject[]? u_event_outing_spot;
        public UScoutExtendObject[]? u_scout_extend;
        public UProgramOutingObject[]? u_program_outing;
        public UScoutDecisionObject[]? u_scout_decision;
        public UOriginalEventObject[]? u_original_event;
        public UOriginalEventPointRewardObject[]? u_original_event_point_reward;
        public UEventRevivalSelectObject? u_event_revival_select;
        public UStoryCampBackstageObject[]? u_story_camp_backstage;
    }

    /// <summary>Has a member for each kind of record in this file. No message carries this record itself.</summary>
    [Message]
    public partial class OthersObject
    {
        public ItemEventInfoRootObject? item_event_info_root;
        public ItemSaveInfoObject? item_save_info;
        public FriendListObject[]? friend_list;
        public BoxItemListObject? box_item_list;
        public RankingBorderInfoObject[]? ranking_border_info;
        public RankingListObject[]? ranking_list;
    }

    [Message]
    public partial class RankingBorderInfoObject
    {
        public int event_id, event_ranking_reward_id;
        /// <summary>
        /// Null keeps a border without points apart from a border at 0 points.
        /// </summary>
        public long? event_point;
    }

    [Message]
    public partial class RankingListObject
    {
        /// <summary>
        /// Repeats the player columns of FriendListObject without a common base class, so a change
        /// to those columns has to be made in both.
        /// </summary>
        public uint player_id, public_id;
        public string? player_name, self_introduction;
        public int title_id;
        public int? title_id2;
        public string? in_date;
        public int player_rank;
        public string? last_access_date;
        /// <summary>
        /// A long, since a total above 2,147,483,647 would overflow an int.
        /// </summary>
        public long event_point;
        public uint event_ranking;
        public DeckCardObject[]? deck_favorite, deck_performance;
        public int[]? title_id_list;
    }
}
