namespace Quorel.Features.Digest;

/// <summary>
/// In upright windows the stage is seen from nearer on: beside the large one whose turn it is, and from side to side
/// when the whole company stands there.
/// </summary>
public sealed class DigestCloseUp : Component
{
    /// <summary>Room beside the outermost and their hair, and from where on somebody is in the wings.</summary>
    const float Margin = 103, StageEnd = 520;

    /// <summary>From there on a head is no longer above its feet; and how far it reaches from its neck.</summary>
    const float Lying = 60, HeadSize = 60;

    /// <summary>
    /// Whose middle lies so far aside shares the window with a large one, who leaves them so much, with its middle
    /// there.
    /// </summary>
    const float Aside = 100, Free = 548, FreeMiddle = 294;

    /// <summary>There the posts of the set begin, which nobody sees.</summary>
    const float Posts = 533;
    const float Furthest = UiRoot.DesignWidth / 2f / Posts, Nearest = 1.7f;

    /// <summary>In seconds, for two thirds of the way.</summary>
    const float Slow = 0.35f;
    static readonly Vector2 s_usual = new(0, 1);

    /// <summary>Before anybody comes, there is only the place to see.</summary>
    Vector2 m_view = s_usual, m_wanted = new(0, 1.3f);

    /// <summary>The small ones.</summary>
    public IReadOnlyList<SceneObject> Figures { get; set; } = [];

    /// <summary>Theirs, one for each. Whoever has slipped lies with it towards the wings.</summary>
    public IReadOnlyList<SceneObject> Heads { get; set; } = [];

    /// <summary>What they throw, which would else fly before somebody's large face.</summary>
    public IReadOnlyList<SceneObject> Things { get; set; } = [];

    protected override void AfterTick(float step)
    {
        if (!WindowFit.IsUpright)
        {
            if (m_view != s_usual) Look(s_usual);
            return;
        }
        float from = float.MaxValue, to = float.MinValue;
        for (int i = 0; i < Figures.Count; i++)
        {
            var at = Object.FromScene(Figures[i].ScenePlace);
            if (MathF.Abs(at.X) > StageEnd || at.Y < -StageEnd) continue;
            float aside = Object.FromScene(Heads[i].ScenePlace).X - at.X;
            float head = MathF.Abs(aside) < Lying ? at.X : at.X + aside + MathF.Sign(aside) * HeadSize;
            (from, to) = (Math.Min(from, Math.Min(at.X, head)), Math.Max(to, Math.Max(at.X, head)));
        }
        if (from <= to)
        {
            foreach (var thing in Things)
            {
                if (!thing.ActiveInScene) continue;
                float at = Object.FromScene(thing.ScenePlace).X;
                (from, to) = (Math.Min(from, at), Math.Max(to, at));
            }
            m_wanted = Near(from, to);
        }
        if (m_view != m_wanted) Look(Vector2.Lerp(m_view, m_wanted, 1 - MathF.Exp(-step / Slow)));
    }

    static Vector2 Near(float from, float to)
    {
        float middle = (from + to) / 2;
        bool shares = MathF.Abs(middle) > Aside;
        float size = Math.Clamp((shares ? Free : UiRoot.DesignWidth) / (to - from + 2 * Margin), Furthest, Nearest);
        if (shares) middle -= MathF.Sign(middle) * FreeMiddle / size;
        float most = Math.Max(0, Posts - UiRoot.DesignWidth / 2f / size);
        return new(Math.Clamp(middle, -most, most), size);
    }

    /// <param name="view">What comes to the middle of the window, and how large it is.</param>
    void Look(Vector2 view)
    {
        m_view = view;
        (Object.Size, Object.Place) = (new(view.Y, view.Y, 1), new(-view.X * view.Y, 0, 0));
    }
}
