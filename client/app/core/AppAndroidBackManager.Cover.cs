/*
 * Decides whether another registered touch area lies over a given one, by comparing rectangles in
 * the scene and then their stacking. IsOverlapInList measures the target once and asks Covers
 * about each live object in TouchAreas, stopping at the first hit. Covers settles the order by UI
 * layer, then by dialog, then by depth.
 */
namespace Quorel.Core;

public sealed partial class AppAndroidBackManager
{
    /// <summary>Returns whether something else that can be touched lies over this area.</summary>
    public static bool IsCovered(TouchArea targetArea) => IsOverlapInList(targetArea);

    public static bool IsOverlapInList(TouchArea targetArea)
    {
        // Without a manager nothing is registered, so nothing counts as covered.
        if (Instance is not { } backManager) return false;
        var targetBounds = SceneBoundsOf(targetArea);
        foreach (var (_, touchables) in backManager.TouchAreas)
            foreach (var touchable in touchables)
                if (touchable.LiveOrNull()?.Get<TouchArea>() is { } otherArea
                    && Covers(otherArea, targetArea, targetBounds))
                    return true;
        return false;
    }

    static bool Covers(TouchArea otherArea, TouchArea targetArea, Area targetBounds)
    {
        // The target is usually registered too and must not cover itself.
        if (otherArea == targetArea || !otherArea.IsActive) return false;
        var bounds = SceneBoundsOf(otherArea);
        // Strict comparisons make a shared edge count as overlap: 0 to 10 and 10 to 20 meet.
        if (bounds.X > targetBounds.Right || bounds.Right < targetBounds.X
            || bounds.Y > targetBounds.Top || bounds.Top < targetBounds.Y)
            return false;
        App.UI layer = AppUIManager.GetUI(otherArea.Object), targetLayer = AppUIManager.GetUI(targetArea.Object);
        if (layer < targetLayer || layer == App.UI.MainScrollView) return false;
        if (layer > targetLayer) return true;
        if (otherArea.Object.FindAbove<UIDialog>() is { } otherDialog
            && targetArea.Object.FindAbove<UIDialog>() is { } targetDialog && otherDialog != targetDialog)
            return otherDialog.IsBefore(targetDialog);
        // On one layer the area whose centre is nearer to the player is on top; of two equally near ones, the one that
        // is deeper.
        bool areEquallyNear = targetArea.Centre.Z == otherArea.Centre.Z;
        // The smaller Z is nearer: a target at 5 lies under another at 3.
        bool isOtherNearer = targetArea.Centre.Z > otherArea.Centre.Z;
        bool isOtherAsDeep = targetArea.Extent.Z <= otherArea.Extent.Z;
        return areEquallyNear ? isOtherAsDeep : isOtherNearer;
    }

    static Area SceneBoundsOf(TouchArea area)
    {
        // Fitting comes first, since Centre and Extent are read right after it.
        area.FitToWidget();
        Vector3 centre = area.Object.ToScenePoint(area.Centre), size = area.Extent * area.Object.SceneScale;
        return new(centre.X - size.X / 2, centre.Y - size.Y / 2, size.X, size.Y);
    }
}
