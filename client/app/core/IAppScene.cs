namespace Quorel.Core;

/// <summary>
/// A screen as <see cref="AppSceneManager"/> drives it: one From call, DownloadResource while the old screen still
/// stands, Init after it has gone, UpdateStart when the player sees it, UnloadResource at its end.
/// </summary>
/// <remarks>The routines DownloadResource and Init are moved on one step a frame, whatever they yield: a routine that
/// waits yields until its own condition holds.</remarks>
public interface IAppScene
{
    void FromNext(AppScreen.ScreenType screen, Dictionary<string, object?>? args);
    void FromJump(AppScreen.ScreenType screen);

    /// <param name="shownId">The number of the event, play or person that the screen showed, or 0.</param>
    void FromBack(int shownId);
    IEnumerator DownloadResource();

    /// <summary>
    /// Called when the player is led to the title. Changes that the page would only send when it is left are noted, so
    /// that they reach the server later.
    /// </summary>
    void KeepUnsentChanges();

    /// <summary>Releases what the screen has loaded. May be called twice.</summary>
    void UnloadResource();
    IEnumerator Init();
    void UpdateStart();
}
