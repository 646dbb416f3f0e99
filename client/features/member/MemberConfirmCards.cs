using Quorel.Engine.Layout;

namespace Quorel.Features.Member;

/// <summary>The cards that a question is about: in two lines, or four in upright windows.</summary>
public abstract class MemberConfirmCards : WindowFit
{
    [Authored] Grid m_grid = null!;
    [Authored] Label m_labelCardNum = null!;
    int m_count;

    /// <summary>A few cards are shown larger than many.</summary>
    protected sealed override void Fit(float width, float height)
    {
        const float largest = 1.2f;
        (m_grid.PerLine, float room) = height > Upright ? (5, 640) : (10, 960);
        float size = Math.Min(largest, room / (m_grid.CellWidth * Math.Clamp(m_count, 1, m_grid.PerLine)));
        m_grid.Object.Size = new(size, size, 1);
        m_grid.ArrangeSoon();
    }

    protected void Show(IReadOnlyList<int> cardIds)
    {
        m_count = cardIds.Count;
        Follow();
        m_labelCardNum.Text = $"{cardIds.Count}/{LevelUpSelectData.MaxSelect}";
        foreach (int id in cardIds.Take(LevelUpSelectData.MaxSelect))
        {
            var place = new SceneObject("Card", m_grid.Object);
            AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, place, MemberManager.TagName).Get<UICardIcon>()!.Show(id, MemberManager.TagName);
        }
        m_grid.Arrange();
    }
}
