namespace Quorel.Engine.Widgets;

/// <summary>Work on quads: four corners each, lower left, upper left, upper right, lower right.</summary>
static class Quads
{
    /// <summary>Returns the four corners of one quad among those of many.</summary>
    public static Span<Vertex> At(Span<Vertex> corners, int quadIndex) => corners.Slice(quadIndex * 4, 4);

    /// <summary>Writes one upright quad. Texture coordinates count from the texture's top left.</summary>
    public static void Set(Span<Vertex> corners, float left, float bottom, float right, float top, float u0, float v0,
        float u1, float v1, Colour tint)
    {
        corners[3] = new(new(right, bottom, 0), new(u1, v1), tint);
        corners[0] = new(new(left, bottom, 0), new(u0, v1), tint);
        corners[1] = new(new(left, top, 0), new(u0, v0), tint);
        corners[2] = new(new(right, top, 0), new(u1, v0), tint);
    }

    /// <summary>The number of quads that a softened one needs: itself and a rim on each side.</summary>
    public const int SoftenedCount = 5;

    /// <summary>Lets a quad fade out on all sides, so that its edges have no stairs when it is turned.</summary>
    /// <param name="corners">The quad, and room for four more.</param>
    /// <param name="width">The width of the rims, in the quad's units.</param>
    public static int Soften(Span<Vertex> corners, float width)
    {
        Vector3 right = new(width, 0, 0), up = new(0, width, 0);
        ReadOnlySpan<Vector3> outwardOffsets = [-right - up, up - right, right + up, right - up];
        for (int i = 0; i < 4; i++)
        {
            int nextIndex = (i + 1) % 4;
            var rimCorners = corners[((i + 1) * 4)..];
            rimCorners[0] = corners[i];
            rimCorners[1] = CreateRimCorner(corners[i], outwardOffsets[i]);
            rimCorners[2] = CreateRimCorner(corners[nextIndex], outwardOffsets[nextIndex]);
            rimCorners[3] = corners[nextIndex];
        }
        return SoftenedCount;

        static Vertex CreateRimCorner(Vertex corner, Vector3 offset)
        {
            corner.Place += offset;
            corner.Tint = corner.Tint with { A = 0 };
            return corner;
        }
    }

    /// <summary>Moves flat corners from their object's own units into the scene.</summary>
    public static void MoveToScene(Span<Vertex> corners, in Matrix4x4 sceneMatrix)
    {
        var x = new Vector3(sceneMatrix.M11, sceneMatrix.M12, sceneMatrix.M13);
        var y = new Vector3(sceneMatrix.M21, sceneMatrix.M22, sceneMatrix.M23);
        var origin = new Vector3(sceneMatrix.M41, sceneMatrix.M42, sceneMatrix.M43);
        foreach (ref var corner in corners) corner.Place = origin + x * corner.Place.X + y * corner.Place.Y;
    }

    public static void Fade(Span<Vertex> corners, float alpha)
    {
        foreach (ref var corner in corners) corner.Tint = corner.Tint with { A = (byte)(corner.Tint.A * alpha + 0.5f) };
    }
}
