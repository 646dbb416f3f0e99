using System.Buffers;
using System.IO.Compression;

namespace Quorel.Engine.Net;

/// <summary>
/// One request and its answer. The answer comes whole, as <see cref="Body"/>, or in pieces that the owner takes as they
/// arrive. Everything here may be read at any time; the owner hears of news on the main thread.
/// </summary>
public sealed class HttpTransfer(HttpConnections connections, HttpMethod method, string address)
{
    /// <summary>Pieces that may wait for the owner before the transfer pauses.</summary>
    const int MostWaiting = 8;

    readonly List<(string Name, string Value)> m_headers = [];
    readonly CancellationTokenSource m_stop = new();
    readonly Queue<(byte[] Buffer, int Length)> m_pieces = new();
    readonly SemaphoreSlim m_room = new(MostWaiting);
    volatile TransferState m_state;
    volatile HttpResponseMessage? m_answer;
    long m_received;

    /// <summary>What is sent; null sends a length of 0.</summary>
    public byte[]? Content { get; init; }

    /// <summary>For the whole transfer; without it a transfer may take as long as it likes.</summary>
    public TimeSpan Timeout { get; init; } = System.Threading.Timeout.InfiniteTimeSpan;

    /// <summary>Above 0 the answer comes in pieces of this many bytes, and is never whole in memory.</summary>
    public int PieceSize { get; init; }

    /// <summary>An answer that comes whole fails beyond this many bytes, counted after unpacking.</summary>
    public int MostBytes { get; init; } = 64 << 20;

    /// <summary>Runs on the main thread when pieces have come and when the transfer has ended, but not after <see cref="Abort"/>.</summary>
    public Action<HttpTransfer>? Heard { get; init; }

    public string Address => address;
    public TransferState State => m_state;

    /// <summary>Why the transfer failed.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>The answer's HTTP status; 0 until it has begun.</summary>
    public int Status => (int)(m_answer?.StatusCode ?? 0);
    public bool IsSuccess => Status is >= 200 and <= 299 or 304;

    /// <summary>Length of the answer as the server announced it; null when it has not.</summary>
    public long? Length => m_answer?.Content.Headers.ContentLength;

    /// <summary>Bytes of the answer that have arrived.</summary>
    public long Received => Interlocked.Read(ref m_received);

    /// <summary>The whole answer, unpacked; empty until it is finished, and always when it comes in pieces.</summary>
    public byte[] Body { get; private set; } = [];

    /// <summary>Headers go out in the order in which they were added, those about the content last.</summary>
    public void Add(string name, string value) => m_headers.Add((name, value));

    /// <summary>The first value of a header of the answer.</summary>
    public string? Header(string name)
    {
        if (m_answer is not { } answer) return null;
        return answer.Headers.TryGetValues(name, out var values) || answer.Content.Headers.TryGetValues(name, out values)
            ? values.FirstOrDefault() : null;
    }

    public HttpTransfer Send()
    {
        connections.Count(1);
        _ = Task.Run(Run);
        return this;
    }

    /// <summary>Ends the transfer; nothing more is heard of it.</summary>
    public void Abort()
    {
        if (End(TransferState.Aborted)) m_stop.Cancel();
    }

    /// <summary>Appends the pieces that have come since the last call, and gives their length.</summary>
    public int MoveTo(Stream target)
    {
        int moved = 0;
        while (true)
        {
            (byte[] Buffer, int Length) piece;
            lock (m_pieces) if (!m_pieces.TryDequeue(out piece)) return moved;
            target.Write(piece.Buffer, 0, piece.Length);
            ArrayPool<byte>.Shared.Return(piece.Buffer);
            m_room.Release();
            moved += piece.Length;
        }
    }

    async Task Run()
    {
        TransferState end;
        try
        {
            if (Timeout > TimeSpan.Zero) m_stop.CancelAfter(Timeout);
            using var request = Request();
            using var answer = await connections.Send(request, m_stop.Token);
            m_answer = answer;
            await using var stream = await answer.Content.ReadAsStreamAsync(m_stop.Token);
            if (PieceSize > 0) await ReadPieces(stream); else await ReadWhole(answer, stream);
            end = TransferState.Finished;
        }
        catch (OperationCanceledException e) when (!m_stop.IsCancellationRequested)
        {
            (end, Failure) = (TransferState.ConnectionTimedOut, e);
        }
        catch (OperationCanceledException e)
        {
            (end, Failure) = (TransferState.TimedOut, e);
        }
        catch (Exception e)
        {
            // Whatever it was, an address of an unknown kind included: somebody waits for the end.
            (end, Failure) = (TransferState.Failed, e);
        }
        if (End(end)) Tell();
        connections.Count(-1);
    }

    HttpRequestMessage Request()
    {
        var request = new HttpRequestMessage(method, address);
        if (method == HttpMethod.Post) request.Content = new ByteArrayContent(Content ?? []);
        foreach (var (name, value) in m_headers)
        {
            if (!request.Headers.TryAddWithoutValidation(name, value)) request.Content?.Headers.TryAddWithoutValidation(name, value);
        }
        return request;
    }

    async Task ReadWhole(HttpResponseMessage answer, Stream stream)
    {
        bool zipped = answer.Content.Headers.ContentEncoding.Contains("gzip");
        if (Length > MostBytes) throw new InvalidDataException($"The answer has {Length} bytes");
        using var body = new MemoryStream(zipped ? 0 : (int)(Length ?? 0));
        byte[] buffer = ArrayPool<byte>.Shared.Rent(1 << 16);
        await using var plain = zipped ? new GZipStream(stream, CompressionMode.Decompress) : stream;
        for (int count; (count = await plain.ReadAsync(buffer, m_stop.Token)) > 0;)
        {
            Interlocked.Add(ref m_received, count);
            body.Write(buffer, 0, count);
            if (body.Length > MostBytes) throw new InvalidDataException($"The answer has more than {MostBytes} bytes");
        }
        ArrayPool<byte>.Shared.Return(buffer);
        Body = body.Length == body.Capacity ? body.GetBuffer() : body.ToArray();
    }

    async Task ReadPieces(Stream stream)
    {
        int length;
        do
        {
            await m_room.WaitAsync(m_stop.Token);
            byte[] buffer = ArrayPool<byte>.Shared.Rent(PieceSize);
            length = 0;
            for (int count; length < PieceSize; length += count)
            {
                count = await stream.ReadAsync(buffer.AsMemory(length, PieceSize - length), m_stop.Token);
                if (count == 0) break;
                Interlocked.Add(ref m_received, count);
            }
            lock (m_pieces) m_pieces.Enqueue((buffer, length));
            if (length == PieceSize) Tell();
        }
        while (length == PieceSize);
    }

    void Tell()
    {
        if (Heard is { } heard) connections.Post(() => { if (m_state != TransferState.Aborted) heard(this); });
    }

    bool End(TransferState state) => Interlocked.CompareExchange(ref m_state, state, TransferState.Running) == TransferState.Running;
}
