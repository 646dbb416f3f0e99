namespace Quorel.Engine.Scenes;

/// <summary>What an object keeps when it moves under another parent.</summary>
public enum Keep
{
    /// <summary>The object's place, turn and size in the scene.</summary>
    ScenePlace,

    /// <summary>The object's place, turn and size relative to its parent.</summary>
    OwnPlace,

    /// <summary>
    /// The object keeps no place of its own: it gets the new parent's place, turn and size, and its tree the parent's
    /// layer.
    /// </summary>
    NoPlace,
}
