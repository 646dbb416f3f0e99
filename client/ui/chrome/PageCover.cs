namespace Quorel.Ui.Chrome;

/// <summary>
/// The old page is the curtain: a picture of it lies on top while it leaves and the new one loads and comes in, unseen. Then it is pulled off, in one movement.
/// The footer stays.
/// </summary>
public sealed class PageCover : SingletonComponent<PageCover>
{
    public enum Way { Left, Right, Up, Down }

    public const string Path = "Prefab/UI/Footer/PageCover";
    const float Seconds = 0.3f, FooterHeight = 80;

    /// <summary>The first frame of a new page may take long; the movement begins with it all the same.</summary>
    const float FirstStep = 0.04f;

    /// <summary>A page that stays after all, for instance since it asks something first, is seen again after so long.</summary>
    const float Patience = 0.15f;

    [Authored] SceneObject m_sheet = null!;
    [Authored] Picture m_page = null!;
    [Authored] Widget[] m_edge = [];

    Vector3 m_way;
    float m_since, m_idle;
    bool m_slides;

    /// <summary>The old page still hides the new one.</summary>
    public static bool IsOn => Instance is { m_page.Texture: not null, m_slides: false };

    protected override void onAwake() => m_sheet.Active = false;

    /// <summary>From the next frame on the page is seen as it is now, whatever becomes of it.</summary>
    public static void Keep() => Instance?.keep();

    /// <summary>Pulls the old page off.</summary>
    public static void Pull(Way way) => Instance?.pull(way);

    /// <summary>Takes it away at once, where something else covers the screen.</summary>
    public static void Drop() => Instance?.drop();

    void keep()
    {
        if (m_page.Texture != null && !m_slides) return;
        drop();
        var canvas = Canvas.Current;
        var size = canvas.Size;
        var page = new Texture((int)size.X, (int)size.Y, null, "page");
        float height = UiRoot.HeightIn(size), width = height * size.X / size.Y;
        (m_page.Width, m_page.Height, m_page.Texture) = (width, height, page);
        for (int i = 0; i < m_edge.Length; i++) (m_edge[i].Width, m_edge[i].Height) = (width + 20 + i * 16, height + 20 + i * 16);
        var panel = Object.Get<Panel>()!;
        panel.ClipArea = new(-width / 2, -height / 2 + FooterHeight, width, height - FooterHeight);
        (m_since, m_idle) = (0, 0);
        canvas.Keep(page, AppUIManager.GetCamera(Object).Depth, () => m_sheet.Active = m_page.Texture == page);
    }

    void pull(Way way)
    {
        if (m_page.Texture == null || m_slides) return;
        m_way = way switch
        {
            Way.Left => new(-m_page.Width, 0, 0),
            Way.Right => new(m_page.Width, 0, 0),
            Way.Up => new(0, m_page.Height, 0),
            _ => new(0, -m_page.Height, 0),
        };
        (m_slides, m_since) = (true, 0);
    }

    void drop()
    {
        m_page.Texture?.Dispose();
        m_page.Texture = null;
        (m_slides, m_sheet.Active, m_sheet.Place) = (false, false, default);
    }

    protected override void Tick(float step)
    {
        if (m_page.Texture == null) return;
        m_since += m_slides && m_since == 0 ? Math.Min(step, FirstStep) : step;
        if (m_slides)
        {
            float part = Math.Min(1, m_since / Seconds);
            m_sheet.Place = m_way * (part * part * (3 - 2 * part));
            if (part >= 1) drop();
            return;
        }
        m_idle = AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppScreenCollider.IsOn ? m_idle + step : 0;
        if (m_idle > Patience) drop();
    }
}
