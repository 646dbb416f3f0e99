/*
 * Shows experience as a gauge and as numbers.
 */
namespace Quorel.Features.Story.Select;

/// <summary>How much story experience an episode still takes.</summary>
public sealed class DialogContMStoryOpen : Component
{
    [Authored] Sprite m_guage = null!;
    [Authored] Label m_labelExpNum = null!, m_labelText = null!;

    public void Init(string labelText, long currentExp, long needExp)
    {
        // A need of 0 counts as full and is never divided by; 50 of 200 fills 0.25, any surplus
        // stays at 1.
        m_guage.Filled = needExp <= 0 ? 1 : Math.Clamp((float)currentExp / needExp, 0, 1);
        m_labelExpNum.Text = $"{currentExp:#,0}/{needExp:#,0}";
        m_labelText.Text = labelText;
    }
}
