namespace Quorel.Content.Tool;

/// <summary>
/// A piece of packing. It is done again only when an input file or the settings text changed since last time.
/// </summary>
/// <param name="Output">Where its file goes, relative to the folder of packed content, with "/".</param>
/// <param name="Inputs">The files it is made from, as full paths.</param>
/// <param name="Settings">Everything else that the result depends on, as text: sizes, names, a version of the
/// code.</param>
/// <param name="Make">
/// Writes the file to the full path it is given. Jobs run side by side, so it shares nothing.
/// </param>
public sealed record Job(string Output, IReadOnlyList<string> Inputs, string Settings, Action<string> Make)
{
    /// <summary>
    /// Further files that it makes, named like the output. It finds their place from the path that it is given.
    /// </summary>
    public IReadOnlyList<string> Beside { get; init; } = [];

    public IEnumerable<string> Outputs => Beside.Prepend(Output);

    /// <summary>The game can begin without it. All that it makes is downloaded as it is, or a picture.</summary>
    public bool CanWait { get; init; }
}
