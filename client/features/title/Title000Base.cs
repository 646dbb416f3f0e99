namespace Quorel.Features.Title;

/// <summary>The base of a look of the title screen that does something of its own.</summary>
public class Title000Base : AutoHierarchy
{
    public virtual void OnAwake() { }
    public virtual void OnStart() { }
    public virtual void OnAnimeFinish() { }

    /// <summary>Called when the player goes on to the home page.</summary>
    public virtual void OnScreen() { }
}
