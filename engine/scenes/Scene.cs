using System.Collections;
using Quorel.Engine.Assets;

namespace Quorel.Engine.Scenes;

/// <summary>Parts of a frame in which the engine's own services work.</summary>
public enum FramePart { Touches, Layout, Draw }

/// <summary>
/// The tree of all objects, and the order in which a frame runs: posted work, begins, fixed ticks, touches, ticks,
/// routines, animations, after-ticks, ends, layout, drawing, and last the routines that wait for the frame's end. There
/// is one scene at a time.
/// </summary>
public sealed class Scene : IDisposable
{
    static Scene? s_current;
    readonly CallList m_ticks = new(), m_animates = new(), m_afterTicks = new(), m_fixedTicks = new(), m_pauses = new();
    readonly List<Component> m_componentsToBegin = [];
    readonly List<IMortal> m_thingsToEnd = [];
    readonly List<Routine> m_routines = [];
    readonly List<Action>[] m_frameActions = [[], [], []];
    readonly Dictionary<Type, object> m_servicesByType = [];
    readonly Lock m_postLock = new();
    List<Action> m_postedActions = [], m_runningActions = [];
    double m_lastFrameTime, m_unspentFixedTime;

    public Scene(IClock clock, IPainter painter, ITouches touches, ISpeaker? speaker = null)
    {
        if (s_current != null)
            throw new InvalidOperationException("A scene is running; dispose of it before the next one starts");
        (Clock, Painter, Touches, Speaker) = (clock, painter, touches, speaker ?? new SilentSpeaker(clock));
        Time.Reset();
        m_lastFrameTime = clock.Seconds;
        s_current = this;
        Root = SceneObject.CreateRoot("Scene", isInScene: true);
    }

    public static Scene Current =>
        s_current ?? throw new InvalidOperationException("No scene is running; make one first");
    public static bool IsRunning => s_current != null;

    public SceneObject Root { get; }
    public IClock Clock { get; }
    public IPainter Painter { get; }
    public ITouches Touches { get; }
    public ISpeaker Speaker { get; }

    /// <summary>The machine that the game runs on; by default a stand-in with a folder for temporary files.</summary>
    public IDevice Device { get; init; } =
        new SilentDevice(Path.Combine(Path.GetTempPath(), $"quorel-{Environment.ProcessId}"));

    /// <summary>The loaded assets by path. The program may set a library that was filled beforehand.</summary>
    public AssetLibrary Assets { get; set; } = new();

    /// <summary>
    /// Called with an exception out of a callback, after which the frame goes on. While null, exceptions end the frame.
    /// </summary>
    public Action<Exception>? OnFailure { get; set; }

    /// <summary>
    /// The scene's one object of this class, made when it is first asked for and disposed of with the scene.
    /// </summary>
    public T GetService<T>() where T : class, new()
    {
        if (m_servicesByType.TryGetValue(typeof(T), out object? existingService)) return (T)existingService;
        var newService = new T();
        m_servicesByType[typeof(T)] = newService;
        return newService;
    }

    /// <summary>Runs the action in its part of every frame.</summary>
    public void AddFrameAction(FramePart part, Action action) => m_frameActions[(int)part].Add(action);

    /// <summary>Runs the action on the main thread, at the start of the next frame. From any thread.</summary>
    public void RunNextFrame(Action action)
    {
        lock (m_postLock) m_postedActions.Add(action);
    }

    /// <summary>
    /// An object by its name, by its path from the top, "/a/b", or by the end of its path, "a/b". Objects that are on
    /// are found first.
    /// </summary>
    public SceneObject? Find(string path) => path.StartsWith('/') ? Root.FindChild(path.AsSpan(1))
        : (path.Contains('/') ? Root.FindChild(path) : null) ?? Root.FindByPath(path);

    /// <param name="isDrawn">Whether the frame is drawn. Everything else runs in any case.</param>
    public void RunFrame(bool isDrawn = true)
    {
        UpdateTime();
        RunPosted();
        CallBegins();
        RunFixedTicks();
        Touches.Read();
        RunFrameActions(FramePart.Touches);
        m_ticks.Call(static (c, step) => c.CallTick(step), Time.Step, OnFailure);
        RunRoutines(isFrameEnd: false);
        m_animates.Call(static (c, step) => c.CallAnimate(step), Time.Step, OnFailure);
        CallBegins();
        m_afterTicks.Call(static (c, step) => c.CallAfterTick(step), Time.Step, OnFailure);
        EndDiscarded();
        CallBegins();
        RunFrameActions(FramePart.Layout);
        if (isDrawn) RunFrameActions(FramePart.Draw);
        RunRoutines(isFrameEnd: true);
        EndDiscarded();
    }

    /// <summary>Whether the application is in the background. Frames go on meanwhile.</summary>
    public bool IsInBackground { get; private set; }

    /// <summary>Tells every active component that the application went away or came back.</summary>
    public void SetInBackground(bool isInBackground)
    {
        IsInBackground = isInBackground;
        m_pauses.Call(static (component, background) => component.CallPaused(isInBackground: background > 0),
            isInBackground ? 1 : 0, OnFailure, alsoBeforeBegin: true);
        m_lastFrameTime = Clock.Seconds; // the time until now doesn't count for the game
    }

    void UpdateTime()
    {
        double now = Clock.Seconds;
        // A film that is being recorded has even steps, however long its frames take.
        bool isRecording = Time.RecordingFrameRate > 0;
        Time.RealStep = isRecording
            ? 1f / Time.RecordingFrameRate
            : (float)Math.Min(now - m_lastFrameTime, Time.LongestStep);
        Time.RealNow += isRecording ? Time.RealStep : now - m_lastFrameTime;
        Time.Step = Time.RealStep * Time.Scale;
        const float shareOfNewStep = 0.2f;
        Time.SmoothStep = Time.Frame == 0 ? Time.Step : float.Lerp(Time.SmoothStep, Time.Step, shareOfNewStep);
        Time.UpdateStepWithoutHitches();
        Time.Now += Time.Step;
        Time.Frame++;
        m_lastFrameTime = now;
    }

    void RunPosted()
    {
        lock (m_postLock) (m_postedActions, m_runningActions) = (m_runningActions, m_postedActions);
        foreach (var action in m_runningActions) RunSafely(action);
        m_runningActions.Clear();
    }

    void CallBegins()
    {
        // A begin may add components whose begin is due in the same round.
        for (int i = 0; i < m_componentsToBegin.Count; i++)
        {
            var component = m_componentsToBegin[i];
            try { if (!component.IsDiscarded) component.CallBegin(); }
            catch (Exception e) when (OnFailure != null) { OnFailure(e); }
        }
        m_componentsToBegin.Clear();
    }

    void RunFixedTicks()
    {
        m_unspentFixedTime += Time.Step;
        float frameStep = Time.Step;
        for (; m_unspentFixedTime >= Time.FixedStep; m_unspentFixedTime -= Time.FixedStep)
        {
            Time.Step = Time.FixedStep;
            Time.IsFixedTick = true;
            Time.FixedNow += Time.FixedStep;
            m_fixedTicks.Call(static (c, step) => c.CallFixedTick(step), Time.FixedStep, OnFailure);
        }
        Time.Step = frameStep;
        Time.IsFixedTick = false;
    }

    void RunFrameActions(FramePart part)
    {
        foreach (var action in m_frameActions[(int)part]) action();
    }

    void RunRoutines(bool isFrameEnd)
    {
        int routineCount = m_routines.Count;
        for (int i = 0; i < routineCount; i++)
        {
            var routine = m_routines[i];
            if (routine.WaitsForFrameEnd != isFrameEnd) continue;
            try { routine.Step(Time.Now); }
            catch (Exception e) when (OnFailure != null) { routine.Stop(); OnFailure(e); }
        }
        if (isFrameEnd) m_routines.RemoveAll(static routine => !routine.IsPending);
    }

    internal Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (routine.Step(Time.Now)) m_routines.Add(routine);
        return routine;
    }

    internal void AddCallbacks(Component component)
    {
        var callbacks = CallbacksOf.Type(component.GetType());
        if (callbacks.HasFlag(Callbacks.Tick)) m_ticks.Add(component);
        if (callbacks.HasFlag(Callbacks.Animate)) m_animates.Add(component);
        if (callbacks.HasFlag(Callbacks.AfterTick)) m_afterTicks.Add(component);
        if (callbacks.HasFlag(Callbacks.FixedTick)) m_fixedTicks.Add(component);
        if (callbacks.HasFlag(Callbacks.Paused)) m_pauses.Add(component);
    }

    internal void RemoveCallbacks(Component component)
    {
        var callbacks = CallbacksOf.Type(component.GetType());
        if (callbacks.HasFlag(Callbacks.Tick)) m_ticks.Remove(component);
        if (callbacks.HasFlag(Callbacks.Animate)) m_animates.Remove(component);
        if (callbacks.HasFlag(Callbacks.AfterTick)) m_afterTicks.Remove(component);
        if (callbacks.HasFlag(Callbacks.FixedTick)) m_fixedTicks.Remove(component);
        if (callbacks.HasFlag(Callbacks.Paused)) m_pauses.Remove(component);
    }

    internal void BeginLater(Component component) => m_componentsToBegin.Add(component);
    internal void EndLater(IMortal thing) => m_thingsToEnd.Add(thing);

    void EndDiscarded()
    {
        // The end of an object or component may discard others, which end in the same round.
        for (int i = 0; i < m_thingsToEnd.Count; i++)
        {
            try
            {
                if (m_thingsToEnd[i] is SceneObject thing) thing.End();
                else if (m_thingsToEnd[i] is Component component)
                {
                    component.End();
                    component.Object.RemoveComponent(component);
                }
            }
            catch (Exception e) when (OnFailure != null) { OnFailure(e); }
        }
        m_thingsToEnd.Clear();
    }

    void RunSafely(Action action)
    {
        try { action(); }
        catch (Exception e) when (OnFailure != null) { OnFailure(e); }
    }

    /// <summary>Ends everything in the scene, so that another scene can start.</summary>
    public void Dispose()
    {
        if (s_current != this) return;
        try
        {
            foreach (var thing in Root.Children.ToArray()) thing.DiscardNow();
            EndDiscarded();
            foreach (object service in m_servicesByType.Values) (service as IDisposable)?.Dispose();
        }
        finally { s_current = null; }
    }
}
