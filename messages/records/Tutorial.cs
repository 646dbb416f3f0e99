namespace Comm.Core.Api.Tutorial.Progress.Request
{
    [Message] public partial class Main { public int? main_tutorial_id; public long? scene_tutorial_id; }
}

namespace Comm.Core.Api.Tutorial.Progress.Response
{
    [Message] public partial class Main { public User.UserObject? user; }
}

namespace Comm.Core.Api.Tutorial.Progress.Response.User
{
    [Message] public partial class UserObject { public int main_tutorial_id; public long scene_tutorial_id; }
}
