/*
 * Shapes the calls that take entries out of the box by number, list them and read their history.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Box.Get.Request
{
    [Message] public partial class Main { public long[]? box_no_list; }
}

namespace Comm.Core.Api.Box.Get.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// The three arrays share one element type, so the member in which an entry stands is what
        /// tells its outcome.
        /// </summary>
        public BoxItemListObject[]? get_list, failure_list, expired_list;
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Box.History.Response
{
    [Message] public partial class Main { public UBoxHistoryObject[]? u_box_history; }
}

namespace Comm.Core.Api.Box.List.Response
{
    [Message]
    public partial class Main
    {
        public UBoxObject[]? u_box;
        /// <summary>
        /// These entries have another type than those of u_box, so the two arrays cannot simply be
        /// joined.
        /// </summary>
        public BoxItemListObject[]? expired_list;
        public ItemSaveInfoObject? item_save_info;
    }
}
