namespace Quorel.Features.Cutscene.Services;

/// <summary>A speech balloon whose paper is as large as its text needs.</summary>
public sealed class BalloonScript : Component
{
    /// <summary>How much wider and higher than its text the paper is.</summary>
    static readonly Vector2 s_paperPadding = new(40, 26);

    [Authored]
    public SceneObject ctrlPosObj = null!, ctrlBalloonObj = null!, ctrlBalloonLabelObj = null!,
        ctrlBalloonBaseObj = null!;
    [Authored] public Animator ctrlBalloonAnimator = null!;
    [Authored] public Label ctrlBalloonUILabel = null!;
    [Authored] public Sprite ctrlBalloonBaseUISprite = null!;
    [Authored] public SceneObject? tail;

    /// <summary>The least distance of the tail from a corner of the paper.</summary>
    const float MinCornerDistance = 26;

    /// <summary>The usual length of the tail, and by how much it is stretched at most.</summary>
    const float TailLength = 20, MaxTailScale = 6;

    /// <summary>How far inside the paper the tail begins, however long the tail is.</summary>
    const float TailInset = 3;

    Vector3 m_paperPosition;
    bool m_hasPaperPosition;

    /// <summary>The area of the paper relative to the speaker's feet, before it is moved aside.</summary>
    internal Area PaperArea
    {
        get
        {
            var foot = ctrlPosObj.Position + m_paperPosition;
            return new(foot.X - ctrlBalloonBaseUISprite.Width / 2, foot.Y,
                ctrlBalloonBaseUISprite.Width, ctrlBalloonBaseUISprite.Height);
        }
    }

    /// <summary>
    /// How far the balloon hangs from its usual place. It doesn't move back while the player reads it.
    /// </summary>
    internal Vector2 PaperOffset { get; set; }

    /// <summary>Moves the paper aside and points the tail at the speaker.</summary>
    /// <param name="face">The speaker's face, relative to the feet; null lets the tail hang down.</param>
    /// <param name="headRadius">How far the head reaches from the middle of the face, to the side and up.</param>
    internal void PlacePaper(Vector2 offset, Vector2? face = null, Vector2 headRadius = default)
    {
        ctrlBalloonBaseObj.Position = m_paperPosition + new Vector3(offset, 0);
        ctrlBalloonLabelObj.Position = ctrlBalloonBaseObj.Position
            + new Vector3(0, ctrlBalloonBaseUISprite.Height / 2, 0);
        if (tail == null) return;
        var paper = PaperArea.Moved(offset - new Vector2(ctrlPosObj.Position.X, ctrlPosObj.Position.Y));
        var tailEnd = face is { } facePosition
            ? facePosition - new Vector2(ctrlPosObj.Position.X, ctrlPosObj.Position.Y)
            : new(0, paper.Y - TailLength);
        float distanceToSide = Math.Max(paper.X - tailEnd.X, tailEnd.X - paper.Right);
        float distanceBelow = Math.Max(0, paper.Y - tailEnd.Y);
        bool isBeside = distanceToSide > distanceBelow;
        var tailStart = isBeside
            ? new Vector2(tailEnd.X < paper.X ? paper.X : paper.Right, ClampToSide(tailEnd.Y, paper.Y, paper.Top))
            : new(ClampToSide(tailEnd.X, paper.X, paper.Right), paper.Y);
        Vector2 tailVector = tailEnd - tailStart;
        tail.RotationDegrees = new(0, 0, MathF.Atan2(tailVector.X, -tailVector.Y) * 180 / MathF.PI);
        float radiusTowardsPaper = 1 / (Vector2.Normalize(tailVector) / headRadius).Length();
        float gap = tailVector.Length() - radiusTowardsPaper;
        tail.Scale = new(1, face == null ? 1 : Math.Clamp(gap / TailLength, 1, MaxTailScale), 1);
        tail.Position = new(
            tailStart + TailInset * (tail.Scale.Y - 1) * Vector2.Normalize(tailVector), tail.Position.Z);

        static float ClampToSide(float position, float sideStart, float sideEnd) =>
            sideEnd - sideStart > 2 * MinCornerDistance
                ? Math.Clamp(position, sideStart + MinCornerDistance, sideEnd - MinCornerDistance)
                : (sideStart + sideEnd) / 2;
    }

    internal void Write(string text, int fontSize, FMessageData balloonData)
    {
        if (!m_hasPaperPosition) m_paperPosition = ctrlBalloonBaseObj.Position;
        m_hasPaperPosition = true;
        ctrlPosObj.Position = new(balloonData.m_localPos, 0);
        PaperOffset = default;
        ctrlPosObj.RotationDegrees = new(0, 0, balloonData.m_rotateZ);
        Mirror(ctrlPosObj, balloonData.m_reverseAll);
        Mirror(ctrlBalloonLabelObj, balloonData.m_reverseText);
        ctrlBalloonUILabel.Text = text;
        ctrlBalloonUILabel.FontSize = fontSize;
        // The paper grows upwards and to both sides, so that the balloon's foot stays where it is.
        var size = new Vector2(ctrlBalloonUILabel.Width, ctrlBalloonUILabel.Height) + s_paperPadding;
        ctrlBalloonBaseUISprite.Width = size.X;
        ctrlBalloonBaseUISprite.Height = size.Y;
        PlacePaper(default);
    }

    static void Mirror(SceneObject thing, bool isMirrored) =>
        thing.Scale = thing.Scale with { Y = isMirrored ? -MathF.Abs(thing.Scale.Y) : MathF.Abs(thing.Scale.Y) };
}
