using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// The view of the stage in upright windows. It shows the figures that talk with each other from as near as possible.
/// All other figures are wholly inside or wholly outside the window, and as long as that holds, the view rests.
/// </summary>
public sealed class StageView(Func<int, CharactorSdScript?> figures, Func<SceneObject?, bool> speaks) : Component
{
    /// <summary>The largest zoom: usually, and where other figures stand around those who act.</summary>
    const float Nearest = 1.7f, Around = 1.36f;

    /// <summary>The distance from the stage's middle to its ends.</summary>
    const float StageEnd = UiRoot.DesignWidth / 2;

    /// <summary>
    /// Half the width of a figure, and the space that the view leaves beside the middle of a figure that it shows.
    /// </summary>
    const float HalfWidth = 80, Margin = 120;

    /// <summary>The distance from a figure's middle to the brim of its hat, which the view must show, too.</summary>
    const float Brim = 96;

    /// <summary>The largest distance from a view's middle to its edge that still counts as near.</summary>
    const float Together = StageEnd / 1.3f;

    /// <summary>The distance between the views that are compared.</summary>
    const float Step = 20;

    /// <summary>
    /// How much better another view must be for a move, and the share of the way there that counts against it.
    /// </summary>
    const float Worth = 150, Effort = 0.5f;

    /// <summary>
    /// How much better another view must be while the current one is far away and all figures are small. Then only the
    /// way aside counts against it.
    /// </summary>
    const float WorthFromAfar = 90;

    /// <summary>A head that is no further aside than this counts as above the feet.</summary>
    const float Leaning = 40;

    /// <summary>
    /// A silent figure that is smaller than this share of the largest one only watches, and needn't be in view.
    /// </summary>
    const float Watching = 0.8f;

    /// <summary>
    /// In seconds: how long the view moves, how long a figure that spoke counts as talking, and how long the place of a
    /// figure that has gone is kept.
    /// </summary>
    const float Moves = 0.8f, Talk = 4, Away = 4;

    /// <summary>
    /// After this many seconds of silence the view doesn't come nearer, since it would soon have to go back.
    /// </summary>
    const float Fresh = 1.5f;

    /// <summary>
    /// The least seconds between two moves of the view: usually, and in duels, where figures run off and return at
    /// once. Before that the view only widens, and loses no figure.
    /// </summary>
    const float Rests = 3, RestsInDuels = 1;

    static readonly Vector3 s_nose = new(0, Body.Nose, 0);

    /// <summary>
    /// The view of the whole stage, and the nearest one. X is a view's middle, Y the distance from there to its edges.
    /// </summary>
    static readonly Vector2 s_all = new(0, StageEnd), s_near = new(0, StageEnd / Nearest);

    /// <summary>What the view knows of a figure. The place is kept for a while after the figure has gone.</summary>
    sealed class Actor
    {
        public Puppet? Puppet;

        /// <summary>The seconds since the figure spoke, since it walked, and since it was there.</summary>
        public float Silent = Talk, Stood = Talk, Gone = Away;

        /// <summary>The figure's size on the stage; 0 when it isn't there.</summary>
        public float Size;

        /// <summary>The part of the stage's width that shows the figure; null when it isn't there.</summary>
        public Span? At;
    }

    SceneObject m_stage = null!;

    /// <summary>The figures by their slots.</summary>
    readonly Actor[] m_actors = [new(), new(), new(), new(), new(), new()];

    /// <summary>The seconds since the last words from outside the stage, which are meant for all figures.</summary>
    float m_quiet = Talk;

    /// <summary>The view that is shown or moved to; null when there is none yet.</summary>
    Vector2? m_goal;
    Vector2 m_view = s_all, m_speed;

    /// <summary>The view and its speed when the current move began, <see cref="m_moved"/> seconds ago.</summary>
    Vector2 m_from, m_swing;
    float m_moved = Moves, m_rested = Rests;
    bool m_looks;
    Animator? m_curtain;

    /// <summary>
    /// An object that the scene enlarges by itself, or null. Together with this view's zoom it comes no nearer than
    /// <see cref="Nearest"/>, since figures far in front would be cut off.
    /// </summary>
    public SceneObject? Scene { get; set; }

    /// <summary>Brings figures into view that are going to speak.</summary>
    /// <param name="slots">The figures' slots, from 1.</param>
    public void Await(int[] slots)
    {
        foreach (int slot in slots) m_actors[slot - 1].Silent = 0;
    }

    /// <summary>Sets the object that is moved and enlarged; by default the panel of all stages.</summary>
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
            // Until the figures have their places, they all stand in the middle.
            foreach (var actor in m_actors) actor.Size = 0;
        }
        else if (Choose(step) is { } wanted)
        {
            if (Curtain is "falls")
            {
                // The view changes behind the curtain, in half the time. When the curtain opens again, all figures
                // stand side by side, and none talks.
                wanted = m_curtain is { Progress: < 1 } ? m_goal ?? wanted : s_all;
                step *= 2;
                m_rested = 0;
                foreach (var actor in m_actors) actor.Silent = Talk;
            }
            if (m_looks) Move(wanted, step);
            else Rest(wanted);
        }
    }

    /// <summary>
    /// The state of the curtain's animator, or null without a curtain. "title" means closed, with the title on it.
    /// </summary>
    string? Curtain => (m_curtain = m_curtain.Live() ?? m_stage.FirstNamed("Rig_curtain")?.Get<Animator>())?.State;

    protected override void Gone()
    {
        if (m_looks && m_stage.IsLive()) Look(s_all);
    }

    /// <summary>Chooses the view to show now; null while the stage is empty.</summary>
    Vector2? Choose(float step)
    {
        float largest = 0, hush = Talk;
        // Whether a figure that is going to speak isn't there yet.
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
        // During a silence no figure that talked is left out until all figures are in view again.
        float talk = hush < Talk ? hush + Talk : 0;
        var (all, talking) = (new Span(), new Span());
        for (int i = 0; i < m_actors.Length; i++)
        {
            var actor = m_actors[i];
            // A figure that walks during a talk is to be seen, too.
            bool talks = actor.Silent < talk || (talk > 0 && actor.Stood < Talk);
            if (actor.Size == 0) actor.At = null;
            else if (actor.Gone == 0) actor.At = PlaceOf(actor, figures(i)!.Object, talks);
            if (actor.At is not { } at) continue;
            if (talks) talking.Add(at);
            if (talks || actor.Size >= largest * Watching) all.Add(at);
        }
        if (!all.Any) return null;
        // When the curtain opens, all figures are in view. Where others stand around those who talk, all are shown
        // together if that isn't from far away.
        bool together = Curtain is "title" || m_quiet < Talk || (Scene.IsLive() && all.View.Y < Together);
        bool stays = Scene.IsLive() ? m_rested < RestsInDuels : m_rested < Rests || comes || hush > Fresh;
        return Best(talking.Any && !together ? talking : all, stays);
    }

    /// <summary>Updates the seconds since the figure spoke, walked and was there.</summary>
    /// <returns>Whether the figure is there.</returns>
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

    /// <summary>
    /// Finds the view nearest to the wanted one that cuts no figure; the whole stage is always such a view.
    /// </summary>
    /// <param name="stays">Whether all that is in view now must stay in view.</param>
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

    /// <summary>Whether the view contains the given part of the stage, and cuts no figure at its edges.</summary>
    bool IsClear(Vector2 view, in Span seen)
    {
        float left = view.X - view.Y, right = view.X + view.Y;
        if (left > Math.Max(seen.From - Brim, 1 - StageEnd) || right < Math.Min(seen.To + Brim, StageEnd - 1))
            return false;
        foreach (var actor in m_actors) if (actor.At is { } at && (at.Cuts(left) || at.Cuts(right))) return false;
        return true;
    }

    /// <summary>The figure's size on the stage; 0 when it isn't there.</summary>
    float SizeOf(CharactorSdScript? figure) =>
        figure.IsLive() && figure.Object.ActiveInScene
            && MathF.Abs(m_stage.FromScene(figure.Object.ScenePlace).X) < StageEnd
            ? MathF.Abs((figure.ctrlAngleObj ?? figure.Object).SceneScale.Y) / m_stage.Scale.Y
            : 0;

    /// <summary>
    /// The part of the stage that must be in view for a figure: the end of its way, and if it talks also where it is
    /// now. A short bow doesn't count, since the figure is up again before the view gets there.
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

    /// <summary>Limits a view to the stage.</summary>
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

    /// <summary>Moves the view smoothly towards the goal, also when the goal changes during a move.</summary>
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
        if (Scene.Live() is { } scene) size = Math.Min(size, Math.Min(Around, Nearest / scene.Scale.Y));
        m_stage.Scale = new(size, size, 1);
        m_stage.Place = m_stage.Place with { X = -view.X * size };
    }

    struct Span()
    {
        public float From { get; private set; } = float.MaxValue;
        public float To { get; private set; } = float.MinValue;

        public readonly bool Any => To >= From;

        public readonly Vector2 View => OnStage(new((From + To) / 2, (To - From) / 2 + Margin));

        public readonly bool Cuts(float edge) => edge > From - HalfWidth && edge < To + HalfWidth;

        /// <summary>Extends the span to this point, or to the end of the stage if the point is beyond it.</summary>
        public void Add(float x)
        {
            const float end = StageEnd - HalfWidth - 1;
            x = Math.Clamp(x, -end, end);
            (From, To) = (Math.Min(From, x), Math.Max(To, x));
        }

        public void Add(in Span other) => (From, To) = (Math.Min(From, other.From), Math.Max(To, other.To));
    }
}
