using SkiaSharp;

namespace Quorel.Content.Pictures.People;

public sealed partial class Figure
{
    /// <summary>The poses of arms that lean on nothing, and so can move.</summary>
    static readonly string[] s_freePoses = ["up", "high", "out", "hold", "mouth", "ear", "brow", "chest"];

    /// <summary>Whether the figure has a neck and arms of its own.</summary>
    public bool IsJointed => m_nonHumanKind == null;

    /// <summary>The point around which the head turns.</summary>
    public SKPoint Neck => PointOnBody(0, -m_bodyShape.Number("neck"));

    /// <summary>The point around which an arm turns; null for an arm that leans on something.</summary>
    public SKPoint? FindShoulder(string side)
    {
        const double shoulderX = 84, shoulderY = 34;
        bool canMove = !Grips(side) && s_freePoses.Contains(GetArm(side)[0].GetString());
        if (!canMove) return null;
        return PointOnBody(side == "left" ? shoulderX : -shoulderX, shoulderY);
    }

    SKPoint PointOnBody(double x, double y)
    {
        var findOnBody = BodyShape.CreateBodyPointFinder(m_bodyShape, Traits.Of(m_figureRules.Find("stance")));
        var (fittedX, fittedY) = findOnBody(x, y);
        return new((float)fittedX, (float)fittedY);
    }
}
