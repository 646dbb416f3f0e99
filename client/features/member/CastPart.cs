namespace Quorel.Features.Member;

/// <summary>
/// Part of a page with a cast. In upright windows the cards stand in two rows, as large as there is room for: sprites
/// behind them grow, and what stands above and below makes way.
/// </summary>
public sealed class CastPart : WindowFit
{
    /// <summary>
    /// The width and height of two rows of cards before they grow, the height of the only row in wide windows, and the
    /// height of everything else on the page.
    /// </summary>
    const float Width = 556, Height = 476, Row = 272, Rest = 210 + Panel;

    /// <summary>How much higher the panel below the cards is in upright windows, where it has two more lines.</summary>
    const float Panel = 165;

    /// <summary>
    /// 1 for what stands above the cards, -1 for what stands below, 0 for the cards and what lies behind them.
    /// </summary>
    [Authored] public int m_side;

    /// <summary>A card's place from the middle of both rows.</summary>
    [Authored] public Vector2 m_place;

    Vector3? m_usual;
    float m_height;

    protected override void Fit(float width, float height)
    {
        var sprite = Object.Get<Sprite>();
        if (m_usual == null) (m_usual, m_height) = (Object.Place, sprite?.Height ?? 0);
        bool upright = height > Upright;
        float above = PageFrame.Above, below = PageFrame.Below;
        float size = upright ? Math.Max(1, Math.Min((height - above - below - Rest) / Height, width / Width)) : 1,
            more = upright ? Height * size - Row : 0;
        var middle = new Vector3(0, upright ? (below - above + Panel) / 2 : 0, 0);
        if (m_side != 0)
        {
            Object.Place = m_usual.Value + middle + new Vector3(0, m_side * more / 2, 0);
            if (sprite == null) return;
            sprite.Height = m_height + (upright ? Panel : 0);
            if (upright) Object.Place -= new Vector3(0, Panel / 2, 0);
        }
        else if (sprite != null) (sprite.Height, Object.Place) = (m_height + more, m_usual.Value + middle);
        else
            (Object.Place, Object.Scale) = (upright
                ? middle + new Vector3(m_place * size, m_usual.Value.Z)
                : m_usual.Value, new(size, size, 1));
    }
}
