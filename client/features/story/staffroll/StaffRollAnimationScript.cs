namespace Quorel.Features.Story.Staffroll;

/// <summary>The animators of something that moves behind the credits.</summary>
public sealed class StaffRollAnimationScript : Component
{
    [Authored] Animator[] m_anims = [];

    public Animator? Get(int index) => m_anims.ElementAtOrDefault(index);
}
