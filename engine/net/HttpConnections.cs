using System.Net;
using System.Text;

namespace Quorel.Engine.Net;

/// <summary>
/// The connections of all transfers, kept open between them for a minute. What a transfer reports reaches the main
/// thread through <c>post</c>.
/// </summary>
public sealed class HttpConnections(Action<Action> runOnMainThread) : IDisposable
{
    HttpMessageInvoker m_invoker = Connect();
    int m_runningCount;

    /// <summary>Creates the connections of the running scene, for <see cref="Scene.GetService{T}"/>.</summary>
    public HttpConnections() : this(Scene.Current.RunNextFrame) { }

    /// <summary>
    /// The number of transfers that haven't ended, including those that wait and those whose answers are being read.
    /// </summary>
    public int RunningCount => m_runningCount;

    internal void ChangeRunningCount(int change) => Interlocked.Add(ref m_runningCount, change);
    internal void RunOnMainThread(Action action) => runOnMainThread(action);

    /// <summary>Does something with an answer on another thread.</summary>
    /// <param name="work">Reports its failures itself.</param>
    public void RunInBackground(Action work)
    {
        ChangeRunningCount(1);
        Task.Run(() =>
        {
            work();
            ChangeRunningCount(-1);
        });
    }

    /// <summary>
    /// Sends a request whose answer is read as it comes; for all others there is <see cref="HttpTransfer"/>. Asks again
    /// when a server that hasn't got a file yet says when to do so.
    /// </summary>
    /// <param name="onNotReady">Called each time that the server hasn't got the file yet.</param>
    public async Task<HttpResponseMessage> Send(HttpRequestMessage request,
        CancellationToken cancellation, Action? onNotReady = null)
    {
        while (true)
        {
            var answer = await m_invoker.SendAsync(request, cancellation);
            if (request.Method != HttpMethod.Get || answer.StatusCode != HttpStatusCode.ServiceUnavailable
                || answer.Headers.RetryAfter?.Delta is not { } delay)
                return answer;
            answer.Dispose();
            onNotReady?.Invoke();
            await Task.Delay(delay, cancellation);
        }
    }

    /// <summary>
    /// Closes all idle connections, after a failure that a broken connection may have caused. Running transfers go on.
    /// </summary>
    public void CloseIdle() => Interlocked.Exchange(ref m_invoker, Connect()).Dispose();

    public void Dispose() => m_invoker.Dispose();

    /// <summary>Sends only transfers to other computers through the system's proxy.</summary>
    sealed class ProxyForOtherComputers : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }
        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }

    static HttpMessageInvoker Connect() => new(new SocketsHttpHandler
    {
        UseCookies = false,
        // A redirected call would tell another server who the player is.
        AllowAutoRedirect = false,
        Proxy = new ProxyForOtherComputers(),
        ConnectTimeout = TimeSpan.FromSeconds(25),
        PooledConnectionIdleTimeout = TimeSpan.FromSeconds(60),
        AutomaticDecompression = DecompressionMethods.None,
        ActivityHeadersPropagator = null,
        RequestHeaderEncodingSelector = (_, _) => Encoding.UTF8,
    });
}
