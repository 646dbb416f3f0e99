namespace Quorel.Assets;

/// <summary>The dialog that tells the player that a download failed. A component beside the screen manager.</summary>
public interface IResourceErrorDialog : IErrorDialog
{
    /// <param name="onTop">Called before the game goes back to its start.</param>
    void OpenRetryTop(AppResource.ErrorType errorType, Action onRetry, Action onTop);
}
