namespace Quorel.Features.Digest;

/// <summary>
/// Enlarges the stage in upright windows: the part beside the large picture of the actor whose turn it is, or all of it
/// when the whole cast is there.
/// </summary>
public sealed class DigestCloseUp : Component
{
    /// <summary>The space that the view leaves beside the outermost figures.</summary>
    const float Margin = 103;

    /// <summary>The distance from the middle beyond which a figure is off stage.</summary>
    const float OffStageDistance = 520;

    /// <summary>The sideways distance between head and feet beyond which a figure counts as lying.</summary>
    const float LyingDistance = 60;

    /// <summary>The length of a figure's head, from the neck to the crown.</summary>
    const float HeadLength = 60;

    /// <summary>
    /// How far from the middle the figures must stand for an actor's large picture to take the other side of the
    /// window.
    /// </summary>
    const float MinDistanceBesidePicture = 100;

    /// <summary>The width beside the large picture of an actor.</summary>
    const float WidthBesidePicture = 548;

    /// <summary>The distance from the window's middle to the middle of the room beside the large picture.</summary>
    const float MiddleBesidePicture = 294;

    /// <summary>
    /// The distance from the stage's middle to the posts at its sides, which the window must not show.
    /// </summary>
    const float StagePostDistance = 533;
    const float MinZoom = UiRoot.DesignWidth / 2f / StagePostDistance, MaxZoom = 1.7f;

    /// <summary>The seconds in which the view covers two thirds of its way.</summary>
    const float FollowDelay = 0.35f;
    static readonly Vector2 s_defaultView = new(0, 1);

    /// <summary>
    /// What the window shows now: X is the place that comes to its middle, Y the zoom.
    /// </summary>
    Vector2 m_view = s_defaultView;

    /// <summary>
    /// The view that the window moves to. Until figures come, it shows the stage alone, and nearer.
    /// </summary>
    Vector2 m_targetView = new(0, 1.3f);

    /// <summary>The small figures on stage.</summary>
    public IReadOnlyList<SceneObject> Figures { get; set; } = [];

    /// <summary>
    /// The heads of the figures, in the order of the figures. The head of a figure that has slipped is beside its feet.
    /// </summary>
    public IReadOnlyList<SceneObject> Heads { get; set; } = [];

    /// <summary>
    /// The props that the figures throw. The view is wide enough for them, or they would fly across an actor's large
    /// picture.
    /// </summary>
    public IReadOnlyList<SceneObject> Props { get; set; } = [];

    protected override void AfterTick(float step)
    {
        if (!WindowFit.IsUpright)
        {
            if (m_view != s_defaultView) ApplyView(s_defaultView);
            return;
        }
        float leftmostX = float.MaxValue, rightmostX = float.MinValue;
        for (int i = 0; i < Figures.Count; i++)
        {
            var feetPosition = Object.FromScenePoint(Figures[i].ScenePosition);
            bool isOffStage = MathF.Abs(feetPosition.X) > OffStageDistance || feetPosition.Y < -OffStageDistance;
            if (isOffStage) continue;
            float neckOffset = Object.FromScenePoint(Heads[i].ScenePosition).X - feetPosition.X;
            bool isLying = MathF.Abs(neckOffset) >= LyingDistance;
            float headX = feetPosition.X;
            if (isLying) headX = feetPosition.X + neckOffset + MathF.Sign(neckOffset) * HeadLength;
            leftmostX = Math.Min(leftmostX, Math.Min(feetPosition.X, headX));
            rightmostX = Math.Max(rightmostX, Math.Max(feetPosition.X, headX));
        }
        bool isAnybodyOnStage = leftmostX <= rightmostX;
        if (isAnybodyOnStage)
        {
            foreach (var prop in Props)
            {
                if (!prop.ActiveInScene) continue;
                float propX = Object.FromScenePoint(prop.ScenePosition).X;
                leftmostX = Math.Min(leftmostX, propX);
                rightmostX = Math.Max(rightmostX, propX);
            }
            m_targetView = FindView(leftmostX, rightmostX);
        }
        if (m_view == m_targetView) return;
        float followedShare = 1 - MathF.Exp(-step / FollowDelay);
        ApplyView(Vector2.Lerp(m_view, m_targetView, followedShare));
    }

    static Vector2 FindView(float leftmostX, float rightmostX)
    {
        float middleX = (leftmostX + rightmostX) / 2;
        // Figures at one side of the stage leave the other side of the window to the large picture of an actor.
        bool isPictureBesideFigures = MathF.Abs(middleX) > MinDistanceBesidePicture;
        float widthForFigures = isPictureBesideFigures ? WidthBesidePicture : UiRoot.DesignWidth;
        float widthOfFigures = rightmostX - leftmostX + 2 * Margin;
        float zoom = Math.Clamp(widthForFigures / widthOfFigures, MinZoom, MaxZoom);
        if (isPictureBesideFigures) middleX -= MathF.Sign(middleX) * MiddleBesidePicture / zoom;
        float visibleHalfWidth = UiRoot.DesignWidth / 2f / zoom;
        float maxMiddleX = Math.Max(0, StagePostDistance - visibleHalfWidth);
        return new(Math.Clamp(middleX, -maxMiddleX, maxMiddleX), zoom);
    }

    /// <param name="view">X is what comes to the middle of the window, Y the zoom.</param>
    void ApplyView(Vector2 view)
    {
        m_view = view;
        var (middleX, zoom) = (view.X, view.Y);
        Object.Scale = new(zoom, zoom, 1);
        Object.Position = new(-middleX * zoom, 0, 0);
    }
}
