namespace Quorel.Engine.Scenes;

/// <summary>The running scene's time, all in seconds.</summary>
public static class Time
{
    /// <summary>The time that this frame stands for; inside a fixed tick the fixed step.</summary>
    public static float Step { get; internal set; }

    /// <summary>As <see cref="Step"/>, whatever the time scale.</summary>
    public static float RealStep { get; internal set; }

    /// <summary>As <see cref="Step"/>, without the jumps from frame to frame.</summary>
    public static float SmoothStep { get; internal set; }

    /// <summary>Game time since the start, scaled.</summary>
    public static double Now { get; internal set; }

    /// <summary>Time since the start, not scaled.</summary>
    public static double Real { get; internal set; }
    public static float Scale { get; set; } = 1;
    public static float FixedStep { get; set; } = 0.02f;

    /// <summary>Game time that fixed ticks have stood for.</summary>
    public static double FixedNow { get; internal set; }

    /// <summary>A fixed tick runs.</summary>
    public static bool IsFixed { get; internal set; }

    /// <summary>A frame never counts as longer than this, however long it took.</summary>
    public static float LongestStep { get; set; } = 1 / 3f;
    public static int Frame { get; internal set; }

    /// <summary>Particles never move on by more than this in a frame.</summary>
    public static float LongestParticleStep { get; set; } = 0.1f;

    /// <summary>Above 0 every frame stands for this part of a second, however long it took: for pictures that become a film.</summary>
    public static int FilmRate { get; set; }

    /// <summary>Frames a second at the most.</summary>
    public static int TargetRate { get; set; } = 60;

    internal static void Reset()
    {
        (Step, RealStep, Now, Real, Scale, FixedStep, LongestStep, Frame, TargetRate) = (0, 0, 0, 0, 1, 0.02f, 1 / 3f, 0, 60);
        (FixedNow, IsFixed, SmoothStep, LongestParticleStep, FilmRate) = (0, false, 0, 0.1f, 0);
    }
}
