namespace Quorel.Assets;

public static class StringUtil
{
    /// <summary>Removes a path's ending, also a doubled one: "Img/a.png.png" becomes "Img/a".</summary>
    public static string GetPathWithoutExtension(string path)
    {
        string ending = Path.GetExtension(path);
        while (ending != "" && path.EndsWith(ending, StringComparison.Ordinal)) path = path[..^ending.Length];
        return path;
    }
}
