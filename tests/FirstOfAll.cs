using System.Runtime.CompilerServices;
using Quorel.Platform;

namespace Quorel.Tests;

static class FirstOfAll
{
    /// <summary>As the program itself does before anything else.</summary>
    [ModuleInitializer]
    internal static void Prepare() => HotPatch.Prepare();
}
