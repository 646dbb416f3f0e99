using SelectCardData = Quorel.Features.Member.LevelUpSelectData.SelectCardData;

namespace Quorel.Features.Member;

/// <summary>
/// The cards that a dialog asks about, in two lines; in upright windows, which are narrower, in four.
/// </summary>
public abstract class MemberConfirmCards : WindowFit
{
    [Authored] Grid m_grid = null!;
    [Authored] Label m_labelCardNum = null!;
    int m_cardCount;

    /// <summary>Arranges the cards in lines. A few cards are shown larger than many.</summary>
    protected sealed override void Fit(float width, float height)
    {
        const float maxScale = 1.2f, uprightRowWidth = 640, wideRowWidth = 960;
        bool isUpright = height > MinUprightHeight;
        float rowWidth = isUpright ? uprightRowWidth : wideRowWidth;
        m_grid.PerLine = isUpright ? 5 : 10;
        int cardsInLine = Math.Clamp(m_cardCount, 1, m_grid.PerLine);
        float scale = Math.Min(maxScale, rowWidth / (m_grid.CellWidth * cardsInLine));
        m_grid.Object.Scale = new(scale, scale, 1);
        m_grid.ArrangeSoon();
    }

    /// <summary>
    /// Shows the cards. The player's own cards have their level, so that he doesn't give away the wrong copy.
    /// </summary>
    protected void Show(IReadOnlyList<SelectCardData> cards)
    {
        m_cardCount = cards.Count;
        FitToWindow();
        m_labelCardNum.Text = $"{cards.Count}/{LevelUpSelectData.MaxSelect}";
        foreach (var (ownCard, cardId) in cards.Take(LevelUpSelectData.MaxSelect))
        {
            var place = new SceneObject("Card", m_grid.Object);
            var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, place, MemberManager.TagName);
            if (ownCard != null) icon.Show(ownCard, MemberManager.TagName);
            else icon.Show(cardId, MemberManager.TagName);
        }
        m_grid.Arrange();
    }
}
