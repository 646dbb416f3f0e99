namespace Quorel.Features.Tutorial;

/// <summary>The lit area around the target that the hand points at, and the dark areas around the lit one.</summary>
public sealed class TutorialSpot : TutorialAnimator
{
    /// <summary>The units by which the lit area is larger than the target.</summary>
    const float Margin = 10;

    /// <summary>
    /// The units by which the lit area stays inside the window. Only at the lower edge the area may leave the window,
    /// as its rim would cross the footer's names there.
    /// </summary>
    const float WindowMargin = 2;

    [Authored] Animator m_animeCursor = null!;
    [Authored, Plays("ScaleXY_Loop", "ScaleXY_Off")] Animator m_animScaleLoop = null!;
    [Authored] Sprite m_hole = null!, m_ring = null!;

    /// <summary>The dark areas above, below, left and right of the lit one.</summary>
    [Authored] Sprite m_darkAbove = null!, m_darkBelow = null!, m_darkLeft = null!, m_darkRight = null!;
    Vector2 m_lowCorner, m_highCorner;

    public void PlayState(string state, bool isPulsing)
    {
        AnimatorHelper.Get(m_animeCursor).Play(state);
        AnimatorHelper.Get(m_animScaleLoop).Play(isPulsing ? "ScaleXY_Loop" : "ScaleXY_Off");
    }

    /// <summary>Lights an area of the window, given in pixels.</summary>
    public void Follow(Vector2 lowCorner, Vector2 highCorner)
    {
        var light = m_animeCursor.Object;
        float pixelsPerUnit = GetPixelsPerUnit(light);
        Vector2 lightMargin = new(Margin * pixelsPerUnit);
        Vector2 windowMargin = new(WindowMargin * pixelsPerUnit);
        m_lowCorner = new(MathF.Max(lowCorner.X - lightMargin.X, windowMargin.X), lowCorner.Y - lightMargin.Y);
        m_highCorner = Vector2.Min(highCorner + lightMargin, Scene.Current.Painter.Size - windowMargin);
        MoveToPixel(light, (m_lowCorner + m_highCorner) / 2);
        var size = (m_highCorner - m_lowCorner) / pixelsPerUnit;
        SetRect(m_hole, x: 0, y: 0, size.X, size.Y);
        SetRect(m_ring, x: 0, y: 0, size.X, size.Y);
        SetRect(m_darkAbove, x: 0, (size.Y + SurroundSize) / 2, 2 * SurroundSize, SurroundSize);
        SetRect(m_darkBelow, x: 0, -(size.Y + SurroundSize) / 2, 2 * SurroundSize, SurroundSize);
        SetRect(m_darkLeft, -(size.X + SurroundSize) / 2, 0, SurroundSize, size.Y);
        SetRect(m_darkRight, (size.X + SurroundSize) / 2, 0, SurroundSize, size.Y);

        static void SetRect(Sprite part, float x, float y, float width, float height)
        {
            part.Object.Position = new(x, y, 0);
            part.Width = width;
            part.Height = height;
        }
    }

    public bool IsLit(Vector2 pixel) =>
        pixel.X >= m_lowCorner.X && pixel.Y >= m_lowCorner.Y && pixel.X <= m_highCorner.X && pixel.Y <= m_highCorner.Y;
}
