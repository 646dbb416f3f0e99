using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCaseOrderer("Quorel.Tests.Shares", "Quorel.Tests")]

namespace Quorel.Tests;

/// <summary>
/// Shares the test classes out among the processes that ./check runs, as a process has only one scene. Each takes the
/// next class that no other has noted in the folder QUOREL_SHARES. Without that variable a process runs all.
/// </summary>
public sealed class Shares : ITestCaseOrderer
{
    static readonly string? s_folder = Environment.GetEnvironmentVariable("QUOREL_SHARES");

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases) where T : ITestCase =>
        cases.GroupBy(static one => one.TestMethod.TestClass.Class.Name).Where(static one => Take(one.Key))
            .SelectMany(static one => one);

    internal static bool Take(string what)
    {
        if (s_folder == null) return true;
        try
        {
            File.Open(Path.Combine(s_folder, what), FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) { return false; }
    }
}

/// <summary>Shares the cases of one test class out among the processes, for a class whose cases take long.</summary>
public sealed class SharesOfCases : ITestCaseOrderer
{
    static readonly int s_processes = int.Parse(Environment.GetEnvironmentVariable("QUOREL_PROCESSES") ?? "1");

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases) where T : ITestCase
    {
        var all = cases.OrderBy(static one => one.DisplayName, StringComparer.Ordinal).ToList();
        int own = Enumerable.Range(0, s_processes)
            .First(number => number == s_processes - 1
                || Shares.Take($"{all[0].TestMethod.TestClass.Class.Name} {number}"));
        return all.Where((_, i) => i % s_processes == own);
    }
}
