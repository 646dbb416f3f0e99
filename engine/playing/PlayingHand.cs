using System.Text.RegularExpressions;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>
/// Finds things on the screen and moves the finger there as a player would. A thing is named by a text that it shows,
/// or by its object:
/// "#Name", or "#Parent/Name" where the first has to lie somewhere above the second.
/// </summary>
public sealed partial class PlayingHand(HandTouches hands)
{
    const int DragFrames = 12;

    /// <summary>Frames for which a finger rests on an object, more than any object waits for.</summary>
    const int HoldFrames = 80;
    const float HighestWindow = 250;

    /// <summary>
    /// The heights at which a finger tries to touch an object, from its middle and as parts of its height.
    /// </summary>
    static readonly float[] s_heights = [0, 0.25f, -0.25f, 0.45f, -0.45f];

    /// <summary>Why the last call answered false.</summary>
    public string Trouble { get; private set; } = "";

    public bool Tap(string what)
    {
        if (Reach(what) is not { } place) return false;
        if (TouchSystem.Instance.Ignores(place))
        {
            Trouble = $"{what} has only just come under the finger";
            return false;
        }
        hands.Press(place);
        hands.Release(place);
        return true;
    }

    /// <summary>Lets the finger rest on a thing for a while.</summary>
    public bool Hold(string what)
    {
        if (Reach(what) is not { } place) return false;
        hands.Press(place);
        for (int i = 0; i < HoldFrames; i++) hands.Move(place);
        hands.Release(place);
        return true;
    }

    /// <param name="way">In the units of the interface; up is positive.</param>
    public bool Drag(string what, Vector2 way)
    {
        if (Reach(what) is not { } from) return false;
        var pixels = way * Canvas.Current.PixelsPerUnit;
        hands.Press(from);
        for (int i = 1; i <= DragFrames; i++) hands.Move(from + pixels * i / DragFrames);
        hands.Release(from + pixels);
        return true;
    }

    public bool Sees(string text)
    {
        foreach (var label in Scene.Current.Root.All<Label>(alsoOff: false))
            if (Plain(label).Contains(text, StringComparison.Ordinal) && PlaceOf(label) != null) return true;
        Trouble = $"\"{text}\" isn't on the screen";
        return false;
    }

    /// <summary>
    /// Returns the text of each visible object of this name: those of its labels, joined with blanks.
    /// </summary>
    public static List<string> Texts(string name)
    {
        var texts = new List<string>();
        foreach (var thing in Sight.Named(name))
            texts.Add(string.Join(' ',
                thing.All<Label>(alsoOff: false).Where(label => PlaceOf(label) != null).Select(Plain)));
        return texts;
    }

    /// <summary>Returns what there is to read: every visible text of at least four words.</summary>
    public static IEnumerable<string> Lines()
    {
        const int some = 4;
        foreach (var label in Scene.Current.Root.All<Label>(alsoOff: false))
            if (Plain(label) is var line && line.AsSpan().Count(' ') >= some - 1 && PlaceOf(label) != null)
                yield return line;
    }

    /// <summary>
    /// Returns where a finger would touch just this area, in window pixels; null when something covers it.
    /// </summary>
    public static Vector2? Reach(TouchArea area) =>
        area.IsActive && Sight.Of(area.Object) is { } place && TouchSystem.Instance.At(place, out _) == area.Object
            ? place
            : null;

    /// <summary>Returns where a finger would touch a thing, in window pixels; null when it can't.</summary>
    Vector2? Reach(string what)
    {
        Trouble = $"{(what.StartsWith('#') ? what : $"\"{what}\"")} isn't on the screen";
        foreach (var (thing, point) in what.StartsWith('#') ? Places(what[1..]) : Places(Labelled(what)))
        {
            if (Sight.Of(thing, point) is not { } place) continue;
            var touched = TouchSystem.Instance.At(place, out _);
            if (touched != null && Belong(thing, touched)) return place;
            Trouble = touched == null ? $"{thing} feels no fingers" : $"{touched} lies over {thing}";
        }
        return null;
    }

    static IEnumerable<(SceneObject, Vector3)> Places(string path)
    {
        foreach (var thing in Sight.Named(path))
        {
            if (thing.First<TouchArea>() is { IsActive: true } area)
            {
                area.Fit();
                // The middle of what is higher than its window, such as a long text, may lie outside.
                foreach (float up in area.Extent.Y > HighestWindow ? s_heights : s_heights[..1])
                    yield return (area.Object,
                        area.Object.ToScenePoint(area.Centre + new Vector3(0, up * area.Extent.Y, 0)));
            }
            else if (thing.First<Widget>() is { IsActive: true } widget) yield return (thing, Sight.Middle(widget));
            else yield return (thing, thing.ScenePlace);
        }
    }

    static IEnumerable<(SceneObject, Vector3)> Places(IEnumerable<Label> labels) =>
        labels.Select(label => (label.Object, Sight.Middle(label)));

    /// <summary>Returns the labels with exactly this text, then those that only contain it.</summary>
    static List<Label> Labelled(string text)
    {
        var labels = Scene.Current.Root.All<Label>(alsoOff: false);
        var found = labels.Where(label => Plain(label) == text).ToList();
        found.AddRange(labels.Where(label => Plain(label) is var plain && plain != text
            && plain.Contains(text, StringComparison.Ordinal)));
        return found;
    }

    static Vector2? PlaceOf(Widget widget) =>
        widget.Alpha * (widget.Veil?.Total ?? 1) < 0.1f ? null : Sight.Of(widget.Object, Sight.Middle(widget));

    /// <summary>
    /// Whether the touched object belongs to the thing, and isn't something that lies in front, such as a sheet over
    /// the whole screen.
    /// </summary>
    static bool Belong(SceneObject thing, SceneObject touched) =>
        thing.Above<Panel>() == touched.Above<Panel>() || Lies(thing, touched) || Lies(touched, thing);

    static bool Lies(SceneObject? thing, SceneObject under)
    {
        for (; thing != null; thing = thing.Parent) if (thing == under) return true;
        return false;
    }

    internal static string Plain(Label label) =>
        Marks().Replace(label.Text, "").Replace(Label.NoMark.ToString(), "").Replace('\n', ' ').Trim();

    [GeneratedRegex(@"\[(?:[0-9A-Fa-f]{6}(?:[0-9A-Fa-f]{2})?|-)\]")]
    private static partial Regex Marks();
}
