/*
 * Holds the game's master tables as plain data: partial classes of public fields, without methods,
 * marked with the Message attribute. MasterObject is the root; its arrays hold the rows, and some
 * rows hold smaller objects such as PartnerIdsObject. Rows refer to one another by equal ids, not
 * by object references, so the reader does the joining and must cope with an id that matches
 * nothing. For instance, program_id and lesson_id together lead from MProgramLessonObject to its
 * missions, spots and episodes. A nullable field can say that a value is absent, where a plain int
 * would show 0.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.GenericObjects.Master
{
    [Message]
    public partial class MBlogObject
    {
        public int blog_id, blog_type, chara_id;
        /// <summary>
        /// Both numbers are needed to find the MStoryEpisodeObject row, since that row carries an
        /// act_id as well as an episode_id. Either can be null, so test them before the lookup.
        /// </summary>
        public int? option_id1, option_id2; // the act and the episode that an entry tells of
        public string? ed_date;
    }

    [Message]
    public partial class MCampaignObject
    {
        public int campaign_id, campaign_target;
        public int? campaign_name_id, campaign_detail_name_id, campaign_type, option_id;
        public string? campaign_effect;
    }

    [Message]
    public partial class MCardObject
    {
        public int card_id, card_name_id, variation_no;
        public int? sd_variation_no; // the look of the small figure
        public int bloom_group_id, chara_id, attr_type, rarity, action, comedy, serious;
        /// <summary>
        /// The ids lead to MSkillStarObject and MSkillAdlibObject. Test for null first: Value
        /// throws on a null int?, and GetValueOrDefault gives 0, which would then be looked up as
        /// if it were a real id.
        /// </summary>
        public int? skill_star_id, skill_adlib_id;
        public int bloom, backstage_name_id, flavor_id;
        public int? scout_serif_id;
        /// <summary>
        /// Together with chara_id, section_id and profile_id correspond to the three key fields of
        /// MCharaProfileObject, from which profile_text_id can be taken.
        /// </summary>
        public int album_flag, section_id, profile_id; // album_flag: whether the album shows the card
        /// <summary>
        /// Three separate fields, not an array, so code that walks through the stages must name
        /// them one by one, and any of them may be null.
        /// </summary>
        public ItemEventInfoRootObject? specialtraining1, specialtraining2, specialtraining3;
    }

    [Message]
    public partial class MCharaObject
    {
        public int chara_id, chara_first_name_id, chara_last_name_id, team_type, chara_type;
    }

    [Message] public partial class MCharaProfileObject { public int chara_id, section_id, profile_id, profile_text_id; }

    [Message] public partial class MEmergencyFlagObject { public int error_send_flag, shop_close_flag; }

    [Message]
    public partial class MEtudeEmotionObject
    {
        public int etude_emotion_id, attr_type;
        /// <summary>
        /// An unsigned id, unlike the int name ids of the neighbouring tables. Comparing it with an
        /// int works, as C# widens both to long, but a lookup in a dictionary with int keys needs a
        /// cast.
        /// </summary>
        public uint emotion_name_id;
    }

    [Message]
    public partial class MEventObject
    {
        public int event_id, event_name_id;
        /// <summary>
        /// event_story_id leads to MStoryEventObject, and the same number leads on to the chapters
        /// in MStoryEventEpisodeObject. With null there is nothing to look up.
        /// </summary>
        public int? program_id, event_story_id;
        /// <summary>
        /// event_boost_id stands for a group: several MEventBoostCardObject rows can carry the same
        /// number with different card ids, so expect a list from the lookup and not a single row.
        /// </summary>
        public int event_boost_id, event_ed_flag; // the cards that are favoured; whether the event is over
        public string? event_ed_date, ed_date; // the ends of the event and of its page
        public int event_resource_no; // the number in the names of its pictures
        public int? loop_interval_point, event_point_name_id, unit_name_id, item_icon_id;
        public int event_type;
        public int? rival_name_id, pebbpon_explanation_id;
        public string? pre_op_date, middle_report_date, final_report_date; // the report dates: when votes are read out
        /// <summary>
        /// Test title_border_point for null before comparing. With 500 points and a null border,
        /// both 500 &gt;= border and 500 &lt; border are false, so neither branch of such a pair
        /// would run.
        /// </summary>
        public int? title_border_point, training_card_id;
        // The points for which the player keeps the camp's card, and those that open further levels of shows.
        public long? training_card_reward_point, performance_border_point;
        public int? outing_map_id, season_type;
    }

    [Message]
    public partial class MEventBannerObject
    {
        public int event_banner_id, transition_type;
        public string? url;
        public long? transition_link; // the number of the screen that a tap opens
        public string? banner_url;
    }

    [Message]
    public partial class MEventBoostCardObject
    {
        public int event_boost_id, card_id;
        /// <summary>
        /// The factor comes as text and must be parsed before any arithmetic. Parse it with the
        /// invariant culture: a text such as "1.5" can be read as 15 where the point separates
        /// thousands.
        /// </summary>
        public string? parameter_coefficient; // the factor for the card's abilities
        public int bonus_event_point, boost_type, set_flag; // set_flag: whether the card counts for a whole set
    }

    [Message] public partial class MEventCardLevelObject { public int event_id, card_level; public long point; }

    [Message] public partial class MEventCardSpecialtrainingObject { public int event_id, specialtraining, count; }

    [Message] public partial class MEventCardStarObject { public int event_id, star_level, count; }

    [Message]
    public partial class MEventCheerPlaceObject
    {
        public int event_id, chara_id, card_id1, card_id2, card_id3, title_id;
        public string? cheer_serif;
        /// <summary>
        /// Kept apart from card_id1 to card_id3 and nullable, as is thanks_serif. The two can be
        /// null independently, so check each before showing the thanks.
        /// </summary>
        public int? card_id_thanks;
        public string? thanks_serif; // the candidate's thanks
    }

    [Message] public partial class MEventOutingSpotObject { public int event_id, spot_id; }

    [Message]
    public partial class MEventPebbponObject
    {
        /// <summary>
        /// event_id and pebbpon_type together tell which MEventPebbponSheetObject rows belong to
        /// this machine; event_id alone would mix the sheets of different types.
        /// </summary>
        public int event_id, pebbpon_type, consume_once; // consume_once: the points that a capsule costs
        /// <summary>
        /// The attribute ties this field to pebbpon_type, although consume_once is declared between
        /// them, so don't judge the order by the declarations alone. The name is given as a string:
        /// after a rename of pebbpon_type the compiler won't point here.
        /// </summary>
        [After("pebbpon_type")] public int loop_flag; // whether the empty slot is filled again
        /// <summary>
        /// Worked example: with consume_once 100 and add_point 20, a draw costs 100 at first, 120
        /// after one refill and 140 after two.
        /// </summary>
        public int add_point; // how much dearer a draw is after each refill
    }

    [Message]
    public partial class MEventPebbponSheetObject
    {
        public int event_id, pebbpon_type, pebbpon_id;
        /// <summary>
        /// Tied to pebbpon_type in the same way as loop_flag above, here with pebbpon_id declared
        /// in between. Keep the string in step with the field's name.
        /// </summary>
        [After("pebbpon_type")] public int max_count;
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MEventPointLoopRewardObject
    {
        /// <summary>
        /// Unlike MEventPointRewardObject, this row holds no point threshold. The interval is in
        /// loop_interval_point of the MEventObject with the same event_id, and it may be null.
        /// </summary>
        public int event_id, spot_id, event_point_loop_reward_id;
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MEventPointRewardObject
    {
        /// <summary>
        /// The threshold is a lower bound, and it is an int, while some point figures of
        /// MEventObject and MEventCardLevelObject are long. Keep a player's total in a long when
        /// comparing, since an int ends at 2147483647.
        /// </summary>
        public int event_id, spot_id, event_point_reward_id, min_event_point;
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MEventRankingRewardObject
    {
        /// <summary>
        /// Holds an upper bound, unlike min_event_point in the point rewards, because a better
        /// place is a smaller number. A comparison copied from there has to be turned round.
        /// </summary>
        public int event_id, event_ranking_reward_id, max_event_ranking;
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MEventRevivalObject
    {
        /// <summary>
        /// event_id and original_event_id are both plain ints, so the compiler won't notice if they
        /// are swapped. The fields that begin with original describe the past event, not the one
        /// now running.
        /// </summary>
        public int event_revival_id, event_id, original_event_id, original_program_id, original_event_type;
        public string? original_op_date; // when the past event began
    }

    [Message]
    public partial class MEventSdTalkObject
    {
        /// <summary>
        /// The pair is given as bloom groups, not as cards. To find the talks for a card, go
        /// through MCardObject.bloom_group_id first.
        /// </summary>
        public int event_id, talk_id, bloom_group_id1, bloom_group_id2, talk_rate;
    }

    [Message]
    public partial class MExchangeObject
    {
        public int exchange_id;
        public uint exchange_explanation_id;
        public int exchange_category, exchange_type;
        /// <summary>
        /// Unsigned, while sort_no is an int in MItemObject and a nullable int in MProductObject.
        /// Avoid subtracting two of these in a comparer: 1u - 2u wraps to 4294967295 in unchecked
        /// code, which reverses the order; CompareTo doesn't.
        /// </summary>
        public uint sort_no;
        public int max_count;
        public string? ed_date;
        public int monthly_reset_flag;
        public ItemEventInfoRootObject? from, to; // what the player gives, and gets
    }

    [Message]
    public partial class MIllustAlbumObject
    {
        public int illust_album_id, tab_id;
        /// <summary>
        /// Both can be null, for a picture that isn't bound to an episode. Comparing null with an
        /// act's number gives false, so a filter by act drops such pictures silently.
        /// </summary>
        public int? act_id, episode_id;
        public int illust_title_id;
        public string? file_name;
    }

    [Message]
    public partial class MItemObject
    {
        public int item_id, item_name_id, item_category, detail_name_id, sort_no, num_max_limit, limit_flag;
        public int? limit_date_type, limit_option_id; // limit_option_id: the days until the item is spoilt
        public int effect_type;
        public int? effect_value;
        public int unit_id; // the word behind a count of the item
        public long? transition_link; // the number of the screen that a tap opens
        public int change_type; // when the item turns into another
        /// <summary>
        /// Nullable while change_type is not, so read the type first and still check this id before
        /// looking up the next item.
        /// </summary>
        public int? change_item_id; // what the item turns into
    }

    [Message]
    public partial class MMusicObject
    {
        public int music_id, music_name_id, music_summary_id, music_detail_id, music_type, music_seconds;
    }

    [Message]
    public partial class MMypageBannerObject
    {
        public int banner_id, display_type, transition_type; // display_type: the strip in which the banner stands
        public string? url;
        public long? transition_link; // the number of the screen that a tap opens
        public string? banner_url;
    }

    [Message]
    public partial class MOptionBackgroundObject
    {
        public int option_background_id, prefab_id;
        public string? queue_sheet_name, voice_name;
        public int get_type; // how the player earns the picture
        public int? option_id1; // the act that must be read for the picture
    }

    [Message] public partial class MPlayerRankObject { public int player_rank, lp_max, friend_max; public long exp; }

    [Message]
    public partial class MProductObject
    {
        /// <summary>
        /// The key is unsigned here and in MProductBonusObject, but target_product_id below is a
        /// nullable int. Cast after a null check when it serves as a key in a dictionary built on
        /// product_id.
        /// </summary>
        public uint product_id;
        public int product_name_id;
        public string? platform_product_id, icon_file_name;
        public uint price;
        public int num;
        /// <summary>
        /// When rows are sorted with OrderBy, a null sort_no comes before all numbers: null, 1, 2.
        /// Give it a substitute value if such products should stand last.
        /// </summary>
        public int? sort_no, target_product_id;
        public uint? sale_explanation_id;
        public int max_count, type, version;
        public string? price_list;
    }

    [Message]
    public partial class MProductBonusObject
    {
        public uint product_id, product_bonus_id;
        public int product_bonus_name_id, max_bonus_count;
    }

    [Message]
    public partial class MProgramObject
    {
        public int program_id, program_name_id, team_type, program_type;
        /// <summary>
        /// Test a day with a mask: 5 is binary 101, so bits 0 and 2 are set and bit 1 is not. In C#
        /// the mask needs brackets, as in (week_bit &amp; mask) != 0, because != binds more tightly
        /// than &amp;.
        /// </summary>
        public uint week_bit; // a bit for each weekday on which the play is open
        public int program_open_rank, show_flag, section_id;
    }

    [Message]
    public partial class MProgramEtudeObject
    {
        public int program_id, etude_id, etude_name_id;
        public string? boss_resource_string;
        public string[]? sdchara_resource_list;
        public int max_etude_level;
        public int? appearance_serif_id, defeat_serif_id;
    }

    [Message]
    public partial class MProgramLessonObject
    {
        public int program_id, lesson_id, lesson_name_id, lesson_type;
        /// <summary>
        /// The file names are held as numbers, so leading zeros are lost: 007 arrives as 7. Code
        /// that builds a path must pad them itself. The suffixes 1 and 2 pair each pre part with
        /// its post part.
        /// </summary>
        public int? pre_filename1, post_filename1, pre_filename2, post_filename2;
        public int need_lp, max_lesson_count;
        public string? op_date, ed_date;
    }

    [Message]
    public partial class MProgramLessonMissionObject
    {
        public int program_id, lesson_id, mission_id, mission_type;
        /// <summary>
        /// A list inside a string, unlike partner_ids in the spots, which is a real array. It must
        /// be parsed before use, and its meaning depends on mission_type in the same row.
        /// </summary>
        public string? mission_option; // the numbers that the mission asks for, as "[1,2]"
    }

    [Message]
    public partial class MProgramLessonSpotObject
    {
        public int program_id, lesson_id, spot_id, team_name_id, tmp_team_type;
        /// <summary>
        /// The array may be null, and position_no within an entry may be null as well, so check
        /// both before placing a partner.
        /// </summary>
        public PartnerIdsObject[]? partner_ids;
    }

    [Message] public partial class PartnerIdsObject { public int pre_filename, post_filename; public int? position_no; }

    [Message]
    public partial class MProgramOutingObject
    {
        public int program_id, outing_id, outing_name_id, outing_type, team_type, card_id, max_outing_level;
        /// <summary>
        /// Add it to max_outing_level with a fallback: 10 plus null is null in C#, not 10, while 10
        /// + (add_outing_level ?? 0) gives 10, or 15 when the extra is 5.
        /// </summary>
        public int? add_outing_level; // the levels that open with the last spot
    }

    [Message]
    public partial class MProgramPerformanceObject
    {
        public int program_id, performance_id, performance_name_id, performance_type, team_type, card_id, satisfy_point,
            max_performance_level;
        /// <summary>
        /// Needs the same fallback to 0 as add_outing_level when it is added to
        /// max_performance_level.
        /// </summary>
        public int? add_performance_level; // the levels that the player can earn beyond the usual last one
        /// <summary>
        /// Text, like parameter_coefficient of the boost cards, so parse it with the invariant
        /// culture before multiplying satisfy_point.
        /// </summary>
        public string? level_coefficient; // by which the needed points grow with each level
    }

    [Message] public partial class CastDetailIdsObject { public int cast_detail_title, cast_detail_body; }

    [Message] public partial class CastFormalCardIdsObject { public int card_id, position; }

    [Message]
    public partial class MProgramTheaterObject
    {
        public int program_id, theater_id, synopsis_title_id, synopsis_body_id;
        /// <summary>
        /// This array and the two below can be null separately, and nothing in the type ties their
        /// lengths together. Check each length before using one index for several of them.
        /// </summary>
        public int[]? cast_types;
        public CastDetailIdsObject[]? cast_detail_ids;
        public CastFormalCardIdsObject[]? cast_formal_card_ids;
        public int ticket_item_id, ticket_consume_num;
    }

    [Message]
    public partial class MScoutObject
    {
        public int scout_id, scout_name_id, sort_no, scout_type, scout_resource_no;
        public string? banner_url, banner_url_detail;
        public int? scout_explanation_id;
        public int[]? card_resources;
        /// <summary>
        /// Tickets come as three numbered pairs: ticket_item_id1 goes with ticket_consume_num1, and
        /// so on. Each half can be null by itself, so accept a pair when both halves are present.
        /// </summary>
        public int? purchase_consume, consume_once, consume_continuously, ticket_item_id1, ticket_consume_num1,
            ticket_item_id2, ticket_consume_num2, ticket_item_id3, ticket_consume_num3, free_continuously_times;
        public string? early_ed_date, ed_date;
        public ItemEventInfoRootObject? bonus_once, bonus_continuously;
    }

    [Message] public partial class MScoutDecisionObject { public int scout_id, decision_count, card_id; }

    [Message]
    public partial class MSkillAdlibObject
    {
        public int skill_adlib_id, skill_adlib_name_id, skill_adlib_explanation_id;
    }

    [Message]
    public partial class MSkillLinkObject
    {
        public int skill_link_id, skill_link_name_id, skill_link_explanation_id;
    }

    [Message]
    public partial class MSkillLinkSpecialObject
    {
        public int skill_link_special_id, skill_link_special_name_id, skill_link_special_explanation_id, program_id;
        /// <summary>
        /// Dates in these tables are strings. Parse them before comparing with the clock, as
        /// comparing them as text gives the right order just when the format has a fixed width and
        /// runs from year down to second.
        /// </summary>
        public string? ed_date;
    }

    [Message]
    public partial class MSkillStarObject
    {
        public int skill_star_id, skill_star_name_id, skill_star_explanation_id;
    }

    [Message] public partial class MStoryActObject { public int act_id, section_id; }

    [Message] public partial class MStoryBackstageObject { public int backstage_id, chara_id; public string? op_date; }

    [Message]
    public partial class MStoryBackstageEpisodeObject
    {
        /// <summary>
        /// A chapter is identified by backstage_id together with backstage_episode_id, and the
        /// character is found in the MStoryBackstageObject with the same backstage_id.
        /// </summary>
        public int backstage_id, backstage_episode_id, backstage_episode_name_id, card_id, backstage_open_intimacy;
    }

    [Message]
    public partial class MStoryCampBackstageObject
    {
        public int camp_backstage_id, camp_backstage_name_id, card_id;
        public string? op_date;
        public int sample_flag; // whether the story can be tried before the card is owned
    }

    [Message]
    public partial class MStoryCrossBackstageObject
    {
        public int cross_backstage_id, cross_backstage_name_id, cross_card_id1, cross_card_id2;
        public string? op_date;
    }

    [Message]
    public partial class MStoryEpisodeObject
    {
        public int act_id, episode_id, episode_name_id;
        public long story_open_value; // the story experience that opens the episode
    }

    [Message]
    public partial class MStoryEventObject
    {
        /// <summary>
        /// bookmark_open_flag stands on the story, while the item and its cost stand on the
        /// chapters in MStoryEventEpisodeObject. Read both rows before offering to open a chapter
        /// with an item.
        /// </summary>
        public int event_story_id, event_story_name_id, bookmark_open_flag;
        public string? op_date;
    }

    [Message]
    public partial class MStoryEventEpisodeObject
    {
        public int event_story_id, event_story_episode_id, event_story_episode_name_id, story_open_event_point,
            bookmark_item_id, bookmark_consume_num;
    }

    [Message] public partial class MStoryOpenObject { public int story_open_id, act_id, story_open_rank; }

    [Message]
    public partial class MStoryProgramLessonEpisodeObject
    {
        public int program_id, lesson_id, lesson_episode_id, lesson_episode_name_id, chara_id;
        public string? op_date;
    }

    [Message]
    public partial class MTaskDailyObject
    {
        public int task_daily_id;
        /// <summary>
        /// The daily, weekly and limited tasks repeat much the same fields without a common base
        /// class, so a change to one has to be made in the others by hand. The rookie tasks differ
        /// in that their explanation id can't be null.
        /// </summary>
        public int? task_explanation_id;
        public int task_type;
        public int? max_clear_count; // how often the deed is asked for
        public long? transition_link; // the number of the screen that a tap opens
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MTaskLimitedObject
    {
        public int task_limited_id;
        public int? task_explanation_id;
        public int task_type, option_id;
        public int? max_clear_count; // how often the deed is asked for
        public long? transition_link; // the number of the screen that a tap opens
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MTaskLimitedTermObject
    {
        /// <summary>
        /// A single object in MasterObject, not a row of a table. MTaskLimitedObject has no
        /// event_id or end date, so what is said here applies to the limited tasks as a group.
        /// </summary>
        public int? event_id, pre_filename, post_filename, task_serif_id;
        public string? ed_date;
    }

    [Message]
    public partial class MTaskRookieObject
    {
        public int task_rookie_id, task_rookie_explanation_id, task_rookie_type;
        public int? max_clear_count; // how often the deed is asked for
        public long? transition_link; // the number of the screen that a tap opens
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MTaskWeeklyObject
    {
        public int task_weekly_id;
        public int? task_explanation_id;
        public int task_type;
        public int? max_clear_count; // how often the deed is asked for
        public long? transition_link; // the number of the screen that a tap opens
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MTitleObject
    {
        public int title_id, title_name_id, title_type, get_explanation_id;
        public ItemEventInfoRootObject? reward;
    }

    [Message]
    public partial class MTitleBackgroundObject
    {
        public int title_background_id, prefab_id;
        public string? queue_sheet_name, voice_name;
    }

    [Message]
    public partial class MVoiceObject
    {
        public int voice_id, voice_package_id, chara_id;
        public int? time_period_type; // the time of day for a greeting
        /// <summary>
        /// An int in spite of its name, so leading zeros are lost here too and have to be put back
        /// if the sound file's cue names use them.
        /// </summary>
        public int queue_name; // the cue in the sound file
        public string? serif;
        public int priority;
        public string? op_date, ed_date;
    }

    [Message]
    public partial class MVoicePackageObject
    {
        public int voice_package_id, team_type, voice_type;
        /// <summary>
        /// Conditions shared by the voices of a package. A voice finds them through
        /// voice_package_id, so filtering MVoiceObject by its own fields alone leaves season_type
        /// and option_id unchecked.
        /// </summary>
        public int? season_type, option_id;
    }

    [Message]
    public partial class MWorkspotObject
    {
        public int workarea_id, workspot_id, workspot_name_id, spot_open_rank, standby_time;
        public ItemEventInfoRootObject? random_reward_item;
    }

    [Message]
    public partial class MasterObject
    {
        public int basic_revision, low_revision_flag, event_revision_flag, manifesto_revision_flag;
        /// <summary>
        /// The arrays from here on are nullable, and foreach over a null array throws. Treat null
        /// as a case of its own: it can mean that a table was not supplied, whereas an empty array
        /// is a table without rows.
        /// </summary>
        public MProductObject[]? m_product;
        public MProductBonusObject[]? m_product_bonus;
        public MCharaObject[]? m_chara;
        public MCardObject[]? m_card;
        public MSkillStarObject[]? m_skill_star;
        public MSkillAdlibObject[]? m_skill_adlib;
        public MCharaProfileObject[]? m_chara_profile;
        public MSkillLinkObject[]? m_skill_link;
        public MMypageBannerObject[]? m_mypage_banner;
        public MEventBannerObject[]? m_event_banner;
        public MStoryActObject[]? m_story_act;
        public MStoryEpisodeObject[]? m_story_episode;
        public MIllustAlbumObject[]? m_illust_album;
        public MStoryBackstageObject[]? m_story_backstage;
        public MStoryBackstageEpisodeObject[]? m_story_backstage_episode;
        public MStoryCrossBackstageObject[]? m_story_cross_backstage;
        public MStoryEventObject[]? m_story_event;
        public MStoryEventEpisodeObject[]? m_story_event_episode;
        public MStoryCampBackstageObject[]? m_story_camp_backstage;
        public MProgramObject[]? m_program;
        public MProgramLessonObject[]? m_program_lesson;
        public MProgramLessonMissionObject[]? m_program_lesson_mission;
        public MProgramLessonSpotObject[]? m_program_lesson_spot;
        public MStoryProgramLessonEpisodeObject[]? m_story_program_lesson_episode;
        public MProgramPerformanceObject[]? m_program_performance;
        public MSkillLinkSpecialObject[]? m_skill_link_special;
        public MProgramTheaterObject[]? m_program_theater;
        public MWorkspotObject[]? m_workspot;
        public MScoutObject[]? m_scout;
        public MItemObject[]? m_item;
        public MTitleObject[]? m_title;
        public MMusicObject[]? m_music;
        public MTaskRookieObject[]? m_task_rookie;
        public MTaskDailyObject[]? m_task_daily;
        public MTaskWeeklyObject[]? m_task_weekly;
        /// <summary>
        /// One object, not an array, as is m_emergency_flag further down. Code that handles the
        /// tables in a uniform way must treat these two separately.
        /// </summary>
        public MTaskLimitedTermObject? m_task_limited_term;
        public MTaskLimitedObject[]? m_task_limited;
        public MPlayerRankObject[]? m_player_rank;
        public MCampaignObject[]? m_campaign;
        public MEventObject[]? m_event;
        public MEventBoostCardObject[]? m_event_boost_card;
        public MEventCardLevelObject[]? m_event_card_level;
        public MEventCardStarObject[]? m_event_card_star;
        public MEventCardSpecialtrainingObject[]? m_event_card_specialtraining;
        public MEventPointRewardObject[]? m_event_point_reward;
        public MEventPointLoopRewardObject[]? m_event_point_loop_reward;
        public MEventRankingRewardObject[]? m_event_ranking_reward;
        public MTitleBackgroundObject[]? m_title_background;
        public MProgramEtudeObject[]? m_program_etude;
        public MEventPebbponObject[]? m_event_pebbpon;
        public MEventPebbponSheetObject[]? m_event_pebbpon_sheet;
        public MExchangeObject[]? m_exchange;
        public MEtudeEmotionObject[]? m_etude_emotion;
        public MVoiceObject[]? m_voice;
        public MVoicePackageObject[]? m_voice_package;
        public MEmergencyFlagObject? m_emergency_flag;
        public MOptionBackgroundObject[]? m_option_background;
        public MEventCheerPlaceObject[]? m_event_cheer_place;
        public MEventSdTalkObject[]? m_event_sd_talk;
        public MEventOutingSpotObject[]? m_event_outing_spot;
        public MBlogObject[]? m_blog;
        public MProgramOutingObject[]? m_program_outing;
        public MStoryOpenObject[]? m_story_open;
        public MScoutDecisionObject[]? m_scout_decision;
        public MEventRevivalObject[]? m_event_revival;
    }
}
