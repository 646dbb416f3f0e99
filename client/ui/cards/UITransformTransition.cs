namespace Quorel.Ui.Cards;

/// <summary>
/// Moves a card's picture from its place in a dialog to the middle of the screen, as large as the screen allows. The
/// picture stands upright there, with a little of the dimmed page above and below it in wide windows.
/// </summary>
public sealed class UITransformTransition : WindowFit
{
    /// <summary>
    /// The distance of an enlarged card from the upper and lower edge of a wide window, in units of the interface.
    /// </summary>
    const float WideWindowMargin = 20;

    /// <summary>The picture that has to fit into the screen.</summary>
    [Authored] Picture m_picture = null!;
    Vector3 m_currentPosition, m_currentScale = Vector3.One, m_currentRotation;
    float m_magnification, m_moveProgress;

    /// <summary>How far the card has moved: 0 in the dialog, 1 over the whole screen. Animation clips set it.</summary>
    [Authored]
    public float MoveRange
    {
        get => m_moveProgress;
        set { if (m_moveProgress != value) { m_moveProgress = value; move(); } }
    }

    /// <summary>Remembers the card's present place, size and turn as those to return to.</summary>
    public void OnInit() =>
        (m_currentPosition, m_currentScale, m_currentRotation) =
            (Object.Position, Object.Scale, Object.RotationDegrees);

    /// <summary>Fits an enlarged card to the changed window.</summary>
    protected override void Fit(float width, float height)
    {
        if (m_moveProgress > 0) move();
    }

    void measure()
    {
        float aspectRatio = (float)AppView.width / AppView.height;
        bool isWiderThanDesign = AppView.IsAspectOver;
        var screenSize = isWiderThanDesign
            ? new Vector2(AppView.DefaultScreenY * aspectRatio, AppView.DefaultScreenY)
            : new(AppView.DefaultScreenX, AppView.DefaultScreenX / aspectRatio);
        var pictureScale = m_picture.Object.Scale;
        var cardSize = new Vector2(m_picture.Width * pictureScale.X, m_picture.Height * pictureScale.Y);
        if (aspectRatio >= 1) screenSize.Y -= 2 * WideWindowMargin;
        // Upright windows already enlarge the dialog in which the card lies, so the card itself has to grow less there.
        float parentScale = Object.Parent!.SceneScale.X / Object.FindAbove<UiRoot>()!.Object.SceneScale.X;
        float fittingScale = Math.Min(screenSize.X / cardSize.X, screenSize.Y / cardSize.Y);
        m_magnification = fittingScale / parentScale - m_currentScale.X;
    }

    void move()
    {
        measure();
        // The dialog's middle is the screen's middle, but the card's parent lies off it.
        var screenMiddle = -Object.Parent!.Position;
        Object.Position = Vector3.Lerp(m_currentPosition, screenMiddle, m_moveProgress);
        float addedScale = m_magnification * m_moveProgress;
        Object.Scale = new(m_currentScale.X + addedScale, m_currentScale.Y + addedScale, 1);
        float remainingTurn = 1 - m_moveProgress;
        Object.RotationDegrees = m_currentRotation * remainingTurn;
    }
}
