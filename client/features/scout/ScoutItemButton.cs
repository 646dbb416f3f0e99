namespace Quorel.Features.Scout;

/// <summary>
/// A ticket: the button that draws, with what it does and costs. It can't be pressed while it is greyed out.
/// </summary>
public sealed class ScoutItemButton : CommonButton
{
    [Authored] Table m_row = null!;
    [Authored] Label m_info = null!, m_num = null!;
    [Authored] Picture m_icon = null!;
    [Authored] Sprite? m_rarity;

    /// <summary>The width that the ticket has for its text, its price and its rarity, in units.</summary>
    [Authored] public float AvailableWidth { get; set; }

    /// <param name="info">The text; null keeps the template's.</param>
    /// <param name="price">The price; null when the page shows it elsewhere.</param>
    /// <param name="guaranteedRarity">The rarity of a card that comes for certain; null for none.</param>
    public void SetButton(string? info, ScoutPrice? price, Tag? tagName = null, Sys.Rarity? guaranteedRarity = null)
    {
        string? templateText = Sys.GetFixedString(m_info);
        m_info.Text = info ?? templateText ?? "";
        m_num.Object.Active = price != null;
        m_icon.Object.Active = price is { Cost: > 0 };
        if (price is { } shownPrice)
        {
            m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(shownPrice.Item),
                tagName ?? AppSceneScout.TagName);
            m_num.Text = shownPrice.Cost > 0 ? $"{shownPrice.Cost:#,0}" : Sc_NoCost.Text();
        }
        if (m_rarity != null)
        {
            m_rarity.Object.Active = guaranteedRarity != null;
            if (guaranteedRarity != null) m_rarity.Name = $"Rarity_{guaranteedRarity}";
        }
        float otherPartsWidth = 0;
        foreach (var part in (Widget?[])[m_rarity, m_icon, m_num])
        {
            float gapsBesidePart = m_row.Gap.X * 2;
            if (part is { Object.Active: true }) otherPartsWidth += part.Width + gapsBesidePart;
        }
        m_info.MostWidth = AvailableWidth - otherPartsWidth;
        m_row.Arrange();
    }

    public override void SetGreyedOut(bool isGreyedOut)
    {
        base.SetGreyedOut(isGreyedOut);
        EnableCollider(!isGreyedOut);
        m_icon.Alpha = isGreyedOut ? 0.5f : 1;
    }
}
