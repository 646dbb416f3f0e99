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
    [Authored] Picture[] m_passengers = [];

    /// <summary>The picture of what goes past: a boat, or something that floats.</summary>
    [Authored] Sprite m_floatingThing = null!;

    float m_passTime, m_direction, m_waterHeight;

    protected override void Made() => m_waterHeight = Object.Position.Y;

    /// <param name="castPictures">The pictures of the actors on board.</param>
    public void FloatPastWindow(string spriteName, bool isMovingRight, IEnumerable<Texture?> castPictures)
    {
        m_passTime = 0;
        m_direction = isMovingRight ? 1 : -1;
        m_floatingThing.Name = spriteName;
        m_floatingThing.FitToSprite();
        m_floatingThing.Object.Position = new(0, m_floatingThing.Height / 2, 0);
        Texture?[] pictures = [.. castPictures.Take(m_passengers.Length)];
        for (int i = 0; i < m_passengers.Length; i++)
        {
            var picture = pictures.ElementAtOrDefault(i);
            m_passengers[i].Object.Active = picture != null;
            if (picture == null) continue;
            float heightBehindBoat = picture.Height * HiddenShare;
            var visibleArea = new Area(0, heightBehindBoat, picture.Width, picture.Height * (1 - HiddenShare));
            m_passengers[i].Part = new(picture, visibleArea, new(0.5f));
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
        var rightEdgeInScene = new Vector3(window.X / Math.Max(1, window.Y), 0, 0);
        float rightEdgeX = Object.Parent!.FromScenePoint(rightEdgeInScene).X;
        float distanceToStart = rightEdgeX + m_floatingThing.Width / 2;
        // -1 at one edge of the window, 0 in the middle, 1 at the other edge.
        float wayAcross = m_passTime / PassDuration * 2 - 1;
        float bobOffset = MathF.Sin(m_passTime * 2) * BobHeight;
        Object.Position = new(m_direction * wayAcross * distanceToStart, m_waterHeight + bobOffset, 0);
    }
}
