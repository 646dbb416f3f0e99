namespace Quorel.Features.Event.Top;

/// <summary>
/// Places the column of an event's page: at the right in wide windows; in upright ones larger, and below the poster or
/// above the character who speaks.
/// </summary>
public sealed class ColumnFit : WindowFit
{
    const float ColumnWidth = 412, ColumnHeight = 470;

    /// <summary>The least space around the column in upright windows.</summary>
    const float Margin = 30;

    /// <summary>How much of an upright window's height the character below the column takes.</summary>
    const float FigureHeight = 840;

    /// <summary>How many times larger the column is at most.</summary>
    const float MaxScale = 2.2f;

    /// <summary>Whether a character stands below the column in upright windows.</summary>
    [Authored] public bool IsAbovePerson { get; set; }

    /// <summary>The column's place in wide windows, from the right edge.</summary>
    [Authored] public float m_x;

    protected override void Fit(float width, float height)
    {
        if (height <= MinUprightHeight)
        {
            // In higher windows the poster is larger and its words are lower, so the column moves up.
            Object.Position = new(m_x, (height - UiRoot.DesignHeight) / 2, 0);
            Object.Scale = Vector3.One;
            return;
        }
        float posterHeight = UiRoot.DesignHeight * width / UiRoot.DesignWidth;
        float heightAboveColumn = IsAbovePerson ? PageFrame.TopMargin : PageFrame.ExtraTopMargin + posterHeight;
        float heightBelowColumn = IsAbovePerson ? FigureHeight : PageFrame.BottomMargin;
        float columnTop = height / 2 - heightAboveColumn;
        float bottom = -height / 2 + heightBelowColumn;
        float scaleForHeight = (columnTop - bottom - 2 * Margin) / ColumnHeight;
        float scaleForWidth = (width - 2 * Margin) / ColumnWidth;
        float scale = Math.Clamp(Math.Min(scaleForHeight, scaleForWidth), 1, MaxScale);
        Object.Position = new(-width / 2, (columnTop + bottom) / 2, 0);
        Object.Scale = new(scale, scale, 1);
    }
}
