using System.Numerics;
using static Quorel.Features.Cutscene.Acting.Role;

namespace Quorel.Content.Staging;

// Where people and things are, where they go, and to which side they look.
public sealed partial class Rehearsal
{
    /// <summary>How high a thing flies on its way.</summary>
    const float FlightHeight = 60;

    /// <summary>The least seconds of a way on which a thing flies. On shorter ways, things go straight.</summary>
    const double MinFlightSeconds = .25;

    /// <summary>Seconds in which something falls, or comes into a hand from somewhere else.</summary>
    const double FallSeconds = .2;

    /// <summary>The least distance at which a figure that changes its place at once is seen to jump.</summary>
    const double MinJumpDistance = 80;

    /// <summary>A figure that moves less to one side than this only hops in place, and doesn't turn round.</summary>
    const double MinTurnDistance = 3;

    /// <summary>A figure up to this far to the right of the middle still looks to the right.</summary>
    const double MiddleX = 5;

    /// <summary>The distance from the middle of the stage to the wings, where a figure isn't seen.</summary>
    const float WingsX = 600;

    /// <summary>By how much a fallen figure lies nearer than the one before: less than a row.</summary>
    const float FallenDepthStep = 0.0005f;

    /// <summary>Notes where a figure or thing goes, in all windows.</summary>
    /// <param name="from">Where the way begins, or null for wherever the figure is by then.</param>
    /// <param name="depthOffset">How much nearer the figure is than others who lie there.</param>
    void AddWay(string name, double startTime, double endTime, Spot? from,
        Spot to, float flightHeight = 0, float depthOffset = 0)
    {
        var stepTowardsViewer = new Vector4(x: 0, y: 0, z: depthOffset, w: 0);
        var start = from == null ? default : PositionOf(name, from) - stepTowardsViewer;
        var end = PositionOf(name, to) - stepTowardsViewer;
        var uprightStart = from == null ? null : UprightPositionOf(name, from) - stepTowardsViewer;
        var uprightEnd = UprightPositionOf(name, to) - stepTowardsViewer;
        m_figures[name].Ways.Add(
            new(new((float)startTime, (float)endTime, start, end, flightHeight), uprightStart, uprightEnd));
    }

    void PutOnSpot(string name, double time, Spot place) => AddWay(name, time, time, place, place);

    void LetFall(string name, Figure thing, double time, Spot from, Spot to)
    {
        thing.CurrentWay = (from, to, Begins: time, Ends: time + FallSeconds, Move: "roll");
        AddWay(name, time, time + FallSeconds, from, to);
    }

    /// <summary>Puts a fallen figure on top of a heap, so that all faces are seen.</summary>
    void LieOnTop(string who, double time, Spot ground) =>
        AddWay(who, time, time, ground, ground, depthOffset: ++m_fallenCount * FallenDepthStep);

    /// <summary>
    /// Returns where a spot lies in upright windows, or null if it is as far from the figure's own spot there as
    /// elsewhere.
    /// </summary>
    Vector4? UprightPositionOf(string name, Spot spot)
    {
        if (IsSceneryPiece(name)) return null;
        var usualPosition = PositionOf(name, spot);
        // In scenes whose upright windows bring people nearer, things come nearer as well, or people would hide them.
        bool bringsPeopleNearer = m_scene.UprightOwnSpots.Count > 0;
        if (bringsPeopleNearer && !m_figures[name].IsPerson)
            return ToPosition(spot.Upright ?? spot, usualPosition.Z - Depth.UprightShiftToCamera);
        if (spot.Upright != null)
            return ToPosition(spot.Upright, Depth.InUpright(spot.Upright, usualSpot: spot, m_scene));
        if (m_scene.UprightXScale == 1) return null;
        bool isInWings = MathF.Abs(usualPosition.X) >= WingsX;
        return isInWings ? usualPosition : usualPosition with { X = usualPosition.X * m_scene.UprightXScale };
    }

    bool IsSceneryPiece(string name) =>
        m_scene.Things.TryGetValue(name, out var thing) && thing.SceneryPiece != null;

    /// <summary>
    /// Returns a spot as x, y, depth and size. A piece that was lifted out of the place's picture only slides sideways,
    /// so it takes nothing but x from the spot, unless it goes behind another thing.
    /// </summary>
    Vector4 PositionOf(string name, Spot spot)
    {
        var thing = m_scene.Things.GetValueOrDefault(name);
        bool goesBehindThing = m_scene.Things.ContainsKey(spot.CoveredBy);
        if (thing?.SceneryPiece is { } piece && !goesBehindThing)
        {
            float y = SceneryPiecePictures.MiddleY - piece.Y;
            return new((float)spot.X, y, Depth.OfSceneryPiece(piece), w: 1); // w is the size
        }
        return ToPosition(spot, thing is { IsInFront: true } ? Depth.BeforeAll : Depth.Of(spot, m_scene));
    }

    static Vector4 ToPosition(Spot spot, float depth) => new((float)spot.X, (float)spot.Y, depth, (float)spot.Size);

    static Spot? FindOwnPlace(Figure figure, double time) =>
        figure.CurrentWay is { } way && time < way.Ends
            ? way.From.Towards(way.To, (time - way.Begins) / (way.Ends - way.Begins),
                FlightHeightOf(figure, way.Move, way.Ends - way.Begins))
            : figure.Place;

    static float FlightHeightOf(Figure figure, string move, double duration) =>
        !figure.IsPerson && move != "roll" && duration >= MinFlightSeconds ? FlightHeight : 0;

    /// <summary>Notes when people look to the other side, and when they take a thing or let it go.</summary>
    void NoteTurnsAndHolds(double time)
    {
        foreach (var (name, figure) in m_figures)
        {
            if (!figure.IsPerson) continue;
            bool isLookingLeft = LooksLeft(name, time),
                isHolding = m_figures.Values.Any(thing => thing.HeldBy == name && thing.HoldingVerb == "takes");
            if (figure.WasLookingLeft != isLookingLeft)
                figure.StateChanges.Add(new((float)time, State.LooksLeft, isLookingLeft));
            if (figure.WasHolding != isHolding) figure.StateChanges.Add(new((float)time, State.Holds, isHolding));
            (figure.WasLookingLeft, figure.WasHolding) = (isLookingLeft, isHolding);
        }
    }

    /// <summary>
    /// Whether a figure looks to the left. A walking figure looks ahead. A standing one looks towards the middle, at
    /// its only partner, or forward from a spot of its own.
    /// </summary>
    bool LooksLeft(string name, double time)
    {
        var figure = m_figures[name];
        if (figure.HasTurnedOnSpot) return figure.TurnedLeft;
        if (figure.HeldBy != null) return LooksLeft(figure.HeldBy, time);
        if (figure.CurrentWay is { } way && (time < way.Ends || CarriesPerson(name)) && way.Move != "roll"
            && Math.Abs(way.To.X - way.From.X) > MinTurnDistance)
        {
            bool isGoingLeft = way.To.X < way.From.X, isGoingBackwards = way.Move == "pull";
            return isGoingLeft != isGoingBackwards;
        }
        bool hasOnePartner = m_scene.Roles.Length == 2 && m_scene.Roles.Contains(name);
        if (hasOnePartner && figure.Place != null
            && m_figures[m_scene.Roles.First(role => role != name)].Place is { } partnerPlace)
            return figure.Place.X > partnerPlace.X;
        return m_scene.FacingAngles.TryGetValue(name, out double facingAngle)
            ? Math.Cos(facingAngle) < 0
            : figure.Place?.X > MiddleX;
    }
}
