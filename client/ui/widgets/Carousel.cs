namespace Quorel.Ui.Widgets;

/// <summary>A ring of pages, of which one is in front. Fingers push the ring on.</summary>
public sealed class Carousel : Component
{
    /// <summary>
    /// How fast the ring turns until the chosen page is in front: the part of the remaining way that it goes in a
    /// second.
    /// </summary>
    const float PullSpeed = 8;

    /// <summary>The part of a page that a finger must push to turn it.</summary>
    const float MinPushToTurn = 0.15f;

    IReadOnlyList<SceneObject> m_pages = [];
    float m_pageDistance;

    /// <summary>Which page is in front. While the ring turns, this lies between two pages' numbers.</summary>
    float m_frontPosition;

    /// <summary>The part of a notch by which the wheel has turned.</summary>
    float m_wheelNotches;

    /// <summary>Whether a finger lies on the ring.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>
    /// Places a page by its distance from the middle, which is in pages. When null, pages lie side by side, and two are
    /// seen at most.
    /// </summary>
    public Action<SceneObject, float>? PlacePage { get; set; }

    /// <summary>Whether the ring is locked, so that nothing can turn it.</summary>
    public bool IsLocked { get; set; }

    /// <summary>The index of the page in front.</summary>
    public int Page { get; private set; }
    public event Action<int>? Turned;

    /// <summary>The size of the pages beside the one in front; 0 when those aren't seen.</summary>
    public float SidePageScale { get; set; }

    /// <param name="pageDistance">The distance from one page to the next.</param>
    public void Fill(IReadOnlyList<SceneObject> pages, float pageDistance, int firstPage = 0)
    {
        m_pages = pages;
        m_pageDistance = pageDistance;
        Page = firstPage;
        m_frontPosition = firstPage;
        Arrange();
    }

    /// <summary>Lets fingers on this area, and the wheel over it, turn the pages.</summary>
    public void LetTouchesTurn(TouchArea area)
    {
        var touch = TouchEvents.Of(area);
        touch.Press += (_, isDown) => IsHeld = isDown;
        touch.Drag += (_, delta) =>
        {
            // A finger that pushes the ring doesn't click on the page that comes.
            TouchSystem.Instance.CurrentFinger.ClickRule = ClickRule.WhenStill;
            if (m_pages.Count > 1 && !IsLocked)
                m_frontPosition -= delta.X * Canvas.Current.UnitsPerPixel(m_pages[0].Parent!) / m_pageDistance;
        };
        touch.DragEnd += _ =>
        {
            float pushedDistance = -GetShortestWay(Page);
            bool isWithinOnePage = MathF.Abs(pushedDistance) < 1;
            if (MathF.Abs(pushedDistance) > MinPushToTurn)
                Turn(isWithinOnePage ? MathF.Sign(pushedDistance) : (int)MathF.Round(pushedDistance));
        };
        touch.Scroll += (_, delta) =>
        {
            // When the ring lies in a list that can be scrolled, the wheel scrolls the list and doesn't turn the ring.
            bool isInScrollableList = area.Object.Get<DragForwarder>() is { IsActive: true, Target.TakesDrags: true };
            if (m_pages.Count < 2 || isInScrollableList) return;
            // Touchpads turn by parts of a notch.
            m_wheelNotches -= delta;
            int wholeNotches = (int)m_wheelNotches % m_pages.Count;
            m_wheelNotches -= (int)m_wheelNotches;
            if (wholeNotches != 0) Turn(wholeNotches);
        };
    }

    /// <param name="pageStep">1 for the next page, -1 for the one before.</param>
    public void Turn(int pageStep)
    {
        if (m_pages.Count == 0 || IsLocked) return;
        Page = (Page + pageStep + m_pages.Count) % m_pages.Count;
        Turned?.Invoke(Page);
    }

    protected override void Tick(float step)
    {
        if (m_pages.Count == 0) return;
        float turnedShare = Math.Min(1, PullSpeed * step);
        if (!IsHeld) m_frontPosition += GetShortestWay(Page) * turnedShare;
        Arrange();
    }

    /// <summary>The shorter way round the ring to a page, in pages.</summary>
    float GetShortestWay(float page)
    {
        float pageCount = m_pages.Count;
        float offset = (page - m_frontPosition) % pageCount;
        if (offset > pageCount / 2) return offset - pageCount;
        return offset < -pageCount / 2 ? offset + pageCount : offset;
    }

    /// <summary>Returns how large a page is at a distance from the middle.</summary>
    float GetScale(float distance)
    {
        if (SidePageScale == 0) return 1;
        bool isNextToFront = distance <= 1;
        if (isNextToFront) return 1 + (SidePageScale - 1) * distance;
        // The distance at which a page leaves at one side and comes in at the other. No page is seen there.
        float vanishingDistance = Math.Min(2, m_pages.Count / 2f);
        return SidePageScale * Math.Max(0, (vanishingDistance - distance) / (vanishingDistance - 1));
    }

    void Arrange()
    {
        for (int i = 0; i < m_pages.Count; i++)
        {
            float offset = GetShortestWay(i);
            if (PlacePage != null)
            {
                PlacePage(m_pages[i], offset);
                continue;
            }
            float distance = MathF.Abs(offset), scale = GetScale(distance);
            bool showsSidePages = SidePageScale != 0;
            m_pages[i].Active = showsSidePages ? scale > 0 : distance < 1;
            m_pages[i].Scale = new(scale, scale, 1);
            m_pages[i].Position = new(offset * m_pageDistance, 0, 0);
        }
    }
}
