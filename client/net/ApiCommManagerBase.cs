using Comm.Core.Api;
using Quorel.Engine.Net;

namespace Quorel.Net;

/// <summary>
/// The one channel to the game server. Calls wait in a queue and run one at a time: each is sent, watched, and sent
/// again to the server's other addresses when the network fails. Who calls, and what becomes of the answers, is for
/// <see cref="ApiCommManager"/>.
/// </summary>
public abstract class ApiCommManagerBase : SingletonComponent<ApiCommManager>
{
    /// <summary>The form of records on their way. The game speaks MsgPack; Json is for looking at calls.</summary>
    public enum enSerializeType { MsgPack, Json }

    /// <param name="Message">The record that was packed into <paramref name="Body"/>.</param>
    protected sealed record Task(Call Call, IMessage? Message, byte[] Body, enSerializeType SerializeTypeReq,
        enSerializeType SerializeTypeResp, Action<enStatusCode>? Finished, enStatusCode[] Expected);

    /// <summary>
    /// An answer that a worker unpacks. The main thread takes it over between two frames, so that no screen sees half
    /// of it.
    /// </summary>
    protected sealed class Parsing
    {
        public bool IsDone { get; private set; }

        /// <summary>Merges the answer and returns its status. Null if there was nothing to read.</summary>
        public Func<enStatusCode>? MergeAnswer { get; private set; }

        /// <param name="unpackAnswer">Returns what will merge the answer on the main thread.</param>
        public Parsing(Func<Func<enStatusCode>?> unpackAnswer)
        {
            var scene = Scene.Current;
            Connections.RunInBackground(() =>
            {
                Func<enStatusCode>? mergeAnswer = null;
                try { mergeAnswer = unpackAnswer(); }
                catch (Exception e)
                {
                    // The game may have been closed while the worker read the answer.
                    if (Scene.IsRunning && Scene.Current == scene)
                        App.LogWarning($"An answer can't be read: {e.Message}");
                }
                scene.RunNextFrame(() => (MergeAnswer, IsDone) = (mergeAnswer, true));
            });
        }
    }

    /// <summary>Failures of the network, after which the same call may be sent again.</summary>
    static readonly HashSet<enStatusCode> s_retriedStatuses =
    [
        enStatusCode.PhysicalError, enStatusCode.PhysicalError_UnexpectedError,
        enStatusCode.PhysicalError_RequestAborted, enStatusCode.PhysicalError_ConnectionTimedOut,
        enStatusCode.PhysicalError_RequestProcessingTimedOut, enStatusCode.PhysicalError_RequestAbortedForced,
        enStatusCode.CanNotConnectNetwork,
    ];

    /// <summary>Calls that cost or create something. They are sent again only when the player says so.</summary>
    static readonly HashSet<enApiType> s_callsRetriedByPlayer =
    [
        enApiType.ScoutChange, enApiType.ScoutChangelist, enApiType.ScoutHistory, enApiType.ScoutPlay,
        enApiType.ScoutPebbpon, enApiType.PlayerRegister,
    ];

    /// <summary>
    /// Calls without which the player would lose a whole cast, typed text, half a minute's work or a story's last page.
    /// They are sent again like others, then whenever the player says so, and when he comes back, even after the game
    /// was closed.
    /// </summary>
    static readonly HashSet<enApiType> s_persistentCalls =
    [
        enApiType.DeckLesson, enApiType.DeckPerformance, enApiType.DeckFavorite, enApiType.DeckNamechange,
        enApiType.PlayerUpdate, enApiType.WorkEnd, enApiType.StoryMain, enApiType.StoryEvent, enApiType.StoryBackstage,
        enApiType.StoryCrossbackstage, enApiType.StoryCampbackstage, enApiType.LessonAdvend,
    ];

    /// <summary>
    /// Answers after which the server hasn't recorded a call, but will when the player comes back: another device has
    /// taken over, the disk is full, or something broke.
    /// </summary>
    static readonly HashSet<enStatusCode> s_temporaryFailures =
    [
        enStatusCode.InvalidSignature, enStatusCode.InternalServerError, enStatusCode.GatewayTimeout,
        enStatusCode.ServiceUnavailable,
    ];

    /// <summary>
    /// The callback of calls whose screen is long gone. It does nothing, but calls without any callback wouldn't be
    /// sent again.
    /// </summary>
    static readonly Action<enStatusCode> s_noCallback = static _ => { };

    /// <summary>Seconds after which an attempt is given up: one of the first, and one of the later ones.</summary>
    const double AttemptTimeout = 10, LateAttemptTimeout = 20;

    /// <summary>
    /// The number of attempts that get <see cref="AttemptTimeout"/>; later ones get <see cref="LateAttemptTimeout"/>.
    /// </summary>
    const int QuickAttempts = 3;
    readonly Queue<Task> m_taskQueue = new();
    Task? m_task;
    IEnumerator? m_taskRoutine;
    HttpTransfer? m_httpReq;

    /// <summary>
    /// Whether a call was sent to the present server address a second time, and no answer has come from there since.
    /// </summary>
    bool m_wasAddressRetried;

    /// <summary>
    /// The present address of the game server, with a "/" at its end. A retry may change it, and later calls keep the
    /// new one.
    /// </summary>
    public string ServerUrl { get; set; } = "";

    /// <summary>The host in the present server address; null while there is no address.</summary>
    public string? HostName => Uri.TryCreate(ServerUrl, UriKind.Absolute, out var address) ? address.Host : null;

    /// <summary>The players' server, or a test server, which is known by a part of its host's name.</summary>
    public enEnv Environment => HostName switch
    {
        null or "" => enEnv.None,
        var host when host.Contains("dev") => enEnv.Dev,
        var host when host.Contains("dbg") => enEnv.Dbg,
        var host when host.Contains("tst") => enEnv.Tst,
        var host when host.Contains("stg") => enEnv.Stg,
        var host when host.Contains("jdg") => enEnv.Jdg, // on which stores judge the game
        var host when host.Contains("fix") => enEnv.Fix,
        _ => enEnv.Pro,
    };

    /// <summary>The id of the server's last answer. The next call sends it back.</summary>
    public string RequestId2 { get; set; } = "0";

    /// <summary>The publisher's id of the player; empty while nobody is logged in.</summary>
    public abstract string Uuid { get; set; }

    public INetworkScreens? Screens { get; set; }

    static HttpConnections Connections => Scene.Current.GetService<HttpConnections>();

    /// <summary>Queues a call and returns at once.</summary>
    /// <param name="finished">Called with the outcome, unless an earlier call in the queue fails with a status that it
    /// did not expect. Without this callback the call is sent only once.</param>
    /// <param name="expectedErrorCodes">Statuses after which the calls behind this one still go out.</param>
    public void Request(enApiType apiType, Action<enStatusCode>? finished, IMessage? reqBody,
        params enStatusCode[] expectedErrorCodes) =>
            Request(apiType, finished, reqBody, enSerializeType.MsgPack, enSerializeType.MsgPack, expectedErrorCodes);

    public void Request(enApiType apiType, Action<enStatusCode>? finished, IMessage? reqBody,
        enSerializeType serializeTypeReq, enSerializeType serializeTypeResp, params enStatusCode[] expectedErrorCodes)
    {
        var call = Calls.All[(int)apiType];
        byte[] body = [];
        if (call.Request is { } record)
        {
            if (reqBody != null && reqBody.GetType() != record)
                throw new ArgumentException($"{apiType} sends {record.FullName}, not {reqBody.GetType().FullName}");
            body = Wire.Pack(reqBody);
            if (serializeTypeReq == enSerializeType.Json) body = Wire.ToJson(body);
        }
        bool mustArrive = s_persistentCalls.Contains(apiType);
        if (mustArrive) UndeliveredCalls.Add(Uuid, apiType, body);
        if (mustArrive || apiType == enApiType.InfoBasic) QueueUndeliveredCalls(apiType, body);
        m_taskQueue.Enqueue(new(call, reqBody, body, serializeTypeReq,
            serializeTypeResp, finished, expectedErrorCodes));
    }

    /// <summary>Notes a call that is made a little later, or when the player comes back.</summary>
    public void AddUndeliveredCall(enApiType apiType, IMessage? reqBody) =>
        UndeliveredCalls.Add(Uuid, apiType, Wire.Pack(reqBody));

    /// <summary>Forgets the noted calls, as another player has this account from now on.</summary>
    public void ForgetUndeliveredCalls() => UndeliveredCalls.Forget(Uuid);

    /// <summary>
    /// Queues the noted calls. They go before the call for the player's data, which then includes them, and before the
    /// player's next change, which they would otherwise undo.
    /// </summary>
    void QueueUndeliveredCalls(enApiType nextType, byte[] nextBody)
    {
        foreach (var (callType, body) in UndeliveredCalls.GetCalls(Uuid))
        {
            if (!s_persistentCalls.Contains(callType) || IsSameCall(nextType, nextBody)
                || m_taskQueue.Append(m_task).Any(task => task != null && IsSameCall(task.Call.Type, task.Body)))
                continue;
            // The server may have had this call already and refuse it, so every status is expected.
            m_taskQueue.Enqueue(new(Calls.All[(int)callType], Message: null, body, enSerializeType.MsgPack,
                enSerializeType.MsgPack, s_noCallback, Enum.GetValues<enStatusCode>()));

            bool IsSameCall(enApiType otherType, byte[] otherBody) =>
                callType == otherType && body.AsSpan().SequenceEqual(otherBody);
        }
    }

    /// <summary>Tries to answer a call without the server. Null if the call has no cache.</summary>
    protected abstract Parsing? startTask(Task task);
    protected abstract List<(string Name, string Value)> createReqHeader(Task task);

    /// <param name="body">An answer as it stands on the wire, in MsgPack.</param>
    protected abstract Func<enStatusCode> ParseRespBodyAsMsgPack(Task task, byte[] body);

    /// <summary>The full address of a call, at the server's present address or at the next one.</summary>
    protected string GetApiUri(Task task, bool usesNextAddress)
    {
        if (usesNextAddress) ServerUrl = ApiType.ServerAddresses.Next();
        return ServerUrl + task.Call.Path + (task.SerializeTypeResp == enSerializeType.MsgPack ? ".msgpack" : ".json");
    }

    protected override void Tick(float step)
    {
        if (m_taskRoutine == null && m_taskQueue.TryDequeue(out m_task)) m_taskRoutine = RunTask(m_task);
        if (m_taskRoutine == null) return;
        bool isRunning = false;
        // A callback that throws must not hold up the queue.
        try { isRunning = m_taskRoutine.MoveNext(); }
        finally { if (!isRunning) (m_taskRoutine, m_task) = (null, null); }
    }

    protected override void onDestroy() => m_httpReq?.Abort();

    IEnumerator RunTask(Task task)
    {
        if (startTask(task) is { } cachedAnswer)
        {
            while (!cachedAnswer.IsDone) yield return null;
            if (cachedAnswer.MergeAnswer is { } mergeCachedAnswer)
            {
                task.Finished?.Invoke(mergeCachedAnswer());
                yield break;
            }
        }

        var headers = createReqHeader(task);
        string address = GetApiUri(task, usesNextAddress: false);
        enStatusCode status;
        for (int retries = 0; ; retries++)
        {
            m_httpReq = Send(address, task.Body, headers);
            double sentTime = Time.RealNow;
            double timeout = retries < QuickAttempts ? AttemptTimeout : LateAttemptTimeout;
            // Without a network the first attempt fails at once; later attempts give the network time to come back.
            while (m_httpReq is { State: TransferState.Running } || m_httpReq == null && retries > 0)
            {
                yield return null;
                if (Time.RealNow - sentTime <= timeout) continue;
                m_httpReq?.Abort();
                m_httpReq = null;
                break;
            }
            status = GetStatus(m_httpReq);
            if (status == enStatusCode.OK) break;

            ApiType.ServerAddresses.CurrentLineErrNo = (int)status;
            Connections.CloseIdle();
            if (task.Finished == null || !s_retriedStatuses.Contains(status)) break;
            bool asksPlayer = s_callsRetriedByPlayer.Contains(task.Call.Type);
            if (!asksPlayer && retries >= ApiType.ServerAddresses.MaxTotalRetry)
            {
                if (!s_persistentCalls.Contains(task.Call.Type) || task.Finished == s_noCallback) break;
                asksPlayer = true;
            }
            if (asksPlayer && Screens is { } screens)
            {
                bool? wantsRetry = null;
                Action? onBackToTitle = retries == 0 ? null : () => wantsRetry = false;
                screens.OpenRetry(status, () => wantsRetry = true, onBackToTitle);
                while (wantsRetry == null) yield return null;
                if (wantsRetry == false)
                {
                    // The player goes back to the title screen, so the other calls that wait are dropped as well.
                    m_taskQueue.Clear();
                    status = enStatusCode.PhysicalError_RequestAborted;
                    break;
                }
            }
            // The first retry goes to the same server address; every later one goes to the next address.
            address = GetApiUri(task, m_wasAddressRetried);
            m_wasAddressRetried = true;
        }

        if (status == enStatusCode.OK)
        {
            m_wasAddressRetried = false;
            byte[] body = m_httpReq!.Body;
            var parsing = new Parsing(() => ParseRespBodyAsMsgPack(task,
                task.SerializeTypeResp == enSerializeType.Json ? Wire.FromJson(body) : body));
            while (!parsing.IsDone) yield return null;
            status = parsing.MergeAnswer?.Invoke() ?? enStatusCode.ClientParseError;
            if (s_persistentCalls.Contains(task.Call.Type) && !s_temporaryFailures.Contains(status))
                UndeliveredCalls.Remove(Uuid, task.Call.Type, task.Body);
            if (status != enStatusCode.OK)
            {
                ApiType.ServerAddresses.CurrentLineErrNo = (int)status;
                // Something else may have answered in the server's place, so the next call connects anew.
                bool mayAnotherServerHaveAnswered = status is enStatusCode.Forbidden or enStatusCode.NotFound
                    or enStatusCode.GatewayTimeout or enStatusCode.ChangeAppleJudgeEnv;
                if (mayAnotherServerHaveAnswered) Connections.CloseIdle();
                if (!task.Expected.Contains(status)) m_taskQueue.Clear();
            }
        }
        m_httpReq = null;
        task.Finished?.Invoke(status);
    }

    /// <summary>Sends a call. Returns null when no network can be reached.</summary>
    static HttpTransfer? Send(string address, byte[] body, List<(string Name, string Value)> headers)
    {
        if (!Scene.Current.Device.HasNetwork) return null;
        var transfer = new HttpTransfer(Connections, HttpMethod.Post, address)
        {
            Content = body, Timeout = TimeSpan.FromSeconds(25)
        };
        foreach (var (name, value) in headers) transfer.AddHeader(name, value);
        return transfer.Send();
    }

    enStatusCode GetStatus(HttpTransfer? transfer)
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
        if (transfer.IsSuccess && transfer.FindHeader("x-request-id2") is { } answerId) RequestId2 = answerId;
        return (enStatusCode)transfer.Status;
    }
}
