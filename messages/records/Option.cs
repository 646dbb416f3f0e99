using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Option.Update.Request
{
    [Message] public partial class Main { public int auto_card_lock_bit; }
}

namespace Comm.Core.Api.Option.Update.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}
