namespace Quorel.Features.Title;

/// <summary>What a look of the title does of its own.</summary>
public class Title000Base : AutoHierarchy
{
    public virtual void OnAwake() { }
    public virtual void OnStart() { }
    public virtual void OnAnimeFinish() { }

    /// <summary>The player goes on to the home page.</summary>
    public virtual void OnScreen() { }
}
