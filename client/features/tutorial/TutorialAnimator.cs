using Quorel.Engine.Playing;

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
    /// <summary>The part of the window's height above which there is no room for a hand over its thing.</summary>
    const float HighestBelow = 0.76f;

    /// <summary>Has a gesture for each thing that can be pointed at.</summary>
    [Authored] Animator m_animeCursor = null!;

    /// <summary>Turned over it points from below.</summary>
    [Authored] SceneObject m_base = null!;

    /// <summary>Lets fingers through to that thing only.</summary>
    [Authored] public SceneObject m_ctrlCol = null!;

    /// <summary>Above, below, before and behind that thing, as far as fingers go.</summary>
    TouchArea[]? m_around;
    const float Far = 6000;

    public void PointAt(string state) => AnimatorHelper.Get(m_animeCursor).Play(state);

    public void Follow(Vector2 pixel)
    {
        Put(m_animeCursor.Object, pixel);
        m_base.TurnDegrees = new(0, 0, pixel.Y > HighestBelow * Scene.Current.Painter.Size.Y ? 180 : 0);
    }

    /// <summary>Other things that lie in the light can't be touched.</summary>
    public void LetThrough(TouchArea thing)
    {
        if (Sight.CameraOf(thing.Object, thing.Object.ToScenePoint(thing.Centre)) is not { } camera) return;
        Vector3 one = Here(thing.Centre - thing.Extent / 2), other = Here(thing.Centre + thing.Extent / 2),
            low = Vector3.Min(one, other), high = Vector3.Max(one, other);
        m_around ??= [.. m_ctrlCol.All<TouchArea>()];
        float middle = (low.Y + high.Y) / 2, height = high.Y - low.Y;
        Put(m_around[0], 0, high.Y + Far / 2, 2 * Far, Far);
        Put(m_around[1], 0, low.Y - Far / 2, 2 * Far, Far);
        Put(m_around[2], low.X - Far / 2, middle, Far, height);
        Put(m_around[3], high.X + Far / 2, middle, Far, height);

        Vector3 Here(Vector3 own) => m_ctrlCol.FromScene(AppUIManager.GetCamera(m_ctrlCol)
            .ScreenToScene(camera.SceneToScreen(thing.Object.ToScenePoint(own))));

        static void Put(TouchArea side, float x, float y, float width, float height) =>
            (side.Centre, side.Extent) = (new Vector3(x, y, 0) - side.Object.Place, new(width, height, side.Extent.Z));
    }
}

/// <summary>The light on what is pointed at, with the dark around it.</summary>
public sealed class TutorialSpot : TutorialAnimator
{
    const float Radius = 80;

    [Authored] Animator m_animeCursor = null!;
    [Authored, Plays("ScaleXY_Loop", "ScaleXY_Off")] Animator m_animScaleLoop = null!;

    public void PointAt(string state, bool breathes)
    {
        AnimatorHelper.Get(m_animeCursor).Play(state);
        AnimatorHelper.Get(m_animScaleLoop).Play(breathes ? "ScaleXY_Loop" : "ScaleXY_Off");
    }

    public void Follow(Vector2 pixel) => Put(m_animeCursor.Object, pixel);

    /// <summary>The nearest place at which the light isn't cut by the sides of the window.</summary>
    public Vector2 Inside(Vector2 pixel)
    {
        float radius = Circle.Radius, width = Scene.Current.Painter.Size.X;
        return radius * 2 < width ? pixel with { X = Math.Clamp(pixel.X, radius, width - radius) } : pixel;
    }

    public bool Lights(Vector2 pixel) => Circle is var (centre, radius) && Vector2.Distance(pixel, centre) <= radius;

    (Vector2 Centre, float Radius) Circle
    {
        get
        {
            var light = m_animeCursor.Object;
            var camera = AppUIManager.GetCamera(light);
            Vector3 centre = camera.SceneToScreen(light.ScenePlace),
                edge = camera.SceneToScreen(light.ToScenePoint(new(Radius, 0, 0)));
            return (new(centre.X, centre.Y), MathF.Abs(edge.X - centre.X));
        }
    }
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
        m_cursors = [.. new[] { m_anchorT, m_anchorC, m_anchorB }.Select(static anchor => AppUIManager.CreateInstance(
            TutorialMainManager.PathCursor, anchor, TutorialMainManager.TagName).First<TutorialCursor>()!)];
        foreach (var side in m_cursors.SelectMany(static cursor => cursor.m_ctrlCol.All<TouchArea>()))
            TouchEvents.Of(side).Click += _ => Beside?.Invoke();
        OffAll(false);
    }

    /// <summary>What a finger would touch at this place of the window if nothing were kept from it.</summary>
    public SceneObject? Under(Vector2 place)
    {
        TouchArea[] sides = [.. m_cursors.SelectMany(static cursor => cursor.m_ctrlCol.All<TouchArea>())];
        foreach (var side in sides) side.Enabled = false;
        var thing = TouchSystem.Instance.At(place, out _);
        foreach (var side in sides) side.Enabled = true;
        return thing;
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

    public void Follow(int anchor, Vector2 pixel, TouchArea? thing)
    {
        m_cursors[anchor].Follow(pixel);
        if (thing != null) m_cursors[anchor].LetThrough(thing);
    }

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
        m_spots = [.. new[] { m_anchorT, m_anchorC, m_anchorB }.Select(static anchor => AppUIManager.CreateInstance(
            TutorialMainManager.PathSpot, anchor, TutorialMainManager.TagName).First<TutorialSpot>()!)];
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

    public void Follow(int anchor, Vector2 pixel) => m_spots[anchor].Follow(pixel);
    public Vector2 Inside(int anchor, Vector2 pixel) => m_spots[anchor].Inside(pixel);
    public bool Lights(int anchor, Vector2 pixel) => m_spots[anchor].Lights(pixel);

    public void OffAll()
    {
        foreach (var spot in m_spots) spot.Off();
        m_filter.Object.Active = true;
    }
}
