namespace Quorel.Assets;

public static partial class AppResource
{
    /// <summary>Why an asset could not be had.</summary>
    public enum ErrorType
    {
        None, Storage, Write, FileNotFound, Web, TimeOut, Abort, ZeroByte, Hash, NoAssetBundle, NoObject,
    }

    public static bool IsError(ErrorType errorType) => errorType != ErrorType.None;
}
