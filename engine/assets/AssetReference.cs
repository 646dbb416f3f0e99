namespace Quorel.Engine.Assets;

/// <summary>A lasting reference to a path of the library, whatever is loaded there now.</summary>
sealed class AssetReference(AssetLibrary library, string path)
{
    public string Path { get; } = path;
    public object? Content;

    public object? Read(Type type) => library.Read(this, type);
}
