using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Looks at the stage in upright windows, from as near as those who talk with each other can be seen. Everybody else is
/// wholly in the window or wholly outside, and as long as that holds, the view rests.
/// </summary>
public sealed class StageView(Func<int, CharactorSdScript?> figures, Func<SceneObject?, bool> speaks) : Component
{
    /// <summary>How near it comes at the most, also where others stand around those who act.</summary>
    const float Nearest = 1.7f, Around = 1.36f;

    /// <summary>How far from its middle the stage ends.</summary>
    const float StageEnd = UiRoot.DesignWidth / 2;

    /// <summary>From their middle, people are so wide, and whoever it looks at has so much beside them.</summary>
    const float HalfWidth = 80, Margin = 120;

    /// <summary>Of whoever it looks at it shows the brim of their hat, too.</summary>
    const float Brim = 96;

    /// <summary>So far a view reaches to either side that isn't from far away.</summary>
    const float Together = StageEnd / 1.3f;

    /// <summary>Between the views that it chooses from.</summary>
    const float Step = 20;

    /// <summary>
    /// It doesn't move for what is better by less, and of a longer way so much counts against the better view.
    /// </summary>
    const float Worth = 150, Effort = 0.5f;

    /// <summary>From far away, where all are small, it comes nearer for less, and only a way aside counts.</summary>
    const float WorthFromAfar = 90;

    /// <summary>A head that is no further beside its feet is above them.</summary>
    const float Leaning = 40;

    /// <summary>Whoever is smaller than this share of the largest and says nothing only watches.</summary>
    const float Watching = 0.8f;

    /// <summary>
    /// In seconds: how long it moves, for how long somebody who spoke belongs to those who talk, and for how long their
    /// place is kept for whoever has gone.
    /// </summary>
    const float Moves = 0.8f, Talk = 4, Away = 4;

    /// <summary>After so many seconds of silence it doesn't come nearer: soon it would have to go back.</summary>
    const float Fresh = 1.5f;

    /// <summary>
    /// Seconds for which it stays at least, and in duels, where whoever runs off is back at once. If somebody must be
    /// seen earlier it opens up, and doesn't leave the others.
    /// </summary>
    const float Rests = 3, RestsInDuels = 1;

    static readonly Vector3 s_nose = new(0, Body.Nose, 0);

    /// <summary>Views are the middle of what is seen, and how far it reaches to either side.</summary>
    static readonly Vector2 s_all = new(0, StageEnd), s_near = new(0, StageEnd / Nearest);

    /// <summary>What it knows of somebody. Their place is kept for a while after they have gone.</summary>
    sealed class Actor
    {
        public Puppet? Puppet;

        /// <summary>Seconds since they spoke, since they went somewhere, and since they were there.</summary>
        public float Silent = Talk, Stood = Talk, Gone = Away;

        /// <summary>0 for whoever isn't there.</summary>
        public float Size;

        /// <summary>Where they are to be seen; nothing for whoever isn't there.</summary>
        public Span? At;
    }

    SceneObject m_stage = null!;

    /// <summary>By their slots.</summary>
    readonly Actor[] m_actors = [new(), new(), new(), new(), new(), new()];

    /// <summary>Since the last word from elsewhere, which is for everybody.</summary>
    float m_quiet = Talk;

    /// <summary>Where it rests, or moves to.</summary>
    Vector2? m_goal;
    Vector2 m_view = s_all, m_speed;

    /// <summary>With which view and speed the move began, and how many seconds ago.</summary>
    Vector2 m_from, m_swing;
    float m_moved = Moves, m_rested = Rests;
    bool m_looks;
    Animator? m_curtain;

    /// <summary>
    /// What scenes bring nearer by themselves, where some stand so far in front that they would be cut off: both
    /// together come no nearer than <see cref="Nearest"/>.
    /// </summary>
    public SceneObject? Scene { get; set; }

    /// <summary>They speak soon, and are to be seen by then.</summary>
    /// <param name="slots">From 1.</param>
    public void Await(int[] slots)
    {
        foreach (int slot in slots) m_actors[slot - 1].Silent = 0;
    }

    /// <summary>What grows: usually all that lies where stages do.</summary>
    public void LookAt(SceneObject stage) => (m_stage, m_looks, m_goal) = (stage, false, null);

    protected override void Begin() => m_stage ??= AppUIManager.GetPanel(App.UI.D3D).Object;

    protected override void AfterTick(float step)
    {
        if (!m_stage.IsLive()) return;
        if (!WindowFit.IsUpright)
        {
            if (m_looks) Rest(s_all);
            (m_looks, m_goal) = (false, null);
        }
        else if (Curtain is "title" && m_curtain!.Object.First<ShowLabelScript>() is { m_all.State: not "Out" })
        {
            Rest(s_near);
            m_goal = null;
            // Until they have their places, all stand in the middle.
            foreach (var actor in m_actors) actor.Size = 0;
        }
        else if (Choose(step) is { } wanted)
        {
            if (Curtain is "falls")
            {
                // Behind it, and in half the time: when it opens again, all stand side by side, and nobody talks.
                wanted = m_curtain is { Progress: < 1 } ? m_goal ?? wanted : s_all;
                step *= 2;
                m_rested = 0;
                foreach (var actor in m_actors) actor.Silent = Talk;
            }
            if (m_looks) Move(wanted, step);
            else Rest(wanted);
        }
    }

    /// <summary>Closed, with the title on it, it's "title".</summary>
    string? Curtain => (m_curtain = m_curtain.Live() ?? m_stage.FirstNamed("Rig_curtain")?.Get<Animator>())?.State;

    protected override void Gone()
    {
        if (m_looks && m_stage.IsLive()) Look(s_all);
    }

    /// <summary>Nothing while the stage is empty.</summary>
    Vector2? Choose(float step)
    {
        float largest = 0, hush = Talk;
        // Somebody who speaks soon.
        bool comes = false;
        for (int i = 0; i < m_actors.Length; i++)
        {
            var actor = m_actors[i];
            bool isThere = Watch(actor, figures(i), step);
            largest = Math.Max(largest, actor.Size);
            hush = Math.Min(hush, actor.Silent);
            comes |= !isThere && actor.Silent < Talk;
        }
        if (largest == 0) return null;
        m_quiet = speaks(null) ? 0 : m_quiet + step;
        // After the last word nobody is left out until all are seen again.
        float talk = hush < Talk ? hush + Talk : 0;
        var (all, talking) = (new Span(), new Span());
        for (int i = 0; i < m_actors.Length; i++)
        {
            var actor = m_actors[i];
            // Whoever goes somewhere meanwhile does so to be seen.
            bool talks = actor.Silent < talk || (talk > 0 && actor.Stood < Talk);
            if (actor.Size == 0) actor.At = null;
            else if (actor.Gone == 0) actor.At = PlaceOf(actor, figures(i)!.Object, talks);
            if (actor.At is not { } at) continue;
            if (talks) talking.Add(at);
            if (talks || actor.Size >= largest * Watching) all.Add(at);
        }
        if (!all.Any) return null;
        // The curtain opens on everybody. Where others stand around those who talk, they are seen together if
        // that isn't from far away.
        bool together = Curtain is "title" || m_quiet < Talk || (Scene.IsLive() && all.View.Y < Together);
        bool stays = Scene.IsLive() ? m_rested < RestsInDuels : m_rested < Rests || comes || hush > Fresh;
        return Best(talking.Any && !together ? talking : all, stays);
    }

    /// <summary>Counts how long it is since somebody did something.</summary>
    /// <returns>Whether they are there.</returns>
    bool Watch(Actor actor, CharactorSdScript? figure, float step)
    {
        float size = SizeOf(figure);
        bool isThere = size > 0;
        actor.Gone = isThere ? 0 : actor.Gone + step;
        if (isThere || actor.Gone > Away) actor.Size = size;
        actor.Silent = isThere && speaks(figure!.Object) ? 0 : actor.Silent + step;
        actor.Stood = isThere && actor.Puppet.Live()?.WayEnd != null ? 0 : actor.Stood + step;
        return isThere;
    }

    /// <summary>The nearest to what they would like that cuts nobody; the whole stage is always such a view.</summary>
    /// <param name="stays">It leaves nobody whom it sees now.</param>
    Vector2 Best(Span seen, bool stays)
    {
        if (stays && m_goal is { } last)
        {
            if (IsClear(last, seen)) return last;
            seen.Add(last.X - last.Y + Margin);
            seen.Add(last.X + last.Y - Margin);
        }
        var (best, liked) = (s_all, seen.View);
        bool isFar = m_goal is { Y: > Together };
        float least = Cost(best);
        for (float reach = s_near.Y; reach < StageEnd; reach += Step)
        {
            float room = StageEnd - reach;
            int steps = (int)MathF.Ceiling(room / Step);
            for (int i = -steps; i <= steps; i++)
                if (new Vector2(room * i / steps, reach) is var view && Cost(view) is var cost && cost < least
                    && IsClear(view, seen))
                    (best, least) = (view, cost);
        }
        return m_goal is { } goal && Way(goal, liked) < least + (isFar ? WorthFromAfar : Worth) && IsClear(goal, seen)
            ? goal : best;

        float Cost(Vector2 view) => Way(view, liked)
            + (m_goal is { } from ? Effort * (isFar ? MathF.Abs(view.X - from.X) : Way(view, from)) : 0);
    }

    static float Way(Vector2 from, Vector2 to) => MathF.Abs(from.X - to.X) + MathF.Abs(from.Y - to.Y);

    /// <summary>These are in it, and nobody stands in the window's edge.</summary>
    bool IsClear(Vector2 view, in Span seen)
    {
        float left = view.X - view.Y, right = view.X + view.Y;
        if (left > Math.Max(seen.From - Brim, 1 - StageEnd) || right < Math.Min(seen.To + Brim, StageEnd - 1))
            return false;
        foreach (var actor in m_actors) if (actor.At is { } at && (at.Cuts(left) || at.Cuts(right))) return false;
        return true;
    }

    /// <summary>0 for whoever isn't there.</summary>
    float SizeOf(CharactorSdScript? figure) =>
        figure.IsLive() && figure.Object.ActiveInScene
            && MathF.Abs(m_stage.FromScene(figure.Object.ScenePlace).X) < StageEnd
            ? MathF.Abs((figure.ctrlAngleObj ?? figure.Object).SceneSize.Y) / m_stage.Size.Y
            : 0;

    /// <summary>
    /// Where their way ends, and for whoever talks on it also where they are. Whoever only bows is up again before
    /// anybody could look there.
    /// </summary>
    Span PlaceOf(Actor actor, SceneObject figure, bool talks)
    {
        actor.Puppet = actor.Puppet.Live() ?? figure.First<Puppet>();
        float now = m_stage.FromScene(figure.ScenePlace).X, x = now, head = 0;
        if (actor.Puppet is { } puppet)
        {
            if (puppet.WayEnd is { } end) x = m_stage.FromScene(figure.Parent!.ToScenePoint(end)).X;
            if (!puppet.IsPassing) head = m_stage.FromScene(puppet.Head.ToScenePoint(s_nose)).X - now;
        }
        var at = new Span();
        at.Add(x);
        if (MathF.Abs(head) >= Leaning) at.Add(x + head);
        if (talks) at.Add(now);
        return at;
    }

    /// <summary>Views end where the stage does.</summary>
    static Vector2 OnStage(Vector2 view)
    {
        float reach = Math.Clamp(view.Y, s_near.Y, StageEnd), room = StageEnd - reach;
        return new(Math.Clamp(view.X, -room, room), reach);
    }

    void Rest(Vector2 view)
    {
        (m_goal, m_speed, m_moved, m_rested, m_looks) = (view, default, Moves, Rests, true);
        Look(view);
    }

    /// <summary>Starts and ends softly, also in the middle of another move.</summary>
    void Move(Vector2 goal, float step)
    {
        m_rested += step;
        if (m_goal != goal) (m_goal, m_from, m_swing, m_moved, m_rested) = (goal, m_view, m_speed, 0, 0);
        if (m_moved >= Moves || step == 0) return;
        m_moved = Math.Min(m_moved + step, Moves);
        float part = m_moved / Moves, much = part * part * part * (part * (part * 6 - 15) + 10);
        var next = OnStage(Vector2.Lerp(m_from + m_swing * m_moved, goal, much));
        m_speed = m_moved < Moves ? (next - m_view) / step : default;
        Look(next);
    }

    void Look(Vector2 view)
    {
        m_view = view;
        float size = StageEnd / view.Y;
        if (Scene.Live() is { } scene) size = Math.Min(size, Math.Min(Around, Nearest / scene.Size.Y));
        m_stage.Size = new(size, size, 1);
        m_stage.Place = m_stage.Place with { X = -view.X * size };
    }

    struct Span()
    {
        public float From { get; private set; } = float.MaxValue;
        public float To { get; private set; } = float.MinValue;

        public readonly bool Any => To >= From;

        public readonly Vector2 View => OnStage(new((From + To) / 2, (To - From) / 2 + Margin));

        public readonly bool Cuts(float edge) => edge > From - HalfWidth && edge < To + HalfWidth;

        /// <summary>Nobody is beyond the stage's end.</summary>
        public void Add(float x)
        {
            const float end = StageEnd - HalfWidth - 1;
            x = Math.Clamp(x, -end, end);
            (From, To) = (Math.Min(From, x), Math.Max(To, x));
        }

        public void Add(in Span other) => (From, To) = (Math.Min(From, other.From), Math.Max(To, other.To));
    }
}
