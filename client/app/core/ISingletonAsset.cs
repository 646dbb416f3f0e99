namespace Quorel.Core;

/// <summary>
/// An overlay that every screen may need. It stands as a component beside the screen manager, which makes it anew after
/// the start-up download.
/// </summary>
public interface ISingletonAsset
{
    void Create(Tag tagName);
    void Delete();
}
