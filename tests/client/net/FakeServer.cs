/*
 * Answers HTTP requests on a free loopback port from a queue of answers given at construction. The
 * constructor starts listening before it starts the loop, so Address is valid at once and a client
 * may connect early. The loop takes one answer per connection, in order and one connection at a
 * time: it records the head in small letters, reads the body by its content-length, then lets the
 * answer write to the stream. Once the queue is empty, further connections get no answer.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Quorel.Tests.Client.Net;

/// <summary>A server on loopback that does with each request what the test says, down to breaking off.</summary>
sealed class FakeServer : IDisposable
{
    readonly TcpListener m_listener = new(IPAddress.Loopback, 0);
    readonly Queue<Func<NetworkStream, Task>> m_answers = new();

    public FakeServer(params Func<NetworkStream, Task>[] answers)
    {
        foreach (var answer in answers) m_answers.Enqueue(answer);
        m_listener.Start();
        _ = ServeAnswers();
    }

    public string Address => $"http://127.0.0.1:{((IPEndPoint)m_listener.LocalEndpoint).Port}";

    /// <summary>The head of every request, in small letters.</summary>
    public List<string> RequestHeaders { get; } = [];

    /// <summary>The name of every requested call, such as "lesson" for /api/deck/lesson.msgpack.</summary>
    public IEnumerable<string> RequestedCalls =>
        RequestHeaders.Select(static head => Path.GetFileNameWithoutExtension(ReadPath(head)));

    /// <summary>
    /// Content-Length names the whole body, so a smaller sentBytes lets the client see the
    /// connection end too early. Each line in headers must bring its own line break.
    /// </summary>
    public static Func<NetworkStream, Task> AnswerWith(
        byte[] body, int sentBytes = int.MaxValue, string headers = "") =>
        async stream =>
        {
            await stream.WriteAsync(Encoding.ASCII.GetBytes(
                $"HTTP/1.1 200 OK\r\nContent-Length: {body.Length}\r\n{headers}Connection: close\r\n\r\n"));
            await stream.WriteAsync(body.AsMemory(0, Math.Min(sentBytes, body.Length)));
        };

    public static string ReadPath(string head) => head.Split(' ')[1];

    /// <summary>
    /// Throws if the header is missing. Heads from RequestHeaders need the name in small letters.
    /// </summary>
    public static string ReadHeader(string head, string name) =>
        head.Split("\r\n").First(line => line.StartsWith(name + ": "))[(name.Length + 2)..];

    public void Dispose() => m_listener.Dispose();

    async Task ServeAnswers()
    {
        while (m_answers.TryDequeue(out var answer))
        {
            using var client = await m_listener.AcceptTcpClientAsync();
            var stream = client.GetStream();
            var head = new StringBuilder();
            // Reading byte by byte keeps the start of the body from being swallowed with the head.
            byte[] buffer = new byte[1];
            while (!head.ToString().EndsWith("\r\n\r\n") && await stream.ReadAsync(buffer) > 0)
                head.Append((char)buffer[0]);
            lock (RequestHeaders) RequestHeaders.Add(head.ToString().ToLowerInvariant());
            byte[] body = new byte[int.Parse(ReadHeader(RequestHeaders[^1], "content-length"))];
            await stream.ReadExactlyAsync(body);
            try { await answer(stream); }
            catch (IOException) { /* the client has gone, as the test wanted */ }
        }
    }
}
