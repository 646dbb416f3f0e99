namespace Comm.Core.Api.Report.Crashreport.Request
{
    [Message] public partial class Main { public string? report; }
}
