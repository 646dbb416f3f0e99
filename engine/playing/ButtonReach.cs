using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>
/// Finds buttons that lie partly beyond the window's edge, under another button, or under a bar and what hangs on it.
/// Badges and ribbons of a button's own page may lie on the button.
/// </summary>
public static class ButtonReach
{
    /// <summary>
    /// The points at which a button is examined, from 0 to 1. They lie along its four sides, over which every cover
    /// comes.
    /// </summary>
    static readonly Vector2[] s_points =
        [.. Enumerable.Range(1, 9).Select(static i => i / 10f).SelectMany(static share =>
            (Vector2[])[new(share, 0.1f), new(share, 0.9f), new(0.1f, share), new(0.9f, share)])];

    /// <summary>The share of these points that may be covered: less than most of one side.</summary>
    const float MaxCoveredShare = 0.15f;

    /// <summary>Returns what is wrong with the buttons that can be pressed now, and where they are.</summary>
    public static IEnumerable<(string Fault, Area Place)> Faults()
    {
        var root = Scene.Current.Root;
        var sprites = root.FindAll<Sprite>(includesInactive: false).Select(static sprite => DrawnWidget.Find(sprite))
            .OfType<DrawnWidget>().ToList();
        foreach (var button in root.FindAll<PressMotion>(includesInactive: false))
            if (button.Object.Get<TouchArea>() is { IsActive: true } && button.Face.FindFirst<Sprite>() is { } plate
                && DrawnWidget.Find(plate) is { } drawnPlate && !IsInList(drawnPlate)
                && FindCover(button.Object, drawnPlate, sprites) is { } cover)
                yield return ($"lies partly under {cover}: {ScreenFinder.DescribePath(button.Object)}",
                    drawnPlate.Place);
    }

    /// <summary>Whether the player can move the button into view.</summary>
    static bool IsInList(DrawnWidget plate) =>
        plate.Camera.Viewport != Area.UnitSquare || plate.Widget.Panel is { Clips: true };

    /// <summary>Returns what covers a part of a button; null when nothing does.</summary>
    static string? FindCover(SceneObject button, DrawnWidget plate, List<DrawnWidget> sprites)
    {
        var place = DrawnWidget.FindPlace(plate.Widget, plate.Camera);
        var spritesAbove = sprites.FindAll(sprite => sprite.Widget.Panel != plate.Widget.Panel
            && sprite.LiesOver(plate) && sprite.Place.Intersect(place) is { Width: > 0, Height: > 0 });
        int pointCount = 0;
        var covers = new List<string>();
        foreach (var point in s_points)
        {
            var pixel = new Vector2(place.X, place.Y) + point * new Vector2(place.Width, place.Height);
            bool isInWindow = plate.Place.Contains(pixel);
            bool isRoundedOff = isInWindow && !plate.Hides(pixel);
            if (isRoundedOff) continue;
            pointCount++;
            if (!isInWindow) covers.Add("the window's edge");
            else if (FindCoverAt(pixel) is { } cover) covers.Add(ScreenFinder.DescribePath(cover));
        }
        // What is wholly covered, as behind a dialog, isn't meant to be pressed now.
        bool isPartlyCovered = covers.Count > pointCount * MaxCoveredShare && covers.Count < pointCount;
        return isPartlyCovered ? covers[0] : null;

        SceneObject? FindCoverAt(Vector2 pixel)
        {
            foreach (var sprite in spritesAbove) if (sprite.Hides(pixel)) return sprite.Widget.Object;
            var touched = TouchSystem.Instance.FindTouched(pixel, out _);
            return touched == null || PlayingHand.LiesUnder(touched, button) ? null : touched;
        }
    }
}
