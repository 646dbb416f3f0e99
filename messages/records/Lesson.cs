using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Lesson.Advend.Request
{
    [Message] public partial class Main { public int program_id, lesson_id, lesson_episode_id; }
}

namespace Comm.Core.Api.Lesson.Advend.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Lesson.Destruction.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Lesson.End.Request
{
    [Message]
    public partial class Main
    {
        public int program_id, lesson_id;
        public string? hash; // a code of the open lesson, new for each turn
        public int lesson_count; // the number of the turn, from 1
    }
}

namespace Comm.Core.Api.Lesson.End.Response
{
    [Message]
    public partial class Main
    {
        public int backstage_open_flag; // whether a Backstage episode has opened
        public ItemEventInfoRootObject? lesson_first_clear, lesson_mission_achievement, lesson_mission_all_achievement,
            lesson_clear;
        public ItemSaveInfoObject? item_save_info;
        public int rank_exp_story_open_flag; // whether an episode of the main story has opened
        public int? boost_event_player_exp; // the Small Talk points for favoured cards
        public ItemEventInfoRootObject? event_point_achievement; // the rewards for event points
    }
}

namespace Comm.Core.Api.Lesson.Get.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Lesson.Resume.Request
{
    [Message] public partial class Main { public int program_id, lesson_id; }
}

namespace Comm.Core.Api.Lesson.Resume.Response
{
    [Message]
    public partial class Main
    {
        public string? hash; // a code of the open lesson, new for each turn
        public int next_lesson_count, position_no, add_point, add_point_actorshigh, learning, add_player_exp,
            add_player_exp_actorshigh;
        public int? add_player_exp_boost_card; // the experience for a favoured card
        public int player_exp, add_tension, tension, remaining_actorshigh, actorshigh_flag, drop_card_flag,
            drop_card_count, drop_item_flag, drop_item_count;
        public Intimacy.IntimacyObject? intimacy;
        public Mission.MissionObject? mission;
        public ItemSaveInfoObject? item_save_info;
        public int rank_up_flag;
        public RankUpEventInfo.RankUpEventInfoObject? rank_up_event_info;
        public ItemEventInfoRootObject? rank_up; // the rewards of the new ranks

        /// <summary>Whether the turn is followed by a story of the partner.</summary>
        public int lesson_adv_flag; // whether a story has opened
        public LessonAdvEventInfo.LessonAdvEventInfoObject? lesson_adv_event_info;
        public ItemEventInfoRootObject? lesson_learning; // the reward that comes with a new story

        /// <summary>Whether the turn is followed by a story with news from the running event.</summary>
        public int special_lesson_adv_flag; // whether news of the event begin
        public SpecialLessonAdvEventInfo.SpecialLessonAdvEventInfoObject? special_lesson_adv_event_info;
    }
}

namespace Comm.Core.Api.Lesson.Resume.Response.Intimacy
{
    [Message] public partial class IntimacyObject { public int card_no_1, card_no_2, card_no_3, card_no_4, card_no_5; }
}

namespace Comm.Core.Api.Lesson.Resume.Response.LessonAdvEventInfo
{
    [Message]
    public partial class LessonAdvEventInfoObject
    {
        public int program_id, lesson_id, lesson_episode_id, lesson_episode_name_id;
    }
}

namespace Comm.Core.Api.Lesson.Resume.Response.Mission
{
    [Message]
    public partial class MissionObject
    {
        public int mission1_clear_flag, mission2_clear_flag, mission3_clear_flag;
    }
}

namespace Comm.Core.Api.Lesson.Resume.Response.RankUpEventInfo
{
    [Message]
    public partial class RankUpEventInfoObject
    {
        public int story_open_flag, program_open_flag, spot_open_flag, friend_open_flag;
    }
}

namespace Comm.Core.Api.Lesson.Resume.Response.SpecialLessonAdvEventInfo
{
    [Message]
    public partial class SpecialLessonAdvEventInfoObject
    {
        public int program_id, lesson_id, lesson_episode_id, lesson_episode_name_id;
    }
}

namespace Comm.Core.Api.Lesson.Start.Request
{
    [Message] public partial class Main { public int program_id, lesson_id, use_deck_no; }
}

namespace Comm.Core.Api.Lesson.Start.Response
{
    [Message] public partial class Main { public string? hash; public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Lesson.Step.Request
{
    [Message]
    public partial class Main
    {
        public int program_id, lesson_id;
        public string? hash; // a code of the open lesson, new for each turn
        public int lesson_count; // the number of the turn, from 1
    }
}

namespace Comm.Core.Api.Lesson.Step.Response
{
    [Message]
    public partial class Main
    {
        public string? hash; // a code of the open lesson, new for each turn
        public int next_lesson_count, position_no, add_point, add_point_actorshigh, learning, add_player_exp,
            add_player_exp_actorshigh;
        public int? add_player_exp_boost_card; // the experience for a favoured card
        public int player_exp, add_tension, tension, remaining_actorshigh, actorshigh_flag, drop_card_flag,
            drop_card_count, drop_item_flag, drop_item_count;
        public Intimacy.IntimacyObject? intimacy;
        public Mission.MissionObject? mission;
        public ItemSaveInfoObject? item_save_info;
        public int rank_up_flag;
        public RankUpEventInfo.RankUpEventInfoObject? rank_up_event_info;
        public ItemEventInfoRootObject? rank_up; // the rewards of the new ranks

        /// <summary>Whether the turn is followed by a story of the partner.</summary>
        public int lesson_adv_flag; // whether a story has opened
        public LessonAdvEventInfo.LessonAdvEventInfoObject? lesson_adv_event_info;
        public ItemEventInfoRootObject? lesson_learning; // the reward that comes with a new story

        /// <summary>Whether the turn is followed by a story with news from the running event.</summary>
        public int special_lesson_adv_flag; // whether news of the event begin
        public SpecialLessonAdvEventInfo.SpecialLessonAdvEventInfoObject? special_lesson_adv_event_info;
        public int performance_flag; // whether the turn has opened a show
        public PerformanceEventInfo.PerformanceEventInfoObject? performance_event_info;
        public int etude_flag; // whether the turn has opened a duel
        public EtudeEventInfo.EtudeEventInfoObject? etude_event_info;
        public int outing_flag; // whether the turn has opened an outing
        public OutingEventInfo.OutingEventInfoObject? outing_event_info;
        public int loop_rank_up_flag; // whether a reward beyond the last rank was reached
    }
}

namespace Comm.Core.Api.Lesson.Step.Response.EtudeEventInfo
{
    [Message] public partial class EtudeEventInfoObject { public int program_id, etude_id; }
}

namespace Comm.Core.Api.Lesson.Step.Response.Intimacy
{
    [Message] public partial class IntimacyObject { public int card_no_1, card_no_2, card_no_3, card_no_4, card_no_5; }
}

namespace Comm.Core.Api.Lesson.Step.Response.LessonAdvEventInfo
{
    [Message]
    public partial class LessonAdvEventInfoObject
    {
        public int program_id, lesson_id, lesson_episode_id, lesson_episode_name_id;
    }
}

namespace Comm.Core.Api.Lesson.Step.Response.Mission
{
    [Message]
    public partial class MissionObject
    {
        public int mission1_clear_flag, mission2_clear_flag, mission3_clear_flag;
    }
}

namespace Comm.Core.Api.Lesson.Step.Response.OutingEventInfo
{
    [Message] public partial class OutingEventInfoObject { public int program_id, outing_id, spot_id; }
}

namespace Comm.Core.Api.Lesson.Step.Response.PerformanceEventInfo
{
    [Message] public partial class PerformanceEventInfoObject { public int program_id, performance_id; }
}

namespace Comm.Core.Api.Lesson.Step.Response.RankUpEventInfo
{
    [Message]
    public partial class RankUpEventInfoObject
    {
        public int story_open_flag, program_open_flag, spot_open_flag, friend_open_flag;
    }
}

namespace Comm.Core.Api.Lesson.Step.Response.SpecialLessonAdvEventInfo
{
    [Message]
    public partial class SpecialLessonAdvEventInfoObject
    {
        public int program_id, lesson_id, lesson_episode_id, lesson_episode_name_id;
    }
}

namespace Comm.Core.Api.Lesson.Sweep.Request
{
    [Message] public partial class Main { public int program_id, lesson_id, use_deck_no; }
}

namespace Comm.Core.Api.Lesson.Sweep.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? lesson_clear;
        public int rank_up_flag;
        public RankUpEventInfo.RankUpEventInfoObject? rank_up_event_info;
        public ItemEventInfoRootObject? rank_up; // the rewards of the new ranks
        [Unsent] public int rank_exp_story_open_flag;
    }
}

namespace Comm.Core.Api.Lesson.Sweep.Response.RankUpEventInfo
{
    [Message]
    public partial class RankUpEventInfoObject
    {
        public int story_open_flag, program_open_flag, spot_open_flag, friend_open_flag;
    }
}
