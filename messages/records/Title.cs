/*
 * Holds the requests and responses for wearing titles, listing them and collecting their rewards.
 * The response to wearing uses a small UserObject of its own namespace with the two title ids, so
 * only these are copied to the player. A null title_id2 stands for no second title.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Title.Equipment.Request
{
    [Message] public partial class Main { public int title_id; public int? title_id2; }
}

namespace Comm.Core.Api.Title.Equipment.Response
{
    [Message] public partial class Main { public User.UserObject? user; }
}

namespace Comm.Core.Api.Title.Equipment.Response.User
{
    [Message] public partial class UserObject { public int title_id; public int? title_id2; }
}

namespace Comm.Core.Api.Title.Get.Response
{
    [Message] public partial class Main { public UTitleObject[]? u_title; }
}

namespace Comm.Core.Api.Title.Reward.Request
{
    [Message] public partial class Main { public int title_id; }
}

namespace Comm.Core.Api.Title.Reward.Response
{
    [Message]
    public partial class Main
    {
        public ItemEventInfoRootObject? title_achievement;
        public ItemSaveInfoObject? item_save_info;
    }
}
