/*
 * Splits an address into scheme, path and arguments by plain text searches. PageView.Follow passes
 * it the address of each tapped link and looks the scheme up among the reported ones.
 */
using System.Net;

namespace Quorel.Engine.Pages;

/// <summary>
/// An address that a page leads to and that its view doesn't follow by itself: <c>scheme://path?name=value</c>.
/// </summary>
public sealed record PageMessage(string Scheme, string Path, IReadOnlyDictionary<string, string> Arguments, string Raw)
{
    public static PageMessage Read(string address)
    {
        int schemeEnd = address.IndexOf("://", StringComparison.Ordinal), queryStart = address.IndexOf('?');
        int pathStart = schemeEnd < 0 ? 0 : schemeEnd + "://".Length;
        int pathEnd = queryStart < 0 ? address.Length : queryStart;
        var arguments = new Dictionary<string, string>();
        foreach (var argument in queryStart < 0
            ? []
            : address[(queryStart + 1)..].Split('&', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = argument.Split('=', 2);
            // Split at the first "=" only, so a value may hold more of them; a repeated name keeps
            // its last value.
            arguments[WebUtility.UrlDecode(parts[0])] = parts.Length > 1 ? WebUtility.UrlDecode(parts[1]) : "";
        }
        string scheme = schemeEnd < 0 ? "" : address[..schemeEnd].ToLowerInvariant();
        return new(scheme, address[pathStart..pathEnd].Trim('/'), arguments, address);
    }
}
