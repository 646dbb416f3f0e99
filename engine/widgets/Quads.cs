namespace Quorel.Engine.Widgets;

/// <summary>Work on quads: four corners each, lower left, upper left, upper right, lower right.</summary>
static class Quads
{
    /// <summary>One upright quad. The cut counts from the texture's top left.</summary>
    public static void Set(Span<Vertex> corners, float left, float bottom, float right, float top, float u0, float v0, float u1, float v1, Colour tint)
    {
        corners[3] = new(new(right, bottom, 0), new(u1, v1), tint);
        corners[0] = new(new(left, bottom, 0), new(u0, v1), tint);
        corners[1] = new(new(left, top, 0), new(u0, v0), tint);
        corners[2] = new(new(right, top, 0), new(u1, v0), tint);
    }

    /// <summary>Leads flat corners from their own units into the scene.</summary>
    public static void Place(Span<Vertex> corners, in Matrix4x4 to)
    {
        var x = new Vector3(to.M11, to.M12, to.M13);
        var y = new Vector3(to.M21, to.M22, to.M23);
        var origin = new Vector3(to.M41, to.M42, to.M43);
        foreach (ref var corner in corners) corner.Place = origin + x * corner.Place.X + y * corner.Place.Y;
    }

    public static void Fade(Span<Vertex> corners, float alpha)
    {
        foreach (ref var corner in corners) corner.Tint = corner.Tint with { A = (byte)(corner.Tint.A * alpha + 0.5f) };
    }
}
