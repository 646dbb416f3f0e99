namespace Quorel.Ui.Chrome;

/// <summary>
/// Covers the change from one page to the next. A picture of the old page hides the new one while that loads, then
/// slides off, and the new page slides in after it. The panels of the header (the plates) are drawn up and come down
/// with their new content. The footer stays.
/// </summary>
public sealed class PageCover : SingletonComponent<PageCover>
{
    public enum Direction { Left, Right, Up, Down }

    public const string Path = "Prefab/UI/Footer/PageCover";

    /// <summary>The scene layer of the old page's picture. The layers of the interface have lower numbers.</summary>
    public const int Layer = 17;

    /// <summary>The seconds in which the old page slides off.</summary>
    const float SlideDuration = 0.3f;

    /// <summary>How far from its place the new page begins to slide in, in units.</summary>
    const float NewPageDistance = 160;

    /// <summary>
    /// Seconds after which the old header panels are drawn up, after which the new ones come down, and for which each
    /// of them moves.
    /// </summary>
    const float HeaderOutDelay = 0.04f, HeaderInDelay = 0.14f, HeaderSlideDuration = 0.1f;

    /// <summary>
    /// The seconds after which the cover is removed when no new page comes, for instance since the old one first asks
    /// the player something.
    /// </summary>
    const float MaxIdleTime = 0.15f;

    /// <summary>The height of the header panels, which take up to two lines in upright windows.</summary>
    static float HeaderHeight => WindowFit.IsUpright ? 230 : 80;

    /// <summary>
    /// How much larger than the window the innermost edge around the old page is, and how much larger each next edge is
    /// than the one inside it.
    /// </summary>
    const int FirstEdgeMargin = 20, EdgeMarginStep = 16;

    [Authored] SceneObject m_oldPage = null!;

    /// <summary>The camera that draws the old page's picture.</summary>
    [Authored] Camera m_coverCamera = null!;

    /// <summary>The picture of the old page's header panels.</summary>
    [Authored] Picture m_headerPicture = null!;
    [Authored] Picture m_page = null!;
    [Authored] Panel m_frame = null!;
    [Authored] Widget[] m_edge = [];

    Vector2 m_slideOffset, m_windowSize;
    float m_slideTime, m_idleTime;
    bool m_isSliding, m_coversDownload;
    Action? m_onPageSeen, m_pageChange;
    Direction? m_turnDirection;
    string? m_oldPageTitle;

    int CoverDepth => m_coverCamera.Depth;

    /// <summary>Whether the old page still hides the new one.</summary>
    public static bool IsOn => Instance is { m_page.Texture: not null, m_isSliding: false };

    /// <summary>Whether a page is taking the place of another on the same screen.</summary>
    public static bool IsTurning => Instance is { m_turnDirection: not null };

    /// <summary>Whether the old page shows a download, and so tells the player to wait.</summary>
    public static bool IsDownload => IsOn && Instance!.m_coversDownload;

    protected override void onAwake()
    {
        m_oldPage.SetLayerOfAll(Layer);
        removeCover();
    }

    protected override void onDestroy()
    {
        ClearState();
        ShiftNewPage(offset: default);
    }

    /// <summary>Covers the screen with a picture of the page as it is now, from the next frame on.</summary>
    public static void CoverPage() => Instance?.coverPage();

    public static void SlideOldPageOff(Direction direction) => Instance?.slideOff(direction);

    /// <summary>
    /// Replaces a page with another on the same screen. Touches are blocked until the old page is off the screen.
    /// </summary>
    /// <param name="setUpNewPage">Called behind the cover, which slides off as soon as nothing else blocks
    /// touches.</param>
    public static void ChangePage(Direction direction, Action setUpNewPage)
    {
        if (Instance is { } pageCover) pageCover.turn(direction, setUpNewPage);
        else setUpNewPage();
    }

    /// <summary>Calls back as soon as the new page can be seen; at once when nothing covers it.</summary>
    public static void RunWhenSeen(Action onSeen)
    {
        if (IsOn) Instance!.m_onPageSeen += onSeen;
        else onSeen();
    }

    /// <summary>Removes the cover at once, for when something else covers the screen.</summary>
    public static void RemoveCover() => Instance?.removeCover();

    void coverPage()
    {
        if (m_page.Texture != null && !m_isSliding) return;
        removeCover();
        var canvas = Canvas.Current;
        var windowSize = canvas.Size;
        float height = UiRoot.HeightIn(windowSize), width = height * windowSize.X / windowSize.Y;
        int frontDepth = AppUIManager.GetCamera(Object).Depth;
        CapturePicture(m_page, int.MinValue, CoverDepth);
        CapturePicture(m_headerPicture, CoverDepth + 1, frontDepth);
        for (int i = 0; i < m_edge.Length; i++)
        {
            int margin = FirstEdgeMargin + i * EdgeMarginStep;
            (m_edge[i].Width, m_edge[i].Height) = (width + margin, height + margin);
        }
        m_frame.ClipArea = new(-width / 2, height / 2 - HeaderHeight, width, HeaderHeight);
        m_windowSize = windowSize;
        m_slideTime = m_idleTime = 0;
        m_coversDownload = AppDownloadProgress.IsLong;

        void CapturePicture(Picture picture, int minDepth, int maxDepth)
        {
            (picture.Width, picture.Height) = (width, height);
            picture.Texture = new((int)windowSize.X, (int)windowSize.Y, pixels: null, picture.Object.Name);
            canvas.CaptureNextFrame(picture.Texture, minDepth, maxDepth);
        }
    }

    void turn(Direction direction, Action setUpNewPage)
    {
        coverPage();
        if (m_turnDirection == null) AppScreenCollider.BlockTouches();
        m_turnDirection = direction;
        m_oldPageTitle = StaticMenu.Instance?.Title;
        m_pageChange += setUpNewPage;
    }

    void slideOff(Direction direction)
    {
        if (m_page.Texture == null || m_isSliding) return;
        // The header panels stay where they are when both pages have the same title.
        if (m_turnDirection != null && m_oldPageTitle == StaticMenu.Instance?.Title) m_frame.Object.Active = false;
        m_slideOffset = direction switch
        {
            Direction.Left => new(-m_page.Width, 0),
            Direction.Right => new(m_page.Width, 0),
            Direction.Up => new(0, m_page.Height),
            _ => new(0, -m_page.Height),
        };
        m_isSliding = true;
        m_slideTime = 0;
        RunPageSeenCallbacks();
    }

    void RunPageSeenCallbacks()
    {
        var onSeen = m_onPageSeen;
        m_onPageSeen = null;
        onSeen?.Invoke();
    }

    void removeCover()
    {
        ClearState();
        SetCoverVisible(false);
        UpdateSlide(slideTime: 0);
        // The header panels were fitted to the new window while they hung above their places, so they are placed anew.
        if (m_windowSize != Canvas.Current.Size) StaticMenu.Instance?.PlaceHeader();
        RunPageSeenCallbacks();
    }

    void ClearState()
    {
        m_page.Texture?.Dispose();
        m_headerPicture.Texture?.Dispose();
        m_page.Texture = m_headerPicture.Texture = null;
        m_isSliding = false;
        if (m_turnDirection != null) AppScreenCollider.UnblockTouches();
        m_turnDirection = null;
    }

    void SetCoverVisible(bool isVisible) =>
        m_oldPage.Active = m_coverCamera.Enabled = m_frame.Object.Active = isVisible;

    /// <param name="slideTime">Seconds since the old page began to leave.</param>
    void UpdateSlide(float slideTime)
    {
        var oldPageOffset = m_slideOffset * GetEasedProgress(delay: 0, SlideDuration);
        m_oldPage.Position = new(oldPageOffset, 0);
        var remainingWay = m_slideOffset - oldPageOffset;
        if (remainingWay.Length() > NewPageDistance)
            remainingWay = Vector2.Normalize(remainingWay) * NewPageDistance;
        // A covered page is drawn outside the window, where it costs next to nothing.
        float pixelsPerUnit = m_windowSize.Y / m_page.Height;
        var newPageOffset = m_isSliding ? -remainingWay * pixelsPerUnit : default;
        ShiftNewPage(IsOn ? m_windowSize : newPageOffset);
        float oldHeaderProgress = GetEasedProgress(HeaderOutDelay, HeaderSlideDuration);
        m_headerPicture.Object.Position = new(0, HeaderHeight * oldHeaderProgress, 0);
        float newHeaderProgress = GetEasedProgress(HeaderInDelay, HeaderSlideDuration);
        StaticMenu.Instance?.LiftHeader(m_frame.Object.Active ? HeaderHeight * (1 - newHeaderProgress) : 0);

        float GetEasedProgress(float delay, float duration)
        {
            float progress = Math.Clamp((slideTime - delay) / duration, 0, 1);
            return progress * progress * (3 - 2 * progress); // begins and ends slowly
        }
    }

    /// <param name="offset">How far the new page lies from its place, in pixels.</param>
    void ShiftNewPage(Vector2 offset)
    {
        Canvas.Current.ShiftCameras(offset, CoverDepth);
        Time.LayersHiddenByPageCover = IsOn ? AppCameraManager.LayersBelow(CoverDepth) : 0;
    }

    protected override void Tick(float step)
    {
        bool hasChanged = m_pageChange != null && !Canvas.Current.IsCapturePending;
        if (hasChanged)
        {
            var setUpNewPage = m_pageChange!;
            m_pageChange = null;
            setUpNewPage();
        }
        if (m_page.Texture == null) return;
        // The old page's picture doesn't fit a window that has changed its size.
        if (m_windowSize != Canvas.Current.Size)
        {
            removeCover();
            return;
        }
        if (!m_oldPage.Active)
        {
            if (Canvas.Current.IsCapturePending) return;
            SetCoverVisible(true);
            UpdateSlide(slideTime: 0);
        }
        m_slideTime += Time.StepWithoutHitches;
        if (m_isSliding)
        {
            UpdateSlide(m_slideTime);
            if (m_slideTime >= SlideDuration) removeCover();
            return;
        }
        if (m_turnDirection is { } direction)
        {
            if (!hasChanged && AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppLoading.IsOn && !AppConnecting.IsOn)
                slideOff(direction);
            return;
        }
        m_idleTime = AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppScreenCollider.IsOn ? m_idleTime + step : 0;
        if (m_idleTime > MaxIdleTime) removeCover();
    }
}
