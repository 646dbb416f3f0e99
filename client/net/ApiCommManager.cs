namespace Quorel.Net;

/// <summary>
/// Calls the server: tells it which player calls, unpacks its answers and merges them into the data store.
/// </summary>
public sealed partial class ApiCommManager : ApiCommManagerBase
{
    public DataStore DataStoreReader { get; } = new();
    public SortedList<RequestHook, IRequestHook> Hooks { get; } = [];

    /// <summary>Opens the page where the newest version of the application is found.</summary>
    public void Go2Store()
    {
        if (DataStoreReader.configData?.url_store is { Length: > 0 } page) Scene.Current.Device.Open(page);
    }

    /// <summary>Makes the game ask the server again for the data in the cache files.</summary>
    [ForPatches] public static void InitializeHashRevisonLow() => InfoCache.LowInfo.Forget();
    [ForPatches] public static void InitializeHashRevisonEvent() => InfoCache.EventInfo.Forget();

    protected override Parsing? startTask(Task task)
    {
        DataStoreReader.Purge(task.Call.Type);
        if (InfoCache.Of(task.Call.Type) is not { } cache) return null;
        return new(() => cache.Read() is { } root ? () => ApplyAnswer(task, new(root)) : null);
    }
}
