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
        string className = allCases[0].TestMethod.TestClass.Class.Name;
        int lastProcess = s_processCount - 1;
        int ownProcess = Enumerable.Range(0, s_processCount)
            .First(processIndex => processIndex == lastProcess || ClassSharing.TryClaim($"{className} {processIndex}"));
        return allCases.Where((_, i) => i % s_processCount == ownProcess);
    }
}
