namespace Quorel.Features.Story.Staffroll;

/// <summary>What moves behind the credits.</summary>
public sealed class StaffRollAnimationScript : Component
{
    [Authored] Animator[] m_anims = [];

    public Animator? Get(int index) => m_anims.ElementAtOrDefault(index);
}
