/*
 * Runs the real AppAssetManager against a small HTTP server on the loopback address and checks
 * what ends up on the device. The constructor starts the server and builds the client's objects;
 * PublishFiles then offers files and has the client load a manifest that names them. Tests steer
 * the server through shared fields, which say how many answers are refused, where answers break
 * off and when the last byte may go out, and they read m_requestedRanges to see what was asked
 * for. Most wait with m_testScene.Until for the client to get there. Two tests leave the server
 * aside and give their own transfers to a TransferQueue.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Assets;
using Quorel.Engine.Net;
using Quorel.Engine.Scenes;
using Quorel.Net;

namespace Quorel.Tests.Assets;

/// <summary>The client's downloads against a content server that fails in every way.</summary>
[Collection("scene")]
public sealed class DownloadTests : IDisposable
{
    readonly TestScene m_testScene = new();
    /// <summary>
    /// Port 0 lets the system pick a free port, so the address is known only after Start.
    /// </summary>
    readonly TcpListener m_server = new(IPAddress.Loopback, 0);
    readonly string m_address;
    /// <summary>
    /// Keyed by the path in the request line, with its leading slash. A test may replace an entry
    /// between two requests.
    /// </summary>
    readonly Dictionary<string, byte[]> m_filesOnServer = [];

    /// <summary>
    /// The numbers of bytes after which the next answers break off. When the queue is empty, answers are complete.
    /// </summary>
    readonly Queue<int> m_bytesBeforeBreaks = [];
    /// <summary>
    /// One entry for each request that got past the "not ready" answers, in order of arrival; null
    /// stands for a request without a range.
    /// </summary>
    readonly List<string?> m_requestedRanges = [];

    /// <summary>The number of requests that are still to be told that the file isn't ready yet.</summary>
    int m_notReadyAnswersLeft;

    /// <summary>The task that the last byte of each answer waits for.</summary>
    Task m_lastByteMayBeSent = Task.CompletedTask;

    /// <summary>
    /// The listener must be started before its endpoint is read, and the address must be known
    /// before it is given to the client as its content server.
    /// </summary>
    public DownloadTests()
    {
        m_server.Start();
        m_address = $"http://{m_server.LocalEndpoint}/";
        // Runs beside the test without being awaited and ends when Dispose closes the listener.
        _ = ServeFiles();
        var resource = new SceneObject("Resource");
        resource.Add<App>();
        resource.Add<AppSaveDataManager>();
        resource.Add<AppResourceManager>();
        SysRequestNetWorkConfig.Resource = new([m_address]);
    }

    public void Dispose()
    {
        m_server.Dispose();
        m_testScene.Dispose();
    }

    /// <summary>
    /// Answers aren't awaited, so a held-back answer doesn't keep the next connection waiting.
    /// Disposing the listener makes the pending accept throw, which ends the loop quietly.
    /// </summary>
    async Task ServeFiles()
    {
        try { while (true) _ = AnswerRequest(await m_server.AcceptTcpClientAsync()); }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }

    /// <summary>
    /// Serves one request per connection: it reads the head, picks a status, announces the length
    /// of the rest and sends as much of it as the test allows. Leaving the method closes the
    /// connection, which is how an answer breaks off.
    /// </summary>
    async Task AnswerRequest(TcpClient client)
    {
        using var _ = client;
        await using var stream = client.GetStream();
        using var reader = new StreamReader(stream);
        // The second word of a request line such as "GET /list HTTP/1.1" is the path.
        string path = (await reader.ReadLineAsync())!.Split(' ')[1];
        string? range = null;
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
            if (line.StartsWith("Range: ")) range = line["Range: ".Length..];
        // Connections are answered in parallel, so the counter is lowered atomically. From 20, the
        // results 19 down to 0 give twenty refusals, and -1 lets the next request through. Refused
        // requests return before they are recorded or use up a break.
        if (Interlocked.Decrement(ref m_notReadyAnswersLeft) >= 0)
        {
            await stream.WriteAsync(Encoding.ASCII.GetBytes("HTTP/1.1 503 Service Unavailable\r\n"
                + "Retry-After: 0\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"));
            return;
        }
        int bytesBeforeBreak;
        // The range is recorded and the break taken under one lock, so the order of the ranges
        // matches the order of the breaks.
        lock (m_requestedRanges)
        {
            m_requestedRanges.Add(range);
            if (!m_bytesBeforeBreaks.TryDequeue(out bytesBeforeBreak)) bytesBeforeBreak = int.MaxValue;
        }
        // Understands only open ranges: "bytes=300000-" loses its prefix and its final dash and
        // gives 300000.
        int firstByte = range == null ? 0 : int.Parse(range["bytes=".Length..^1]);
        bool isKnown = m_filesOnServer.TryGetValue(path, out var bytes);
        // The unknown file must be ruled out first, because bytes is null then. A range that
        // starts at the very end, such as 900,000 of 900,000 bytes, gets 416.
        string status = range switch
        {
            _ when !isKnown => "404 Not Found",
            null => "200 OK",
            _ when firstByte < bytes!.Length => "206 Partial Content",
            _ => "416 Range Not Satisfiable",
        };
        var restBytes = isKnown && firstByte < bytes!.Length ? bytes.AsMemory(firstByte) : default;
        string rangeHeader = status.StartsWith("206")
            ? $"Content-Range: bytes {firstByte}-{bytes!.Length - 1}/{bytes.Length}\r\n"
            : "";
        // Content-Length names the whole rest even when less will be sent, so the client can tell
        // a broken answer from a complete one.
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {status}\r\nContent-Length: {restBytes.Length}\r\n{rangeHeader}Connection: close\r\n\r\n"));
        restBytes = restBytes[..Math.Min(restBytes.Length, bytesBeforeBreak)];
        // Without this return, cutting off the last byte of an empty rest would throw.
        if (restBytes.IsEmpty) return;
        // Everything but the last byte goes out at once. A test that holds back
        // m_lastByteMayBeSent can therefore stop a download that is one byte short.
        await stream.WriteAsync(restBytes[..^1]);
        await m_lastByteMayBeSent;
        await stream.WriteAsync(restBytes[^1..]);
    }

    /// <summary>
    /// Looked up anew on each use, because a test may put another manager in place.
    /// </summary>
    static AppAssetManager Manager => (AppAssetManager)AppResourceManager.AssetManager!;

    /// <summary>
    /// Makes the client load a manifest of these files. Files whose name ends with ".asset" are containers, each of
    /// which needs the one before.
    /// </summary>
    void PublishFiles(params (string Name, byte[] Bytes)[] files)
    {
        const uint contentVersion = 5;
        var manifest = new AppManifestData { version = contentVersion, dirs = ["data"] };
        var assets = new List<AppManifestData.Asset>();
        foreach (var (name, bytes) in files)
        {
            m_filesOnServer[$"/Android/{contentVersion}/resource/data/{name}"] = bytes;
            // Dependencies are indexes into the manifest's list of assets: the first container has
            // none, the second has [0], the third [1].
            uint[] containerBefore = assets.Count == 0 ? [] : [(uint)assets.Count - 1];
            if (name.EndsWith(".asset"))
                assets.Add(new()
                {
                    name = name, checksum = Fnv.Hash64(bytes), size = (uint)bytes.Length, version = contentVersion,
                    dependencies = containerBefore,
                });
            else
                manifest.binarys = [.. manifest.binarys,
                    new()
                    {
                        name = name, checksum = Fnv.Hash64(bytes), size = (uint)bytes.Length, version = contentVersion
                    }];
        }
        manifest.assets = [.. assets];
        // The manifest is itself a container and lies under version 0, while the files lie under
        // the content version.
        m_filesOnServer["/Android/0/manifest"] = AssetContainer.Write("manifest", AssetKind.Data, [],
            System.Text.Json.JsonSerializer.SerializeToUtf8Bytes(manifest, AssetLibrary.Json));
        // The files are already on the server when the manifest is requested. Returning only after
        // it was accepted, and then clearing the ranges, lets a test count its own requests from
        // zero.
        Manager.DownloadManifest();
        m_testScene.Until(() => !Manager.IsLocalOnly);
        m_requestedRanges.Clear();
    }

    /// <summary>
    /// The length is also the seed, so equal lengths give equal bytes. Tests use this to create the
    /// expected content a second time.
    /// </summary>
    static byte[] CreateBytes(int count)
    {
        var bytes = new byte[count];
        new Random(Seed: count).NextBytes(bytes);
        return bytes;
    }

    string GetStoredPath(string name) => $"{AppPath.Private}Asset/resource/data/{name}";

    [Fact]
    public void A_file_that_was_made_after_the_manifest_comes_as_it_is()
    {
        // The manifest records an empty file with the checksum of no bytes; the server then
        // delivers 5000 bytes, which are accepted all the same.
        PublishFiles(("song", []));
        var bytes = m_filesOnServer["/Android/5/resource/data/song"] = CreateBytes(5000);
        var request = Manager.Download("data/song", AppTag.Static, onDownloaded: null)!;
        m_testScene.Until(() => request.IsDone);
        Assert.Equal(bytes, File.ReadAllBytes(GetStoredPath("song")));
        Assert.True(Manager.IsDownloaded("data/song"));
    }

    [Fact]
    public void A_file_that_is_still_to_come_is_asked_for_until_it_is_there()
    {
        PublishFiles(("song", CreateBytes(100)));
        // Twenty refusals must not count as failures, so the retry count stays at 0.
        m_notReadyAnswersLeft = 20;
        var request = Manager.Download("data/song", AppTag.Static, onDownloaded: null)!;
        m_testScene.Until(() => request.IsDone);
        Assert.False(request.IsError);
        Assert.Equal(0, AppAssetManager.ResourceUrl.TotalRetryCount);
    }

    /// <summary>
    /// Each number is the count of bytes that one answer sends before it breaks off. With 0 only
    /// the head arrives, and 900,000 is the whole file, so no second request may follow.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(300_000, 270_000)]
    [InlineData(262_144, 262_144, 262_144)]
    [InlineData(0, 899_999)]
    [InlineData(900_000)]
    public void A_download_that_breaks_off_goes_on_where_it_stood(params int[] bytesBeforeBreaks)
    {
        var bytes = CreateBytes(900_000);
        PublishFiles(("song", bytes));
        foreach (int length in bytesBeforeBreaks) m_bytesBeforeBreaks.Enqueue(length);
        // The manifest says "song"; the request in capitals must find the same file.
        var request = Manager.Download("data/SONG", AppTag.Static, onDownloaded: null)!;
        m_testScene.Until(() => request.IsDone);
        Assert.False(request.IsError);
        Assert.Equal(bytes, File.ReadAllBytes(GetStoredPath("song")));
        Assert.True(Manager.IsDownloaded("data/song"));

        // Adds up what has arrived to predict the ranges. For 300,000 and 270,000 they are null,
        // "bytes=300000-" and "bytes=570000-". After a break at 0 bytes the next request again has
        // no range.
        List<string?> expectedRanges = [null];
        int receivedLength = 0;
        foreach (int length in bytesBeforeBreaks)
        {
            receivedLength += length;
            bool isComplete = receivedLength >= bytes.Length;
            if (!isComplete) expectedRanges.Add(receivedLength == 0 ? null : $"bytes={receivedLength}-");
        }
        Assert.Equal(expectedRanges, m_requestedRanges);
    }

    [Fact]
    public void Files_come_eight_at_a_time_and_the_next_begins_without_a_frame()
    {
        var files = Enumerable.Range(0, 30).Select(number => (Name: $"{number}", CreateBytes(100 + number))).ToArray();
        PublishFiles(files);
        var lastByteRelease = new TaskCompletionSource();
        m_lastByteMayBeSent = lastByteRelease.Task;
        var finishedFiles = new List<string>();
        foreach (var (name, _) in files) Manager.Download($"data/{name}", AppTag.Static, finishedFiles.Add);
        // Once the permitted number of requests has arrived, twenty more frames give a further one
        // the chance to show up wrongly.
        m_testScene.Until(() => m_requestedRanges.Count >= AppAssetManager.OrderCountMax);
        for (int i = 0; i < 20; i++) m_testScene.Scene.RunFrame();
        Assert.Equal(AppAssetManager.OrderCountMax, m_requestedRanges.Count);

        lastByteRelease.SetResult();
        // No frame runs during this wait, so the files can only be there if finished transfers
        // start the next ones by themselves. The callbacks do need a frame, which is why
        // finishedFiles is still empty afterwards.
        Assert.True(SpinWait.SpinUntil(() => files.All(file => File.Exists(GetStoredPath(file.Name))), 10_000));
        Assert.Empty(finishedFiles);
        m_testScene.Until(() => !Manager.IsDownload);
        Assert.Equal(files.Length, finishedFiles.Distinct().Count());
    }

    /// <summary>
    /// A story's script is asked for last, and names most of the story's files. If the script came last, too, the
    /// progress bar for those files would begin only when all others are there.
    /// </summary>
    [Fact]
    public async Task A_short_file_comes_before_the_long_ones_that_were_asked_for_first()
    {
        var downloadQueue = new TransferQueue(Scene.Current.GetService<HttpConnections>(), maxParallel: 1);
        TaskCompletionSource firstTransfer = new(), allStarted = new();
        var startedFiles = new List<string>();
        // Occupies the only slot while the other three are queued, so that the queue has a choice
        // when the slot becomes free.
        downloadQueue.Add(() => firstTransfer.Task, size: 1);
        foreach (var (name, size) in new[] { ("long", 1000u), ("unknown", 0u), ("script", 10u) })
            downloadQueue.Add(() =>
            {
                startedFiles.Add(name);
                if (startedFiles.Count == 3) allStarted.SetResult();
                return Task.CompletedTask;
            }, size);
        firstTransfer.SetResult();
        await allStarted.Task;
        // The shortest file comes first, and size 0, which stands for an unknown length, comes
        // last.
        Assert.Equal(["script", "long", "unknown"], startedFiles);
    }

    [Fact]
    public async Task The_longest_file_comes_beside_the_shortest_ones()
    {
        var downloadQueue = new TransferQueue(Scene.Current.GetService<HttpConnections>(), maxParallel: 2);
        var firstTransfers = new TaskCompletionSource();
        var laterTransfers = new TaskCompletionSource();
        var startCountdown = new CountdownEvent(2);
        var startedFiles = new ConcurrentBag<string>();
        // Both slots stay busy until the three files are queued. When they are released together,
        // one slot should take the shortest file and the other the longest, leaving "picture" for
        // later.
        downloadQueue.Add(() => firstTransfers.Task, size: 1);
        downloadQueue.Add(() => firstTransfers.Task, size: 1);
        foreach (var (name, size) in new[] { ("picture", 100u), ("song", 1000u), ("script", 10u) })
            downloadQueue.Add(() =>
            {
                startedFiles.Add(name);
                startCountdown.Signal();
                return laterTransfers.Task;
            }, size);
        firstTransfers.SetResult();
        // Waits on another thread and for ten seconds at most, so a queue that starts too little
        // fails the assertion below and doesn't hang the test.
        await Task.Run(() => startCountdown.Wait(10_000));
        Assert.Equal(["script", "song"], startedFiles.Order());
        startCountdown.Reset(3); // an unawaited start of the third file would fail otherwise
        laterTransfers.SetResult();
    }

    [Fact]
    public void A_download_whose_first_part_was_deleted_begins_anew()
    {
        const int fileLength = 900_000;
        var bytes = CreateBytes(fileLength);
        PublishFiles(("song", bytes));
        // This task is never completed, so the download stops at 899,999 bytes. The answer goes on
        // waiting for it even after the field gets another task.
        m_lastByteMayBeSent = new TaskCompletionSource().Task;
        var request = Manager.Download("data/song", AppTag.Static, onDownloaded: null)!;
        m_testScene.Until(() => Manager.GetOrderInfo().nowSize == fileLength - 1);
        Manager.CancelOrder();
        // The cache may be deleted only when no transfer is running, since one could still be
        // writing there.
        m_testScene.Until(() => m_testScene.Scene.GetService<HttpConnections>().RunningCount == 0);
        Directory.Delete(AppAssetManager.PathCache, recursive: true);
        // Must come before RetryOrder, or the new answer would be held back as well.
        m_lastByteMayBeSent = Task.CompletedTask;
        Manager.RetryOrder();
        m_testScene.Until(() => request.IsDone);
        Assert.Equal(bytes, File.ReadAllBytes(GetStoredPath("song")));
    }

    /// <summary>
    /// The download breaks off at 500,000 bytes, and then a file of another length lies at the address.
    /// </summary>
    [Theory]
    [InlineData(600_000)]
    [InlineData(300_000)]
    public void A_file_that_changes_on_the_server_is_not_mixed_with_the_old_one(int newLength)
    {
        // This file isn't in any manifest, so no recorded length or checksum can reveal the
        // change.
        m_filesOnServer["/list"] = CreateBytes(900_000);
        m_lastByteMayBeSent = new TaskCompletionSource().Task;
        const int bytesBeforeBreak = 500_000;
        // With the last byte held back, 499,999 bytes arrive. A range from there would get 206
        // from the new file of 600,000 bytes and 416 from the one of 300,000; in both cases the
        // old bytes must go.
        m_bytesBeforeBreaks.Enqueue(bytesBeforeBreak);
        string target = AppPath.Private + "list";
        var request = Manager.DownloadUrl(m_address + "list", target, AppTag.Static, onDownloaded: null);
        m_testScene.Until(() => Manager.GetOrderInfo().nowSize == bytesBeforeBreak - 1);
        Manager.CancelOrder();
        m_filesOnServer["/list"] = CreateBytes(newLength);
        m_lastByteMayBeSent = Task.CompletedTask;
        Manager.RetryOrder();
        m_testScene.Until(() => request.IsDone);
        Assert.Equal(CreateBytes(newLength), File.ReadAllBytes(target));
    }

    /// <summary>
    /// Null deletes the stored file; a number replaces it with that many zero bytes. At 100 the
    /// length is right, so only the content gives the damage away.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(0)]
    [InlineData(99)]
    [InlineData(100)]
    public void A_file_that_was_damaged_on_the_device_is_fetched_again(int? length)
    {
        var bytes = CreateBytes(100);
        PublishFiles(("song", bytes));
        Manager.Download("data/song", AppTag.Static, onDownloaded: null);
        m_testScene.Until(() => !Manager.IsDownload);
        if (length == null) File.Delete(GetStoredPath("song"));
        else
        {
            File.WriteAllBytes(GetStoredPath("song"), new byte[length.Value]);
            // An asset manager trusts a file that it has found undamaged, so a new one takes over.
            AppResourceManager.AssetManager = new AppAssetManager();
            // The new manager knows the file only once it has read the stored manifest.
            Manager.LoadStorageManifest();
        }
        Assert.False(Manager.IsDownloaded("data/song"));
        Manager.Download("data/song", AppTag.Static, onDownloaded: null);
        m_testScene.Until(() => !Manager.IsDownload);
        Assert.Equal(bytes, File.ReadAllBytes(GetStoredPath("song")));
    }

    [Fact]
    public void A_download_that_nobody_wants_any_more_leaves_nothing()
    {
        const int fileLength = 900_000;
        PublishFiles(("song", CreateBytes(fileLength)));
        m_lastByteMayBeSent = new TaskCompletionSource().Task;
        var request = Manager.Download("data/song", new("Screen"), _ => Assert.Fail("The download was aborted"))!;
        // The directory must exist before the download is aborted, because listing the files of a
        // missing directory further down would throw.
        m_testScene.Until(() =>
            Directory.Exists(AppAssetManager.PathCache) && Manager.GetOrderInfo().nowSize == fileLength - 1);
        // "Screen" is the only tag that asked for the file, so releasing it aborts the download.
        Manager.ReleaseTags(new("Screen"));
        Assert.Equal(AppResource.ErrorType.Abort, request.errorType);
        // The partial file is removed without a frame being run, though perhaps not at once.
        Assert.True(SpinWait.SpinUntil(() => Directory.GetFiles(AppAssetManager.PathCache).Length == 0, 10_000));
        Assert.False(File.Exists(GetStoredPath("song")));
    }

    [Fact]
    public void A_broken_file_is_fetched_anew_and_never_used()
    {
        var goodBytes = CreateBytes(5000);
        PublishFiles(("song", goodBytes));
        // Only the last byte differs. The length still fits the manifest, so the checksum has to
        // catch it.
        byte[] brokenBytes = [.. goodBytes[..^1], (byte)(goodBytes[^1] + 1)];
        m_filesOnServer["/Android/5/resource/data/song"] = brokenBytes;
        var request = Manager.Download("data/song", AppTag.Static, onDownloaded: null)!;
        // After so many failures in a row the player decides whether to go on.
        m_testScene.Until(() =>
            AppAssetManager.ResourceUrl.TotalRetryCount > AppAssetManager.ResourceUrl.MaxTotalRetry);
        Assert.False(File.Exists(GetStoredPath("song")) || Manager.IsDownloaded("data/song"));
        // The same request must succeed once the server has the good bytes, without a call of
        // RetryOrder.
        m_filesOnServer["/Android/5/resource/data/song"] = goodBytes;
        m_testScene.Until(() => request.IsDone);
        Assert.Equal(goodBytes, File.ReadAllBytes(GetStoredPath("song")));
    }

    [Fact]
    public void A_full_device_gets_nothing_written()
    {
        // The banner has 1000 bytes, 100 more than the device has free.
        m_testScene.Device.FreeByteCount = 900;
        string target = AppPath.Private + "banner.png";
        m_filesOnServer["/banner.png"] = CreateBytes(1000);
        var request = Manager.DownloadUrlNoUI(m_address + "banner.png", target, AppTag.Static,
            _ => Assert.Fail("The banner can't have come"));
        // A request that failed is done, too; the error type tells the difference.
        m_testScene.Until(() => request.IsDone);
        Assert.Equal(AppResource.ErrorType.Storage, request.errorType);
        Assert.False(File.Exists(target));
    }

    [Fact]
    public void A_download_that_nobody_sees_leaves_the_screen_lit()
    {
        m_filesOnServer["/banner.png"] = CreateBytes(1000);
        // The screen is kept on before the download begins. A download without UI must not undo
        // that when it ends, and the extra frames below give such a change time to reach the
        // device.
        AppIdleTimerDisabled.On();
        var request = Manager.DownloadUrlNoUI(
            m_address + "banner.png", AppPath.Private + "banner.png", AppTag.Static, onDownloaded: null);
        m_testScene.Until(() => request.IsDone);
        m_testScene.RunFrames();
        Assert.True(m_testScene.Device.StaysAwake);
    }

    [Fact]
    public void The_next_content_server_takes_over_from_a_dead_one()
    {
        PublishFiles(("song", CreateBytes(100)));
        // The manifest was fetched from the live server beforehand. Now the first address leads to
        // a port where this test runs no server, so the client has to move on to the second and
        // stay with it.
        SysRequestNetWorkConfig.Resource = new(["http://127.0.0.1:9/", m_address]);
        var request = Manager.Download("data/song", AppTag.Static, onDownloaded: null)!;
        m_testScene.Until(() => request.IsDone);
        Assert.True(Manager.IsDownloaded("data/song"));
        Assert.Equal(m_address, AppAssetManager.ServerUrl);
    }

    [Fact]
    public void A_container_stays_while_one_tag_holds_it()
    {
        static byte[] CreateContainer(string name) =>
            AssetContainer.Write($"data/{name}", AssetKind.Data, [], Encoding.UTF8.GetBytes("""{"paths":["x"]}"""));
        // The order matters: PublishFiles makes "top" depend on "base". Only "top" is requested
        // below, and "base" must come along.
        PublishFiles(("base.asset", CreateContainer("base.asset")), ("top.asset", CreateContainer("top.asset")));
        var request = Manager.Download("data/top.asset", AppTag.Static, onDownloaded: null)!;
        m_testScene.Until(() => request.IsDone);
        Assert.True(Manager.IsDownloaded("data/base.asset"));

        // This kind of asset stands for any other.
        var asset = Manager.Load<CacheClearAsset>("data/top.asset", new("A"));
        Assert.Equal(["x"], asset!.paths);
        // Another spelling and another tag give the same object, which "A" and "B" now both hold.
        Assert.Same(asset, Manager.Load<CacheClearAsset>("Data/Top.asset", new("B")));
        bool IsLoaded(string name) => m_testScene.Scene.Assets.Has($"data/{name}.asset");
        Manager.ReleaseTags(new("A"));
        Assert.True(IsLoaded("top") && IsLoaded("base"));
        // Releasing the asset itself for "B" unloads "top" but not what it needs; "base" goes only
        // when the whole tag is released.
        Manager.Release(asset, new("B"));
        Assert.False(IsLoaded("top"));
        Manager.ReleaseTags(new("B"));
        Assert.False(IsLoaded("base"));
    }

    /// <summary>
    /// Whether a file on the device is kept when the next manifest names it with another length or other bytes, or
    /// doesn't name it.
    /// </summary>
    [Theory]
    [InlineData(100, 100, true)]
    [InlineData(100, 101, false)]
    [InlineData(100, -100, false)]
    [InlineData(100, 0, false)]
    public void A_newer_manifest_keeps_what_did_not_change(int size, int newSize, bool isKept)
    {
        // "other" is published with the same 7 bytes both times, as a check that unchanged files
        // survive in every case.
        PublishFiles(("song", CreateBytes(size)), ("other", CreateBytes(7)));
        foreach (string name in (string[])["song", "other"]) Manager.Download($"data/{name}",
            AppTag.Static, onDownloaded: null);
        m_testScene.Until(() => !Manager.IsDownload);
        Manager.DeleteSaveData();
        // A negative size stands for a file of that length with other bytes.
        byte[] newBytes = CreateBytes(Math.Abs(newSize));
        bool hasOtherBytes = newSize < 0;
        if (hasOtherBytes) Array.Reverse(newBytes);
        if (newSize == 0) PublishFiles(("other", CreateBytes(7)));
        else PublishFiles(("song", newBytes), ("other", CreateBytes(7)));
        Assert.Equal(isKept, File.Exists(GetStoredPath("song")));
        Assert.True(File.Exists(GetStoredPath("other")));
        Assert.Equal(isKept, Manager.IsDownloaded("data/song"));
        // Being named in the manifest and being stored are separate: with the new length 101 the
        // asset is known but not downloaded.
        Assert.Equal(newSize != 0, Manager.getAsset("Data/Song") != null);
    }

    /// <summary>
    /// Null leaves the value that was saved with the manifest; the other cases overwrite either the
    /// checksum or the version.
    /// </summary>
    [Theory]
    [InlineData(null, null, true)]
    [InlineData("None", null, false)]
    [InlineData("17", null, false)]
    [InlineData(null, -1, false)]
    public void A_stored_manifest_is_used_only_with_its_record(string? checksum, int? version, bool isUsed)
    {
        PublishFiles(("song", CreateBytes(100)));
        if (checksum != null) AppSaveDataManager.SetString("ManifestChecksum", checksum);
        if (version is { } storedVersion) AppSaveDataManager.SetInt("ManifestVersion", storedVersion);
        // A second manager knows nothing of the first one's memory and has to rely on storage. A
        // manifest that it rejects is also deleted.
        var nextManager = new AppAssetManager();
        nextManager.LoadStorageManifest();
        Assert.Equal(isUsed, nextManager.IsManifestChecksum);
        Assert.Equal(isUsed, File.Exists(nextManager.PathManifest));
        Assert.Equal(isUsed, nextManager.getAsset("data/song") != null);
    }

    [Fact]
    public void A_manifest_whose_place_is_taken_waits_until_it_is_free()
    {
        // A directory at the manifest's path keeps a file from being stored there, though the
        // download itself succeeds.
        Directory.CreateDirectory(Manager.PathManifest);
        m_filesOnServer["/Android/0/manifest"] = AssetContainer.Write("manifest", AssetKind.Data, [], "{}"u8);
        Manager.DownloadManifest();
        // IsDownload alone could be false before the request has even begun, so a recorded request
        // is awaited first.
        m_testScene.Until(() => m_requestedRanges.Count > 0 && !Manager.IsDownload);
        Assert.True(Manager.IsLocalOnly);
        Directory.Delete(Manager.PathManifest);
        PublishFiles(("song", CreateBytes(100)));
        Assert.NotNull(Manager.getAsset("data/song"));
    }

    /// <summary>
    /// The first four names lead out of the data directory or are absolute paths. The manifest
    /// holds a single asset with index 0, so dependency 0 is the asset itself and 1 points past the
    /// end.
    /// </summary>
    [Theory]
    [InlineData("..")]
    [InlineData("a/../../b")]
    [InlineData("/etc/passwd")]
    [InlineData("c:\\x")]
    [InlineData("needs-itself", 0u)]
    [InlineData("needs-nothing-known", 1u)]
    public void A_manifest_that_would_do_harm_is_refused(string name, params uint[] dependencies)
    {
        var manifest = new AppManifestData
        {
            version = 1, dirs = ["data"], assets = [new() { name = name, dependencies = dependencies }]
        };
        // PublishFiles can't be used here: it waits until the manifest is accepted, which must not
        // happen.
        m_filesOnServer["/Android/0/manifest"] = AssetContainer.Write("manifest", AssetKind.Data, [],
            System.Text.Json.JsonSerializer.SerializeToUtf8Bytes(manifest, AssetLibrary.Json));
        Manager.DownloadManifest();
        m_testScene.Until(() => m_requestedRanges.Count > 0 && !Manager.IsDownload);
        Assert.True(Manager.IsLocalOnly);
        Assert.Empty(Manager.Assets);
    }
}
