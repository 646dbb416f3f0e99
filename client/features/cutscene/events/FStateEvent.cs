using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Plays a state of an animator on the timeline's object, in step with the sequence.</summary>
public sealed class FStateEvent : ReelEvent
{
    [Authored] public string m_state = "";

    /// <summary>
    /// The name of an object below the timeline's object, which has the animator. When empty, the first animator that
    /// is found below the timeline's object plays the state.
    /// </summary>
    [Authored] public string PartName { get; set; } = "";

    Animator? m_animator;

    public override string Caption => m_state;
    public override bool HasLastingEffect => true;

    protected override void OnTrigger()
    {
        var animatedObject = PartName.Length > 0 ? Owner?.FindNamed(PartName) : Owner;
        m_animator = animatedObject?.FindFirst<Animator>();
        if (m_animator?.Play(m_state, startProgress: 0) == false) App.Assert($"{Owner} has no state {m_state}");
    }

    protected override void OnUpdate(float seconds)
    {
        // The animator may have changed to another state meanwhile.
        if (m_animator.IsLive() && m_animator.State == m_state && m_animator.Length > 0)
            m_animator.Play(m_state, seconds / m_animator.Length);
    }
}
