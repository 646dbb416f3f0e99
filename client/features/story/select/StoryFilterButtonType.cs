/*
 * Carries a kind of story as its Value; 0 means all.
 */
namespace Quorel.Features.Story.Select;

public sealed class StoryFilterButtonType : CommonSortButton
{
    [Authored] public StoryData.EnumCrossType m_filterType;

    public override int Value => (int)m_filterType;
}
