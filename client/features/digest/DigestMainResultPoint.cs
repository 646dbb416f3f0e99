namespace Quorel.Features.Digest;

/// <summary>A total, and beside it what runs into it.</summary>
public sealed class DigestMainResultPoint : Component
{
    [Authored] Sprite m_coin = null!;
    [Authored] Picture m_imgEvItem = null!;
    [Authored] Label m_kind = null!, m_total = null!, m_won = null!;
    long m_before, m_after;

    /// <summary>Something has come to it. Whoever is rich enough gets no more.</summary>
    public bool Runs => m_after != m_before;

    /// <param name="picture">Null for coins, and empty for what has none.</param>
    public void Init(string? kind, string? picture, long before, long won, long after, string tagName)
    {
        (m_before, m_after) = (before, after);
        m_kind.Text = kind ?? "";
        m_coin.Object.Active = picture == null;
        m_imgEvItem.Object.Active = !string.IsNullOrEmpty(picture);
        if (m_imgEvItem.Object.Active) m_imgEvItem.Texture = AppResourceManager.Load<Texture>(picture!, tagName);
        Rolling.Of(m_total).Set(before);
        m_won.Text = $"+{won:#,0}";
    }

    public void Run(float seconds) => Rolling.Of(m_total).To(m_after, seconds);

    public void Finish()
    {
        if (Rolling.Of(m_total) is { IsRolling: true } rolling) rolling.Finish();
        else Rolling.Of(m_total).Set(m_after);
    }
}
