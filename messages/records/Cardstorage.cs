/*
 * Covers reading the card storage and moving cards in or out of it. List sends a hash and gets one
 * back beside full card records, while Move returns card numbers.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Cardstorage.List.Request
{
    [Message] public partial class Main { public string? hash; }
}

namespace Comm.Core.Api.Cardstorage.List.Response
{
    [Message] public partial class Main { public string? hash; public UCardObject[]? u_card_storage; }
}

namespace Comm.Core.Api.Cardstorage.Move.Request
{
    [Message] public partial class Main { public int move_type; public long[]? move_card_list; }
}

namespace Comm.Core.Api.Cardstorage.Move.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// This is the UserObject below Move's own Response; its count is a plain int, so a count
        /// left unset reads as 0.
        /// </summary>
        public User.UserObject? user;
        public string? hash; // of all cards in the waiting room
        public long[]? in_card_list, out_card_list; // cards put into the waiting room, and taken out
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Cardstorage.Move.Response.User
{
    [Message] public partial class UserObject { public int card_storage_count; }
}
