namespace Quorel.Features.Member;

/// <summary>
/// Part of a page with a cast. In upright windows the cards stand in two rows, as large as there is room for: sprites
/// behind them grow, and what stands above and below makes way.
/// </summary>
public sealed class CastPart : WindowFit
{
    /// <summary>The size of both rows of cards in upright windows, before they grow.</summary>
    const float RowsWidth = 572, RowsHeight = 476;

    /// <summary>The height of the only row in wide windows.</summary>
    const float SingleRowHeight = 272;

    /// <summary>How much higher the panel below the cards is in upright windows, where it has two more lines.</summary>
    const float PanelGrowth = 165;

    /// <summary>The height of everything else on the page in upright windows.</summary>
    const float HeightWithoutRows = 210 + PanelGrowth;

    /// <summary>
    /// Where the object stands: 1 above the cards, -1 below them, 0 for the cards and what lies behind them.
    /// </summary>
    [Authored] public int m_side;

    /// <summary>
    /// Where a card stands in upright windows before the rows grow, seen from the middle between both rows.
    /// </summary>
    [Authored] public Vector2 m_place;

    Vector3? m_usualPosition;
    float m_usualHeight;

    protected override void Fit(float width, float height)
    {
        var sprite = Object.Get<Sprite>();
        if (m_usualPosition == null)
        {
            m_usualPosition = Object.Position;
            m_usualHeight = sprite?.Height ?? 0;
        }
        bool isUpright = height > MinUprightHeight;
        float topMargin = PageFrame.TopMargin;
        float bottomMargin = PageFrame.BottomMargin;
        float rowsRoom = height - topMargin - bottomMargin - HeightWithoutRows;
        float largestScale = Math.Min(rowsRoom / RowsHeight, width / RowsWidth);
        float scale = isUpright ? Math.Max(1, largestScale) : 1;
        float addedRowsHeight = isUpright ? RowsHeight * scale - SingleRowHeight : 0;
        // The rows stand in the middle of the room that the margins and the higher panel leave.
        float rowsMiddleY = isUpright ? (bottomMargin - topMargin + PanelGrowth) / 2 : 0;
        var rowsMiddle = new Vector3(0, rowsMiddleY, 0);
        bool isAboveOrBelowCards = m_side != 0;
        if (isAboveOrBelowCards)
        {
            var moveAwayFromRows = new Vector3(0, m_side * addedRowsHeight / 2, 0);
            Object.Position = m_usualPosition.Value + rowsMiddle + moveAwayFromRows;
            if (sprite == null) return;
            sprite.Height = m_usualHeight + (isUpright ? PanelGrowth : 0);
            // The sprite has grown around its middle, but its top stays where it was.
            if (isUpright) Object.Position -= new Vector3(0, PanelGrowth / 2, 0);
        }
        else if (sprite != null)
        {
            sprite.Height = m_usualHeight + addedRowsHeight;
            Object.Position = m_usualPosition.Value + rowsMiddle;
        }
        else
        {
            var cardPosition = m_place * scale;
            Object.Position = isUpright
                ? rowsMiddle + new Vector3(cardPosition, m_usualPosition.Value.Z)
                : m_usualPosition.Value;
            Object.Scale = new(scale, scale, 1);
        }
    }
}
