namespace Quorel.Ui.Chrome;

/// <summary>The screen's title, and beside it up to three texts that pass by one after the other.</summary>
public sealed class TitleBarText : Component
{
    enum InfoState { Slide, Scroll, Stop }

    // How fast texts scroll out of their window, and how fast they slide into it, in units per fixed step.
    const float ScrollSpeed = 2, SlideSpeed = 20;

    /// <summary>How far a text must have left its window before the next one comes in, in units.</summary>
    const float MarginWidth = 50;

    /// <summary>The seconds for which a text stands still between coming in and scrolling out.</summary>
    const float RestDuration = 3;

    /// <summary>The width of the fade at both ends of the texts' window, in units.</summary>
    public const float FadeWidth = 18;

    /// <summary>
    /// How far to the left the label starts, as if a text had just passed, so that the first text comes in from the
    /// right.
    /// </summary>
    const float StartDistance = 5000;

    [Authored] Label m_labelTitle = null!, m_labelInfo = null!;

    /// <summary>The window between the title and the counters in which the texts pass by.</summary>
    [Authored] Panel m_window = null!;
    Panel TextWindow => m_window;
    readonly List<string> m_infoArray = [];
    float m_initPos, m_speed, m_waitTime;
    InfoState m_infoState = InfoState.Stop;
    int m_ListNum;

    /// <summary>Where a text stands still after it came in, until it scrolls out.</summary>
    ref float RestX => ref m_initPos;
    UiRoot? m_root;

    public string Title => m_labelTitle.Text;

    protected override void Begin()
    {
        m_root = Object.FindAbove<UiRoot>();
        if (m_root != null) m_root.Resized += FitTextWindow;
    }

    protected override void Gone()
    {
        if (m_root != null) m_root.Resized -= FitTextWindow;
    }

    public void Init() => m_labelTitle.Text = m_labelInfo.Text = "";

    /// <summary>Fits the texts' window between the title and the counters, and moves a text that rests in it.</summary>
    public void FitTextWindow()
    {
        const float gap = 18, minWidth = 200;
        float leftEdge = m_labelTitle.Object.Position.X + m_labelTitle.Width + gap / 2;
        bool isUpright = WindowFit.IsUpright;
        // In upright windows the counters hang below the title.
        float countersWidth = isUpright ? 0 : StaticMenu.Instance?.HeaderWidth ?? 0;
        float windowWidth = Object.FindAbove<UiRoot>()?.ActiveWidth ?? UiRoot.DesignWidth;
        float titleBarScale = isUpright ? PageFrame.TopScale : 1;
        float rightEdge = windowWidth / titleBarScale - countersWidth - gap;
        float width = Math.Max(0, rightEdge - leftEdge);
        TextWindow.Object.Position = TextWindow.Object.Position with { X = leftEdge + width / 2 };
        TextWindow.ClipArea = TextWindow.ClipArea with { X = -width / 2, Width = width };
        // The texts fade out at both ends of their window, and stand still where the fade at the left end is over.
        float unscrolledX = FadeWidth - width / 2;
        SetInfoX(m_labelInfo.Object.Position.X + unscrolledX - RestX);
        RestX = unscrolledX;
        // In a narrower window too few words show at once to be read.
        TextWindow.Object.Active = width >= minWidth;
    }

    public void SetText(string titleText, string? infoText_1, string? infoText_2, string? infoText_3)
    {
        m_ListNum = 0;
        m_waitTime = 0;
        m_infoArray.Clear();
        foreach (string? text in (ReadOnlySpan<string?>)[infoText_1, infoText_2, infoText_3])
            if (text != null) m_infoArray.Add(text);
        m_labelTitle.Text = titleText;
        FitTextWindow();
        m_labelInfo.Text = m_infoArray.FirstOrDefault() ?? "";
        BeginSlide();
        SetInfoX(m_labelInfo.Object.Position.X - StartDistance);
    }

    public void OnFixedUpdate()
    {
        if (m_infoArray.Count == 0) return;
        if (m_infoState == InfoState.Stop)
        {
            if (m_waitTime <= RestDuration) m_waitTime += AppTime.deltaTime;
            else BeginScroll();
            return;
        }
        float x = m_labelInfo.Object.Position.X;
        bool isTextOutOfView = RestX > x + m_labelInfo.Width + MarginWidth;
        bool hasTextArrived = m_infoState == InfoState.Slide && x < RestX + m_speed;
        if (isTextOutOfView)
        {
            m_labelInfo.Text = m_infoArray[m_ListNum];
            m_ListNum = (m_ListNum + 1) % m_infoArray.Count;
            BeginSlide();
            float rightEnd = -RestX;
            SetInfoX(rightEnd - m_speed);
        }
        else if (hasTextArrived)
        {
            SetInfoX(RestX);
            m_infoState = InfoState.Stop;
        }
        else SetInfoX(x - m_speed);
    }

    /// <summary>Lets a text come in from the right.</summary>
    void BeginSlide()
    {
        m_infoState = InfoState.Slide;
        m_speed = SlideSpeed;
    }

    /// <summary>Lets a text that has stood still scroll out to the left.</summary>
    void BeginScroll()
    {
        m_infoState = InfoState.Scroll;
        m_speed = ScrollSpeed;
        m_waitTime = 0;
    }

    void SetInfoX(float x) => m_labelInfo.Object.Position = new(x, m_labelInfo.Object.Position.Y, 0);
}
