namespace Quorel.Ui.Core;

/// <summary>Where fingers lie on the topmost layer.</summary>
static class FingerPlace
{
    /// <summary>In the scene; null when there are fewer fingers.</summary>
    public static Vector3? Of(int index)
    {
        foreach (var finger in Scene.Current.Touches.Fingers)
            if (finger.Phase != TouchPhase.Ended && index-- == 0) return AppUIManager.GetCamera(App.UI.System).ScreenToScene(new(finger.Place, 0));
        return null;
    }
}
