namespace Quorel.Features.Tutorial;

/// <summary>
/// Darkens the screen but for a lit area. There is one such area each for targets at the top, in the centre and at the
/// bottom.
/// </summary>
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

    /// <summary>
    /// Shows a lit area. The layer that darkens the whole screen goes, as the lit area has dark ones around it.
    /// </summary>
    public void Show(int spotIndex, string state, bool isPulsing, bool atOnce)
    {
        for (int i = 0; i < m_spots.Length; i++)
        {
            if (i != spotIndex)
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

    public void Follow(int spotIndex, Vector2 lowCorner, Vector2 highCorner) =>
        m_spots[spotIndex].Follow(lowCorner, highCorner);
    public bool IsLit(int spotIndex, Vector2 pixel) => m_spots[spotIndex].IsLit(pixel);

    public void OffAll()
    {
        foreach (var spot in m_spots) spot.Off();
        m_filter.Object.Active = true;
    }
}
