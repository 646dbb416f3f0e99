namespace Quorel.Net.Requests;

public static class SysRequestReport
{
    /// <summary>Sends the report of a crash. The player sees nothing of it, and the callback gets any status.</summary>
    public static void Crashreport(Action<enStatusCode> callback, string text) =>
        SysRequest.RequestNoErrorSupport(enApiType.ReportCrashreport, callback,
            new Api.Report.Crashreport.Request.Main { report = text });
}
