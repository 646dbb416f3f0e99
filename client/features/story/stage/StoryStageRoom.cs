namespace Quorel.Features.Story.Stage;

/// <summary>
/// Keeps people and things at the edges of the stage fully visible: they move in as far as they must, and the others
/// make room.
/// </summary>
public sealed class StoryStageRoom : Component
{
    /// <summary>The least distance from a person's middle to the edge.</summary>
    const float HalfPersonWidth = 127;

    /// <summary>The least distance between two people.</summary>
    const float PersonDistance = 155;

    /// <summary>The share of the remaining way that people move in a second.</summary>
    const float Speed = 7;

    /// <summary>How much larger people are in upright windows, of which five share the width.</summary>
    public const float UprightScale = 1.4f;

    [Authored] Story3DMain m_stage = null!;

    readonly List<(SceneObject Thing, SceneObject Part, float X)> m_things = [];

    protected override void AfterTick(float step)
    {
        m_things.Clear();
        foreach (var figure in m_stage.storyChrMainList) Add(figure.Object, figure.fit);
        foreach (var stageThing in m_stage.storyObjMainList) Add(stageThing.Object, stageThing.fit);
        MakeRoom();
        foreach (var (thing, part, x) in m_things)
        {
            // People who are mirrored have a negative scale, so that the part moves the other way.
            float targetX = (x - thing.Position.X) / thing.Scale.X;
            float distance = targetX - part.Position.X;
            if (distance == 0) continue;
            bool isAlmostThere = MathF.Abs(distance) < 0.5f;
            float nextDistance = isAlmostThere ? 0 : distance * MathF.Max(0, 1 - step * Speed);
            part.Position = part.Position with { X = targetX - nextDistance };
        }
    }

    /// <summary>Adds a thing to the list, which is sorted from left to right.</summary>
    void Add(SceneObject thing, SceneObject part)
    {
        if (!thing.Active) return;
        int i = m_things.Count;
        while (i > 0 && m_things[i - 1].X > thing.Position.X) i--;
        m_things.Insert(i, (thing, part, thing.Position.X));
    }

    void MakeRoom()
    {
        var window = Canvas.Current.Size;
        float width = UiRoot.HeightIn(window) * window.X / MathF.Max(1, window.Y);
        float scale = WindowFit.IsUpright ? UprightScale : 1;
        float outermostX = width / 2 - HalfPersonWidth * scale;
        float distance = WindowFit.IsUpright ? outermostX / 2 : PersonDistance;
        float maxX = outermostX + distance;
        float minX = -maxX;
        for (int i = m_things.Count - 1; i >= 0; i--)
        {
            if (!HaveSamePlace(i, i + 1)) maxX -= distance;
            SetX(i, MathF.Min(m_things[i].X, maxX));
        }
        for (int i = 0; i < m_things.Count; i++)
        {
            if (!HaveSamePlace(i, i - 1)) minX += distance;
            SetX(i, MathF.Max(m_things[i].X, minX));
        }

        void SetX(int i, float x) => m_things[i] = m_things[i] with { X = x };

        // A person behind a thing has the same place, and stays with it.
        bool HaveSamePlace(int index, int otherIndex) =>
            otherIndex >= 0 && otherIndex < m_things.Count
                && m_things[index].Thing.Position.X == m_things[otherIndex].Thing.Position.X;
    }
}
