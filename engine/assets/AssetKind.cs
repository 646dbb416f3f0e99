namespace Quorel.Engine.Assets;

public enum AssetKind : byte
{
    /// <summary>
    /// JSON text: a template, a set of states, a data record. The type is known only when the asset is asked for.
    /// </summary>
    Data,

    /// <summary>The bytes of a PNG, JPEG or WebP file: a <see cref="Texture"/>.</summary>
    Picture,

    /// <summary>Sprites and their picture: an <see cref="Widgets.Atlas"/>.</summary>
    Atlas,
}
