using System.Text.Json;

namespace Quorel.Platform;

/// <summary>A login, in the publisher's own format.</summary>
public sealed record QxAuth
{
    public string? mid { get; init; }
    public string? accessKey { get; init; }
    public string? account { get; init; }
    public string? nickname { get; init; }
    public string? avatar { get; init; }
    public string? big_avatar { get; init; }
    public string? expire { get; init; }
    public string? activated { get; init; }
    public string? isTourist { get; init; }
    public string? isAuthentication { get; init; }

    public override string ToString() => JsonSerializer.Serialize(this);
}
