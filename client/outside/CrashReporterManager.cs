namespace Quorel.Outside;

/// <summary>The place to start an outside crash service. No edition has one: the server gets the reports.</summary>
public sealed class CrashReporterManager : SingletonComponent<CrashReporterManager>
{
    public void OnStart() { }
}
