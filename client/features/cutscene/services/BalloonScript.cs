namespace Quorel.Features.Cutscene.Services;

/// <summary>A speech balloon whose plate is as large as its text needs.</summary>
public sealed class BalloonScript : Component
{
    /// <summary>How much wider and higher than its text the plate is.</summary>
    static readonly Vector2 s_platePadding = new(40, 26);

    [Authored]
    public SceneObject ctrlPosObj = null!, ctrlBalloonObj = null!, ctrlBalloonLabelObj = null!,
        ctrlBalloonBaseObj = null!;
    [Authored] public Animator ctrlBalloonAnimator = null!;
    [Authored] public Label ctrlBalloonUILabel = null!;
    [Authored] public Sprite ctrlBalloonBaseUISprite = null!;
    [Authored] public SceneObject? tail;

    /// <summary>The least distance of the tail from a corner of the plate.</summary>
    const float MinCornerDistance = 26;

    /// <summary>The usual length of the tail, and by how much it is stretched at most.</summary>
    const float TailLength = 20, MaxTailScale = 6;

    /// <summary>How far inside the plate the tail begins, however long the tail is.</summary>
    const float TailInset = 3;

    Vector3 m_platePosition;
    bool m_hasPlatePosition;

    /// <summary>The area of the plate relative to the speaker's feet, before it is moved aside.</summary>
    internal Area PlateArea
    {
        get
        {
            var foot = ctrlPosObj.Position + m_platePosition;
            return new(foot.X - ctrlBalloonBaseUISprite.Width / 2, foot.Y,
                ctrlBalloonBaseUISprite.Width, ctrlBalloonBaseUISprite.Height);
        }
    }

    /// <summary>
    /// How far the balloon hangs from its usual place. It doesn't move back while the player reads it.
    /// </summary>
    internal Vector2 PlateOffset { get; set; }

    /// <summary>Moves the plate aside and points the tail at the speaker.</summary>
    /// <param name="face">The speaker's face, relative to the feet; null lets the tail hang down.</param>
    /// <param name="headRadius">How far the head reaches from the middle of the face, to the side and up.</param>
    internal void PlacePlate(Vector2 offset, Vector2? face = null, Vector2 headRadius = default)
    {
        ctrlBalloonBaseObj.Position = m_platePosition + new Vector3(offset, 0);
        ctrlBalloonLabelObj.Position = ctrlBalloonBaseObj.Position
            + new Vector3(0, ctrlBalloonBaseUISprite.Height / 2, 0);
        if (tail == null) return;
        var balloonPosition = new Vector2(ctrlPosObj.Position.X, ctrlPosObj.Position.Y);
        var plate = PlateArea.Moved(offset - balloonPosition);
        var tailEnd = face is { } facePosition
            ? facePosition - balloonPosition
            : new(0, plate.Y - TailLength);
        float distanceToSide = Math.Max(plate.X - tailEnd.X, tailEnd.X - plate.Right);
        float distanceBelow = Math.Max(0, plate.Y - tailEnd.Y);
        bool isBeside = distanceToSide > distanceBelow;
        var tailStart = isBeside
            ? new Vector2(tailEnd.X < plate.X ? plate.X : plate.Right, ClampToSide(tailEnd.Y, plate.Y, plate.Top))
            : new(ClampToSide(tailEnd.X, plate.X, plate.Right), plate.Y);
        Vector2 tailVector = tailEnd - tailStart;
        tail.RotationDegrees = new(0, 0, MathF.Atan2(tailVector.X, -tailVector.Y) * 180 / MathF.PI);
        float headRadiusTowardsPlate = 1 / (Vector2.Normalize(tailVector) / headRadius).Length();
        float gap = tailVector.Length() - headRadiusTowardsPlate;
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
        if (!m_hasPlatePosition) m_platePosition = ctrlBalloonBaseObj.Position;
        m_hasPlatePosition = true;
        ctrlPosObj.Position = new(balloonData.m_localPos, 0);
        PlateOffset = default;
        ctrlPosObj.RotationDegrees = new(0, 0, balloonData.m_rotateZ);
        Mirror(ctrlPosObj, balloonData.m_reverseAll);
        Mirror(ctrlBalloonLabelObj, balloonData.m_reverseText);
        ctrlBalloonUILabel.Text = text;
        ctrlBalloonUILabel.FontSize = fontSize;
        // The plate grows upwards and to both sides, so that the balloon's foot stays where it is.
        var size = new Vector2(ctrlBalloonUILabel.Width, ctrlBalloonUILabel.Height) + s_platePadding;
        ctrlBalloonBaseUISprite.Width = size.X;
        ctrlBalloonBaseUISprite.Height = size.Y;
        PlacePlate(default);
    }

    static void Mirror(SceneObject thing, bool isMirrored) =>
        thing.Scale = thing.Scale with { Y = isMirrored ? -MathF.Abs(thing.Scale.Y) : MathF.Abs(thing.Scale.Y) };
}
