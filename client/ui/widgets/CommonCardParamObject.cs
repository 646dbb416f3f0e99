/*
 * Writes three numbers into three labels and recolours them together. Reset finds each label with
 * its colour container; the setters don't check for null, so all six fields must be filled before
 * they run.
 */
namespace Quorel.Ui.Widgets;

/// <summary>What a card brings to comedy, action and serious plays.</summary>
public class CommonCardParamObject : AutoHierarchy
{
    [Authored] Label m_coNum = null!;
    [Authored] UILabelColorContainer m_coColor = null!;
    [Authored] Label m_acNum = null!;
    [Authored] UILabelColorContainer m_acColor = null!;
    [Authored] Label m_srNum = null!;
    [Authored] UILabelColorContainer m_srColor = null!;

    public void SetNum(int comedy, int action, int serious)
    {
        m_coNum.Text = comedy.ToString();
        m_acNum.Text = action.ToString();
        m_srNum.Text = serious.ToString();
    }

    /// <summary>
    /// Index 1 in each colour list is the boosted look, 0 the normal one.
    /// </summary>
    public void SetBoostColor(bool enabled) =>
        m_coColor.ApplyColorIndex = m_acColor.ApplyColorIndex = m_srColor.ApplyColorIndex = enabled ? 1 : 0;

    protected override void Reset()
    {
        (m_coNum, m_coColor) = FindValueLabel(nameEnding: "01");
        (m_acNum, m_acColor) = FindValueLabel(nameEnding: "02");
        (m_srNum, m_srColor) = FindValueLabel(nameEnding: "03");

        (Label, UILabelColorContainer) FindValueLabel(string nameEnding)
        {
            // The label is taken from the container's own object, so the pair always belongs
            // together; without a container both are null.
            setHierarchy(out UILabelColorContainer colours, nameEnding, matchesWholeName: false);
            return (colours?.Object.Get<Label>()!, colours!);
        }
    }
}
