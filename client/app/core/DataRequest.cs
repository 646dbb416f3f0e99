using Quorel.Net;

namespace Quorel.Core;

/// <summary>Sends several calls one after another and stops at the first that fails.</summary>
public sealed class DataRequest(IEnumerable<DataRequest.Request> tasks)
{
    public readonly record struct Request(bool needRequest, enApiType api);

    readonly Queue<enApiType> m_tasks = new(tasks.Where(task => task.needRequest).Select(task => task.api));

    /// <param name="okDel">Hears of the last answer; at once when nothing needs to be sent.</param>
    /// <param name="errorDel">Hears of the failure in place of the dialog that leads back to the start.</param>
    public void Do(Action<enStatusCode> okDel, Action<enStatusCode>? errorDel = null)
    {
        if (!m_tasks.TryDequeue(out var api))
        {
            okDel(enStatusCode.OK);
            return;
        }
        SysRequest.Request(api, status =>
        {
            if (status == enStatusCode.OK) Do(okDel, errorDel);
            else if (errorDel != null) errorDel(status);
            else ApiCommManager.Instance?.Screens?.OpenTop(status);
        });
    }
}
