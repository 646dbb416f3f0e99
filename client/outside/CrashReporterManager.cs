namespace Quorel.Outside;

/// <summary>
/// Where a service for crashes is started. No edition has one, so nobody adds it; the game's own reports go to its
/// server.
/// </summary>
public sealed class CrashReporterManager : SingletonComponent<CrashReporterManager>
{
    public void OnStart() { }
}
