namespace Quorel.Features.Tutorial;

/// <summary>A part of the tutorial that comes and goes. Nothing can be touched while it moves.</summary>
public class TutorialAnimator : Component
{
    [Authored, Plays("In", "Out", "On", "Off")] Animator m_anime = null!;
    bool m_holds;

    public void In(Action? finish = null) => Play("In", finish);
    public void Out(Action? finish = null) => Play("Out", finish);
    public void On(Action? finish = null) => Play("On", finish);
    public void Off(Action? finish = null) => Play("Off", finish);

    protected override void Hidden() => Release();

    void Play(string state, Action? finish)
    {
        var helper = AnimatorHelper.Get(m_anime);
        helper.Stop();
        Release();
        m_holds = true;
        AppUICollider.On();
        helper.Play(state, _ =>
        {
            Release();
            finish?.Invoke();
        });
    }

    /// <summary>Moves a part to a place in the window, given in pixels.</summary>
    protected static void Put(SceneObject part, Vector2 pixel)
    {
        var camera = AppUIManager.GetCamera(part);
        part.ScenePlace = camera.ScreenToScene(new(pixel, camera.SceneToScreen(part.ScenePlace).Z));
    }

    /// <summary>The number of window pixels that one unit of the part takes.</summary>
    protected static float Unit(SceneObject part)
    {
        var camera = AppUIManager.GetCamera(part);
        return MathF.Abs(camera.SceneToScreen(part.ToScenePoint(Vector3.UnitX)).X
            - camera.SceneToScreen(part.ScenePlace).X);
    }

    /// <summary>Allows touches again, also after an animation that was cut off and therefore never ends.</summary>
    void Release()
    {
        if (m_holds) AppUICollider.Off();
        m_holds = false;
    }
}

/// <summary>The hand that points at the object that the player should tap, the target.</summary>
public sealed class TutorialCursor : TutorialAnimator
{
    /// <summary>The hand's height, and the distance of its fingertip from the target, in units.</summary>
    const float Hand = 92, Fingertip = 46;

    /// <summary>The animator that has a gesture for each kind of target.</summary>
    [Authored] Animator m_animeCursor = null!;

    /// <summary>The part that is turned over when the hand points from below.</summary>
    [Authored] SceneObject m_base = null!;

    /// <summary>The place of the hand, at the edge of the target.</summary>
    [Authored] SceneObject m_edge = null!;

    /// <summary>Blocks touches everywhere but on the target.</summary>
    [Authored] public SceneObject m_ctrlCol = null!;

    /// <summary>The areas above, below, left and right of the target that block touches.</summary>
    TouchArea[]? m_around;
    const float Far = 6000;

    public void PointAt(string state) => AnimatorHelper.Get(m_animeCursor).Play(state);

    /// <summary>Points at a target in the window, and blocks touches everywhere else.</summary>
    /// <param name="lit">The lit area, in pixels. The hand stays beside it.</param>
    /// <param name="fromBelow">Whether the hand should point from below, if there is room.</param>
    public void Follow((Vector2 Low, Vector2 High) thing, (Vector2 Low, Vector2 High) lit, bool fromBelow)
    {
        var (low, high) = lit;
        Put(m_animeCursor.Object, (low + high) / 2);
        float unit = Unit(m_animeCursor.Object);
        m_edge.Place = new(0, (high.Y - low.Y) / 2 / unit + Fingertip, 0);
        bool isBelow = (fromBelow || Scene.Current.Painter.Size.Y - high.Y < Hand * unit) && low.Y > Hand * unit;
        m_base.TurnDegrees = new(0, 0, isBelow ? 180 : 0);

        Vector3 from = Here(thing.Low), to = Here(thing.High);
        m_around ??= [.. m_ctrlCol.All<TouchArea>()];
        float middle = (from.Y + to.Y) / 2, height = to.Y - from.Y;
        Cover(m_around[0], 0, to.Y + Far / 2, 2 * Far, Far);
        Cover(m_around[1], 0, from.Y - Far / 2, 2 * Far, Far);
        Cover(m_around[2], from.X - Far / 2, middle, Far, height);
        Cover(m_around[3], to.X + Far / 2, middle, Far, height);

        Vector3 Here(Vector2 pixel)
        {
            var camera = AppUIManager.GetCamera(m_ctrlCol);
            return m_ctrlCol.FromScene(camera.ScreenToScene(new(pixel,
                camera.SceneToScreen(m_ctrlCol.ScenePlace).Z)));
        }

        static void Cover(TouchArea side, float x, float y, float width, float height) =>
            (side.Centre, side.Extent) = (new Vector3(x, y, 0) - side.Object.Place, new(width, height, side.Extent.Z));
    }
}

/// <summary>The light on the target that the hand points at, with the dark around the light.</summary>
public sealed class TutorialSpot : TutorialAnimator
{
    /// <summary>
    /// The units by which the light is larger than its target, and by which it stays inside the window. It may leave
    /// the window at the lower edge, as its rim would cross the footer's names there.
    /// </summary>
    const float Margin = 10, Edge = 2, Far = 6000;

    [Authored] Animator m_animeCursor = null!;
    [Authored, Plays("ScaleXY_Loop", "ScaleXY_Off")] Animator m_animScaleLoop = null!;
    [Authored] Sprite m_hole = null!, m_ring = null!;

    /// <summary>The dark above, below, left and right of the light.</summary>
    [Authored] Sprite m_above = null!, m_below = null!, m_before = null!, m_behind = null!;
    Vector2 m_low, m_high;

    public void PointAt(string state, bool breathes)
    {
        AnimatorHelper.Get(m_animeCursor).Play(state);
        AnimatorHelper.Get(m_animScaleLoop).Play(breathes ? "ScaleXY_Loop" : "ScaleXY_Off");
    }

    /// <summary>Moves the light to an area of the window, given in pixels.</summary>
    public void Follow(Vector2 low, Vector2 high)
    {
        var light = m_animeCursor.Object;
        float unit = Unit(light);
        Vector2 margin = new(Margin * unit), edge = new(Edge * unit);
        (m_low, m_high) = (new(MathF.Max(low.X - margin.X, edge.X), low.Y - margin.Y),
            Vector2.Min(high + margin, Scene.Current.Painter.Size - edge));
        Put(light, (m_low + m_high) / 2);
        var size = (m_high - m_low) / unit;
        Fit(m_hole, 0, 0, size.X, size.Y);
        Fit(m_ring, 0, 0, size.X, size.Y);
        Fit(m_above, 0, (size.Y + Far) / 2, 2 * Far, Far);
        Fit(m_below, 0, -(size.Y + Far) / 2, 2 * Far, Far);
        Fit(m_before, -(size.X + Far) / 2, 0, Far, size.Y);
        Fit(m_behind, (size.X + Far) / 2, 0, Far, size.Y);

        static void Fit(Sprite part, float x, float y, float width, float height) =>
            (part.Object.Place, part.Width, part.Height) = (new(x, y, 0), width, height);
    }

    public bool Lights(Vector2 pixel) =>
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
    public Action? Beside { private get; set; }

    /// <summary>The objects that block touches. One of them is active whenever any touches are blocked.</summary>
    public IEnumerable<SceneObject> Covers => [m_col, .. m_cursors.Select(static cursor => cursor.m_ctrlCol)];

    protected override void Begin()
    {
        m_cursors = [.. new[] { m_anchorT, m_anchorC, m_anchorB }.Select(static anchor =>
            AppUIManager.CreateInstance<TutorialCursor>(TutorialMainManager.PathCursor, anchor,
                TutorialMainManager.TagName))];
        foreach (var side in m_cursors.SelectMany(static cursor => cursor.m_ctrlCol.All<TouchArea>()))
            TouchEvents.Of(side).Click += _ => Beside?.Invoke();
        OffAll(false);
    }

    /// <summary>Blocks all touches but those on the guide's words.</summary>
    public void Cover() => (Object.Active, m_col.Active) = (true, true);

    public void Show(int anchor, string state)
    {
        (Object.Active, m_col.Active) = (true, false);
        for (int i = 0; i < m_cursors.Length; i++)
        {
            var cursor = m_cursors[i];
            bool points = i == anchor && !string.IsNullOrWhiteSpace(state);
            cursor.m_ctrlCol.Active = points;
            if (!points)
            {
                cursor.Off();
                continue;
            }
            cursor.PointAt(state);
            cursor.In();
        }
    }

    public void Follow(int anchor, (Vector2 Low, Vector2 High) thing, (Vector2 Low, Vector2 High) lit) =>
        m_cursors[anchor].Follow(thing, lit, fromBelow: anchor == (int)TutorialMainManager.AnchorType.T);

    /// <param name="covers">Whether touches stay blocked.</param>
    public void OffAll(bool covers)
    {
        m_col.Active = covers;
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
    public void Show(int anchor, string state, bool breathes, bool atOnce)
    {
        for (int i = 0; i < m_spots.Length; i++)
        {
            if (i != anchor)
            {
                m_spots[i].Off();
                continue;
            }
            m_spots[i].PointAt(state, breathes);
            if (atOnce) m_spots[i].On();
            else m_spots[i].In();
        }
        m_filter.Object.Active = false;
    }

    public void Follow(int anchor, Vector2 low, Vector2 high) => m_spots[anchor].Follow(low, high);
    public bool Lights(int anchor, Vector2 pixel) => m_spots[anchor].Lights(pixel);

    public void OffAll()
    {
        foreach (var spot in m_spots) spot.Off();
        m_filter.Object.Active = true;
    }
}
