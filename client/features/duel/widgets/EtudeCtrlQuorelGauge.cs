namespace Quorel.Features.Duel.Widgets;

/// <summary>A glint that runs through all we have won beyond the flag.</summary>
public sealed class EtudeCtrlQuorelGauge : Component
{
    [Authored, Plays("Off", "Loop")] Animator m_animator = null!;

    /// <param name="filled">It runs only as far as the gauge will.</param>
    public void OnInit(float filled) => Object.Size = new(filled, 1, 1);
    public void In() => m_animator.Restart("Loop");
}
