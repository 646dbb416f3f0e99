using System.Runtime.CompilerServices;
using Quorel.Platform;

namespace Quorel.Tests;

static class TestSetup
{
    /// <summary>Sets up the patching library before there are other threads, as the program does.</summary>
    [ModuleInitializer]
    internal static void Prepare() => HotPatch.Prepare();
}
