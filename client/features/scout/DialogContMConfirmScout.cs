/*
 * Shows what a draw costs in one of two states: affordable, with the balance afterwards, or too
 * expensive, with a caution instead.
 */
namespace Quorel.Features.Scout;

/// <summary>The question before a draw: what the player has now, and what is left afterwards.</summary>
public sealed class DialogContMConfirmScout : Component
{
    [Authored] Label m_text = null!, m_name = null!, m_num = null!, m_after = null!, m_caution = null!;
    [Authored] Picture m_icon = null!;
    [Authored] SceneObject m_arrow = null!;

    public void Show(string text, ScoutPrice price, string caution, Tag tagName)
    {
        (m_text.Text, m_name.Text) = (text, price.Name);
        m_num.Text = $"{price.Owned:#,0}";
        m_after.Text = $"{price.OwnedAfterwards:#,0}";
        m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(price.Item), tagName);
        // The arrow and the remaining amount appear or vanish together; m_after already has its
        // text, which stays hidden when the price is too high.
        m_arrow.Active = m_after.Object.Active = !price.IsTooHigh;
        m_caution.Text = price.IsTooHigh ? caution : "";
    }
}
