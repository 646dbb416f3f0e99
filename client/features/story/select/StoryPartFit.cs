namespace Quorel.Features.Story;

/// <summary>Has another place in high windows, where episodes lie below what they belong to.</summary>
public sealed class StoryPartFit : WindowFit
{
    [Authored] public Vector2 m_place;

    /// <summary>Of its widget; 0 keeps the usual one.</summary>
    [Authored] public Vector2 m_size;

    Vector3? m_usual;
    Vector2 m_usualSize;

    protected override void Fit(float width, float height)
    {
        var widget = Object.Get<Widget>();
        if (m_usual == null) (m_usual, m_usualSize) = (Object.Place, widget == null ? default : new(widget.Width, widget.Height));
        bool high = height > StoryPageFit.High;
        Object.Place = high ? new(m_place, m_usual.Value.Z) : m_usual.Value;
        if (widget != null && m_size != default) (widget.Width, widget.Height) = high ? (m_size.X, m_size.Y) : (m_usualSize.X, m_usualSize.Y);
    }
}
