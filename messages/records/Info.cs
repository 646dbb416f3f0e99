/*
 * Gives the client its settings, reference data and friend lists. Basic, Low and Event each pair a
 * revision number with data that may be null. The answer of Low is a tree, and its namespaces
 * repeat the shape: the member card has the type Card.CardObject, declared in the namespace Card
 * below Low.Response, and so on down to the result bonuses. Short names are looked up from the
 * inside out, so Master.MasterObject is one class in Event and another in Low.
 */
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Info.Basic.Response
{
    [Message]
    public partial class Main
    {
        public int basic_revision;
        /// <summary>
        /// With no namespace in front, MasterObject and UserObject come from the usings above and
        /// are not the classes of the same names under Low.
        /// </summary>
        public MasterObject? master;
        public UserObject? user;
    }
}

namespace Comm.Core.Api.Info.Config.Response
{
    [Message]
    public partial class Main
    {
        public int apple_review_change_flag, terms_revision;
        /// <summary>
        /// Each address may be null on its own, so check the one that is about to be used.
        /// </summary>
        public string? base_url_apple_review, base_url_resource, base_url_image, url_store, url_mainte, url_news_all,
            url_news_event, url_news_trouble, url_scout, url_specified, url_settlement, url_before_inquiry, url_terms,
            url_privacypolicy, url_right, url_help, url_actors_help, url_transfer_twitter, url_backup_twitter,
            url_daily_lesson, url_cheer_result, url_cheer_point_description;
    }
}

namespace Comm.Core.Api.Info.Event.Response
{
    [Message] public partial class Main { public int event_revision; public Master.MasterObject? master; }
}

namespace Comm.Core.Api.Info.Event.Response.Master
{
    [Message]
    public partial class MasterObject
    {
        /// <summary>
        /// A null table and an empty one are different values, and a reader has to cope with both.
        /// </summary>
        public MEventCardStarObject[]? m_event_card_star;
        public MEventCardLevelObject[]? m_event_card_level;
        public MEventCardSpecialtrainingObject[]? m_event_card_specialtraining;
        public MEventPointRewardObject[]? m_event_point_reward;
        public MEventPointLoopRewardObject[]? m_event_point_loop_reward;
        public MEventRankingRewardObject[]? m_event_ranking_reward;
        public MEventPebbponObject[]? m_event_pebbpon;
        public MEventPebbponSheetObject[]? m_event_pebbpon_sheet;
        public MEventCheerPlaceObject[]? m_event_cheer_place;
        public MEventSdTalkObject[]? m_event_sd_talk;
        /// <summary>
        /// The attribute refers by text to m_event_pebbpon_sheet, the eighth member, although this
        /// one is declared eleventh. Declaration order alone therefore does not describe this
        /// record, and a rename of that member has to be carried into the text.
        /// </summary>
        [After("m_event_pebbpon_sheet")] public MEventOutingSpotObject[]? m_event_outing_spot;
    }
}

namespace Comm.Core.Api.Info.Friend.Request
{
    [Message] public partial class Main { public int all_flag; }
}

namespace Comm.Core.Api.Info.Friend.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// The date strings go with friend_list and friend_accept_list; the request list and the
        /// guest list have none.
        /// </summary>
        public string? friend_list_date;
        public FriendListObject[]? friend_list, friend_request_list;
        public string? friend_accept_list_date;
        public FriendListObject[]? friend_accept_list, guest_list;
    }
}

namespace Comm.Core.Api.Info.Low.Response
{
    [Message]
    public partial class Main
    {
        public int low_revision;
        /// <summary>
        /// Card means the namespace below Low.Response here, not Comm.Core.Api.Card, which holds
        /// the card calls. The same goes for Story and Performance.
        /// </summary>
        public Card.CardObject? card;
        public Story.StoryObject? story;
        public Performance.PerformanceObject? performance;
        public Master.MasterObject? master;
        public User.UserObject? user;
    }
}

namespace Comm.Core.Api.Info.Low.Response.Card
{
    [Message]
    public partial class CardObject
    {
        public Param.ParamObject? param;
        public Bloom.BloomObject? bloom;
        public Specialtraining.SpecialtrainingObject? specialtraining;
        public Selftraining.SelftrainingObject? selftraining;
        public Sales.SalesObject? sales;
    }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Bloom
{
    [Message]
    public partial class BloomObject
    {
        public Dictionary<int, int>? add_level;
        /// <summary>
        /// A cost takes two lookups, first in the outer dictionary and then in the inner one.
        /// Either key can be absent, and the indexer throws then, so use TryGetValue for both
        /// steps.
        /// </summary>
        public Dictionary<int, Dictionary<int, int>>? consume_coin;
    }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Param
{
    [Message]
    public partial class ParamObject
    {
        public Dictionary<int, int>? level_max, intimacy_max;
        /// <summary>
        /// The value is an array and not a single number: with 3 mapped to 10 and 20, key 3 and
        /// index 1 give 20. Check the length before indexing.
        /// </summary>
        public Dictionary<int, int[]>? backstage_episode_intimacy;
        public LevelupExp.LevelupExpObject? levelup_exp;
        /// <summary>
        /// This stands apart from the other dictionaries because position counts in the array form:
        /// it is fifth here, and joining it to level_max and intimacy_max would make it third.
        /// </summary>
        public Dictionary<int, int>? levelup_param_add;
    }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Param.LevelupExp
{
    [Message] public partial class LevelupExpObject { public Dictionary<int, int>? basic_val, level_coefficient; }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Sales
{
    [Message] public partial class SalesObject { public Dictionary<int, int>? basic_val, level_coefficient, exclusive; }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Selftraining
{
    [Message]
    public partial class SelftrainingObject
    {
        public CoinCoefficient.CoinCoefficientObject? coin_coefficient;
        public Exp.ExpObject? exp;
        public SkillExp.SkillExpObject? skill_exp;
    }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Selftraining.CoinCoefficient
{
    [Message]
    public partial class CoinCoefficientObject
    {
        /// <summary>
        /// This is text while the dictionaries beside it hold whole numbers, so it has to be parsed
        /// before any arithmetic.
        /// </summary>
        public string? coefficient;
        public Dictionary<int, int>? card, exclusive; // exclusive: of cards that only train others
    }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Selftraining.Exp
{
    [Message]
    public partial class ExpObject
    {
        /// <summary>
        /// Parse this with the invariant culture: a text such as 1.5 reads as 15 under a culture
        /// that groups digits with points.
        /// </summary>
        public string? attr_bonus; // the factor for a material of the same attribute
        /// <summary>
        /// Exp and SkillExp each have a ResultBonusObject with the same members, but the compiler
        /// treats them as unrelated types.
        /// </summary>
        public ResultBonus.ResultBonusObject? result_bonus;
        public Dictionary<int, int>? basic_val; // experience by the rarity of the material
        /// <summary>
        /// The values are text, unlike those of the dictionaries around it, so parse each one after
        /// the lookup.
        /// </summary>
        public Dictionary<int, string>? carry_exp_coefficient; // the share of its own experience, by rarity
        public Dictionary<int, int>? exclusive; // the same for cards that only train others
    }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Selftraining.Exp.ResultBonus
{
    [Message] public partial class ResultBonusObject { public string? normal, great; }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Selftraining.SkillExp
{
    [Message]
    public partial class SkillExpObject
    {
        public ResultBonus.ResultBonusObject? result_bonus;
        /// <summary>
        /// One declaration makes two separate dictionaries, and either may be null while the other
        /// is filled.
        /// </summary>
        public Dictionary<int, int>? rarity_coefficient, exclusive; // exclusive: of cards that only train skills
    }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Selftraining.SkillExp.ResultBonus
{
    [Message] public partial class ResultBonusObject { public string? normal, great; }
}

namespace Comm.Core.Api.Info.Low.Response.Card.Specialtraining
{
    [Message]
    public partial class SpecialtrainingObject
    {
        /// <summary>
        /// The shape is that of BloomObject, with add_parameter in the place of add_level;
        /// consume_coin again needs two lookups.
        /// </summary>
        public Dictionary<int, int>? add_parameter;
        public Dictionary<int, Dictionary<int, int>>? consume_coin;
    }
}

namespace Comm.Core.Api.Info.Low.Response.Master
{
    [Message]
    public partial class MasterObject
    {
        public MProductObject[]? m_product;
        public MCharaObject[]? m_chara;
        public MCharaProfileObject[]? m_chara_profile;
        public MSkillLinkObject[]? m_skill_link;
        public MIllustAlbumObject[]? m_illust_album;
        public MWorkspotObject[]? m_workspot;
        public MItemObject[]? m_item;
        public MTitleObject[]? m_title;
        public MMusicObject[]? m_music;
        public MTaskRookieObject[]? m_task_rookie;
        public MPlayerRankObject[]? m_player_rank;
        public MStoryActObject[]? m_story_act;
        public MStoryEpisodeObject[]? m_story_episode;
        public MEtudeEmotionObject[]? m_etude_emotion;
        public MVoiceObject[]? m_voice;
        public MVoicePackageObject[]? m_voice_package;
        /// <summary>
        /// This is a single record and not an array like the members above, so code that treats the
        /// tables alike has to handle it separately.
        /// </summary>
        public MEmergencyFlagObject? m_emergency_flag;
    }
}

namespace Comm.Core.Api.Info.Low.Response.Performance
{
    [Message] public partial class PerformanceObject { public int add_training_card_appear; }
}

namespace Comm.Core.Api.Info.Low.Response.Story
{
    [Message] public partial class StoryObject { public Last.LastObject[]? last; }
}

namespace Comm.Core.Api.Info.Low.Response.Story.Last
{
    [Message] public partial class LastObject { public int act_id, section_id, episode_id; }
}

namespace Comm.Core.Api.Info.Low.Response.User
{
    [Message] public partial class UserObject { public int card_max_extension, card_storage_count_max; }
}
