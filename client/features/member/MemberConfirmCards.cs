using Quorel.Engine.Layout;

namespace Quorel.Features.Member;

/// <summary>The cards that a question is about.</summary>
public abstract class MemberConfirmCards : Component
{
    [Authored] Grid m_grid = null!;
    [Authored] Label m_labelCardNum = null!;

    /// <summary>A few cards are shown larger than many.</summary>
    protected void Show(IReadOnlyList<int> cardIds)
    {
        const float width = 960, largest = 1.2f;
        float size = Math.Min(largest, width / (m_grid.CellWidth * Math.Clamp(cardIds.Count, 1, m_grid.PerLine)));
        m_grid.Object.Size = new(size, size, 1);
        m_labelCardNum.Text = $"{cardIds.Count}/{LevelUpSelectData.MaxSelect}";
        foreach (int id in cardIds.Take(LevelUpSelectData.MaxSelect))
        {
            var place = new SceneObject("Card", m_grid.Object);
            AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, place, MemberManager.TagName).Get<UICardIcon>()!.Show(id, MemberManager.TagName);
        }
        m_grid.Arrange();
    }
}
