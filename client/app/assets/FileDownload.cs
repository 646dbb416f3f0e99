using System.Buffers;
using System.Net;
using System.Net.Http.Headers;
using Microsoft.Win32.SafeHandles;
using Quorel.Engine.Assets;
using Quorel.Engine.Net;
using ErrorType = Quorel.Assets.AppResource.ErrorType;

namespace Quorel.Assets;

/// <summary>
/// Downloads a file without holding up the game. When an attempt breaks off, the next one continues it. The file only
/// gets to its place when it is whole.
/// </summary>
/// <param name="asset">The file in the manifest, whose checksum the download must have. When null, or when the manifest
/// was written before the file, only the length is checked.</param>
sealed class FileDownload(string targetPath, AppAsset? asset, HttpConnections connections)
{
    const int StreamBufferSize = 262144;

    /// <summary>The number of pieces that may arrive while the checksum of earlier ones is still computed.</summary>
    const int MaxPendingChecksums = 4;

    /// <summary>The most bytes of a file whose length is unknown.</summary>
    const uint MaxUnknownSize = 64 << 20;

    static int s_downloadCount;

    readonly string m_path = AppAssetManager.PathCache + Interlocked.Increment(ref s_downloadCount);

    /// <summary>Makes an attempt wait for a stopped one, which may still be at its last piece.</summary>
    readonly SemaphoreSlim m_attemptLock = new(1);

    /// <summary>The checksum of all bytes so far, computed while the next pieces arrive.</summary>
    Task<ulong> m_checksum = Task.FromResult(Fnv.Start64);
    uint m_writtenSize;
    volatile uint m_receivedSize;
    volatile int m_stillMakingAnswerCount;
    volatile bool m_isTransferring;

    /// <summary>The size of the whole file in bytes, or 0 while it is unknown.</summary>
    volatile uint m_sizeMax = asset?.Size ?? 0;

    /// <summary>The number of bytes that have arrived.</summary>
    public uint Size => m_receivedSize;
    public uint SizeMax => m_sizeMax;

    /// <summary>How often the server has said that it is still making the file.</summary>
    public int StillMakingAnswerCount => m_stillMakingAnswerCount;

    /// <summary>Whether an attempt is under way, not only waiting.</summary>
    public bool IsTransferring => m_isTransferring;

    /// <summary>Downloads what is missing of the file. The result of a stopped attempt means nothing.</summary>
    public async Task<ErrorType> Fetch(string url, CancellationToken cancellation)
    {
        await m_attemptLock.WaitAsync(CancellationToken.None);
        try
        {
            if (cancellation.IsCancellationRequested) return ErrorType.Abort;
            m_isTransferring = true;
            // The device may empty the cache folder at any time.
            if (m_writtenSize > 0 && new FileInfo(m_path) is var file && (!file.Exists || file.Length < m_writtenSize))
                ResetPartial();
            if (m_writtenSize == 0 && asset != null && asset.IsDownloaded()) return ErrorType.None;
            bool isComplete = m_writtenSize > 0 && m_writtenSize == m_sizeMax;
            if (!isComplete && await Receive(url, cancellation) is not ErrorType.None and var error) return error;
            return await VerifyAndMove();
        }
        catch (OperationCanceledException) { return ErrorType.TimeOut; }
        catch (Exception e)
        {
            App.LogWarning($"{url}: {e.Message}");
            return ErrorType.Web;
        }
        finally
        {
            m_isTransferring = false;
            m_attemptLock.Release();
        }
    }

    /// <summary>Deletes what has arrived.</summary>
    public async Task DeletePartial()
    {
        await m_attemptLock.WaitAsync();
        ResetPartial();
        m_attemptLock.Release();
    }

    async Task<ErrorType> Receive(string url, CancellationToken cancellation)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, url);
        if (m_writtenSize > 0) request.Headers.Range = new RangeHeaderValue(m_writtenSize, to: null);
        using var answer = await connections.Send(request, cancellation, () => m_stillMakingAnswerCount++);
        // The server has another file at this address now, so what has arrived is of no use.
        if (answer.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable
            || answer.Content.Headers.ContentRange?.Length is { } length && length != m_sizeMax)
        {
            ResetPartial();
            return ErrorType.Hash;
        }
        if (!answer.IsSuccessStatusCode) return ErrorType.Web;
        // A server that doesn't support ranges sends the file from its start.
        if (answer.StatusCode != HttpStatusCode.PartialContent) ResetPartial();
        bool isLengthKnown = m_sizeMax > 0 || answer.Content.Headers.ContentLength != null;
        if (m_sizeMax == 0)
            m_sizeMax = (uint)Math.Min(answer.Content.Headers.ContentLength ?? MaxUnknownSize, uint.MaxValue);
        await using var stream = await answer.Content.ReadAsStreamAsync(cancellation);
        if (OpenPartial() is not { } file) return ErrorType.Write;
        using (file)
        {
            var error = await Receive(stream, file, cancellation);
            // The length of an answer in pieces is only known at its end.
            if (!isLengthKnown) m_sizeMax = error == ErrorType.None ? m_writtenSize : 0;
            return error;
        }
    }

    async Task<ErrorType> Receive(Stream stream, SafeFileHandle file, CancellationToken cancellation)
    {
        var pendingChecksums = new Queue<Task>();
        while (true)
        {
            byte[] buffer = ArrayPool<byte>.Shared.Rent(StreamBufferSize);
            var (receivedLength, outcome) = await FillBuffer(stream, buffer, cancellation);
            if (Append(file, buffer.AsSpan(0, receivedLength)) is not ErrorType.None and var error) return error;
            pendingChecksums.Enqueue(m_checksum = AddToChecksum(m_checksum, buffer, receivedLength));
            if (outcome is { } finalResult) return finalResult;
            // The file is longer than it should be, so it will be refused, and the rest needn't be read.
            if (m_writtenSize > m_sizeMax) return ErrorType.None;
            if (pendingChecksums.Count == MaxPendingChecksums) await pendingChecksums.Dequeue();
        }
    }

    /// <summary>Adds a piece to the checksum of those before it, and returns its buffer to the pool.</summary>
    static Task<ulong> AddToChecksum(Task<ulong> previousChecksum, byte[] buffer, int count) => Task.Run(async () =>
    {
        ulong checksum = await previousChecksum;
        checksum = Fnv.Hash64(buffer.AsSpan(0, count), checksum);
        ArrayPool<byte>.Shared.Return(buffer);
        return checksum;
    });

    /// <summary>Reads until the buffer is full or the answer ends. The result is null while more may come.</summary>
    async Task<(int Count, ErrorType? Result)> FillBuffer(Stream stream, byte[] buffer, CancellationToken cancellation)
    {
        int length = 0;
        try
        {
            while (length < buffer.Length)
            {
                int readLength = await stream.ReadAsync(buffer.AsMemory(length), cancellation);
                if (readLength == 0) return (length, ErrorType.None);
                length += readLength;
                m_receivedSize = m_writtenSize + (uint)length;
            }
            return (length, null);
        }
        // The bytes that came before the connection broke are kept.
        catch (Exception e) when (e is IOException or OperationCanceledException) { return (length, ErrorType.Web); }
    }

    SafeFileHandle? OpenPartial()
    {
        try
        {
            Directory.CreateDirectory(AppAssetManager.PathCache);
            return File.OpenHandle(m_path, FileMode.OpenOrCreate, FileAccess.Write);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }

    ErrorType Append(SafeFileHandle file, ReadOnlySpan<byte> piece)
    {
        if (m_sizeMax > m_writtenSize && !AppAssetManager.IsStorageSize(m_sizeMax - m_writtenSize))
            return ErrorType.Storage;
        try
        {
            RandomAccess.Write(file, piece, m_writtenSize);
            m_writtenSize += (uint)piece.Length;
            return ErrorType.None;
        }
        catch (IOException)
        {
            return AppAssetManager.IsStorageSize((uint)piece.Length) ? ErrorType.Write : ErrorType.Storage;
        }
    }

    async Task<ErrorType> VerifyAndMove()
    {
        bool isWhole = m_writtenSize == m_sizeMax;
        if (asset is { Size: not 0 }) isWhole = asset.IsSame(m_writtenSize, await m_checksum);
        if (!isWhole)
        {
            ResetPartial();
            return ErrorType.Hash;
        }
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(targetPath)!);
            File.Move(m_path, targetPath, overwrite: true);
            // The next attempt has no partial file to go on with. The game may begin one before it hears that this one
            // has succeeded, and then finds the whole file.
            m_writtenSize = 0;
            m_checksum = Task.FromResult(Fnv.Start64);
            AppPath.SetNoBackupFlag(targetPath);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return ErrorType.Write; }
        asset?.MarkDownloaded();
        return ErrorType.None;
    }

    void ResetPartial()
    {
        if (File.Exists(m_path)) File.Delete(m_path);
        // The next file at this address may have another length.
        m_sizeMax = asset?.Size ?? 0;
        m_writtenSize = m_receivedSize = 0;
        m_checksum = Task.FromResult(Fnv.Start64);
    }
}
