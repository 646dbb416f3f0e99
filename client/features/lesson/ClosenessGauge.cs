namespace Quorel.Features.Lesson;

/// <summary>
/// A gauge of closeness, with a part for each rank of 100 points. All ranks of a card share the gauge's width.
/// </summary>
public sealed class ClosenessGauge : Component
{
    /// <summary>The points of closeness that make a rank. With each rank an actor has more to tell.</summary>
    public const int RankPoints = 100;
    const float PieceGap = 2;

    [Authored] CommonCardGauges m_pieces = null!;
    [Authored] Widget m_width = null!;
    Widget GaugeArea => m_width;

    public void Show(int closeness, int maxCloseness)
    {
        m_pieces.SetIntimacy(closeness, maxCloseness);
        int rankCount = Math.Max(1, maxCloseness / RankPoints);
        float pieceWidth = GaugeArea.Width / rankCount;
        for (int i = 0; i < m_pieces.Object.Children.Count; i++)
        {
            var rankPiece = m_pieces.Object.Children[i];
            rankPiece.Position = new((i - (rankCount - 1) / 2f) * pieceWidth, 0, 0);
            foreach (var pieceSprite in rankPiece.Children) pieceSprite.Get<Sprite>()!.Width = pieceWidth - PieceGap;
        }
    }
}
