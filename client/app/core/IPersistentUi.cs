namespace Quorel.Core;

/// <summary>
/// Part of the interface that outlives screens, such as the menu. It makes itself known with
/// <see cref="AppSceneManager.Follow"/>.
/// </summary>
public interface IPersistentUi
{
    /// <summary>The old screen has gone; <see cref="AppSceneManager.NextScreen"/> tells which comes.</summary>
    void ChangeScene();

    /// <summary>The player goes back to the start: ends itself and what it loaded.</summary>
    void UnloadResource();

    /// <summary>The back key can lead to an earlier screen.</summary>
    bool CanBack() => false;
    void Back() { }
}
