namespace Quorel.Features.Story.Select.Panels;

/// <summary>A page with the troupes and their people, whose rows share the height of the window.</summary>
public abstract class StoryTroupesPanel : StoryPanel01Base
{
    const float Highest = 380, Foot = 60;

    float m_height;

    protected void Arrange()
    {
        m_height = m_scrollViewCamera.Window.Y;
        var rows = LinkItem.All<StoryChr01ItemMain>().ToArray();
        float height = Math.Clamp((m_height - Foot) / Math.Max(rows.Length, 1), StoryChr01ItemMain.Height, Highest);
        foreach (var row in rows) row.Grow(height);
        m_scrollViewCamera.m_grid!.CellHeight = height;
        Reposition();
    }

    protected override void Tick(float step)
    {
        if (m_height > 0 && m_scrollViewCamera.Window.Y != m_height) Arrange();
    }
}
