namespace Quorel.Features.Tutorial;

/// <summary>The hand that points at the object that the player should tap, the target.</summary>
public sealed class TutorialCursor : TutorialAnimator
{
    const float HandHeight = 92;

    /// <summary>The distance of the fingertip from the target, in units.</summary>
    const float FingertipDistance = 46;

    /// <summary>The animator that has a gesture for each kind of target.</summary>
    [Authored] Animator m_animeCursor = null!;

    /// <summary>The part that is turned over when the hand points from below.</summary>
    [Authored] SceneObject m_base = null!;

    /// <summary>The place of the hand, at the edge of the target.</summary>
    [Authored] SceneObject m_edge = null!;

    /// <summary>Blocks touches everywhere but on the target.</summary>
    [Authored] public SceneObject m_ctrlCol = null!;

    public bool BlocksTouches { set => m_ctrlCol.Active = value; }

    /// <summary>The areas above, below, left and right of the target that block touches.</summary>
    TouchArea[]? m_blockingAreas;

    public void PlayGesture(string state) => AnimatorHelper.Get(m_animeCursor).Play(state);

    /// <summary>Points at a target in the window, and blocks touches everywhere else.</summary>
    /// <param name="litArea">The lit area, in pixels. The hand stays beside it.</param>
    /// <param name="fromBelow">Whether the hand should point from below, if there is room.</param>
    public void Follow((Vector2 Low, Vector2 High) target, (Vector2 Low, Vector2 High) litArea, bool fromBelow)
    {
        var (lowCorner, highCorner) = litArea;
        MoveToPixel(m_animeCursor.Object, (lowCorner + highCorner) / 2);
        float pixelsPerUnit = GetPixelsPerUnit(m_animeCursor.Object);
        m_edge.Position = new(0, (highCorner.Y - lowCorner.Y) / 2 / pixelsPerUnit + FingertipDistance, 0);
        float handPixels = HandHeight * pixelsPerUnit;
        bool hasRoomAbove = Scene.Current.Painter.Size.Y - highCorner.Y >= handPixels;
        bool hasRoomBelow = lowCorner.Y > handPixels;
        bool isBelow = (fromBelow || !hasRoomAbove) && hasRoomBelow;
        m_base.RotationDegrees = new(0, 0, isBelow ? 180 : 0);

        Vector3 bottomLeft = ToLocalPoint(target.Low), topRight = ToLocalPoint(target.High);
        m_blockingAreas ??= [.. m_ctrlCol.FindAll<TouchArea>()];
        float middle = (bottomLeft.Y + topRight.Y) / 2;
        float height = topRight.Y - bottomLeft.Y;
        TouchArea above = m_blockingAreas[0], below = m_blockingAreas[1], left = m_blockingAreas[2],
            right = m_blockingAreas[3];
        PlaceBlockingArea(above, x: 0, topRight.Y + SurroundSize / 2, 2 * SurroundSize, SurroundSize);
        PlaceBlockingArea(below, x: 0, bottomLeft.Y - SurroundSize / 2, 2 * SurroundSize, SurroundSize);
        PlaceBlockingArea(left, bottomLeft.X - SurroundSize / 2, middle, SurroundSize, height);
        PlaceBlockingArea(right, topRight.X + SurroundSize / 2, middle, SurroundSize, height);

        Vector3 ToLocalPoint(Vector2 pixel)
        {
            var camera = AppUIManager.GetCamera(m_ctrlCol);
            float depth = camera.SceneToScreen(m_ctrlCol.ScenePosition).Z;
            return m_ctrlCol.FromScenePoint(camera.ScreenToScene(new(pixel, depth)));
        }

        static void PlaceBlockingArea(TouchArea blockingArea, float x, float y, float width, float height)
        {
            blockingArea.Centre = new Vector3(x, y, 0) - blockingArea.Object.Position;
            blockingArea.Extent = new(width, height, blockingArea.Extent.Z);
        }
    }
}
