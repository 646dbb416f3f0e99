namespace Quorel.Engine.Scenes;

/// <summary>What an object keeps when it moves under another parent.</summary>
public enum Keep
{
    /// <summary>It stays where it is seen.</summary>
    ScenePlace,

    /// <summary>Its values relative to the parent stay as they are.</summary>
    OwnPlace,

    /// <summary>It lies at the parent's origin, unturned, at size 1, its tree on the parent's layer.</summary>
    Nothing,
}
