namespace Quorel.Engine.Widgets;

/// <summary>Cuts upright quads down to the part of a sprite that is filled.</summary>
static class SpriteCut
{
    /// <summary>Quads that one quad may become when it is cut round.</summary>
    public const int RoundQuads = 4;

    /// <summary>Cuts the first quads in place and says how many are left.</summary>
    public static int Cut(Span<Vertex> corners, int quads, Area area, float filled, FillWay way)
    {
        if (way >= FillWay.Clockwise) return CutRound(corners, quads, area, filled, way == FillWay.Clockwise);
        var (normal, edge) = way switch
        {
            FillWay.Right => (new Vector2(-1, 0), area.X + filled * area.Width),
            FillWay.Left => (new Vector2(1, 0), area.Right - filled * area.Width),
            FillWay.Up => (new Vector2(0, -1), area.Y + filled * area.Height),
            _ => (new Vector2(0, 1), area.Top - filled * area.Height),
        };
        float minDot = edge * (normal.X + normal.Y);
        int quadsLeft = 0;
        Span<Vertex> shape = stackalloc Vertex[8];
        for (int i = 0; i < quads; i++)
        {
            corners.Slice(i * 4, 4).CopyTo(shape);
            if (ClipShape(shape, 4, normal, minDot) == 4) shape[..4].CopyTo(corners.Slice(quadsLeft++ * 4, 4));
        }
        return quadsLeft;
    }

    static int CutRound(Span<Vertex> corners, int quads, Area area, float filled, bool clockwise)
    {
        var centre = area.Centre;
        float side = clockwise ? 1 : -1;
        var first = new Vector2(side, 0);
        Span<Vertex> source = quads <= 9 ? stackalloc Vertex[36] : new Vertex[quads * 4];
        corners[..(quads * 4)].CopyTo(source);
        Span<Vertex> shape = stackalloc Vertex[8];
        int quadsLeft = 0;
        for (int i = 0; i < quads; i++)
            for (int half = 0; half < 2; half++)
            {
                float angle = Math.Clamp(filled * 2 - half, 0, 1) * MathF.PI;
                if (angle <= 0) continue;
                // The first half of the circle lies on the side to which the sprite grows, the second on the other
                // side. Within a half, the part that the turning edge has passed is kept.
                var inside = half == 0 ? first : -first;
                var passed = new Vector2(-MathF.Cos(angle) * side, MathF.Sin(angle)) * (half == 0 ? 1 : -1);
                source.Slice(i * 4, 4).CopyTo(shape);
                int count = ClipShape(shape, 4, inside, Vector2.Dot(inside, centre));
                if (angle < MathF.PI) count = ClipShape(shape, count, passed, Vector2.Dot(passed, centre));
                for (int corner = 1; corner + 1 < count; corner += 2, quadsLeft++)
                {
                    var quad = corners.Slice(quadsLeft * 4, 4);
                    (quad[0], quad[1], quad[2], quad[3]) = (shape[0], shape[corner], shape[corner + 1],
                        shape[Math.Min(corner + 2, count - 1)]);
                }
            }
        return quadsLeft;
    }

    /// <summary>
    /// Keeps the part of a convex shape where the dot product with the normal is at least <paramref name="minDot"/>.
    /// </summary>
    static int ClipShape(Span<Vertex> shape, int count, Vector2 normal, float minDot)
    {
        Span<Vertex> kept = stackalloc Vertex[8];
        int cornersLeft = 0;
        for (int i = 0; i < count; i++)
        {
            ref var a = ref shape[i];
            ref var b = ref shape[(i + 1) % count];
            float over = DistanceInside(a), next = DistanceInside(b);
            if (over >= 0) kept[cornersLeft++] = a;
            if (over > 0 && next < 0 || over < 0 && next > 0)
            {
                float part = over / (over - next);
                kept[cornersLeft++] = new(Vector3.Lerp(a.Place, b.Place, part),
                    Vector2.Lerp(a.Cut, b.Cut, part), a.Tint);
            }
        }
        kept[..cornersLeft].CopyTo(shape);
        return cornersLeft;

        float DistanceInside(in Vertex at) => at.Place.X * normal.X + at.Place.Y * normal.Y - minDot;
    }
}
