namespace Quorel.Features.Event.Top;

/// <summary>
/// Places the column of an event's page: at the right in wide windows; in upright ones larger, and below the poster or
/// above the character who speaks.
/// </summary>
public sealed class ColumnFit : WindowFit
{
    const float Width = 412, Height = 470, Margin = 30, Figure = 840, Largest = 2.2f;

    /// <summary>Whether a character stands below the column in upright windows.</summary>
    [Authored] public bool m_above;

    /// <summary>The column's place in wide windows, from the right edge.</summary>
    [Authored] public float m_x;

    protected override void Fit(float width, float height)
    {
        if (height <= Upright)
        {
            // In higher windows the poster is larger and its words are lower, so the column moves up.
            (Object.Place, Object.Scale) = (new(m_x, (height - UiRoot.DesignHeight) / 2, 0), Vector3.One);
            return;
        }
        float top = height / 2
            - (m_above ? PageFrame.Above : PageFrame.MoreAbove + UiRoot.DesignHeight * width / UiRoot.DesignWidth),
            bottom = -height / 2 + (m_above ? Figure : PageFrame.Below);
        float size = Math.Clamp(Math.Min((top - bottom - 2 * Margin) / Height, (width - 2 * Margin) / Width), 1,
            Largest);
        (Object.Place, Object.Scale) = (new(-width / 2, (top + bottom) / 2, 0), new(size, size, 1));
    }
}
