namespace Comm.Core.Api.Network.Config.Response
{
    [Message] public partial class Main { public string[]? resource, server; public string? ip; }
}
