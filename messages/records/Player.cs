namespace Comm.Core.Api.Player.Register.Request
{
    [Message] public partial class Main { public string? player_name, heroine_name, channel_uname; }
}

namespace Comm.Core.Api.Player.Update.Request
{
    [Message] public partial class Main { public string? player_name, heroine_name, self_introduction, birthday; }
}

namespace Comm.Core.Api.Player.Update.Response
{
    [Message] public partial class Main { public User.UserObject? user; }
}

namespace Comm.Core.Api.Player.Update.Response.User
{
    [Message] public partial class UserObject { public string? player_name, heroine_name, birthday, self_introduction; }
}
