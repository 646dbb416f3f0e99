/*
 * Holds the requests and responses for starting a show and giving one up, and the response that
 * lists friends and guests as support. A start sends the cast with its points and gets back
 * rewards, the player's records and the cast. The start records closely follow those of outings,
 * so a change to the common members usually concerns both.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Performance.Retire.Request
{
    [Message] public partial class Main { public int program_id, performance_id; }
}

namespace Comm.Core.Api.Performance.Retire.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Performance.Start.Request
{
    [Message]
    public partial class Main
    {
        public int program_id, performance_id, use_sp;
        public long satisfy_point; // the points that the cast has reached
        public int used_deck_no;
        public UDeckPerformanceObject[]? u_deck_performance;
        /// <summary>
        /// Null stands for a show without a friend's support.
        /// </summary>
        public uint? support_friend_id;
        public int card_id;
        /// <summary>
        /// Both the list and each entry can be null, so test twice: a list of three may hold a
        /// value, a null and a value.
        /// </summary>
        public long?[]? link_special_list;
    }
}

namespace Comm.Core.Api.Performance.Start.Response
{
    [Message]
    public partial class Main
    {
        public int injustice_flag; // whether the points of the request were wrong
        public ItemEventInfoRootObject? performance_first_clear, performance_clear;
        public ItemSaveInfoObject? item_save_info;
        public UDeckPerformanceObject[]? u_deck_performance;
        public ItemEventInfoRootObject? event_point_achievement; // the rewards for event points
        public int? boost_event_point, boost_set_event_point, link_special_event_point; // by cards, sets, link skills
        public int performance_flag; // whether an extra show has opened
        /// <summary>
        /// Can be null, so test it before reading the ids of the extra show.
        /// </summary>
        public PerformanceEventInfo.PerformanceEventInfoObject? performance_event_info;
    }
}

namespace Comm.Core.Api.Performance.Start.Response.PerformanceEventInfo
{
    [Message] public partial class PerformanceEventInfoObject { public int program_id, performance_id; }
}

namespace Comm.Core.Api.Performance.Support.Response
{
    [Message] public partial class Main { public FriendListObject[]? friend_list, guest_list; }
}
