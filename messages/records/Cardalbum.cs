using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Cardalbum.Read.Request
{
    [Message] public partial class Main { public int[]? card_album_id_list; }
}

namespace Comm.Core.Api.Cardalbum.Read.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}
