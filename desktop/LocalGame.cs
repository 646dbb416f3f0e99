using System.Runtime.ExceptionServices;
using Quorel.Core;
using Quorel.Server;

namespace Quorel.Desktop;

/// <summary>
/// The game in a scene of its own. When the delivered files name no server, one runs beside it in this process; the game begins as soon
/// as that listens.
/// </summary>
public sealed class LocalGame : IDisposable
{
    bool m_disposed, m_skipping;

    public LocalGame(Scene scene, GameServerOptions server)
    {
        Scene = scene;
        scene.Assets.PutAll(Path.Combine(scene.Device.PackageFolder, "resources"));
        if (File.Exists(Path.Combine(scene.Device.PackageFolder, "config.json"))) scene.Post(() => Begin(null));
        else _ = Serve(server);
    }

    public Scene Scene { get; }

    /// <summary>Null before it listens, and when the game plays on another one.</summary>
    public GameServer? Server { get; private set; }

    /// <summary>Lets the time of the splash pictures fly.</summary>
    public bool SkipsSplash { get; init; }

    async Task Serve(GameServerOptions options)
    {
        try
        {
            var server = await GameServer.Start(options);
            if (m_disposed) await server.DisposeAsync();
            else Scene.Post(() => Begin(server));
        }
        catch (Exception e)
        {
            var caught = ExceptionDispatchInfo.Capture(e);
            Scene.Post(caught.Throw);
        }
    }

    void Begin(GameServer? server)
    {
        Server = server;
        if (server != null)
        {
            var version = Scene.Assets.Get<AppVersionData>(App.VersionAssetName) ?? new();
            version.ServerAddresses = [server.Address.ToString()];
            Scene.Assets.Put(App.VersionAssetName, version);
        }
        AppBoot.Start();
        if (!SkipsSplash) return;
        m_skipping = true;
        Time.Scale = 100;
    }

    public void Frame()
    {
        Scene.Frame();
        if (!m_skipping || Scene.Root.First<AppBoot>() != null) return;
        m_skipping = false;
        Time.Scale = 1;
    }

    public void Dispose()
    {
        m_disposed = true;
        Scene.Dispose();
        if (Server is { } server) Task.Run(async () => await server.DisposeAsync()).GetAwaiter().GetResult();
    }
}
