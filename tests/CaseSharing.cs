using Xunit.Abstractions;
using Xunit.Sdk;

namespace Quorel.Tests;

/// <summary>Shares the cases of one test class out among the processes, for a class whose cases take long.</summary>
public sealed class CaseSharing : ITestCaseOrderer
{
    static readonly int s_processCount = int.Parse(Environment.GetEnvironmentVariable("QUOREL_PROCESSES") ?? "1");

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases) where T : ITestCase
    {
        var allCases = cases.OrderBy(static testCase => testCase.DisplayName, StringComparer.Ordinal).ToList();
        int ownNumber = Enumerable.Range(0, s_processCount)
            .First(number => number == s_processCount - 1
                || ClassSharing.TryClaim($"{allCases[0].TestMethod.TestClass.Class.Name} {number}"));
        return allCases.Where((_, i) => i % s_processCount == ownNumber);
    }
}
