namespace Quorel.Outside;

/// <summary>A data asset that names a place among the stored files.</summary>
public sealed class AppStorageData
{
    public string path = "";
}
