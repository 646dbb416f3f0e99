namespace Quorel.Ui.Core;

/// <summary>How the managers of counted overlays make and leave theirs.</summary>
static class Overlay
{
    /// <summary>A fresh overlay, hidden and held by nobody.</summary>
    public static SmartPointerObject Create(string path, string tagName)
    {
        var overlay = AppUIManager.CreateInstance(path, App.UI.System, tagName).GetOrAdd<SmartPointerObject>();
        overlay.Off(1);
        return overlay;
    }

    /// <summary>Lets go of it; the object ends with its tag.</summary>
    public static void Delete(ref SmartPointerObject? overlay)
    {
        overlay.Live()?.Off(1);
        overlay = null;
    }
}
