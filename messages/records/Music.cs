using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Music.Get.Response
{
    [Message] public partial class Main { public UMusicObject[]? u_music; }
}

namespace Comm.Core.Api.Music.Read.Request
{
    [Message] public partial class Main { public int[]? music_id_list; }
}

namespace Comm.Core.Api.Music.Read.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}
