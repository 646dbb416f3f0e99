namespace Quorel.Features.Cutscene.Acting;

/// <summary>The measures of a standing small figure, in its own units.</summary>
public static class FigureMeasures
{
    /// <summary>The heights of hips and neck above the feet.</summary>
    public const float HipsHeight = 88, NeckHeight = 212;

    /// <summary>The heights of the nose and of the highest hair above the neck.</summary>
    public const float NoseHeight = 88, HairHeight = 232;

    /// <summary>The height from the feet to above the hair.</summary>
    public const float Height = NeckHeight + HairHeight;

    /// <summary>The place of the far arm relative to the hips, and of its hand relative to the arm.</summary>
    public static readonly Vector2 ArmOffset = new(35, 96), HandOffset = new(0, -76);

    /// <summary>The lowest angle of an arm that holds something, in degrees.</summary>
    public const float MinHoldingAngle = 70;
}
