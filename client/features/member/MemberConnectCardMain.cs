using Quorel.Engine.Layout;

namespace Quorel.Features.Member;

/// <summary>Six pictures in a row, which two fingers or the wheel make larger, and one finger moves. Two taps hide the buttons.</summary>
public sealed class MemberConnectCardMain : Component
{
    public const int Places = 6;

    const float WheelStep = 0.12f;

    [Authored] SceneObject m_linkItem = null!;
    [Authored] TouchArea m_col = null!;

    /// <summary>A card's size in units; so many of them in a row fill the screen's width.</summary>
    float m_cardWidth, m_cardHeight;
    float m_zoom = 1, m_backDist;

    public Action? DoubleTap { private get; set; }

    Vector2 Window => Object.Above<UiRoot>() is { } root ? Scene.Current.Painter.Size * root.UnitsPerPixel : new(UiRoot.DesignWidth, UiRoot.DesignHeight);

    /// <summary>The whole line-up, and one card from top to bottom.</summary>
    float Least => Window.X / (Places * m_cardWidth);
    float Most => Math.Max(Window.Y / m_cardHeight, Least);

    public void OnStart(IReadOnlyList<long?> cards, string tagName)
    {
        for (int i = 0; i < Places; i++)
        {
            var item = AppUIManager.CreateInstance(SysPath.Prefab.UI.Member.Path_Member_Zoom_Item, m_linkItem, tagName).Get<MemberConnectCardItem>()!;
            item.SetTexture(i < cards.Count ? cards[i] : null, tagName);
            item.SetPositionX(i);
            (m_cardWidth, m_cardHeight) = (item.Width, item.Height);
        }
        var touches = TouchEvents.Of(m_col);
        touches.DoubleClick += _ =>
        {
            AppBasicCueSheet.ClickPlay();
            DoubleTap?.Invoke();
        };
        touches.Drag += (_, way) => Move(way * (Object.Above<UiRoot>()?.UnitsPerPixel ?? 1));
        touches.Scroll += (_, way) => Zoom(m_zoom * (1 + way * WheelStep));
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

    /// <summary>The row never leaves the screen; what is smaller than it stays in the middle.</summary>
    void Move(Vector2 way)
    {
        var room = Vector2.Max(new Vector2(Places * m_cardWidth, m_cardHeight) * m_zoom - Window, default) / 2;
        var place = Vector2.Clamp(new Vector2(m_linkItem.Place.X, m_linkItem.Place.Y) + way, -room, room);
        (m_linkItem.Size, m_linkItem.Place) = (new(m_zoom, m_zoom, 1), new(place, 0));
    }
}
