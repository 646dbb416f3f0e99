using System.Net;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;

namespace Quorel.Server;

/// <summary>The game and content server for one machine. It answers on the loopback address alone.</summary>
public sealed class GameServer : IAsyncDisposable
{
    const int MaxRequestBytes = 1 << 20;

    /// <summary>
    /// The most open connections. A game takes about twenty. Each costs a file handle, and without free file handles
    /// the whole program ends.
    /// </summary>
    const int MaxConnections = 500;

    readonly KestrelServer m_http;
    readonly PlayerStore m_store;
    readonly DateTime m_buildTime = BuildTime;
    WorldTables m_world = null!;

    public Uri Address { get; private set; } = null!;
    public ServerClock Clock => m_store.Clock;
    public WorldTables World => m_world.ForTime(Clock.Now);
    public GameServerOptions Options { get; }

    /// <summary>How a damaged file of players was saved at the start; null when the file was sound.</summary>
    public FileRestoration? PlayersFileRestoration => m_store.PlayersFileRestoration;

    /// <summary>The version under which clients fetch the packed content.</summary>
    public string ResourceVersion { get; private set; } = "1";

    public FailedTries FailedTransferTries { get; } = new();

    /// <summary>Called for every call with its path and its packed record, before the call is answered.</summary>
    public Action<string, byte[]>? OnCallReceived { get; set; }

    /// <summary>Called for every call with its path and its packed answer, on the server's threads.</summary>
    public Action<string, ReadOnlyMemory<byte>>? OnCallAnswered { get; set; }

    /// <summary>
    /// Whether the connection breaks before the next answer arrives. The call is carried out; clients ask again.
    /// </summary>
    public bool LosesNextAnswer { get; set; }

    /// <summary>How the stand-in for the payment service treats the next payments.</summary>
    public PaymentMode PaymentMode { get; set; }

    /// <summary>Whether all chances turn out well or badly; null leaves them to chance.</summary>
    public bool? IsLucky { get; set; }

    /// <summary>The source of all random numbers. Only the call being served may draw from it.</summary>
    public Random Random { get; set; }

    GameServer(GameServerOptions options)
    {
        Options = options;
        if (options.DataFolder is { } folder) Directory.CreateDirectory(folder);
        m_store = new(options.DataFolder is null ? null : Path.Combine(options.DataFolder, "players.sqlite3"),
            options.StartTime, options.ComputerClock);
        Random = options.Seed is { } seed ? new(seed) : new();

        var limits = new KestrelServerOptions
        {
            AddServerHeader = false,
            Limits = { MaxRequestBodySize = MaxRequestBytes, MaxConcurrentConnections = MaxConnections }
        };
        limits.Listen(IPAddress.Loopback, options.Port);
        var sockets = new SocketTransportFactory(
            Microsoft.Extensions.Options.Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        m_http = new(Microsoft.Extensions.Options.Options.Create(limits), sockets, NullLoggerFactory.Instance);
    }

    /// <summary>
    /// Whether a newer program was built in this one's place. Its content may need what this one doesn't have.
    /// </summary>
    internal bool IsReplaced => BuildTime != m_buildTime;

    static DateTime BuildTime =>
        Directory.EnumerateFiles(AppContext.BaseDirectory, "Quorel.*.dll").Max(File.GetLastWriteTimeUtc);

    /// <summary>
    /// Reads the version of the content, and the world that belongs to it. Content may be packed anew while the server
    /// runs, so this also runs when a client asks for the version.
    /// </summary>
    internal void ReadContent()
    {
        m_world = WorldTables.Of(Options.ContentFolder, m_store.FirstDay);
        var versionFile = Path.Combine(Options.ContentFolder, "version");
        if (File.Exists(versionFile)) ResourceVersion = File.ReadAllText(versionFile).Trim();
    }

    public static async Task<GameServer> Start(GameServerOptions options)
    {
        var server = new GameServer(options);
        try
        {
            server.ReadContent();
            var calls = new CallEndpoint(server, server.m_store);
            var files = new FileEndpoint(options.ContentFolder, new CalendarPages(server, server.m_store));
            await server.m_http.StartAsync(new HttpApplication(calls, files), cancellationToken: default);
            server.Address = new(server.m_http.Features.Get<IServerAddressesFeature>()!.Addresses.First() + "/");
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    /// <summary>
    /// Changes a player between two calls, for tests and tools. Without an account it is the only player.
    /// </summary>
    public void ChangePlayer(Action<Visit> change, string? account = null) => m_store.RunTransaction(() =>
    {
        var name = account ?? m_store.OnlyAccount();
        var player = m_store.Find(name)
            ?? throw new ArgumentException($"Nobody plays as {name}: register or choose another profile.");
        change(new(this, m_store, player, new(name)));
        m_store.Save(player);
        return true;
    });

    public async ValueTask DisposeAsync()
    {
        using var cancelledSource = new CancellationTokenSource();
        await cancelledSource.CancelAsync();
        await m_http.StopAsync(cancelledSource.Token); // open connections of a client that is gone too are cut
        m_http.Dispose();
        m_store.Dispose();
    }
}
