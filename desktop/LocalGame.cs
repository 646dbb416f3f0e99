using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Comm.Core.Api;
using Quorel.Core;
using Quorel.Engine.Assets;
using Quorel.Engine.Sound;
using Quorel.Platform;
using Quorel.Server;
using Quorel.Server.Storage;

namespace Quorel.Desktop;

/// <summary>
/// The game in a scene of its own. When the delivered files name no server, this process runs one, too. The
/// game begins as soon as everything is there.
/// </summary>
public sealed class LocalGame : IDisposable
{
    /// <summary>What the game needs to begin.</summary>
    public sealed class StartData
    {
        internal StartData(GameServer? server, AssetLibrary assets, Action readRemainingPictures) =>
            (Server, Assets, ReadRemainingPictures) = (server, assets, readRemainingPictures);
        internal GameServer? Server { get; }
        internal AssetLibrary Assets { get; }

        /// <summary>Reads the pictures that the title doesn't show.</summary>
        internal Action ReadRemainingPictures { get; }
    }

    const float SplashSkipSpeed = 1000;

    bool m_disposed, m_isSkippingSplash;
    Action? m_readRemainingPictures;

    public LocalGame(Scene scene, Task<StartData> startDataTask)
    {
        Scene = scene;
        _ = BeginWhenReady(startDataTask);
    }

    /// <summary>Starts the server and reads the delivered files, while the caller opens a window.</summary>
    /// <param name="onPicture">Called with each picture, on several threads.</param>
    public static Task<StartData> Prepare(GameServerOptions options, Action<Texture>? onPicture = null) =>
        Task.Run(() => StartAndRead(options, onPicture));

    static async Task<StartData> StartAndRead(GameServerOptions options, Action<Texture>? onPicture)
    {
        var assets = Task.Run(() => ReadPackage(PackageFolderIn(options.ContentFolder), onPicture));
        bool hasOtherServer = File.Exists(Path.Combine(PackageFolderIn(options.ContentFolder), "config.json"));
        var server = hasOtherServer ? null : await GameServer.Start(options);
        if (server != null) _ = WarmUpServer(server);
        var (library, readRemainingPictures) = await assets;
        return new StartData(server, library, readRemainingPictures);
    }

    /// <summary>Makes a call of no use while the game begins, because the first answer takes longest.</summary>
    static async Task WarmUpServer(GameServer server)
    {
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var answer = await client.PostAsync(
            new Uri(server.Address, Calls.InfoConfig.Path + ".msgpack"), content: null);
    }

    /// <summary>Returns the folder with the files that come with the program, within the packed content.</summary>
    public static string PackageFolderIn(string contentFolder) => Path.Combine(contentFolder, "package");

    static async Task<(AssetLibrary Assets, Action ReadRemainingPictures)> ReadPackage(string package,
        Action<Texture>? onPicture)
    {
        var assets = new AssetLibrary();
        var pictures = new List<Task>();
        var remainingContainers = new List<AssetContainer>();
        _ = Task.Run(AppBoot.WarmUp);
        string folder = Path.Combine(package, "resources");
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            bool isPicture = Path.GetExtension(file) == ".atlas";
            if (!isPicture)
            {
                assets.PutFile(file[(folder.Length + 1)..].Replace('\\', '/'), file);
                continue;
            }
            if (AssetContainer.Open(file) is not { } container) continue;
            assets.Put(container);
            // These pictures take long to read, so each is read by a task of its own.
            if (AppBoot.StartAtlases.Contains(container.Path)) pictures.Add(Task.Run(() => Unpack(container)));
            else
            {
                container.ReadsPictureLazily = true;
                container.Unpack();
                remainingContainers.Add(container);
            }
        }
        AppBoot.ReadAhead(assets);
        await Task.WhenAll(pictures);
        return (assets, ReadRemainingPictures);

        void ReadRemainingPictures()
        {
            AppBoot.WarmUpRest();
            remainingContainers.ForEach(Unpack);
        }

        void Unpack(AssetContainer container)
        {
            container.Unpack();
            if (container.Picture is { } picture) onPicture?.Invoke(picture);
        }
    }

    public Scene Scene { get; }

    /// <summary>
    /// The server in this process. Null before it listens, and when the game plays on another server.
    /// </summary>
    public GameServer? Server { get; private set; }

    /// <summary>Why the game can't begin, because of the server or the delivered files.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>Whether the time of the splash pictures runs a thousand times as fast.</summary>
    public bool SkipsSplash { get; init; }

    readonly ConcurrentQueue<string> m_faults = [];

    /// <summary>
    /// Whether the game ends with the first fault that it reports to developers: a missing template, an unknown state,
    /// a refused play, a broken sound. Plays and tests want this.
    /// </summary>
    public bool EndsAtFirstFault
    {
        get;
        set
        {
            field = value;
            App.ErrorListener = value ? text => m_faults.Enqueue($"{text}\n{new StackTrace(1)}") : null;
        }
    }

    async Task BeginWhenReady(Task<StartData> startDataTask)
    {
        try
        {
            var startData = await startDataTask;
            if (!m_disposed) Scene.RunNextFrame(() => Begin(startData));
            else if (startData.Server is { } server) await server.DisposeAsync();
        }
        catch (Exception e)
        {
            Scene.RunNextFrame(() => Failure = e);
        }
    }

    void Begin(StartData startData)
    {
        Server = startData.Server;
        m_readRemainingPictures = startData.ReadRemainingPictures;
        Scene.Assets = startData.Assets;
        if (Server != null)
        {
            var version = Scene.Assets.Get<AppVersionData>(App.VersionAssetName) ?? new();
            version.ServerAddresses = [Server.Address.ToString()];
            Scene.Assets.Put(App.VersionAssetName, version);
        }
        if (Server?.PlayersFileRestoration is { } restoredFile) ShowRescue(restoredFile);
        else AppBoot.Start();
        if (!SkipsSplash) return;
        m_isSkippingSplash = true;
        Time.Scale = SplashSkipSpeed;
    }

    static void ShowRescue(FileRestoration rescue)
    {
        string copyMessage = rescue.CopyTime is { } copyTime
            ? string.Create(CultureInfo.InvariantCulture, $"You go on from {copyTime:d MMMM, H:mm}.")
            : "There was no copy yet, so you begin anew.";
        Notice.Show("Your saved game was damaged.",
            $"{copyMessage}\nThe damaged file is still there, in\n{Path.GetDirectoryName(rescue.DamagedPath)}",
            ["Go On"],
            static _ => AppBoot.Start());
    }

    /// <param name="isSeen">Whether the frame is drawn.</param>
    public void RunFrame(bool isSeen = true)
    {
        Scene.RunFrame(isSeen);
        if (EndsAtFirstFault) ThrowFaults();
        if (isSeen && m_readRemainingPictures is { } readRemainingPictures
            && AppSceneManager.IsIdle && AppSceneManager.IsTitleReached)
        {
            m_readRemainingPictures = null;
            _ = Task.Run(readRemainingPictures);
        }
        if (!m_isSkippingSplash || Scene.Root.FindFirst<AppBoot>() != null) return;
        m_isSkippingSplash = false;
        Time.Scale = 1;
    }

    void ThrowFaults()
    {
        if (SoundSystem.Current is { LastError: { } soundFault } sounds)
        {
            sounds.LastError = null;
            m_faults.Enqueue(soundFault);
        }
        if (m_faults.TryDequeue(out string? fault)) throw new InvalidOperationException(fault);
    }

    /// <summary>
    /// Ends the game as if its window had been closed, but not the server. Another game can begin with the result.
    /// </summary>
    public Task<StartData> EndForRestart(string contentFolder)
    {
        m_disposed = true;
        Scene.Dispose();
        var server = Server;
        return Task.Run(async () =>
        {
            var (assets, readRemainingPictures) = await ReadPackage(PackageFolderIn(contentFolder), onPicture: null);
            return new StartData(server, assets, readRemainingPictures);
        });
    }

    /// <summary>Starts the game again as on another device, where the publisher doesn't know the player.</summary>
    public static void ChangeDevice()
    {
        WkCallbackListerner.Instance?.SdkLogout();
        PublisherStandIn.ForgetAccounts();
        AppSceneManager.JumpTop();
    }

    public void Dispose()
    {
        m_disposed = true;
        Scene.Dispose();
        if (Server is { } server) Task.Run(async () => await server.DisposeAsync()).GetAwaiter().GetResult();
    }
}
