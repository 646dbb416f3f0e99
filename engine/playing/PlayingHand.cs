using System.Text.RegularExpressions;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>
/// Finds things on the screen and moves the finger there as a player would. A thing is named by a text that it shows,
/// or by its object:
/// "#Name", or "#Parent/Name" where the first has to lie somewhere above the second.
/// </summary>
public sealed partial class PlayingHand(ManualTouches touches)
{
    const int DragFrames = 12;

    /// <summary>Frames for which a finger rests on an object, more than any object waits for.</summary>
    const int HoldFrames = 80;
    const float TallAreaHeight = 250;

    /// <summary>
    /// The heights at which a finger tries to touch an object, from its middle and as parts of its height.
    /// </summary>
    static readonly float[] s_heights = [0, 0.25f, -0.25f, 0.45f, -0.45f];

    /// <summary>Why the last call answered false.</summary>
    public string Trouble { get; private set; } = "";

    public bool Tap(string target)
    {
        if (FindTouchPoint(target) is not { } place) return false;
        if (TouchSystem.Instance.IgnoresTapAt(place))
        {
            Trouble = $"{target} has only just come under the finger";
            return false;
        }
        touches.Press(place);
        touches.Release(place);
        return true;
    }

    /// <summary>Lets the finger rest on a thing for a while.</summary>
    public bool Hold(string target)
    {
        if (FindTouchPoint(target) is not { } place) return false;
        touches.Press(place);
        for (int i = 0; i < HoldFrames; i++) touches.Move(place);
        touches.Release(place);
        return true;
    }

    /// <param name="distance">In the units of the interface; up is positive.</param>
    public bool Drag(string target, Vector2 distance)
    {
        if (FindTouchPoint(target) is not { } start) return false;
        var pixels = distance * Canvas.Current.PixelsPerUnit;
        touches.Press(start);
        for (int i = 1; i <= DragFrames; i++) touches.Move(start + pixels * i / DragFrames);
        touches.Release(start + pixels);
        return true;
    }

    public bool Sees(string text)
    {
        foreach (var label in Scene.Current.Root.FindAll<Label>(includesInactive: false))
            if (PlainText(label).Contains(text, StringComparison.Ordinal) && FindVisibleMiddle(label) != null)
                return true;
        Trouble = $"\"{text}\" isn't on the screen";
        return false;
    }

    /// <summary>
    /// Returns the text of each visible object of this name: those of its labels, joined with blanks.
    /// </summary>
    public static List<string> Texts(string name)
    {
        var texts = new List<string>();
        foreach (var thing in ScreenFinder.FindByPath(name))
            texts.Add(string.Join(' ',
                thing.FindAll<Label>(includesInactive: false).Where(label => FindVisibleMiddle(label) != null)
                .Select(PlainText)));
        return texts;
    }

    /// <summary>Returns what there is to read: every visible text of at least four words.</summary>
    public static IEnumerable<string> TextsToRead()
    {
        const int minWords = 4;
        foreach (var label in Scene.Current.Root.FindAll<Label>(includesInactive: false))
        {
            string text = PlainText(label);
            int wordCount = text.AsSpan().Count(' ') + 1;
            if (wordCount >= minWords && FindVisibleMiddle(label) != null) yield return text;
        }
    }

    /// <summary>
    /// Returns where a finger would touch just this area, in window pixels; null when something covers it.
    /// </summary>
    public static Vector2? FindTouchPoint(TouchArea area) =>
        area.IsActive && ScreenFinder.FindOnScreen(area.Object) is { } place
        && TouchSystem.Instance.FindTouched(place, out _) == area.Object
            ? place
            : null;

    /// <summary>Returns where a finger would touch a thing, in window pixels; null when it can't.</summary>
    Vector2? FindTouchPoint(string target)
    {
        Trouble = $"{(target.StartsWith('#') ? target : $"\"{target}\"")} isn't on the screen";
        var points = target.StartsWith('#') ? FindPoints(target[1..]) : FindPoints(FindLabels(target));
        foreach (var (thing, point) in points)
        {
            if (ScreenFinder.FindOnScreen(thing, point) is not { } place) continue;
            var touched = TouchSystem.Instance.FindTouched(place, out _);
            if (touched != null && BelongTogether(thing, touched)) return place;
            Trouble = touched == null ? $"{thing} feels no fingers" : $"{touched} lies over {thing}";
        }
        return null;
    }

    static IEnumerable<(SceneObject, Vector3)> FindPoints(string path)
    {
        foreach (var thing in ScreenFinder.FindByPath(path))
        {
            if (thing.FindFirst<TouchArea>() is { IsActive: true } area)
            {
                area.FitToWidget();
                // The middle of a high area, such as a long text in a list, may be out of view. So other heights are
                // tried, too.
                float[] triedHeights = area.Extent.Y > TallAreaHeight ? s_heights : s_heights[..1];
                foreach (float height in triedHeights)
                    yield return (area.Object,
                        area.Object.ToScenePoint(area.Centre + new Vector3(0, height * area.Extent.Y, 0)));
            }
            else if (thing.FindFirst<Widget>() is { IsActive: true } widget)
                yield return (thing, ScreenFinder.MiddleOf(widget));
            else yield return (thing, thing.ScenePosition);
        }
    }

    static IEnumerable<(SceneObject, Vector3)> FindPoints(IEnumerable<Label> labels) =>
        labels.Select(label => (label.Object, ScreenFinder.MiddleOf(label)));

    /// <summary>Returns the labels with exactly this text, then those that only contain it.</summary>
    static List<Label> FindLabels(string text)
    {
        var labels = Scene.Current.Root.FindAll<Label>(includesInactive: false);
        var matchingLabels = labels.Where(label => PlainText(label) == text).ToList();
        matchingLabels.AddRange(labels.Where(label => PlainText(label) is var plainText && plainText != text
            && plainText.Contains(text, StringComparison.Ordinal)));
        return matchingLabels;
    }

    static Vector2? FindVisibleMiddle(Widget widget)
    {
        const float minVisibleAlpha = 0.1f;
        bool isVisible = widget.Alpha * (widget.OpacityAbove?.Total ?? 1) >= minVisibleAlpha;
        return isVisible ? ScreenFinder.FindOnScreen(widget.Object, ScreenFinder.MiddleOf(widget)) : null;
    }

    /// <summary>
    /// Whether the touched object belongs to the thing, and isn't something that lies in front, such as a sheet over
    /// the whole screen.
    /// </summary>
    static bool BelongTogether(SceneObject thing, SceneObject touched) =>
        thing.FindAbove<Panel>() == touched.FindAbove<Panel>() || LiesUnder(thing, touched)
        || LiesUnder(touched, thing);

    internal static bool LiesUnder(SceneObject? thing, SceneObject ancestor)
    {
        for (; thing != null; thing = thing.Parent) if (thing == ancestor) return true;
        return false;
    }

    internal static string PlainText(Label label) =>
        MarksPattern().Replace(label.Text, "").Replace(Label.BracketEscape.ToString(), "").Replace('\n', ' ').Trim();

    [GeneratedRegex(@"\[(?:[0-9A-Fa-f]{6}(?:[0-9A-Fa-f]{2})?|-)\]")]
    private static partial Regex MarksPattern();
}
