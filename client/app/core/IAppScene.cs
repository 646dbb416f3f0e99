namespace Quorel.Core;

/// <summary>
/// A screen as <see cref="AppSceneManager"/> drives it: one From call, DownloadResource while the old screen still
/// stands, Init after it has gone, UpdateStart when the player sees it, UnloadResource at its end.
/// </summary>
/// <remarks>Both routines are moved on one step a frame, whatever they yield: a routine that waits yields until its own
/// condition holds.</remarks>
public interface IAppScene
{
    void FromNext(AppScreen.ScreenType screen, Dictionary<string, object?>? args);
    void FromJump(AppScreen.ScreenType screen);

    /// <param name="enumId">A number that the caller of Back chose.</param>
    void FromBack(int enumId);
    IEnumerator DownloadResource();

    /// <summary>
    /// The player is led to the title. What the page keeps until it is left is owed to the server from then on.
    /// </summary>
    void OweChanges();

    /// <summary>May come twice.</summary>
    void UnloadResource();
    IEnumerator Init();
    void UpdateStart();
}
