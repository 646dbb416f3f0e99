namespace Quorel.Engine.Widgets;

/// <summary>Cuts upright quads down to the part of a sprite that is filled.</summary>
static class SpriteCut
{
    /// <summary>Quads that one quad may become when it is cut round.</summary>
    public const int RoundQuads = 4;

    /// <summary>Cuts the first quads in place and says how many are left.</summary>
    public static int Cut(Span<Vertex> corners, int quadCount, Area area, float filledShare, FillWay fillWay)
    {
        bool isRound = fillWay >= FillWay.Clockwise;
        if (isRound) return CutRound(corners, quadCount, area, filledShare, fillWay == FillWay.Clockwise);
        var (normal, edge) = fillWay switch
        {
            FillWay.Right => (new Vector2(-1, 0), area.X + filledShare * area.Width),
            FillWay.Left => (new Vector2(1, 0), area.Right - filledShare * area.Width),
            FillWay.Up => (new Vector2(0, -1), area.Y + filledShare * area.Height),
            _ => (new Vector2(0, 1), area.Top - filledShare * area.Height),
        };
        float minDot = edge * (normal.X + normal.Y);
        int quadsLeft = 0;
        Span<Vertex> shape = stackalloc Vertex[8];
        for (int i = 0; i < quadCount; i++)
        {
            Quads.At(corners, i).CopyTo(shape);
            int cornersLeft = ClipShape(shape, 4, normal, minDot);
            if (cornersLeft != 4) continue;
            shape[..4].CopyTo(Quads.At(corners, quadsLeft));
            quadsLeft++;
        }
        return quadsLeft;
    }

    static int CutRound(Span<Vertex> corners, int quadCount, Area area, float filledShare, bool isClockwise)
    {
        var centre = area.Centre;
        float side = isClockwise ? 1 : -1;
        var firstHalfNormal = new Vector2(side, 0);
        const int maxQuadsOnStack = 9;
        Span<Vertex> source = quadCount <= maxQuadsOnStack
            ? stackalloc Vertex[maxQuadsOnStack * 4]
            : new Vertex[quadCount * 4];
        corners[..(quadCount * 4)].CopyTo(source);
        Span<Vertex> shape = stackalloc Vertex[8];
        int quadsLeft = 0;
        for (int i = 0; i < quadCount; i++)
            for (int half = 0; half < 2; half++)
            {
                float angle = Math.Clamp(filledShare * 2 - half, 0, 1) * MathF.PI;
                if (angle <= 0) continue;
                // The first half of the circle lies on the side to which the sprite grows, the second on the other
                // side. Within a half, the part that the turning edge has passed is kept.
                var halfNormal = half == 0 ? firstHalfNormal : -firstHalfNormal;
                var passedNormal = new Vector2(-MathF.Cos(angle) * side, MathF.Sin(angle)) * (half == 0 ? 1 : -1);
                Quads.At(source, i).CopyTo(shape);
                int cornerCount = ClipShape(shape, 4, halfNormal, Vector2.Dot(halfNormal, centre));
                if (angle < MathF.PI)
                    cornerCount = ClipShape(shape, cornerCount, passedNormal, Vector2.Dot(passedNormal, centre));
                for (int corner = 1; corner + 1 < cornerCount; corner += 2, quadsLeft++)
                {
                    var quad = Quads.At(corners, quadsLeft);
                    (quad[0], quad[1], quad[2], quad[3]) = (shape[0], shape[corner],
                        shape[corner + 1], shape[Math.Min(corner + 2, cornerCount - 1)]);
                }
            }
        return quadsLeft;
    }

    /// <summary>
    /// Keeps the part of a convex shape where the dot product with the normal is at least <paramref name="minDot"/>.
    /// </summary>
    static int ClipShape(Span<Vertex> shape, int cornerCount, Vector2 normal, float minDot)
    {
        Span<Vertex> keptCorners = stackalloc Vertex[8];
        int cornersLeft = 0;
        for (int i = 0; i < cornerCount; i++)
        {
            ref var a = ref shape[i];
            ref var b = ref shape[(i + 1) % cornerCount];
            float distance = DistanceInside(a), nextDistance = DistanceInside(b);
            if (distance >= 0) keptCorners[cornersLeft++] = a;
            if (distance > 0 && nextDistance < 0 || distance < 0 && nextDistance > 0)
            {
                float crossingShare = distance / (distance - nextDistance);
                keptCorners[cornersLeft++] = new(Vector3.Lerp(a.Place, b.Place, crossingShare),
                    Vector2.Lerp(a.TexturePlace, b.TexturePlace, crossingShare), a.Tint);
            }
        }
        keptCorners[..cornersLeft].CopyTo(shape);
        return cornersLeft;

        float DistanceInside(in Vertex corner) => corner.Place.X * normal.X + corner.Place.Y * normal.Y - minDot;
    }
}
