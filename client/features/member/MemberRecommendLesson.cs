using SelectBoost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;
using SelectSeason = Quorel.Features.Member.MemberUnitLesson.SelectSeason;

namespace Quorel.Features.Member;

/// <summary>The content of a dialog that asks from which troupe a unit for lessons shall come.</summary>
public class MemberRecommendLesson : Component
{
    [Authored] ChoiceRow m_season = null!;

    /// <summary>
    /// Whether cards that an event favours come first. This dialog doesn't ask, as it is for times when no event
    /// favours any cards.
    /// </summary>
    public virtual SelectBoost CurrentEventBoostButton { get => SelectBoost.All; set { } }
    public SelectSeason CurrentSeasonButton
    {
        get => (SelectSeason)m_season.ChosenIndex;
        set => m_season.ChosenIndex = (int)value;
    }
}
