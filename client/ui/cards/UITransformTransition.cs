namespace Quorel.Ui.Cards;

/// <summary>
/// Moves a card's picture from its place in a dialog to the middle of the screen, as large as the screen allows. In
/// wide windows the picture is turned on its side.
/// </summary>
public sealed class UITransformTransition : WindowFit
{
    /// <summary>The picture that has to fit into the screen.</summary>
    [Authored] Picture m_picture = null!;
    Vector3 m_currentPosition, m_currentScale = Vector3.One, m_currentRotation;
    float m_magnification, m_moveRange, m_turn;

    /// <summary>How far the card has moved: 0 in the dialog, 1 over the whole screen. Animation clips set it.</summary>
    [Authored]
    public float MoveRange
    {
        get => m_moveRange;
        set { if (m_moveRange != value) { m_moveRange = value; move(); } }
    }

    /// <summary>Remembers the card's present place, size and turn as those to return to.</summary>
    public void OnInit() =>
        (m_currentPosition, m_currentScale, m_currentRotation) = (Object.Place, Object.Scale, Object.TurnDegrees);

    /// <summary>Fits an enlarged card to the changed window.</summary>
    protected override void Fit(float width, float height)
    {
        if (m_moveRange > 0) move();
    }

    void measure()
    {
        float ratio = (float)AppView.width / AppView.height;
        var area = AppView.IsAspectOver
            ? new Vector2(AppView.DefaultScreenY * ratio, AppView.DefaultScreenY)
            : new(AppView.DefaultScreenX, AppView.DefaultScreenX / ratio);
        var size = m_picture.Object.Scale;
        var card = new Vector2(m_picture.Width * size.X, m_picture.Height * size.Y);
        m_turn = ratio < 1 ? 0 : 90;
        if (m_turn > 0) card = new(card.Y, card.X);
        // Dialogs are enlarged in high windows, and the card with them.
        float grown = Object.Parent!.SceneScale.X / Object.Above<UiRoot>()!.Object.SceneScale.X;
        m_magnification = Math.Min(area.X / card.X, area.Y / card.Y) / grown - m_currentScale.X;
    }

    void move()
    {
        measure();
        // The dialog's middle is the screen's middle, but the card's parent lies off it.
        Object.Place = Vector3.Lerp(m_currentPosition, -Object.Parent!.Place, m_moveRange);
        Object.Scale = new(m_currentScale.X + m_magnification * m_moveRange,
            m_currentScale.Y + m_magnification * m_moveRange, 1);
        Object.TurnDegrees = m_currentRotation + new Vector3(0, 0, m_turn * m_moveRange);
    }
}
