namespace Quorel.Features.Tutorial;

/// <summary>
/// Fits the guide's sheet and face to the window. An upright window has room below her face, so there the sheet is
/// narrower, and its letters are as large as in a wide window.
/// </summary>
public sealed class NaviFit : WindowFit
{
    const float Larger = 1.7f;

    [Authored] Sprite m_window = null!, m_face = null!, m_page = null!;
    [Authored] Label m_label = null!;
    [Authored] SceneObject m_speaker = null!;

    protected override void Fit(float width, float height)
    {
        bool upright = height > Upright;
        Object.Scale = new(new Vector2(upright ? Larger : 1), 1);
        (m_window.Width, m_window.Height) = upright ? (620, 216) : (896, 160);
        (m_label.Width, m_label.Height) = (upright ? 540 : 620, 110);
        m_face.Object.Place = upright ? new(-212, 204, 0) : new(-338, 118, 0);
        m_speaker.Place = upright ? new(-36, 189, 0) : new(-154, 161, 0);
        m_label.Object.Place = upright ? new(-268, 56, 0) : new(-212, 78, 0);
        m_page.Object.Place = upright ? new(268, 6, 0) : new(408, 32, 0);
    }
}
