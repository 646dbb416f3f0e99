namespace Quorel.Features.Story.Stage;

/// <summary>
/// Keeps people and things at the edges of the stage fully visible: they move in as far as they must, and the others
/// make room.
/// </summary>
public sealed class StoryStageRoom : Component
{
    /// <summary>
    /// The distance from a person's middle to the edge, the least distance between two people, and how fast they move.
    /// </summary>
    const float Half = 127, Apart = 155, Speed = 7;

    /// <summary>How much larger people are in upright windows, of which five share the width.</summary>
    public const float Larger = 1.4f;

    [Authored] Story3DMain m_stage = null!;

    readonly List<(SceneObject Thing, SceneObject Part, float X)> m_there = [];

    protected override void AfterTick(float step)
    {
        m_there.Clear();
        foreach (var one in m_stage.storyChrMainList) Add(one.Object, one.fit);
        foreach (var one in m_stage.storyObjMainList) Add(one.Object, one.fit);
        MakeRoom();
        foreach (var (thing, part, x) in m_there)
        {
            // Mirrored people have a negative size.
            float way = (x - thing.Place.X) / thing.Scale.X, left = way - part.Place.X;
            if (left == 0) continue;
            float after = MathF.Abs(left) < 0.5f ? 0 : left * MathF.Max(0, 1 - step * Speed);
            part.Place = part.Place with { X = way - after };
        }
    }

    /// <summary>Adds a thing to the list, which is sorted from left to right.</summary>
    void Add(SceneObject thing, SceneObject part)
    {
        if (!thing.Active) return;
        int i = m_there.Count;
        while (i > 0 && m_there[i - 1].X > thing.Place.X) i--;
        m_there.Insert(i, (thing, part, thing.Place.X));
    }

    void MakeRoom()
    {
        var window = Canvas.Current.Size;
        float width = UiRoot.HeightIn(window) * window.X / MathF.Max(1, window.Y),
            edge = width / 2 - Half * (WindowFit.IsUpright ? Larger : 1),
            apart = WindowFit.IsUpright ? edge / 2 : Apart, most = edge + apart, least = -most;
        for (int i = m_there.Count - 1; i >= 0; i--)
        {
            if (!Together(i, i + 1)) most -= apart;
            Stand(i, MathF.Min(m_there[i].X, most));
        }
        for (int i = 0; i < m_there.Count; i++)
        {
            if (!Together(i, i - 1)) least += apart;
            Stand(i, MathF.Max(m_there[i].X, least));
        }

        void Stand(int i, float x) => m_there[i] = m_there[i] with { X = x };

        // A person behind a thing has the same place, and stays with it.
        bool Together(int one, int other) =>
            other >= 0 && other < m_there.Count && m_there[one].Thing.Place.X == m_there[other].Thing.Place.X;
    }
}
