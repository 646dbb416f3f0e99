using Quorel.Engine.Text;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Pages;

// Lays the page out as widgets below each other, and lets a finger move the page. Lengths are units of the interface,
// counted from the middle of the window.
public sealed partial class PageView : IDragged
{
    const float SideMargin = 28, TopMargin = 20, BulletIndent = 22;

    /// <summary>The least width of a button, and its room beside a longer text.</summary>
    const float MinButtonWidth = 340, ButtonPadding = 78;

    const float ButtonHeight = 52;

    /// <summary>How far a button's text stands below the button's upper edge.</summary>
    const float ButtonTextInset = 10;

    /// <summary>The heights of a dividing rule, and of the line below a title, and the line's distance.</summary>
    const float LineHeight = 2, TitleLineHeight = 3, TitleLineGap = 4;

    /// <summary>The room that a title's line takes below the title.</summary>
    const float TitleLineRoom = 10;

    /// <summary>The distance between two lines of a text, for each unit of its letters' size.</summary>
    const float LineHeightPerSize = 1.45f;

    /// <summary>The least height of a link's area, so that a finger finds it.</summary>
    const float MinTouchHeight = 44;

    /// <summary>How near texts and links lie to the camera: texts before fills, and links before both.</summary>
    const float TextZ = -1, LinkZ = -2;

    /// <summary>The speed below which a page that glides on stands still.</summary>
    const float MinSpeed = 10;

    /// <summary>How much speed the page loses, alone and under a finger that holds it.</summary>
    const float Friction = 3, HoldFriction = 12;

    /// <summary>The depths of the page's ground, and of fills and buttons behind their text.</summary>
    const int GroundDepth = -10, FillDepth = -1;

    /// <summary>How far a step of the mouse wheel moves the page.</summary>
    const float WheelStep = 60;

    readonly Texture m_whiteTexture = new(width: 1, height: 1, [255, 255, 255, 255], "white");
    readonly List<Texture> m_pictures = [];
    readonly List<(SceneObject Thing, BlockKind Kind, float Height)> m_rows = [];
    SceneObject? m_page;
    Area m_viewArea = new(-568, -320, 1136, 640);
    float m_scroll, m_startScroll, m_pageHeight, m_speed;
    bool m_isHeld;

    public PageStyle Style { get; set; } = new(Colour.Black, Colour.Black, Colour.Black, Colour.Black, Colour.Black,
        Colour.White, Colour.Black);

    /// <summary>The opacity of the page, from 0, unseen, to 1.</summary>
    public float Alpha { set => Object.GetOrAdd<Opacity>().Value = value; }

    /// <summary>How much larger the page's letters are than written.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>How far down the page is scrolled.</summary>
    public float Scrolled => m_scroll;

    /// <summary>Whether a finger can move the page now.</summary>
    public bool TakesDrags => m_pageHeight > m_viewArea.Height;

    /// <summary>Sets the margins of the view, in pixels from the window's edges.</summary>
    public void SetInsets(int top, int left, int bottom, int right)
    {
        if (Object.FindAbove<UiRoot>() is not { } root) return;
        float unitsPerPixel = root.UnitsPerPixel / Scale;
        float windowWidth = root.ActiveWidth / Scale, windowHeight = root.ActiveHeight / Scale;
        float x = left * unitsPerPixel - windowWidth / 2, y = bottom * unitsPerPixel - windowHeight / 2;
        float width = windowWidth - (left + right) * unitsPerPixel;
        float height = windowHeight - (top + bottom) * unitsPerPixel;
        var area = new Area(x, y, width, height);
        Object.Scale = new(Scale, Scale, 1);
        if (area == m_viewArea) return;
        bool hasSameWidth = area.Width == m_viewArea.Width;
        m_viewArea = area;
        FitFrame();
        if (!hasSameWidth && m_page != null) StackRows();
        UpdateScroll();
    }

    void FitFrame()
    {
        var panel = Object.GetOrAdd<Panel>();
        panel.Clips = true;
        panel.ClipArea = m_viewArea;
        panel.ClipSoftness = new(0, 8);
        var touch = Object.GetOrAdd<TouchArea>();
        touch.Centre = new(m_viewArea.Centre, 0);
        touch.Extent = new(m_viewArea.Width, m_viewArea.Height, 1);
        Object.GetOrAdd<DragForwarder>().Target = this;
        if (Style.Ground is not { } colour) return;
        var ground = (Object.FindChild("Ground") ?? new SceneObject("Ground", Object)).GetOrAdd<Picture>();
        ground.Texture = m_whiteTexture;
        ground.Tint = colour;
        ground.Depth = GroundDepth;
        (ground.Width, ground.Height) = (m_viewArea.Width, m_viewArea.Height);
        ground.Object.Position = new(m_viewArea.Centre, 0);
    }

    void Clear()
    {
        m_page?.Discard();
        m_page = null;
        m_rows.Clear();
        foreach (var picture in m_pictures) picture.Dispose();
        m_pictures.Clear();
        m_scroll = 0;
        m_pageHeight = 0;
        m_speed = 0;
    }

    void ShowBlocks(IReadOnlyList<PageBlock> blocks)
    {
        Clear();
        FitFrame();
        m_page = new SceneObject("Page", Object);
        foreach (var block in blocks)
        {
            var row = new SceneObject(block.Kind.ToString(), m_page);
            m_rows.Add((row, block.Kind, 0));
            if (block.Kind == BlockKind.Picture) LoadPicture(row, block.Picture!);
            else if (block.Kind != BlockKind.Line) AddText(row, block);
            if (block.Kind == BlockKind.Line) AddFill(row, Style.Line);
            if (block.Kind == BlockKind.Button) FillButton(row);
            if (block.Kind == BlockKind.Title) AddFill(new SceneObject("Line", row), Style.Title);
            if (block.Link is { } link) FollowOnTap(row, link);
        }
        StackRows();
        m_scroll = m_startScroll;
        UpdateScroll();
    }

    void AddFill(SceneObject thing, Colour colour)
    {
        var fill = thing.Add<Picture>();
        fill.Texture = m_whiteTexture;
        fill.Tint = colour;
        fill.Pivot = Pivot.Top;
        fill.Depth = FillDepth;
    }

    void FillButton(SceneObject row)
    {
        if (Style.Atlas == null)
        {
            AddFill(row, Style.Button);
            return;
        }
        var face = row.Add<Sprite>();
        face.Atlas = Style.Atlas;
        face.Name = Style.ButtonSprite;
        face.Kind = SpriteKind.Bordered;
        face.Pivot = Pivot.Top;
        face.Depth = FillDepth;
    }

    void AddText(SceneObject row, PageBlock block)
    {
        if (block.Kind == BlockKind.Item) AddLabel(new SceneObject("Bullet", row), "•", block.Kind, 20);
        var (size, weight) = block.Kind switch
        {
            BlockKind.Title => (32f, FontWeight.ExtraBold),
            BlockKind.Heading => (24f, FontWeight.ExtraBold),
            BlockKind.Button => (22f, FontWeight.ExtraBold),
            BlockKind.Note => (17f, FontWeight.SemiBold),
            _ => (20f, FontWeight.SemiBold),
        };
        AddLabel(new SceneObject("Text", row), block.Text, block.Kind, size, weight);
    }

    void AddLabel(SceneObject thing, string text, BlockKind blockKind,
        float size, FontWeight weight = FontWeight.SemiBold)
    {
        var label = thing.Add<Label>();
        label.Text = text;
        label.FontSize = size;
        label.Weight = weight;
        label.Fit = TextFit.FollowHeight;
        label.LineHeight = MathF.Round(size * LineHeightPerSize);
        label.Pivot = blockKind == BlockKind.Button ? Pivot.Top : Pivot.UpperLeft;
        label.Align = blockKind == BlockKind.Button ? TextAlign.Centre : TextAlign.Left;
        label.Tint = blockKind switch
        {
            BlockKind.Title or BlockKind.Heading => Style.Title,
            BlockKind.Note => Style.Note,
            BlockKind.Button => Style.ButtonText,
            _ => Style.Text,
        };
    }

    void LoadPicture(SceneObject row, string source)
    {
        if (m_address == null || m_pictures.Count >= MaxPictures || !Uri.TryCreate(m_address, source, out var address)
            || address.Scheme is not ("http" or "https")) return;
        // Pictures may lie on other servers, which needn't know the player, so no headers are sent.
        Fetch(address, headers: [], MaxPictureBytes, bytes =>
        {
            if (row.IsDiscarded || PictureFile.Read(bytes, source) is not { } texture) return;
            m_pictures.Add(texture);
            var picture = row.Add<Picture>();
            picture.Texture = texture;
            picture.Pivot = Pivot.Top;
            StackRows();
            UpdateScroll();
        }, onFailed: null);
    }

    void FollowOnTap(SceneObject row, string link)
    {
        row.Add<DragForwarder>().Target = this;
        row.Add<TouchArea>();
        TouchEvents.Of(row).Click = _ => Follow(link);
    }

    /// <summary>Puts the rows below each other, as wide as the view allows.</summary>
    void StackRows()
    {
        float width = m_viewArea.Width - 2 * SideMargin, y = -TopMargin;
        for (int i = 0; i < m_rows.Count; i++)
        {
            var (row, blockKind, _) = m_rows[i];
            float indent = blockKind == BlockKind.Item ? BulletIndent : 0;
            float height = blockKind == BlockKind.Line ? LineHeight : 0;
            if (row.FindChild("Text")?.Get<Label>() is { } label)
            {
                label.Width = width - indent;
                label.Object.Position = blockKind == BlockKind.Button
                    ? new(0, -ButtonTextInset, TextZ)
                    : new(indent - width / 2, 0, TextZ);
                height = blockKind == BlockKind.Button ? ButtonHeight : label.Height;
            }
            if (row.FindChild("Bullet") is { } bullet) bullet.Position = new(-width / 2, 0, TextZ);
            if (blockKind == BlockKind.Picture && row.Get<Picture>() is { } picture)
            {
                float scale = Math.Min(1, width / picture.Texture!.Width);
                (picture.Width, picture.Height) = (picture.Texture.Width * scale,
                    height = picture.Texture.Height * scale);
            }
            else if (row.Get<Widget>() is { } face)
                (face.Width, face.Height) = (blockKind == BlockKind.Button ? WidthOfButton(row) : width, height);
            if (row.FindChild("Line") is { } line)
            {
                line.Position = new(0, -height - TitleLineGap, 0);
                (line.Get<Picture>()!.Width, line.Get<Picture>()!.Height) = (width, TitleLineHeight);
                height += TitleLineRoom;
            }
            if (row.Get<TouchArea>() is { } touch)
            {
                touch.Centre = new(0, -height / 2, LinkZ);
                touch.Extent = new(width, Math.Max(MinTouchHeight, height), 1);
            }
            y -= GapAbove(blockKind, i);
            row.Position = new(m_viewArea.Centre.X, y, 0);
            m_rows[i] = (row, blockKind, height);
            y -= height;
        }
        m_pageHeight = -y + TopMargin;

        float WidthOfButton(SceneObject row) =>
            Math.Min(width, Math.Max(MinButtonWidth, row.FindChild("Text")!.Get<Label>()!.TextWidth + ButtonPadding));
    }

    static float GapAbove(BlockKind kind, int row) => row == 0 ? 0 : kind switch
    {
        BlockKind.Title or BlockKind.Heading => 26,
        BlockKind.Item or BlockKind.Note => 6,
        BlockKind.Line or BlockKind.Button or BlockKind.Picture => 18,
        _ => 12,
    };

    void UpdateScroll()
    {
        m_scroll = Math.Clamp(m_scroll, 0, Math.Max(0, m_pageHeight - m_viewArea.Height));
        if (m_page != null) m_page.Position = new(0, m_viewArea.Top + m_scroll, 0);
    }

    public void Press(DragForwarder? forwarder)
    {
        m_isHeld = forwarder != null;
        if (!m_isHeld) return;
        m_speed = 0;
        // A finger that moves the page follows no link.
        TouchSystem.Instance.CurrentFinger.ClickRule = ClickRule.WhenStill;
    }

    public void Drag(Vector2 distance)
    {
        float units = distance.Y * Canvas.Current.UnitsPerPixel(Object);
        m_scroll += units;
        m_speed = units / Math.Max(Time.RealStep, 0.001f);
        UpdateScroll();
    }

    public void Scroll(float wheelDistance)
    {
        m_scroll -= wheelDistance * WheelStep;
        UpdateScroll();
    }

    protected override void Tick(float step)
    {
        // A player who holds the page still before letting go wants it to stay there.
        if (m_isHeld) m_speed *= MathF.Exp(-HoldFriction * step);
        if (m_isHeld || MathF.Abs(m_speed) < MinSpeed) return;
        m_scroll += m_speed * step;
        m_speed *= MathF.Exp(-Friction * step);
        UpdateScroll();
    }
}
