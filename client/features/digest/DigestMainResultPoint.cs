namespace Quorel.Features.Digest;

/// <summary>The player's coins or points, and beside them how many a show has added.</summary>
public sealed class DigestMainResultPoint : Component
{
    /// <summary>The total before, what was won, and the total after. A total at its upper limit doesn't grow.</summary>
    public readonly record struct ResultPoint(long currentPoint, long getPoint, long afterPoint);

    [Authored] Sprite m_coin = null!, m_points = null!;
    [Authored] Picture m_imgEvItem = null!;
    [Authored] Label m_kind = null!, m_total = null!, m_won = null!;
    ResultPoint m_resultPoint;

    public bool HavePointsGrown => m_resultPoint.afterPoint != m_resultPoint.currentPoint;

    /// <param name="icon">The sprite for points that have no picture of their own. Without sprite and picture, coins
    /// are counted.</param>
    public void Init(string? pointKind, string? icon, string? picture, ResultPoint points, Tag tagName)
    {
        m_resultPoint = points;
        m_kind.Text = pointKind ?? "";
        m_coin.Object.Active = icon == null && picture == null;
        m_points.Object.Active = icon != null && picture == null;
        m_imgEvItem.Object.Active = picture != null;
        if (icon != null) m_points.Name = icon;
        if (picture != null) m_imgEvItem.Texture = AppResourceManager.Load<Texture>(picture, tagName);
        Rolling.Of(m_total).Set(points.currentPoint);
        m_won.Text = SysString.FormatGain(points.getPoint);
    }

    public void OnStart(float seconds) => Rolling.Of(m_total).RunTo(m_resultPoint.afterPoint, seconds);

    public void OnSkip()
    {
        if (Rolling.Of(m_total) is { IsRolling: true } rolling) rolling.Finish();
        else Rolling.Of(m_total).Set(m_resultPoint.afterPoint);
    }
}
