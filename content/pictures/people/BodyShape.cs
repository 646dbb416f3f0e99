using System.Text.RegularExpressions;

namespace Quorel.Content.Pictures.People;

/// <summary>Finds the place on a person's body for a point of the drawn clothes.</summary>
public delegate (double X, double Y) BodyPointFinder(double x, double y);

/// <summary>
/// Fits clothes to people. They are drawn only once; their points are moved to a person's build and stance, and again
/// for the small figure.
/// </summary>
public static partial class BodyShape
{
    /// <summary>How far below the neck the hip lies in the drawn clothes.</summary>
    public const double HipY = 330;

    /// <summary>How far below the neck the feet are.</summary>
    const double FootY = 700;

    public static BodyPointFinder CreateBodyPointFinder(Traits bodyShape, Traits stance)
    {
        double shoulderWidth = bodyShape.Number("shoulder"), waistWidth = bodyShape.Number("waist"),
            hipWidth = bodyShape.Number("hip"), lengthFactor = bodyShape.Number("long");
        double sway = stance.Number("sway"), lean = stance.Number("lean"), tilt = stance.Number("tilt");
        double neckWidth = 1 + (shoulderWidth - 1) * .35;
        (double Y, double Width)[] widths =
            [(Y: -40, neckWidth), (Y: 50, shoulderWidth), (Y: 215, waistWidth), (HipY, hipWidth), (FootY, hipWidth)];
        return (x, y) =>
        {
            double width = y < widths[0].Y ? widths[0].Width : widths[^1].Width;
            for (int i = 1; i < widths.Length; i++)
            {
                var (upper, lower) = (widths[i - 1], widths[i]);
                if (y < upper.Y || y > lower.Y) continue;
                double wayDown = (y - upper.Y) / (lower.Y - upper.Y), widthChange = lower.Width - upper.Width;
                width = upper.Width + widthChange * wayDown * wayDown * (3 - 2 * wayDown);
            }
            double wayToHip = Math.Clamp(y / HipY, 0, 1), wayToFeet = Math.Clamp(y / FootY, 0, 1);
            double swayX = sway * Math.Sin(Math.PI * wayToFeet), leanX = lean * (1 - wayToHip);
            // The hip tilts against the shoulders, and less than they do.
            double tiltY = x * tilt * (1 - 1.6 * wayToHip);
            bool isBelowNeck = y > 0;
            return (x * width + swayX + leanX, y * (isBelowNeck ? lengthFactor : 1) + tiltY);
        };
    }

    /// <summary>Fits clothes to the small figure, which is short, and wide at the hip.</summary>
    public static BodyPointFinder SquashForSmallFigure(BodyPointFinder findOnBody) => (x, y) =>
    {
        const double smallNeckY = -206;
        (x, y) = findOnBody(x, y);
        double width = .43 + .12 * Math.Clamp(y / HipY, 0, 1);
        return (x * width, smallNeckY + SquashY(y));
    };

    /// <summary>Shortens the height of a point: least above the neck, most below the hip.</summary>
    static double SquashY(double y)
    {
        const double legsY = 350, smallLegsY = 121;
        if (y < 0) return y * .5;
        return y < legsY ? y * .345 : smallLegsY + (y - legsY) * .15;
    }

    /// <summary>
    /// Moves the points of a drawn part, which must have absolute paths and no transforms. Circles stay round.
    /// </summary>
    public static string MovePoints(string svg, BodyPointFinder findOnBody, int mirrorSign)
    {
        string MovePoint(Match match)
        {
            var (x, y) = findOnBody(mirrorSign * SvgText.ParseNumber(match.Groups[1].Value),
                SvgText.ParseNumber(match.Groups[2].Value));
            return match.Value.StartsWith("cx", StringComparison.Ordinal)
                ? SvgText.Format($"cx=\"{x:0.0}\" cy=\"{y:0.0}\"")
                : SvgText.Format($"{x:0.0},{y:0.0}");
        }
        svg = PathDataPattern().Replace(svg, path => PointPattern().Replace(path.Value, MovePoint));
        return CentrePattern().Replace(svg, MovePoint);
    }

    [GeneratedRegex(" d=\"[^\"]*\"")]
    private static partial Regex PathDataPattern();

    [GeneratedRegex(@"(-?[\d.]+)[ ,]+(-?[\d.]+)")]
    private static partial Regex PointPattern();

    [GeneratedRegex("cx=\"(-?[\\d.]+)\" cy=\"(-?[\\d.]+)\"")]
    private static partial Regex CentrePattern();
}
