namespace Quorel.Features.Cutscene.Services;

/// <summary>A balloon. Its body is as large as its text needs.</summary>
public sealed class BalloonScript : Component
{
    /// <summary>Paper around the text.</summary>
    static readonly Vector2 s_edge = new(40, 26);

    [Authored] public SceneObject ctrlPosObj = null!, ctrlBalloonObj = null!, ctrlBalloonLabelObj = null!, ctrlBalloonBaseObj = null!;
    [Authored] public Animator ctrlBalloonAnimator = null!;
    [Authored] public Label ctrlBalloonUILabel = null!;
    [Authored] public Sprite ctrlBalloonBaseUISprite = null!;
    [Authored] public SceneObject? tail;

    /// <summary>The tail never leaves the round corners.</summary>
    const float Corner = 26;

    Vector3 m_base, m_tail;
    bool m_known;

    /// <summary>Where the paper is, from the speaker's feet, when nothing moves it aside.</summary>
    internal Area Paper
    {
        get
        {
            var foot = ctrlPosObj.Place + m_base;
            return new(foot.X - ctrlBalloonBaseUISprite.Width / 2, foot.Y, ctrlBalloonBaseUISprite.Width, ctrlBalloonBaseUISprite.Height);
        }
    }

    /// <summary>How far it hangs from its usual place; it doesn't come back while somebody reads it.</summary>
    internal Vector2 Aside { get; set; }

    /// <summary>Moves the paper aside. The tail still points to whoever speaks.</summary>
    internal void Hang(Vector2 aside)
    {
        ctrlBalloonBaseObj.Place = m_base + new Vector3(aside, 0);
        ctrlBalloonLabelObj.Place = ctrlBalloonBaseObj.Place + new Vector3(0, ctrlBalloonBaseUISprite.Height / 2, 0);
        float reach = Math.Max(0, ctrlBalloonBaseUISprite.Width / 2 - Corner);
        if (tail != null) tail.Place = m_tail + new Vector3(Math.Clamp(0, aside.X - reach, aside.X + reach), aside.Y, 0);
    }

    internal void Write(string text, int fontSize, FMessageData order)
    {
        if (!m_known) (m_known, m_base, m_tail) = (true, ctrlBalloonBaseObj.Place, tail?.Place ?? default);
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
        thing.Size = thing.Size with { Y = mirrored ? -MathF.Abs(thing.Size.Y) : MathF.Abs(thing.Size.Y) };
}
