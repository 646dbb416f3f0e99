using SelectBoost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;

namespace Quorel.Features.Member;

/// <summary>The content of the same dialog while an event favours some cards in lessons.</summary>
public sealed class MemberRecommendLessonL : MemberRecommendLesson
{
    [Authored] ChoiceRow m_eventBoost = null!;

    public override SelectBoost CurrentEventBoostButton
    {
        get => m_eventBoost.ChosenIndex == 1 ? SelectBoost.BoostMember : SelectBoost.All;
        set => m_eventBoost.ChosenIndex = value == SelectBoost.BoostMember ? 1 : 0;
    }
}
