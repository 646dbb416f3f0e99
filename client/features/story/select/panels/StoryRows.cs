namespace Quorel.Features.Story.Select.Panels;

/// <summary>What the rows of all lists of stories share.</summary>
static class StoryRows
{
    /// <summary>The colours of a row whose story is open, and of one whose story is locked.</summary>
    const int OpenColorIndex = 0, LockedColorIndex = 1;

    public static int GetColorIndex(bool isOpen) => isOpen ? OpenColorIndex : LockedColorIndex;

    public static void SetTap(SceneObject row, Action action, AppSound.BasicSeCue sound = AppSound.BasicSeCue.Click)
    {
        var touch = TouchEvents.Of(row);
        touch.Click = _ => action();
        touch.Click += AppClickSoundHelper.Get(row, sound).OnClickSound;
    }

    public static void ShowNumber(SceneObject badge, Label label, int count)
    {
        const int maxShown = 99;
        badge.Active = count > 0;
        label.Text = Math.Min(count, maxShown).ToString();
    }
}
