namespace Quorel.Content.Tool;

/// <summary>The folders of the project, which is found upwards from the running program.</summary>
public static class ProjectFolder
{
    public static string Root { get; } = Find();
    public static string Content { get; } = Path.Combine(Root, "content");
    public static string Packed { get; } = Path.Combine(Root, ".build", "content");

    /// <summary>The packed content for tests, with dots for pictures.</summary>
    public static string PackedForTests { get; } = Path.Combine(Root, ".build", "test-content");

    /// <summary>The files that are delivered with the program, beside all that it downloads.</summary>
    public static string Package { get; } = Path.Combine(Packed, "package");

    static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "Quorel.slnx"))) return folder.FullName;
        throw new DirectoryNotFoundException(
            $"No Quorel.slnx above {AppContext.BaseDirectory}: run the tool from its place in the project.");
    }
}
