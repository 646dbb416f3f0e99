namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Looks at the stage in upright windows: from as near as all who act can be seen, and where they stand too far apart, at those who talk with each other.
/// </summary>
public sealed class StageView(Func<int, CharactorSdScript?> figures, Func<SceneObject, bool> speaks) : Component
{
    /// <summary>How near it comes at the most, and at least where it shows everybody.</summary>
    const float Nearest = 1.7f, Everybody = 1.3f;

    /// <summary>Beside the outermost, and how far from its middle the stage ends.</summary>
    const float Margin = 150, StageEnd = 640;

    /// <summary>Whoever is smaller than this share of the largest only watches.</summary>
    const float Watching = 0.8f;

    /// <summary>In seconds: for two thirds of the way, and for how long somebody who spoke belongs to those who talk.</summary>
    const float Slow = 0.5f, Talk = 4;

    SceneObject m_stage = AppUIManager.GetPanel(App.UI.D3D).Object;
    readonly float[] m_silent = [.. Enumerable.Repeat(Talk, 6)];

    /// <summary>The middle of what is seen, and how large it is.</summary>
    Vector2 m_view = new(0, 1);
    bool m_looks;

    /// <summary>What grows: usually all that lies where stages do.</summary>
    public void LookAt(SceneObject stage) => (m_stage, m_looks) = (stage, false);

    protected override void AfterTick(float step)
    {
        if (!m_stage.IsLive()) return;
        if (!WindowFit.IsUpright)
        {
            if (m_looks) Look(new(0, 1));
            m_looks = false;
        }
        else if (Choose(step) is { } wanted)
        {
            Look(m_looks ? Vector2.Lerp(m_view, wanted, 1 - MathF.Exp(-step / Slow)) : wanted);
            m_looks = true;
        }
    }

    protected override void Gone()
    {
        if (m_looks && m_stage.IsLive()) Look(new(0, 1));
    }

    /// <summary>Nothing while the stage is empty.</summary>
    Vector2? Choose(float step)
    {
        float largest = 0;
        for (int i = 0; i < m_silent.Length; i++) largest = Math.Max(largest, SizeOf(i));
        if (largest == 0) return null;
        var (all, talking) = (new Span(), new Span());
        for (int i = 0; i < m_silent.Length; i++)
        {
            if (SizeOf(i) < largest * Watching) continue;
            var figure = figures(i)!.Object;
            float x = m_stage.FromScene(figure.ScenePlace).X;
            all.Add(x);
            m_silent[i] = speaks(figure) ? 0 : m_silent[i] + step;
            if (m_silent[i] < Talk) talking.Add(x);
        }
        return talking.Any && all.Size < Everybody ? talking.View : all.View;
    }

    /// <summary>0 for whoever isn't there.</summary>
    float SizeOf(int slot) => figures(slot) is { } figure && figure.IsLive() && figure.Object.ActiveInScene
        && MathF.Abs(m_stage.FromScene(figure.Object.ScenePlace).X) < StageEnd ? MathF.Abs((figure.ctrlAngleObj ?? figure.Object).SceneSize.Y) : 0;

    void Look(Vector2 view)
    {
        m_view = view;
        m_stage.Size = new(view.Y, view.Y, 1);
        m_stage.Place = m_stage.Place with { X = -view.X * view.Y };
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

        public void Add(float x) => (m_from, m_to) = (Math.Min(m_from, x), Math.Max(m_to, x));
    }
}
