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

    /// <summary>Puts a part where something is seen in the window.</summary>
    protected static void Put(SceneObject part, Vector2 pixel)
    {
        var camera = AppUIManager.GetCamera(part);
        part.ScenePlace = camera.ScreenToScene(new(pixel, camera.SceneToScreen(part.ScenePlace).Z));
    }

    /// <summary>How many pixels of the window a unit of the part takes.</summary>
    protected static float Unit(SceneObject part)
    {
        var camera = AppUIManager.GetCamera(part);
        return MathF.Abs(camera.SceneToScreen(part.ToScenePoint(Vector3.UnitX)).X
            - camera.SceneToScreen(part.ScenePlace).X);
    }

    /// <summary>An animation that was cut off never ends, but its hold must.</summary>
    void Release()
    {
        if (m_holds) AppUICollider.Off();
        m_holds = false;
    }
}

/// <summary>The hand that points.</summary>
public sealed class TutorialCursor : TutorialAnimator
{
    /// <summary>What the hand takes above its thing, and how far its fingertip stays from it.</summary>
    const float Hand = 92, Fingertip = 46;

    /// <summary>Has a gesture for each thing that can be pointed at.</summary>
    [Authored] Animator m_animeCursor = null!;

    /// <summary>Turned over it points from below.</summary>
    [Authored] SceneObject m_base = null!;

    /// <summary>Where the hand waits: at the edge of what it points at.</summary>
    [Authored] SceneObject m_edge = null!;

    /// <summary>Lets fingers through to that thing only.</summary>
    [Authored] public SceneObject m_ctrlCol = null!;

    /// <summary>Above, below, before and behind that thing, as far as fingers go.</summary>
    TouchArea[]? m_around;
    const float Far = 6000;

    public void PointAt(string state) => AnimatorHelper.Get(m_animeCursor).Play(state);

    /// <summary>Points at a place of the window, and lets fingers through to nothing else.</summary>
    /// <param name="lit">The hand stays beside all of this.</param>
    /// <param name="fromBelow">If there is room.</param>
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

/// <summary>The light on what is pointed at, with the dark around it.</summary>
public sealed class TutorialSpot : TutorialAnimator
{
    /// <summary>
    /// Units by which the light is larger than its thing, and by which it stays inside the window, but for the lower
    /// edge: there it would run over the footer's names.
    /// </summary>
    const float Margin = 10, Edge = 2, Far = 6000;

    [Authored] Animator m_animeCursor = null!;
    [Authored, Plays("ScaleXY_Loop", "ScaleXY_Off")] Animator m_animScaleLoop = null!;
    [Authored] Sprite m_hole = null!, m_ring = null!;

    /// <summary>The dark above, below, before and behind the hole.</summary>
    [Authored] Sprite m_above = null!, m_below = null!, m_before = null!, m_behind = null!;
    Vector2 m_low, m_high;

    public void PointAt(string state, bool breathes)
    {
        AnimatorHelper.Get(m_animeCursor).Play(state);
        AnimatorHelper.Get(m_animScaleLoop).Play(breathes ? "ScaleXY_Loop" : "ScaleXY_Off");
    }

    /// <summary>Lights all of a place in the window.</summary>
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

/// <summary>Hands that point, one for each of the screen's heights: top, centre and bottom.</summary>
public sealed class TutorialMask : Component
{
    /// <summary>Keeps fingers away everywhere.</summary>
    [Authored] SceneObject m_col = null!;
    [Authored] SceneObject m_anchorT = null!, m_anchorC = null!, m_anchorB = null!;
    TutorialCursor[] m_cursors = [];

    /// <summary>Runs when a finger taps beside what is pointed at.</summary>
    public Action? Beside { private get; set; }

    /// <summary>One of them is on whenever fingers are kept away from something.</summary>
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

    /// <summary>Nothing can be touched but the guide's words.</summary>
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

    /// <param name="covers">Fingers are still kept away.</param>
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

/// <summary>The dark over the screen, and the lights in it.</summary>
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

    /// <summary>The light brings its own dark, with a hole where it falls.</summary>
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
