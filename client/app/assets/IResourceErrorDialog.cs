namespace Quorel.Assets;

/// <summary>Tells the player that a download failed. It stands as a component beside the screen manager.</summary>
public interface IResourceErrorDialog : IErrorDialog
{
    /// <param name="top">Runs before the way back to the start.</param>
    void OpenRetryTop(AppResource.ErrorType errorType, Action retry, Action top);
}
