namespace Quorel.Features.Lesson;

/// <summary>
/// Something on the water, such as a boat, that goes past the rehearsal room from one edge of the window to the other.
/// </summary>
public sealed class LessonPasser : Component
{
    const float PassDuration = 3.5f, BobHeight = 5;

    /// <summary>The lower share of an actor's picture that the boat hides.</summary>
    const float HiddenShare = 0.3f;

    /// <summary>The pictures of the actors in a boat.</summary>
    [Authored] Picture[] m_mate = [];

    /// <summary>The picture of what goes past: a boat, or something that floats.</summary>
    [Authored] Sprite m_thing = null!;

    float m_passTime, m_direction, m_waterHeight;

    protected override void Made() => m_waterHeight = Object.Position.Y;

    /// <param name="castPictures">The pictures of the actors on board.</param>
    public void CrossWindow(string spriteName, bool isMovingRight, IEnumerable<Texture?> castPictures)
    {
        m_passTime = 0;
        m_direction = isMovingRight ? 1 : -1;
        m_thing.Name = spriteName;
        m_thing.FitToSprite();
        m_thing.Object.Position = new(0, m_thing.Height / 2, 0);
        var pictures = castPictures.GetEnumerator();
        foreach (var mate in m_mate)
        {
            var picture = pictures.MoveNext() ? pictures.Current : null;
            mate.Object.Active = picture != null;
            if (picture == null) continue;
            float hiddenHeight = picture.Height * HiddenShare, visibleHeight = picture.Height * (1 - HiddenShare);
            mate.Part = new(picture, new(0, hiddenHeight, picture.Width, visibleHeight), new(0.5f));
        }
        Object.Active = true;
        UpdatePosition();
    }

    protected override void Tick(float step)
    {
        m_passTime += step;
        UpdatePosition();
        if (m_passTime >= PassDuration) Object.Active = false;
    }

    void UpdatePosition()
    {
        var window = Canvas.Current.Size;
        float windowEdge = Object.Parent!.FromScenePoint(new(window.X / Math.Max(1, window.Y), 0, 0)).X;
        float startDistance = windowEdge + m_thing.Width / 2;
        // -1 at one edge of the window, 0 in the middle, 1 at the other edge.
        float placeFromMiddle = m_passTime / PassDuration * 2 - 1;
        Object.Position = new(m_direction * placeFromMiddle * startDistance,
            m_waterHeight + MathF.Sin(m_passTime * 2) * BobHeight, 0);
    }
}
