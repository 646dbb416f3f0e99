namespace Quorel.Features.Duel.Widgets;

/// <summary>The button that leads to the end of the duel.</summary>
public sealed class EtudeCtrlBtnSet : Component
{
    [Authored, Plays("Off", "In", "On", "Out")] Animator m_animator = null!;
    [Authored] CommonButton m_button = null!;

    public void SetClick(Action click) => m_button.SetDelegate(_ => click());
    public void In() => m_animator.Restart("In");
    public void On() => m_animator.Restart("On");
    public void Out() => m_animator.Restart("Out");
}
