namespace Quorel.Platform;

/// <summary>The dialog around a web page.</summary>
public interface IPageDialog
{
    /// <summary>Shows or hides the sign that the page is loading.</summary>
    void SetLoading(bool isLoading);
}
