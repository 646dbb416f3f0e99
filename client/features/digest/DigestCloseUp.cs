namespace Quorel.Features.Digest;

/// <summary>
/// Brings the stage nearer in upright windows: beside the large picture of the actor whose turn it is, or as a whole
/// when the whole cast is there.
/// </summary>
public sealed class DigestCloseUp : Component
{
    /// <summary>
    /// The space beside the outermost figures, and the distance from the middle beyond which a figure is off stage.
    /// </summary>
    const float Margin = 103, StageEnd = 520;

    /// <summary>
    /// How far beside its feet a head must be to count as lying, and how far a head reaches from its neck.
    /// </summary>
    const float Lying = 60, HeadSize = 60;

    /// <summary>
    /// Figures whose middle is further aside than the first number share the window with a large picture. The others
    /// are the width that the picture leaves free, and the middle of that width.
    /// </summary>
    const float Aside = 100, Free = 548, FreeMiddle = 294;

    /// <summary>The distance from the middle to the posts of the set, which must stay out of view.</summary>
    const float Posts = 533;
    const float Furthest = UiRoot.DesignWidth / 2f / Posts, Nearest = 1.7f;

    /// <summary>The seconds in which the view covers two thirds of its way.</summary>
    const float Slow = 0.35f;
    static readonly Vector2 s_usual = new(0, 1);

    /// <summary>
    /// The current and the wanted view: X is the middle, Y the zoom. Until figures come, the view shows the place
    /// alone.
    /// </summary>
    Vector2 m_view = s_usual, m_wanted = new(0, 1.3f);

    /// <summary>The small figures on stage.</summary>
    public IReadOnlyList<SceneObject> Figures { get; set; } = [];

    /// <summary>
    /// The heads of the figures, in the same order. The head of a figure that has slipped is beside its feet.
    /// </summary>
    public IReadOnlyList<SceneObject> Heads { get; set; } = [];

    /// <summary>
    /// The things that the figures throw. They are kept in view, or they would fly across a large face.
    /// </summary>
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

    /// <param name="view">X is what comes to the middle of the window, Y the zoom.</param>
    void Look(Vector2 view)
    {
        m_view = view;
        (Object.Scale, Object.Place) = (new(view.Y, view.Y, 1), new(-view.X * view.Y, 0, 0));
    }
}
