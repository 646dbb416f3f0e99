using System.Text.Json;
using Quorel.Engine.Assets;

namespace Quorel.Content.Tool;

/// <summary>
/// A piece of packing. A job is done again only when an input file or the settings text changed since last time.
/// </summary>
/// <param name="Output">Where the file goes, relative to the folder of packed content, with "/".</param>
/// <param name="Inputs">The files from which the output is made, as full paths.</param>
/// <param name="Settings">Everything else that the result depends on, as text: sizes, names, a version of the
/// code.</param>
/// <param name="Make">Writes the file to the full path it is given. Jobs run side by side, so this shares nothing with
/// others.</param>
public sealed record Job(string Output, IReadOnlyList<string> Inputs, string Settings, Action<string> Make)
{
    /// <summary>
    /// Further files that the job makes, with paths like the output's. <see cref="Make"/> finds their places from the
    /// path that it is given.
    /// </summary>
    public IReadOnlyList<string> FurtherOutputs { get; init; } = [];

    public IEnumerable<string> Outputs => FurtherOutputs.Prepend(Output);

    /// <summary>
    /// Whether the game can begin without the job's files. All of them must be pictures, or downloaded as they are.
    /// </summary>
    public bool CanWait { get; init; }

    /// <summary>Returns the job that writes a text.</summary>
    public static Job OfText(string output, string text) =>
        new(output, [], text, path => File.WriteAllText(path, text));

    /// <summary>Returns the job that writes an asset.</summary>
    public static Job OfAsset(string output, object asset) =>
        OfText(output, JsonSerializer.Serialize(asset, asset.GetType(), AssetLibrary.Json));
}
