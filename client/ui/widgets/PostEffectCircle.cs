namespace Quorel.Ui.Widgets;

/// <summary>A round hole in the picture of its object, which covers the screen. The hole lies over a thing of the scene.</summary>
public abstract class PostEffectCircle : Component
{
    /// <summary>How many frames it takes.</summary>
    [Authored] public int Frame = 30;
    [Authored] public SceneObject CircleCenter = null!;

    /// <summary>The camera that sees <see cref="CircleCenter"/>.</summary>
    [Authored] public Camera TargetCamera = null!;

    Material m_material = null!;
    Vector2 m_circleCenter;
    float m_farthest;
    int m_frameCnt;

    protected PostEffectCircle() => Enabled = false;

    public void PlayBack()
    {
        Enabled = true;
        Init();
    }

    /// <param name="done">0 to 1.</param>
    /// <returns>How much of the way to the farthest corner the hole reaches.</returns>
    protected abstract float Reach(float done);

    /// <summary>Places count in shorter sides of the screen.</summary>
    void Init()
    {
        m_material = Object.Get<Widget>()!.Material ??= new("CircleWipe");
        var screen = Scene.Current.Painter.Size;
        var sides = screen / Math.Min(screen.X, screen.Y);
        var at = TargetCamera.SceneToScreen(CircleCenter.ScenePlace);
        var fromMiddle = (new Vector2(at.X, at.Y) / screen - new Vector2(0.5f)) * sides;
        m_circleCenter = fromMiddle + new Vector2(0.5f);
        m_farthest = (Vector2.Abs(fromMiddle) + sides / 2).Length();
        (m_frameCnt, Frame) = (0, Math.Max(Frame, 1));
        Show();
    }

    protected override void Tick(float step)
    {
        m_frameCnt++;
        Show();
        if (m_frameCnt == Frame) Enabled = false;
    }

    void Show()
    {
        float radius = m_farthest * Reach((float)m_frameCnt / Frame);
        m_material.Set("_Radius", radius * radius);
        m_material.Set("_CenterPosX", m_circleCenter.X);
        m_material.Set("_CenterPosY", m_circleCenter.Y);
    }
}
