namespace Quorel.Assets;

public static class StringUtil
{
    /// <summary>"Img/a.png" becomes "Img/a"; a path whose last name has no ending stays.</summary>
    public static string GetPathWithoutExtension(string path) => path[..^Path.GetExtension(path).Length];
}
