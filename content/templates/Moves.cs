using System.Numerics;
using Quorel.Engine.Motion;

namespace Quorel.Content.Templates;

/// <summary>
/// Animations for templates, mostly with the states In, Out, On and Off. Leaving is quicker than coming. What a state
/// does is added to the thing's own place, so one animation fits anywhere.
/// </summary>
public static class Moves
{
    const float Step = 0.04f;
    const int MostSteps = 5;

    public static readonly StateSet Fade = Panel("Fade", 0.2f, 0.12f);

    /// <summary>A window, which grows out of its place.</summary>
    public static readonly StateSet Window = Panel("Window", 0.2f, 0.12f, size: -0.08f);
    public static readonly StateSet FromTop = Panel("FromTop", 0.24f, 0.16f, y: 80),
        FromBottom = Panel("FromBottom", 0.24f, 0.16f, y: -80);
    public static readonly StateSet FromLeft = Panel("FromLeft", 0.24f, 0.16f, x: -60),
        FromRight = Panel("FromRight", 0.24f, 0.16f, x: 60);

    /// <summary>A thing that nods for ever, as new things and page marks do.</summary>
    public static readonly StateSet Nod = new("Nod", "Loop", [Loop("Place", 1.2f, new(0, 4))]);

    /// <summary>Returns the states In, Out, On and Off: a fade, and a way in units from where a thing comes.</summary>
    /// <param name="size">What is added to the thing's size while it is away.</param>
    /// <param name="parts">Children that come one after another, instead of all at once.</param>
    public static StateSet Panel(string name, float coming, float leaving, float x = 0, float y = 0, float size = 0,
        params string[] parts)
    {
        var away = new List<(string Member, ClipValue Value)> { ("Value", -1) };
        if (x != 0 || y != 0) away.Add(("Place", new(x, y)));
        if (size != 0) away.Add(("Scale", new Vector3(size)));
        if (parts.Length == 0) parts = [""];
        return new(name, "On",
        [
            new("In", coming + Delay(parts.Length - 1), false,
                Tracks((delay, gone, swing) => [new(delay, gone),
                    new(delay + coming, default, swing ? Ease.Swing : Ease.Out)])),
            new("Out", leaving, false, Tracks((_, gone, _) => [new(0, default), new(leaving, gone, Ease.In)])),
            new("On", 0, false, []),
            new("Off", 0, false, Tracks((_, gone, _) => [new(0, gone)])),
        ]);

        ClipTrack[] Tracks(Func<float, ClipValue, bool, ClipKey[]> keys) =>
            [.. parts.SelectMany((part, i) => away.Select(one => new ClipTrack(part, one.Member, true,
                keys(Delay(i), one.Value, one.Member == "Place"))))];

        static float Delay(int index) => Math.Min(index, MostSteps) * Step;
    }

    /// <summary>Returns a track that hides a part, whatever it looks like by itself.</summary>
    public static ClipTrack Hidden(string part = "") => new(part, "Value", true, [new(0, -1)]);

    /// <summary>Returns a track of what is added to a part's own place, turn, size or value.</summary>
    public static ClipTrack Track(string part, string member, params (float At, ClipValue Value, Ease Ease)[] keys) =>
        new(part, member, true, [.. keys.Select(static key => new ClipKey(key.At, key.Value, key.Ease))]);

    /// <summary>Returns a clip that moves a member there and back for ever.</summary>
    public static MotionClip Loop(string member, float length, ClipValue way, string part = "", string name = "Loop") =>
        new(name, length, true,
            [new(part, member, true,
                [new(0, default), new(length / 2, way, Ease.InOut), new(length, default, Ease.InOut)])]);
}
