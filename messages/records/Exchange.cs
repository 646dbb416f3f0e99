/*
 * Trades a count of one exchange and reads the player's exchange records.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Exchange.Change.Request
{
    [Message] public partial class Main { public int exchange_id, count; }
}

namespace Comm.Core.Api.Exchange.Change.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        /// <summary>
        /// The reward has another type than item_save_info, and either may be null, so test them
        /// separately.
        /// </summary>
        public ItemEventInfoRootObject? exchange_reward;
    }
}

namespace Comm.Core.Api.Exchange.Get.Response
{
    [Message] public partial class Main { public UExchangeObject[]? u_exchange; }
}
