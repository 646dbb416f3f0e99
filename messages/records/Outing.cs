/*
 * Holds the requests and responses for opening an outing spot, starting an outing and giving one
 * up. Opening names an event and a spot, while start and retire name a program, an outing and a
 * spot. Each response returns the player's records in item_save_info, and the start response adds
 * the rewards and the cast.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Outing.Open.Request
{
    [Message] public partial class Main { public int event_id, spot_id; }
}

namespace Comm.Core.Api.Outing.Open.Response
{
    [Message]
    public partial class Main
    {
        public ItemEventInfoRootObject? outing_spot_open;
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Outing.Retire.Request
{
    [Message] public partial class Main { public int program_id, outing_id, spot_id; }
}

namespace Comm.Core.Api.Outing.Retire.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Outing.Start.Request
{
    [Message]
    public partial class Main
    {
        public int program_id, outing_id, spot_id, use_sp;
        public long satisfy_point; // the points that the cast has reached
        public int used_deck_no;
        /// <summary>
        /// Outings reuse the deck record of shows, so a change to UDeckPerformanceObject reaches
        /// both start requests.
        /// </summary>
        public UDeckPerformanceObject[]? u_deck_performance;
        /// <summary>
        /// Not nullable here, unlike in the request for a show, so a value that was not set goes
        /// out as 0.
        /// </summary>
        public uint support_friend_id;
        public int card_id;
    }
}

namespace Comm.Core.Api.Outing.Start.Response
{
    [Message]
    public partial class Main
    {
        public int injustice_flag; // whether the points of the request were wrong
        public ItemEventInfoRootObject? outing_first_clear, outing_clear;
        public ItemSaveInfoObject? item_save_info;
        public UDeckPerformanceObject[]? u_deck_performance;
        public ItemEventInfoRootObject? event_point_achievement; // the rewards for event points
        public int? boost_event_point, boost_set_event_point, link_special_event_point; // by cards, sets, link skills
        public int outing_flag; // whether another outing has opened
        /// <summary>
        /// Names an outing by the same three ids that the start request takes. It can be null, so
        /// test it before reading them.
        /// </summary>
        public OutingEventInfo.OutingEventInfoObject? outing_event_info;
    }
}

namespace Comm.Core.Api.Outing.Start.Response.OutingEventInfo
{
    [Message] public partial class OutingEventInfoObject { public int program_id, outing_id, spot_id; }
}
