/*
 * Divides the window's height among the troupe rows. ArrangeRows sets the height on the rows and
 * the grid alike, and Tick calls it again when the window's height changes.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>A page with the troupes and their people, whose rows share the height of the window.</summary>
public abstract class StoryTroupesPanel : StoryPanel01Base
{
    const float MaxRowHeight = 380, FootMargin = 60;

    float m_visibleHeight;

    protected void ArrangeRows()
    {
        m_visibleHeight = m_scrollViewCamera.Window.Y;
        var rows = LinkItem.FindAll<StoryChr01ItemMain>().ToArray();
        // Five rows in a window of 1000 get (1000 - 60) / 5 = 188 each, before the clamp. Without
        // rows it divides by 1.
        float height = Math.Clamp((m_visibleHeight - FootMargin) / Math.Max(rows.Length, 1),
            StoryChr01ItemMain.MinHeight, MaxRowHeight);
        foreach (var row in rows) row.SetHeight(height);
        m_scrollViewCamera.m_grid!.CellHeight = height;
        Reposition();
    }

    protected override void Tick(float step)
    {
        // The height is 0 until ArrangeRows has run, so Tick doesn't arrange rows before then.
        if (m_visibleHeight > 0 && m_scrollViewCamera.Window.Y != m_visibleHeight) ArrangeRows();
    }
}
