namespace Quorel.Ui.People;

// What a figure does by itself, and how it answers to fingers.
public sealed partial class LivingFigure
{
    /// <summary>The move in which a figure looks at the player and hops.</summary>
    public const string Hop = "tap-1";

    /// <summary>The seconds in which a figure shifts its weight to the other leg.</summary>
    const float WeightShiftDuration = 0.9f;

    /// <summary>The quiet seconds until a figure first does its habit, and until it does it again.</summary>
    const float FirstHabitDelay = 15, HabitInterval = 30;

    /// <summary>
    /// Which of several taps in a row tickles the figure, and after which the taps are counted from 1 again.
    /// </summary>
    const int TicklingTapCount = 5, MaxTapCount = 10;

    /// <summary>The seconds after which taps are forgotten.</summary>
    const float TapMemoryDuration = 8;

    /// <summary>How much smaller a figure is for each step that it has gone back.</summary>
    const float ShrinkagePerStepBack = 0.03f;

    /// <summary>How much smaller or larger a figure that steps back or forward becomes in a second.</summary>
    const float ShrinkageChangePerSecond = 0.2f;

    /// <summary>The seconds by which the face follows the eyes.</summary>
    const float FaceDelay = 0.06f;

    /// <summary>The part of the remaining way that the face turns in a second.</summary>
    const float FaceSpeed = 14;

    /// <summary>How far the face moves when the figure looks aside, up and down, in units.</summary>
    const float FaceSideOffset = 5, FaceUpOffset = 5, FaceDownOffset = -4;

    /// <summary>The distance from the nose within which the figure looks at the player instead of at a point.</summary>
    const float PlayerDistance = 170;

    /// <summary>
    /// The least distance to the side, as a part of the distance up or down, at which a point counts as left or right.
    /// </summary>
    const float MinSideShare = 0.6f;

    /// <summary>The second of a move at which the figure's nose meets the screen.</summary>
    const float ScreenHitTime = 0.72f;

    static readonly string[] s_sideDirections = ["left", "right", "up", "down"];

    /// <summary>Seconds since the figure appeared.</summary>
    float m_time;

    /// <summary>
    /// Seconds until the figure shifts its weight, looks about, and does its habit. The first two are random, so that
    /// several figures on one page don't move together.
    /// </summary>
    float m_weightShiftDelay = RandomBetween(5, 9), m_lookDelay = RandomBetween(3, 6), m_habitDelay = FirstHabitDelay;

    /// <summary>
    /// Whether the figure stands on its other leg, and how far its weight has gone there, from 0 to 1.
    /// </summary>
    bool m_standsOnOtherLeg;
    float m_weightShiftProgress;

    /// <summary>The seconds for which the figure still looks aside.</summary>
    float m_lookTimeLeft;

    /// <summary>The value of <see cref="m_time"/> when the figure began to look aside.</summary>
    float m_lookStartTime;

    /// <summary>How far the face has followed the eyes, in units.</summary>
    float m_faceOffsetX, m_faceOffsetY;

    /// <summary>An object that has changed, at which the figure will look next; null without one.</summary>
    SceneObject? m_noticedObject;

    float m_timeSinceTap = TapMemoryDuration;

    /// <summary>How far taps have driven the figure back, as the part by which it is smaller.</summary>
    float m_stepBackShrinkage;

    /// <summary>Called when the figure's nose meets the screen.</summary>
    Action? m_onNoseMeetsScreen;

    Motion<Limb>? m_breathingMotion, m_weightShiftMotion, m_speakingMotion, m_beatMotion;

    /// <summary>
    /// How high the figure moves to music, and how long two beats take, in seconds. A height of 0 is for no music.
    /// </summary>
    public (float Height, float TwoBeatsDuration) MusicBeat
    {
        get => m_musicBeat;
        set
        {
            m_musicBeat = value;
            foreach (var follower in ChorusFollowers) follower.m_musicBeat = value;
        }
    }

    (float Height, float TwoBeatsDuration) m_musicBeat;

    /// <summary>The number of taps in a row, up to 10; 0 after a while without taps.</summary>
    public int TapCount { get; private set; }

    /// <summary>Ends all that the figure does, as another character takes its place.</summary>
    void ResetState()
    {
        m_move = null;
        m_onMoveEnd = null;
        m_faceOfLine = null;
        m_faceOfMove = default;
        Array.Clear(m_startPose);
        TapCount = 0;
        m_stepBackShrinkage = 0;
        m_habitDelay = FirstHabitDelay;
        m_lookDirection = "you";
        m_lookTimeLeft = 0;
        m_shownEyes = "";
        m_eyesShutTime = 0;
        EndSpeech();
    }

    void UpdateIdleState(float step)
    {
        m_time += step;
        float weightShift = (m_standsOnOtherLeg ? step : -step) / WeightShiftDuration;
        m_weightShiftProgress = Math.Clamp(m_weightShiftProgress + weightShift, 0, 1);
        if (IsDue(ref m_weightShiftDelay, step, minDelay: 7, maxDelay: 13)) m_standsOnOtherLeg = !m_standsOnOtherLeg;
        if ((m_timeSinceTap += step) >= TapMemoryDuration) TapCount = 0;
        int tapsAfterTickling = Math.Max(0, TapCount - TicklingTapCount);
        bool hasComeNear = TapCount >= MaxTapCount;
        int stepsBack = hasComeNear ? 0 : tapsAfterTickling;
        float targetShrinkage = stepsBack * ShrinkagePerStepBack;
        float maxShrinkageChange = step * ShrinkageChangePerSecond;
        float missingShrinkage = targetShrinkage - m_stepBackShrinkage;
        m_stepBackShrinkage += Math.Clamp(missingShrinkage, -maxShrinkageChange, maxShrinkageChange);

        m_lookTimeLeft -= step;
        if (m_lookTimeLeft <= 0 && m_lookDirection != "you") m_lookDirection = "you";
        if (IsDue(ref m_lookDelay, step, minDelay: 5, maxDelay: 9) && m_move == null) LookAbout();
        bool hasFaceFollowedEyes = m_lookTimeLeft > 0 && m_lookStartTime + FaceDelay < m_time;
        string faceDirection = hasFaceFollowedEyes ? m_lookDirection : "you";
        float targetX = faceDirection switch { "left" => -FaceSideOffset, "right" => FaceSideOffset, _ => 0 };
        float targetY = faceDirection switch { "up" => FaceUpOffset, "down" => FaceDownOffset, _ => 0 };
        MoveToward(ref m_faceOffsetX, targetX, step);
        MoveToward(ref m_faceOffsetY, targetY, step);

        bool isBusy = m_move != null || IsSpeaking || MusicBeat.Height > 0;
        if (isBusy) m_habitDelay = Math.Max(m_habitDelay, FirstHabitDelay);
        else if ((m_habitDelay -= step) <= 0)
        {
            m_habitDelay = HabitInterval;
            if (Choreography.Habits.GetValueOrDefault(m_charaId) is { } habitMove) Play(habitMove);
        }

        static void MoveToward(ref float faceOffset, float targetOffset, float step)
        {
            float movedShare = Math.Min(1, step * FaceSpeed);
            faceOffset += (targetOffset - faceOffset) * movedShare;
        }
    }

    static bool IsDue(ref float remainingDelay, float step, float minDelay, float maxDelay)
    {
        if ((remainingDelay -= step) > 0) return false;
        remainingDelay = RandomBetween(minDelay, maxDelay);
        return true;
    }

    static float RandomBetween(float min, float max) => min + Random.Shared.NextSingle() * (max - min);

    void AddIdleMotion(Span<float> pose)
    {
        m_breathingMotion ??= Choreography.FindMove("breathe");
        m_weightShiftMotion ??= Choreography.FindMove("shift");
        bool moveHasBreathing =
            m_move != null && Array.Exists(m_move.Tracks, static track => track.Joint == Limb.Chest);
        if (!moveHasBreathing) AddMove(m_breathingMotion, pose, m_time);
        AddMove(m_weightShiftMotion, pose, seconds: m_weightShiftProgress * WeightShiftDuration);
        if (IsSpeaking) AddMove(m_speakingMotion ??= Choreography.FindMove("speak"), pose, m_speechTime);
        if (MusicBeat.Height > 0)
        {
            float yWithoutBeat = pose[(int)Limb.Y];
            float beatProgress = m_time % MusicBeat.TwoBeatsDuration / MusicBeat.TwoBeatsDuration;
            AddMove(m_beatMotion ??= Choreography.FindMove("beat"), pose, beatProgress);
            float beatRise = pose[(int)Limb.Y] - yWithoutBeat;
            pose[(int)Limb.Y] = yWithoutBeat + beatRise * MusicBeat.Height;
        }
        pose[(int)Limb.FaceX] += m_faceOffsetX;
        pose[(int)Limb.FaceY] += m_faceOffsetY;
        pose[(int)Limb.Size] -= m_stepBackShrinkage;
    }

    /// <summary>Lets the figure look "left", "right", "up", "down" or at "you" for some seconds.</summary>
    public void LookInDirection(string direction, float seconds)
    {
        foreach (var follower in ChorusFollowers) follower.LookInDirection(direction, seconds);
        if (m_lookDirection != direction || m_lookTimeLeft <= 0) m_lookStartTime = m_time;
        m_lookDirection = direction;
        m_lookTimeLeft = seconds;
    }

    /// <summary>Tells the figure that an object has changed. The figure looks at it when it next looks about.</summary>
    public void Notice(SceneObject noticedObject) => m_noticedObject = noticedObject;

    void LookAbout()
    {
        if (m_noticedObject.LiveOrNull() is { ActiveInScene: true } noticedObject)
            LookAt(noticedObject.ScenePosition, seconds: 1);
        else LookInDirection(s_sideDirections[Random.Shared.Next(s_sideDirections.Length)], seconds: 1);
        m_noticedObject = null;
    }

    /// <summary>Where the nose is, from the neck.</summary>
    static readonly Vector3 s_noseOffset = new(0, 45, 0);

    public Vector3 NosePosition => m_face.ToScenePoint(s_noseOffset);

    /// <summary>
    /// Lets the figure look towards a point of the scene, or at the player when the point is near its nose.
    /// </summary>
    public void LookAt(Vector3 point, float seconds)
    {
        var offsetFromNose = m_head.FromScenePoint(point) - s_noseOffset;
        LookInDirection(GetDirection(offsetFromNose), seconds);
    }

    static string GetDirection(Vector3 offsetFromNose)
    {
        if (offsetFromNose.Length() < PlayerDistance) return "you";
        bool isAside = MathF.Abs(offsetFromNose.X) > MinSideShare * MathF.Abs(offsetFromNose.Y);
        if (isAside) return offsetFromNose.X < 0 ? "left" : "right";
        return offsetFromNose.Y > 0 ? "up" : "down";
    }

    /// <summary>Plays the answer to a finger that comes down on the figure.</summary>
    public void AnswerTouch()
    {
        if (m_move == null) Play("touch");
    }

    /// <summary>Plays the answer to a tap. Each tap in a row has another answer.</summary>
    /// <param name="fingerSide">-1 for a finger at the left.</param>
    /// <param name="onNoseMeetsScreen">Called when the figure's nose meets the screen.</param>
    public void AnswerTap(float fingerSide, Action? onNoseMeetsScreen = null)
    {
        m_timeSinceTap = m_lookTimeLeft = 0;
        m_habitDelay = FirstHabitDelay;
        bool countBeginsAnew = TapCount >= MaxTapCount;
        TapCount = countBeginsAnew ? 1 : TapCount + 1;
        foreach (var follower in ChorusFollowers)
        {
            follower.m_timeSinceTap = follower.m_lookTimeLeft = 0;
            follower.TapCount = TapCount;
        }
        switch (TapCount)
        {
            case 2: Play("tap-2", side: fingerSide < 0 ? 1 : -1); break; // leans towards the finger
            case TicklingTapCount:
                Play("tap-5"); // squirms, being ticklish
                m_faceOfMove.Face = Choreography.Tickled.GetValueOrDefault(m_charaId);
                foreach (var follower in ChorusFollowers) follower.m_faceOfMove.Face = m_faceOfMove.Face;
                break;
            case > TicklingTapCount and < MaxTapCount: Play("back"); break; // takes a step back
            case MaxTapCount:
                Play("tap-10"); // comes near, until its nose meets the screen
                m_onNoseMeetsScreen = onNoseMeetsScreen;
                break;
            default:
                // The third and fourth tap move the figure less than the first.
                Play(Hop, strength: TapCount switch { 3 => 0.6f, 4 => 0.3f, _ => 1 });
                break;
        }
    }
}
