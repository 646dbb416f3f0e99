using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>Opens containers and loads their assets: at once, on another thread, or one after another.</summary>
public sealed class AppAssetBundleManager(AppAssetManager parent)
{
    /// <summary>
    /// How many unfinished loads are looked at in a frame: of those that run side by side, and of the queued ones.
    /// </summary>
    const int AsyncCountMax = 3, QueueCountMax = 2;

    readonly LinkedList<AppAssetJob> m_asyncs = [], m_queues = [];
    LinkedList<AppAssetJob> ParallelJobs => m_asyncs;
    LinkedList<AppAssetJob> QueuedJobs => m_queues;

    /// <summary>Whether an asset is being unpacked or waits for its turn.</summary>
    public bool IsLoading => ParallelJobs.Count + QueuedJobs.Count > 0;

    public T? Load<T>(Tag tagName, AppAssetBundle asset) where T : class
    {
        if (!asset.Open(tagName, isDependency: false)) return null;
        asset.ReadAhead();
        return asset.GetObj<T>(tagName);
    }

    /// <summary>Unpacks an asset on another thread. The tag holds the asset once the callback gets it.</summary>
    public Request LoadAsync<T>(Tag tagName, AppAssetBundle asset, Action<T?>? onLoaded) where T : class
    {
        if (asset.IsOpen || !asset.Open(tagName, isDependency: false)) return LoadNow(tagName, asset, onLoaded);
        var unpacking = asset.Unpack();
        return AddJob(ParallelJobs,
            new(tagName, () => unpacking.IsCompleted, () => onLoaded?.Invoke(Load<T>(tagName, asset))));
    }

    public Request LoadQueue<T>(Tag tagName, AppAssetBundle asset, Action<T?>? onLoaded) where T : class =>
        asset.IsOpen ? LoadNow(tagName, asset, onLoaded) : Queue(tagName, asset, onLoaded);

    /// <summary>
    /// Queues an asset, which is unpacked on another thread when its turn comes, so that a page of pictures doesn't
    /// hold up a frame.
    /// </summary>
    Request Queue<T>(Tag tagName, AppAssetBundle asset, Action<T?>? onLoaded) where T : class
    {
        Task? unpacking = null;
        return AddJob(QueuedJobs, new(tagName, IsReady, () => onLoaded?.Invoke(Load<T>(tagName, asset))));

        bool IsReady()
        {
            if (unpacking == null)
            {
                bool mustUnpack = !asset.IsOpen && asset.Open(tagName, isDependency: false);
                unpacking = mustUnpack ? asset.Unpack() : Task.CompletedTask;
            }
            return unpacking.IsCompleted;
        }
    }

    static Request AddJob(LinkedList<AppAssetJob> jobs, AppAssetJob job)
    {
        jobs.AddLast(job);
        return job.Request;
    }

    Request LoadNow<T>(Tag tagName, AppAssetBundle asset, Action<T?>? onLoaded) where T : class
    {
        onLoaded?.Invoke(Load<T>(tagName, asset));
        return Request.Done;
    }

    /// <summary>Downloads a container and all its dependencies.</summary>
    public Request Download(Tag tagName, AppAssetBundle asset, Action<string>? finishDel)
    {
        var dependencyRequests = asset.Dependencies.Select(dependency => Download(tagName,
            dependency, finishDel: null)).ToList();
        var request = asset.Download(tagName, finishDel);
        request.AddChild(dependencyRequests);
        return request;
    }

    public void Release(object obj, Tag tagName)
    {
        if (Scene.Current.Assets.PathOf(obj) is { } path) parent.getAssetBundle(path)?.ReleaseObject(tagName);
    }

    public void ReleaseTags(Tag tagName)
    {
        foreach (var jobs in (LinkedList<AppAssetJob>[])[ParallelJobs, QueuedJobs])
            foreach (var job in jobs) job.Abort(tagName);
        foreach (var asset in parent.Bundles.Values) asset.ReleaseTag(tagName);
    }

    public void ReleaseAll()
    {
        AbortAll();
        foreach (var asset in parent.Bundles.Values) asset.Release();
    }

    public void AbortAll()
    {
        foreach (var jobs in (LinkedList<AppAssetJob>[])[ParallelJobs, QueuedJobs])
        {
            foreach (var job in jobs) job.Abort();
            jobs.Clear();
        }
    }

    public void Update()
    {
        Update(ParallelJobs, AsyncCountMax);
        Update(QueuedJobs, QueueCountMax);
    }

    static void Update(LinkedList<AppAssetJob> jobs, int maxUnfinished)
    {
        // A job's callback may release everything and empty this list, so a node only counts while it is in the list.
        for (var node = jobs.First; node != null && maxUnfinished > 0;)
        {
            var nextNode = node.Next;
            node.Value.Update();
            if (!node.Value.IsDone) maxUnfinished--;
            else if (node.List == jobs) jobs.Remove(node);
            bool isNextStillInList = nextNode?.List == jobs;
            node = isNextStillInList ? nextNode : null;
        }
    }
}
