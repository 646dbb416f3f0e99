namespace Quorel.Engine.Scenes;

/// <summary>Where an object stands after it has moved under another parent.</summary>
public enum NewPlace
{
    /// <summary>The object's place, turn and size in the scene stay the same.</summary>
    SameInScene,

    /// <summary>The object's place, turn and size relative to its parent stay the same.</summary>
    SameOffset,

    /// <summary>The object gets the new parent's place, turn and size, and its tree the parent's layer.</summary>
    OfParent,
}
