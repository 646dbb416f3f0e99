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

    internal void Write(string text, int fontSize, FMessageData order)
    {
        ctrlPosObj.Place = new(order.m_localPos, 0);
        ctrlPosObj.TurnDegrees = new(0, 0, order.m_rotateZ);
        Mirror(ctrlPosObj, order.m_reverseAll);
        Mirror(ctrlBalloonLabelObj, order.m_reverseText);
        (ctrlBalloonUILabel.Text, ctrlBalloonUILabel.FontSize) = (text, fontSize);
        // The foot of the balloon stays where it is.
        var size = new Vector2(ctrlBalloonUILabel.Width, ctrlBalloonUILabel.Height) + s_edge;
        (ctrlBalloonBaseUISprite.Width, ctrlBalloonBaseUISprite.Height) = (size.X, size.Y);
        ctrlBalloonLabelObj.Place = ctrlBalloonBaseObj.Place + new Vector3(0, size.Y / 2, 0);
    }

    static void Mirror(SceneObject thing, bool mirrored) => thing.Size = thing.Size with { Y = mirrored ? -MathF.Abs(thing.Size.Y) : MathF.Abs(thing.Size.Y) };
}
