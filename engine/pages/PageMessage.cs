using System.Net;

namespace Quorel.Engine.Pages;

/// <summary>
/// An address that a page leads to and that its view doesn't follow by itself: <c>scheme://path?name=value</c>.
/// </summary>
public sealed record PageMessage(string Scheme, string Path, IReadOnlyDictionary<string, string> Arguments, string Raw)
{
    public static PageMessage Read(string address)
    {
        int scheme = address.IndexOf("://", StringComparison.Ordinal), question = address.IndexOf('?');
        var path = address[(scheme < 0 ? 0 : scheme + 3)..(question < 0 ? address.Length : question)];
        var arguments = new Dictionary<string, string>();
        foreach (var pair in question < 0
            ? []
            : address[(question + 1)..].Split('&', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = pair.Split('=', 2);
            arguments[WebUtility.UrlDecode(parts[0])] = parts.Length > 1 ? WebUtility.UrlDecode(parts[1]) : "";
        }
        return new(scheme < 0 ? "" : address[..scheme].ToLowerInvariant(), path.Trim('/'), arguments, address);
    }
}
