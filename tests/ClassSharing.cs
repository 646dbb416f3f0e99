using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCaseOrderer("Quorel.Tests.ClassSharing", "Quorel.Tests")]

namespace Quorel.Tests;

/// <summary>
/// Shares the test classes out among the processes that ./check runs, as a process has only one scene. Each process
/// takes the next class that no other has noted in the folder QUOREL_SHARES. Without that variable it runs all.
/// </summary>
public sealed class ClassSharing : ITestCaseOrderer
{
    static readonly string? s_folder = Environment.GetEnvironmentVariable("QUOREL_SHARES");

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases) where T : ITestCase =>
        cases.GroupBy(static testCase => testCase.TestMethod.TestClass.Class.Name)
            .Where(static classCases => TryClaim(classCases.Key))
            .SelectMany(static classCases => classCases);

    internal static bool TryClaim(string shareName)
    {
        bool isOnlyProcess = s_folder == null;
        if (isOnlyProcess) return true;
        try
        {
            File.Open(Path.Combine(s_folder!, shareName), FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) { return false; }
    }
}
