/*
 * Holds the requests and responses for moving a player to another device, by code or by a linked
 * account. Change returns a transfer_code, which Check and Register later take together with
 * public_id. Check and Register have the same members in separate types, so a change to the
 * transfer data has to be made in both. The UserObject records here are small ones of their own
 * namespaces and carry only the values that changed.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Transfer.Change.Request
{
    [Message] public partial class Main { public int task_rookie_flag; }
}

namespace Comm.Core.Api.Transfer.Change.Response
{
    [Message] public partial class Main { public User.UserObject? user; public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Transfer.Change.Response.User
{
    [Message] public partial class UserObject { public string? transfer_code; }
}

namespace Comm.Core.Api.Transfer.Check.Request
{
    [Message] public partial class Main { public uint public_id; public string? transfer_code; }
}

namespace Comm.Core.Api.Transfer.Check.Response
{
    [Message] public partial class Main { public TransferData.TransferDataObject? transfer_data; }
}

namespace Comm.Core.Api.Transfer.Check.Response.TransferData
{
    [Message] public partial class TransferDataObject { public string? player_name; public int player_rank, diamond; }
}

namespace Comm.Core.Api.Transfer.Register.Request
{
    [Message] public partial class Main { public uint public_id; public string? transfer_code; }
}

namespace Comm.Core.Api.Transfer.Register.Response
{
    [Message] public partial class Main { public TransferData.TransferDataObject? transfer_data; }
}

namespace Comm.Core.Api.Transfer.Register.Response.TransferData
{
    [Message] public partial class TransferDataObject { public string? player_name; public int player_rank, diamond; }
}

namespace Comm.Core.Api.Transfer.Snscancel.Response
{
    [Message] public partial class Main { public User.UserObject? user; }
}

namespace Comm.Core.Api.Transfer.Snscancel.Response.User
{
    [Message] public partial class UserObject { public int open_id_state; }
}

namespace Comm.Core.Api.Transfer.Snschange.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Carries open_id_state alone, which ItemSaveInfoObject has no member for, so both this
        /// and the bundle have to be applied.
        /// </summary>
        public User.UserObject? user;
        public ItemSaveInfoObject? item_save_info;
        /// <summary>
        /// Can be null, so test it before showing a reward for the first link.
        /// </summary>
        public ItemEventInfoRootObject? sns_transfer_first;
    }
}

namespace Comm.Core.Api.Transfer.Snschange.Response.User
{
    [Message] public partial class UserObject { public int open_id_state; }
}

namespace Comm.Core.Api.Transfer.Snsregister.Response
{
    [Message] public partial class Main { public int transfer_flag; }
}
