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

    /// <summary>The radius of the road, in units. With this radius the ground moves as far as the finger.</summary>
    const float Radius = 520;

    /// <summary>The degrees by which the town still turns when the page opens.</summary>
    const float ArrivalAngle = 6;

    [Authored] SceneObject m_linkArea = null!, m_link_Obj = null!, m_linkEnv = null!;
    [Authored, Plays("Map_In", "Map_Out", "Map_On")] Animator m_anime = null!;

    /// <summary>Opens the current place towards the player, like a pop-up book, and shuts it.</summary>
    [Authored, Plays("Open", "Shut", "Off")] Animator m_currentPlaceAnime = null!;
    [Authored] ArbeitMapMainCharactor m_charactor = null!;

    readonly FlickData m_flick = new();
    ArbeitMapAreaMain[] m_areaList = [];
    ArbeitMapAreaEnvMain m_env = null!;
    float m_townAngle, m_shownAngle;

    public ArbeitMapMainCharactor Charactor => m_charactor;
    public SceneObject LinkObj => m_link_Obj; // where the stages of shifts are built

    /// <summary>The number of the place on top of the town, from 1.</summary>
    public int SpotId => WrapIndex((int)MathF.Round(m_townAngle / IntervalAreaAngle)) + 1;

    /// <summary>By how many degrees the town is turned away from the current place.</summary>
    public float CurrentAreaAngle => m_townAngle - MathF.Round(m_townAngle / IntervalAreaAngle) * IntervalAreaAngle;

    public bool IsCurrentSpot(int spotId) => spotId == SpotId;
    [ForPatches] public bool IsFlick() => m_flick.IsMove;

    /// <summary>Builds the town, one piece a frame.</summary>
    public IEnumerator CreateAreaMap(int areaId, IReadOnlyList<ArbeitDataSpot.SpotData> spots, Tag tagName)
    {
        m_areaList = new ArbeitMapAreaMain[spots.Count];
        for (int i = 0; i < m_areaList.Length; i++)
        {
            m_areaList[i] = AppUIManager.CreateInstance<ArbeitMapAreaMain>(
                AppSceneArbeit.Path.GetAreaSpot(areaId, i + 1), m_linkArea, tagName);
            if (!spots[i].openFlg) m_areaList[i].CloseBelowRank(spots[i].openRank);
            yield return null;
        }
        m_env = AppUIManager.CreateInstance<ArbeitMapAreaEnvMain>(AppSceneArbeit.Path.GetAreaEnv(areaId),
            m_linkEnv, tagName);
        m_townAngle = -ArrivalAngle;
        UpdateTown();
    }

    public bool AreActorsJumping => m_charactor.JumpState;

    /// <summary>Turns the town by its last few degrees when the page opens.</summary>
    public void PlayArrival() => m_flick.TurnToRest(ArrivalAngle);

    // The methods whose names begin with SpotSelect are called while the player looks for a place.

    public void SpotSelectOnPressDown() => m_flick.Stop();

    /// <param name="distance">How far the finger has moved to the right, in window pixels.</param>
    public void SpotSelectOnDrag(float distance)
    {
        if (AreActorsJumping) return;
        float movedUnits = distance * Canvas.Current.UnitsPerPixel(m_linkArea);
        m_townAngle -= movedUnits / Radius * (180 / MathF.PI);
    }

    /// <param name="seconds">The time that the flick took.</param>
    public void SpotSelectOnFlick(float distance, float seconds)
    {
        if (!AreActorsJumping) m_flick.SetMove(distance, seconds);
    }

    public void MoveUpdate(float step)
    {
        m_townAngle += m_flick.AddForce(step);
        float turnedDegrees = m_townAngle - m_shownAngle;
        if (turnedDegrees != 0) UpdateTown();
        m_charactor.Control(turnedDegrees, step); // the actors walk as the ground moves
    }

    /// <summary>Jumps to a place: the actors hang in the air while the town turns past the others.</summary>
    public IEnumerator SetSpotJump(int spotId)
    {
        const float overshoot = 0.7f;
        m_flick.Stop();
        bool hasLanded = false;
        m_charactor.Jump(() => hasLanded = true);
        float startAngle = m_townAngle;
        float currentIndex = MathF.Round(m_townAngle / IntervalAreaAngle);
        int placesAhead = WrapIndex(spotId - 1 - (int)currentIndex);
        float targetAngle = (currentIndex + m_areaList.Length + placesAhead) * IntervalAreaAngle;
        float turnAngle = targetAngle - startAngle + overshoot, fastTurnAngle = turnAngle * 0.8f;
        (float Start, float End, float Seconds, bool IsLinear)[] phases =
        [
            (Start: 0, End: fastTurnAngle, Seconds: 0.25f, IsLinear: true),
            (Start: fastTurnAngle, End: turnAngle, Seconds: 0.45f, IsLinear: false),
            (Start: turnAngle, End: turnAngle - overshoot, Seconds: 0.1f, IsLinear: false),
        ];
        foreach (var (start, end, seconds, isLinear) in phases)
            for (float time = 0; time < seconds;)
            {
                time = Math.Min(time + AppTime.deltaTime, seconds);
                float slowingProgress = MathF.Sin(time / seconds * MathF.PI / 2);
                float progress = isLinear ? time / seconds : slowingProgress;
                m_townAngle = startAngle + start + (end - start) * progress;
                UpdateTown();
                yield return null;
            }
        while (!hasLanded) yield return null;
        m_townAngle = WrapIndex((int)MathF.Round(targetAngle / IntervalAreaAngle)) * IntervalAreaAngle;
        UpdateTown();
        m_charactor.Base(); // the actors stand still again
    }

    /// <summary>Marks the places where the player can work now.</summary>
    public void MarkOnOff(IReadOnlyList<ArbeitDataSpot.SpotData> spots)
    {
        for (int i = 0; i < m_areaList.Length && i < spots.Count; i++) m_areaList[i].Mark(spots[i].IsReady);
    }

    public void MarkOut() => CurrentPlace.Mark(isReady: false);
    public void MobIn() => CurrentPlace.Mob("In");
    public void MobOut() => CurrentPlace.Mob("Out");

    /// <summary>Moves the town nearer and opens the place on top like a pop-up book.</summary>
    public void ZoomIn()
    {
        m_anime.Play("Map_In", startProgress: 0);
        m_currentPlaceAnime.Play("Open", startProgress: 0);
    }

    public void ZoomOut()
    {
        m_anime.Play("Map_Out", startProgress: 0);
        m_currentPlaceAnime.Play("Shut", startProgress: 0);
    }

    ArbeitMapAreaMain CurrentPlace => m_areaList[SpotId - 1];
    int WrapIndex(int index) => (index % m_areaList.Length + m_areaList.Length) % m_areaList.Length;

    /// <summary>
    /// Turns the town. Its rim has room for more places than there are, so each place is put where it comes into view.
    /// </summary>
    void UpdateTown()
    {
        m_shownAngle = m_townAngle;
        int topIndex = (int)MathF.Round(m_townAngle / IntervalAreaAngle);
        // The number of places that can be seen on either side of the place on top.
        int placesBesideTop = (Math.Min(DispMap, m_areaList.Length) - 1) / 2;
        for (int i = 0; i < m_areaList.Length; i++)
        {
            // Counted from the place on top: below 0 for the visible places to its left, above 0 for all others.
            int placesFromTop = WrapIndex(i - topIndex + placesBesideTop) - placesBesideTop;
            var area = m_areaList[i].Object;
            area.Active = placesFromTop <= placesBesideTop;
            if (area.Active)
                area.RotationDegrees = new(0, 0, -(topIndex + placesFromTop) * IntervalAreaAngle);
            m_areaList[i].UpdateClosedSign(isInFront: placesFromTop == 0);
        }
        m_linkArea.RotationDegrees = new(0, 0, m_townAngle);
        m_env.Update(m_townAngle);
    }
}
