namespace Quorel.Features.Growth;

/// <summary>Plays a loop a given number of times.</summary>
public sealed class MemberStagingLevelUpLoopHelper : Component
{
    Animator m_animator = null!;
    string m_animName = "";
    float m_loopCount;

    /// <summary>Whether the loop still plays: its rounds aren't over, and the animator plays no other state.</summary>
    public bool IsPlaying => m_animator.State == m_animName && m_animator.Progress < m_loopCount;

    public static MemberStagingLevelUpLoopHelper Get(Animator animator)
    {
        var helper = animator.Object.GetOrAdd<MemberStagingLevelUpLoopHelper>();
        helper.m_animator = animator;
        return helper;
    }

    public void Play(string state, float loopCount)
    {
        m_animName = state;
        m_loopCount = loopCount;
        m_animator.Restart(state);
    }
}
