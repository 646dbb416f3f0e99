namespace Quorel.Core;

[ForPatches]
public static class EnumUtil
{
    public static string GetEnumString<T>(T value) where T : struct, Enum => value.ToString();

    /// <summary>Returns the value of this name. Capitals count.</summary>
    public static T GetEnum<T>(string name) where T : struct, Enum => Enum.Parse<T>(name);
}
