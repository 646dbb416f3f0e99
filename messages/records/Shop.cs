/*
 * Holds the requests and responses of the shop: store purchases, orders, spending on exp, lp, sp
 * or card space, and the history of what was bought and spent. A store purchase ends in a verify
 * request, whose response brings the bought goods in item_save_info. An order returns
 * out_trade_no, which the later request for the pay result takes, so the order comes first.
 * product_id is a string in the order request but an int in the store checks, so it has to be
 * converted between them.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Shop.Androidcheck.Request
{
    [Message] public partial class Main { public int product_id; }
}

namespace Comm.Core.Api.Shop.Androidcheck.Response
{
    [Message] public partial class Main { public string? token; }
}

namespace Comm.Core.Api.Shop.Androidverify.Request
{
    [Message] public partial class Main { public string? purchase_data, signature; }
}

namespace Comm.Core.Api.Shop.Androidverify.Response
{
    [Message] public partial class Main { public string? purchase_token; public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Shop.Cardmax.Request
{
    [Message] public partial class Main { public int open_card_max_count; }
}

namespace Comm.Core.Api.Shop.Cardmax.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Shop.CheckGameServerPayResule.Request
{
    [Message] public partial class Main { public string? wk_trade_no, out_trade_no; }
}

namespace Comm.Core.Api.Shop.CheckGameServerPayResule.Response
{
    [Message] public partial class Main { public int pay_result; public string? result_json; }
}

namespace Comm.Core.Api.Shop.Exp.Request
{
    [Message] public partial class Main { public int consume_type, id, count; }
}

namespace Comm.Core.Api.Shop.Exp.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        public int rank_up_flag;
        /// <summary>
        /// Can be null, so test it, and not only rank_up_flag, before reading what the new rank
        /// opened.
        /// </summary>
        public RankUpEventInfo.RankUpEventInfoObject? rank_up_event_info;
        public ItemEventInfoRootObject? rank_up; // the rewards of the new ranks
        /// <summary>
        /// Held apart from rank_up_flag and the flags in rank_up_event_info, so a reader has to
        /// look at these two as well.
        /// </summary>
        public int loop_rank_up_flag, rank_exp_story_open_flag;
        public ItemEventInfoRootObject? event_point_achievement; // the rewards for event points
    }
}

namespace Comm.Core.Api.Shop.Exp.Response.RankUpEventInfo
{
    [Message]
    public partial class RankUpEventInfoObject
    {
        /// <summary>
        /// Four independent flags, so one rise in rank can open several things at once and each has
        /// to be tested.
        /// </summary>
        public int story_open_flag, program_open_flag, spot_open_flag, friend_open_flag;
    }
}

namespace Comm.Core.Api.Shop.Ioscheck.Request
{
    [Message] public partial class Main { public int product_id; }
}

namespace Comm.Core.Api.Shop.Iosverify.Request
{
    [Message] public partial class Main { public string? receipt; }
}

namespace Comm.Core.Api.Shop.Iosverify.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Shop.Lp.Request
{
    [Message] public partial class Main { public int consume_type; public int? id; public int count; }
}

namespace Comm.Core.Api.Shop.Lp.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Shop.Nimbocreateorder.Request
{
    [Message] public partial class Main { public string? product_id; public int type; }
}

namespace Comm.Core.Api.Shop.Nimbocreateorder.Response
{
    [Message] public partial class Main { public string? out_trade_no, extension_info, notify_url, order_sign; }
}

namespace Comm.Core.Api.Shop.Sp.Request
{
    [Message] public partial class Main { public int consume_type; public int? id; public int count; }
}

namespace Comm.Core.Api.Shop.Sp.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Shop.Support.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// What was gained and what was spent come as two lists of different types. One history in
        /// order of time has to be merged from both by in_date.
        /// </summary>
        public GetList.GetListObject[]? get_list;
        public ConsumeList.ConsumeListObject[]? consume_list;
    }
}

namespace Comm.Core.Api.Shop.Support.Response.ConsumeList
{
    [Message]
    public partial class ConsumeListObject
    {
        public string? in_date;
        public int consume_message_id;
        /// <summary>
        /// Null leaves the message without an option name, so test it before a lookup.
        /// </summary>
        public int? option_name_id;
        /// <summary>
        /// Unsigned, so the list gives the direction: 50 here was spent, while 50 in get_list was
        /// gained.
        /// </summary>
        public uint num;
    }
}

namespace Comm.Core.Api.Shop.Support.Response.GetList
{
    [Message] public partial class GetListObject { public string? in_date; public uint price, num; }
}
