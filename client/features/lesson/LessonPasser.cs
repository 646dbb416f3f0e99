namespace Quorel.Features.Lesson;

/// <summary>
/// A place on the water, on which something goes past the room from one edge of the window to the other.
/// </summary>
public sealed class LessonPasser : Component
{
    const float Seconds = 3.5f, Bob = 5;

    [Authored] Picture[] m_mate = [];
    [Authored] Sprite m_thing = null!;

    float m_since, m_way, m_water;

    protected override void Made() => m_water = Object.Place.Y;

    /// <param name="others">The pictures of the actors on board.</param>
    public void Pass(string thing, bool toTheRight, IEnumerable<Texture?> others)
    {
        (m_since, m_way, m_thing.Name) = (0, toTheRight ? 1 : -1, thing);
        m_thing.Fit();
        m_thing.Object.Place = new(0, m_thing.Height / 2, 0);
        var mates = others.GetEnumerator();
        foreach (var mate in m_mate)
        {
            var picture = mates.MoveNext() ? mates.Current : null;
            mate.Object.Active = picture != null;
            // Only the upper part of an actor shows: the boat hides the rest.
            if (picture != null)
                mate.Part = new(picture, new(0, picture.Height * 0.3f, picture.Width, picture.Height * 0.7f),
                    new(0.5f));
        }
        Object.Active = true;
        Go();
    }

    protected override void Tick(float step)
    {
        m_since += step;
        Go();
        if (m_since >= Seconds) Object.Active = false;
    }

    void Go()
    {
        var window = Canvas.Current.Size;
        float edge = Object.Parent!.FromScene(new(window.X / Math.Max(1, window.Y), 0, 0)).X + m_thing.Width / 2;
        Object.Place = new(m_way * (m_since / Seconds * 2 - 1) * edge, m_water + MathF.Sin(m_since * 2) * Bob, 0);
    }
}
