/*
 * Maps the arguments to groups of measures, runs them one after the other and prints each measure
 * as soon as it is there. A measure above its limit doesn't stop the run; it only turns the exit
 * code to 1. An unknown name ends the program with 2.
 */
using Quorel.Benchmarks.Messages;
using Quorel.Benchmarks.Weeks;
using Quorel.Platform;

namespace Quorel.Benchmarks;

/// <summary>
/// Prints the measures of the groups that the arguments name, or of all groups. The exit code is 1 when a measure is
/// above its limit.
/// </summary>
static class Program
{
    static readonly Dictionary<string, Func<IEnumerable<Measure>>> s_groups = new()
    {
        ["cards"] = CardFigures.All,
        ["download"] = DownloadFigures.All,
        ["engine"] = EngineFigures.All,
        ["stage"] = StageFigures.All,
        ["messages"] = MessageFigures.All,
        ["pages"] = PageFigures.All,
        ["start"] = StartFigures.All,
        ["ui"] = UiFigures.All,
        ["weeks"] = WeekFigures.All,
    };

    static int Main(string[] groups)
    {
        // StartFigures starts this program again with this argument. It is no group, so it must be
        // handled before the names are checked.
        if (groups is [StartFigures.EmptyWindowArgument])
        {
            StartFigures.OpenEmptyWindow();
            return 0;
        }
        // All names are checked before anything is measured, so a mistyped last name costs no long
        // run.
        if (groups.FirstOrDefault(name => !s_groups.ContainsKey(name)) is { } unknownGroup)
        {
            Console.Error.WriteLine(
                $"There is no group \"{unknownGroup}\"; there are {string.Join(", ", s_groups.Keys)}");
            return 2;
        }
        HotPatch.Prepare();
        Console.WriteLine($"{"name",-44} {"ours",16} {"rival",16} {"ratio",7}   limit");
        bool areWithinLimits = true;
        foreach (string name in groups.Length > 0 ? groups : [.. s_groups.Keys])
            foreach (var measure in s_groups[name]())
            {
                Console.WriteLine(measure);
                areWithinLimits &= measure.IsWithinLimit;
            }
        return areWithinLimits ? 0 : 1;
    }
}
