namespace Quorel.Engine.Scenes;

/// <summary>What an object keeps when it moves under another parent.</summary>
public enum Keep
{
    /// <summary>The object's place, turn and size in the scene.</summary>
    ScenePlace,

    /// <summary>The object's place, turn and size relative to its parent.</summary>
    OwnPlace,

    /// <summary>
    /// Keeps neither: the object gets the new parent's place, turn and size, and its tree gets the parent's layer.
    /// </summary>
    Nothing,
}
