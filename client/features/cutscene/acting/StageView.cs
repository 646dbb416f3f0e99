namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Looks at the stage in upright windows: from as near as all who act can be seen, and where they stand too far apart,
/// at those who talk with each other.
/// </summary>
public sealed class StageView(Func<int, CharactorSdScript?> figures, Func<SceneObject?, bool> speaks) : Component
{
    /// <summary>How near it comes at the most, and at least where it shows everybody.</summary>
    const float Nearest = 1.7f, Everybody = 1.3f;

    /// <summary>
    /// Nobody is cut in half by the window's edge, if it comes at least as near as this with them. They are so wide
    /// from their middle.
    /// </summary>
    const float Whole = 1.15f, HalfWidth = 64;

    /// <summary>Otherwise it looks past them, by so much at the most, in such steps.</summary>
    const float Past = 200, Step = 20;

    /// <summary>A head that is no further beside its feet is above them.</summary>
    const float Leaning = 40;

    /// <summary>Beside the outermost, and how far from its middle the stage ends.</summary>
    const float Margin = 150, StageEnd = 640;

    /// <summary>Whoever is smaller than this share of the largest and says nothing only watches.</summary>
    const float Watching = 0.8f;

    /// <summary>
    /// In seconds: for two thirds of the way, and for how long somebody who spoke belongs to those who talk.
    /// </summary>
    const float Slow = 0.5f, Talk = 4;

    /// <summary>
    /// Whoever only runs around the stage and comes back isn't followed: in seconds that they may be gone, and in units
    /// a second.
    /// </summary>
    const float Away = 2, Running = 450;

    /// <summary>From the neck.</summary>
    static readonly Vector3 s_nose = new(0, 88, 0);

    SceneObject m_stage = null!;
    readonly float[] m_silent = [.. Enumerable.Repeat(Talk, 6)];

    /// <summary>
    /// Where each of them stands, nothing for whoever doesn't count; how large they are, and for how long they have
    /// been gone.
    /// </summary>
    readonly float?[] m_at = new float?[6];
    readonly float[] m_size = new float[6], m_gone = new float[6], m_was = new float[6], m_head = new float[6];
    readonly Puppet?[] m_puppets = new Puppet?[6];

    /// <summary>Since the last word from elsewhere, which is for everybody.</summary>
    float m_quiet = Talk;

    /// <summary>The middle of what is seen, and how large it is.</summary>
    Vector2 m_view = new(0, 1);
    bool m_looks;

    /// <summary>Whoever is there now has been there before.</summary>
    bool m_begins = true;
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
        foreach (int slot in slots) m_silent[slot - 1] = 0;
    }

    /// <summary>What grows: usually all that lies where stages do.</summary>
    public void LookAt(SceneObject stage) => (m_stage, m_looks, m_begins) = (stage, false, true);

    protected override void Begin() => m_stage ??= AppUIManager.GetPanel(App.UI.D3D).Object;

    protected override void AfterTick(float step)
    {
        if (!m_stage.IsLive()) return;
        if (!WindowFit.IsUpright)
        {
            if (m_looks) Look(new(0, 1));
            (m_looks, m_begins) = (false, true);
        }
        else if (Curtain is "title")
        {
            Look(new(0, Nearest));
            (m_looks, m_begins) = (true, true);
            Array.Clear(m_size);
        }
        else if (Choose(step) is { } wanted)
        {
            if (Curtain is "falls")
            {
                // When it opens again, all stand side by side, and nobody talks.
                wanted = new(0, 1);
                Array.Fill(m_silent, Talk);
            }
            Look(m_looks ? Vector2.Lerp(m_view, wanted, 1 - MathF.Exp(-step / Slow)) : wanted);
            (m_looks, m_begins) = (true, false);
        }
    }

    /// <summary>
    /// Closed, with the title on it, it's "title". Whoever takes their place behind it isn't followed.
    /// </summary>
    string? Curtain => (m_curtain = m_curtain.Live() ?? m_stage.FirstNamed("Rig_curtain")?.Get<Animator>())?.State;

    protected override void Gone()
    {
        if (m_looks && m_stage.IsLive()) Look(new(0, 1));
    }

    /// <summary>Nothing while the stage is empty.</summary>
    Vector2? Choose(float step)
    {
        float largest = 0, hush = Talk;
        for (int i = 0; i < m_silent.Length; i++)
        {
            float size = SizeOf(i);
            m_gone[i] = size > 0 ? 0 : m_gone[i] + step;
            if (size > 0 || m_gone[i] > Away) m_size[i] = size;
            largest = Math.Max(largest, m_size[i]);
            m_silent[i] = m_gone[i] == 0 && speaks(figures(i)!.Object) ? 0 : m_silent[i] + step;
            hush = Math.Min(hush, m_silent[i]);
        }
        if (largest == 0) return null;
        m_quiet = speaks(null) ? 0 : m_quiet + step;
        // After the last word nobody is left out until all are seen again.
        float talk = hush < Talk ? hush + Talk : 0;
        var (all, talking) = (new Span(), new Span());
        for (int i = 0; i < m_silent.Length; i++)
        {
            if (m_size[i] < largest * Watching && m_silent[i] >= talk) m_at[i] = null;
            else if (m_gone[i] == 0)
            {
                float now = m_stage.FromScene(figures(i)!.Object.ScenePlace).X;
                if (m_begins || MathF.Abs(now - m_was[i]) < Running * step) m_at[i] = now;
                m_was[i] = now;
            }
            if (m_at[i] is not { } x) continue;
            m_head[i] = x + HeadOf(i);
            all.Add(x, m_head[i]);
            if (m_silent[i] < talk) talking.Add(x, m_head[i]);
        }
        if (!all.Any) return null;
        return talking.Any && m_quiet >= Talk && all.Size < Everybody ? Clear(talking) ?? all.View : all.View;
    }

    /// <summary>Those who talk, and nobody in the window's edge; nothing where that can't be had.</summary>
    Vector2? Clear(Span talking)
    {
        var view = WithWhole(talking).View;
        for (float aside = 0; aside <= Past; aside += Step)
            foreach (float x in (ReadOnlySpan<float>)[view.X - aside, view.X + aside])
                if (IsClear(view with { X = x }, talking)) return view with { X = x };
        return null;
    }

    bool IsClear(Vector2 view, Span talking)
    {
        float half = UiRoot.DesignWidth / 2 / view.Y;
        if (MathF.Abs(view.X) > UiRoot.DesignWidth / 2 - half + 1
            || !talking.IsWithin(view.X - half + HalfWidth, view.X + half - HalfWidth))
            return false;
        for (int i = 0; i < m_at.Length; i++)
            if (m_at[i] is { } x && (IsCut(x) || IsCut(m_head[i]))) return false;
        return true;

        bool IsCut(float x) => MathF.Abs(MathF.Abs(x - view.X) - half) < HalfWidth;
    }

    /// <summary>Takes in whoever would stand in the window's edge.</summary>
    Span WithWhole(Span seen)
    {
        for (int i = 0; i < m_at.Length; i++)
        {
            if (m_at[i] is not { } x || !seen.Cuts(x) && !seen.Cuts(m_head[i])) continue;
            var more = seen;
            more.Add(x, m_head[i]);
            if (more.Size < Whole) continue;
            (seen, i) = (more, -1);
        }
        return seen;
    }

    /// <summary>0 for whoever isn't there.</summary>
    float SizeOf(int slot) => figures(slot) is { } figure && figure.IsLive() && figure.Object.ActiveInScene
        && MathF.Abs(m_stage.FromScene(figure.Object.ScenePlace).X) < StageEnd
        ? MathF.Abs((figure.ctrlAngleObj ?? figure.Object).SceneSize.Y) / m_stage.Size.Y : 0;

    /// <summary>So far beside the feet. Whoever only bows is up again before anybody could look there.</summary>
    float HeadOf(int slot)
    {
        if (m_gone[slot] > 0) return 0;
        var figure = figures(slot)!.Object;
        m_puppets[slot] = m_puppets[slot].Live() ?? figure.First<Puppet>();
        if (m_puppets[slot] is not { IsPassing: false } puppet) return 0;
        float aside = m_stage.FromScene(puppet.Head.ToScenePoint(s_nose)).X - m_stage.FromScene(figure.ScenePlace).X;
        return MathF.Abs(aside) < Leaning ? 0 : aside;
    }

    void Look(Vector2 view)
    {
        m_view = view;
        float size = Scene.Live() is { } scene ? Math.Min(view.Y, Nearest / scene.Size.Y) : view.Y;
        m_stage.Size = new(size, size, 1);
        m_stage.Place = m_stage.Place with { X = -view.X * size };
    }

    struct Span()
    {
        float m_from = float.MaxValue, m_to = float.MinValue;

        public readonly bool Any => m_to >= m_from;
        public readonly float Size => Math.Clamp(UiRoot.DesignWidth / (m_to - m_from + 2 * Margin), 1, Nearest);

        /// <summary>It ends where the stage does.</summary>
        public readonly Vector2 View
        {
            get
            {
                float room = UiRoot.DesignWidth / 2 * (1 - 1 / Size);
                return new(Math.Clamp((m_from + m_to) / 2, -room, room), Size);
            }
        }

        /// <summary>Whether somebody else stands in the window's edge.</summary>
        public readonly bool Cuts(float x) =>
            (x < m_from || x > m_to) && MathF.Abs(MathF.Abs(x - View.X) - UiRoot.DesignWidth / 2 / View.Y) < HalfWidth;

        public readonly bool IsWithin(float from, float to) => m_from >= from && m_to <= to;

        public void Add(float feet, float head) =>
            (m_from, m_to) = (Math.Min(m_from, Math.Min(feet, head)), Math.Max(m_to, Math.Max(feet, head)));
    }
}
