using System.Globalization;

namespace Quorel.Benchmarks;

/// <summary>
/// One measured value beside its rival, taken in the same run. The ratio must not be above the limit.
/// </summary>
public sealed record Measure(string Name, string Unit, double Ours, double Rival, double Limit)
{
    /// <summary>Rivals of 0 allow nothing at all.</summary>
    public double Ratio => Rival > 0 ? Ours / Rival : Ours > 0 ? double.PositiveInfinity : 0;
    public bool Holds => Ratio <= Limit;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{Name,-44} {Ours,10:0.###} {Unit,-5} {Rival,10:0.###} {Unit,-5} {Ratio,7:0.00}"
            + $"   at most {Limit:0.##}{(Holds ? "" : "   TOO MUCH")}");
}
