/*
 * Carries a year as its Value, which SetYears assigns; 0 means all.
 */
namespace Quorel.Features.Story.Select;

public sealed class StoryFilterButtonConditions : CommonSortButton
{
    [Authored] public StoryData.EnumCrossConditions m_filterConditions;

    public override int Value => (int)m_filterConditions;
}
