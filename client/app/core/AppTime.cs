namespace Quorel.Core;

/// <summary>The engine's time, in seconds, read in one place.</summary>
public static class AppTime
{
    public static float deltaTime => getDeltaTime(nameof(deltaTime), Time.Step);
    public static float unscaledDeltaTime => getDeltaTime(nameof(unscaledDeltaTime), Time.RealStep);
    public static float time => getPositiveFloat(nameof(time), (float)Time.Now);
    public static float unscaledTime => getPositiveFloat(nameof(unscaledTime), (float)Time.RealNow);
    public static float realtimeSinceStartup =>
        getPositiveFloat(nameof(realtimeSinceStartup), (float)Scene.Current.Clock.Seconds);
    public static float timeScale { get => Time.Scale; set => Time.Scale = value; }

    public static float fixedDeltaTime { get => Time.FixedStep; set => Time.FixedStep = value; }
    public static float fixedTime => (float)Time.FixedNow;

    /// <summary>The real time of a fixed step.</summary>
    public static float fixedUnscaledDeltaTime => timeScale > 0 ? fixedDeltaTime / timeScale : fixedDeltaTime;

    /// <summary>The real time that the last fixed step had reached.</summary>
    public static float fixedUnscaledTime
    {
        get
        {
            double gameTimeSinceFixedStep = Time.Now - Time.FixedNow;
            return timeScale > 0 ? (float)(Time.RealNow - gameTimeSinceFixedStep / timeScale) : unscaledTime;
        }
    }

    public static bool inFixedTimeStep => Time.IsFixedTick;
    public static float maximumDeltaTime { get => Time.LongestStep; set => Time.LongestStep = value; }
    public static float maximumParticleDeltaTime
    {
        get => Time.LongestParticleStep;
        set => Time.LongestParticleStep = value;
    }
    public static int captureFramerate { get => Time.RecordingFrameRate; set => Time.RecordingFrameRate = value; }
    public static int frameCount => Time.Frame;

    /// <summary>The number of drawn frames, which is the number of all frames.</summary>
    public static int renderedFrameCount => Time.Frame;
    public static float smoothDeltaTime => Time.SmoothStep;

    /// <summary>The game's time, as one scene lasts the whole run.</summary>
    public static float timeSinceLevelLoad => time;

    // A patch can replace these methods to watch all times by their names.
    static float getDeltaTime(string name, float value) => value;
    static float getPositiveFloat(string name, float value) => value;
}
