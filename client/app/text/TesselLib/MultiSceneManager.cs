using Load = Quorel.Assets.AppResourceManager.Request;

namespace TesselLib;

/// <summary>
/// Keeps several scenes at the same time and carries out requests for them, in order. Several scenes may be shown or
/// hidden in one frame.
/// </summary>
public sealed class MultiSceneManager : Component
{
    public enum RequestOp { Load, LoadAdd, LoadAddSync, Active, Inactive, Destroy, Nop, Block, Unload }

    /// <summary>The name of the manager's object, by which other scenes find it.</summary>
    public const string MANAGER_OBJECT_NAME = "MultiSceneManager";

    static MultiSceneManager? m_instance;

    readonly Dictionary<string, SceneObject> m_roots = [];
    readonly Queue<(string Scene, RequestOp Op)> m_requests = [];

    Load? m_asyncOpe;

    /// <summary>The loading of a scene for the first request of the queue; null while nothing is loaded.</summary>
    ref Load? RunningLoad => ref m_asyncOpe;
    bool m_isActivateCommonScene;

    /// <summary>Whether a scene is being loaded, or requests still wait that were made after such a load.</summary>
    public bool IsLoadingNow { get; private set; }

    public static MultiSceneManager? GetInstance() => m_instance.LiveOrNull();
    [ForPatches] public Dictionary<string, SceneObject> GetRootList() => m_roots;
    public bool isExistScene(string sceneName) => m_roots.GetValueOrDefault(sceneName).IsLive();

    /// <summary>Returns whether a Block request is queued, which keeps all other requests out.</summary>
    public bool IsBlocking() => m_requests.Contains(("", RequestOp.Block));

    protected override void Made()
    {
        if (GetInstance() == null) m_instance = this;
        else Object.Discard();
    }

    public bool Request(string sceneName, RequestOp op)
    {
        if (IsBlocking())
        {
            Sys.LogError($"Error:Request Block {sceneName} {op}");
            return false;
        }
        m_requests.Enqueue((op == RequestOp.Block ? "" : sceneName, op));
        return true;
    }

    /// <summary>Registers the root of a scene. Returns false when there is another scene of this name.</summary>
    public bool EntryScene(string sceneName, SceneObject root)
    {
        if (m_roots.GetValueOrDefault(sceneName).LiveOrNull() is { } otherRoot && otherRoot != root) return false;
        m_roots[sceneName] = root;
        return true;
    }

    public static bool Destroy(SceneObject? root)
    {
        if (!root.IsLive()) return false;
        if (GetInstance() is { } scenes && scenes.m_roots.GetValueOrDefault(root.Name) == root)
            scenes.m_roots.Remove(root.Name);
        root.Discard();
        return true;
    }

    protected override void Tick(float step)
    {
        if (!m_isActivateCommonScene)
            foreach (string name in m_roots.Keys) m_requests.Enqueue((name, RequestOp.Active));
        m_isActivateCommonScene = true;
        if (m_requests.Count == 0) IsLoadingNow = false;

        RequestOp? firstOp = null;
        for (int requestNumber = 1; m_requests.TryPeek(out var request); requestNumber++)
        {
            // A frame only handles a second request of the same kind as the first. After that any may follow.
            bool isSecondInFrame = requestNumber == 2, isOfOtherKind = request.Op != firstOp;
            if (isSecondInFrame && isOfOtherKind) return;
            bool wasLoadRunning = RunningLoad != null;
            if (!wasLoadRunning) HandleRequest(request.Scene, request.Op);
            bool hasJustBegunLoad = RunningLoad != null && !wasLoadRunning;
            if (hasJustBegunLoad || RunningLoad is { IsDone: false }) return;
            RunningLoad = null;
            m_requests.Dequeue();
            if (wasLoadRunning || request.Op is not (RequestOp.Active or RequestOp.Inactive)) return;
            firstOp ??= request.Op;
        }
    }

    void HandleRequest(string sceneName, RequestOp op)
    {
        var root = m_roots.GetValueOrDefault(sceneName).LiveOrNull();
        switch (op)
        {
            case RequestOp.Load:
                foreach (var loadedRoot in m_roots.Values) loadedRoot.Discard();
                m_roots.Clear();
                SceneLoader.LoadAdd(sceneName);
                break;
            case RequestOp.LoadAdd or RequestOp.LoadAddSync when root == null:
                var load = SceneLoader.LoadAdd(sceneName);
                if (op == RequestOp.LoadAddSync) RunningLoad = load;
                IsLoadingNow = true;
                break;
            case RequestOp.Active when root != null:
                root.Active = true;
                root.CallMethod(SceneLoader.ShownMethod, includesChildren: true);
                break;
            case RequestOp.Inactive when root != null:
                root.CallMethod(SceneLoader.HidingMethod, includesChildren: true);
                root.Active = false;
                break;
            case RequestOp.Destroy when root != null:
                Destroy(root);
                break;
            case RequestOp.Unload:
                RunningLoad = SceneLoader.UnloadUnusedAssets();
                break;
            case RequestOp.Nop or RequestOp.Block: break;
            default:
                Sys.LogError($"Error:{sceneName} {op}");
                break;
        }
    }
}
