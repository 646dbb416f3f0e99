namespace Quorel.Features.Tutorial;

/// <summary>The dark over the screen, with a light for the top, the centre and the bottom.</summary>
public sealed class TutorialUIRoot : Component
{
    [Authored] TutorialAnimator m_filter = null!;
    [Authored] SceneObject m_anchorT = null!, m_anchorC = null!, m_anchorB = null!;
    TutorialSpot[] m_spots = [];

    public TutorialAnimator Filter => m_filter;

    protected override void Begin()
    {
        m_spots = [.. new[] { m_anchorT, m_anchorC, m_anchorB }.Select(static anchor =>
            AppUIManager.CreateInstance<TutorialSpot>(TutorialMainManager.PathSpot,
                anchor, TutorialMainManager.TagName))];
        OffAll();
        m_filter.Off();
    }

    /// <summary>Shows a light. The general dark goes, as the light brings its own with a hole in it.</summary>
    public void Show(int anchor, string state, bool isPulsing, bool atOnce)
    {
        for (int i = 0; i < m_spots.Length; i++)
        {
            if (i != anchor)
            {
                m_spots[i].Off();
                continue;
            }
            m_spots[i].PlayState(state, isPulsing);
            if (atOnce) m_spots[i].On();
            else m_spots[i].In();
        }
        m_filter.Object.Active = false;
    }

    public void Follow(int anchor, Vector2 lowCorner, Vector2 highCorner) =>
        m_spots[anchor].Follow(lowCorner, highCorner);
    public bool IsLit(int anchor, Vector2 pixel) => m_spots[anchor].IsLit(pixel);

    public void OffAll()
    {
        foreach (var spot in m_spots) spot.Off();
        m_filter.Object.Active = true;
    }
}
