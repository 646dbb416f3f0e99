/*
 * Defines the messages of the player's home page and of the event pages reached from it: votes,
 * rankings and login gifts. Many types share the name Main and are told apart by namespace alone,
 * so a caller has to qualify them or use an alias. Short names such as
 * MLoginbonus.MLoginbonusObject are resolved from the enclosing Response namespace, and moving a
 * type breaks them. Inside Comm.Core.Api.Mypage the bare name Mypage means the inner namespace of
 * that name.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Mypage.Eventcheer.Request
{
    [Message] public partial class Main { public int event_id; }
}

namespace Comm.Core.Api.Mypage.Eventcheer.Response
{
    [Message]
    public partial class Main
    {
        public string? vote_ranking_date, self_ranking_date; // when the votes were last counted
        /// <summary>
        /// The array can be null, and so can chara_id within an entry, so check both before
        /// matching an entry to a character.
        /// </summary>
        public RankingInfo.RankingInfoObject[]? ranking_info;
    }
}

namespace Comm.Core.Api.Mypage.Eventcheer.Response.RankingInfo
{
    [Message] public partial class RankingInfoObject { public int? chara_id; public int up_flag; public uint ranking; }
}

namespace Comm.Core.Api.Mypage.Eventmypage.Request
{
    [Message] public partial class Main { public int event_id; }
}

namespace Comm.Core.Api.Mypage.Eventmypage.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Null can stand for a player without a place. Test it before comparing, because a
        /// comparison such as self_ranking &lt;= 100 is simply false for null.
        /// </summary>
        public uint? self_ranking; // the player's own place
        public RankingBorderInfoObject[]? ranking_border_info;
    }
}

namespace Comm.Core.Api.Mypage.Eventperformance.Request
{
    [Message] public partial class Main { public int event_id; }
}

namespace Comm.Core.Api.Mypage.Eventperformance.Response
{
    [Message]
    public partial class Main
    {
        public uint? self_ranking; // the player's own place
        /// <summary>
        /// Same shape as the Eventmypage response, but a separate type: one can't be assigned to
        /// the other, and a new field has to be added to both.
        /// </summary>
        public RankingBorderInfoObject[]? ranking_border_info;
    }
}

namespace Comm.Core.Api.Mypage.Eventranking.Request
{
    [Message] public partial class Main { public int event_id; public uint page_no; }
}

namespace Comm.Core.Api.Mypage.Eventranking.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// self_ranking isn't nullable here, unlike in the two responses above, so a missing place
        /// can't show as null. Both numbers are unsigned: 0 - 1 wraps to 4294967295 in unchecked
        /// code, so check page_no before stepping back a page.
        /// </summary>
        public uint page_no, self_ranking;
        public RankingBorderInfoObject[]? ranking_border_info;
        public RankingListObject[]? ranking_list;
    }
}

namespace Comm.Core.Api.Mypage.Mypage.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Fields that begin with m_ describe the gifts, and those that begin with u_ hold the
        /// player's own count. To find the gift due, compare login_count with login_normal_count,
        /// login_limited_count or just_num of the matching kind.
        /// </summary>
        public MLoginbonus.MLoginbonusObject[]? m_loginbonus;
        public MLoginbonusLimited.MLoginbonusLimitedObject[]? m_loginbonus_limited;
        public MLoginbonusRookie.MLoginbonusRookieObject[]? m_loginbonus_rookie;
        public MLoginbonusJust.MLoginbonusJustObject[]? m_loginbonus_just;
        public ULoginbonus.ULoginbonusObject? u_loginbonus;
        public ULoginbonusRookie.ULoginbonusRookieObject? u_loginbonus_rookie;
        /// <summary>
        /// An array, unlike the other three counts, since several limited series can run at once.
        /// Match its entries to m_loginbonus_limited by loginbonus_limited_id, not by position.
        /// </summary>
        public ULoginbonusLimited.ULoginbonusLimitedObject[]? u_loginbonus_limited;
        public ULoginbonusJust.ULoginbonusJustObject? u_loginbonus_just;
        public int box_alert_flag, diamond_alert_flag, friend_support_count, friend_flower_count;
        public uint total_friend_point; // the posies that friends have brought
        public ItemSaveInfoObject? item_save_info;
        /// <summary>
        /// Split at the commas and compare whole ids. A plain substring search would find 12 inside
        /// "112,7".
        /// </summary>
        public string? product_hide, product_alreadyBuy; // ids with commas between them
        public int pay_type_sdk_report; // the currency in which purchases are reported
    }
}

namespace Comm.Core.Api.Mypage.Mypage.Response.MLoginbonus
{
    [Message]
    public partial class MLoginbonusObject
    {
        public int login_normal_count, type, num; // login_normal_count: the visit at which the gift comes
        public int? option_id;
    }
}

namespace Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusJust
{
    [Message] public partial class MLoginbonusJustObject { public int just_num, type, num; public int? option_id; }
}

namespace Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusLimited
{
    [Message]
    public partial class MLoginbonusLimitedObject
    {
        public int loginbonus_limited_id, login_limited_count, type, num;
        public int? option_id;
        public uint loginbonus_limited_resource_no;
        public int pre_filename, post_filename;
        public string? serif, op_date, ed_date;
    }
}

namespace Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusRookie
{
    [Message]
    public partial class MLoginbonusRookieObject
    {
        public int login_normal_count, type, num; // login_normal_count: the visit at which the gift comes
        public int? option_id;
    }
}

namespace Comm.Core.Api.Mypage.Mypage.Response.ULoginbonus
{
    [Message] public partial class ULoginbonusObject { public int? login_count; }
}

namespace Comm.Core.Api.Mypage.Mypage.Response.ULoginbonusJust
{
    [Message] public partial class ULoginbonusJustObject { public int? login_count; }
}

namespace Comm.Core.Api.Mypage.Mypage.Response.ULoginbonusLimited
{
    [Message] public partial class ULoginbonusLimitedObject { public int loginbonus_limited_id, login_count; }
}

namespace Comm.Core.Api.Mypage.Mypage.Response.ULoginbonusRookie
{
    [Message] public partial class ULoginbonusRookieObject { public int? login_count; }
}
