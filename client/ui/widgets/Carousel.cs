namespace Quorel.Ui.Widgets;

/// <summary>A ring of pages, of which one is in front. Fingers push the ring on.</summary>
public sealed class Carousel : Component
{
    /// <summary>
    /// The part of its remaining way that a page goes in a second, and the part of a page that a finger must push to
    /// turn it.
    /// </summary>
    const float Pull = 8, Push = 0.15f;

    IReadOnlyList<SceneObject> m_pages = [];
    float m_width, m_at, m_notches;

    /// <summary>Whether a finger lies on the ring.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>
    /// Places a page by its distance from the middle, which is in pages. When null, pages lie side by side, and two are
    /// seen at most.
    /// </summary>
    public Action<SceneObject, float>? Stand { get; set; }

    /// <summary>Whether the ring is locked, so that nothing can turn it.</summary>
    public bool IsStill { get; set; }

    /// <summary>The index of the page in front.</summary>
    public int Page { get; private set; }
    public event Action<int>? Turned;

    /// <summary>The size of the pages beside the one in front; 0 when those aren't seen.</summary>
    public float Aside { get; set; }

    /// <param name="width">The distance from one page to the next.</param>
    public void Fill(IReadOnlyList<SceneObject> pages, float width, int first = 0)
    {
        (m_pages, m_width, Page, m_at) = (pages, width, first, first);
        Arrange();
    }

    /// <summary>Lets fingers on this area, and the wheel over it, turn the pages.</summary>
    public void Listen(TouchArea area)
    {
        var touch = TouchEvents.Of(area);
        touch.Press += (_, down) => IsHeld = down;
        touch.Drag += (_, way) =>
        {
            // A finger that pushes the ring doesn't click on the page that comes.
            TouchSystem.Instance.Current.Click = ClickRule.WhenStill;
            if (m_pages.Count > 1 && !IsStill)
                m_at -= way.X * Canvas.Current.UnitsPerPixel(m_pages[0].Parent!) / m_width;
        };
        touch.DragEnd += _ =>
        {
            float moved = -Way(Page);
            if (MathF.Abs(moved) > Push) Turn(MathF.Abs(moved) < 1 ? MathF.Sign(moved) : (int)MathF.Round(moved));
        };
        touch.Scroll += (_, way) =>
        {
            // The wheel moves the list in which the ring lies instead.
            if (m_pages.Count < 2 || area.Object.Get<DragForwarder>() is { IsActive: true, Target.TakesDrags: true })
                return;
            // Touchpads turn by parts of a notch.
            m_notches -= way;
            int whole = (int)m_notches % m_pages.Count;
            m_notches -= (int)m_notches;
            if (whole != 0) Turn(whole);
        };
    }

    /// <param name="by">1 for the next page, -1 for the one before.</param>
    public void Turn(int by)
    {
        if (m_pages.Count == 0 || IsStill) return;
        Page = (Page + by + m_pages.Count) % m_pages.Count;
        Turned?.Invoke(Page);
    }

    protected override void Tick(float step)
    {
        if (m_pages.Count == 0) return;
        if (!IsHeld) m_at += Way(Page) * Math.Min(1, Pull * step);
        Arrange();
    }

    /// <summary>The shorter way round the ring to a page, in pages.</summary>
    float Way(float to)
    {
        float count = m_pages.Count, way = (to - m_at) % count;
        return way > count / 2 ? way - count : way < -count / 2 ? way + count : way;
    }

    void Arrange()
    {
        // The distance from the middle at which a page leaves at one side and comes in at the other. No page is seen
        // there.
        float end = Math.Min(2, m_pages.Count / 2f);
        for (int i = 0; i < m_pages.Count; i++)
        {
            float way = Way(i);
            if (Stand != null)
            {
                Stand(m_pages[i], way);
                continue;
            }
            float far = MathF.Abs(way),
                size = Aside == 0 ? 1 : far <= 1 ? 1 + (Aside - 1) * far : Aside * Math.Max(0, (end - far) / (end - 1));
            m_pages[i].Active = Aside == 0 ? far < 1 : size > 0;
            m_pages[i].Scale = new(size, size, 1);
            m_pages[i].Place = new(way * m_width, 0, 0);
        }
    }
}
