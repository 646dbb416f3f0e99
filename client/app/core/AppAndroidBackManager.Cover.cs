namespace Quorel.Core;

public sealed partial class AppAndroidBackManager
{
    /// <summary>Returns whether something else that can be touched lies over this area.</summary>
    public static bool IsOverlapInList(TouchArea col_target)
    {
        if (Instance is not { } manager) return false;
        var target = SceneBoxOf(col_target);
        foreach (var (_, things) in manager.m_colDict)
            foreach (var thing in things)
                if (thing.LiveOrNull()?.Get<TouchArea>() is { } other && Covers(other, col_target, target)) return true;
        return false;
    }

    static bool Covers(TouchArea other, TouchArea target, Area targetBox)
    {
        if (other == target || !other.IsActive) return false;
        var box = SceneBoxOf(other);
        if (box.X > targetBox.Right || box.Right < targetBox.X || box.Y > targetBox.Top || box.Top < targetBox.Y)
            return false;
        App.UI layer = AppUIManager.GetUI(other.Object), targetLayer = AppUIManager.GetUI(target.Object);
        if (layer < targetLayer || layer == App.UI.MainScrollView) return false;
        if (layer > targetLayer) return true;
        if (other.Object.FindAbove<UIDialog>() is { } otherDialog
            && target.Object.FindAbove<UIDialog>() is { } targetDialog && otherDialog != targetDialog)
            return otherDialog.IsBefore(targetDialog);
        // On one layer the nearer centre wins, and of equals the deeper box.
        return target.Centre.Z == other.Centre.Z ? target.Extent.Z <= other.Extent.Z : target.Centre.Z > other.Centre.Z;
    }

    static Area SceneBoxOf(TouchArea area)
    {
        area.FitToWidget();
        Vector3 centre = area.Object.ToScenePoint(area.Centre), size = area.Extent * area.Object.SceneScale;
        return new(centre.X - size.X / 2, centre.Y - size.Y / 2, size.X, size.Y);
    }
}
