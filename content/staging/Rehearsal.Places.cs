using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using static Quorel.Features.Cutscene.Acting.Role;

namespace Quorel.Content.Staging;

// Where people and things are, where they go, and to which side they look.
public sealed partial class Rehearsal
{
    /// <summary>How high a thing flies, and the seconds that a way must take for that. Else it goes straight.</summary>
    const float Bow = 60;
    const double Flight = .25;

    /// <summary>Seconds in which something falls, or comes into a hand from somewhere else.</summary>
    const double Moment = .2;

    /// <summary>The distance from which a figure would be seen to vanish here and appear there.</summary>
    const double Away = 80;

    /// <summary>A figure that moves less to one side than this only hops in place, and doesn't turn round.</summary>
    const double Aside = 3;

    /// <summary>A figure up to this far to the right of the middle still looks to the right.</summary>
    const double Middle = 5;

    /// <summary>The distance from the middle of the stage to the wings, where a figure isn't seen.</summary>
    const float Wings = 600;

    /// <summary>By how much a fallen figure lies nearer than the one before: less than a row.</summary>
    const float Above = 0.0005f;

    /// <summary>Notes where a figure or thing goes, in all windows.</summary>
    /// <param name="from">Where the way begins, or null for wherever the figure is by then.</param>
    /// <param name="above">How much nearer the figure is than others who lie there.</param>
    void Go(string name, double begins, double ends, Spot? from, Spot to, float bow = 0, float above = 0)
    {
        var nearer = new Vector4(0, 0, above, 0);
        m_figures[name].Ways.Add(new(new((float)begins, (float)ends,
            from == null ? default : Of(name, from) - nearer, Of(name, to) - nearer, bow),
            from == null ? null : Upright(name, from) - nearer, Upright(name, to) - nearer));
    }

    void Put(string name, double at, Spot place) => Go(name, at, at, place, place);

    void Fall(string name, Figure thing, double at, Spot from, Spot to)
    {
        thing.Way = (from, to, at, at + Moment, "roll");
        Go(name, at, at + Moment, from, to);
    }

    /// <summary>Puts a fallen figure on top of a heap, so that all faces are seen.</summary>
    void LieOnTop(string who, double at, Spot ground) =>
        Go(who, at, at, ground, ground, above: ++m_fallen * Above);

    /// <summary>Returns where a spot lies in upright windows; null if it is as far from home as in others.</summary>
    Vector4? Upright(string name, Spot spot)
    {
        if (IsPiece(name)) return null;
        var usual = Of(name, spot);
        // Where people are nearer in upright windows, things are nearer, too.
        if (m_scene.UprightHomes.Count > 0 && !m_figures[name].IsPerson)
            return Of(spot.Upright ?? spot, usual.Z - Depth.Nearer);
        if (spot.Upright != null) return Of(spot.Upright, Depth.InUpright(spot.Upright, spot, m_scene));
        if (m_scene.Closer == 1) return null;
        // The wings stay where they are.
        return MathF.Abs(usual.X) < Wings ? usual with { X = usual.X * m_scene.Closer } : usual;
    }

    bool IsPiece(string name) =>
        m_scene.Things.TryGetValue(name, out var thing) && thing.Piece != null;

    /// <summary>
    /// Returns a spot with its depth and size. Pieces of the place only slide sideways and keep their height, depth and
    /// size, unless they go behind another piece.
    /// </summary>
    Vector4 Of(string name, Spot spot) =>
        m_scene.Things.TryGetValue(name, out var thing) && thing.Piece is { } piece
            && !m_scene.Things.ContainsKey(spot.Behind)
            ? new((float)spot.X, PiecePictures.MiddleY - piece.Y, Depth.OfPiece(piece), 1)
            : Of(spot, thing is { IsInFront: true } ? Depth.BeforeAll : Depth.Of(spot, m_scene));

    static Vector4 Of(Spot spot, float depth) => new((float)spot.X, (float)spot.Y, depth, (float)spot.Size);

    static Spot? PlaceAt(Figure figure, double at) =>
        figure.Way is { } way && at < way.Ends
            ? way.From.Towards(way.To, (at - way.Begins) / (way.Ends - way.Begins),
                BowOf(figure, way.Word, way.Ends - way.Begins))
            : figure.Place;

    static float BowOf(Figure figure, string move, double lasts) =>
        !figure.IsPerson && move != "roll" && lasts >= Flight ? Bow : 0;

    /// <summary>Notes when people look to the other side, and when they take a thing or let it go.</summary>
    void SeeSides(double at)
    {
        foreach (var (name, figure) in m_figures)
        {
            if (!figure.IsPerson) continue;
            bool left = LooksLeft(name, at),
                busy = m_figures.Values.Any(thing => thing.By == name && thing.Grip == "takes");
            if (figure.Left != left) figure.Switches.Add(new((float)at, State.LooksLeft, left));
            if (figure.Busy != busy) figure.Switches.Add(new((float)at, State.Holds, busy));
            (figure.Left, figure.Busy) = (left, busy);
        }
    }

    /// <summary>
    /// Whether a figure looks to the left. One that walks looks ahead; one that stands looks towards the middle, at the
    /// other one of two, or forward from a spot of its own.
    /// </summary>
    bool LooksLeft(string name, double at)
    {
        var figure = m_figures[name];
        if (figure.Turned) return figure.TurnedLeft;
        if (figure.By != null) return LooksLeft(figure.By, at);
        bool goes = figure.Way is { } way && (at < way.Ends || Carries(name)) && way.Word != "roll"
            && Math.Abs(way.To.X - way.From.X) > Aside;
        if (goes) return figure.Way!.Value.To.X < figure.Way.Value.From.X != (figure.Way.Value.Word == "pull");
        if (m_scene.Roles.Length == 2 && m_scene.Roles.Contains(name)
            && m_figures[m_scene.Roles.First(other => other != name)].Place is { } other && figure.Place != null)
            return figure.Place.X > other.X;
        return m_scene.Slopes.TryGetValue(name, out double slope) ? Math.Cos(slope) < 0 : figure.Place?.X > Middle;
    }
}
