using System.Collections;
using Comm.Core.Api;
using Quorel.Engine.Net;

namespace Quorel.Net;

/// <summary>
/// The one channel to the game server. Calls wait in a queue and run one at a time: each is sent, watched, sent again
/// over the server's other lines when the network fails, and its answer merged into the data store.
/// </summary>
public sealed partial class ApiCommManager : SingletonComponent<ApiCommManager>
{
    sealed record ApiTask(Call Call, IMessage? Message, byte[] Body, Action<enStatusCode> Finished, enStatusCode[] Expected);

    /// <summary>Failures of the network, after which the same call may be sent again.</summary>
    static readonly HashSet<enStatusCode> s_networkFailures =
    [
        enStatusCode.PhysicalError, enStatusCode.PhysicalError_UnexpectedError, enStatusCode.PhysicalError_RequestAborted,
        enStatusCode.PhysicalError_ConnectionTimedOut, enStatusCode.PhysicalError_RequestProcessingTimedOut,
        enStatusCode.PhysicalError_RequestAbortedForced, enStatusCode.CanNotConnectNetwork,
    ];

    /// <summary>What costs or creates something is sent again only when the player says so.</summary>
    static readonly HashSet<enApiType> s_retriedByPlayer =
    [
        enApiType.ScoutChange, enApiType.ScoutChangelist, enApiType.ScoutHistory, enApiType.ScoutPlay, enApiType.ScoutPebbpon,
        enApiType.PlayerRegister,
    ];

    readonly Queue<ApiTask> m_taskQueue = new();
    IEnumerator? m_work;
    HttpTransfer? m_httpReq;

    /// <summary>The line in use was tried again and has not answered since.</summary>
    bool m_lineRetried;

    public DataStore DataStoreReader { get; } = new();

    /// <summary>The line in use, with a "/" at its end. It stays where the last retry left it.</summary>
    public string ServerUrl { get; set; } = "";

    public INetworkScreens? Screens { get; set; }
    public SortedList<RequestHook, IRequestHook> Hooks { get; } = [];

    HttpConnections Connections => Scene.Current.Service<HttpConnections>();

    /// <summary>Queues a call and returns at once.</summary>
    /// <param name="finished">Hears the outcome, unless an earlier call in the queue fails with a status that it did not expect.</param>
    /// <param name="expectedErrorCodes">Statuses after which the calls behind this one still go out.</param>
    public void Request(enApiType apiType, Action<enStatusCode> finished, IMessage? reqBody, params enStatusCode[] expectedErrorCodes)
    {
        var call = Calls.All[(int)apiType];
        if (reqBody != null && reqBody.GetType() != call.Request)
            throw new ArgumentException($"{apiType} sends {call.Request?.FullName ?? "no record"}, not {reqBody.GetType().FullName}");
        byte[] body = call.Request == null ? [] : Wire.Pack(reqBody);
        m_taskQueue.Enqueue(new(call, reqBody, body, finished, expectedErrorCodes));
    }

    /// <summary>Opens the page where the newest version of the application is found.</summary>
    public void Go2Store()
    {
        if (DataStoreReader.configData?.url_store is { Length: > 0 } page) Scene.Current.Device.Open(page);
    }

    protected override void Tick(float step)
    {
        if (m_work == null && m_taskQueue.TryDequeue(out var task)) m_work = Work(task);
        if (m_work == null) return;
        bool goesOn = false;
        // A callback that throws must not hold up the queue.
        try { goesOn = m_work.MoveNext(); }
        finally { if (!goesOn) m_work = null; }
    }

    protected override void onDestroy() => m_httpReq?.Abort();

    IEnumerator Work(ApiTask task)
    {
        DataStoreReader.Purge(task.Call.Type);
        if (ReadCache(task.Call.Type) is { } kept)
        {
            while (!kept.IsDone) yield return null;
            if (kept.Answer != null)
            {
                task.Finished(Take(task, kept.Answer));
                yield break;
            }
        }

        var headers = CreateReqHeader(task.Call, task.Body.Length);
        enStatusCode status;
        for (int retries = 0; ; retries++)
        {
            m_httpReq = Send(task, headers);
            double sent = Time.Real;
            // Without a network the first attempt fails at once; later ones give it time to come back.
            while (m_httpReq is { State: TransferState.Running } || m_httpReq == null && retries > 0)
            {
                yield return null;
                if (Time.Real - sent <= (retries < 3 ? 10 : 20)) continue;
                m_httpReq?.Abort();
                m_httpReq = null;
                break;
            }
            status = Outcome(m_httpReq);
            if (status == enStatusCode.OK) break;

            ApiType.ServerProduct.CurrentLineErrNo = (int)status;
            Connections.CloseIdle();
            if (!s_networkFailures.Contains(status) || retries >= ApiType.ServerProduct.MaxTotalRetry) break;
            if (s_retriedByPlayer.Contains(task.Call.Type) && Screens is { } screens)
            {
                bool again = false;
                screens.OpenRetry(status, () => again = true);
                while (!again) yield return null;
            }
            // The first retry stays on the line; after it every retry takes the next one.
            if (m_lineRetried) ServerUrl = ApiType.ServerProduct.Next();
            m_lineRetried = true;
        }

        if (status == enStatusCode.OK)
        {
            m_lineRetried = false;
            var reading = ReadAnswer(task.Call, m_httpReq!.Body);
            while (!reading.IsDone) yield return null;
            status = Take(task, reading.Answer);
            if (status != enStatusCode.OK)
            {
                ApiType.ServerProduct.CurrentLineErrNo = (int)status;
                if (!task.Expected.Contains(status)) m_taskQueue.Clear();
            }
        }
        m_httpReq = null;
        task.Finished(status);
    }

    /// <summary>Null when no network can be reached.</summary>
    HttpTransfer? Send(ApiTask task, List<(string Name, string Value)> headers)
    {
        if (!Scene.Current.Device.HasNetwork) return null;
        var transfer = new HttpTransfer(Connections, HttpMethod.Post, GetApiUri(task.Call.Type))
        {
            Content = task.Body,
            Timeout = TimeSpan.FromSeconds(25),
        };
        foreach (var (name, value) in headers) transfer.Add(name, value);
        return transfer.Send();
    }

    enStatusCode Outcome(HttpTransfer? transfer)
    {
        if (transfer is not { State: TransferState.Finished })
        {
            return transfer?.State switch
            {
                TransferState.Failed => enStatusCode.PhysicalError_UnexpectedError,
                TransferState.Aborted => enStatusCode.PhysicalError_RequestAbortedForced,
                TransferState.ConnectionTimedOut => enStatusCode.PhysicalError_ConnectionTimedOut,
                _ => enStatusCode.PhysicalError_RequestProcessingTimedOut,
            };
        }
        if (transfer.IsSuccess && transfer.Header("x-request-id2") is { } id) RequestId2 = id;
        return (enStatusCode)transfer.Status;
    }
}
