namespace Comm.Core.Api.Version.Resource.Request
{
    [Message] public partial class Main { public string? type; }
}

namespace Comm.Core.Api.Version.Resource.Response
{
    [Message] public partial class Main { public string? version; public int? master; }
}
