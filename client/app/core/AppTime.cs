namespace Quorel.Core;

/// <summary>The engine's time, in seconds, read in one place.</summary>
public static class AppTime
{
    public static float deltaTime => Time.Step;
    public static float unscaledDeltaTime => Time.RealStep;
    public static float time => (float)Time.Now;
    public static float unscaledTime => (float)Time.Real;
    public static float realtimeSinceStartup => (float)Scene.Current.Clock.Seconds;
    public static float timeScale { get => Time.Scale; set => Time.Scale = value; }
    public static float fixedDeltaTime { get => Time.FixedStep; set => Time.FixedStep = value; }
    public static float maximumDeltaTime { get => Time.LongestStep; set => Time.LongestStep = value; }
    public static int frameCount => Time.Frame;
}
