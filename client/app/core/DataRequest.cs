namespace Quorel.Core;

/// <summary>Sends several calls one after another and stops at the first that fails.</summary>
/// <param name="okDel">Called after the last answer, or at once when nothing needs to be sent.</param>
/// <param name="errorDel">Called when a call has failed. When null, a dialog leads the player to the start.</param>
public sealed class DataRequest(IEnumerable<DataRequest.Request> tasks,
    Action<enStatusCode> okDel, Action<enStatusCode>? errorDel = null)
{
    public readonly record struct Request(bool needRequest, enApiType api);

    readonly Queue<enApiType> m_tasks = new(tasks.Where(task => task.needRequest).Select(task => task.api));

    /// <summary>The number of calls whose answers haven't come.</summary>
    public int taskCount => m_tasks.Count;

    public bool error { get; private set; }

    public void Do()
    {
        if (m_tasks.TryPeek(out var api)) SysRequest.Request(api, Answered);
        else okDel(enStatusCode.OK);
    }

    void Answered(enStatusCode status)
    {
        m_tasks.Dequeue();
        error = status != enStatusCode.OK;
        if (!error) Do(); // sends the next call
        else if (errorDel != null) errorDel(status);
        else ApiCommManager.Instance?.Screens?.OpenTop(status);
    }
}
