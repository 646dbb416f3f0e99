/*
 * Covers friendships from the search for a player through requests, agreement and denial to
 * deletion. Request and Delete name one player, while Agree, Cancel, Deny and Good take an array.
 * The answers bring lists of one shared type, so the member's name is what tells friends, requests
 * and guests apart. A friend list or accept list comes with a date string, and Listread and
 * Acceptlistread send such a string to the server. The doubled name Friend.Request.Request is the
 * request record of the call FriendRequest.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Friend.Request.Request
{
    [Message] public partial class Main { public uint target_player_id; }
}

namespace Comm.Core.Api.Friend.Request.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// This date goes with friend_list; friend_request_list has no date of its own.
        /// </summary>
        public string? friend_list_date;
        public FriendListObject[]? friend_list, friend_request_list;
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Friend.Acceptlistread.Request
{
    [Message] public partial class Main { public string? friend_accept_list_date; }
}

namespace Comm.Core.Api.Friend.Agree.Request
{
    [Message] public partial class Main { public uint[]? target_player_id_list; }
}

namespace Comm.Core.Api.Friend.Agree.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Agreeing touches both the friends and the open requests, so both lists come back, each
        /// with its own date.
        /// </summary>
        public string? friend_list_date;
        public FriendListObject[]? friend_list;
        public string? friend_accept_list_date;
        public FriendListObject[]? friend_accept_list;
        /// <summary>
        /// The request takes several players, so the call can succeed for just some of them; read
        /// these flags even when the status is OK.
        /// </summary>
        public int partial_failure_flag, partial_full_flag;
    }
}

namespace Comm.Core.Api.Friend.Cancel.Request
{
    [Message] public partial class Main { public uint[]? target_player_id_list; }
}

namespace Comm.Core.Api.Friend.Cancel.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Declared ahead of the date, so in the array form the requests come first here, whereas
        /// the answer of Friend.Request starts with the date.
        /// </summary>
        public FriendListObject[]? friend_request_list;
        public string? friend_list_date;
        public FriendListObject[]? friend_list;
        public int partial_failure_flag; // whether some requests had gone
    }
}

namespace Comm.Core.Api.Friend.Delete.Request
{
    [Message] public partial class Main { public uint target_player_id; }
}

namespace Comm.Core.Api.Friend.Delete.Response
{
    [Message] public partial class Main { public string? friend_list_date; public FriendListObject[]? friend_list; }
}

namespace Comm.Core.Api.Friend.Deny.Request
{
    [Message] public partial class Main { public uint[]? target_player_id_list; }
}

namespace Comm.Core.Api.Friend.Deny.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Denying makes no new friend, so the answer has the accept list and its date but no
        /// friend_list.
        /// </summary>
        public string? friend_accept_list_date;
        public FriendListObject[]? friend_accept_list;
    }
}

namespace Comm.Core.Api.Friend.Good.Request
{
    [Message] public partial class Main { public uint[]? target_player_id_list; }
}

namespace Comm.Core.Api.Friend.Good.Response
{
    [Message]
    public partial class Main
    {
        public ItemEventInfoRootObject? friend_flower;
        public ItemSaveInfoObject? item_save_info;
        public string? friend_list_date;
        public FriendListObject[]? friend_list;
        public int remove_flag; // whether somebody on the list is a friend no more
    }
}

namespace Comm.Core.Api.Friend.Listread.Request
{
    [Message] public partial class Main { public string? friend_list_date; }
}

namespace Comm.Core.Api.Friend.Search.Request
{
    [Message] public partial class Main { public uint public_id; }
}

namespace Comm.Core.Api.Friend.Search.Response
{
    [Message] public partial class Main { public FriendListObject[]? guest_list; }
}
