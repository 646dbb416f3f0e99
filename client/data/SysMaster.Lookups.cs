/*
 * Looks up rows of the master tables, and of the login bonus tables in the last home page answer,
 * in three ways. Find does a binary search on a single ascending number, First walks the table and
 * takes the earliest match, and List gathers all matches, sorted if an order is given. The choice
 * matters: a column that isn't in ascending order, or a key made of several numbers, has to go
 * through First. The tables are read from the data store at each call, so results follow what has
 * arrived so far, and callers must be ready for null.
 */
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonus;
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusJust;
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusLimited;
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusRookie;

namespace Quorel.Data;

// These methods return one row by its id. The tables come in ascending order of their ids.
public static partial class SysMaster
{
    /// <summary>
    /// The binary search relies on m_card being in ascending order of card_id. In a table sorted
    /// otherwise it could miss a row that is there. A table that hasn't come gives null, just like
    /// an unknown id, so the caller can't tell the two apart.
    /// </summary>
    public static MCardObject? GetCardObject(int card_id) => Find(Instance.m_card, card_id, static row => row.card_id);
    public static MCharaObject? GetCharaObject(int chara_id) =>
        Find(Instance.m_chara, chara_id, static row => row.chara_id);
    public static MItemObject? GetItemObject(int item_id) => Find(Instance.m_item, item_id, static row => row.item_id);
    public static MSkillStarObject? GetSkillStarObject(int skill_star_id) =>
        Find(Instance.m_skill_star, skill_star_id, static row => row.skill_star_id);
    public static MSkillAdlibObject? GetSkillAdlibObject(int skill_adlib_id) =>
        Find(Instance.m_skill_adlib, skill_adlib_id, static row => row.skill_adlib_id);
    public static MSkillLinkObject? GetSkillLinkObject(int skill_link_id) =>
        Find(Instance.m_skill_link, skill_link_id, static row => row.skill_link_id);
    public static MSkillLinkSpecialObject? GetSkillLinkSpecialObject(int skill_link_special_id) =>
        Find(Instance.m_skill_link_special, skill_link_special_id, static row => row.skill_link_special_id);
    /// <summary>
    /// The parameter is compared with banner_id in the home page banner table, which is part of the
    /// master data and not of the home page answer.
    /// </summary>
    [ForPatches] public static MMypageBannerObject? GetBannerObject(int banner_id) =>
        Find(Instance.m_mypage_banner, banner_id, static row => row.banner_id);
    public static MStoryActObject? GetStoryActObject(int act_id) =>
        Find(Instance.m_story_act, act_id, static row => row.act_id);
    public static MIllustAlbumObject? GetIllustAlbumObject(int illust_album_id) =>
        Find(Instance.m_illust_album, illust_album_id, static row => row.illust_album_id);
    /// <summary>
    /// Searches by the backstage's own id. The variant ending in 02 searches the same table by
    /// character, which isn't its sort key and so needs a walk through the rows.
    /// </summary>
    public static MStoryBackstageObject? GetStoryBackstageObject_01(int backstage_id) =>
        Find(Instance.m_story_backstage, backstage_id, static row => row.backstage_id);
    [ForPatches] public static MStoryCrossBackstageObject? GetStoryCrossBackstageObject(int cross_backstage_id) =>
        Find(Instance.m_story_cross_backstage, cross_backstage_id, static row => row.cross_backstage_id);
    public static MProgramObject? GetProgramObject(int program_id) =>
        Find(Instance.m_program, program_id, static row => row.program_id);
    public static MTitleObject? GetTitleObject(int title_id) =>
        Find(Instance.m_title, title_id, static row => row.title_id);
    public static MMusicObject? GetMusicObject(int music_id) =>
        Find(Instance.m_music, music_id, static row => row.music_id);
    /// <summary>
    /// Takes the id of one task. The variant ending in 02 takes a task type instead and returns the
    /// first task of that type.
    /// </summary>
    public static MTaskRookieObject? GetTaskRookieObject_01(int task_rookie_id) =>
        Find(Instance.m_task_rookie, task_rookie_id, static row => row.task_rookie_id);
    [ForPatches] public static MTaskDailyObject? GetTaskDailyObject(int task_daily_id) =>
        Find(Instance.m_task_daily, task_daily_id, static row => row.task_daily_id);
    [ForPatches] public static MTaskWeeklyObject? GetTaskWeeklyObject(int task_weekly_id) =>
        Find(Instance.m_task_weekly, task_weekly_id, static row => row.task_weekly_id);
    [ForPatches] public static MTaskLimitedObject? GetTaskLimitedObject(int task_limited_id) =>
        Find(Instance.m_task_limited, task_limited_id, static row => row.task_limited_id);
    /// <summary>
    /// The rank itself is the key, so a rank beyond the last row gives null and not the highest
    /// row.
    /// </summary>
    public static MPlayerRankObject? GetPlayerRankObject(int player_rank) =>
        Find(Instance.m_player_rank, player_rank, static row => row.player_rank);
    [ForPatches] public static MExchangeObject? GetExchangeObject(int exchange_id) =>
        Find(Instance.m_exchange, exchange_id, static row => row.exchange_id);
    /// <summary>
    /// Takes the event's own id, unlike GetEventObject, which takes the id of the event's program.
    /// Both are plain ints, so the compiler won't notice if they are mixed up.
    /// </summary>
    public static MEventObject? GetEventObjectPassEventId(int event_id) =>
        Find(Instance.m_event, event_id, static row => row.event_id);
    /// <summary>
    /// The theater table is ordered by program_id, which allows the binary search here. A search by
    /// theater_id goes through the variant ending in 02.
    /// </summary>
    public static MProgramTheaterObject? GetProgramTheaterObject_01(int program_id) =>
        Find(Instance.m_program_theater, program_id, static row => row.program_id);
    /// <summary>
    /// The key is workarea_id, the column by which the workspot table is sorted.
    /// </summary>
    [ForPatches] public static MWorkspotObject? GetWorkspotObject(int workarea_id) =>
        Find(Instance.m_workspot, workarea_id, static row => row.workarea_id);
    /// <summary>
    /// Expects one ascending backstage_id per row. If several rows shared an id, a binary search
    /// wouldn't promise the first of them.
    /// </summary>
    [ForPatches] public static MStoryBackstageEpisodeObject? GetStoryBackstageEpisodeObject_01(int backstage_id) =>
        Find(Instance.m_story_backstage_episode, backstage_id, static row => row.backstage_id);
    /// <summary>
    /// The login bonus tables come with the home page answer, so this gives null until that answer
    /// is in the store, even if the master data is complete. The count must match a row exactly.
    /// </summary>
    [ForPatches] public static MLoginbonusObject? GetLoginbonusObject(int login_normal_count) =>
        Find(HomePage?.m_loginbonus, login_normal_count, static row => row.login_normal_count);
    public static MLoginbonusRookieObject? GetLoginbonusRookieObject(int login_normal_count) =>
        Find(HomePage?.m_loginbonus_rookie, login_normal_count, static row => row.login_normal_count);
    /// <summary>
    /// Only an exact milestone matches. With rows for 10 and 20 days, a loginCount of 15 gives null
    /// here, while GetJustNearestMoreThan gives the row for 20.
    /// </summary>
    [ForPatches] public static MLoginbonusJustObject? GetLoginbonusJustObject(int loginCount) =>
        Find(HomePage?.m_loginbonus_just, loginCount, static row => row.just_num);

    // The methods from here on return the first row that fits.

    public static MEventObject? GetEventObject(int program_id) =>
        First(Instance.m_event, row => row.program_id == program_id);
    /// <summary>
    /// Goes by the event's id, and takes the earliest row in the table if an event has several
    /// revivals.
    /// </summary>
    public static MEventRevivalObject? GetEventRevivalObject(int event_id) =>
        First(Instance.m_event_revival, row => row.event_id == event_id);
    /// <summary>
    /// Walks the table because its rows are sorted by program_id, not by theater_id.
    /// </summary>
    public static MProgramTheaterObject? GetProgramTheaterObject_02(int theater_id) =>
        First(Instance.m_program_theater, row => row.theater_id == theater_id);
    /// <summary>
    /// Several tasks may share a type. The one that stands first in the table is returned, so the
    /// result depends on the table's order.
    /// </summary>
    public static MTaskRookieObject? GetTaskRookieObject_02(int task_rookie_type) =>
        First(Instance.m_task_rookie, row => row.task_rookie_type == task_rookie_type);
    /// <summary>
    /// If a character has several backstages, only the first in the table is returned.
    /// </summary>
    [ForPatches] public static MStoryBackstageObject? GetStoryBackstageObject_02(int chara_id) =>
        First(Instance.m_story_backstage, row => row.chara_id == chara_id);
    [ForPatches] public static MStoryBackstageEpisodeObject? GetStoryBackstageEpisodeObject_02(int card_id) =>
        First(Instance.m_story_backstage_episode, row => row.card_id == card_id);
    /// <summary>
    /// Searches row by row, so it doesn't depend on the order of the scout table.
    /// GetScoutBonusLetterInfo starts from this row to reach a draw's bonus.
    /// </summary>
    public static MScoutObject? GetScoutObject(int scout_id) =>
        First(Instance.m_scout, row => row.scout_id == scout_id);
    public static MProductObject? GetProductObject(int product_id) =>
        First(Instance.m_product, row => row.product_id == product_id);
    /// <summary>
    /// Returns a single row even if a product has more than one bonus: the first in the table.
    /// </summary>
    [ForPatches] public static MProductBonusObject? GetProductBonusObject(int product_id) =>
        First(Instance.m_product_bonus, row => row.product_id == product_id);
    /// <summary>
    /// A profile entry is found only by all three numbers together. Leaving one out of the test
    /// would return the first entry of another section or character.
    /// </summary>
    public static MCharaProfileObject? GetCharaProfileObject(int chara_id, int section_id, int profile_id) =>
        First(Instance.m_chara_profile,
            row => row.chara_id == chara_id && row.section_id == section_id && row.profile_id == profile_id);
    /// <summary>
    /// Both numbers have to match, since First would otherwise stop at the same episode number in
    /// an earlier act.
    /// </summary>
    public static MStoryEpisodeObject? GetStoryEpisodeObject(int act_id, int episode_id) =>
        First(Instance.m_story_episode, row => row.act_id == act_id && row.episode_id == episode_id);
    /// <summary>
    /// Here act_id is compared with event_story_id, so callers must pass the number of an event's
    /// story and not that of a main story act.
    /// </summary>
    [ForPatches] public static MStoryEventEpisodeObject? GetStoryEventEpisodeObject(int act_id, int episode_id) =>
        First(Instance.m_story_event_episode,
            row => row.event_story_id == act_id && row.event_story_episode_id == episode_id);
    /// <summary>
    /// The overload with a text reports a missing row only when the table has rows. While the table
    /// is null or empty it stays quiet, because then nothing can be said about the id. In both
    /// cases the caller still gets null.
    /// </summary>
    public static MOptionBackgroundObject? GetOptionBackgroundObject(int prefab_id) =>
        First(Instance.m_option_background, row => row.prefab_id == prefab_id,
            "該当のprefab_idを持つm_option_backgroundが存在しません."); // no such picture
    /// <summary>
    /// Reports an unknown voice in the same way, so an id from other data that has no row here is
    /// noticed and not just dropped.
    /// </summary>
    public static MVoiceObject? GetVoiceObject(int voice_id) =>
        First(Instance.m_voice, row => row.voice_id == voice_id, "該当のvoice_idを持つm_voiceが存在しません."); // no such voice
    public static MVoicePackageObject? GetVoicePackageObject(int voice_package_id) =>
        First(Instance.m_voice_package, row => row.voice_package_id == voice_package_id,
            "該当のvoice_package_idを持つm_voice_packageが存在しません."); // no such package
    /// <summary>
    /// Finds the tutorial lesson too, which GetProgramLessonObjectList leaves out of its list. The
    /// tutorial's own lookup depends on that.
    /// </summary>
    public static MProgramLessonObject? GetProgramLessonObject(int program_id, int lesson_id) =>
        First(Instance.m_program_lesson, row => row.program_id == program_id && row.lesson_id == lesson_id);
    /// <summary>
    /// Missions are told apart by program, lesson and mission together, so the same mission_id may
    /// occur again under another lesson.
    /// </summary>
    public static MProgramLessonMissionObject? GetProgramLessonMissionObject(int program_id,
        int lesson_id, int mission_id) =>
            First(Instance.m_program_lesson_mission,
                row => row.program_id == program_id && row.lesson_id == lesson_id && row.mission_id == mission_id);
    [ForPatches] public static MStoryProgramLessonEpisodeObject? GetStoryProgramLessonEpisodeObject(int program_id,
        int lesson_id, int lesson_episode_id) =>
            First(Instance.m_story_program_lesson_episode,
                row => row.program_id == program_id && row.lesson_id == lesson_id
                    && row.lesson_episode_id == lesson_episode_id);
    public static MProgramPerformanceObject? GetProgramPerformanceObject(int program_id, int performance_id) =>
        First(Instance.m_program_performance,
            row => row.program_id == program_id && row.performance_id == performance_id);
    /// <summary>
    /// Returns the first spot of a lesson. The next method searches the same table by spot instead,
    /// and the two take the same types of arguments, so a mix-up compiles.
    /// </summary>
    public static MProgramLessonSpotObject? GetProgramLessonSpotObject(int program_id, int lesson_id) =>
        First(Instance.m_program_lesson_spot, row => row.program_id == program_id && row.lesson_id == lesson_id);
    public static MProgramLessonSpotObject? GetProgramLessonSpotObjectBySpotId(int program_id, int spot_id) =>
        First(Instance.m_program_lesson_spot, row => row.program_id == program_id && row.spot_id == spot_id);
    public static MProgramEtudeObject? GetMProgramEtudeObject(int program_id, int etude_id) =>
        First(Instance.m_program_etude, row => row.program_id == program_id && row.etude_id == etude_id);
    public static MProgramOutingObject? GetProgramOutingObject(int program_id, int outing_id) =>
        First(Instance.m_program_outing, row => row.program_id == program_id && row.outing_id == outing_id);
    /// <summary>
    /// The start_level argument is compared with star_level. FindEventRow tests the event as well,
    /// because level 1, for example, can occur once for each event.
    /// </summary>
    public static MEventCardStarObject? GetEventCardSkillLevelObject(int event_id, int start_level) =>
        FindEventRow(Instance.m_event_card_star, event_id, start_level,
            static row => row.event_id, static row => row.star_level);
    public static MEventCardLevelObject? GetEventCardLevelObject(int event_id, int card_level) =>
        FindEventRow(Instance.m_event_card_level, event_id, card_level,
            static row => row.event_id, static row => row.card_level);
    /// <summary>
    /// The specialtraining value is itself the key within the event, and it must match exactly:
    /// there is no fallback to a lower stage.
    /// </summary>
    public static MEventCardSpecialtrainingObject? GetEventCardSpecialtrainingObject(
        int event_id, int specialtraining) =>
            FindEventRow(Instance.m_event_card_specialtraining, event_id, specialtraining,
                static row => row.event_id, static row => row.specialtraining);

    /// <summary>
    /// The limited missions, until their time is up. The next ones come when the player signs in.
    /// </summary>
    public static MTaskLimitedObject[] LimitedTasks =>
        Instance.m_task_limited_term is { ed_date: { Length: > 0 } end } && Sys.IsOverDate(end)
            ? []
            : Instance.m_task_limited ?? [];

    // The methods from here on return all rows that fit. Null stands for a table that the server hasn't sent yet.

    public static List<MProgramLessonSpotObject> GetProgramLessonSpotObjectList(int program_id) =>
        List(Instance.m_program_lesson_spot, row => row.program_id == program_id) ?? [];
    /// <summary>
    /// List gives null for a missing or empty table, and the empty list put in its place lets
    /// callers loop at once. It also hides whether the table has come.
    /// </summary>
    public static List<MProgramPerformanceObject> GetProgramPerformanceObjectList(int program_id) =>
        List(Instance.m_program_performance, row => row.program_id == program_id) ?? [];
    public static List<MProgramOutingObject> GetProgramOutingObjectList(int program_id) =>
        List(Instance.m_program_outing, row => row.program_id == program_id) ?? [];
    public static List<MEventSdTalkObject> GetOutingSdTalkList(int event_id) =>
        List(Instance.m_event_sd_talk, row => row.event_id == event_id) ?? [];
    /// <summary>
    /// GetEventVoteChara calls Find on this result without a null check, so it must stay an empty
    /// list when there are no rows.
    /// </summary>
    public static List<MEventCheerPlaceObject> GetEventVoteCharaList(int event_id) =>
        List(Instance.m_event_cheer_place, row => row.event_id == event_id) ?? [];
    public static List<MEventBoostCardObject> GetBoostCardObjectList(int event_boost_id) =>
        List(Instance.m_event_boost_card, row => row.event_boost_id == event_boost_id) ?? [];
    /// <summary>
    /// Null means that the home page answer or its table is missing or the table is empty. An empty
    /// list means that the table has rows but none with this id. Rows keep the table's order.
    /// </summary>
    public static List<MLoginbonusLimitedObject>? GetLoginbonusLimitedObject(int id) =>
        List(HomePage?.m_loginbonus_limited, row => row.loginbonus_limited_id == id);
    /// <summary>
    /// Sorted by event_point_reward_id in ascending order, so callers don't depend on the table's
    /// order. Here too an empty table gives null, not an empty list.
    /// </summary>
    public static List<MEventPointRewardObject>? GetEventPointRewardObjectList(int event_id) =>
        List(Instance.m_event_point_reward, row => row.event_id == event_id, static row => row.event_point_reward_id);
    public static List<MEventPointLoopRewardObject>? GetEventPointLoopRewardObjectList(int event_id) =>
        List(Instance.m_event_point_loop_reward, row => row.event_id == event_id,
            static row => row.event_point_loop_reward_id);
    public static List<MEventRankingRewardObject>? GetEventRankingRewardObjectList(int event_id) =>
        List(Instance.m_event_ranking_reward, row => row.event_id == event_id,
            static row => row.event_ranking_reward_id);
    /// <summary>
    /// Sorted by episode number, so rows stored as 3, 1, 2 come out as 1, 2, 3.
    /// </summary>
    public static List<MStoryEventEpisodeObject>? GetStoryEventEpisodeObjectList(int event_story_id) =>
        List(Instance.m_story_event_episode, row => row.event_story_id == event_story_id,
            static row => row.event_story_episode_id);
    /// <summary>
    /// Sorted by decision_count, so the row with the smallest count comes first.
    /// </summary>
    public static List<MScoutDecisionObject>? GetScoutDecisionObjectList(int scout_id) =>
        List(Instance.m_scout_decision, row => row.scout_id == scout_id, static row => row.decision_count);
}
