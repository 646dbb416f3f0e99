namespace Quorel.Features.Story.Stage;

/// <summary>
/// Keeps people and things at the edges of the stage fully visible, and beside the messenger: they move in as far as
/// they must, and the others make room.
/// </summary>
public sealed class StoryStageRoom : Component
{
    /// <summary>The least distance from a person's middle to the edge.</summary>
    const float HalfPersonWidth = 127;

    /// <summary>The least distance between two people.</summary>
    const float PersonDistance = 155;

    /// <summary>The distance between a person and a prop at which the prop covers no face.</summary>
    const float PropDistance = 210;

    /// <summary>How fast people move: in a second this many times the way that remains.</summary>
    const float Speed = 7;

    /// <summary>How much larger people are in upright windows. Side by side, five of them still fit in.</summary>
    public const float UprightScale = 1.4f;

    [Authored] Story3DMain m_stage = null!;

    readonly List<(SceneObject StageObject, SceneObject MovingPart, float X, bool IsProp)> m_placedObjects = [];

    protected override void AfterTick(float step)
    {
        m_placedObjects.Clear();
        foreach (var figure in m_stage.storyChrMainList)
            AddStageObject(figure.Object, movingPart: figure.fit, isProp: false);
        foreach (var prop in m_stage.storyObjMainList) AddStageObject(prop.Object, movingPart: prop.fit, isProp: true);
        MakeRoom();
        foreach (var (stageObject, movingPart, fittingX, _) in m_placedObjects)
        {
            // People who are mirrored have a negative scale, so that the part moves the other way.
            float targetX = (fittingX - stageObject.Position.X) / stageObject.Scale.X;
            float missingDistance = targetX - movingPart.Position.X;
            if (missingDistance == 0) continue;
            bool isAlmostThere = MathF.Abs(missingDistance) < 0.5f;
            float remainingDistance = isAlmostThere ? 0 : missingDistance * MathF.Max(0, 1 - step * Speed);
            movingPart.Position = movingPart.Position with { X = targetX - remainingDistance };
        }
    }

    /// <summary>Adds a person or a prop to the list, which is sorted from left to right.</summary>
    void AddStageObject(SceneObject stageObject, SceneObject movingPart, bool isProp)
    {
        if (!stageObject.Active) return;
        float x = stageObject.Position.X;
        int index = m_placedObjects.Count;
        while (index > 0 && m_placedObjects[index - 1].X > x) index--;
        m_placedObjects.Insert(index, (stageObject, movingPart, x, isProp));
    }

    /// <summary>
    /// Moves people in from the right edge, then from the left one, each with a distance to the neighbour.
    /// </summary>
    void MakeRoom()
    {
        var window = Canvas.Current.Size;
        float stageWidth = UiRoot.HeightIn(window) * window.X / MathF.Max(1, window.Y);
        float scale = WindowFit.IsUpright ? UprightScale : 1;
        float outermostX = stageWidth / 2 - HalfPersonWidth * scale;
        float distance = WindowFit.IsUpright ? outermostX / 2 : PersonDistance;
        // Both begin a step outside the stage, because the outermost person takes the first step.
        float maxX = outermostX + distance;
        float minX = -maxX;
        if (StoryEngine.Instance?.storyZoreMain is { SidesBesidePeople: var (messengerLeft, messengerRight) })
        {
            bool isMoreRoomAtRight = messengerLeft + messengerRight < 0;
            if (isMoreRoomAtRight) minX = messengerRight + HalfPersonWidth - distance;
            else maxX = messengerLeft - HalfPersonWidth + distance;
        }
        MoveInFromRight(PropDistance * scale);
        MoveInFromLeft(PropDistance * scale);
        // Where there isn't room for that much distance to props, all stay inside the stage at least.
        MoveInFromRight(distance);

        void MoveInFromRight(float distanceToProps)
        {
            float limit = maxX;
            for (int i = m_placedObjects.Count - 1; i >= 0; i--)
            {
                limit -= Distance(i, i + 1, distanceToProps);
                SetX(i, limit = MathF.Min(m_placedObjects[i].X, limit));
            }
        }

        void MoveInFromLeft(float distanceToProps)
        {
            float limit = minX;
            for (int i = 0; i < m_placedObjects.Count; i++)
            {
                limit += Distance(i, i - 1, distanceToProps);
                SetX(i, limit = MathF.Max(m_placedObjects[i].X, limit));
            }
        }

        void SetX(int index, float x) => m_placedObjects[index] = m_placedObjects[index] with { X = x };

        float Distance(int index, int otherIndex, float distanceToProps)
        {
            if (otherIndex < 0 || otherIndex == m_placedObjects.Count) return distance;
            var (one, other) = (m_placedObjects[index], m_placedObjects[otherIndex]);
            // A person who stands behind a prop has the same X, and moves together with the prop.
            if (one.StageObject.Position.X == other.StageObject.Position.X) return 0;
            return one.IsProp || other.IsProp ? distanceToProps : distance;
        }
    }
}
