using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Illustalbum.Get.Response
{
    [Message] public partial class Main { public UIllustAlbumObject[]? u_illust_album; }
}

namespace Comm.Core.Api.Illustalbum.Read.Request
{
    [Message] public partial class Main { public int[]? illust_album_id_list; }
}

namespace Comm.Core.Api.Illustalbum.Read.Response
{
    [Message] public partial class Main { public UIllustAlbumObject[]? u_illust_album; }
}
