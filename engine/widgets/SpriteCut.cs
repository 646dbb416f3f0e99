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
        float least = edge * (normal.X + normal.Y);
        int left = 0;
        Span<Vertex> shape = stackalloc Vertex[8];
        for (int i = 0; i < quads; i++)
        {
            corners.Slice(i * 4, 4).CopyTo(shape);
            if (Keep(shape, 4, normal, least) == 4) shape[..4].CopyTo(corners.Slice(left++ * 4, 4));
        }
        return left;
    }

    static int CutRound(Span<Vertex> corners, int quads, Area area, float filled, bool clockwise)
    {
        var centre = area.Centre;
        float side = clockwise ? 1 : -1;
        var first = new Vector2(side, 0);
        Span<Vertex> source = quads <= 9 ? stackalloc Vertex[36] : new Vertex[quads * 4];
        corners[..(quads * 4)].CopyTo(source);
        Span<Vertex> shape = stackalloc Vertex[8];
        int left = 0;
        for (int i = 0; i < quads; i++)
            for (int half = 0; half < 2; half++)
            {
                float turn = Math.Clamp(filled * 2 - half, 0, 1) * MathF.PI;
                if (turn <= 0) continue;
                // The first half of the circle lies on the side to which the sprite grows, the second on the other
                // side. Within a half, the part that the turning edge has passed is kept.
                var inside = half == 0 ? first : -first;
                var passed = new Vector2(-MathF.Cos(turn) * side, MathF.Sin(turn)) * (half == 0 ? 1 : -1);
                source.Slice(i * 4, 4).CopyTo(shape);
                int count = Keep(shape, 4, inside, Vector2.Dot(inside, centre));
                if (turn < MathF.PI) count = Keep(shape, count, passed, Vector2.Dot(passed, centre));
                for (int corner = 1; corner + 1 < count; corner += 2, left++)
                {
                    var quad = corners.Slice(left * 4, 4);
                    (quad[0], quad[1], quad[2], quad[3]) = (shape[0], shape[corner], shape[corner + 1],
                        shape[Math.Min(corner + 2, count - 1)]);
                }
            }
        return left;
    }

    /// <summary>
    /// Keeps the part of a convex shape where the dot product with the normal is at least <paramref name="least"/>.
    /// </summary>
    static int Keep(Span<Vertex> shape, int count, Vector2 normal, float least)
    {
        Span<Vertex> kept = stackalloc Vertex[8];
        int left = 0;
        for (int i = 0; i < count; i++)
        {
            ref var a = ref shape[i];
            ref var b = ref shape[(i + 1) % count];
            float over = Over(a), next = Over(b);
            if (over >= 0) kept[left++] = a;
            if (over > 0 && next < 0 || over < 0 && next > 0)
            {
                float part = over / (over - next);
                kept[left++] = new(Vector3.Lerp(a.Place, b.Place, part), Vector2.Lerp(a.Cut, b.Cut, part), a.Tint);
            }
        }
        kept[..left].CopyTo(shape);
        return left;

        float Over(in Vertex at) => at.Place.X * normal.X + at.Place.Y * normal.Y - least;
    }
}
