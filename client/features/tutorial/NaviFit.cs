namespace Quorel.Features.Tutorial;

/// <summary>
/// Fits the guide's sheet and face to the window. An upright window has room below her face, so there the sheet is
/// narrower, and its letters are as large as in a wide window.
/// </summary>
public sealed class NaviFit : WindowFit
{
    const float UprightScale = 1.7f;

    [Authored] Sprite m_window = null!, m_face = null!, m_page = null!;
    [Authored] Label m_label = null!;
    [Authored] SceneObject m_speaker = null!;

    protected override void Fit(float width, float height)
    {
        bool isUpright = height > MinUprightHeight;
        Object.Scale = new(new Vector2(isUpright ? UprightScale : 1), 1);
        // In wide windows the face is beside the words, in upright ones above them.
        Vector2 uprightSize = new(620, 216), wideSize = new(896, 160);
        var windowSize = isUpright ? uprightSize : wideSize;
        (m_window.Width, m_window.Height) = (windowSize.X, windowSize.Y);
        (m_label.Width, m_label.Height) = (isUpright ? 540 : 620, 110);
        Vector3 faceAboveWords = new(-212, 204, 0), faceBesideWords = new(-338, 118, 0);
        m_face.Object.Position = isUpright ? faceAboveWords : faceBesideWords;
        Vector3 uprightSpeakerPosition = new(-36, 189, 0), wideSpeakerPosition = new(-154, 161, 0);
        m_speaker.Position = isUpright ? uprightSpeakerPosition : wideSpeakerPosition;
        Vector3 uprightTextPosition = new(-268, 56, 0), wideTextPosition = new(-212, 78, 0);
        m_label.Object.Position = isUpright ? uprightTextPosition : wideTextPosition;
        Vector3 uprightPageMarkPosition = new(268, 6, 0), widePageMarkPosition = new(408, 32, 0);
        m_page.Object.Position = isUpright ? uprightPageMarkPosition : widePageMarkPosition;
    }
}
