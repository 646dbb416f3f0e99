namespace Quorel.Engine.Scenes;

/// <summary>The running scene's time, all in seconds.</summary>
public static class Time
{
    /// <summary>What frames have taken until now; after a long one it grows slowly.</summary>
    static float s_usual;

    /// <summary>The time that this frame stands for; inside a fixed tick the fixed step.</summary>
    public static float Step { get; internal set; }

    /// <summary>As <see cref="Step"/>, whatever the time scale.</summary>
    public static float RealStep { get; internal set; }

    /// <summary>As <see cref="Step"/>, without the jumps from frame to frame.</summary>
    public static float SmoothStep { get; internal set; }

    /// <summary>
    /// As <see cref="Step"/>, but a single long frame counts as those before it: what begins to move in it is seen from
    /// its beginning.
    /// </summary>
    public static float EvenStep { get; private set; }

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

    /// <summary>
    /// Above 0 every frame stands for this part of a second, however long it took: for pictures that become a film.
    /// </summary>
    public static int FilmRate { get; set; }

    /// <summary>
    /// Layers that something covers, a bit for each: what comes or goes there has no reason to take its time.
    /// </summary>
    public static uint Covered { get; set; }

    /// <summary>Frames a second at the most.</summary>
    public static int TargetRate { get; set; } = 60;

    /// <summary>Where frames always take long, they count in full.</summary>
    internal static void Even()
    {
        const float least = 0.04f, growth = 1.5f;
        s_usual = Math.Min(Step, Math.Max(s_usual, 0.01f) * growth);
        EvenStep = Math.Min(Step, Math.Max(s_usual, least));
    }

    internal static void Reset()
    {
        (Step, RealStep, Now, Real, Scale, FixedStep, LongestStep, Frame, TargetRate) = (0, 0, 0, 0, 1, 0.02f, 1 / 3f,
            0, 60);
        (FixedNow, IsFixed, SmoothStep, EvenStep, s_usual, LongestParticleStep, FilmRate, Covered) = (0, false, 0, 0,
            0, 0.1f, 0, 0);
    }
}
