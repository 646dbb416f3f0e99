namespace Quorel.Features.Tutorial;

/// <summary>A part of the tutorial that comes and goes. Nothing can be touched while it moves.</summary>
public class TutorialAnimator : Component
{
    [Authored, Plays("In", "Out", "On", "Off")] Animator m_anime = null!;
    bool m_blocksTouches;

    /// <summary>The size of the dark areas around a target, which reach beyond the edges of any window.</summary>
    protected const float SurroundSize = 6000;

    public void In(Action? finish = null) => Play("In", finish);
    public void Out(Action? finish = null) => Play("Out", finish);
    public void On(Action? finish = null) => Play("On", finish);
    public void Off(Action? finish = null) => Play("Off", finish);

    protected override void Hidden() => AllowTouches();

    void Play(string state, Action? finish)
    {
        var animation = AnimatorHelper.Get(m_anime);
        animation.Stop();
        AllowTouches();
        m_blocksTouches = true;
        AppUICollider.BlockTouches();
        animation.Play(state, _ =>
        {
            AllowTouches();
            finish?.Invoke();
        });
    }

    /// <summary>Moves a part to a place in the window, given in pixels.</summary>
    protected static void MoveToPixel(SceneObject part, Vector2 pixel)
    {
        var camera = AppUIManager.GetCamera(part);
        part.ScenePosition = camera.ScreenToScene(new(pixel, camera.SceneToScreen(part.ScenePosition).Z));
    }

    /// <summary>The number of window pixels that one unit of the part takes.</summary>
    protected static float GetPixelsPerUnit(SceneObject part)
    {
        var camera = AppUIManager.GetCamera(part);
        return MathF.Abs(camera.SceneToScreen(part.ToScenePoint(Vector3.UnitX)).X
            - camera.SceneToScreen(part.ScenePosition).X);
    }

    /// <summary>Allows touches again, also after an animation that was cut off and therefore never ends.</summary>
    void AllowTouches()
    {
        if (m_blocksTouches) AppUICollider.UnblockTouches();
        m_blocksTouches = false;
    }
}
