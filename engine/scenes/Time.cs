namespace Quorel.Engine.Scenes;

/// <summary>The running scene's time, all in seconds.</summary>
public static class Time
{
    /// <summary>The usual length of a frame until now; after a long frame it grows slowly.</summary>
    static float s_usualStep;

    /// <summary>The time that this frame stands for; inside a fixed tick the fixed step.</summary>
    public static float Step { get; internal set; }

    /// <summary>As <see cref="Step"/>, whatever the time scale.</summary>
    public static float RealStep { get; internal set; }

    /// <summary>As <see cref="Step"/>, smoothed over several frames.</summary>
    public static float SmoothStep { get; internal set; }

    /// <summary>
    /// As <see cref="Step"/>, but a single long frame counts as the frames before it, so that an animation that begins
    /// in it is seen from its beginning.
    /// </summary>
    public static float StepWithoutHitches { get; private set; }

    /// <summary>Game time since the start, scaled.</summary>
    public static double Now { get; internal set; }

    /// <summary>Time since the start, not scaled.</summary>
    public static double RealNow { get; internal set; }
    public static float Scale { get; set; } = 1;
    public static float FixedStep { get; set; } = 0.02f;

    /// <summary>The game time that has passed in fixed ticks.</summary>
    public static double FixedNow { get; internal set; }

    /// <summary>Whether a fixed tick is running.</summary>
    public static bool IsFixedTick { get; internal set; }

    /// <summary>The longest time that a frame counts for, however long it took.</summary>
    public static float LongestStep { get; set; } = 1 / 3f;
    public static int Frame { get; internal set; }

    /// <summary>The longest time by which particles move on in a frame.</summary>
    public static float LongestParticleStep { get; set; } = 0.1f;

    /// <summary>
    /// The frames per second of a film that is being made of the game, however long each frame takes; 0 for none.
    /// </summary>
    public static int RecordingFrameRate { get; set; }

    /// <summary>The layers hidden by a page cover, a bit for each. Animations there may run faster.</summary>
    public static uint LayersHiddenByPageCover { get; set; }

    /// <summary>Frames a second at the most.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>
    /// Updates <see cref="StepWithoutHitches"/>. On a machine where all frames take long, they count in full.
    /// </summary>
    internal static void UpdateStepWithoutHitches()
    {
        const float minLimit = 0.04f, maxGrowth = 1.5f, minUsualStep = 0.01f;
        s_usualStep = Math.Min(Step, Math.Max(s_usualStep, minUsualStep) * maxGrowth);
        StepWithoutHitches = Math.Min(Step, Math.Max(s_usualStep, minLimit));
    }

    internal static void Reset()
    {
        Now = RealNow = FixedNow = 0;
        Frame = 0;
        Step = RealStep = SmoothStep = StepWithoutHitches = s_usualStep = 0;
        IsFixedTick = false;
        Scale = 1;
        FixedStep = 0.02f;
        LongestStep = 1 / 3f;
        LongestParticleStep = 0.1f;
        TargetFrameRate = 60;
        RecordingFrameRate = 0;
        LayersHiddenByPageCover = 0;
    }
}
