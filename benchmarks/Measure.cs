using System.Globalization;

namespace Quorel.Benchmarks;

/// <summary>
/// One measured value beside that of a rival, from the same run. Their ratio must not be above the limit.
/// </summary>
public sealed record Measure(string Name, string Unit, double Ours, double Rival, double Limit)
{
    /// <summary>A value that must not be below a minimum. The minimum stands in the place of ours.</summary>
    public static Measure OfMinimum(string name, double minimum, double value) =>
        new(name, Unit: "", Ours: minimum, Rival: value, Limit: 1);

    /// <summary>The value divided by the rival's. With a rival of 0, any value above 0 is too much.</summary>
    public double Ratio
    {
        get
        {
            if (Rival > 0) return Ours / Rival;
            return Ours > 0 ? double.PositiveInfinity : 0;
        }
    }

    public bool IsWithinLimit => Ratio <= Limit;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{Name,-44} {Ours,10:0.###} {Unit,-5} {Rival,10:0.###} {Unit,-5} {Ratio,7:0.00}"
            + $"   at most {Limit:0.##}{(IsWithinLimit ? "" : "   TOO MUCH")}");
}
