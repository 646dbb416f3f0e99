using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates;

/// <summary>
/// Animations for templates, mostly with the states In, Out, On and Off. Leaving is quicker than coming. What a state
/// does is added to the thing's own place, so one animation fits anywhere.
/// </summary>
public static class Moves
{
    /// <summary>
    /// Seconds between the entrances of two parts of the same panel. From the sixth part on, all come together.
    /// </summary>
    const float PartDelay = 0.04f;
    const int MaxDelayedParts = 5;

    public static readonly StateSet Fade = CreateInOut("Fade", enterDuration: 0.2f, leaveDuration: 0.12f);

    /// <summary>A window, which grows out of its place.</summary>
    public static readonly StateSet Window =
        CreateInOut("Window", enterDuration: 0.2f, leaveDuration: 0.12f, scale: -0.08f);
    public static readonly StateSet FromTop = CreateSlide("FromTop", y: 80);
    public static readonly StateSet FromBottom = CreateSlide("FromBottom", y: -80);
    public static readonly StateSet FromLeft = CreateSlide("FromLeft", x: -60);
    public static readonly StateSet FromRight = CreateSlide("FromRight", x: 60);

    /// <summary>A thing that nods for ever, as new things and page marks do.</summary>
    public static readonly StateSet Nod = new("Nod", "Loop", [Sway("Position", 1.2f, new(0, 4))]);

    /// <summary>Makes the keys that one member of a part has in a state.</summary>
    /// <param name="awayValue">What is added to the member while the part is away.</param>
    delegate ClipKey[] KeyMaker(int partIndex, string member, ClipValue awayValue);

    static StateSet CreateSlide(string name, float x = 0, float y = 0) =>
        CreateInOut(name, enterDuration: 0.24f, leaveDuration: 0.16f, x, y);

    /// <summary>
    /// Returns the states In, Out, On and Off: a thing fades in and out, and comes from a place that lies x and y units
    /// away from its own.
    /// </summary>
    /// <param name="scale">What is added to the thing's size while it is away.</param>
    /// <param name="parts">Children that come one after another, instead of all at once.</param>
    public static StateSet CreateInOut(string name, float enterDuration, float leaveDuration, float x = 0, float y = 0,
        float scale = 0, params string[] parts)
    {
        // What is added to each animated member, such as the position, while the panel is out of sight.
        var awayValues = new List<(string Member, ClipValue Value)> { (nameof(Opacity.Value), -1) };
        if (x != 0 || y != 0) awayValues.Add(("Position", new(x, y)));
        if (scale != 0) awayValues.Add(("Scale", new Vector3(scale)));
        if (parts.Length == 0) parts = [""];
        return new(name, "On",
        [
            Clip("In", enterDuration + GetDelay(partIndex: parts.Length - 1), CreateTracks(CreateEnterKeys)),
            Clip("Out", leaveDuration, CreateTracks(CreateLeaveKeys)),
            Clip("On", duration: 0),
            Clip("Off", duration: 0, CreateTracks(static (_, _, awayValue) => [At(0, awayValue)])),
        ]);

        ClipTrack[] CreateTracks(KeyMaker createKeys) =>
            [.. parts.SelectMany((part, i) =>
                awayValues.Select(away => ChangeBy(part, away.Member, createKeys(i, away.Member, away.Value))))];

        ClipKey[] CreateEnterKeys(int partIndex, string member, ClipValue awayValue)
        {
            float startTime = GetDelay(partIndex);
            return [At(startTime, awayValue),
                At(startTime + enterDuration, 0, member == "Position" ? Ease.Swing : Ease.Out)];
        }

        ClipKey[] CreateLeaveKeys(int partIndex, string member, ClipValue awayValue) =>
            [At(0, 0), At(leaveDuration, awayValue, Ease.In)];

        static float GetDelay(int partIndex) => Math.Min(partIndex, MaxDelayedParts) * PartDelay;
    }
}
