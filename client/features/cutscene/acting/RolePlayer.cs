using Quorel.Engine.Assets;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Plays a role on an object. At a given second the object always looks the same, whichever moments were shown before.
/// </summary>
/// <param name="others">Finds the object of another timeline of the same scene.</param>
sealed class RolePlayer(Role role, Func<string, SceneObject?> others)
{
    /// <summary>
    /// A figure leans forward as it starts to walk, and back as it stops: the seconds for both, and the angle in
    /// degrees.
    /// </summary>
    const float Start = 0.12f, Settle = 0.2f, Lean = 7;

    /// <summary>The seconds for which a figure's eyes close, and the seconds between two blinks.</summary>
    const float Blink = 0.11f, BlinkEvery = 3.7f;
    const int Calm = 0, Closed = 2;

    /// <summary>
    /// A waiting figure shifts its weight and glances to both sides. Times are in seconds, angles in degrees.
    /// </summary>
    const float Shift = 5.3f, Lazy = 1.6f, GlanceEvery = 4.6f, Glance = 1.2f, Far = 8, Settles = 0.5f;

    /// <summary>
    /// A speaking figure moves in beats of this many seconds, less at the start and at the end. Angles are in degrees,
    /// the rise is in units.
    /// </summary>
    const float Beat = 0.34f, Swell = 0.15f, Nod = 5, Rise = 5, Gesture = 16;

    /// <summary>A time in seconds that is shorter than a frame.</summary>
    const float Instant = 0.001f;

    SceneObject? m_owner;
    Role.Way[] Ways => role.UprightWays.Length > 0 && WindowFit.IsUpright ? role.UprightWays : role.Ways;

    /// <summary>An offset in seconds, so that figures don't breathe and blink in step.</summary>
    float m_own;
    Puppet? m_puppet;
    Prop? m_prop;
    Vector4 m_start;
    Pose m_first, m_before;
    int m_act;
    float m_shown;
    bool m_holds;

    public void Begin(SceneObject? owner)
    {
        m_owner = owner;
        m_puppet = owner?.Get<CharactorSdScript>()?.Object.First<Puppet>();
        m_prop = owner?.Get<Prop>();
        m_first = m_puppet?.Pose ?? Pose.Rest;
        m_puppet?.TakeOver();
        m_own = owner == null ? 0 : Fnv.Hash32(System.Text.Encoding.UTF8.GetBytes(owner.Name)) % 97 / 10f;
        if (owner != null) m_start = new(owner.Place, m_puppet?.Size ?? owner.Scale.Y);
        (m_act, m_shown) = (-1, 0);
    }

    public void Show(float seconds)
    {
        if (!m_owner.IsLive()) return;
        if (seconds < m_shown) m_act = -1;
        m_shown = seconds;
        ShowSwitches(seconds);
        if (m_puppet != null && role.Acts.Length > 0) ShowPose(seconds);
        if (m_puppet != null) ShowFace(seconds);
        ShowPlace(seconds);
        if (m_prop == null) return;
        float turn = SwingAt(seconds);
        // A positive tilt turns clockwise.
        int tilted = Last(role.Tilts, seconds, static (one, at) => one.At <= at);
        if (tilted >= 0) turn -= role.Tilts[tilted].Degrees;
        m_prop.TurnTo(turn);
        float opened = float.NegativeInfinity;
        foreach (float at in role.Opens) if (at <= seconds) opened = at;
        if (role.Opens.Length > 0) m_prop.Open(seconds - opened);
    }

    /// <summary>
    /// The angle of a thing in its current move; a thing takes nothing else from a move. An act without a name freezes
    /// the last move.
    /// </summary>
    float SwingAt(float seconds)
    {
        int last = Last(role.Acts, seconds, static (one, at) => one.At <= at);
        if (last > 0 && role.Acts[last].Move.Length == 0) seconds = role.Acts[last--].At;
        return last >= 0 && MoveBook.Current.Find(role.Acts[last].Move) is { } move
            ? move.At((seconds - role.Acts[last].At) / role.Acts[last].Slow, Pose.Rest).Of(Joint.Turn) : 0;
    }

    void ShowSwitches(float seconds)
    {
        foreach (var one in role.Switches)
        {
            if (one.At > seconds) break;
            switch (one.State)
            {
                case Role.State.Here: m_owner!.Active = IsOn(Role.State.Here, seconds); break;
                case Role.State.Holds: m_holds = one.On; break;
                case Role.State.LooksLeft:
                    if (m_puppet != null) m_puppet.LooksLeft = IsOn(Role.State.LooksLeft, seconds);
                    break;
                case Role.State.Pale: m_puppet?.ShowPale(IsOn(Role.State.Pale, seconds)); break;
            }
        }
        m_puppet?.HideItem(m_holds);
    }

    /// <summary>
    /// Whether the last switch up to that second is on. Applying each switch in turn would make the figure flicker.
    /// </summary>
    bool IsOn(Role.State state, float seconds)
    {
        bool on = false;
        foreach (var one in role.Switches) if (one.At <= seconds && one.State == state) on = one.On;
        return on;
    }

    void ShowPose(float seconds)
    {
        if (m_act < 0) (m_act, m_before) = (0, Pose.Rest);
        while (m_act + 1 < role.Acts.Length && role.Acts[m_act + 1].At <= seconds)
        {
            float next = role.Acts[m_act + 1].At;
            m_before = PoseAt(next);
            // A figure that turns round while it gets up still begins where it lay.
            if (next > role.Acts[m_act].At
                && IsOn(Role.State.LooksLeft, next) != IsOn(Role.State.LooksLeft, next - Instant))
                m_before.Set(Joint.Turn, -m_before.Of(Joint.Turn));
            m_act++;
        }
        var pose = PoseAt(seconds);
        m_puppet!.IsPassing = MoveBook.Current.Find(role.Acts[m_act].Move, m_puppet.Who) is { Way: Move.Kind.Once };
        if (Saying(seconds) is { } word) Talk(ref pose, word, seconds);
        else Wait(ref pose, seconds);
        if (m_holds) pose.Set(Joint.Far, Math.Max(Body.HoldingArm, pose.Of(Joint.Far)));
        pose.Add(Joint.Turn, LeanAt(seconds));
        m_puppet.Show(Pose.Between(m_first, pose, seconds / Move.Fade));
    }

    /// <summary>Adds small movements to a waiting figure. Only a frozen move stands wholly still.</summary>
    void Wait(ref Pose pose, float seconds)
    {
        var act = role.Acts[m_act];
        if (act.Move.Length == 0 || seconds < act.At
            || MoveBook.Current.Find(act.Move, m_puppet!.Who) is not { Way: Move.Kind.Loops })
            return;
        float time = seconds + 3 * m_own, much = Math.Min(1, (seconds - act.At) / Settles), look = time % GlanceEvery;
        pose.Add(Joint.Hips, much * Lazy * MathF.Sin(time / Shift * MathF.Tau));
        if (look < Glance)
            pose.Add(Joint.Head,
                much * Far * MathF.Pow(MathF.Sin(look / Glance * MathF.PI), 2)
                    * ((int)(time / GlanceEvery) % 2 == 0 ? 1 : -1));
    }

    static void Talk(ref Pose pose, in Role.Talk word, float seconds)
    {
        float since = seconds - word.At, much = word.Much * Math.Min(1, Math.Min(since, word.Ends - seconds) / Swell);
        pose.Add(Joint.Head, -Nod * much * BeatAt(since));
        pose.Add(Joint.HipsY, Rise * much * BeatAt(since));
        // The hand takes every other beat.
        pose.Add(Joint.Near, -Gesture * much * (1 - MathF.Cos(since / Beat * MathF.PI)) / 2);
    }

    Role.Talk? Saying(float seconds)
    {
        foreach (var one in role.Talks) if (seconds > one.At && seconds < one.Ends) return one;
        return null;
    }

    static float BeatAt(float since) => MathF.Abs(MathF.Sin(since / Beat * MathF.PI));

    Pose PoseAt(float seconds)
    {
        var act = role.Acts[m_act];
        if (seconds < act.At || act.Move.Length == 0 || MoveBook.Current.Find(act.Move, m_puppet!.Who) is not { } move)
            return m_before;
        float time = (seconds - act.At) / act.Slow + (act.Move == "stand" ? m_own : 0);
        return Pose.Between(m_before, move.At(time, m_before), (seconds - act.At) / Move.Fade);
    }

    /// <summary>The lean of a figure that starts or stops walking, in degrees; below 0 is forward.</summary>
    float LeanAt(float seconds)
    {
        int last = Last(Ways, seconds, static (one, at) => one.Begins <= at);
        if (last < 0 || !Walks(Ways[last])) return 0;
        var way = Ways[last];
        float since = seconds - way.Begins, after = seconds - way.Ends;
        if (since < 2 * Start) return -Lean * MathF.Sin(since / Start * MathF.PI / 2);
        return after is > 0 and < Settle ? Lean * MathF.Sin(after / Settle * MathF.PI) : 0;
    }

    static bool Walks(in Role.Way way) => way.Ends - way.Begins > 3 * Start && MathF.Abs(way.To.X - way.From.X) > 40;

    void ShowFace(float seconds)
    {
        int face = -1;
        foreach (var look in role.Looks) if (look.At <= seconds) face = look.Face;
        if (m_act >= 0 && role.Acts.Length > 0 && role.Acts[m_act] is { Move.Length: > 0 } act && act.At <= seconds
            && MoveBook.Current.Find(act.Move, m_puppet!.Who)?.FaceAt((seconds - act.At) / act.Slow)
                is >= 0 and var own)
            face = own;
        if (face == Calm && (seconds + m_own) % BlinkEvery < Blink) face = Closed;
        if (face >= 0) m_puppet!.ShowFace(face, Saying(seconds) is { } word && BeatAt(seconds - word.At) > 0.5f);
    }

    void ShowPlace(float seconds)
    {
        m_puppet?.WayEnd = null;
        int way = Last(Ways, seconds, static (one, at) => one.Begins <= at);
        int hold = Last(role.Holds, seconds, static (one, at) => one.Begins <= at);
        if (hold >= 0 && role.Holds[hold] is { By.Length: > 0 } held)
        {
            if (others(held.By) is { } holder) Follow(held, holder, seconds);
            return;
        }
        m_prop?.Free();
        if (way < 0) return;
        ref readonly var go = ref Ways[way];
        float part = seconds >= go.Ends ? 1 : (seconds - go.Begins) / (go.Ends - go.Begins);
        if (part < 1) m_puppet?.WayEnd = go.To.AsVector3();
        // The first steps are slow, and the next ones make up for it.
        if (m_puppet != null && part < 1 && Walks(go)) part *= Math.Min(1, 0.5f + (seconds - go.Begins) / (4 * Start));
        // This sum keeps the depth exactly the same on a way along a row; otherwise figures would flicker through each
        // other.
        var from = go.From.W == 0 ? m_start : go.From;
        PutAt(part == 1 ? go.To : from + (go.To - from) * part
            + new Vector4(0, go.Bow * MathF.Sin(MathF.PI * part), 0, 0));
    }

    void Follow(in Role.Hold held, SceneObject holder, float seconds)
    {
        var joint = holder.First<Puppet>() is not { } puppet ? holder : held.Grip switch
        {
            Role.Grip.Hand or Role.Grip.Letter => puppet.Hand,
            Role.Grip.Head => puppet.Head,
            Role.Grip.Body or Role.Grip.Back => puppet.Hips,
            Role.Grip.Around => puppet.Object,
            _ => puppet.Figure,
        };
        var at = new Vector3(held.At.X, held.At.Y, 0);
        if (seconds >= held.Ends && m_prop != null)
        {
            m_prop.PutInto(joint, held.Grip);
            m_owner!.Place = at;
            bool back = held.Grip == Role.Grip.Letter && holder.First<Puppet>() is { LooksLeft: true };
            m_owner.Scale = new(back ? -held.At.Z : held.At.Z, MathF.Abs(held.At.Z), 1);
            return;
        }
        m_prop?.Free();
        if (m_owner!.Parent is not { } parent) return;
        var there = parent.FromScene(joint.ToScenePoint(at));
        float size = held.At.Z * joint.SceneScale.Y / parent.SceneScale.Y,
            part = seconds >= held.Ends ? 1 : (seconds - held.Begins) / (held.Ends - held.Begins);
        // The object lies just in front of its holder.
        PutAt(Vector4.Lerp(held.From, new(there - Vector3.UnitZ * 0.001f, size), part)
            + new Vector4(0, held.Bow * MathF.Sin(MathF.PI * part), 0, 0));
    }

    void PutAt(Vector4 place)
    {
        m_owner!.Place = place.AsVector3();
        if (m_puppet != null) m_puppet.Size = place.W;
        else m_owner.Scale = new(place.W, place.W, 1);
    }

    static int Last<T>(T[] all, float seconds, Func<T, float, bool> begun)
    {
        int last = all.Length - 1;
        while (last >= 0 && !begun(all[last], seconds)) last--;
        return last;
    }
}
