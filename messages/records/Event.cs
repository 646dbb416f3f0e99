/*
 * Returns the player's event and pebbpon records as three arrays, each of which may be null.
 */
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Event.Get.Response
{
    [Message]
    public partial class Main
    {
        public UEventPebbponSheetObject[]? u_event_pebbpon_sheet;
        public UEventObject[]? u_event;
        public UEventPebbponObject[]? u_event_pebbpon;
    }
}
