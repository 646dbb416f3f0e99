namespace Quorel.Assets;

public static class StringUtil
{
    /// <summary>
    /// "Img/a.png" becomes "Img/a", and so does "Img/a.png.png"; a path whose last name has no ending stays.
    /// </summary>
    public static string GetPathWithoutExtension(string path)
    {
        string ending = Path.GetExtension(path);
        while (ending != "" && path.EndsWith(ending, StringComparison.Ordinal)) path = path[..^ending.Length];
        return path;
    }
}
