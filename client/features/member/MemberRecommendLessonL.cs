using SelectBoost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;

namespace Quorel.Features.Member;

/// <summary>
/// The content of a dialog that asks from which troupe a unit for lessons shall come, and whether it shall have the
/// cards that an event favours.
/// </summary>
public sealed class MemberRecommendLessonL : MemberRecommendLesson
{
    [Authored] ChoiceRow m_eventBoost = null!;

    public override SelectBoost CurrentEventBoostButton
    {
        get => m_eventBoost.ChosenIndex == 1 ? SelectBoost.BoostMember : SelectBoost.All;
        set => m_eventBoost.ChosenIndex = value == SelectBoost.BoostMember ? 1 : 0;
    }
}
