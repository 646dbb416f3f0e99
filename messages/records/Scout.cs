/*
 * Holds the requests and responses for drawing cards, exchanging for a chosen card, listing the
 * cards on offer, the draw history and the capsules of an event. The responses that give something
 * pair item_save_info with lists of what was gained.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Scout.Change.Request
{
    [Message] public partial class Main { public int scout_id, card_id, item_id; }
}

namespace Comm.Core.Api.Scout.Change.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? scout; // the new cards
        /// <summary>
        /// Stands beside item_save_info because ItemSaveInfoObject has no member for this kind.
        /// Code that applies only the bundle would miss the used-up draws.
        /// </summary>
        public UScoutLimitedObject[]? u_scout_limited;
    }
}

namespace Comm.Core.Api.Scout.Changelist.Request
{
    [Message] public partial class Main { public int scout_id; }
}

namespace Comm.Core.Api.Scout.Changelist.Response
{
    [Message] public partial class Main { public int[]? scout_card_id_list; }
}

namespace Comm.Core.Api.Scout.History.Response
{
    [Message] public partial class Main { public UScoutHistoryObject[]? u_scout_history; }
}

namespace Comm.Core.Api.Scout.Pebbpon.Request
{
    [Message] public partial class Main { public int event_id, pebbpon_type, consume_type; }
}

namespace Comm.Core.Api.Scout.Pebbpon.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? pebbpon;
        public int complete_flag; // whether the slot is empty
    }
}

namespace Comm.Core.Api.Scout.Play.Request
{
    [Message] public partial class Main { public int scout_id, consume_type; }
}

namespace Comm.Core.Api.Scout.Play.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        /// <summary>
        /// Three separate lists, each of which can be null, so that the cards can be shown apart
        /// from the tickets and the bonus.
        /// </summary>
        public ItemEventInfoRootObject? scout, ticket, bonus;
        public UScoutLimitedObject[]? u_scout_limited;
    }
}
