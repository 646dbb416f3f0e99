using System.Diagnostics;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http.Headers;
using Microsoft.Net.Http.Headers;

namespace Quorel.Server.Http;

/// <summary>
/// Serves the packed content, whole or from a byte on. An address may name any resource version, but there is only the
/// packed one. The folder "server" isn't served: it holds the tables that players mustn't see.
/// </summary>
sealed partial class FileEndpoint(string folder, CalendarPages pages)
{
    readonly string m_folder = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;

    /// <summary>
    /// The time after which a client hears that its file is still to come, before it takes the connection for dead.
    /// </summary>
    static readonly TimeSpan s_maxWait = TimeSpan.FromSeconds(2);
    static readonly TimeSpan s_checkInterval = TimeSpan.FromMilliseconds(100);

    /// <summary>
    /// The age from which the marker "coming" counts as left behind. The program that makes the files touches the
    /// marker every second while more files are to come.
    /// </summary>
    static readonly TimeSpan s_markerTimeout = TimeSpan.FromMinutes(1);

    /// <summary>The folders whose files may still be made after the first start.</summary>
    static readonly string[] s_foldersPackedLate = ["resource/", "banner/", "scout/"];

    public async Task Answer(HttpContext context)
    {
        var (request, response) = (context.Request, context.Response);
        var (file, errorStatus) = (Find(PathOf(request)), 0);
        if (file == null) (file, errorStatus) = await WaitForFile(request.Path, context.RequestAborted);
        if (file == null)
        {
            response.StatusCode = errorStatus;
            bool isStillBeingMade = errorStatus == StatusCodes.Status503ServiceUnavailable;
            if (isStillBeingMade) response.Headers.RetryAfter = "0"; // the client may ask again at once
            return;
        }
        response.ContentType = TypeOf(file.Extension);
        if (file.Extension == ".html")
        {
            await response.WriteAsync(pages.Write(await File.ReadAllTextAsync(file.FullName),
                request.Headers["X-Uuid"].ToString()), context.RequestAborted);
            return;
        }
        response.Headers.AcceptRanges = "bytes";
        var start = 0L;
        var end = file.Length - 1;
        if (new RequestHeaders(request.Headers).Range is { Unit.Value: "bytes", Ranges: { Count: 1 } ranges })
        {
            var range = ranges.First();
            start = range.From ?? Math.Max(0, file.Length - range.To!.Value);
            if (range.From is not null && range.To is { } lastByte) end = Math.Min(end, lastByte);
            if (start > end)
            {
                response.StatusCode = StatusCodes.Status416RangeNotSatisfiable;
                response.Headers.ContentRange = new ContentRangeHeaderValue(file.Length).ToString();
                return;
            }
            response.StatusCode = StatusCodes.Status206PartialContent;
            response.Headers.ContentRange = new ContentRangeHeaderValue(start, end, file.Length).ToString();
        }
        response.ContentLength = end - start + 1;
        if (HttpMethods.IsGet(request.Method) && response.ContentLength > 0)
            await response.SendFileAsync(file.FullName, start, response.ContentLength, context.RequestAborted);
    }

    /// <summary>Gives the path of the requested file. The details of each draw are a page of their own.</summary>
    static string PathOf(HttpRequest request)
    {
        string path = request.Path;
        return int.TryParse(request.Query["scout_id"], out int scout)
            ? path.Replace(".html", $"-{scout}.html", StringComparison.Ordinal)
            : path;
    }

    FileInfo? Find(string address)
    {
        var path = Path.GetFullPath(Path.Combine(m_folder, VersionPattern().Replace(address, "")));
        bool isContent = path.StartsWith(m_folder, StringComparison.Ordinal);
        bool isForServerOnly = path.StartsWith(m_folder + "server", StringComparison.OrdinalIgnoreCase);
        if (!isContent || isForServerOnly) return null;
        var file = new FileInfo(path);
        return file.Exists ? file : null;
    }

    /// <summary>
    /// Waits for a file that is still being made, as many are right after the first start, and asks for it to be made
    /// next. If that takes long, the status tells the client to ask again.
    /// </summary>
    async Task<(FileInfo? File, int Status)> WaitForFile(string address, CancellationToken cancellation)
    {
        string name = VersionPattern().Replace(address, "");
        for (var waitTime = Stopwatch.StartNew(); ; await Task.Delay(s_checkInterval, cancellation))
        {
            // The marker "coming" is looked for before the file, as it goes right after the last file has come.
            bool isStillBeingMade = s_foldersPackedLate.Any(name.StartsWith)
                && new FileInfo(m_folder + "coming") is { Exists: true } marker
                && DateTime.UtcNow - marker.LastWriteTimeUtc < s_markerTimeout;
            if (Find(address) is { } file) return (file, StatusCodes.Status200OK);
            if (!isStillBeingMade) return (null, StatusCodes.Status404NotFound);
            if (waitTime.Elapsed > s_maxWait) return (null, StatusCodes.Status503ServiceUnavailable);
            string wantedMarkerPath = Path.Combine(m_folder, "wanted", Path.GetFileName(name.Replace('/', '+')));
            try { await File.WriteAllBytesAsync(wantedMarkerPath, [], cancellation); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The folder "wanted" is gone, because no more files are to come.
            }
        }
    }

    static string TypeOf(string extension) => extension switch
    {
        ".html" => "text/html; charset=utf-8",
        ".css" => "text/css",
        ".png" => "image/png",
        ".jpg" => "image/jpeg",
        _ => "application/octet-stream",
    };

    [GeneratedRegex("^/+(Android/([0-9]+/)?)?")]
    private static partial Regex VersionPattern();
}
