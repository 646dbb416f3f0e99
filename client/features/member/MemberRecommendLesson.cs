using SelectBoost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;
using SelectSeason = Quorel.Features.Member.MemberUnitLesson.SelectSeason;

namespace Quorel.Features.Member;

/// <summary>From which troupe a cast for lessons shall come.</summary>
public class MemberRecommendLesson : Component
{
    [Authored] ChoiceRow m_season = null!;

    /// <summary>Everybody is the same to lessons while no event favours anybody.</summary>
    public virtual SelectBoost CurrentEventBoostButton { get => SelectBoost.All; set { } }
    public SelectSeason CurrentSeasonButton
    {
        get => (SelectSeason)m_season.Chosen;
        set => m_season.Chosen = (int)value;
    }
}
