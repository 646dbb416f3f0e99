namespace Quorel.Platform;

/// <summary>The dialog around a page.</summary>
public interface IPageDialog
{
    /// <summary>Its circle turns while the page comes.</summary>
    void SetLoading(bool on);
}
