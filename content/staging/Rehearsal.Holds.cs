using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using static Quorel.Features.Cutscene.Acting.Role;

namespace Quorel.Content.Staging;

// How figures hold, wear, carry and hide things, and carry one another.
public sealed partial class Rehearsal
{
    /// <summary>Things are drawn a little smaller than people, and hats as large as heads.</summary>
    const float ThingSize = 0.97f, HatSize = 1.1f;

    /// <summary>The height of a head above the neck.</summary>
    const float HeadHeight = 170;

    /// <summary>Where a figure sits on another one's head, from the neck, and its size relative to that one.</summary>
    static readonly Vector3 s_onHead = new(0, 74, .56f);

    /// <summary>How much higher a thing is worn on top of a hat, or on top of another thing in its full size.</summary>
    const float HatStack = 62, ThingStack = 130;

    /// <summary>Where a thing has what lies on it, from the thing's own place.</summary>
    static readonly Vector2 s_onThing = new(60, 40);

    /// <summary>Where a carried person is, from the feet of the carrier.</summary>
    static readonly Vector2 s_underArm = new(60, 42);

    /// <summary>Where a hand holds a hat: at the brim. Hats are drawn above a neck.</summary>
    static readonly Vector2 s_brim = new(56, -150);

    /// <summary>Where a carried thing is: before the chest, below the face.</summary>
    static readonly Vector2 s_beforeChest = new(0, 96);

    /// <summary>Where a hidden thing is, from the hips. A part of it can be seen beside the back.</summary>
    static readonly Vector2 s_behindBack = new(-64, 30);

    void Hold(string what, double at, double lasts, string by, string grip)
    {
        var thing = m_figures[what];
        var (free, holder) = (SpotAt(what, at), SpotAt(by, at));
        var from = free ?? holder ?? new(0, 0, 1);
        // What a figure has from the start is in its hand at once; later a thing from elsewhere takes a moment to get
        // there.
        if (at > 0 && lasts == 0 && thing.IsHere && free != null && holder != null
            && Math.Abs(free.X - holder.X) > Away)
            lasts = Moment;
        (thing.By, thing.Grip, thing.Rank) = (by, grip, ++m_rank);
        Show(thing, at, true);
        var place = thing.IsPerson
            ? grip == "rides" ? s_onHead : new(s_underArm, 1)
            : grip switch
            {
                "takes" => new(IsHat(what) ? s_brim : default, ThingSize),
                "hides" => new(s_behindBack, ThingSize),
                "wears" => new(0, Stack(what, by) + (IsHat(what) ? 0 : HeadHeight),
                    IsHat(what) ? HatSize * ThingSize / (float)m_scene.Things[what].Size : ThingSize),
                _ => new Vector3(s_beforeChest, ThingSize),
            };
        thing.Holds.Add(new((float)at, (float)(at + lasts), by,
            grip switch { "takes" => Grip.Hand, "carries" => Grip.Arm, "hides" => Grip.Back, _ => Grip.Head },
            Of(what, from), place, lasts >= Flight ? Bow : 0));
        thing.Tilts.Add(new((float)at, 0));
        if (thing.IsPerson) Do(thing, at, thing.Base = grip == "rides" ? "sit" : "carried", 1, double.PositiveInfinity);
    }

    static void LetGo(Figure thing, double at)
    {
        if (thing.By == null) return;
        thing.By = null;
        thing.Holds.Add(new((float)at, (float)at, "", Grip.Hand, default, default, 0));
    }

    /// <summary>Returns how much higher a thing is worn because of what the figure already wears.</summary>
    float Stack(string what, string by) =>
        m_figures.Where(one => one.Key != what && one.Value is { Grip: "wears" } thing && thing.By == by
            && thing.Rank < m_rank).Sum(one => IsHat(one.Key) ? HatStack : ThingStack * Size(one.Key));

    bool IsHat(string thing) =>
        m_scene.Things.TryGetValue(thing, out var one)
            && (one.Source.Contains("hat") || one.Source.EndsWith("cap") || one.Source.Contains("costume"));
    float Size(string thing) => m_scene.Things.TryGetValue(thing, out var one) ? (float)one.Size * ThingSize : 1;

    /// <summary>Whether a figure carries a person under its arm. It doesn't turn round then.</summary>
    bool Carries(string name) =>
        m_figures.Values.Any(one => one is { IsPerson: true, Grip: "carries" } && one.By == name);

    /// <summary>Returns where a figure or thing is: on the ground, or where another figure holds it.</summary>
    Spot? SpotAt(string name, double at)
    {
        var figure = m_figures[name];
        if (figure.By == null) return PlaceAt(figure, at);
        if (SpotAt(figure.By, at) is not { } holder) return null;
        var holds = m_figures[figure.By];
        var pose = m_company.Moves.Find(holds.Doing)?.At((float)((at - holds.Since) / holds.Slow), Pose.Rest)
            ?? Pose.Rest;
        if (figure.Grip == "takes") pose.Set(Joint.Far, Math.Max(Body.HoldingArm, pose.Of(Joint.Far)));
        var on = holds.IsPerson ? PointOf(pose, figure.Grip == "takes") : s_onThing;
        if (figure.Grip == "hides") on = s_behindBack with { Y = s_beforeChest.Y };
        else if (figure.Grip == "carries") on = figure.IsPerson ? s_underArm : s_beforeChest;
        else if (figure.Grip != "takes" && !IsHat(name)) on.Y += HeadHeight;
        return holder.Beside(on.X * holder.Size * (LooksLeft(figure.By, at) ? -1 : 1), on.Y * holder.Size);
    }

    /// <summary>Returns where the far hand of a pose is, or else its neck, from the feet.</summary>
    static Vector2 PointOf(in Pose pose, bool hand)
    {
        var at = hand ? Body.Arm + Turned(Body.Hand, pose.Of(Joint.Far)) : new(0, Body.Neck - Body.Hips);
        var hips = new Vector2(0, Body.Hips + pose.Of(Joint.HipsY)) + Turned(at, pose.Of(Joint.Hips));
        return new Vector2(pose.Of(Joint.X), pose.Of(Joint.Y)) + Turned(hips, pose.Of(Joint.Turn));

        static Vector2 Turned(Vector2 way, float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return new(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
        }
    }
}
