namespace Quorel.Features.Member;

/// <summary>
/// Six pictures in a row, or in two where the screen is higher than wide, which two fingers or the wheel make larger,
/// and one finger moves. Two taps hide the buttons.
/// </summary>
public sealed class MemberConnectCardMain : Component
{
    public const int CardCount = 6;

    const float WheelStep = 0.12f;

    [Authored] SceneObject m_linkItem = null!;
    [Authored] TouchArea m_col = null!;

    MemberConnectCardItem[] m_cardItems = [];
    int m_cardsPerLine = CardCount;
    float m_zoom = 1;

    /// <summary>The distance between two fingers at the last step; 0 while fewer than two touch the screen.</summary>
    float m_backDist;

    public Action? DoubleTap { private get; set; }

    Vector2 WindowSize =>
        Object.FindAbove<UiRoot>() is { } root
            ? Scene.Current.Painter.Size * root.UnitsPerPixel
            : new(UiRoot.DesignWidth, UiRoot.DesignHeight);

    /// <summary>The zoom that shows the whole line-up.</summary>
    float MinZoom => WindowSize.X / (m_cardsPerLine * m_cardItems[0].Width);

    /// <summary>The zoom that shows a card from top to bottom.</summary>
    float MaxZoom => Math.Max(WindowSize.Y / m_cardItems[0].Height, MinZoom);

    protected override void Shown() => Canvas.Current.Resized += FitToWindow;
    protected override void Hidden() => Canvas.Current.Resized -= FitToWindow;

    public void OnStart(IReadOnlyList<long?> cards, Tag tagName)
    {
        m_cardItems = [.. Enumerable.Range(0, CardCount)
            .Select(_ => AppUIManager.CreateInstance<MemberConnectCardItem>(
                SysPath.Prefab.UI.Member.Path_Member_Zoom_Item, m_linkItem, tagName))];
        for (int i = 0; i < CardCount; i++) m_cardItems[i].SetTexture(i < cards.Count ? cards[i] : null, tagName);
        var touches = TouchEvents.Of(m_col);
        touches.DoubleClick += _ =>
        {
            AppBasicCueSheet.ClickPlay();
            DoubleTap?.Invoke();
        };
        touches.Drag += (_, fingerOffset) => Move(fingerOffset * Canvas.Current.UnitsPerPixel(m_linkItem.Parent!));
        touches.Scroll += (_, wheelSteps) => Zoom(m_zoom * (1 + wheelSteps * WheelStep));
        FitToWindow();
    }

    /// <summary>Arranges the cards so that all of them are visible, as large as the window allows.</summary>
    void FitToWindow()
    {
        if (m_cardItems.Length == 0) return;
        bool isUpright = WindowSize.Y > WindowSize.X;
        m_cardsPerLine = isUpright ? CardCount / 2 : CardCount;
        for (int i = 0; i < CardCount; i++) m_cardItems[i].SetPositionX(i, m_cardsPerLine);
        m_zoom = MinZoom;
        KeepOnScreen();
    }

    /// <summary>How far two fingers were apart in the last frame; 0 without two fingers.</summary>
    float LastFingerDistance { get => m_backDist; set => m_backDist = value; }

    protected override void Tick(float step)
    {
        var fingers = Scene.Current.Touches.Fingers;
        bool isPinching = fingers.Length >= 2;
        if (!isPinching)
        {
            LastFingerDistance = 0;
            return;
        }
        float distance = Vector2.Distance(fingers[0].Place, fingers[1].Place);
        if (LastFingerDistance > 0) Zoom(m_zoom * distance / LastFingerDistance);
        LastFingerDistance = distance;
    }

    void Zoom(float wantedZoom)
    {
        float newZoom = Math.Clamp(wantedZoom, MinZoom, MaxZoom);
        m_linkItem.Position *= newZoom / m_zoom;
        m_zoom = newZoom;
        KeepOnScreen();
    }

    void KeepOnScreen() => Move(offset: default);

    /// <summary>
    /// Moves the cards. They never leave the screen, and stay in its middle while they are smaller than it.
    /// </summary>
    void Move(Vector2 offset)
    {
        int lineCount = CardCount / m_cardsPerLine;
        var lineUpSize = new Vector2(m_cardsPerLine * m_cardItems[0].Width, lineCount * m_cardItems[0].Height);
        var sizeBeyondWindow = Vector2.Max(lineUpSize * m_zoom - WindowSize, Vector2.Zero);
        var maxOffset = sizeBeyondWindow / 2;
        var position = new Vector2(m_linkItem.Position.X, m_linkItem.Position.Y) + offset;
        position = Vector2.Clamp(position, -maxOffset, maxOffset);
        m_linkItem.Scale = new(m_zoom, m_zoom, 1);
        m_linkItem.Position = new(position, 0);
    }
}
