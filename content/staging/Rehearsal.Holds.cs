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

    /// <summary>
    /// Where a figure sits on a carrier's head, from the carrier's neck, and its size relative to the carrier.
    /// </summary>
    static readonly Vector3 s_placeOnHead = new(0, 74, .56f);

    /// <summary>
    /// How much higher a thing is worn on top of a hat, or on top of a loaf or another thing in its full size.
    /// </summary>
    const float HatStack = 62, LoafStack = 62, ThingStack = 130;

    /// <summary>Where something lies on a thing, from the thing's own place.</summary>
    static readonly Vector2 s_placeOnThing = new(60, 40);

    /// <summary>Where a carried person is, from the feet of the carrier.</summary>
    static readonly Vector2 s_placeUnderArm = new(60, 42);

    /// <summary>Where a hand holds a hat: at the brim. Hats are drawn above a neck.</summary>
    static readonly Vector2 s_hatBrim = new(56, -150);

    /// <summary>Where a carried thing is: before the chest, below the face.</summary>
    static readonly Vector2 s_placeBeforeChest = new(0, 96);

    /// <summary>Where a hidden thing is, from the hips. A part of it can be seen beside the back.</summary>
    static readonly Vector2 s_placeBehindBack = new(-64, 30);

    void GiveToHolder(string heldName, double time, double duration, string holderName, string holdingVerb)
    {
        var heldFigure = m_figures[heldName];
        var (thingSpot, holderSpot) = (SpotAt(heldName, time), SpotAt(holderName, time));
        var startSpot = thingSpot ?? holderSpot ?? new(0, 0, 1);
        // A thing that lies elsewhere takes a moment to get into the hand, except at the start of the scene.
        bool liesElsewhere = heldFigure.IsOnStage && thingSpot != null && holderSpot != null
            && Math.Abs(thingSpot.X - holderSpot.X) > MinJumpDistance;
        if (time > 0 && duration == 0 && liesElsewhere) duration = FallSeconds;
        string? lastWearer = heldFigure.HoldingVerb == "wears" ? heldFigure.HeldBy : null;
        heldFigure.HeldBy = holderName;
        heldFigure.HoldingVerb = holdingVerb;
        heldFigure.HoldOrder = ++m_holdCount;
        SetPresence(heldFigure, time, isOnStage: true);
        var place = holdingVerb switch
        {
            "rides" when heldFigure.IsPerson => s_placeOnHead,
            _ when heldFigure.IsPerson => new(s_placeUnderArm, z: 1), // z is the size
            "takes" => new(GoesOverHead(heldName) ? s_hatBrim : default, ThingSize),
            "hides" => new(s_placeBehindBack, ThingSize),
            "wears" => WornPlaceOf(heldName, holderName),
            _ => new Vector3(s_placeBeforeChest, ThingSize),
        };
        var bodyPart = holdingVerb switch
        {
            "takes" => Grip.Hand,
            "carries" => Grip.Arm,
            "hides" => Grip.Back,
            _ => Grip.Head,
        };
        float flightHeight = duration >= MinFlightSeconds ? FlightHeight : 0;
        heldFigure.Holds.Add(CreateHold(holderName, bodyPart, place, takenAt: time, arrivesAt: time + duration,
            startPosition: PositionOf(heldName, startSpot), flightHeight));
        heldFigure.Tilts.Add(new((float)time, Degrees: 0));
        if (lastWearer != null) LetWornThingsSink(lastWearer, time);
        if (!heldFigure.IsPerson) return;
        heldFigure.LastingMove = holdingVerb == "rides" ? "sit" : "carried";
        StartMove(heldFigure, time, heldFigure.LastingMove, NoSlowdown, endTime: Forever);
    }

    void ReleaseFromHolder(Figure thing, double time)
    {
        if (thing.HeldBy is not { } holder) return;
        thing.HeldBy = null;
        const string nobody = "";
        thing.Holds.Add(CreateHold(nobody, Grip.Hand, placeAtHolder: default, takenAt: time, arrivesAt: time));
        if (thing.HoldingVerb == "wears") LetWornThingsSink(holder, time);
    }

    /// <summary>Lets what a figure still wears sink onto the head when something below was taken away.</summary>
    void LetWornThingsSink(string wearerName, double time)
    {
        foreach (var (name, thing) in m_figures.Where(one => IsWornBy(one.Value, wearerName)))
        {
            var place = WornPlaceOf(name, wearerName);
            if (thing.Holds[^1].At != place)
                thing.Holds.Add(CreateHold(wearerName, Grip.Head, place, takenAt: time, arrivesAt: time));
        }
    }

    static bool IsWornBy(Figure thing, string wearerName) =>
        thing.HoldingVerb == "wears" && thing.HeldBy == wearerName;

    static Hold CreateHold(string holderName, Grip bodyPart, Vector3 placeAtHolder, double takenAt, double arrivesAt,
        Vector4 startPosition = default, float flightHeight = 0) =>
        new((float)takenAt, (float)arrivesAt, holderName, bodyPart, startPosition, placeAtHolder, flightHeight);

    /// <summary>Returns where a thing is worn, from the neck, and its size there.</summary>
    Vector3 WornPlaceOf(string thingName, string wearerName)
    {
        float stackHeight = FindStackHeight(thingName, wearerName);
        if (!GoesOverHead(thingName)) return new(0, stackHeight + HeadHeight, ThingSize);
        // All hats are equally large on a head, whatever their size in the scene.
        float sizeOnHead = HatSize * ThingSize / (float)m_scene.Things[thingName].Size;
        return new(0, stackHeight, sizeOnHead);
    }

    /// <summary>Returns how much higher a thing is worn because of what the figure wore before.</summary>
    float FindStackHeight(string thingName, string wearerName)
    {
        int order = m_figures[thingName].HoldOrder;
        return m_figures.Where(one => IsWornBy(one.Value, wearerName) && one.Value.HoldOrder < order)
            .Sum(one => GoesOverHead(one.Key) ? HatStack : GetStackHeight(one.Key) * GetThingSize(one.Key));

        float GetStackHeight(string wornThing) =>
            m_scene.Things.GetValueOrDefault(wornThing)?.DrawingName == "item.loaf" ? LoafStack : ThingStack;
    }

    /// <summary>Whether a thing is put over the head. Whole costumes are worn like hats.</summary>
    bool GoesOverHead(string thing)
    {
        if (!m_scene.Things.TryGetValue(thing, out var sceneThing)) return false;
        string drawing = sceneThing.DrawingName;
        return drawing.Contains("hat") || drawing.EndsWith("cap") || drawing.Contains("costume");
    }

    float GetThingSize(string thing) =>
        m_scene.Things.TryGetValue(thing, out var sceneThing) ? (float)sceneThing.Size * ThingSize : 1;

    /// <summary>Whether a figure carries a person under its arm, and so doesn't turn round.</summary>
    bool CarriesPerson(string name) =>
        m_figures.Values.Any(one => one is { IsPerson: true, HoldingVerb: "carries" } && one.HeldBy == name);

    /// <summary>Returns where a figure or thing is: on the ground, or where another figure holds it.</summary>
    Spot? SpotAt(string name, double time)
    {
        var figure = m_figures[name];
        if (figure.HeldBy == null) return FindOwnPlace(figure, time);
        if (SpotAt(figure.HeldBy, time) is not { } holder) return null;
        var holdingFigure = m_figures[figure.HeldBy];
        // A move that is twice as slow has come only half as far.
        float secondsIntoMove = (float)((time - holdingFigure.MoveStart) / holdingFigure.Slowdown);
        var pose = m_vocabulary.Moves.Find(holdingFigure.CurrentMove)?.PoseAt(secondsIntoMove, Pose.Rest) ?? Pose.Rest;
        bool isInHand = figure.HoldingVerb == "takes";
        // An arm that holds something never hangs straight down.
        if (isInHand) pose.Set(Joint.Far, Math.Max(FigureMeasures.MinHoldingAngle, pose.Get(Joint.Far)));
        var offset = holdingFigure.IsPerson ? FindHandOrNeck(pose, findsHand: isInHand) : s_placeOnThing;
        // This offset counts from the feet, unlike the place behind the back. What is hidden is held at chest height.
        if (figure.HoldingVerb == "hides") offset = s_placeBehindBack with { Y = s_placeBeforeChest.Y };
        else if (figure.HoldingVerb == "carries") offset = figure.IsPerson ? s_placeUnderArm : s_placeBeforeChest;
        else if (!isInHand && !GoesOverHead(name)) offset.Y += HeadHeight;
        // The offset is made for a holder in full size who looks to the right.
        int xScale = LooksLeft(figure.HeldBy, time) ? -1 : 1;
        return holder.Beside(offset.X * holder.Size * xScale, offset.Y * holder.Size);
    }

    /// <summary>Returns where the far hand or the neck of a figure in a pose is, from the figure's feet.</summary>
    static Vector2 FindHandOrNeck(in Pose pose, bool findsHand)
    {
        var jointOffset = findsHand
            ? FigureMeasures.ArmOffset + Rotate(FigureMeasures.HandOffset, pose.Get(Joint.Far))
            : new(0, FigureMeasures.NeckHeight - FigureMeasures.HipsHeight);
        var hips = new Vector2(0, FigureMeasures.HipsHeight + pose.Get(Joint.HipsY));
        var jointFromFeet = hips + Rotate(jointOffset, pose.Get(Joint.Hips));
        var feet = new Vector2(pose.Get(Joint.X), pose.Get(Joint.Y));
        return feet + Rotate(jointFromFeet, pose.Get(Joint.Turn));

        static Vector2 Rotate(Vector2 offset, float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return new(offset.X * cos - offset.Y * sin, offset.X * sin + offset.Y * cos);
        }
    }
}
