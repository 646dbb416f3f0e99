/*
 * Works off scene requests with a state machine in which m_proc is the next step of
 * m_currentRequest. SetRequest only queues; Tick takes a new request when m_proc is None and lets
 * Advance do one step, until Finish resets the state and calls the requester back. The loader
 * hands back no root: the RootScene component on a loaded root registers it through SetRootScene,
 * and names are looked up in that list. SetActiveScene bypasses the queue and acts at once.
 */
using TesselLib.DelegateMethodType;
using Load = Quorel.Assets.AppResourceManager.Request;

namespace TesselLib;

/// <summary>
/// Loads, shows, hides and removes scenes that exist at the same time: one request after the other, one step a frame.
/// </summary>
public sealed class SceneTransitionManager : Component
{
    public enum enRequestType { None, Load, Remove, Activate, Inactivate }
    /// <summary>
    /// The order matters: IsNowLoading compares by range, so a step placed between
    /// CheckSceneOverlap and Remove counts as loading.
    /// </summary>
    public enum enProc
    {
        None, CheckSceneOverlap, LoadInit, Load, RemoveInit, Remove, UnloadUnusedAssets, Activate, Inactivate, Fin
    }

    /// <summary>
    /// SceneNameList is the request's own copy, so the overlap check can delete names from it
    /// without changing the caller's collection.
    /// </summary>
    sealed record Request(enRequestType RequestType, List<string> SceneNameList,
        DelegateCallback_NoReturnArg0? FinishedEvent);

    /// <summary>The frames without work after which no scene counts as loading any more.</summary>
    const int IdleFrames = 3;

    static SceneTransitionManager? m_instance;

    readonly Queue<Request> m_requestQueue = [];
    readonly Queue<string> m_removeSceneNameQueue = [];
    readonly List<SceneObject> m_listRootSceneObj = [];
    /// <summary>
    /// Set whenever m_proc is not None, which is what lets Tick pass it on without a null check.
    /// </summary>
    Request? m_currentRequest;
    enProc m_proc;
    Load? m_opeLoadScene, m_opeUnloadUnusedAssets;
    /// <summary>
    /// m_cntLoadScene counts the finished loads of the current request and is also the index of the
    /// name to load next.
    /// </summary>
    int m_cntLoadScene, m_cntProcIsNoneContinue;
    ref int IdleFrameCount => ref m_cntProcIsNoneContinue;
    ref Load? SceneLoad => ref m_opeLoadScene;
    ref Load? AssetUnload => ref m_opeUnloadUnusedAssets;

    /// <summary>Whether requests are accepted, as they are from the manager's first frame on.</summary>
    public bool IsAllowRequest { get; private set; }

    public static SceneTransitionManager? GetInstance() => m_instance.LiveOrNull();

    protected override void Made()
    {
        if (GetInstance() == null) m_instance = this;
        else Sys.LogError("SceneTransitionManager: m_instance is not null!");
    }

    protected override void Begin() => IsAllowRequest = true;

    /// <summary>Queues a request for several scenes. Returns false while no requests are accepted yet.</summary>
    public bool SetRequest(enRequestType reqType, IEnumerable<string> sceneList,
        DelegateCallback_NoReturnArg0? reqFinEvent)
    {
        if (!IsAllowRequest)
        {
            Sys.LogWarning("シーン遷移リクエストの準備ができていません！"); // not ready for requests yet
            return false;
        }
        var request = new Request(reqType, [.. sceneList], reqFinEvent);
        m_requestQueue.Enqueue(request);
        Sys.Log(
            $"シーン遷移リクエストがセットされました。[reqType]:{reqType}, " // a request was queued
                + $"[sceneList]:{string.Concat(request.SceneNameList.Select(static name => name + ", "))}");
        return true;
    }

    [ForPatches]
    public bool SetRequest(enRequestType reqType, string sceneName, DelegateCallback_NoReturnArg0? reqFinEvent) =>
        SetRequest(reqType, [sceneName], reqFinEvent);

    /// <summary>
    /// The range check covers the frame in which a load or removal starts, when the idle count may
    /// still be 3. After Finish the count goes 1, 2, 3 in the following frames, so this turns false
    /// in the third, unless new work begins.
    /// </summary>
    [ForPatches] public bool IsNowLoading() =>
        IdleFrameCount < IdleFrames || m_proc is >= enProc.CheckSceneOverlap and <= enProc.Remove;
    public void SetRootScene(SceneObject rootObj) => m_listRootSceneObj.Add(rootObj);
    public bool IsExistScene(string sceneName) => Find(sceneName) != null;
    /// <summary>
    /// Roots discarded elsewhere can stay in the list, so dead ones are skipped here.
    /// </summary>
    SceneObject? Find(string sceneName) => m_listRootSceneObj.Find(root => root.IsLive() && root.Name == sceneName);

    [ForPatches] public SceneObject? GetRootSceneObj(string sceneName)
    {
        var root = Find(sceneName);
        Sys.Assert(root != null, "指定した名前のシーンのルートオブジェクトは存在しません！"); // no such scene
        return root;
    }

    /// <summary>Shows or hides a scene at once, without waiting for the queued requests.</summary>
    [ForPatches] public void SetActiveScene(string sceneName, bool isActive)
    {
        if (Find(sceneName) is { } root) SetRootActive(root, isActive);
        else Sys.LogError("SceneTransitionManager.SetActiveScene, 指定された名前のシーンはロードされていません"); // not loaded
    }

    /// <summary>Shows or hides a scene and tells its components, but only when that is a change.</summary>
    static void SetRootActive(SceneObject root, bool isActive)
    {
        if (root.Active == isActive) return;
        // The hiding call comes before the root is switched off and the shown call after it is
        // switched on, so both reach components while the root is active.
        if (!isActive) root.CallMethod(SceneLoader.HidingMethod, includesChildren: true);
        root.Active = isActive;
        if (isActive) root.CallMethod(SceneLoader.ShownMethod, includesChildren: true);
    }

    protected override void Tick(float step)
    {
        // Counted before a request is taken, so the frame that starts one still counts as idle;
        // the reset to 0 follows a frame later.
        int framesWithoutWork = m_proc == enProc.None ? IdleFrameCount + 1 : 0;
        IdleFrameCount = Math.Min(framesWithoutWork, IdleFrames);
        if (m_proc == enProc.None && m_requestQueue.TryDequeue(out m_currentRequest))
            m_proc = m_currentRequest.RequestType switch
            {
                enRequestType.Load => enProc.CheckSceneOverlap,
                enRequestType.Remove => enProc.RemoveInit,
                enRequestType.Activate => enProc.Activate,
                enRequestType.Inactivate => enProc.Inactivate,
                _ => enProc.None,
            };
        if (m_proc == enProc.None) return;
        Sys.Log($"シーン遷移処理ステップ : {m_proc}"); // the step
        Advance(m_currentRequest!);
    }

    void Advance(Request request)
    {
        switch (m_proc)
        {
            case enProc.CheckSceneOverlap:
                // Checked when the request starts, not when it is queued, so scenes loaded by
                // earlier requests are noticed too.
                request.SceneNameList.RemoveAll(IsLoadedAlready);
                m_cntLoadScene = 0;
                // An empty list must end here, as LoadNext would read its first name.
                if (request.SceneNameList.Count == 0) Finish(request);
                else LoadNext(request);
                break;
            case enProc.Load:
                if (!SceneLoad!.IsDone) break;
                // With two names, the first finished load makes the count 1 and starts name 1; the
                // second makes it 2 and ends the loading.
                if (++m_cntLoadScene == request.SceneNameList.Count) m_proc = enProc.Fin;
                else LoadNext(request);
                break;
            case enProc.RemoveInit:
                foreach (string name in request.SceneNameList) m_removeSceneNameQueue.Enqueue(name);
                m_proc = enProc.Remove;
                break;
            case enProc.Remove:
                // One scene goes per frame, and unloading starts in the frame that finds the queue
                // empty. Three names thus take one frame to queue, three to remove and a fifth to
                // start unloading.
                if (m_removeSceneNameQueue.TryDequeue(out string? sceneName)) Remove(sceneName);
                else
                {
                    AssetUnload = SceneLoader.UnloadUnusedAssets();
                    m_proc = enProc.UnloadUnusedAssets;
                }
                break;
            case enProc.UnloadUnusedAssets:
                if (AssetUnload!.IsDone) Finish(request);
                break;
            case enProc.Activate or enProc.Inactivate:
                foreach (var root in m_listRootSceneObj)
                    if (root.IsLive() && request.SceneNameList.Contains(root.Name))
                        SetRootActive(root, m_proc == enProc.Activate);
                m_proc = enProc.Fin;
                break;
            default:
                Finish(request);
                break;
        }
    }

    bool IsLoadedAlready(string sceneName)
    {
        if (!IsExistScene(sceneName)) return false;
        Sys.Log("シーンのロードリクエストに既に展開済みのシーン含まれていたためリクエストから削除しました : " + sceneName); // loaded already
        return true;
    }

    void LoadNext(Request request)
    {
        SceneLoad = SceneLoader.LoadAdd(request.SceneNameList[m_cntLoadScene]);
        m_proc = enProc.Load;
    }

    void Remove(string sceneName)
    {
        // A name without a live root is skipped, though it still uses up its frame.
        if (Find(sceneName) is not { } root) return;
        root.Discard();
        m_listRootSceneObj.Remove(root);
    }

    void Finish(Request request)
    {
        // The state is cleared before the callback, so the callback can queue a follow-up request,
        // which a later Tick takes up.
        m_currentRequest = null;
        m_proc = enProc.None;
        request.FinishedEvent?.Invoke();
    }
}
