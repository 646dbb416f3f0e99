namespace Quorel.Features.Cutscene.Services;

/// <summary>A speech balloon whose paper is as large as its text needs.</summary>
public sealed class BalloonScript : Component
{
    /// <summary>How much wider and higher than its text the paper is.</summary>
    static readonly Vector2 s_edge = new(40, 26);

    [Authored]
    public SceneObject ctrlPosObj = null!, ctrlBalloonObj = null!, ctrlBalloonLabelObj = null!,
        ctrlBalloonBaseObj = null!;
    [Authored] public Animator ctrlBalloonAnimator = null!;
    [Authored] public Label ctrlBalloonUILabel = null!;
    [Authored] public Sprite ctrlBalloonBaseUISprite = null!;
    [Authored] public SceneObject? tail;

    /// <summary>
    /// The least distance of the tail from a corner, its usual length, and how many times that it grows at the most.
    /// </summary>
    const float Corner = 26, Tail = 20, Longest = 6;

    /// <summary>The tail begins so far inside the paper, however long it is.</summary>
    const float Root = 3;

    Vector3 m_base;
    bool m_known;

    /// <summary>The area of the paper relative to the speaker's feet, before it is moved aside.</summary>
    internal Area Paper
    {
        get
        {
            var foot = ctrlPosObj.Place + m_base;
            return new(foot.X - ctrlBalloonBaseUISprite.Width / 2, foot.Y, ctrlBalloonBaseUISprite.Width,
                ctrlBalloonBaseUISprite.Height);
        }
    }

    /// <summary>
    /// How far the balloon hangs from its usual place. It doesn't move back while the player reads it.
    /// </summary>
    internal Vector2 Aside { get; set; }

    /// <summary>Moves the paper aside and points the tail at the speaker.</summary>
    /// <param name="face">The speaker's face, relative to the feet; null lets the tail hang down.</param>
    /// <param name="head">How far the head reaches from the middle of the face, to the side and up.</param>
    internal void Hang(Vector2 aside, Vector2? face = null, Vector2 head = default)
    {
        ctrlBalloonBaseObj.Place = m_base + new Vector3(aside, 0);
        ctrlBalloonLabelObj.Place = ctrlBalloonBaseObj.Place + new Vector3(0, ctrlBalloonBaseUISprite.Height / 2, 0);
        if (tail == null) return;
        var paper = Paper.Moved(aside - new Vector2(ctrlPosObj.Place.X, ctrlPosObj.Place.Y));
        var to = face is { } seen ? seen - new Vector2(ctrlPosObj.Place.X, ctrlPosObj.Place.Y) : new(0, paper.Y - Tail);
        bool beside = Math.Max(paper.X - to.X, to.X - paper.Right) > Math.Max(0, paper.Y - to.Y);
        var root = beside ? new Vector2(to.X < paper.X ? paper.X : paper.Right, Inside(to.Y, paper.Y, paper.Top))
            : new(Inside(to.X, paper.X, paper.Right), paper.Y);
        Vector2 way = to - root;
        tail.TurnDegrees = new(0, 0, MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI);
        float gap = way.Length() - 1 / (Vector2.Normalize(way) / head).Length();
        tail.Scale = new(1, face == null ? 1 : Math.Clamp(gap / Tail, 1, Longest), 1);
        tail.Place = new(root + Root * (tail.Scale.Y - 1) * Vector2.Normalize(way), tail.Place.Z);

        static float Inside(float at, float from, float to) =>
            to - from > 2 * Corner ? Math.Clamp(at, from + Corner, to - Corner) : (from + to) / 2;
    }

    internal void Write(string text, int fontSize, FMessageData order)
    {
        if (!m_known) (m_known, m_base) = (true, ctrlBalloonBaseObj.Place);
        ctrlPosObj.Place = new(order.m_localPos, 0);
        Aside = default;
        ctrlPosObj.TurnDegrees = new(0, 0, order.m_rotateZ);
        Mirror(ctrlPosObj, order.m_reverseAll);
        Mirror(ctrlBalloonLabelObj, order.m_reverseText);
        (ctrlBalloonUILabel.Text, ctrlBalloonUILabel.FontSize) = (text, fontSize);
        // The foot of the balloon stays where it is.
        var size = new Vector2(ctrlBalloonUILabel.Width, ctrlBalloonUILabel.Height) + s_edge;
        (ctrlBalloonBaseUISprite.Width, ctrlBalloonBaseUISprite.Height) = (size.X, size.Y);
        Hang(default);
    }

    static void Mirror(SceneObject thing, bool mirrored) =>
        thing.Scale = thing.Scale with { Y = mirrored ? -MathF.Abs(thing.Scale.Y) : MathF.Abs(thing.Scale.Y) };
}
