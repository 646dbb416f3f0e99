using System.Net.Http.Headers;
using System.Security.Cryptography;
using System.Text;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Messages;

namespace Quorel.Tests.Server;

/// <summary>A client for tests that talks to a server over HTTP without the game's own network code.</summary>
sealed class TestClient(Uri address, string account) : IDisposable
{
    const string TokenHeader = "x-request-id2";

    // Numbers go on from client to client, as a server knows old requests again after a restart.
    static long s_lastRequestId = 1_000;
    readonly HttpClient m_http = new() { BaseAddress = address };

    public HttpClient Http => m_http;

    public async Task<Root<TBody>> Ask<TRequest, TBody>(Call<TRequest, Root<TBody>> call, TRequest request,
        long? requestId = null) where TRequest : class, IMessage, new() where TBody : class, IMessage, new() =>
            Wire.Unpack<Root<TBody>>(await Send(call.Path, Wire.Pack(request), requestId));

    public async Task<Root<TBody>> Ask<TBody>(Call<Root<TBody>> call) where TBody : class, IMessage, new() =>
        Wire.Unpack<Root<TBody>>(await Send(call.Path, []));

    public async Task<Root> Ask<TRequest>(Call<TRequest, Root> call, TRequest request)
        where TRequest : class, IMessage, new() => Wire.Unpack<Root>(await Send(call.Path, Wire.Pack(request)));

    /// <summary>Makes a call that has to succeed, and returns the content of its answer.</summary>
    public async Task<TBody> Get<TBody>(Call<Root<TBody>> call) where TBody : class, IMessage, new() =>
        GetBody(await Ask(call));

    public async Task<TBody> Get<TRequest, TBody>(Call<TRequest, Root<TBody>> call, TRequest request)
        where TRequest : class, IMessage, new() where TBody : class, IMessage, new() =>
        GetBody(await Ask(call, request));

    static TBody GetBody<TBody>(Root<TBody> root) where TBody : class, IMessage, new() =>
        root.status_code == (int)enStatusCode.OK
            ? root.body!
            : throw new InvalidOperationException(
                $"{typeof(TBody).Namespace}: {root.status_code} {root.reason_phrase} {root.error_message}");

    public async Task<byte[]> Send(string path, byte[] body, long? requestId = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, path + ".msgpack")
        {
            Content = new ByteArrayContent(body)
        };
        request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/x-msgpack");
        request.Headers.Add("X-Uuid", account);
        request.Headers.Add("x-request-id", (requestId ?? Interlocked.Increment(ref s_lastRequestId)).ToString());
        using var answer = await m_http.SendAsync(request);
        answer.EnsureSuccessStatusCode();
        if (answer.Headers.TryGetValues(TokenHeader, out var tokens)) ShowToken(tokens.Single());
        return await answer.Content.ReadAsByteArrayAsync();
    }

    /// <summary>
    /// Signs in as another device of this account. The device that played before is sent to the title with its next
    /// call.
    /// </summary>
    public async Task TakeOver()
    {
        const string noTokenYet = "0";
        ShowToken(noTokenYet);
        await Get(Calls.InfoBasic);
    }

    /// <summary>Sends the hash of a token with all further calls, which tells the server who plays.</summary>
    void ShowToken(string token)
    {
        string tokenHash = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(token)));
        m_http.DefaultRequestHeaders.Remove(TokenHeader);
        m_http.DefaultRequestHeaders.Add(TokenHeader, tokenHash);
    }

    /// <summary>Comes into the game as from the title, with which a new day of the player begins.</summary>
    public Task EnterGame() => Get(Calls.InfoBasic);

    public Task<Root> Register(string name = "Robin") =>
        Ask(Calls.PlayerRegister, new() { player_name = name, heroine_name = "Ada" });

    public void Dispose() => m_http.Dispose();
}
