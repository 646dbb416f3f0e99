namespace Quorel.Features.Duel.Widgets;

/// <summary>The flag at the points that win.</summary>
public sealed class EtudeCtrlBordMark : Component
{
    [Authored, Plays("Off", "On")] Animator m_animator = null!;

    public void On() => m_animator.Restart("On");
}
