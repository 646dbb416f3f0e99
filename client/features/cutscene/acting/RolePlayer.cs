using Quorel.Engine.Assets;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Plays a role on an object. At a given second the object always looks the same, whichever moments were shown before.
/// </summary>
/// <param name="findObject">Finds the object of another timeline of the same scene.</param>
sealed class RolePlayer(Role role, Func<string, SceneObject?> findObject)
{
    /// <summary>A figure leans forward as it starts to walk, and back as it stops: the seconds for both.</summary>
    const float LeanIntoWalkDuration = 0.24f, SettleDuration = 0.2f;

    /// <summary>How far a figure leans when it starts or stops walking, in degrees.</summary>
    const float LeanAngle = 7;

    /// <summary>The least distance and duration of a walk. For a single step a figure doesn't lean.</summary>
    const float MinWalkDistance = 40, MinWalkDuration = 1.5f * LeanIntoWalkDuration;

    /// <summary>The share of the usual speed with which a walk starts, and the seconds until it catches up.</summary>
    const float SpeedShareAtStart = 0.5f, SlowStartDuration = LeanIntoWalkDuration;

    /// <summary>The seconds for which a figure's eyes close, and the seconds between two blinks.</summary>
    const float BlinkDuration = 0.11f, BlinkInterval = 3.7f;

    /// <summary>A waiting figure shifts its weight to both sides: the seconds for that, and the degrees.</summary>
    const float WeightShiftPeriod = 5.3f, WeightShiftAngle = 1.6f;

    /// <summary>
    /// A waiting figure glances aside: the seconds from one glance to the next, the seconds of each, and the degrees.
    /// </summary>
    const float GlanceInterval = 4.6f, GlanceDuration = 1.2f, GlanceAngle = 8;

    /// <summary>The seconds in which a waiting figure's small movements grow to their full size.</summary>
    const float IdleFadeIn = 0.5f;

    /// <summary>A speaking figure moves in beats of this many seconds.</summary>
    const float BeatDuration = 0.34f;

    /// <summary>The seconds in which gestures grow at the start of a talk, and shrink at its end.</summary>
    const float SwellDuration = 0.15f;

    /// <summary>How far a speaking figure's head nods and its hand rises, in degrees.</summary>
    const float NodAngle = 5, GestureAngle = 16;

    /// <summary>How far a speaking figure's hips rise with each nod, in the figure's units.</summary>
    const float RiseHeight = 5;

    /// <summary>A time in seconds that is shorter than a frame.</summary>
    const float Instant = 0.001f;

    /// <summary>How far in front of its holder an object that flies to him is drawn.</summary>
    const float HeldDepthOffset = 0.001f;

    SceneObject? m_owner;
    Role.Way[] Ways => role.UprightWays.Length > 0 && WindowFit.IsUpright ? role.UprightWays : role.Ways;

    /// <summary>An offset in seconds, so that figures don't breathe and blink in step.</summary>
    float m_timeOffset;
    Puppet? m_puppet;
    Prop? m_prop;
    Vector4 m_startPlace;
    Pose m_firstPose, m_poseBefore;

    /// <summary>The index of the move that is shown, or <see cref="NoMove"/> before the first.</summary>
    int m_moveIndex;
    const int NoMove = -1, NoFace = -1;
    float m_shownSecond;
    bool m_isHolding;

    public void Begin(SceneObject? owner)
    {
        m_owner = owner;
        m_puppet = owner?.Get<CharactorSdScript>()?.Object.FindFirst<Puppet>();
        m_prop = owner?.Get<Prop>();
        m_firstPose = m_puppet?.Pose ?? Pose.Rest;
        m_puppet?.DisableAnimator();
        m_timeOffset = owner == null ? 0 : Fnv.Hash32(System.Text.Encoding.UTF8.GetBytes(owner.Name)) % 97 / 10f;
        if (owner != null) m_startPlace = new(owner.Position, m_puppet?.Size ?? owner.Scale.Y);
        m_moveIndex = NoMove;
        m_shownSecond = 0;
    }

    public void Show(float seconds)
    {
        if (!m_owner.IsLive()) return;
        if (seconds < m_shownSecond) m_moveIndex = NoMove;
        m_shownSecond = seconds;
        ApplyStates(seconds);
        if (m_puppet != null && role.Acts.Length > 0) ShowPose(seconds);
        if (m_puppet != null) ShowFace(seconds);
        ShowPlace(seconds);
        if (m_prop == null) return;
        float angle = SwingAt(seconds);
        // A positive tilt turns clockwise.
        int tiltIndex = FindLastBegun(role.Tilts, seconds, static tilt => tilt.At);
        if (tiltIndex >= 0) angle -= role.Tilts[tiltIndex].Degrees;
        m_prop.TurnTo(angle);
        float doorOpenedAt = float.NegativeInfinity;
        foreach (float doorOpeningTime in role.Opens) if (doorOpeningTime <= seconds) doorOpenedAt = doorOpeningTime;
        if (role.Opens.Length > 0) m_prop.Open(seconds - doorOpenedAt);
    }

    /// <summary>
    /// The angle of a thing in its current move; a thing takes nothing else from a move. An act without a name freezes
    /// the last move.
    /// </summary>
    float SwingAt(float seconds)
    {
        int moveIndex = FindLastBegun(role.Acts, seconds, static act => act.At);
        bool isFrozen = moveIndex > 0 && role.Acts[moveIndex].Move.Length == 0;
        if (isFrozen)
        {
            seconds = role.Acts[moveIndex].At;
            moveIndex--;
        }
        if (moveIndex < 0 || MoveBook.Current.Find(role.Acts[moveIndex].Move) is not { } move) return 0;
        return move.PoseAt(role.Acts[moveIndex].GetMoveTime(seconds), Pose.Rest).Get(Joint.Turn);
    }

    void ApplyStates(float seconds)
    {
        foreach (var stateSwitch in role.Switches)
        {
            if (stateSwitch.At > seconds) break;
            switch (stateSwitch.State)
            {
                case Role.State.Here: m_owner!.Active = IsOn(Role.State.Here, seconds); break;
                case Role.State.Holds: m_isHolding = stateSwitch.On; break;
                case Role.State.LooksLeft:
                    if (m_puppet != null) m_puppet.LooksLeft = IsOn(Role.State.LooksLeft, seconds);
                    break;
                case Role.State.Ghost: m_puppet?.ShowAsGhost(IsOn(Role.State.Ghost, seconds)); break;
            }
        }
        m_puppet?.HideUsualItems(m_isHolding);
    }

    /// <summary>
    /// Whether the last switch up to that second is on. Applying each switch in turn would make the figure flicker.
    /// </summary>
    bool IsOn(Role.State state, float seconds)
    {
        bool isOn = false;
        foreach (var stateSwitch in role.Switches)
            if (stateSwitch.At <= seconds && stateSwitch.State == state) isOn = stateSwitch.On;
        return isOn;
    }

    void ShowPose(float seconds)
    {
        if (m_moveIndex == NoMove)
        {
            m_moveIndex = 0;
            m_poseBefore = Pose.Rest;
        }
        while (m_moveIndex + 1 < role.Acts.Length && role.Acts[m_moveIndex + 1].At <= seconds)
        {
            float nextStart = role.Acts[m_moveIndex + 1].At;
            m_poseBefore = PoseAt(nextStart);
            // When the figure is mirrored between two moves, its angle changes sign, so that a lying figure stays where
            // it lay.
            bool isMirroredNow = nextStart > role.Acts[m_moveIndex].At
                && IsOn(Role.State.LooksLeft, nextStart) != IsOn(Role.State.LooksLeft, nextStart - Instant);
            if (isMirroredNow) m_poseBefore.Set(Joint.Turn, -m_poseBefore.Get(Joint.Turn));
            m_moveIndex++;
        }
        var pose = PoseAt(seconds);
        m_puppet!.IsPlayingOnce = MoveBook.Current.Find(role.Acts[m_moveIndex].Move, m_puppet.CharacterId)
            is { PlayMode: Move.Kind.Once };
        if (FindTalk(seconds) is { } talk) AddTalkMotion(ref pose, talk, seconds);
        else AddIdleMotion(ref pose, seconds);
        const Joint holdingArm = Pose.FarArm;
        if (m_isHolding) pose.Set(holdingArm, Math.Max(FigureMeasures.MinHoldingAngle, pose.Get(holdingArm)));
        pose.Add(Joint.Turn, LeanAt(seconds));
        m_puppet.Show(Pose.Blend(m_firstPose, pose, seconds / Move.TransitionDuration));
    }

    /// <summary>Adds small movements to a waiting figure. Only a frozen move stands wholly still.</summary>
    void AddIdleMotion(ref Pose pose, float seconds)
    {
        var act = role.Acts[m_moveIndex];
        if (act.Move.Length == 0 || seconds < act.At
            || MoveBook.Current.Find(act.Move, m_puppet!.CharacterId) is not { PlayMode: Move.Kind.Loops })
            return;
        float time = seconds + 3 * m_timeOffset;
        float strength = Math.Min(1, (seconds - act.At) / IdleFadeIn);
        pose.Add(Joint.Hips, strength * WeightShiftAngle * MathF.Sin(time / WeightShiftPeriod * MathF.Tau));
        float glanceTime = time % GlanceInterval;
        if (glanceTime >= GlanceDuration) return;
        float headTurn = MathF.Pow(MathF.Sin(glanceTime / GlanceDuration * MathF.PI), 2);
        bool glancesLeft = (int)(time / GlanceInterval) % 2 == 0;
        pose.Add(Joint.Head, strength * GlanceAngle * headTurn * (glancesLeft ? 1 : -1));
    }

    static void AddTalkMotion(ref Pose pose, in Role.Talk talk, float seconds)
    {
        float elapsed = seconds - talk.At;
        float swell = Math.Min(1, Math.Min(elapsed, talk.Ends - seconds) / SwellDuration);
        float gestureStrength = talk.Much;
        float strength = gestureStrength * swell;
        pose.Add(Joint.Head, -NodAngle * strength * NodStrengthAt(elapsed));
        pose.Add(Joint.HipsY, RiseHeight * strength * NodStrengthAt(elapsed));
        // The hand rises only half as often as the head nods.
        pose.Add(Pose.NearArm, -GestureAngle * strength * (1 - MathF.Cos(elapsed / BeatDuration * MathF.PI)) / 2);
    }

    Role.Talk? FindTalk(float seconds)
    {
        foreach (var talk in role.Talks) if (seconds > talk.At && seconds < talk.Ends) return talk;
        return null;
    }

    /// <summary>The strength of a talk's present beat, from 0 to 1.</summary>
    static float NodStrengthAt(float elapsed) => MathF.Abs(MathF.Sin(elapsed / BeatDuration * MathF.PI));

    Pose PoseAt(float seconds)
    {
        var act = role.Acts[m_moveIndex];
        if (seconds < act.At || act.Move.Length == 0
            || MoveBook.Current.Find(act.Move, m_puppet!.CharacterId) is not { } move)
            return m_poseBefore;
        float time = act.GetMoveTime(seconds) + (act.Move == "stand" ? m_timeOffset : 0);
        return Pose.Blend(m_poseBefore, move.PoseAt(time, m_poseBefore), (seconds - act.At) / Move.TransitionDuration);
    }

    /// <summary>The lean of a figure that starts or stops walking, in degrees; below 0 is forward.</summary>
    float LeanAt(float seconds)
    {
        int wayIndex = FindLastBegun(Ways, seconds, static way => way.Begins);
        if (wayIndex < 0 || !IsWalk(Ways[wayIndex])) return 0;
        var way = Ways[wayIndex];
        float timeSinceStart = seconds - way.Begins;
        if (timeSinceStart < LeanIntoWalkDuration)
            return -LeanAngle * MathF.Sin(timeSinceStart / LeanIntoWalkDuration * MathF.PI);
        float timeSinceEnd = seconds - way.Ends;
        return timeSinceEnd is > 0 and < SettleDuration
            ? LeanAngle * MathF.Sin(timeSinceEnd / SettleDuration * MathF.PI)
            : 0;
    }

    static bool IsWalk(in Role.Way way) =>
        way.Ends - way.Begins > MinWalkDuration && MathF.Abs(way.To.X - way.From.X) > MinWalkDistance;

    void ShowFace(float seconds)
    {
        int face = NoFace;
        foreach (var look in role.Looks) if (look.At <= seconds) face = look.Face;
        if (m_moveIndex >= 0 && role.Acts.Length > 0
            && role.Acts[m_moveIndex] is { Move.Length: > 0 } act && act.At <= seconds
            && MoveBook.Current.Find(act.Move, m_puppet!.CharacterId)?.FaceAt(act.GetMoveTime(seconds))
                is >= 0 and var moveFace)
            face = moveFace;
        if (face == Puppet.CalmFace && (seconds + m_timeOffset) % BlinkInterval < BlinkDuration)
            face = Puppet.ClosedFace;
        if (face <= NoFace) return;
        bool isMouthOpen = FindTalk(seconds) is { } talk && NodStrengthAt(seconds - talk.At) > 0.5f;
        m_puppet!.ShowFace(face, isMouthOpen);
    }

    void ShowPlace(float seconds)
    {
        m_puppet?.WalkTarget = null;
        int wayIndex = FindLastBegun(Ways, seconds, static way => way.Begins);
        int holdIndex = FindLastBegun(role.Holds, seconds, static hold => hold.Begins);
        if (holdIndex >= 0 && role.Holds[holdIndex] is { By.Length: > 0 } hold)
        {
            if (findObject(hold.By) is { } holder) Follow(hold, holder, seconds);
            return;
        }
        m_prop?.ReturnToUsualParent();
        if (wayIndex < 0) return;
        ref readonly var currentWay = ref Ways[wayIndex];
        float progress = seconds >= currentWay.Ends
            ? 1
            : (seconds - currentWay.Begins) / (currentWay.Ends - currentWay.Begins);
        if (progress < 1) m_puppet?.WalkTarget = currentWay.To.AsVector3();
        // The first steps of a walk are slow, and the next ones make up for that.
        if (m_puppet != null && progress < 1 && IsWalk(currentWay))
        {
            float slowStartProgress = (seconds - currentWay.Begins) / SlowStartDuration;
            float shareOfUsualProgress = SpeedShareAtStart + (1 - SpeedShareAtStart) * slowStartProgress;
            progress *= Math.Min(1, shareOfUsualProgress);
        }
        // This sum keeps the depth exactly the same on a way along a row; otherwise figures would flicker through each
        // other.
        var from = SizeAt(currentWay.From) == 0 ? m_startPlace : currentWay.From;
        float arcHeight = currentWay.Bow;
        PutAt(progress == 1 ? currentWay.To : from + (currentWay.To - from) * progress
            + new Vector4(0, arcHeight * MathF.Sin(MathF.PI * progress), 0, 0));
    }

    void Follow(in Role.Hold hold, SceneObject holder, float seconds)
    {
        var joint = holder.FindFirst<Puppet>() is not { } puppet ? holder : hold.Grip switch
        {
            Role.Grip.Hand or Role.Grip.Letter => puppet.Hand,
            Role.Grip.Head => puppet.Head,
            Role.Grip.Body or Role.Grip.Back => puppet.Hips,
            Role.Grip.Around => puppet.Object,
            _ => puppet.Figure,
        };
        var gripPoint = new Vector3(hold.At.X, hold.At.Y, 0);
        float heldSize = hold.At.Z;
        if (seconds >= hold.Ends && m_prop != null)
        {
            m_prop.PutInto(joint, hold.Grip);
            m_owner!.Position = gripPoint;
            bool isMirrored = hold.Grip == Role.Grip.Letter && holder.FindFirst<Puppet>() is { LooksLeft: true };
            m_owner.Scale = new(isMirrored ? -heldSize : heldSize, MathF.Abs(heldSize), 1);
            return;
        }
        m_prop?.ReturnToUsualParent();
        if (m_owner!.Parent is not { } parent) return;
        var target = parent.FromScenePoint(joint.ToScenePoint(gripPoint));
        float size = heldSize * joint.SceneScale.Y / parent.SceneScale.Y;
        float progress = seconds >= hold.Ends ? 1 : (seconds - hold.Begins) / (hold.Ends - hold.Begins);
        float arcHeight = hold.Bow;
        PutAt(Vector4.Lerp(hold.From, new(target - Vector3.UnitZ * HeldDepthOffset, size), progress)
            + new Vector4(0, arcHeight * MathF.Sin(MathF.PI * progress), 0, 0));
    }

    void PutAt(Vector4 place)
    {
        m_owner!.Position = place.AsVector3();
        if (m_puppet != null) m_puppet.Size = SizeAt(place);
        else m_owner.Scale = new(SizeAt(place), SizeAt(place), 1);
    }

    static float SizeAt(Vector4 place) => place.W;

    /// <summary>The index of the last entry that has begun by this second, or -1.</summary>
    static int FindLastBegun<T>(T[] entries, float seconds, Func<T, float> getStart)
    {
        int index = entries.Length - 1;
        while (index >= 0 && getStart(entries[index]) > seconds) index--;
        return index;
    }
}
