using System.Collections;

namespace Quorel.Features.Work;

/// <summary>
/// A small round town that turns under the two who walk on it. Its places stand 30 degrees apart and come round again and again; the one on top
/// is the current one.
/// </summary>
public sealed class ArbeitMapMain : Component
{
    public const string Path = "Prefab/3D/ArbeitMain/Map/Map";

    /// <summary>Between two places.</summary>
    const float Interval = 30;

    /// <summary>A place is in front while the town stands within so many degrees of it.</summary>
    const float Front = 7.5f;

    /// <summary>From the town's middle to the road, in units: a finger takes the ground along.</summary>
    const float Radius = 520;

    /// <summary>Seconds in which a flick runs out, and the way of a finger in screens that flicks by one place.</summary>
    const float FlickTime = 2, FlickScreens = 1.5f;

    /// <summary>Places on either side that can be seen.</summary>
    const int Beside = 2;

    [Authored] SceneObject m_linkArea = null!, m_link_Obj = null!, m_clouds = null!;
    [Authored, Plays("Map_In", "Map_Out", "Map_On")] Animator m_anime = null!;
    [Authored, Plays("Open", "Shut", "Off")] Animator m_book = null!;
    [Authored] ArbeitMapMainCharactor m_charactor = null!;

    ArbeitMapAreaMain[] m_areas = [];
    float m_turn, m_shown, m_flick, m_flickLeft;

    public ArbeitMapMainCharactor Charactor => m_charactor;
    public SceneObject LinkObj => m_link_Obj;

    /// <summary>From 1.</summary>
    public int SpotId => Index((int)MathF.Round(m_turn / Interval)) + 1;
    public bool IsInFront => MathF.Abs(m_turn - MathF.Round(m_turn / Interval) * Interval) <= Front;

    static string GetAreaSpot(int areaId, int spotId) => $"Prefab/3D/ArbeitMain/Map/Map{areaId:00}/Map{areaId:00}_Area{spotId:00}";
    public static IEnumerable<string> Paths(int areaId) => ArbeitDataSpot.Places(areaId).Select(place => GetAreaSpot(areaId, place.workspot_id)).Prepend(Path);

    public IEnumerator CreateAreaMap(int areaId, IReadOnlyList<ArbeitDataSpot.SpotData> spots, string tagName)
    {
        m_areas = new ArbeitMapAreaMain[spots.Count];
        for (int i = 0; i < m_areas.Length; i++)
        {
            m_areas[i] = AppUIManager.CreateInstance(GetAreaSpot(areaId, spots[i].SpotId), m_linkArea, tagName).Get<ArbeitMapAreaMain>()!;
            m_areas[i].MarkOnOff(spots[i].IsOpen);
            yield return null;
        }
        Show();
    }

    // While the player looks for a place.

    public void Hold() => m_flickLeft = 0;

    /// <param name="way">Of the finger to the right, in units.</param>
    public void Drag(float way) => m_turn -= way / Radius * (180 / MathF.PI);

    public void Flick(float way, float seconds) =>
        (m_flick, m_flickLeft) = (-way / (UiRoot.DesignWidth * FlickScreens) * Interval * Math.Clamp((1 - seconds) * 0.72f + 1, 0, 2) * 2, FlickTime);

    public void MoveUpdate(float step)
    {
        if (m_flickLeft > 0)
        {
            m_flickLeft = Math.Max(0, m_flickLeft - step);
            m_turn += m_flick * m_flickLeft * step;
        }
        float turned = m_turn - m_shown;
        if (turned != 0) Show();
        m_charactor.Follow(turned, step);
    }

    /// <summary>They hang in the air while the town goes round below, once and on to the place.</summary>
    public IEnumerator Jump(int spotId)
    {
        const float back = 0.7f;
        Hold();
        bool landed = false;
        m_charactor.Jump(() => landed = true);
        float from = m_turn, now = MathF.Round(m_turn / Interval), to = (now + m_areas.Length + Index(spotId - 1 - (int)now)) * Interval, far = to - from + back;
        foreach (var (start, end, seconds, even) in ((float, float, float, bool)[])[(0, far * 0.8f, 0.25f, true), (far * 0.8f, far, 0.45f, false), (far, far - back, 0.1f, false)])
            for (float time = 0; time < seconds;)
            {
                time = Math.Min(time + AppTime.deltaTime, seconds);
                m_turn = from + start + (end - start) * (even ? time / seconds : MathF.Sin(time / seconds * MathF.PI / 2));
                Show();
                yield return null;
            }
        while (!landed) yield return null;
        m_turn = Index((int)MathF.Round(to / Interval)) * Interval;
        Show();
        m_charactor.Base();
    }

    // Into the work, and back.

    public void ZoomIn()
    {
        Hold();
        Current.Mark(false);
        Current.Mob(false);
        m_anime.Play("Map_In", 0);
        m_book.Play("Open", 0);
    }

    public void ZoomOut()
    {
        Current.Mob(true);
        m_anime.Play("Map_Out", 0);
        m_book.Play("Shut", 0);
    }

    public void MarkIn() => Current.Mark(true);

    ArbeitMapAreaMain Current => m_areas[SpotId - 1];
    int Index(int place) => (place % m_areas.Length + m_areas.Length) % m_areas.Length;

    /// <summary>Places come round endlessly; those that can be seen stand where they belong.</summary>
    void Show()
    {
        m_shown = m_turn;
        int on = (int)MathF.Round(m_turn / Interval), beside = Math.Min(Beside, (m_areas.Length - 1) / 2);
        foreach (var area in m_areas) area.Object.Active = false;
        for (int place = on - beside; place <= on + beside; place++)
        {
            var area = m_areas[Index(place)].Object;
            area.Active = true;
            area.TurnDegrees = new(0, 0, -place * Interval);
        }
        m_linkArea.TurnDegrees = new(0, 0, m_turn);
        // Clouds are further away, and lie flat wherever they are.
        m_clouds.TurnDegrees = new(0, 0, m_turn / 3);
        for (int i = 0; i < m_clouds.Children.Count; i++) m_clouds.Children[i].Children[0].SceneTurn = Quaternion.Identity;
    }
}
