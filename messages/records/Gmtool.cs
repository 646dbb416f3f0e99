namespace Comm.Core.Api.Gmtool.Makemaster.Request
{
    [Message] public partial class Main { public string? make_master_time; }
}
