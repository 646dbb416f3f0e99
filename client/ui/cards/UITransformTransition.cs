namespace Quorel.Ui.Cards;

/// <summary>Takes a card from its place in a dialog to the middle of the screen, turned on its side and as large as the screen lets it be.</summary>
public sealed class UITransformTransition : Component
{
    const float QuarterTurn = 90;

    /// <summary>What has to fit into the screen.</summary>
    [Authored] Picture m_picture = null!;
    Vector3 m_currentPosition, m_currentScale = Vector3.One, m_currentRotation;
    float m_magnification, m_moveRange;

    /// <summary>0 in its place to 1 over the whole screen; clips move it.</summary>
    [Authored] public float MoveRange
    {
        get => m_moveRange;
        set
        {
            if (m_moveRange == value) return;
            m_moveRange = value;
            move();
        }
    }

    /// <summary>Takes the present place for the one to come back to.</summary>
    public void OnInit()
    {
        (m_currentPosition, m_currentScale, m_currentRotation) = (Object.Place, Object.Size, Object.TurnDegrees);
        float ratio = (float)AppView.width / AppView.height;
        var area = AppView.IsAspectOver
            ? new Vector2(AppView.DefaultScreenY * ratio, AppView.DefaultScreenY) : new(AppView.DefaultScreenX, AppView.DefaultScreenX / ratio);
        var size = m_picture.Object.Size;
        m_magnification = Math.Min(area.X / (m_picture.Height * size.X), area.Y / (m_picture.Width * size.Y)) - 1;
    }

    void move()
    {
        Object.Place = m_currentPosition * (1 - m_moveRange);
        Object.Size = new(m_currentScale.X + m_magnification * m_moveRange, m_currentScale.Y + m_magnification * m_moveRange, 1);
        Object.TurnDegrees = m_currentRotation + new Vector3(0, 0, QuarterTurn * m_moveRange);
    }
}
