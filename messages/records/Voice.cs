using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Voice.Read.Request
{
    [Message] public partial class Main { public int[]? voice_id_list; }
}

namespace Comm.Core.Api.Voice.Read.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}
