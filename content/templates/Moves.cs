using System.Numerics;
using Quorel.Engine.Motion;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates;

/// <summary>
/// Animations for templates, mostly with the states In, Out, On and Off. Leaving is quicker than coming. What a state
/// does is added to the thing's own place, so one animation fits anywhere.
/// </summary>
public static class Moves
{
    const float DelayStep = 0.04f;
    const int MaxDelaySteps = 5;

    public static readonly StateSet Fade = CreateInOut("Fade", 0.2f, 0.12f);

    /// <summary>A window, which grows out of its place.</summary>
    public static readonly StateSet Window = CreateInOut("Window", 0.2f, 0.12f, scale: -0.08f);
    public static readonly StateSet FromTop = CreateInOut("FromTop", 0.24f, 0.16f, y: 80),
        FromBottom = CreateInOut("FromBottom", 0.24f, 0.16f, y: -80);
    public static readonly StateSet FromLeft = CreateInOut("FromLeft", 0.24f, 0.16f, x: -60),
        FromRight = CreateInOut("FromRight", 0.24f, 0.16f, x: 60);

    /// <summary>A thing that nods for ever, as new things and page marks do.</summary>
    public static readonly StateSet Nod = new("Nod", "Loop", [Sway("Position", 1.2f, new(0, 4))]);

    /// <summary>Returns the states In, Out, On and Off: a fade, and a way in units from where a thing comes.</summary>
    /// <param name="scale">What is added to the thing's size while it is away.</param>
    /// <param name="parts">Children that come one after another, instead of all at once.</param>
    public static StateSet CreateInOut(string name, float enterDuration, float leaveDuration, float x = 0, float y = 0,
        float scale = 0, params string[] parts)
    {
        var awayValues = new List<(string Member, ClipValue Value)> { ("Value", -1) };
        if (x != 0 || y != 0) awayValues.Add(("Position", new(x, y)));
        if (scale != 0) awayValues.Add(("Scale", new Vector3(scale)));
        if (parts.Length == 0) parts = [""];
        return new(name, "On",
        [
            Clip("In", enterDuration + GetDelay(parts.Length - 1),
                CreateTracks((delay, gone, swing) => [At(delay, gone),
                    At(delay + enterDuration, 0, swing ? Ease.Swing : Ease.Out)])),
            Clip("Out", leaveDuration, CreateTracks((_, gone, _) => [At(0, 0), At(leaveDuration, gone, Ease.In)])),
            Clip("On", 0),
            Clip("Off", 0, CreateTracks((_, gone, _) => [At(0, gone)])),
        ]);

        ClipTrack[] CreateTracks(Func<float, ClipValue, bool, ClipKey[]> keys) => [.. parts.SelectMany((part, i) =>
            awayValues.Select(away =>
                ChangeBy(part, away.Member, keys(GetDelay(i), away.Value, away.Member == "Position"))))];

        static float GetDelay(int index) => Math.Min(index, MaxDelaySteps) * DelayStep;
    }
}
