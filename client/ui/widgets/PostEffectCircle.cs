namespace Quorel.Ui.Widgets;

/// <summary>
/// The object's picture covers the screen. This component opens or closes a round hole in the picture, in front of
/// another object of the scene.
/// </summary>
public abstract class PostEffectCircle : Component
{
    readonly bool m_isOpening;

    /// <summary>How many frames the hole takes to open or close.</summary>
    [Authored] public int Frame = 30;
    ref int FrameCount => ref Frame;
    [Authored] public SceneObject CircleCenter = null!;

    /// <summary>The camera that sees <see cref="CircleCenter"/>.</summary>
    [Authored] public Camera TargetCamera = null!;
    Material m_material = null!;
    Vector2 m_circleCenter;

    /// <summary>The square of the hole's radius, since the hole's area grows evenly.</summary>
    float m_squaredRadius;

    /// <summary>The change of <see cref="m_squaredRadius"/> with each frame.</summary>
    float m_deltaPerFrame;
    int m_frameCnt;

    protected PostEffectCircle(bool isOpening)
    {
        m_isOpening = isOpening;
        Enabled = false;
    }

    [ForPatches] public void PlayBack()
    {
        Enabled = true;
        Init();
    }

    /// <summary>
    /// Computes the hole's centre and its first and last radius, as parts of the screen's shorter side.
    /// </summary>
    void Init()
    {
        m_material = Object.Get<Widget>()!.Material ??= new("CircleWipe");
        var screen = Scene.Current.Painter.Size;
        var screenSides = screen / Math.Min(screen.X, screen.Y);
        var centrePixel = TargetCamera.SceneToScreen(CircleCenter.ScenePosition);
        var screenMiddle = new Vector2(0.5f);
        var centreOnScreen = new Vector2(centrePixel.X, centrePixel.Y) / screen;
        var offsetFromMiddle = (centreOnScreen - screenMiddle) * screenSides;
        m_circleCenter = offsetFromMiddle + screenMiddle;
        var farthestCorner = Vector2.Abs(offsetFromMiddle) + screenSides / 2;
        float maxSquaredRadius = farthestCorner.LengthSquared();
        bool beginsClosed = m_isOpening && FrameCount >= 1;
        m_squaredRadius = beginsClosed ? 0 : maxSquaredRadius;
        m_frameCnt = 0;
        FrameCount = Math.Max(FrameCount, 1);
        m_deltaPerFrame = (m_isOpening ? maxSquaredRadius : -maxSquaredRadius) / FrameCount;
        Show();
    }

    protected override void Tick(float step)
    {
        m_squaredRadius += m_deltaPerFrame;
        Show();
        if (++m_frameCnt == FrameCount) Enabled = false;
    }

    void Show()
    {
        // The shader compares the fourth powers of radius and distance.
        m_material.Set("_Radius", m_squaredRadius * m_squaredRadius);
        m_material.Set("_CenterPosX", m_circleCenter.X);
        m_material.Set("_CenterPosY", m_circleCenter.Y);
    }
}
