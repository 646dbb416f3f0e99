using System.Buffers;
using System.IO.Compression;

namespace Quorel.Engine.Net;

/// <summary>
/// One request and its answer. Everything here may be read at any time; the owner hears of the end on the main thread.
/// </summary>
public sealed class HttpTransfer(HttpConnections connections, HttpMethod method, string address)
{
    readonly List<(string Name, string Value)> m_headers = [];
    readonly CancellationTokenSource m_cancellation = new();
    volatile TransferState m_state;
    volatile HttpResponseMessage? m_answer;

    /// <summary>The bytes that are sent; null sends a length of 0.</summary>
    public byte[]? Content { get; init; }

    /// <summary>The time limit for the whole transfer. Without it a transfer may take any time.</summary>
    public TimeSpan Timeout { get; init; } = System.Threading.Timeout.InfiniteTimeSpan;

    /// <summary>An answer fails beyond this many bytes, counted after unpacking.</summary>
    public int MaxBytes { get; init; } = 64 << 20;

    /// <summary>Called on the main thread when the transfer has ended, but not after <see cref="Abort"/>.</summary>
    public Action<HttpTransfer>? OnEnded { get; init; }

    public TransferState State => m_state;

    /// <summary>Why the transfer failed.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>The answer's HTTP status; 0 until it has begun.</summary>
    public int Status => (int)(m_answer?.StatusCode ?? 0);
    public bool IsSuccess => Status is >= 200 and <= 299 or 304;

    /// <summary>The whole answer, unpacked; empty until it is finished.</summary>
    public byte[] Body { get; private set; } = [];

    /// <summary>
    /// Adds a header to the request. Headers go out in the order in which they were added, those about the content
    /// last.
    /// </summary>
    public void AddHeader(string name, string value) => m_headers.Add((name, value));

    /// <summary>Returns the first value of a header of the answer, or null.</summary>
    public string? FindHeader(string name)
    {
        if (m_answer is not { } answer) return null;
        return answer.Headers.TryGetValues(name, out var values)
            || answer.Content.Headers.TryGetValues(name, out values)
            ? values.FirstOrDefault()
            : null;
    }

    public HttpTransfer Send()
    {
        connections.ChangeRunningCount(1);
        _ = Task.Run(Run);
        return this;
    }

    /// <summary>Ends the transfer. <see cref="OnEnded"/> isn't called any more.</summary>
    public void Abort()
    {
        if (TryEnd(TransferState.Aborted)) m_cancellation.Cancel();
    }

    async Task Run()
    {
        TransferState endState;
        try
        {
            if (Timeout > TimeSpan.Zero) m_cancellation.CancelAfter(Timeout);
            using var request = CreateRequest();
            using var answer = await connections.Send(request, m_cancellation.Token);
            m_answer = answer;
            await using var stream = await answer.Content.ReadAsStreamAsync(m_cancellation.Token);
            await ReadWhole(answer, stream);
            endState = TransferState.Finished;
        }
        catch (OperationCanceledException e) when (!m_cancellation.IsCancellationRequested)
        {
            endState = TransferState.ConnectionTimedOut;
            Failure = e;
        }
        catch (OperationCanceledException e)
        {
            endState = TransferState.TimedOut;
            Failure = e;
        }
        catch (Exception e)
        {
            // Every fault is caught, also an address of an unknown kind, because the owner waits for the end.
            endState = TransferState.Failed;
            Failure = e;
        }
        if (TryEnd(endState) && OnEnded is { } onEnded)
            connections.RunOnMainThread(() => { if (m_state != TransferState.Aborted) onEnded(this); });
        connections.ChangeRunningCount(-1);
    }

    HttpRequestMessage CreateRequest()
    {
        var request = new HttpRequestMessage(method, address);
        if (method == HttpMethod.Post) request.Content = new ByteArrayContent(Content ?? []);
        foreach (var (name, value) in m_headers)
        {
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content?.Headers.TryAddWithoutValidation(name, value);
        }
        return request;
    }

    async Task ReadWhole(HttpResponseMessage answer, Stream stream)
    {
        bool isZipped = answer.Content.Headers.ContentEncoding.Contains("gzip");
        long? length = answer.Content.Headers.ContentLength;
        if (length > MaxBytes) throw new InvalidDataException($"The answer has {length} bytes");
        using var body = new MemoryStream(isZipped ? 0 : (int)(length ?? 0));
        byte[] buffer = ArrayPool<byte>.Shared.Rent(1 << 16);
        await using var unpackedStream = isZipped ? new GZipStream(stream, CompressionMode.Decompress) : stream;
        for (int readLength; (readLength = await unpackedStream.ReadAsync(buffer, m_cancellation.Token)) > 0;)
        {
            body.Write(buffer, 0, readLength);
            if (body.Length > MaxBytes) throw new InvalidDataException($"The answer has more than {MaxBytes} bytes");
        }
        ArrayPool<byte>.Shared.Return(buffer);
        Body = body.Length == body.Capacity ? body.GetBuffer() : body.ToArray();
    }

    bool TryEnd(TransferState state) =>
        Interlocked.CompareExchange(ref m_state, state, TransferState.Running) == TransferState.Running;
}
