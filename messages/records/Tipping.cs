/*
 * Trades cards in an event: change_card_bit packs the choice into one int, which has room for 32
 * bits.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Tipping.Change.Request
{
    [Message] public partial class Main { public int event_id, change_card_bit; }
}

namespace Comm.Core.Api.Tipping.Change.Response
{
    [Message]
    public partial class Main
    {
        public int[]? tipping_chara_icon_list;
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? tipping_list, event_point_achievement;
    }
}
