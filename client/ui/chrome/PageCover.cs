namespace Quorel.Ui.Chrome;

/// <summary>
/// Covers the change from one page to the next. A picture of the old page hides the new one while that loads, then
/// slides off, and the new page slides in after it. The plates at the upper edge are drawn up and come down with their
/// new content. The footer stays.
/// </summary>
public sealed class PageCover : SingletonComponent<PageCover>
{
    public enum Way { Left, Right, Up, Down }

    public const string Path = "Prefab/UI/Footer/PageCover";

    /// <summary>The scene layer of the old page's picture. The layers of the interface have lower numbers.</summary>
    public const int Layer = 17;

    const float Seconds = 0.3f, Follows = 160, PlatesGo = 0.04f, PlatesCome = 0.14f, PlatesTake = 0.1f;

    /// <summary>
    /// The seconds after which the cover is removed when the page stays after all, for instance since it asks something
    /// first.
    /// </summary>
    const float Patience = 0.15f;

    /// <summary>The height of the plates at the upper edge, which take up to two lines in upright windows.</summary>
    static float Valance => WindowFit.IsUpright ? 230 : 80;

    [Authored] SceneObject m_sheet = null!;
    [Authored] Camera m_look = null!;
    [Authored] Picture m_page = null!, m_plates = null!;
    [Authored] Panel m_frame = null!;
    [Authored] Widget[] m_edge = [];

    Vector2 m_way, m_window;
    float m_since, m_idle;
    bool m_slides, m_isDownload;
    Action? m_then, m_change;
    Way? m_turn;
    string? m_title;

    /// <summary>Whether the old page still hides the new one.</summary>
    public static bool IsOn => Instance is { m_page.Texture: not null, m_slides: false };

    /// <summary>Whether a page is taking the place of another on the same screen.</summary>
    public static bool IsTurning => Instance is { m_turn: not null };

    /// <summary>Whether the old page shows a download, and so tells the player to wait.</summary>
    public static bool IsDownload => IsOn && Instance!.m_isDownload;

    protected override void onAwake()
    {
        m_sheet.SetLayerOfAll(Layer);
        drop();
    }

    protected override void onDestroy()
    {
        Forget();
        ShowNew(default);
    }

    /// <summary>Covers the screen with a picture of the page as it is now, from the next frame on.</summary>
    public static void Keep() => Instance?.keep();

    /// <summary>Slides the old page off the screen.</summary>
    public static void Pull(Way way) => Instance?.pull(way);

    /// <summary>
    /// Replaces a page with another on the same screen. Touches are blocked until the old page is off the screen.
    /// </summary>
    /// <param name="change">Sets up the new page, behind the cover. The cover slides off as soon as nothing else blocks
    /// touches.</param>
    public static void Turn(Way way, Action change)
    {
        if (Instance is { } cover) cover.turn(way, change);
        else change();
    }

    /// <summary>Calls back as soon as the new page can be seen; at once when nothing covers it.</summary>
    public static void Then(Action seen)
    {
        if (IsOn) Instance!.m_then += seen;
        else seen();
    }

    /// <summary>Removes the cover at once, for when something else covers the screen.</summary>
    public static void Drop() => Instance?.drop();

    void keep()
    {
        if (m_page.Texture != null && !m_slides) return;
        drop();
        var canvas = Canvas.Current;
        var size = canvas.Size;
        float height = UiRoot.HeightIn(size), width = height * size.X / size.Y;
        int front = AppUIManager.GetCamera(Object).Depth;
        Keep(m_page, int.MinValue, m_look.Depth);
        Keep(m_plates, m_look.Depth + 1, front);
        for (int i = 0; i < m_edge.Length; i++)
            (m_edge[i].Width, m_edge[i].Height) = (width + 20 + i * 16, height + 20 + i * 16);
        m_frame.ClipArea = new(-width / 2, height / 2 - Valance, width, Valance);
        (m_window, m_since, m_idle, m_isDownload) = (size, 0, 0, AppDownloadProgress.IsLong);

        void Keep(Picture picture, int from, int below)
        {
            (picture.Width, picture.Height, picture.Texture) = (width, height,
                new((int)size.X, (int)size.Y, null, picture.Object.Name));
            canvas.Keep(picture.Texture, from, below);
        }
    }

    void turn(Way way, Action change)
    {
        keep();
        if (m_turn == null) AppScreenCollider.On();
        (m_turn, m_title) = (way, StaticMenu.Instance?.Title);
        m_change += change;
    }

    void pull(Way way)
    {
        if (m_page.Texture == null || m_slides) return;
        // The plates stay where they are when both pages have the same title.
        if (m_turn != null && m_title == StaticMenu.Instance?.Title) m_frame.Object.Active = false;
        m_way = way switch
        {
            Way.Left => new(-m_page.Width, 0),
            Way.Right => new(m_page.Width, 0),
            Way.Up => new(0, m_page.Height),
            _ => new(0, -m_page.Height),
        };
        (m_slides, m_since) = (true, 0);
        TellSeen();
    }

    void TellSeen()
    {
        var then = m_then;
        m_then = null;
        then?.Invoke();
    }

    void drop()
    {
        Forget();
        Show(false);
        Move(0);
        // The plates were fitted to the new window while they hung above their places.
        if (m_window != Canvas.Current.Size) StaticMenu.Instance?.PlacePlates();
        TellSeen();
    }

    void Forget()
    {
        m_page.Texture?.Dispose();
        m_plates.Texture?.Dispose();
        (m_page.Texture, m_plates.Texture, m_slides) = (null, null, false);
        if (m_turn != null) AppScreenCollider.Off(1);
        m_turn = null;
    }

    void Show(bool on) => m_sheet.Active = m_look.Enabled = m_frame.Object.Active = on;

    /// <param name="since">Seconds since the old page began to leave.</param>
    void Move(float since)
    {
        var gone = m_way * Part(0, Seconds);
        m_sheet.Place = new(gone, 0);
        var left = m_way - gone;
        if (left.Length() > Follows) left = Vector2.Normalize(left) * Follows;
        // A covered page is drawn outside the window, where it costs next to nothing.
        ShowNew(IsOn ? m_window : m_slides ? -left * (m_window.Y / m_page.Height) : default);
        m_plates.Object.Place = new(0, Valance * Part(PlatesGo, PlatesTake), 0);
        StaticMenu.Instance?.LiftPlates(m_frame.Object.Active ? Valance * (1 - Part(PlatesCome, PlatesTake)) : 0);

        float Part(float from, float seconds)
        {
            float part = Math.Clamp((since - from) / seconds, 0, 1);
            return part * part * (3 - 2 * part);
        }
    }

    /// <param name="by">How far the new page lies from its place, in pixels.</param>
    void ShowNew(Vector2 by)
    {
        Canvas.Current.Shift(by, m_look.Depth);
        Time.Covered = IsOn ? AppCameraManager.LayersBelow(m_look.Depth) : 0;
    }

    protected override void Tick(float step)
    {
        bool changes = m_change != null && !Canvas.Current.HasToKeep;
        if (changes)
        {
            var change = m_change!;
            m_change = null;
            change();
        }
        if (m_page.Texture == null) return;
        // The picture has the size of the window as it was.
        if (m_window != Canvas.Current.Size)
        {
            drop();
            return;
        }
        if (!m_sheet.Active)
        {
            if (Canvas.Current.HasToKeep) return;
            Show(true);
            Move(0);
        }
        m_since += Time.EvenStep;
        if (m_slides)
        {
            Move(m_since);
            if (m_since >= Seconds) drop();
            return;
        }
        if (m_turn is { } way)
        {
            if (!changes && AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppLoading.IsOn && !AppConnecting.IsOn)
                pull(way);
            return;
        }
        m_idle = AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppScreenCollider.IsOn ? m_idle + step : 0;
        if (m_idle > Patience) drop();
    }
}
