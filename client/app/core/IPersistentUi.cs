namespace Quorel.Core;

/// <summary>
/// Part of the interface that outlives screens, such as the menu. It makes itself known with
/// <see cref="AppSceneManager.AddPersistentUi"/>.
/// </summary>
public interface IPersistentUi
{
    /// <summary>Called when the old screen has gone. <see cref="AppSceneManager.NextScreen"/> comes next.</summary>
    void ChangeScene();

    /// <summary>Called when the player goes back to the start. Destroys this part and all that it loaded.</summary>
    void UnloadResource();

    /// <summary>Returns whether the back key can lead to an earlier screen.</summary>
    bool CanBack() => false;
    void Back() { }
}
