/*
 * Fills the ranking number and its title, of which only the title depends on open.
 */
namespace Quorel.Features.Event.Top;

public sealed class EventTopCtrlRankingLabel : AutoHierarchy
{
    [Authored] EventTopLabelRankingNum m_labelNum = null!;
    [Authored] EventTopLabelRankingTitle m_labelTitle = null!;

    public void Init(bool open)
    {
        m_labelNum.Init();
        m_labelTitle.Init(open);
    }
}
