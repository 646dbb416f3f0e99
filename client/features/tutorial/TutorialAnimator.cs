namespace Quorel.Features.Tutorial;

/// <summary>A part of the tutorial that comes and goes. Nothing can be touched while it moves.</summary>
public class TutorialAnimator : Component
{
    [Authored, Plays("In", "Out", "On", "Off")] Animator m_anime = null!;
    bool m_blocksTouches;

    public void In(Action? finish = null) => Play("In", finish);
    public void Out(Action? finish = null) => Play("Out", finish);
    public void On(Action? finish = null) => Play("On", finish);
    public void Off(Action? finish = null) => Play("Off", finish);

    protected override void Hidden() => AllowTouches();

    void Play(string state, Action? finish)
    {
        var helper = AnimatorHelper.Get(m_anime);
        helper.Stop();
        AllowTouches();
        m_blocksTouches = true;
        AppUICollider.On();
        helper.Play(state, _ =>
        {
            AllowTouches();
            finish?.Invoke();
        });
    }

    /// <summary>Moves a part to a place in the window, given in pixels.</summary>
    protected static void MoveToPixel(SceneObject part, Vector2 pixel)
    {
        var camera = AppUIManager.GetCamera(part);
        part.ScenePosition = camera.ScreenToScene(new(pixel, camera.SceneToScreen(part.ScenePosition).Z));
    }

    /// <summary>The number of window pixels that one unit of the part takes.</summary>
    protected static float GetPixelsPerUnit(SceneObject part)
    {
        var camera = AppUIManager.GetCamera(part);
        return MathF.Abs(camera.SceneToScreen(part.ToScenePoint(Vector3.UnitX)).X
            - camera.SceneToScreen(part.ScenePosition).X);
    }

    /// <summary>Allows touches again, also after an animation that was cut off and therefore never ends.</summary>
    void AllowTouches()
    {
        if (m_blocksTouches) AppUICollider.Off();
        m_blocksTouches = false;
    }
}

/// <summary>The hand that points at the object that the player should tap, the target.</summary>
public sealed class TutorialCursor : TutorialAnimator
{
    /// <summary>The hand's height, and the distance of its fingertip from the target, in units.</summary>
    const float HandHeight = 92, FingertipDistance = 46;

    /// <summary>The animator that has a gesture for each kind of target.</summary>
    [Authored] Animator m_animeCursor = null!;

    /// <summary>The part that is turned over when the hand points from below.</summary>
    [Authored] SceneObject m_base = null!;

    /// <summary>The place of the hand, at the edge of the target.</summary>
    [Authored] SceneObject m_edge = null!;

    /// <summary>Blocks touches everywhere but on the target.</summary>
    [Authored] public SceneObject m_ctrlCol = null!;

    /// <summary>The areas above, below, left and right of the target that block touches.</summary>
    TouchArea[]? m_blockingAreas;
    const float CoverSize = 6000;

    public void PlayGesture(string state) => AnimatorHelper.Get(m_animeCursor).Play(state);

    /// <summary>Points at a target in the window, and blocks touches everywhere else.</summary>
    /// <param name="litArea">The lit area, in pixels. The hand stays beside it.</param>
    /// <param name="fromBelow">Whether the hand should point from below, if there is room.</param>
    public void Follow((Vector2 Low, Vector2 High) target, (Vector2 Low, Vector2 High) litArea, bool fromBelow)
    {
        var (low, high) = litArea;
        MoveToPixel(m_animeCursor.Object, (low + high) / 2);
        float pixelsPerUnit = GetPixelsPerUnit(m_animeCursor.Object);
        m_edge.Position = new(0, (high.Y - low.Y) / 2 / pixelsPerUnit + FingertipDistance, 0);
        bool isBelow = (fromBelow || Scene.Current.Painter.Size.Y - high.Y < HandHeight * pixelsPerUnit)
            && low.Y > HandHeight * pixelsPerUnit;
        m_base.RotationDegrees = new(0, 0, isBelow ? 180 : 0);

        Vector3 bottomLeft = ToLocalPoint(target.Low), topRight = ToLocalPoint(target.High);
        m_blockingAreas ??= [.. m_ctrlCol.FindAll<TouchArea>()];
        float middle = (bottomLeft.Y + topRight.Y) / 2, height = topRight.Y - bottomLeft.Y;
        SetArea(m_blockingAreas[0], 0, topRight.Y + CoverSize / 2, 2 * CoverSize, CoverSize);
        SetArea(m_blockingAreas[1], 0, bottomLeft.Y - CoverSize / 2, 2 * CoverSize, CoverSize);
        SetArea(m_blockingAreas[2], bottomLeft.X - CoverSize / 2, middle, CoverSize, height);
        SetArea(m_blockingAreas[3], topRight.X + CoverSize / 2, middle, CoverSize, height);

        Vector3 ToLocalPoint(Vector2 pixel)
        {
            var camera = AppUIManager.GetCamera(m_ctrlCol);
            return m_ctrlCol.FromScenePoint(camera.ScreenToScene(new(pixel,
                camera.SceneToScreen(m_ctrlCol.ScenePosition).Z)));
        }

        static void SetArea(TouchArea side, float x, float y, float width, float height) =>
            (side.Centre, side.Extent) = (new Vector3(x, y, 0) - side.Object.Position,
                new(width, height, side.Extent.Z));
    }
}

/// <summary>The light on the target that the hand points at, with the dark around the light.</summary>
public sealed class TutorialSpot : TutorialAnimator
{
    /// <summary>
    /// The units by which the light is larger than its target, and by which it stays inside the window. It may leave
    /// the window at the lower edge, as its rim would cross the footer's names there.
    /// </summary>
    const float Margin = 10, WindowMargin = 2, ShadeSize = 6000;

    [Authored] Animator m_animeCursor = null!;
    [Authored, Plays("ScaleXY_Loop", "ScaleXY_Off")] Animator m_animScaleLoop = null!;
    [Authored] Sprite m_hole = null!, m_ring = null!;

    /// <summary>The dark above, below, left and right of the light.</summary>
    [Authored] Sprite m_above = null!, m_below = null!, m_before = null!, m_behind = null!;
    Vector2 m_low, m_high;

    public void PlayState(string state, bool isPulsing)
    {
        AnimatorHelper.Get(m_animeCursor).Play(state);
        AnimatorHelper.Get(m_animScaleLoop).Play(isPulsing ? "ScaleXY_Loop" : "ScaleXY_Off");
    }

    /// <summary>Moves the light to an area of the window, given in pixels.</summary>
    public void Follow(Vector2 low, Vector2 high)
    {
        var light = m_animeCursor.Object;
        float pixelsPerUnit = GetPixelsPerUnit(light);
        Vector2 margin = new(Margin * pixelsPerUnit), edge = new(WindowMargin * pixelsPerUnit);
        (m_low, m_high) = (new(MathF.Max(low.X - margin.X, edge.X), low.Y - margin.Y),
            Vector2.Min(high + margin, Scene.Current.Painter.Size - edge));
        MoveToPixel(light, (m_low + m_high) / 2);
        var size = (m_high - m_low) / pixelsPerUnit;
        SetRect(m_hole, 0, 0, size.X, size.Y);
        SetRect(m_ring, 0, 0, size.X, size.Y);
        SetRect(m_above, 0, (size.Y + ShadeSize) / 2, 2 * ShadeSize, ShadeSize);
        SetRect(m_below, 0, -(size.Y + ShadeSize) / 2, 2 * ShadeSize, ShadeSize);
        SetRect(m_before, -(size.X + ShadeSize) / 2, 0, ShadeSize, size.Y);
        SetRect(m_behind, (size.X + ShadeSize) / 2, 0, ShadeSize, size.Y);

        static void SetRect(Sprite part, float x, float y, float width, float height) =>
            (part.Object.Position, part.Width, part.Height) = (new(x, y, 0), width, height);
    }

    public bool IsLit(Vector2 pixel) =>
        pixel.X >= m_low.X && pixel.Y >= m_low.Y && pixel.X <= m_high.X && pixel.Y <= m_high.Y;
}

/// <summary>Points at a target and blocks other touches, with a hand for each third of the screen.</summary>
public sealed class TutorialMask : Component
{
    /// <summary>Blocks touches on the whole screen.</summary>
    [Authored] SceneObject m_col = null!;
    [Authored] SceneObject m_anchorT = null!, m_anchorC = null!, m_anchorB = null!;
    TutorialCursor[] m_cursors = [];

    /// <summary>Called when the player taps beside the target.</summary>
    public Action? OnTapBeside { private get; set; }

    /// <summary>The objects that block touches. One of them is active whenever any touches are blocked.</summary>
    public IEnumerable<SceneObject> TouchBlockers => [m_col, .. m_cursors.Select(static cursor => cursor.m_ctrlCol)];

    protected override void Begin()
    {
        m_cursors = [.. new[] { m_anchorT, m_anchorC, m_anchorB }.Select(static anchor =>
            AppUIManager.CreateInstance<TutorialCursor>(TutorialMainManager.PathCursor, anchor,
                TutorialMainManager.TagName))];
        foreach (var side in m_cursors.SelectMany(static cursor => cursor.m_ctrlCol.FindAll<TouchArea>()))
            TouchEvents.Of(side).Click += _ => OnTapBeside?.Invoke();
        OffAll(false);
    }

    /// <summary>Blocks all touches but those on the guide's words.</summary>
    public void BlockTouches() => (Object.Active, m_col.Active) = (true, true);

    public void Show(int anchor, string state)
    {
        (Object.Active, m_col.Active) = (true, false);
        for (int i = 0; i < m_cursors.Length; i++)
        {
            var cursor = m_cursors[i];
            bool isPointing = i == anchor && !string.IsNullOrWhiteSpace(state);
            cursor.m_ctrlCol.Active = isPointing;
            if (!isPointing)
            {
                cursor.Off();
                continue;
            }
            cursor.PlayGesture(state);
            cursor.In();
        }
    }

    public void Follow(int anchor, (Vector2 Low, Vector2 High) target, (Vector2 Low, Vector2 High) litArea) =>
        m_cursors[anchor].Follow(target, litArea, fromBelow: anchor == (int)TutorialMainManager.AnchorType.T);

    /// <param name="staysBlocked">Whether touches stay blocked.</param>
    public void OffAll(bool staysBlocked)
    {
        m_col.Active = staysBlocked;
        foreach (var cursor in m_cursors)
        {
            cursor.m_ctrlCol.Active = false;
            cursor.Off();
        }
    }
}

/// <summary>The dark over the screen, with a light for the top, the centre and the bottom.</summary>
public sealed class TutorialUIRoot : Component
{
    [Authored] TutorialAnimator m_filter = null!;
    [Authored] SceneObject m_anchorT = null!, m_anchorC = null!, m_anchorB = null!;
    TutorialSpot[] m_spots = [];

    public TutorialAnimator Filter => m_filter;

    protected override void Begin()
    {
        m_spots = [.. new[] { m_anchorT, m_anchorC, m_anchorB }.Select(static anchor =>
            AppUIManager.CreateInstance<TutorialSpot>(TutorialMainManager.PathSpot, anchor,
                TutorialMainManager.TagName))];
        OffAll();
        m_filter.Off();
    }

    /// <summary>Shows a light. The general dark goes, as the light brings its own with a hole in it.</summary>
    public void Show(int anchor, string state, bool isPulsing, bool atOnce)
    {
        for (int i = 0; i < m_spots.Length; i++)
        {
            if (i != anchor)
            {
                m_spots[i].Off();
                continue;
            }
            m_spots[i].PlayState(state, isPulsing);
            if (atOnce) m_spots[i].On();
            else m_spots[i].In();
        }
        m_filter.Object.Active = false;
    }

    public void Follow(int anchor, Vector2 low, Vector2 high) => m_spots[anchor].Follow(low, high);
    public bool IsLit(int anchor, Vector2 pixel) => m_spots[anchor].IsLit(pixel);

    public void OffAll()
    {
        foreach (var spot in m_spots) spot.Off();
        m_filter.Object.Active = true;
    }
}
