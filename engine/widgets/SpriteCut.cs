namespace Quorel.Engine.Widgets;

/// <summary>Cuts off the empty part of a sprite that is only partly filled, such as a gauge.</summary>
static class SpriteCut
{
    /// <summary>The most quads that are left of one quad when a sprite fills like the face of a clock.</summary>
    public const int MaxQuadsPerRoundCut = 4;

    /// <summary>Cuts quads in place. What is left of them stands at the start; returns how many there are.</summary>
    public static int Cut(Span<Vertex> corners, int quadCount, Area area, float filledShare, FillWay fillWay)
    {
        bool isRound = fillWay >= FillWay.Clockwise;
        if (isRound) return CutRound(corners, quadCount, area, filledShare, fillWay == FillWay.Clockwise);
        var (towardKeptPart, edge) = fillWay switch
        {
            FillWay.Right => (new Vector2(-1, 0), area.X + filledShare * area.Width),
            FillWay.Left => (new Vector2(1, 0), area.Right - filledShare * area.Width),
            FillWay.Up => (new Vector2(0, -1), area.Y + filledShare * area.Height),
            _ => (new Vector2(0, 1), area.Top - filledShare * area.Height),
        };
        float edgeDistance = edge * (towardKeptPart.X + towardKeptPart.Y);
        int keptQuadCount = 0;
        Span<Vertex> shape = stackalloc Vertex[8];
        for (int i = 0; i < quadCount; i++)
        {
            Quads.At(corners, i).CopyTo(shape);
            int keptCornerCount = ClipShape(shape, cornerCount: 4, towardKeptPart, edgeDistance);
            bool isWhollyCutOff = keptCornerCount != 4;
            if (isWhollyCutOff) continue;
            shape[..4].CopyTo(Quads.At(corners, keptQuadCount));
            keptQuadCount++;
        }
        return keptQuadCount;
    }

    static int CutRound(Span<Vertex> corners, int quadCount, Area area, float filledShare, bool isClockwise)
    {
        var centre = area.Centre;
        float turnSign = isClockwise ? 1 : -1;
        var towardFirstHalf = new Vector2(turnSign, 0);
        const int maxQuadsOnStack = 9;
        Span<Vertex> source = quadCount <= maxQuadsOnStack
            ? stackalloc Vertex[maxQuadsOnStack * 4]
            : new Vertex[quadCount * 4];
        corners[..(quadCount * 4)].CopyTo(source);
        Span<Vertex> shape = stackalloc Vertex[8];
        int keptQuadCount = 0;
        for (int i = 0; i < quadCount; i++)
            for (int halfIndex = 0; halfIndex < 2; halfIndex++)
            {
                float passedAngle = Math.Clamp(filledShare * 2 - halfIndex, 0, 1) * MathF.PI;
                if (passedAngle <= 0) continue;
                // The sprite fills like the face of a clock: a hand passes first one half of the circle, then the
                // other. In each half, what the hand has passed is kept.
                var towardHalf = halfIndex == 0 ? towardFirstHalf : -towardFirstHalf;
                var towardPassedPart = new Vector2(-MathF.Cos(passedAngle) * turnSign, MathF.Sin(passedAngle))
                    * (halfIndex == 0 ? 1 : -1);
                Quads.At(source, i).CopyTo(shape);
                int cornerCount = ClipShape(shape, cornerCount: 4, towardHalf, Vector2.Dot(towardHalf, centre));
                if (passedAngle < MathF.PI)
                    cornerCount = ClipShape(shape, cornerCount,
                        towardPassedPart, Vector2.Dot(towardPassedPart, centre));
                // The shape is covered with quads that all share its first corner.
                for (int corner = 1; corner + 1 < cornerCount; corner += 2, keptQuadCount++)
                {
                    var quad = Quads.At(corners, keptQuadCount);
                    (quad[0], quad[1], quad[2], quad[3]) = (shape[0], shape[corner],
                        shape[corner + 1], shape[Math.Min(corner + 2, cornerCount - 1)]);
                }
            }
        return keptQuadCount;
    }

    /// <summary>Cuts a convex shape at an edge, and returns how many corners the kept part has.</summary>
    /// <param name="towardKeptPart">The direction from the edge to the kept part.</param>
    /// <param name="edgeDistance">How far the edge is from the origin in that direction.</param>
    static int ClipShape(Span<Vertex> shape, int cornerCount, Vector2 towardKeptPart, float edgeDistance)
    {
        Span<Vertex> keptCorners = stackalloc Vertex[8];
        int keptCornerCount = 0;
        for (int i = 0; i < cornerCount; i++)
        {
            ref var a = ref shape[i];
            ref var b = ref shape[(i + 1) % cornerCount];
            float insideDistance = DistanceInside(a), nextInsideDistance = DistanceInside(b);
            if (insideDistance >= 0) keptCorners[keptCornerCount++] = a;
            bool crossesEdge =
                insideDistance > 0 && nextInsideDistance < 0 || insideDistance < 0 && nextInsideDistance > 0;
            if (crossesEdge)
            {
                float crossingShare = insideDistance / (insideDistance - nextInsideDistance);
                keptCorners[keptCornerCount++] = new(Vector3.Lerp(a.Place, b.Place, crossingShare),
                    Vector2.Lerp(a.TexturePlace, b.TexturePlace, crossingShare), a.Tint);
            }
        }
        keptCorners[..keptCornerCount].CopyTo(shape);
        return keptCornerCount;

        float DistanceInside(in Vertex corner) =>
            corner.Place.X * towardKeptPart.X + corner.Place.Y * towardKeptPart.Y - edgeDistance;
    }
}
