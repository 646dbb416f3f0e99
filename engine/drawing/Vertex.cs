using System.Runtime.InteropServices;

namespace Quorel.Engine.Drawing;

/// <summary>A corner of a quad as the graphics card gets it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 place, Vector2 texCoord, Colour tint)
{
    public Vector3 Place = place;

    /// <summary>The place in the texture, 0 to 1 from its top left.</summary>
    public Vector2 TexturePlace = texCoord;
    public Colour Tint = tint;
}
