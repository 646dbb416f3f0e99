namespace Quorel.Features.Cutscene.Acting;

/// <summary>How small people are built, in units, while they stand.</summary>
public static class Body
{
    /// <summary>The joints that bear the others, above the feet.</summary>
    public const float Hips = 88, Neck = 212;

    /// <summary>Above the neck; the hair ends there, however high it is.</summary>
    public const float Nose = 88, Hair = 232;

    /// <summary>From the feet to above the hair.</summary>
    public const float Tall = Neck + Hair;

    /// <summary>The far arm from the hips, and its hand from there.</summary>
    public static readonly Vector2 Arm = new(35, 96), Hand = new(0, -76);

    /// <summary>In degrees: an arm that has something in its hand never hangs lower.</summary>
    public const float HoldingArm = 70;
}
