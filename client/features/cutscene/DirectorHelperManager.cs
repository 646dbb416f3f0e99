using Quorel.Engine.Timelines;

namespace Quorel.Features.Cutscene;

/// <summary>
/// Plays timelines on one clock in real time: the manager's own timelines one after another, and those of its child
/// managers side by side. Only the topmost manager, which was told to play, has a clock.
/// </summary>
public sealed class DirectorHelperManager : Component
{
    const string DirectorPath = "Prefab/3D/Common/Director";

    readonly List<DirectorHelperManager> m_managers = [];
    readonly List<DirectorHelper> m_directors = [];
    Action<bool>? onPauseDel;
    Action? onFinishDel;
    GameStopwatch m_stopwatch = new();
    Procedure? m_proc;
    double m_prevTimerSec, m_speedSaveData = 1;
    bool m_isRoop, m_isPausedByBackground;

    /// <summary>
    /// The time at which playing has ended. Unless <see cref="VirtualTime"/> is set anew, the next play begins at 0.
    /// </summary>
    double m_endTime;

    /// <summary>The current time in seconds. A time that is set before playing is where playing begins.</summary>
    public double VirtualTime { get; set; }
    public double Speed { get; private set; } = 1;

    /// <summary>The clock's time in seconds, rounded down to milliseconds.</summary>
    public double TimerSec => Math.Floor(m_stopwatch.Seconds * 1000) / 1000;

    /// <summary>Whether the manager isn't playing: paused, not started yet, or ended.</summary>
    public bool IsPause => m_proc?.Func == null;

    /// <summary>Whether this is the topmost manager of timelines that play now.</summary>
    public bool isMaster => m_proc != null; // its clock runs the others
    public int CountDirector => m_directors.Count;

    /// <summary>The manager's own timeline that plays now; <see cref="CurrentIndex"/> is its place, from 1.</summary>
    public DirectorHelper? CurrentDirector { get; private set; }
    public int CurrentIndex { get; private set; }

    public static DirectorHelperManager CreateManager(SceneObject parent, Tag tagName)
    {
        var managerObject = AppUIManager.CreateInstance((Template?)null, parent, tagName);
        managerObject.Name = nameof(DirectorHelperManager);
        return managerObject.Add<DirectorHelperManager>();
    }

    /// <summary>Creates a helper for the timeline at the path; null when there is none.</summary>
    public static DirectorHelper? Create(string path_asset, SceneObject parent, Tag tagName) =>
        AppResourceManager.Load<TimelineCustomAsset>(path_asset, tagName) is { } asset
            ? Create(asset, parent, tagName)
            : null;

    public static DirectorHelper Create(TimelineCustomAsset asset, SceneObject parent, Tag tagName)
    {
        var directorObject = AppUIManager.CreateInstance(DirectorPath, parent, tagName);
        directorObject.GetOrAdd<TimelineDirector>().PlaysOnStart = false;
        var helper = directorObject.GetOrAdd<DirectorHelper>();
        helper.Load(asset);
        if (asset.Name.Length > 0) directorObject.Name = asset.Name;
        return helper;
    }

    public static void Download(Tag tagName, params List<string> path_assets) =>
        SysDownload.Download([DirectorPath, .. path_assets], tagName);

    public void Add(params DirectorHelper[] helpers)
    {
        foreach (var helper in helpers)
        {
            m_directors.Add(helper);
            helper.Object.PutUnder(Object);
        }
    }

    [ForPatches] public void Add(params TimelineDirector[] directors) =>
        Add(Array.ConvertAll(directors, static director => director.Object.GetOrAdd<DirectorHelper>()));

    public void Add(params DirectorHelperManager[] managers)
    {
        foreach (var childManager in managers)
        {
            m_managers.Add(childManager);
            childManager.Object.PutUnder(Object);
        }
    }

    public double GetDuration() =>
        Math.Max(m_managers.Select(static childManager => childManager.GetDuration()).DefaultIfEmpty().Max(),
            m_directors.Sum(static director => director.Duration));

    /// <param name="onPause">Called with true when the game goes to the background and with false when it comes back;
    /// without a callback the clock stops in between.</param>
    public void Play(Action? onFinish = null, Action<bool>? onPause = null) => Play(new(), onFinish, onPause);

    public void Play(GameStopwatch stopWatch, Action? onFinish, Action<bool>? onPause)
    {
        m_isRoop = false;
        StartPlaying(stopWatch, onFinish, onPause);
    }

    /// <summary>Plays everything again and again.</summary>
    public void PlayRoop(Action<bool>? onPause = null)
    {
        m_isRoop = true;
        StartPlaying(new(), onFinish: null, onPause);
    }

    public void SetFinishDelegate(Action? onFinish) => onFinishDel = onFinish;

    public void Pause()
    {
        if (IsPause) return;
        m_proc!.Func = null;
        m_stopwatch.Stop();
        double speed = Speed;
        SetSpeed(0);
        m_speedSaveData = speed;
        onUpdate();
    }

    public void Resume()
    {
        if (m_proc is not { Func: null }) return;
        m_proc.FuncUpdate = onUpdate;
        m_stopwatch.Start();
        SetSpeed(m_speedSaveData);
    }

    /// <summary>Sets the speed. While the manager is paused, the speed counts from the next resume.</summary>
    public void SetSpeed(double speed)
    {
        Speed = m_speedSaveData = speed;
        foreach (var childManager in m_managers) childManager.SetSpeed(speed);
        foreach (var director in m_directors) director.OnSetSpeed(speed);
    }

    /// <summary>Moves the time forward by this many seconds, or back if the number is negative.</summary>
    public void OnChangeSeekBar(double diffTime)
    {
        VirtualTime += diffTime;
        onUpdate();
    }

    [ForPatches] public void ToNextDirector()
    {
        double remainingTime =
            getCurrentDirectors().Select(static director => director.RemainingTime).DefaultIfEmpty().Min();
        OnChangeSeekBar(diffTime: remainingTime); // on to the end
    }

    [ForPatches] public void ReStartDirector()
    {
        double shownTime = getCurrentDirectors().Select(static director => director.Time).DefaultIfEmpty().Min();
        OnChangeSeekBar(diffTime: -shownTime); // back to the start
    }

    /// <summary>Shows the last frame of all timelines, and ends.</summary>
    public void EvaluateEndFrame()
    {
        JumpToEnd();
        FinishPlaying();
    }

    protected override void Tick(float step) => m_proc?.Update();

    protected override void Paused(bool isInBackground)
    {
        if (m_proc == null) return;
        if (onPauseDel != null) onPauseDel(isInBackground);
        else if (isInBackground && !IsPause)
        {
            m_isPausedByBackground = true;
            Pause();
        }
        else if (!isInBackground && m_isPausedByBackground)
        {
            // Only the pause for the background ends here. A pause that the game itself has made stays.
            m_isPausedByBackground = false;
            Resume();
        }
    }

    void StartPlaying(GameStopwatch stopWatch, Action? onFinish, Action<bool>? onPause)
    {
        Init(this);
        onFinishDel = onFinish;
        onPauseDel = onPause;
        m_stopwatch = stopWatch;
        if (VirtualTime == m_endTime) VirtualTime = 0;
        m_stopwatch.Start();
        m_prevTimerSec = TimerSec;
        m_proc = new();
        m_proc.FuncUpdate = onUpdate;
    }

    void Init(DirectorHelperManager master)
    {
        foreach (var childManager in m_managers) childManager.Init(master);
        foreach (var director in m_directors) director.Init(master, onChangeDirector);
    }

    /// <summary>Called when one of the manager's own timelines begins. Patches replace this method.</summary>
    void onChangeDirector(DirectorHelper director) { }

    void onUpdate()
    {
        double clockTime = TimerSec;
        VirtualTime += (clockTime - m_prevTimerSec) * Speed + FindTimeShiftByDeveloper();
        m_prevTimerSec = clockTime;
        if (!Evaluate(VirtualTime)) return;
        if (m_isRoop)
        {
            if (GetDuration() > 0) VirtualTime %= GetDuration();
            return;
        }
        if (m_proc == null) return;
        JumpToEnd();
        m_stopwatch.Stop();
        Speed = 1;
        FinishPlaying();
    }

    /// <summary>
    /// The seconds by which a developer has moved a playing director. All other directors are moved by as much.
    /// </summary>
    double FindTimeShiftByDeveloper()
    {
        foreach (var childManager in m_managers)
            if (childManager.FindTimeShiftByDeveloper() is var timeShift and not 0) return timeShift;
        return CurrentDirector?.TimeShiftByDeveloper ?? 0;
    }

    /// <returns>Whether the time lies past the end of all timelines.</returns>
    bool Evaluate(double virtualTime) => evaluateManager(virtualTime) & evaluateDirector(virtualTime);

    bool evaluateManager(double virtualTime)
    {
        bool isFinished = true;
        foreach (var childManager in m_managers) isFinished &= childManager.Evaluate(virtualTime);
        return isFinished;
    }

    /// <summary>
    /// Evaluates the timeline in which the time lies. Later timelines are set to their beginning, earlier ones to their
    /// end.
    /// </summary>
    /// <returns>Whether the time lies past the end of all timelines.</returns>
    bool evaluateDirector(double timeInAllTimelines)
    {
        int currentIndex = 0;
        while (currentIndex < m_directors.Count && timeInAllTimelines > m_directors[currentIndex].Duration)
            timeInAllTimelines -= m_directors[currentIndex++].Duration;
        if (currentIndex == m_directors.Count) return true;
        CurrentDirector = m_directors[currentIndex];
        CurrentIndex = currentIndex + 1;
        for (int i = m_directors.Count - 1; i > currentIndex; i--)
            if (m_directors[i].Time > 0) m_directors[i].EvaluateFirstFrame();
        for (int i = 0; i < currentIndex; i++) if (!m_directors[i].IsEnd) m_directors[i].EvaluateEndFrame();
        CurrentDirector.Evaluate(timeInAllTimelines);
        return false;
    }

    void JumpToEnd()
    {
        foreach (var childManager in m_managers) childManager.JumpToEnd();
        foreach (var director in m_directors) director.EvaluateEndFrame();
    }

    void FinishPlaying()
    {
        m_proc = null;
        m_endTime = VirtualTime;
        onFinishDel?.Invoke();
    }

    IEnumerable<DirectorHelper> getCurrentDirectors() =>
        m_managers.SelectMany(static childManager => childManager.getCurrentDirectors())
            .Concat(m_directors.Where(static director => director.IsPlayng));
}
