using System.Globalization;

namespace Quorel.Rules;

public static class ShowRules
{
    /// <summary>Whether a play with weekdays is on. Sunday is 64, Monday 32, and so on down to Saturday, 1.</summary>
    public static bool IsOnToday(uint weekBit, DateTime now) => (weekBit & 64u >> (int)now.DayOfWeek) != 0;

    /// <summary>The points that a show needs at a level.</summary>
    /// <param name="coefficient">How much more each level needs; it travels as text.</param>
    public static long PointsNeeded(long firstLevelPoints, string coefficient, int level)
    {
        double factorPerLevel = double.Parse(coefficient, CultureInfo.InvariantCulture);
        double growth = Math.Pow(factorPerLevel, level - 1);
        // The growth is cut off after its third decimal.
        return (long)(firstLevelPoints * Math.Floor(growth * 1000) / 1000);
    }

    /// <summary>The factor for an encore's points: a tenth more for each level above the first.</summary>
    public static double EncoreFactor(int level) => 1 + (level - 1) / 10.0;
}
