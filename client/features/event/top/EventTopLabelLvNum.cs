/*
 * Fills the level number into a common text and shows it.
 */
namespace Quorel.Features.Event.Top;

/// <summary>"Level 5".</summary>
public sealed class EventTopLabelLvNum : CommonLabelObject
{
    public void SetLevel(int level) => SetLabel(Common.LevelNum.Text(level));
}
