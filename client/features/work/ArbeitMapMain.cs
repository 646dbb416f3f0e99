namespace Quorel.Features.Work;

/// <summary>
/// A small round town that turns under the two actors who walk on it. Its places stand 30 degrees apart and come round
/// again and again. The place on top is the current one.
/// </summary>
public sealed partial class ArbeitMapMain : Component
{
    /// <summary>The angle between two places, in degrees.</summary>
    public const float IntervalAreaAngle = 30;

    /// <summary>The number of places that can be seen at a time.</summary>
    public const int DispMap = 5;

    /// <summary>The radius of the road, in units, with which the ground moves as far as the finger.</summary>
    const float Radius = 520;

    /// <summary>The degrees by which the town still turns when the page opens.</summary>
    const float LastAngle = 6;

    [Authored] SceneObject m_linkArea = null!, m_link_Obj = null!, m_linkEnv = null!;
    [Authored, Plays("Map_In", "Map_Out", "Map_On")] Animator m_anime = null!;
    [Authored, Plays("Open", "Shut", "Off")] Animator m_book = null!;
    [Authored] ArbeitMapMainCharactor m_charactor = null!;

    readonly FlickData m_flick = new();
    ArbeitMapAreaMain[] m_areaList = [];
    ArbeitMapAreaEnvMain m_env = null!;
    float m_turn, m_shown;

    public ArbeitMapMainCharactor Charactor => m_charactor;
    public SceneObject LinkObj => m_link_Obj;

    /// <summary>The number of the place on top of the town, from 1.</summary>
    public int SpotId => Index((int)MathF.Round(m_turn / IntervalAreaAngle)) + 1;

    /// <summary>By how many degrees the town is turned away from the current place.</summary>
    public float CurrentAreaAngle => m_turn - MathF.Round(m_turn / IntervalAreaAngle) * IntervalAreaAngle;

    public bool IsCurrentSpot(int spotId) => spotId == SpotId;
    public bool IsFlick() => m_flick.IsMove;

    /// <summary>Builds the town, one piece a frame.</summary>
    public IEnumerator CreateAreaMap(int areaId, IReadOnlyList<ArbeitDataSpot.SpotData> spots, Tag tagName)
    {
        m_areaList = new ArbeitMapAreaMain[spots.Count];
        for (int i = 0; i < m_areaList.Length; i++)
        {
            m_areaList[i] = AppUIManager.CreateInstance<ArbeitMapAreaMain>(
                AppSceneArbeit.Path.GetAreaSpot(areaId, i + 1), m_linkArea, tagName);
            if (!spots[i].openFlg) m_areaList[i].Close(spots[i].openRank);
            yield return null;
        }
        m_env = AppUIManager.CreateInstance<ArbeitMapAreaEnvMain>(AppSceneArbeit.Path.GetAreaEnv(areaId), m_linkEnv,
            tagName);
        m_turn = -LastAngle;
        Show();
    }

    /// <summary>Turns the town by its last few degrees when the page opens.</summary>
    public void Arrive() => m_flick.Settle(LastAngle);

    // The next methods are for the time in which the player looks for a place.

    public void SpotSelectOnPressDown() => m_flick.Stop();

    /// <param name="way">The way of the finger to the right, in window pixels.</param>
    public void SpotSelectOnDrag(float way)
    {
        if (!m_charactor.JumpState)
            m_turn -= way * Canvas.Current.UnitsPerPixel(m_linkArea) / Radius * (180 / MathF.PI);
    }

    /// <param name="seconds">The time that the flick took.</param>
    public void SpotSelectOnFlick(float way, float seconds)
    {
        if (!m_charactor.JumpState) m_flick.SetMove(way, seconds);
    }

    public void MoveUpdate(float step)
    {
        m_turn += m_flick.AddForce(step);
        float turned = m_turn - m_shown;
        if (turned != 0) Show();
        m_charactor.Control(turned, step);
    }

    /// <summary>Jumps to a place: the actors hang in the air while the town turns once round and on to it.</summary>
    public IEnumerator SetSpotJump(int spotId)
    {
        const float back = 0.7f;
        m_flick.Stop();
        bool landed = false;
        m_charactor.Jump(() => landed = true);
        float from = m_turn, now = MathF.Round(m_turn / IntervalAreaAngle),
            to = (now + m_areaList.Length + Index(spotId - 1 - (int)now)) * IntervalAreaAngle, far = to - from + back;
        foreach (var (start, end, seconds, even) in ((float, float, float, bool)[])[(0, far * 0.8f, 0.25f, true),
            (far * 0.8f, far, 0.45f, false), (far, far - back, 0.1f, false)])
            for (float time = 0; time < seconds;)
            {
                time = Math.Min(time + AppTime.deltaTime, seconds);
                m_turn = from + start
                    + (end - start) * (even ? time / seconds : MathF.Sin(time / seconds * MathF.PI / 2));
                Show();
                yield return null;
            }
        while (!landed) yield return null;
        m_turn = Index((int)MathF.Round(to / IntervalAreaAngle)) * IntervalAreaAngle;
        Show();
        m_charactor.Base();
    }

    /// <summary>Marks the places where the player can work now.</summary>
    public void MarkOnOff(IReadOnlyList<ArbeitDataSpot.SpotData> spots)
    {
        for (int i = 0; i < m_areaList.Length && i < spots.Count; i++) m_areaList[i].Mark(spots[i].IsReady);
    }

    public void MarkOut() => Current.Mark(false);
    public void MobIn() => Current.Mob("In");
    public void MobOut() => Current.Mob("Out");

    /// <summary>Moves the town nearer and opens the place like a book.</summary>
    public void ZoomIn()
    {
        m_anime.Play("Map_In", 0);
        m_book.Play("Open", 0);
    }

    public void ZoomOut()
    {
        m_anime.Play("Map_Out", 0);
        m_book.Play("Shut", 0);
    }

    ArbeitMapAreaMain Current => m_areaList[SpotId - 1];
    int Index(int place) => (place % m_areaList.Length + m_areaList.Length) % m_areaList.Length;

    /// <summary>Turns the town. Only the visible places are put where they belong, as all come round again.</summary>
    void Show()
    {
        m_shown = m_turn;
        int on = (int)MathF.Round(m_turn / IntervalAreaAngle), beside = (Math.Min(DispMap, m_areaList.Length) - 1) / 2;
        for (int i = 0; i < m_areaList.Length; i++)
        {
            // The distance to the place, counted the shorter way round.
            int away = Index(i - on + beside) - beside;
            var area = m_areaList[i].Object;
            if (area.Active = away <= beside) area.TurnDegrees = new(0, 0, -(on + away) * IntervalAreaAngle);
            m_areaList[i].Stand(inFront: away == 0);
        }
        m_linkArea.TurnDegrees = new(0, 0, m_turn);
        m_env.Update(m_turn);
    }
}
