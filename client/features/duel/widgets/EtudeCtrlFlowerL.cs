namespace Quorel.Features.Duel.Widgets;

/// <summary>A posy for a full gauge: thrown, or stuck there already.</summary>
public sealed class EtudeCtrlFlowerL : Component
{
    [Authored, Plays("Off", "In", "On")] Animator m_animator = null!;

    public void In() => m_animator.Restart("In");
    public void On() => m_animator.Restart("On");
}
