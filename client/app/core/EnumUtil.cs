namespace Quorel.Core;

public static class EnumUtil
{
    public static string GetEnumString<T>(T value) where T : struct, Enum => value.ToString();

    /// <summary>The value of this name, in exactly these letters.</summary>
    public static T GetEnum<T>(string name) where T : struct, Enum => Enum.Parse<T>(name);
}
