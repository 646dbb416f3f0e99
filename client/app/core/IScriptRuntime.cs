namespace Quorel.Core;

/// <summary>
/// Downloaded code, which runs only when its signature in the manifest is right. It stands as a component on the object "Resource".
/// </summary>
public interface IScriptRuntime
{
    /// <summary>The paths in the list script's table, in its order; null when it gives none.</summary>
    IReadOnlyList<string>? ReadList(string path);

    /// <summary>May throw what the script throws.</summary>
    void Run(string path);

    /// <summary>Replaces operations of the program by those in the file.</summary>
    void ApplyPatch(string path);
}
