/*
 * Holds the request and response for starting a theater: the casts go out, and the rewards, casts
 * and player's records come back.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Theater.Start.Request
{
    [Message]
    public partial class Main
    {
        public int program_id, theater_id;
        public UDeckTheaterObject[]? u_deck_theater;
    }
}

namespace Comm.Core.Api.Theater.Start.Response
{
    [Message]
    public partial class Main
    {
        public ItemEventInfoRootObject? theater_first_clear;
        /// <summary>
        /// Not part of ItemSaveInfoObject, so it has to be applied beside the bundle.
        /// </summary>
        public UDeckTheaterObject[]? u_deck_theater;
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? event_point_achievement; // the rewards for event points
        public int? boost_event_point; // the event points for favoured cards
    }
}
