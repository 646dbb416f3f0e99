namespace Quorel.Features.Member;

/// <summary>
/// Six pictures in a row, or in two where the screen is higher than wide, which two fingers or the wheel make larger,
/// and one finger moves. Two taps hide the buttons.
/// </summary>
public sealed class MemberConnectCardMain : Component
{
    public const int Places = 6;

    const float WheelStep = 0.12f;

    [Authored] SceneObject m_linkItem = null!;
    [Authored] TouchArea m_col = null!;

    MemberConnectCardItem[] m_items = [];
    int m_perLine = Places;
    float m_zoom = 1, m_backDist;

    public Action? DoubleTap { private get; set; }

    Vector2 Window =>
        Object.Above<UiRoot>() is { } root
            ? Scene.Current.Painter.Size * root.UnitsPerPixel
            : new(UiRoot.DesignWidth, UiRoot.DesignHeight);

    /// <summary>The zoom that shows the whole line-up, and the one that shows a card from top to bottom.</summary>
    float Least => Window.X / (m_perLine * m_items[0].Width);
    float Most => Math.Max(Window.Y / m_items[0].Height, Least);

    protected override void Shown() => Canvas.Current.Resized += Stand;
    protected override void Hidden() => Canvas.Current.Resized -= Stand;

    public void OnStart(IReadOnlyList<long?> cards, Tag tagName)
    {
        m_items = [.. Enumerable.Range(0, Places)
            .Select(_ => AppUIManager.CreateInstance<MemberConnectCardItem>(
                SysPath.Prefab.UI.Member.Path_Member_Zoom_Item, m_linkItem, tagName))];
        for (int i = 0; i < Places; i++) m_items[i].SetTexture(i < cards.Count ? cards[i] : null, tagName);
        var touches = TouchEvents.Of(m_col);
        touches.DoubleClick += _ =>
        {
            AppBasicCueSheet.ClickPlay();
            DoubleTap?.Invoke();
        };
        touches.Drag += (_, way) => Move(way * Canvas.Current.UnitsPerPixel(m_linkItem.Parent!));
        touches.Scroll += (_, way) => Zoom(m_zoom * (1 + way * WheelStep));
        Stand();
    }

    /// <summary>Arranges the cards so that all of them are visible, as large as the window allows.</summary>
    void Stand()
    {
        if (m_items.Length == 0) return;
        m_perLine = Window.Y > Window.X ? Places / 2 : Places;
        for (int i = 0; i < Places; i++) m_items[i].SetPositionX(i, m_perLine);
        m_zoom = Least;
        Move(default);
    }

    protected override void Tick(float step)
    {
        var fingers = Scene.Current.Touches.Fingers;
        if (fingers.Length < 2)
        {
            m_backDist = 0;
            return;
        }
        float distance = Vector2.Distance(fingers[0].Place, fingers[1].Place);
        if (m_backDist > 0) Zoom(m_zoom * distance / m_backDist);
        m_backDist = distance;
    }

    void Zoom(float zoom)
    {
        zoom = Math.Clamp(zoom, Least, Most);
        m_linkItem.Place *= zoom / m_zoom;
        m_zoom = zoom;
        Move(default);
    }

    /// <summary>
    /// Moves the cards. They never leave the screen, and stay in its middle while they are smaller than it.
    /// </summary>
    void Move(Vector2 way)
    {
        var room = Vector2.Max(new Vector2(m_perLine * m_items[0].Width, Places / m_perLine * m_items[0].Height)
            * m_zoom - Window, default) / 2;
        var place = Vector2.Clamp(new Vector2(m_linkItem.Place.X, m_linkItem.Place.Y) + way, -room, room);
        (m_linkItem.Scale, m_linkItem.Place) = (new(m_zoom, m_zoom, 1), new(place, 0));
    }
}
